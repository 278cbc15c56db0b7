/*
 * Runs the window around a hero's soul arm and tells which growth hints its soul arms call for.
 * Show stores the hero and the page, _refresh brings tabs and page in line with them, and
 * _showCurSubFrame puts the page for m_tab into the window. Answers from the server lead back to
 * _refresh, which also ends a playing effect and so unlocks the tabs and the closing click. The
 * hints at the end work without the window, from the player's soul arms alone.
 */
#include "Classes/UI/HeroSoulArms/HeroSoulArmsFrame.h"

#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Tabs.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsQuickUpSubFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsRefineSubFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsResSubFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsSoulSubFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsUpgradeSubFrame.h"
#include "Classes/UI/Reward/GrowthHint.h"
#include "uitoolkit/D_Canvas.h"

static BaseSubFrame* pageOf(E_HeroSoulArms_Tab tab) {
    switch (tab) {
        case SoulArms_LevelTab:
            return HeroSoulArmsUpgradeSubFrame::m_pThis;
        case SoulArms_RefineTab:
            return HeroSoulArmsRefineSubFrame::m_pThis;
        case SoulArms_SoulTab:
            return HeroSoulArmsSoulSubFrame::m_pThis;
        case SoulArms_ResTab:
            return HeroSoulArmsResSubFrame::m_pThis;
        case SoulArms_QuickTab:
            return HeroSoulArmsQuickUpSubFrame::m_pThis;
    }
    return nullptr;
}

// ---- opening

void HeroSoulArmsFrame::Show(Hero* hero, E_HeroSoulArms_Tab tab, bool animated) {
    // Both have to be set before the window is filled, since _refresh reads them.
    m_hero = hero;
    m_tab = tab;
    m_page.Close();
    if (IsShow()) return _fillAnew();
    FormBase2::Show(animated);
}

void HeroSoulArmsFrame::ShowResOnly(bool animated) {
    Show(nullptr, SoulArms_ResTab, animated);
    // This has to follow Show, because _initData makes all tabs visible. Later refreshes touch
    // only the soul tab, which stays hidden without a hero.
    for (D_Control* tab : _tabs()->GetControls()) tab->setVisible(tab == GetControl("TabRes"));
    Tool_forceDoLayout(_tabs(), 7, {.column = true});
}

bool HeroSoulArmsFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    // Read before the base class acts, as that may show the window again.
    const bool wasHidden = !IsShow();
    const bool rises = FormBase2::RiseToTop(above, popped);
    if (wasHidden) _refresh(true);  // the hidden window has missed all answers
    return rises;
}

void HeroSoulArmsFrame::_closeClickEvt(D_Control* control) {
    if (!IsEffectPlaying()) FormBase2::_closeClickEvt(control);
}

Hero* HeroSoulArmsFrame::GetHero() const {
    // Compares addresses without following m_hero, so a hero who has since been removed yields
    // null instead of an access to freed memory.
    const auto isHe = [this](const auto& entry) { return entry.second == m_hero; };
    return std::ranges::any_of(GetMainPlayer()->GetHeroList(), isHe) ? m_hero : nullptr;
}

void HeroSoulArmsFrame::_initUI() {
    _bindTabClick("FormBaseMainBg.CanvasTabs", &HeroSoulArmsFrame::_onClickTab, true);
    AddCacheControl("TabRes", _tabs()->GetControl("TabRes"));
}

void HeroSoulArmsFrame::_initData() {
    for (D_Control* tab : _tabs()->GetControls()) tab->setVisible(true);
    _refresh(false);
    Listen({HeroAnswered, SessionResumed}, [this] { _refresh(true); });  // the answer may be lost
}

// ---- pages

