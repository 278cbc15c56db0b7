/*
 * Feeds a hero's skill with other heroes of the player, who are consumed. It reuses the skill page
 * for the bars and the exp, but its foods carry hero ids with a count of 1 in place of item ids.
 * Each use looks the hero up again by that id, so one who has gone since the list was built is met
 * as null. The guide's methods pick one particular hero and then go through the same steps as a
 * tap would.
 */
#include "Classes/UI/Hero/HeroSkillHeroUpgradeSubFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Hero/Player_HeroGrowth.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"

constexpr u16 GuidedTeacher = 503;

static Hero* heroOf(const HeroFood& food) { return GetMainPlayer()->GetHeroById(int(food.id)); }

void HeroSkillHeroUpgradeSubFrame::_beginUI() {
    HeroSkillExpUpgradeSubFrame::_beginUI();
    Click("#ButtonItem", [this] {
        if (!_isBusy()) HeroUpgradeFrame::m_pThis->Show(m_hero, Upgrade_Skill, true);
    });
}

// Heroes who can't fight come first, then the others who may be consumed, the weakest first.
std::vector<HeroFood> HeroSkillHeroUpgradeSubFrame::_getFoods() {
    std::vector<Hero*> teachers, fighters;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) {
        if (hero == m_hero || !hero->info || hero->isPet) continue;
        // Those who can't fight are tested here field by field; for fighters the decision lies
        // with IsCanDevour. The hero being taught, pets and heroes without a record were passed
        // over above.
        if (hero->info->UnFight && !hero->locked && !hero->HasPosys() && !hero->pet) teachers.push_back(hero);
        if (!hero->info->UnFight && my<Player_HeroGrowth>()->IsCanDevour(hero)) fighters.push_back(hero);
    }
    std::ranges::stable_sort(teachers, SortUnFightHero);
    // The swapped arguments turn SortHero's order round.
    std::ranges::stable_sort(fighters, [](const Hero* a, const Hero* b) { return SortHero(b, a); });
    std::vector<HeroFood> foods;
    for (const auto* group : {&teachers, &fighters})
        for (const Hero* hero : *group) foods.push_back({u32(hero->id), 1, _expOfHero(*hero->info)});
    // Heroes who would teach nothing aren't offered.
    std::erase_if(foods, [](const HeroFood& food) { return food.exp < 1; });
    return foods;
}

void HeroSkillHeroUpgradeSubFrame::_fillFood(D_Canvas& cell, const HeroFood& food, bool isChosen) {
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    Hero* hero = heroOf(food);
    if (!hero) return head->Clear();
    head->SetHero(hero, food.exp);
    // Grey marks a hero who isn't chosen and has nothing left to give; a chosen one keeps his
    // colour.
    head->SetGray(!isChosen && !food.left());
}

// A second tap on a chosen hero drops the choice.
void HeroSkillHeroUpgradeSubFrame::_onClickFood(size_t index) {
    // While _canUpgrade refuses, a tap on a chosen hero goes on to _addItem instead of dropping
    // him.
    if (_canUpgrade() && m_foods[index].chosen) return _delItem(index, 1);
    _addItem(index, 1);
}

// ---- consuming the heroes

bool HeroSkillHeroUpgradeSubFrame::_isPrecious(const HeroFood& food) {
    constexpr u16 GreatTeacher = 504;
    const Hero* hero = heroOf(food);
    if (!hero) return false;
    const T_HeroInfo& info = *hero->info;
    // One reason is enough: a level 1 hero with a level 2 skill already counts as precious.
    return hero->level > 1 || hero->skillLevel > 1 || info.Awake || info.Quality == Quality_Purple ||
           info.Quality == Quality_Red || info.Id == GreatTeacher;
}

void HeroSkillHeroUpgradeSubFrame::_eatItems() {
    std::vector<u32> heroes;
    // The places hold indices into m_foods, which are turned into hero ids here. The count is sent
    // as a u8, so at most 255 heroes fit into a request.
    for (size_t index : m_places.GetAll()) heroes.push_back(m_foods[index].id);
    RequestUpgradeHero(u32(m_hero->id), heroes.data(), u8(heroes.size()));
}

void HeroSkillHeroUpgradeSubFrame::_playTargetEffect(u16 effect) {
    HeroSkillExpUpgradeSubFrame::_playTargetEffect(effect);
    // Sent after the base class has handled the effect, and only for a skill effect on an open
    // page.
    if (effect == Effect_Skill && IsShow()) NC::Notify(HeroAnswered);
}

// ---- for the guide

size_t HeroSkillHeroUpgradeSubFrame::_guideFood() const {
    const auto isIt = [](const HeroFood& food) { return heroOf(food) && heroOf(food)->info->Id == GuidedTeacher; };
    // Gives the size of m_foods when nobody matches, so callers must compare the index before they
    // use it.
    return size_t(std::ranges::find_if(m_foods, isIt) - m_foods.begin());
}

D_Canvas* HeroSkillHeroUpgradeSubFrame::GetGuideItem() {
    const size_t index = _guideFood();
    return index < m_foods.size() ? m_list.GetCellByIndex(int(index)) : nullptr;
}

void HeroSkillHeroUpgradeSubFrame::ChooseGuideItem() {
    const size_t index = _guideFood();
    // Does nothing if the hero is already chosen, so a repeated call can't add him twice.
    if (index < m_foods.size() && !m_foods[index].chosen) _addItem(index, 1);
}

// The control isn't used: the guide takes the same path as the page's own submit button.
void HeroSkillHeroUpgradeSubFrame::GuideBtnSubmit(D_Control*) { _onClickButtonSubmit(); }
