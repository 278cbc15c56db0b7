/*
 * Runs the player's side of the war of the camps. A season message sets stage, side and times, and
 * plans the next poll. An attack goes from AttackPW through the server's answer to the result,
 * with the attack mode marking the wait and m_awaitsResult letting one result through.
 */
#include "Classes/Logic/PowerWar/Player_PowerWar.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Battle/BattleLosses.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player_Timers.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Saturate.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/UI/Alliance/ConsortiaBattleReportFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/PowerWar/PowerWarScreens.h"

constexpr E_PendingBattle Pending_PowerWar{30};
static const BattleAnswers s_warBattle({Pending_PowerWar}, {4460});
constexpr const char* Hub = "PW_MainFrame";

static struct { int attacks, change; } s_rules;  // attacks of each player; price for changing sides
static DataFile _loadPowerWar("kq_data/PowerWar.xml", [](XmlRow root) {
    constexpr int Rules = 1;
    // The first row of type 1 ends the reading; later ones are ignored.
    for (XmlRow row : root)
        if (int(row("Type")) == Rules) return void(s_rules = {row("BN"), row("Defect")});
});

static const AtLogin s_clear([] { *Player_PowerWar::m_pThis = {}; });

bool Player_PowerWar::CheckEntry() {
    constexpr int HasNoCamp = 192002;
    const int stage = m_pThis->GetStage();
    // A true Refuse stops the chain, so the player is told one reason at most. A missing side bars
    // only the running war; while enrolling one can still come in and choose.
    return !Refuse(stage == PowerWar_Over, Phrase::NotOpen) &&
           !Refuse(stage == PowerWar_Running && !m_pThis->GetCamp(), HasNoCamp);
}

int Player_PowerWar::GetMostAttacks() { return _loadPowerWar(s_rules).attacks; }
int Player_PowerWar::GetChangePrice() const {
    // Each enrolment raises the price by one step: with 2 enrolments and a step of 50 it is 3 * 50
    // = 150. The product is formed in 64 bits, then Saturate brings it back to int.
    return Saturate((i64{m_info.enrolments} + 1) * _loadPowerWar(s_rules).change);
}

std::array<PowerWarSide, 2> Player_PowerWar::GetSides() const {
    const auto sides = m_info.sides();
    return sides[0].side == 1 ? std::array{sides[0], sides[1]} : std::array{sides[1], sides[0]};
}

// While the player looks at the war, the server is asked more often.
void Player_PowerWar::Server_RespPWInfo(const MSG_RESP_POWERWAR_SEASON_INFO* message) {
    constexpr i32 Often = 300;
    m_info = *message;
    i32 next = m_info.next;
    if (m_info.stage == PowerWar_Running && m_info.side && FrameManager::m_pThis->GetShown(Hub))
        next = std::min(next, Often);
    const i64 now = ServerNow();
    // The message counts seconds from now, the record keeps server time. With now 10000, next 900
    // and end 5000, a watching player with a side gets 10300, others 10900. With end 120 it is
    // 10120, so the change of stage isn't missed. This must precede the next line, which makes end
    // absolute.
    m_info.next = i32(now + std::min<i32>(next, m_info.end));
    m_info.end = i32(now + m_info.end);
    PlayerTimers& timers = my<Player_Timers>()->GetTimers();
    timers.powerWarPolls = m_info.stage != PowerWar_None;
    timers.powerWarNextPoll = m_info.next;
    NC::Notify(PowerWarChanged);
}

// ---- battles

void Player_PowerWar::AttackPW(i64 user, bool revives) {
    constexpr u32 SecondsToTurnBack = 6;
    Player_Attack* attack = my<Player_Attack>();
    // A second attack is dropped while another is still pending.
    if (attack->GetAttackMode()) return;
    attack->_prepareAttack(GetChoosePlayer());
    InterludeFrame::m_pThis->PlayStart(SecondsToTurnBack, nullptr);
    RequestPWBattle(user, revives);
    g_BattleType = Battle_PowerWar;
    attack->SetAttackMode(Pending_PowerWar);
}

void Player_PowerWar::Server_RespPWBattle(const MSG_RESP_POWERWAR_BATTLE* message) {
    enum { Begun, Closed, HasNoCamp, Gone, NoAttacks, Busy };
    constexpr float Seconds = 0.3f;
    my<Player_Attack>()->SetAttackMode(Pending_None);
    if (message->result == Begun) {
        ForgetBattleLosses();
        FaceOpponent()->SetUserId(message->user);
        m_battle = *message;
        m_awaitsResult = true;
        return;
    }
    InterludeFrame::m_pThis->PlayEnd(Seconds);
    ToastFor(message->result, {{Closed, Phrase::NotOpenToYou},
                               {HasNoCamp, 192002},
                               {Gone, 44009},
                               {NoAttacks, Phrase::ThatWasAll},
                               {Busy, 44013}});
    // The server knows better than the local count: setting the used attacks to the maximum makes
    // GetAttacksLeft return 0.
    if (message->result == NoAttacks) m_info.attacks = u8(GetMostAttacks());
    if (message->result == Closed) LeavePowerWar();
    NC::Notify(PowerWarChanged);
}

void Player_PowerWar::Server_RespPWBattleResult(const MSG_RESP_POWERWAR_BATTLE_RESULT* message) {
    // Clears the flag while testing it, so a repeated result can't settle the losses twice.
    if (!std::exchange(m_awaitsResult, false)) return;
    my<Player_Attack>()->SetAttackMode(Pending_None);
    if (message->counts == 1) m_info.grade = message->grade;
    SettleBattleLosses(message->won);
    ConsortiaBattleReportFrame::m_pThis->ShowPWBattleResult(*message);
}
