// The Battle of Cards.
#include "Classes/DBC/StaticDB_Unearthly.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/CardBattle/Player_Unearthly.h"
#include "Classes/Logic/CardBattle/SweepBattleInterface.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/CardBattle/UnearthlyBattleFrame.h"
#include "Classes/UI/CardBattle/UnearthlyBattleSetFrame.h"
#include "Classes/UI/CardBattle/UnearthlyCardFrame.h"
#include "Classes/UI/CardBattle/UnearthlyHelpFrame.h"
#include "Classes/UI/CardBattle/UnearthlyInfoFrame.h"
#include "Classes/UI/CardBattle/UnearthlyMainFrame.h"
#include "Classes/UI/CardBattle/UnearthlyOpenBoxFrame.h"
#include "Classes/UI/CardBattle/UnearthlyPauseFrame.h"
#include "Classes/UI/CardBattle/UnearthlySelFrame.h"
#include "Classes/UI/CardBattle/UnearthlyUpFrame.h"
#include "desktop/studio/Shots.h"
#include "localdata/UserLocalData.h"

static Player_Unearthly* cards() { return Player_Unearthly::m_pThis; }

// Copies an array or span of records as raw bytes into a message, starting at byte at. The records
// must have the message's own layout and fit behind that offset; nothing here checks it. The
// caller also sets the matching count.
template <class Message, class Records>
static void put(Message& message, size_t at, const Records& records) {
    memcpy(message.bytes + at, std::data(records), std::size(records) * sizeof(*std::data(records)));
}

// The first number is the card's id, by which the pictures ask for it. The order matters as well:
// a fight takes the first eight cards and the opened box the last seven.
constexpr UCCardInfo Own[]{{101, 3, 5}, {102, 2, 4}, {103, 1, 1}, {104, 1, 3}, {105, 2, 0}, {111, 3, 9},
                           {113, 1, 0}, {115, 2, 1}, {116, 1, 0}, {121, 2, 0}, {122, 1, 2}, {125, 3, 0}};
constexpr UCBoxInfo Boxes[]{{1, 3, 0}, {2, 2, 85}, {3, 0, 0}};

// Gives the player his cards, boxes and progress as the server would. Nearly all pictures begin
// with it, since the frames and GetCard read what it leaves behind.
static void know() {
    MSG_RESP_UNEARTHLY_VRELL_INFO all{};
    all.progress = 103;
    all.boxCount = 3;
    all.cardCount = std::size(Own);
    // The boxes must end before byte 64, where the cards begin.
    put(all, 24, Boxes);
    put(all, 64, Own);
    cards()->Server_RespUnearthlyInfo(&all);
    // The heroes chosen for battle are kept on the device and not in the message; all six ids
    // occur in Own.
    UserLocalData::s_pInstance->unearthlyHeroes.heroIds = {101, 103, 111, 113, 121, 105};
}

// Choosing a stage does nothing, as the picture only needs the list. Callers run know first.
static void chooseStage() {
    UnearthlySelFrame::m_pThis->Show([](const T_UnearthlyKindInfo*) {}, cards()->GetKind());
}

// Starts a stage and plays it in rounds of four seconds, trying to send four cards after each,
// then plays two seconds more. So 16 seconds mean four rounds and 18 seconds played, and 4 seconds
// mean a single round.
static void fight(int stage, float seconds) {
    know();
    MSG_RESP_UNEARTHLY_VRELL_BATTLE message{};
    message.kind = u32(stage);
    message.cardCount = 8;
    put(message, 12, std::span(Own).first(8));
    cards()->Server_RespUnearthlyBattle(&message);
    SweepBattleProcessor* battle = SweepBattleProcessor::Instance();
    for (float played = 0; played < seconds; played += 4) {
        shots::play(4);
        for (int place = 1; place <= 4; ++place) {
            shots::tap(UnearthlyBattleFrame::m_pThis->GetControl("Btm.All.Item_" + std::to_string(place)));
            // Aims 150 short of the right edge, but never beyond 2400: an edge at 2000 gives 1850,
            // one at 3000 gives 2400. The four places get the heights 1480, 1540, 1600 and 1660,
            // so the cards don't land on one spot.
            const int x = std::min(battle->GetRectangleRight() - 150, 2400), y = 1420 + 60 * place;
            UnearthlyBattleFrame::m_pThis->SendCard(&x, &y);
        }
    }
    shots::play(2);
}

