/*
 * Holds the player's state in the Monopoly event and applies the server's answers about dice,
 * purchases, the lottery and duels. The info message replaces m_info, and later answers change
 * single fields before the screens are refreshed. Several handlers stop when isOver reports that
 * the event has ended or changed. A duel starts with AttackMonopolyBattle, which marks an attack
 * as pending; the begin answer lifts the mark and hands the battle to the DungePlayer, and the
 * result message ends it with a report.
 */
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/Monopoly/ActivityExMonopolySubFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyBattleReportFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyFightFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyGiftFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyLotteryFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyMainFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyMatchFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyQuickShakeFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleFrame.h"
#include "Classes/UI/Shop/TellLack.h"
#include "localdata/UserSettings.h"

// Assigns an empty state to the existing object, so nothing from an earlier login is left on the
// board.
static const AtLogin s_clear([] { *Player_Monopoly::m_pThis = {}; });

enum { Over = 1, Changed, NoChallenges = 192542 };
// Announces the change of the event itself, so a caller only has to return when it gets true.
// Other results, success included, give false.
static bool isOver(int result) {
    if (result != Over && result != Changed) return false;
    NC::Notify(EventChanged);
    return true;
}

// ---- the player's state

bool Player_Monopoly::IsLastDay() const {
    constexpr i64 Day = 86400;
    // Either the server says so or less than a full day remains; with exactly 86400 seconds left,
    // only the state decides.
    return m_info.state == Monopoly_LastDay || TimeLeft(m_end) < Day;
}

// The list needn't name each grid, and a missing one counts as level 1. The count is limited to
// the size of the array.
int Player_Monopoly::GetGridLevel(const MSG_RESP_AC_MONOPOLY_INFO& info, int grid) {
    for (size_t i = 0; i < std::min<size_t>(info.levelCount, std::size(info.levels)); ++i)
        if (info.levels[i].grid == grid) return info.levels[i].level;
    return 1;
}

// Changes only grids already in the list. For others nothing is added, and GetGridLevel goes on
// giving 1.
void Player_Monopoly::_setLevel(int grid, u8 level) {
    for (size_t i = 0; i < std::min<size_t>(m_info.levelCount, std::size(m_info.levels)); ++i)
        if (m_info.levels[i].grid == grid) m_info.levels[i].level = level;
}

// A grid is complete when its level equals the number of levels of its type. Grids without a type
// don't count, and an empty list gives true.
bool Player_Monopoly::IsAllGridsLvMax() const {
    for (size_t i = 0; i < std::min<size_t>(m_info.levelCount, std::size(m_info.levels)); ++i) {
        const MonopolyLevel& entry = m_info.levels[i];
        // Grids count from 1 in messages and from 0 in the table, so grid 5 is looked up as 4.
        const T_MonopolyGrideType* type =
            StaticDB::GetMonopolyGridTypeConfig(u16(StaticDB::GetMonopolyGridsConfig(u32(entry.grid - 1))));
        if (type && entry.level < type->levels.size()) return false;
    }
    return true;
}

void Player_Monopoly::SetMonopolyAutoCheck(bool rolls) { g_mapMonopolyAutoState[GetUserId()] = rolls; }
// Only a stored 1 means on; any other value reads as off.
bool Player_Monopoly::GetMonopolyAutoCheck() const { return u8(ValueOf(g_mapMonopolyAutoState, GetUserId())) == 1; }

void Player_Monopoly::Server_RespAcMonopolyInfo(MSG_RESP_AC_MONOPOLY_INFO* message) {
    if (isOver(message->state)) return;
    m_info = *message;
    // The remaining seconds become an end in server time, which IsLastDay measures against.
    m_end = ServerNow() + message->seconds;
    ActivityExMonopolySubFrame::m_pThis->Server_RespAcMonopolyInfo(message);
    NC::Notify(MonopolyChanged);
    MonopolyMainFrame::m_pThis->Refresh();
}

// ---- dice

