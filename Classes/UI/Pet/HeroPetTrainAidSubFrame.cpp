/*
 * Lists the heroes who are free to fight, so that one can be joined with the pet of the training
 * form. The base list asks for ids through _prepareDatas, and each cell finds its hero again by
 * id. A click sends a request, at once or after a question, depending on the pet that the hero
 * already has.
 */
#include "Classes/UI/Pet/HeroPetTrainAidSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Net/NetCenter/PetHandler.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Hero/ManualHeroListFilterFrame.h"
#include "Classes/UI/Pet/HeroPetTrainFrame.h"

// Needs a pet that the player has: the training form returns null from GetPet while it only
// describes one.
static u16 petId() { return HeroPetTrainFrame::m_pThis->GetPet()->baseId; }

void HeroPetTrainAidSubFrame::_initListBox() {
    m_list.Bind(this, "#ListBoxHeroes", &HeroPetTrainAidSubFrame::_fillHero);
    m_list.OnClick(this, [](HeroPetTrainAidSubFrame* self, u32 id) {
        self->_choose(id);
        return false;
    });
    m_list.SetIgnoreHighlightedClick(false);
}

HeroNewListFilterFrame* HeroPetTrainAidSubFrame::_filterForm() const { return ManualHeroListFilterFrame::m_pThis; }

void HeroPetTrainAidSubFrame::_prepareDatas(std::vector<u32>& ids) {
    std::vector<Hero*> heroes;
    // Without a filter all free heroes pass; with one, only its quality and camp groups are
    // compared.
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->IsFreeToFight() && (!m_filter || _matches(hero, {FilterGroup_Quality, FilterGroup_Camp})))
            heroes.push_back(hero);
    std::ranges::stable_sort(heroes, SortHero);
    for (const Hero* hero : heroes) ids.push_back(u32(hero->id));
    // The search runs over the same sorted order as the ids, so the index fits the list. If no
    // hero has the pet, or the filter hides that hero, nothing is highlighted.
    const auto aided = std::ranges::find(heroes, GetMainPlayer()->GetPossessionHeroByPetId(petId()));
    if (aided == heroes.end()) return;
    m_list.GetListBox()->SetFirstBuildCallback(
        [this, index = int(aided - heroes.begin())](int) { m_list.HighlightItemCell(index); });
}

void HeroPetTrainAidSubFrame::_fillHero(D_Canvas& cell, u32 id) {
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(GetMainPlayer()->GetHeroById(int(id)));
    head->ShowTalent(true);
    const Hero* pet = GetMainPlayer()->GetPetDateByHeroId(u16(id));
    // Grey marks a hero with a different pet, the case in which _choose asks first.
    cell.SetGray(pet && pet->baseId != petId());
}

void HeroPetTrainAidSubFrame::_choose(u32 id) {
    constexpr int HasAnother = 113138;
    PlayClickSound();
    const Hero* held = GetMainPlayer()->GetPetDateByHeroId(u16(id));
    const u16 pet = petId();
    // For pet 7 and hero 12, a hero without a pet sends (7, 12), and one who already has pet 7
    // sends (7, 0), which parts them.
    if (!held || held->baseId == pet) return RequestPetPossessionHero(pet, held ? 0 : u16(id));
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, HasAnother, [=] { RequestPetPossessionHero(pet, u16(id)); });
}

// Joins or parts like _choose, but replaces a different pet without the question.
void HeroPetTrainAidSubFrame::GuideBinderPet(Hero* hero) {
    PlayClickSound();
    const Hero* held = GetMainPlayer()->GetPetDateByHeroId(u16(hero->id));
    RequestPetPossessionHero(petId(), held && held->baseId == petId() ? 0 : u16(hero->id));
}
