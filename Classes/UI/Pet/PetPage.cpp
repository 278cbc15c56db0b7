/*
 * Holds what the pages of the pet training window share, along with helpers that count, price and
 * sort pets. A page keeps no pet of its own but asks HeroPetTrainFrame each time. PetCardCost and
 * PetItemCost pair the needed amount with the owned one, and _fillCosts shows such pairs and
 * compares them.
 */
#include "Classes/UI/Pet/PetPage.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Pet/HeroPetTrainFrame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"

Hero* PetPage::GetPet() const { return HeroPetTrainFrame::m_pThis->GetPet(); }
const T_PetInfo* PetPage::GetPetInfo() const { return HeroPetTrainFrame::m_pThis->GetPetInfo(); }

void PetPage::_beginData() {
    BaseSubFrame::_beginData();
    Refresh(false);
}

void PetPage::_fillLevel(std::string_view path, int level, const std::string& text) {
    auto* panel = dynamic_cast<D_Canvas*>(GetControl(path));
    // A page may name a panel that its layout lacks; nothing happens then.
    if (!panel) return;
    panel->TextId("LabelTitle", Phrase::Level, level);
    auto* label = panel->Get<D_ScrollViewEx>("ScrollView")->Get<D_Label>("LabelDesc");
    label->SetText(text);
    Tool_AutofixLabelInScrollView(label);
}

bool PetPage::_fillCosts(const std::vector<T_ItemCustomData>& costs) {
    // An empty list means that there is nothing to buy, so it counts as not payable.
    bool canPay = !costs.empty();
    // Layouts name the first cell with or without a "1"; the second always ends in "2".
    const char* first = GetControl("#CanvasItems.ItemNewCanvas1") ? "1" : "";
    // There are two cells, so pass at most two costs: a third would be neither shown nor checked.
    for (size_t i = 0; i < 2; ++i) {
        auto* cell = Get<D_ItemNewCanvas>(std::string("#CanvasItems.ItemNewCanvas") + (i ? "2" : first));
        cell->setVisible(i < costs.size());
        if (i >= costs.size()) continue;
        cell->SetMatchItem(costs[i]);
        cell->Refresh(true);
        canPay &= costs[i].ownedCount >= costs[i].count;
    }
    return canPay;
}

// ---- prices

int GetPetCards(const Hero& pet) {
    const MSG_RESP_PETINFO_TEMP* held = GetMainPlayer()->GetPetInfoById(pet.baseId);
    return held ? held->cards : 0;
}

// At its first level a pet itself counts as one of the cards.
T_ItemCustomData PetCardCost(const Hero& pet, int needed, bool countsItself) {
    // Both numbers grow by one, so the shortfall stays the same: 3 needed with 2 cards held reads
    // as 3 of 4.
    const int first = countsItself && pet.level == 1;
    return {.id = pet.baseId, .count = needed + first, .ownedCount = GetPetCards(pet) + first, .kind = ItemCell_Pet};
}

T_ItemCustomData PetItemCost(const TypeResInfoBig& cost) {
    return {.id = cost.id, .count = cost.amount, .ownedCount = CItemMgr::m_pThis->GetItemNumByID(cost.id)};
}

bool CanRaiseAnyPet() {
    // Required by GetPetUpLvInfo as arguments; their values aren't used here.
    int percent = 0;
    std::string text;
    return std::ranges::any_of(GetMainPlayer()->GetPetList(),
                               [&](const auto& pet) { return Player_Pet::GetPetUpLvInfo(pet.second, percent, text); });
}

bool SortPets(const Hero* a, const Hero* b) {
    // Tuples compare from left to right. Negated values put the larger first, while UnFight and Id
    // sort upwards, and Id settles ties.
    const auto rank = [](const Hero& pet) {
        const T_HeroInfo& info = *pet.info;
        return std::tuple(-info.Awake, -info.Quality, -pet.topLevel, -pet.level, info.UnFight, info.Id);
    };
    return rank(*a) < rank(*b);
}
