// The arms race: its main screen, a run, the run's prizes, and the market.
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceChangeRewardForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceDifficultyForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceItemExchangeForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceMainFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRacePublishForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceResultFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceTradingForm.h"
#include "desktop/studio/Shots.h"

static Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }

// Asks the server for the arms race's info and then puts fixed numbers over parts of the answer.
// Pictures that depend on this info call it first.
static void hear() {
    constexpr int Group = 2, Hub = 178, Unheard = 99;
    // The getter gives a const reference to the player's own data; the cast lets this function
    // write into it, so the changes last beyond the picture.
    auto& info = const_cast<MSG_RESP_AC_ARMSRACE_INFO&>(player().GetArmsRaceInfo());
    // Marks the old state, so that the wait below ends with a new answer and not with one left
    // from an earlier picture. The marker has to be a value that the server doesn't send, or the
    // wait wouldn't end.
    info.state = Unheard;
    RequestAcTag(Group, Hub, 1);
    shots::waitFor([&] { return info.state != Unheard; });
    // Gives counts of 12, 7 and 30. It has to follow the wait, since the answer would overwrite
    // it.
    for (int i = 0; i < 3; ++i) info.chips[i].count = 12 + 9 * i - 14 * (i == 1);
    info.sweep = 40;
}

// Begins a run without the server, which allows none on the last day of the season.
static void run(float seconds) {
    hear();
    MSG_RESP_ARMSRACE_BEGIN start{};
    start.race = 3;
    start.target = 1;
    start.count = 60;
    // The cards lie behind the header, one byte each, in bytes 16 to 75 for 60 cards. The formula
    // keeps them between 1 and 3 and repeats every seven cards: 1, 3, 1, 2, 1, 2, 3.
    for (int card = 0; card < start.count; ++card) reinterpret_cast<u8*>(&start)[16 + card] = u8(1 + card * 5 % 7 % 3);
    player().Server_RespMiniGameArmsRaceBegin(&start);
    shots::play(seconds);
}

// Taps all open cards, of which some are right.
static void tapCards() {
    run(7);
    shots::need(MiniGameArmsRaceFrame::m_pThis->Get<D_Canvas>("#CanvasBoxes"))
        ->ForEach("Card%d", 0, 15, [](D_Canvas& card, int) {
            // Cards whose image is hidden are passed over, so only the ones that are open after
            // seven seconds get a tap.
            if (card.Get("Image")->isVisible()) shots::tap(card.Get("Image"));
        });
    shots::play(0.1f);
}

static const Shot s_shots[] = {
    {"MiniGameArmsRaceMainFrame",
     [] {
         hear();
         MiniGameArmsRaceMainFrame::m_pThis->Show();
     }},
    {"MiniGameArmsRaceDifficultyForm",
     [] {
         hear();
         MiniGameArmsRaceDifficultyForm::m_pThis->Show(true);
     }},
    {"MiniGameArmsRaceFrame", [] { run(9); }},
    {"MiniGameArmsRaceFrame.hint", [] { run(1); }},
    {"MiniGameArmsRaceFrame.taps", tapCards, {3, 0.2f}},
    {"MiniGameArmsRaceResultFrame",
     [] {
         run(9);
         // This local hides the function run from here on, so the call run(9) has to stand above
         // it. The result is shown for this fresh run, begun with target 2, and not for the one
         // just played.
         ArmsRaceRun run;
         MSG_RESP_ARMSRACE_BEGIN start{};
         start.target = 2;
         run.Begin(start, *shots::need(StaticDB::GetMiniGameArmsRaceData(3)), 16);
         MiniGameArmsRaceResultFrame::m_pThis->Show(run);
         shots::play(1);
     }},
    {"MiniGameArmsRaceResultFrame.sweep",
     [] {
         hear();
         // Shows the sweep's result without any run; the 40 is the same number that hear puts into
         // info.sweep.
         MiniGameArmsRaceResultFrame::m_pThis->Show4Sweep(40);
         MiniGameArmsRaceResultFrame::m_pThis->RefreshInfo(2, 40, false);
         shots::play(1);
     }},
    {"MiniGameArmsRaceChangeRewardForm", [] { MiniGameArmsRaceChangeRewardForm::m_pThis->ShowRewards(40, 2, true); }},
    {"MiniGameArmsRaceItemExchangeForm",
     [] { MiniGameArmsRaceItemExchangeForm::m_pThis->ShowRes(1051, 12, 7, [](u32) {}); }},
    {"MiniGameArmsRacePublishForm",
     [] {
         hear();
         MiniGameArmsRacePublishForm::m_pThis->Show(true);
     }},
    {"MiniGameArmsRaceTradingForm",
     [] {
         hear();
         MiniGameArmsRaceTradingForm::m_pThis->Show(true);
         std::vector<ArmsRaceTradeInfo> offers;
         for (u8 i = 0; i < 7; ++i) {
             ArmsRaceTradeInfo& offer = offers.emplace_back();
             snprintf(offer.name, sizeof offer.name, "Traveller %d", i + 1);
             offer.amount = 4 + 3 * i;
             offer.offered = u8(1 + i % 3);
             // Steps one or two kinds on from the offered one, modulo 3, so an offer never wants
             // what it gives. The first six offers go through the six possible pairs: 1 for 2, 2
             // for 1, 3 for 1, 1 for 3, 2 for 3, 3 for 2.
             offer.wanted = u8(1 + (i + 1 + i % 2) % 3);
         }
         MiniGameArmsRaceTradingForm::m_pThis->Server_RespMiniGameArmsRaceTradeInfo(offers);
         shots::play(1);
     }},
    {"MiniGameArmsRaceTradingForm.own",
     [] {
         hear();
         MiniGameArmsRaceTradingForm::m_pThis->Show(true);
         MSG_RESP_ARMSRACE_ORDER orders{};
         orders.orderCount = 1;
         const ArmsRaceOrderInfo order{.id = 1, .amount = 7, .exchanged = 3, .offered = 1, .wanted = 2, .rest = {}};
         // The single order goes behind the message's header, at byte 24, and orderCount says how
         // many follow.
         std::memcpy(reinterpret_cast<char*>(&orders) + 24, &order, sizeof order);
         // Switching the tab may bring an answer from the server. It is heard first, so that it
         // can't replace the made-up order handed over after it.
         shots::tap(MiniGameArmsRaceTradingForm::m_pThis->GetControl("CanvasMain.CanvasTabs.Tab2"));
         shots::hearAnswers();
         MiniGameArmsRaceTradingForm::m_pThis->Server_RespMiniGameArmsRaceOrder(orders);
         shots::play(1);
     }},
};
