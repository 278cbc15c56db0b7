/*
 * Builds a table with one row per attribute kind: what the pet has drawn, what its stars and
 * contract add, and how much of that reaches the hero. Show must store the pet before the form
 * opens, because _initData reads m_pPet without a check.
 */
#include "Classes/UI/Pet/HeroPetTrainPropertyFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Pet/HeroPetTrainUpgradeSuperSubFrame.h"
#include "uitoolkit/D_ListBox.h"

void HeroPetTrainPropertyFrame::Show(Hero* pet) {
    if (!pet) return;
    m_pPet = pet;
    FormBase2::Show(true);
}

void HeroPetTrainPropertyFrame::_initUI() {
    constexpr int About = 113143;
    Click("#ButtonClose", [this] { Close(true); });
    Click("#Info", [] { AlertSimpleDescFrame::m_pThis->Show(Phrase::Notice, About); });
}

void HeroPetTrainPropertyFrame::_initData() {
    constexpr int Share = 113127, Rows = std::tuple_size_v<PetAttributes>;
    const int percent = Player_Pet::GetHeroShare(m_pPet->level);
    TextId("#Label3", Share, percent);

    std::array<T_SuperPetRefineInfo, Rows> drawn{};
    // The pet's grade tells how many attributes are in use, and 4 is the upper limit here.
    for (int i = 0; i < std::min<int>(m_pPet->superPetGrade, 4); ++i) {
        const auto attribute = m_pPet->superPetAttributes.attributes[size_t(i)];
        T_SuperPetRefineInfo info;
        if (!GetSuperPetRefineInfo(*m_pPet, m_pPet->level, attribute, info)) continue;
        // Two drawn attributes may be of the same kind, so they are summed: 30 and 20 show as 50
        // in one row.
        drawn[attribute.kind].value += info.value;
        drawn[attribute.kind].bonus += info.bonus;
    }
    std::array<u32, Rows> stars{};
    // Stars count from the end of the ordinary levels: if those end at 100, a pet of level 103
    // asks for 3.
    StaticDB::GetAllPetStarAddtion(stars.data(), m_pPet->level - StaticDB::GetSuperPetLevels());
    const HeroBonus& add = m_pPet->GetPetAttrAdd();
    // The contract has four values for the kinds 1, 3, 5 and 6; the others show 0.
    const std::array<u32, Rows> contract{0, add[0], 0, add[1], 0, add[2], add[3]};

    auto* list = Get<D_ListBox>("#ListView");
    list->Build(Rows);
    for (int i = 0; i < Rows; ++i) {
        auto* cell = list->Data(i)->Get<D_Canvas>("CanvasCell");
        const auto& [value, bonus, attr] = drawn[size_t(i)];
        cell->Visible("ImgBg", i % 2 == 0);
        cell->Get<D_PropertyCanvas>("PropertyIcon")->SetPropertyTip(Hero::ConvertToHeroAttr(u8(i)));
        cell->Text("LabelProperty", "%d", std::max(value, 0));
        cell->Text("LabelPropertyAdd", "+%d", std::max(bonus, 0));
        cell->Text("LabelSacrifice", "%d", stars[size_t(i)]);
        cell->Text("LabelContract", "%d", contract[size_t(i)]);
        // At 30 percent, 100 from stars, 250 drawn and a bonus of 50 give 30 * 400 / 100 = 120.
        // The contract stays out of this sum. The i64 casts keep a negative value from wrapping in
        // unsigned arithmetic, and dividing last loses less to rounding.
        cell->Text("LabelHeroAdd", "+%d", i64(percent) * (i64(stars[size_t(i)]) + value + bonus) / 100);
    }
}
