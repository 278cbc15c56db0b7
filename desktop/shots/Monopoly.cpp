/*
 * Opens the board game at a fixed point of a journey and shows its windows over it. open waits for
 * the server's record, changes a copy, passes it to the player's handler and shows the board; the
 * other shots begin with it, directly or through over, meet or fight. Throws are played by
 * messages that roll builds from the current record and that go through the player's handler as
 * well. So open has to run before roll, or the message would carry the numbers of an older stand.
 */
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/RankHandler.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyBattleReportFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyBuyDiceFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyFightFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyGiftFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyGridPopFrame1.h"
#include "Classes/UI/Event/Monopoly/MonopolyGridPopFrame2.h"
#include "Classes/UI/Event/Monopoly/MonopolyGridPopFrame3.h"
#include "Classes/UI/Event/Monopoly/MonopolyGroupRankFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyLotteryFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyLuckyDiceFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyMainFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyMatchFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyQuickShakeFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyRankFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyRewardInfoFrame.h"
#include "desktop/studio/Shots.h"
#include "uitoolkit/D_Control.h"

constexpr int Hub = 175;

// Opens the long journey half-way, with more than the first day has.
static void open() {
    RequestAcTag(2, Hub, 1);
    shots::play(1);
    // An owner other than 0 is the sign that the record has arrived. Copying it earlier would take
    // an empty one and lose what the server sends.
    shots::waitFor([] { return Player_Monopoly::m_pThis->GetMonopolyInfo().owner != 0; });
    MSG_RESP_AC_MONOPOLY_INFO info = Player_Monopoly::m_pThis->GetMonopolyInfo();
    info.seconds = 300'000;
    info.state = Monopoly_Open;
    info.dice = 34;
    info.luckyDice = 3;
    info.dumplings = 265;
    info.challenges = 4;
    info.rounds = 7;
    info.place = 11;
    info.freeRolls = 0;
    // The levels follow the number of the grid and go from 1 to 5: grid 7 gets 1 + 2 = 3, grid 10
    // gets 1. The loop works by reference, so it changes the copy itself.
    for (MonopolyLevel& place : info.levels) place.level = u8(1 + place.grid % 5);
    // The board is shown after this, so it is built with the changed record.
    Player_Monopoly::m_pThis->Server_RespAcMonopolyInfo(&info);
    MonopolyMainFrame::m_pThis->Show(3, Hub);
    shots::play(1);
}

// For windows that lie over the board and whose Show takes a single bool.
template <class Screen>
static void over() {
    open();
    Screen::m_pThis->Show(true);
    shots::play(1);
}

// Builds the answer to a throw that fits the stand from open. Dumplings, lucky dice, challenges
// and rounds are copied, so the throw leaves them as they are. The callers change the message
// further before they send it, where they need more.
static MSG_RESP_MONOPOLY_ROLL roll() {
    const MSG_RESP_AC_MONOPOLY_INFO& info = Player_Monopoly::m_pThis->GetMonopolyInfo();
    MSG_RESP_MONOPOLY_ROLL message{};
    message.dumplings = info.dumplings;
    message.luckyDice = info.luckyDice;
    message.challenges = info.challenges;
    message.rounds = info.rounds;
    constexpr MonopolyBonus Bonuses[] = {{12, 8, 0}, {9, 13, 0}, {24, 24, 0}, {15, 20, 0}, {18, 22, 0}};
    // One step on from place 11, where open has put the player; face and steps below are 1 to
    // match. The dice are 24, ten fewer than the 34 from open.
    message.place = 12;
    message.dice = 24;
    message.face = message.steps = 1;
    message.hero = 53;
    message.heroLevel = 20;
    message.bonusCount = u8(std::size(Bonuses));
    // The bonuses are laid into the message as raw bytes, 40 bytes from the start of its buffer.
    // bonusCount has to agree with the array, so both come from Bonuses.
    std::memcpy(message.bytes + 40, Bonuses, sizeof Bonuses);
    return message;
}

// The grid's type and level are template arguments, so that each use is a plain function without
// arguments, as the table takes it.
template <int Type, int Level>
static void meet() {
    open();
    MSG_RESP_MONOPOLY_ROLL message = roll();
    Player_Monopoly::m_pThis->Server_RespAcMonopolyShakeDice(&message);
    // The throw has changed the player's data, and the board is refreshed before the window for
    // the grid opens over it.
    MonopolyMainFrame::m_pThis->Refresh();
    MonopolyGridPopFrame1::m_pThis->Show(Type, Level);
    shots::play(3);
}

static void fight() {
    open();
    // Asked before the window is shown, so that the answer can arrive while it plays.
    RequestAcMonopolyBattleInfo();
    MonopolyFightFrame::m_pThis->Show(true);
    shots::play(1);
}