void Player_Monopoly::Server_RespAcMonopolyShakeDice(MSG_RESP_MONOPOLY_ROLL* message) {
    enum { NoneLeft = 3, Refused, RefusedToo, NoDice = 192524 };
    if (isOver(message->result)) return MonopolyMainFrame::m_pThis->EndRolls();
    // Results 3 to 5 leave the stored state alone. The screen still gets the answer, but only a
    // lack of dice has a text here.
    if (message->result >= NoneLeft && message->result <= RefusedToo) {
        MonopolyMainFrame::m_pThis->Server_RespAcMonopolyShakeDice(*message);
        return ToastFor(message->result, {{NoneLeft, NoDice}});
    }
    m_info.dumplings = message->dumplings;
    m_info.dice = message->dice;
    m_info.luckyDice = message->luckyDice;
    m_info.challenges = message->challenges;
    m_info.rounds = message->rounds;
    m_info.freeRolls = message->freeRolls;
    // A place outside the board leaves the piece where it was.
    if (message->place >= 1 && message->place <= MonopolyPlaces) m_info.place = message->place;
    m_roll = *message;
    const int type = StaticDB::GetMonopolyGridsConfig(u32(message->place - 1));
    if (type == Grid_Gate) m_info.place = 1;  // the gate leads to the start; the message tells the place before that
    if (type >= Grid_Stall && type <= Grid_LastAttribute) _setLevel(message->place, message->level);
    // Landing here raises another grid, which the message names separately from the place reached.
    if (type == Grid_Cards) _setLevel(message->raised, message->raisedLevel);
    // Ten rolls can touch several grids, so their levels come as a list.
    if (message->kind == Roll_Ten)
        for (const MonopolyLevel& entry : message->levels()) _setLevel(entry.grid, entry.level);
    // Both screens get the stored copy, which stays in place after the message is gone.
    MonopolyMainFrame::m_pThis->Server_RespAcMonopolyShakeDice(m_roll);
    MonopolyQuickShakeFrame::m_pThis->Server_RespAcMonopolyShakeDice(m_roll);
}

void Player_Monopoly::Server_RespAcMonopolyBuyDice(MSG_RESP_MONOPOLY_BUYDICE* message) {
    enum { TooPoor = 3, Refused };
    ToastFor(message->result, {{TooPoor, Phrase::TooLittleCredit}});
    // Each known failure stops here, so dice and purchase count change only with an accepted
    // purchase.
    if (isOver(message->result) || message->result == TooPoor || message->result == Refused) return;
    m_info.dice = message->dice;
    m_info.diceBought = message->bought;
    MonopolyMainFrame::m_pThis->Server_RespAcMonopolyBuyDice();
}

// ---- purchases with dumplings and diamonds

static void count(ActivityGift* bought, size_t room, u8& size, const MSG_RESP_MONOPOLY_EXCHANGE& answer, bool adds) {
    // Limits the search to the entries in use, even if the count exceeds the array.
    ActivityGift* end = bought + std::min<size_t>(size, room);
    ActivityGift* entry = std::find_if(bought, end, [&](const ActivityGift& one) { return one.id == answer.id; });
    // An unknown id is dropped if the caller doesn't allow adding or the array is full. Otherwise
    // it goes right behind the used part: with size 2 it takes index 2 and size becomes 3.
    if (entry == end && (!adds || size >= room)) return;
    if (entry == end) ++size;
    *entry = {answer.id, answer.count};
}

void Player_Monopoly::Server_RespAcMonopolyExchange(MSG_RESP_MONOPOLY_EXCHANGE* message) {
    enum { Bought, TooPoor = 3, SoldOut, NoRoom };
    constexpr u16 Dumplings = 170;
    const bool isGift = message->list;
    // Result 0 is listed too, so a success is also confirmed with a text.
    ToastFor(message->result, {{Bought, Phrase::Bought}, {SoldOut, Phrase::SoldOut}, {NoRoom, Phrase::MailboxFull}});
    // Gifts cost diamonds and goods cost dumplings, so each leads to a different hint.
    if (message->result == TooPoor)
        return isGift ? AlertFrame::m_pThis->Show(Alert_NoDiamond, true) : TellLack(Dumplings);
    if (message->result) return;
    m_info.dumplings = message->dumplings;
    // Gifts may only update entries that the info message brought, while goods are added at their
    // first purchase.
    isGift ? count(m_info.gifts, std::size(m_info.gifts), m_info.giftCount, *message, false)
           : count(m_info.goods, std::size(m_info.goods), m_info.goodsCount, *message, true);
    if (isGift) MonopolyGiftFrame::m_pThis->Refresh();
    EventShopFrame::m_pThis->Refresh();
    MonopolyMainFrame::m_pThis->Server_RespAcMonopolyExchange();
}