void HeroSoulArmsFrame::_refresh(bool keep) {
    // A hidden window does nothing here, which is why RiseToTop has to catch up later.
    if (!IsShow()) return;
    SetEffectPlaying(false);
    const Hero* hero = GetHero();
    const SoulArmsInfoNode* arms = hero ? hero->soulArms : nullptr;
    // The soul can be reached only from level 20 on and once `plus` is set; level 20 alone is not
    // enough.
    Visible("#TabSoul", arms && arms->level >= 20 && arms->plus);
    _showCurSubFrame(keep);
    Tool_forceDoLayout(_tabs(), 7, {.column = true});
    _markTab();
}

void HeroSoulArmsFrame::_markTab() {
    const auto tabs = TabsOf(_tabs());
    // The quick page has no tab, so the mark stays on the tab from which the player came. For the
    // others m_tab is the index of the tab, which ties the enum to the order in the layout.
    if (m_tab != SoulArms_QuickTab && size_t(m_tab) < tabs.size()) _doActionAsTabUI(_tabs(), tabs[m_tab], true, {});
}

void HeroSoulArmsFrame::SwitchTab(E_HeroSoulArms_Tab tab) {
    if (!IsShow()) return;
    m_tab = tab;
    _showCurSubFrame(false);
    _markTab();
}

void HeroSoulArmsFrame::_onClickTab(D_Control* button) {
    // Tags count from 1 and pages from 0: tag 3 opens page 2, the soul.
    if (!IsEffectPlaying()) SwitchTab(E_HeroSoulArms_Tab(button->getTag() - 1));
}

void HeroSoulArmsFrame::_showCurSubFrame(bool keep) { m_page.Show(this, "#CanvasSub", pageOf(m_tab), keep); }

// ---- hints on how the player can become stronger

static bool canActivate() {
    return Player_SoulArms::m_pThis->IsSoulArmsHallBuilding() &&
           std::ranges::any_of(StaticDB::GetSoulArmsBaseInfos(), [](const auto& entry) {
               return Player_SoulArms::m_pThis->GetSoulArmsStatus(&entry.second) == SoulArms_CanActivate;
           });
}

constexpr int Hint_Advance = 1010, Hint_RaiseSoul = 1028;

// Each for the first soul arm that calls for it, in the order of these.
static std::vector<int> hintsOfOwned() {
    constexpr int AdvanceFrom = 20;
    std::vector<int> hints;
    for (const auto& [id, arms] : GetMainPlayer()->GetSoulArms()) {
        // Each hint enters the list once. If the first soul arm is due to advance, a second one in
        // the same state no longer counts for that, but can still bring the hint for its soul.
        const bool canAdvance = !arms.plus && arms.level >= AdvanceFrom && !std::ranges::count(hints, Hint_Advance);
        const bool canRaise =
            arms.soulLevel && arms.soulLevel < StaticDB::GetSoulMaxLvl() && !std::ranges::count(hints, Hint_RaiseSoul);
        // A soul arm adds one hint at the most, and advancing goes before raising the soul.
        if (StaticDB::GetSoulArmsBaseInfo(id) && (canAdvance || canRaise))
            hints.push_back(canAdvance ? Hint_Advance : Hint_RaiseSoul);
    }
    return hints;
}

// The place and the hint are template arguments because the table below needs plain functions
// without parameters.
template <size_t Place, int Hint>
static bool isDue() {
    if (!Player_SoulArms::m_pThis->IsSoulArmsHallBuilding()) return false;
    const std::vector<int> hints = hintsOfOwned();
    // The list may be shorter than the place asked for, as with a single hint and place 1.
    return Place < hints.size() && hints[Place] == Hint;
}

// Either hint can come first, so each has a row for both places. If advancing leads and the soul
// follows, the rows with 41 for advancing and 42 for the soul are due, and the other two are not.
static const GrowthHint s_hints[] = {{1008, 40, canActivate},
                                     {Hint_Advance, 41, isDue<0, Hint_Advance>},
                                     {Hint_RaiseSoul, 41, isDue<0, Hint_RaiseSoul>},
                                     {Hint_Advance, 42, isDue<1, Hint_Advance>},
                                     {Hint_RaiseSoul, 42, isDue<1, Hint_RaiseSoul>}};
