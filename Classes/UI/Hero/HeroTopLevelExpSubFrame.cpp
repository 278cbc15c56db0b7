/*
 * Feeds a hero exp items towards his next top level, by hand or automatically. The automatic rise
 * has no loop of its own: while HeroUpgradeFrame has it enabled, each _refresh of the shown page
 * takes one step through _doAutoUpgrade, which picks food and eats it or stops with a message. The
 * switch is kept in that window and not here, since the rise goes on across its pages.
 */
#include "Classes/UI/Hero/HeroTopLevelExpSubFrame.h"

#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Hero/HeroTopLevelRun.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "engine/Action.h"

// Null at the highest level; the methods below take that as their sign that nothing is left to
// gain.
static const TopLevelInfo* nextOf(const Hero& hero) { return StaticDB::GetTopLevelInfoByLvl(hero.topLevel + 1); }

static bool isAutomatic() { return HeroUpgradeFrame::m_pThis->IsAutoUpgradeEnabled(); }

void HeroTopLevelExpSubFrame::_initUI() {
    Click("#ButtonAutoUpgrade", &HeroTopLevelExpSubFrame::_onClickButtonAutoUpgrade, Audio_None);
}

void HeroTopLevelExpSubFrame::_refresh(bool) {
    HeroExpUpgradeSubFrame::_refresh(false);
    if (IsShow() && isAutomatic()) _doAutoUpgrade();
}

// Counts only up to the next level, whatever the name says: 500 needed and 120 gained leave 380.
i64 HeroTopLevelExpSubFrame::_calcNeedExpToMaxLevel() {
    const TopLevelInfo* next = nextOf(*m_hero);
    return next ? i64(next->NeedExp) - m_hero->topExp : 0;
}

void HeroTopLevelExpSubFrame::_showExp(int add) {
    constexpr int Start = 2056, Stop = 2;
    const TopLevelInfo *next = nextOf(*m_hero), *now = StaticDB::GetTopLevelInfoByLvl(m_hero->topLevel);
    // At the highest level the bar is full, measured by that level's own exp; without any row it
    // shows 1 of 1.
    const i64 maximum = next ? next->NeedExp : now ? now->NeedExp : 1;
    const i64 exp = next ? m_hero->topExp : maximum;
    _showBars(exp, exp + add, maximum, add);
    Enable("#ButtonAuto");
    Enable("#ButtonQuickUp", !add && _canUpgrade() && !isAutomatic());
    TextId("#ButtonAutoUpgrade.Label", isAutomatic() ? Stop : Start);
}

void HeroTopLevelExpSubFrame::_refreshProperties(bool) {
    ShowTopLevels(*this, LitTopLevels(*m_hero));
    Get<D_HeroPropertyListBox>("#HeroPropertyListBox")
        ->SetDatas(m_hero, false, {.hideCurrent = true, .showArrow = false});
    _showTop();
}

// ---- the automatic rise

void HeroTopLevelExpSubFrame::_onClickButtonAutoUpgrade() {
    PlayClickSound();  // also while the last level lights up
    HeroUpgradeFrame* window = HeroUpgradeFrame::m_pThis;
    if (isAutomatic()) {
        window->SetAutoUpgradeEnabled(false);
        return _refresh(true);
    }
    AskForTopLevelRun([window] {
        // Enabled before the refresh, because the page's _refresh takes the first step only if it
        // finds the switch on.
        window->SetAutoUpgradeEnabled(true);
        window->Refresh();  // the hero may need another page now
    });
}

void HeroTopLevelExpSubFrame::_stopAutoUpgrade(int reason) {
    // Must come before _refresh, which would otherwise call _doAutoUpgrade again and end up here
    // without end.
    HeroUpgradeFrame::m_pThis->SetAutoUpgradeEnabled(false);
    ShowMsg(reason);
    _refresh(true);
}

void HeroTopLevelExpSubFrame::_doAutoUpgrade() {
    constexpr int TooFewItems = 2058, Highest = 2060;
    // A refresh may come while a meal is still under way; a second one mustn't start.
    if (m_isEating) return;
    if (!nextOf(*m_hero)) return _stopAutoUpgrade(Highest);
    i64 held = 0;
    for (const HeroFood& food : m_foods) held += i64(food.held) * food.exp;
    // Nothing is eaten unless the whole stock reaches the next level: 3 pieces of 100 for a need
    // of 380 stop the rise, 4 go on. The sum is made in i64 so that large stocks don't overflow.
    if (held < _calcNeedExpToMaxLevel()) return _stopAutoUpgrade(TooFewItems);
    _coverNeed();
    _refreshChosen();
    _feed();
}

// The automatic choice stays below the needed exp, so one more piece covers the rest. If all places are taken, only the
// food in the last one may give it; otherwise the rest follows in the next step, from smaller pieces.
void HeroTopLevelExpSubFrame::_coverNeed() {
    constexpr size_t Last = Places - 1;
    _fillPlaces();
    if (!_canUpgrade()) return;
    if (!m_places.IsEmpty(Last)) return void(_choose(m_places[Last], 1));
    const auto more = std::ranges::find_if(m_foods, [](const HeroFood& food) { return food.left() > 0; });
    if (more == m_foods.end()) return;
    // With 3 pieces of 100 chosen for a need of 380, one of 500 is enough alone, so the three are
    // put back.
    if (more != m_foods.begin()) {  // the larger piece covers what the smallest food gives, too
        m_foods.front().chosen = 0;
        m_places.Remove(0);
    }
    _choose(size_t(more - m_foods.begin()), 1);
}

// ---- a level taken while this page shows

void HeroTopLevelExpSubFrame::_playTargetEffect(u16 effect) {
    constexpr u16 Light = 444;
    HeroExpUpgradeSubFrame::_playTargetEffect(effect);
    if (effect != Effect_TopLevel || !IsShow() || isAutomatic()) return;
    TellHeroEffect(Effect_Card);
    constexpr int LastOfAll = 6;
    // Level 8 lights number 2. A multiple of 6 gives 0 and plays nothing, except at the highest
    // level, where the sixth number lights up.
    const int lit = nextOf(*m_hero) ? LitTopLevels(*m_hero) : LastOfAll;
    if (!lit) return;
    const std::string number = FormatText("#CanvasLevels.ImageNum%d", {lit});
    _stopUIEffect(number);
    _playUIEffect(Light, number);
    Get<D_HeroPropertyListBox>("#HeroPropertyListBox")->PlayUpgradeEffect();
}
