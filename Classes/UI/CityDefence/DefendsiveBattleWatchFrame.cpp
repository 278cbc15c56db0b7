/*
 * Plays City Defence as a run of battles on top of the base's course. Each round asks the server
 * for the monsters, waits for the result and, after a victory with a reward, draws a card and
 * shows it. _goOn then moves to the next battle or ends the run with the report. The server's
 * answers count just in the status that awaits them, so late or repeated ones change nothing.
 */
#include "Classes/UI/CityDefence/DefendsiveBattleWatchFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_DefensiveBattle.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Game/GameInstanceManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Saturate.h"
#include "Classes/Net/NetCenter/DefensiveBattleHandler.h"
#include "Classes/UI/AllianceCity/CardFlip.h"
#include "Classes/UI/CityDefence/DefensiveBattleReportFrame.h"
#include "uitoolkit/D_Control.h"

constexpr const char *Card = "CanvasBox", *Back = "CanvasBox.CanvasBox", *Front = "CanvasBox.CanvasReward";

static u16 battle() { return my<Player_ModeBattles>()->GetDefensiveBattle(); }

void DefendsiveBattleWatchFrame::_initData() {
    Visible(Card, false);
    m_continues = false;
    m_rewards.clear();
}

std::string DefendsiveBattleWatchFrame::_battleName() const {
    return GetMainPlayer()->GetDefensiveBattleName(battle());
}

void DefendsiveBattleWatchFrame::_callEnemies() {
    Visible(Card, false);
    m_card = {};
    GameInstanceManager::m_pThis->Reset();  // drops monsters that the server has sent already
    // Set before the request, so that _callAgain can repeat it after a lost connection: the status
    // is Defence_Fight and no enemies are there yet.
    ChangeStatus(Defence_Fight);
    ResquestInstanceInfo(battle(), m_continues);
}

void DefendsiveBattleWatchFrame::RespInstanceStatus(const MSG_RESP_INSTANCE_STATUS* message) {
    enum { Lost, Won };
    constexpr int Cards = 3;
    if (!IsShow() || _status() != Defence_AwaitResult) return;
    if (message->result == Lost) return _report(false);
    if (message->result != Won) return;
    // From the first victory on, _callEnemies tells the server that the run continues.
    m_continues = true;
    // Must come before the request, because RespInstanceReward accepts an answer in
    // Defence_AwaitReward alone.
    ChangeStatus(message->hasReward ? Defence_AwaitReward : Defence_Pause);
    if (message->hasReward) RequestInstanceReward(u8(rand() % Cards));
}

// ---- rewards of each battle

void DefendsiveBattleWatchFrame::RespInstanceReward(const MSG_RESP_INSTANCE_REWARD* message) {
    if (!IsShow() || _status() != Defence_AwaitReward) return;
    // The card shows the first reward only, while both go into the totals for the report.
    m_card = {message->kind, message->amount};
    AddTo(m_rewards[message->kind], message->amount);
    AddTo(m_rewards[message->secondKind], message->secondAmount);
    ChangeStatus(Defence_Pause);
}

void DefendsiveBattleWatchFrame::_showReward() {
    // _callEnemies has reset the card, so kind is still -1 after a battle without a reward, and
    // the turn of the card is skipped.
    if (m_card.kind < 0) return _goOn();
    ChangeStatus(Defence_Reward);
    Visible({{Card, true}, {Back, true}, {Front, false}});
    const T_DefensiveBattleRewardInfo* kind = StaticDB::GetDefensiveBattleRewardInfo(u16(m_card.kind));
    Text("CanvasBox.CanvasReward.LabelRewardNum", "+%d", m_card.amount);
    Text("CanvasBox.CanvasReward.LabelReward", kind ? GetTextInfo(kind->TextId) : "");
    // A flip left over from the battle before would disturb the new one.
    Get(Back)->stopAllActions();
    FlipCard(Get(Back), Get(Front));
}

void DefendsiveBattleWatchFrame::_goOn() {
    Visible(Card, false);
    const T_DefensiveBattleInfo* level = StaticDB::GetDefensiveBattleInfoByBattleID(battle());
    // The run ends with the level. If EndID is 10, battle 9 leads on to 10, and after 10 the
    // report comes. A battle unknown to the tables ends it too.
    if (!level || battle() >= level->EndID || battle() == StaticDB::GetDefensiveBattleSettings().MaxBattleID)
        return _report(true);
    // Must come before _showName, which reads the number of the current battle.
    my<Player_ModeBattles>()->NextDefensiveBattle();
    _showName();
    ChangeStatus(Defence_Prepare);
}

void DefendsiveBattleWatchFrame::_report(bool isHeld) {
    // Stops clock and scene first, so that nothing goes on under the report.
    _endRun();
    DefensiveBattleReportFrame::m_pThis->Show(isHeld, m_rewards);
}