void Player_Monopoly::Server_RespRefreshHolyLotteryInfo(MSG_RESP_MONOPOLY_HOLY_GET* message) {
    constexpr int NoRoom = 4;
    ToastFor(message->result, {{NoRoom, Phrase::MailboxFull}});
    // A refusal goes to a separate handler of the screen, and the dumplings keep their old count.
    if (message->result) return MonopolyLotteryFrame::m_pThis->Server_RespRefreshHolyLotteryInfo2();
    m_info.dumplings = message->dumplings;
    MonopolyLotteryFrame::m_pThis->Server_RespRefreshHolyLotteryInfo(*message);
    MonopolyMainFrame::m_pThis->Server_RespAcMonopolyExchange();
}

// ---- duels

void Player_Monopoly::Server_RespAcMonopolyBattleInfo(MSG_RESP_MONOPOLY_BATTLE_INFO* message) {
    if (isOver(message->closed)) return;
    // Index 1 holds the attacking team and index 0 the other one; only the attacking team
    // refreshes the fight screen.
    m_teams[message->isAttacking == 1] = *message;
    if (message->isAttacking == 1) MonopolyFightFrame::m_pThis->Server_RespAcMonopolyBattleInfo();
}

void Player_Monopoly::Server_RespAcMonopolyUpdateHero(MSG_RESP_MONOPOLY_UPDATE_HERO* message) {
    // A saved line-up is confirmed only while m_tellsUpdate is set.
    if (!message->result && m_tellsUpdate) ShowMsg(Phrase::LineUpSaved);
}

void Player_Monopoly::Server_RespAcMonopolyMatch(MSG_RESP_MONOPOLY_MATCH* message) {
    if (message->result == Over) NC::Notify(EventChanged);
    if (!message->result) MonopolyMatchFrame::m_pThis->Server_RespAcMonopolyMatch(*message);
}

constexpr E_BattleType Battle_BoardGame{31};
constexpr E_PendingBattle Pending_BoardGame{31};

void Player_Monopoly::AttackMonopolyBattle() {
    auto* attack = my<Player_Attack>();
    // A battle already requested blocks another one until its answer resets the mode.
    if (attack->GetAttackMode() != Pending_None) return;
    attack->_prepareAttack(GetChoosePlayer());
    GetPuzzlePlayer()->SetBattleSpell(0);  // a spell left over from the Sand Table doesn't count here
    g_BattleType = Battle_BoardGame;
    RequestAcMonopolyBattleBegin();
    attack->SetAttackMode(Pending_BoardGame);
}

void Player_Monopoly::Server_RespAcMonopolyBattleBegin(MSG_RESP_MONOPOLY_BATTLE_BEGIN* message) {
    constexpr int NoneLeft = 3;
    // Lifted before the result is tested; otherwise a refusal would block later attacks.
    my<Player_Attack>()->SetAttackMode(Pending_None);
    ToastFor(message->result, {{NoneLeft, NoChallenges}});
    if (message->result == Over) NC::Notify(EventChanged);
    if (message->result || GameLogic::m_pThis->GetState() == State_BoardGameBattle) return;  // the message was repeated
    // The battle comes in parts, and only the first one costs a challenge; otherwise a long battle
    // would be charged several times.
    if (message->part == 1) {
        // The subtraction is done in int and stopped at 0, since -1 stored as u16 would become
        // 65535.
        m_info.challenges = u16(std::max(m_info.challenges - 1, 0));
        MonopolyMainFrame::m_pThis->Server_RespAcMonopolyExchange();
    }
    GetDungePlayer()->Server_RespAcMonopolyBattleBegin(message);
}

void Player_Monopoly::Server_RespAcMonopolyBattleResult(MSG_RESP_MONOPOLY_BATTLE_RESULT* message) {
    // The dumplings are taken over even when the player is no longer in the battle.
    m_info.dumplings = message->held;
    if (GameLogic::m_pThis->GetState() != State_BoardGameBattle) return;  // only this battle ends with the message
    // The battle is marked as ended before the report opens over it.
    SandTableMonsterBattleFrame::m_pThis->ChangeStatus(SandBattle_End);
    MonopolyBattleReportFrame::m_pThis->Show(*message);
}
