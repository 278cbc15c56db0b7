/*
 * Runs the screen on which the player picks one of three guardians, strikes him and watches his
 * gauge fill. The pick is an index from 0 in m_boss, which selects the hero in Bosses, the value
 * in the info and the maximum in the static data, so all three must keep the same order. A new
 * pick or fresh info sets the gauge at once, while the answer to a strike moves it.
 */
#include "Classes/UI/Event/WorldTree/ThemeActivityFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Event/WorldTree/ThemeActivityRewardFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_TimerImage.h"

namespace act = engine::act;

static const WorldTreeBaseFrame::For s_screen(Theme_Bosses, ThemeActivityFrame::m_pThis);

constexpr u16 Bosses[] = {586, 588, 587};
// An index from 0, so the second of the Bosses is the one picked at the start.
constexpr u8 First = 1;
constexpr const char *Gauge = "#SpecNum", *Amount = "#SpecLab", *Bonus = "#SpecView", *Choice = "BossInfo";

void ThemeActivityFrame::_initUI() {
    Click("#Reward", [this] { ThemeActivityRewardFrame::m_pThis->Show(m_boss); });
    Click(Bonus, [this] { ThemeActivityRewardFrame::m_pThis->ShowBonus(m_boss); });
    Get<D_Canvas>(Choice)->ForEach("A_%d", 1, int(std::size(Bosses)), [this](D_Canvas& cell, int n) {
        const T_HeroInfo* hero = StaticDB::GetHeroInfo(Bosses[n - 1]);
        // A cell whose hero is not in the static data gets no picture and cannot be picked.
        if (!hero) return;
        cell.Image("Img", GetHeroHeadIcon(*hero));
        cell.TextId("Sel.Label", hero->NameID);
        cell.OnClick([this, n](D_Control*) { _selBoss(u8(n - 1)); });
    });
}

// _initData picks the same First, so the battle and the marked cell agree.
void ThemeActivityFrame::_openBattle() { GetDungePlayer()->CreateBattle_ThemeHoly(Bosses[First]); }

void ThemeActivityFrame::_initData() {
    constexpr int Shines = 469;
    _playUIEffect(Shines, Bonus);
    _selBoss(First);
}

void ThemeActivityFrame::Close(bool animated) {
    // The effects belong to controls of this screen and are stopped before the base closes it.
    if (IsShow())
        for (const char* control : {Bonus, Gauge}) _stopUIEffect(control);
    ThemeBattleFrame::Close(animated);
}

void ThemeActivityFrame::ReflashWorldTreeInfo() {
    if (!CheckShow()) return;
    Refresh();
    _setSpecNum(_info().bosses[m_boss], false);
}

void ThemeActivityFrame::_selBoss(u8 boss) {
    m_boss = boss;
    GetDungePlayer()->ChangeBoss_ThemeHoly(Bosses[boss]);
    Get<D_Canvas>(Choice)->ForEach("A_%d", 1, int(std::size(Bosses)),
                                   [boss](D_Canvas& cell, int n) { cell.Visible("Sel", n - 1 == boss); });
    _setSpecNum(_info().bosses[boss], false);
}

// A light leads the filling of the gauge. If the gauge was emptied meanwhile, both go around once.
void ThemeActivityFrame::_setSpecNum(int value, bool animated) {
    constexpr int Leads = 470, Top = -90;
    constexpr float Seconds = 0.3f, Degrees = 3.6f;  // for each percent
    const auto& bosses = StaticDB::GetThemeActivity(m_mode).bosses;
    const int most = m_boss < bosses.size() ? bosses[m_boss].most : 0;
    // The tag holds the value shown last. A smaller one after a strike means that the gauge was
    // filled and has begun again.
    const bool isEmptied = animated && Get(Amount)->getTag() > value;
    // With a most of 200, a last value of 190 and a new one of 20, this gives 10 + 100 = 110, so
    // the filling runs on past full. A most of 0 gives 0 percent and avoids the division.
    const int percent = (most ? value * 100 / most : 0) + (isEmptied ? 100 : 0);
    auto* gauge = Get<D_TimerImage>(Gauge);
    // Read before the gauge is set anew, since the light must start where the filling starts.
    // Without animation it equals the percent, and the light stands at its goal.
    const float from = animated ? gauge->getPercentage() : float(percent);
    // An earlier filling, or the delayed reset below, could otherwise still run and overwrite the
    // new value.
    gauge->stopAllActions();
    gauge->SetProgressValue(percent, animated ? Seconds : 0);
    // Emptied to exactly 0, the percent is 100 and the gauge ends full, so it is set to 0 once the
    // filling is over.
    if (isEmptied && !value)  // the light stands at the end of its turn
        gauge->runAction(act::sequence({act::delay(Seconds), act::call([gauge] { gauge->SetProgressValue(0, 0); })}));
    Text(Amount, "%d/%d", value, most);
    // The next call compares with this. A new pick also comes through here, so the tag then holds
    // the value of the new guardian.
    Get(Amount)->setTag(value);
    _stopUIEffect(Gauge);
    engine::Node* light = value ? UIEffectPlayer::GetInstance()->getChild(_playUIEffect(Leads, Gauge)) : nullptr;
    if (!light) return;
    // From 95 to 110 percent, the light starts at 95 * 3.6 - 90 = 252 degrees and turns by 15 *
    // 3.6 = 54.
    light->setRotation(from * Degrees + Top);
    if (animated) light->runAction(act::rotateBy(Seconds, (float(percent) - from) * Degrees));
}

void ThemeActivityFrame::Server_RespWorldTreePour(const MSG_RESP_WORLDTREE_POUR* message) {
    ThemeBattleFrame::Server_RespWorldTreePour(message);
    // The player may have picked another guardian before the answer came; then the gauge on the
    // screen is not his and stays as it is.
    if (IsShow() && message->boss == m_boss) _setSpecNum(message->progress, true);
}