// Fights one round so that there is a battle behind the result, then delivers an invented end. The
// reward is passed as exp, so a win with 0 makes the picture of a stage won again.
static void result(bool isWon, int reward) {
    fight(101, 4);
    MSG_RESP_FINISHBATTLE message{};
    message.result = isWon;
    message.exp = reward;
    message.money = isWon ? 1 : 0;
    message.crystal = 104;
    // Set directly before the handler runs, which serves other battles too and has only this to
    // tell them apart.
    g_BattleType = Battle_Cards;
    my<Player_Attack>()->Server_RespFinishBattle(&message);
    shots::play(3);
}

static const Shot s_shots[] = {
    {"UnearthlyMainFrame", [] { know(), UnearthlyMainFrame::m_pThis->Show(); }},
    {"UnearthlyMainFrame.reward",
     [] {
         // know comes before the comma and is therefore finished when the frame opens.
         know(), UnearthlyMainFrame::m_pThis->Show();
         shots::play(0.5f);
         shots::tap(UnearthlyMainFrame::m_pThis->GetControl("Main.a.Info"));
         shots::play(0.5f);
     }},
    {"UnearthlySelFrame", [] { know(), chooseStage(); }},
    {"UnearthlySelFrame.chapters",
     [] {
         know(), chooseStage();
         shots::play(0.5f);
         shots::tap(UnearthlySelFrame::m_pThis->GetControl("Tab_2.Btn_1"));
         shots::play(0.5f);
     }},
    {"UnearthlyBattleSetFrame",
     [] {
         know(), UnearthlyBattleSetFrame::m_pThis->Show(cards()->GetKind());
         shots::play(1);
     }},
    {"UnearthlyCardFrame", [] { know(), UnearthlyCardFrame::m_pThis->Show(); }},
    {"UnearthlyInfoFrame", [] { know(), UnearthlyInfoFrame::m_pThis->Show(111); }},
    {"UnearthlyInfoFrame.soldier", [] { know(), UnearthlyInfoFrame::m_pThis->Show(102); }},
    {"UnearthlyInfoFrame.spell", [] { know(), UnearthlyInfoFrame::m_pThis->Show(123); }},
    {"UnearthlyUpFrame",
     [] {
         // Compares the card as it is, at 3, with the same card at 4. It exists only because know
         // ran first.
         know(), UnearthlyUpFrame::m_pThis->Show(*shots::need(cards()->GetCard(111)), {111, 4, 0});
         shots::play(1.5f);
     }},
    {"UnearthlyOpenBoxFrame",
     [] {
         know();
         MSG_RESP_UNEARTHLY_VRELL_OPEN_BOX box{};
         // Has to agree with the seven cards written from byte 16 on.
         box.cardCount = 7;
         box.box = 3;
         put(box, 16, std::span(Own).last(7));
         UnearthlyOpenBoxFrame::m_pThis->ShowOpenBox(box);
         shots::play(5);
     }},
    {"UnearthlyHelpFrame", [] { UnearthlyHelpFrame::m_pThis->Show(); }},
    {"UnearthlyBattleFrame", [] { fight(101, 16); }},
    {"UnearthlyBattleFrame.far", [] { fight(105, 32); }},
    {"UnearthlyBattleFrame.all",
     [] {
         fight(105, 12);
         shots::tap(UnearthlyBattleFrame::m_pThis->GetControl("Top.Btn3"));
         shots::play(1);
     }},
    {"UnearthlyPauseFrame",
     [] {
         fight(101, 4);
         // Pausing comes last, with nothing played after it.
         UnearthlyBattleFrame::m_pThis->Pause();
     }},
    {"UnearthlyBattleResultFrame", [] { result(true, 1); }},
    {"UnearthlyBattleResultFrame.again", [] { result(true, 0); }},
    {"UnearthlyBattleResultFrame.lost", [] { result(false, 0); }},
};
