/*
 * Shows a gain in battle power as a number that counts up, a line such as "+25" and, when the rank
 * rises, a change of badges. SetBattlePower drives all of it; outside the home city and the sand
 * table it only stores the gain, which ShowRise picks up later. The window closes itself after a
 * delay, begun by ShowMsg or, while a rank effect runs, by _FadePlayCompleted. m_effect decides
 * between the two, so it has to return to NoEffect when an effect ends or is stopped.
 */
#include "Classes/UI/Battle/BattlePowerAddFrame.h"

#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "engine/Action.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

constexpr const char* Info = "InfoCanvas";
constexpr const char* Badge = "InfoCanvas.ImageNobilityIconPlay";
constexpr const char* Rank = "InfoCanvas.ImageNobilityNum";
constexpr float Fade = 0.4f;

void BattlePowerAddFrame::_initUI() {
    auto* lines = GetRoot() ? Get<D_Canvas>("InfoCanvas.MsgInfoCanvas") : nullptr;
    if (!lines) return;
    // Labels are numbered from 1 without gaps; the first number missing ends the search.
    for (int n = 1; auto* line = dynamic_cast<D_Label*>(lines->GetControl("TipLabel_" + std::to_string(n))); ++n)
        m_lines.push_back(line);
    // All lines take the colour of the last one.
    for (D_Label* line : m_lines) line->SetColor(m_lines.back()->GetColor());
    GetRoot()->ZOrder(9999);
}

void BattlePowerAddFrame::_setText() { TextId("InfoCanvas.PowerTitleLabel", 36162); }

void BattlePowerAddFrame::_initData() {
    for (D_Label* line : m_lines) line->SetText("");
    _showRank(GetMainPlayer()->GetNobilibyInfo());
    for (const char* path : {Badge, Rank}) Get(path)->setOpacity(255);  // it may have closed while they faded
    m_power.Stop();
}

void BattlePowerAddFrame::Show() {
    BaseFrame::Show();
    GetMainPlayer()->UpdatePlayerData(Update_BattlePower);
}

void BattlePowerAddFrame::_showRank(const T_NobilityInfo* rank) {
    if (!rank) return;
    Image(Badge, rank->Icon);
    Image(Rank, rank->Icon1);
}

void BattlePowerAddFrame::_showPower(int power) {
    // Remembered so that a gain arriving during the count goes on from the number on screen.
    m_shownPower = power;
    Text("InfoCanvas.PowerLabel", FormatThousandsSeparator(power));
}

void BattlePowerAddFrame::ShowRise() {
    if (const int rise = my<Player>()->GetBattlePowerRise(); rise >= 1) m_pThis->SetBattlePower(rise);
}

void BattlePowerAddFrame::SetBattlePower(int gain) {
    constexpr int Least = 150;  // beginners' power grows all the time, so small gains aren't shown
    Player* player = my<Player>();
    const int power = int(player->GetBattlePower());
    // Such a gain is dropped, not stored for later.
    if (power < Least) return;
    const E_Game_State state = GameLogic::m_pThis->GetState();
    if (state != State_HomeCity && state != State_SandTable) return player->SetBattlePowerRise(gain);
    // Cleared before showing, so that ShowRise doesn't show the same gain again.
    player->SetBattlePowerRise(0);
    if (gain < 1) return;
    if (!IsShow()) Show();
    // Show may not have opened the window, and the steps below need it.
    if (!IsShow()) return;
    // Without a target yet, the count starts below the gain: with a power of 1000 and a gain of 40
    // it runs from 960 to 1000. Later gains go on from m_shownPower.
    if (m_target < 1) {
        m_shownPower = power - gain;
        Text("InfoCanvas.PowerLabel", "%d", m_shownPower);
    }
    m_target = power;
    const T_NobilityInfo* before = StaticDB::GetNobilityInfoByBattlePower(power - gain);
    const T_NobilityInfo* now = StaticDB::GetNobilityInfoByBattlePower(power);
    _showRank(before);
    // The effect of an earlier rank waits to show its badge, which is shown already.
    if (m_effect != NoEffect) UIEffectPlayer::GetInstance()->StopEffect(std::exchange(m_effect, NoEffect));
    if (before && now && now->Might > before->Might) _playRankUp();
    // The target is read through a function, so a running count can follow a later gain.
    m_power.Run(m_shownPower,
                {.target = [this] { return m_target; }, .show = [this](int power) { _showPower(power); }});
    // Comes after _playRankUp, because ShowMsg looks at m_effect to decide who closes the window.
    ShowMsg(FormatText("+%d", {gain}));
}

// The old badge fades away under the effect, then the new one appears.
void BattlePowerAddFrame::_playRankUp() {
    constexpr int NewRank = 150;
    m_effect = UIEffectPlayer::GetInstance()->PlayEffect(NewRank, GetControl(Badge), nullptr,
                                                         {this, &BattlePowerAddFrame::_playEnd});
    // Stops the fades of an earlier rise, whose end would otherwise change the badge too soon.
    for (const char* path : {Badge, Rank}) Get(path)->stopAllActions();
    Get(Badge)->runAction(
        act::sequence({act::fadeOut(Fade), act::call(this, &BattlePowerAddFrame::_FadePlayCompleted)}));
    Get(Rank)->runAction(act::fadeOut(Fade));
}

void BattlePowerAddFrame::_FadePlayCompleted() {
    // Takes the rank from m_target, so a gain that came during the fade is included.
    _showRank(StaticDB::GetNobilityInfoByBattlePower(m_target));
    for (const char* path : {Badge, Rank}) Get(path)->runAction(act::fadeIn(Fade));
    _closeSoon();
}

void BattlePowerAddFrame::_playEnd(int) { m_effect = NoEffect; }

void BattlePowerAddFrame::_closeSoon() {
    // Each call starts the delay afresh, so the window stays for 2.5 after the latest gain.
    Get(Info)->stopAllActions();
    Get(Info)->runAction(act::sequence({act::delay(2.5f), act::call(this, &BattlePowerAddFrame::_CloseFun)}));
}

void BattlePowerAddFrame::ShowMsg(const std::string& text) {
    if (m_lines.empty()) return;
    D_Label* line = m_lines.front();
    // The oldest line is used again as the newest. With three lines of height 20 the positions are
    // 40, 20 and 0, the newest at 0.
    m_lines.pop_front();
    m_lines.push_back(line);
    line->SetText(text);
    line->FadeOut(3);
    const int count = int(m_lines.size());
    for (int i = 0; i < count; ++i) m_lines[i]->setPosition(0, float((count - 1 - i) * line->_height()));
    if (m_effect == NoEffect) return _closeSoon();
    Get(Info)->stopAllActions();  // the new badge closes the window itself
}

void BattlePowerAddFrame::Close(bool) {
    if (!IsShow()) return;
    // m_effect is reset before StopEffect is entered, since arguments are evaluated first.
    if (m_effect != NoEffect) UIEffectPlayer::GetInstance()->StopEffect(std::exchange(m_effect, NoEffect));
    // Stopping Info also drops the delayed close, which could otherwise hit the window after it is
    // opened again.
    for (const char* path : {Badge, Rank, Info}) Get(path)->stopAllActions();
    BaseFrame::Close(false);
}