static const Shot s_shots[] = {
    {"MonopolyMainFrame", open},
    {"MonopolyMainFrame.rolling",
     [] {
         open();
         MSG_RESP_MONOPOLY_ROLL message = roll();
         message.steps = 2;
         Player_Monopoly::m_pThis->Server_RespAcMonopolyShakeDice(&message);
     },
     {8, 0.4f}},
    {"MonopolyQuickShakeFrame",
     [] {
         open();
         MonopolyQuickShakeFrame::m_pThis->Show(true);
         // The window has to be open before the result of the ten throws comes, since it is the
         // one that shows them.
         shots::play(0.3f);
         MSG_RESP_MONOPOLY_ROLL message = roll();
         constexpr MonopolyItem Items[] = {{2, 0, 32, 0}, {1, 0, 33, 0}, {60, 0, 34, 0}, {3, 0, 35, 0}};
         message.kind = Roll_Ten;
         message.itemCount = u8(std::size(Items));
         message.rounds10 = 2;
         // The items have their own place in the buffer, at 200, apart from the bonuses that roll
         // has put at 40. Their count is taken from the array, like that of the bonuses.
         std::memcpy(message.bytes + 200, Items, sizeof Items);
         Player_Monopoly::m_pThis->Server_RespAcMonopolyShakeDice(&message);
         shots::play(0.3f);  // soon after that, the window asks for the next ten
     }},
    {"MonopolyLuckyDiceFrame",
     [] {
         over<MonopolyLuckyDiceFrame>();
         // over has played for a second by now, so the window is ready for the tap; the half
         // second after it shows what the tap has changed.
         shots::tap(MonopolyLuckyDiceFrame::m_pThis->GetControl("CanvasMain.A_4"));
         shots::play(0.5f);
     }},
    {"MonopolyBuyDiceFrame", over<MonopolyBuyDiceFrame>},
    {"MonopolyGridPopFrame1", meet<Grid_Hero, 3>},
    {"MonopolyGridPopFrame1.all", meet<Grid_AllAttributes, 1>},
    {"MonopolyGridPopFrame2",
     [] {
         open();
         MonopolyGridPopFrame2::m_pThis->Show(Card_LuckyDie, false, {});
         shots::play(1);
     }},
    {"MonopolyGridPopFrame2.turned",
     [] {
         open();
         MonopolyGridPopFrame2::m_pThis->Show(Card_Dumplings, false, {});
         shots::play(1);
         // The card is tapped after the window has had a second to open. The second after the tap
         // gives the card time to turn.
         shots::tap(MonopolyGridPopFrame2::m_pThis->GetControl("CanvasMain.CanvasCenter.Canvas1"));
         shots::play(1);
     }},
    {"MonopolyGridPopFrame3",
     [] {
         open();
         MonopolyGridPopFrame3::m_pThis->Show(4, {});
         shots::play(1);
     }},
    {"MonopolyGridPopFrame3.thrown",
     [] {
         open();
         MonopolyGridPopFrame3::m_pThis->Show(4, {});
         shots::play(1);
         shots::tap(MonopolyGridPopFrame3::m_pThis->GetControl("CanvasMain.CanvasCenter.ButtonBegin"));
         // Longer than the usual second, as the throw takes its time after the button is tapped.
         shots::play(2);
     }},
    {"MonopolyFightFrame", fight},
    {"MonopolyMatchFrame",
     [] {
         fight();
         // fight has opened the window of the battles beforehand, and the match is requested
         // before its own window appears over it.
         RequestAcMonopolyMatch();
         MonopolyMatchFrame::m_pThis->Show(true);
         shots::play(1);
     }},
    {"MonopolyBattleReportFrame",
     [] {
         open();
         MSG_RESP_MONOPOLY_BATTLE_RESULT result{};
         result.score = 64;
         result.scoreWon = 10;
         // The 265 from open and the 20 won here make 285, so the report agrees with the board
         // behind it.
         result.dumplings = 285;
         result.dumplingsWon = 20;
         result.won = 1;
         MonopolyBattleReportFrame::m_pThis->Show(result);
         shots::play(1);
     }},
    {"MonopolyLotteryFrame",
     [] {
         open();
         MonopolyLotteryFrame::m_pThis->Show();
         shots::play(1);
     }},
    {"MonopolyGiftFrame", over<MonopolyGiftFrame>},
    {"MonopolyRewardInfoFrame", over<MonopolyRewardInfoFrame>},
    {"MonopolyRankFrame", over<MonopolyRankFrame>},
    {"MonopolyGroupRankFrame",
     [] {
         fight();
         // The end is given as a time of the server, 1500 after the present one, so the time left
         // doesn't depend on when the picture is taken.
         MonopolyGroupRankFrame::m_pThis->Show(ServerNow() + 1500);
         shots::play(1);
     }},
    {"EventShopFrame.dumplings",
     [] {
         // The shop is opened over the board, so the player's 265 dumplings are already known to
         // it.
         open();
         EventShopFrame::m_pThis->Show(Shop_BoardGame);
         shots::play(1);
     }},
};
