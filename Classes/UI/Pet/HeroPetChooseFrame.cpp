/*
 * Lists the player's pets so that one can be given to a hero or sent away from it. Show keeps the
 * hero before the form opens, since both filling and choosing read it. A choice only sends a
 * request; the list is rebuilt when HeroChanged arrives or the check box is clicked.
 */
#include "Classes/UI/Pet/HeroPetChooseFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_PetCanvas.h"

constexpr const char* OnlyFree = "#CheckBox";

void HeroPetChooseFrame::Show(Hero* hero, bool animated) {
    m_pHero = hero;
    if (hero) FormBase2::Show(animated);
}

void HeroPetChooseFrame::_initUI() {
    _bindCheckBoxClick(
        OnlyFree, [this](D_Control*, bool) { _refresh(false); }, false);
    m_pets.Bind(this, "#ListBoxPets", &HeroPetChooseFrame::_fillPet);
    m_pets.OnClick(this, [](HeroPetChooseFrame* self, Hero* pet) {
        self->_choose(pet);
        return false;
    });
    // The hero's own pet is the highlighted one, and a click on it must still arrive so that
    // _choose can send it away.
    m_pets.SetIgnoreHighlightedClick(false);
}

void HeroPetChooseFrame::_initData() {
    _refresh(false);
    Listen(HeroChanged, &HeroPetChooseFrame::_refresh);
}

// A pet with nobody, or with the hero of this form, gives false, so the hero's own pet stays in
// the list when only free pets are shown.
bool HeroPetChooseFrame::_isWithAnother(const Hero& pet) const {
    const Hero* hero = GetMainPlayer()->GetPossessionHeroByPetId(pet.baseId);
    return hero && hero != m_pHero;
}

void HeroPetChooseFrame::_refresh(bool keepOffset) {
    if (!IsShow()) return;
    std::vector<Hero*> pets;
    for (const auto& [id, pet] : GetMainPlayer()->GetPetList())
        if (!_isCheckBoxSelected(OnlyFree) || !_isWithAnother(*pet)) pets.push_back(pet);
    std::ranges::stable_sort(pets, SortHero);
    Visible("#CanvasEmpty", pets.empty());
    const auto own = std::ranges::find(pets, m_pHero->pet);
    // The index is a place in the sorted and filtered list, so it is taken after both steps and
    // highlighted once cells are built.
    if (own != pets.end())
        m_pets.GetListBox()->SetFirstBuildCallback(
            [this, index = int(own - pets.begin())](int) { m_pets.HighlightItemCell(index); });
    m_pets.HighlightItemCell(-1);
    m_pets.BindItemDatas(pets, keepOffset);
}

void HeroPetChooseFrame::_fillPet(D_Canvas& cell, Hero* pet) {
    auto* head = cell.Get<D_PetCanvas>("PetCanvas");
    head->SetPet(pet, true);
    cell.SetGray(_isWithAnother(*pet));
}

// Choosing the hero's own pet sends it away. A pet of another hero changes over after a question.
void HeroPetChooseFrame::_choose(Hero* pet) {
    constexpr int IsWithAnother = 113059;
    PlayClickSound();
    const bool leaves = !_isCheckBoxSelected(OnlyFree) && m_pHero->pet == pet;
    // Hero 0 means that the pet goes with nobody: if hero 12 has pet 7, a click on 7 sends (7, 0).
    // The ids are copied because the question may run this later.
    const auto give = [id = pet->baseId, hero = u16(leaves ? 0 : m_pHero->id)] { RequestPetPossessionHero(id, hero); };
    _isWithAnother(*pet) ? AlertSimpleFrame::m_pThis->Show(Phrase::Notice, IsWithAnother, give) : give();
}
