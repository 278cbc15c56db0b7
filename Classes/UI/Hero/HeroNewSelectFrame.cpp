/*
 * Lets the player pick a hero to raise and opens the upgrade window on the matching page. Show
 * stores the kind of growth in m_mode, which decides both who counts as able to grow and which
 * page opens. _prepareDatas collects the ids of the heroes, and _fillHero and _clickHero turn them
 * back into heroes.
 */
#include "Classes/UI/Hero/HeroNewSelectFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "uitoolkit/D_ListBox.h"

void HeroNewSelectFrame::Show(HeroGrowth mode, bool animated) {
    // Set before the base class shows the window, because building the list reads it.
    m_mode = mode;
    HeroNewFilterListFormBase::Show(animated);
}

void HeroNewSelectFrame::_initUI() {
    _bindCheckBoxClick(
        "CanvasMain.CheckBox", [this](D_Control*, bool) { Refresh(false); }, false);
}

void HeroNewSelectFrame::_beginData() {
    // Each start of the data clears the box, so the list isn't narrowed to growing heroes at
    // first.
    _setCheckBoxSelected("CanvasMain.CheckBox", false);
    HeroNewFilterListFormBase::_beginData();
}

void HeroNewSelectFrame::_initListBox() {
    m_list.OnClick(this, &HeroNewSelectFrame::_clickHero);
    m_list.Bind(this, "#ListBoxHeroes", &HeroNewSelectFrame::_fillHero);
    m_list.GetListBox()->SetUseLazyMode(true);
}

static bool canGrow(const Hero* hero, HeroGrowth mode) {
    // With 10 entries in the table, a hero at topLevel 9 can still grow and one at 10 can't.
    if (mode == Growth_Level) return hero->topLevel < StaticDB::GetTopLevelInfos().size();
    return u32(hero->skillExp) < StaticDB::GetHeroMaxSkillExp(hero->info->Id);
}

void HeroNewSelectFrame::_prepareDatas(std::vector<u32>& ids) {
    const bool onlyGrowing = _isCheckBoxSelected("CanvasMain.CheckBox");
    std::vector<Hero*> heroes;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info && !hero->info->UnFight && (!onlyGrowing || canGrow(hero, m_mode)) &&
            _matches(hero, {FilterGroup_Quality, FilterGroup_Camp}))
            heroes.push_back(hero);
    std::ranges::stable_sort(heroes, SortHero);
    for (const Hero* hero : heroes) ids.push_back(hero->id);
}

void HeroNewSelectFrame::_fillHero(D_Canvas& cell, u32 id) {
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(GetMainPlayer()->GetHeroById(int(id)));
    head->ShowTalent(true);
}

bool HeroNewSelectFrame::_clickHero(u32 id) {
    PlayClickSound();
    Hero* hero = GetMainPlayer()->GetHeroById(int(id));
    const E_HeroUpgrade page = m_mode == Growth_Skill ? Upgrade_Skill : Upgrade_Level;
    // If the bag is open, this window and the bag both close; otherwise this one stays. The hero
    // and the page are settled before that.
    if (ItemEntranceFrame* bag = ItemEntranceFrame::m_pThis.Shown()) {
        Close(false);
        bag->Close(false);
    }
    HeroMainFrame::m_pThis->Show(hero, Refresh_Skill, MainTab_Basics);
    // Shown after HeroMainFrame, so that it comes up over it.
    HeroUpgradeFrame::m_pThis->Show(hero, page, true);
    return true;
}
