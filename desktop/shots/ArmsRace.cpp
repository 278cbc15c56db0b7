// The arms race: its main screen, a run, what it brings, and the market.
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceChangeRewardForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceDifficultyForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceItemExchangeForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceMainFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRacePublishForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceResultFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceTradingForm.h"
#include "desktop/Shots.h"

static Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }

static void hear() {
    constexpr int Group = 2, Hub = 178;
    RequestAcTag(Group, Hub, 1);
    shots::waitFor([] { return player().GetBPData(Activity_ArmsRace); });
    shots::play(0.5f);
    auto& info = const_cast<MSG_RESP_AC_ARMSRACE_INFO&>(player().GetArmsRaceInfo());
    for (int i = 0; i < 3; ++i) info.chips[i].count = 12 + 9 * i;
    info.sweep = 40;
}

static void run(float seconds) {
    hear();
    RequestMiniGameArmsRaceBegin(true, 3);
    shots::play(seconds);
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
    {"MiniGameArmsRaceFrame.hint", [] { run(1.5f); }},
    {"MiniGameArmsRaceResultFrame",
     [] {
         run(9);
         ArmsRaceRun run;
         MSG_RESP_ARMSRACE_BEGIN start{};
         start.target = 2;
         run.Begin(start, *StaticDB::GetMiniGameArmsRaceData(3), 16);
         MiniGameArmsRaceResultFrame::m_pThis->Show(run);
         shots::play(1);
     }},
    {"MiniGameArmsRaceResultFrame.sweep",
     [] {
         hear();
         MiniGameArmsRaceResultFrame::m_pThis->Show4Sweep(40);
         RequestMiniGameArmsRaceLastSweep();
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
         shots::play(1);
     }},
    {"MiniGameArmsRaceTradingForm.own",
     [] {
         hear();
         MiniGameArmsRaceTradingForm::m_pThis->Show(true);
         MSG_RESP_ARMSRACE_ORDER orders{};
         orders.orderCount = 1;
         const ArmsRaceOrderInfo order{.id = 1, .amount = 7, .exchanged = 3, .offered = 1, .wanted = 2, .rest = {}};
         std::memcpy(reinterpret_cast<char*>(&orders) + 24, &order, sizeof order);
         MiniGameArmsRaceTradingForm::m_pThis->GetControl("CanvasMain.CanvasTabs.Tab2");
         MiniGameArmsRaceTradingForm::m_pThis->Visible({{"#CanvasSub1", false}, {"#CanvasSub2", true}});
         MiniGameArmsRaceTradingForm::m_pThis->Server_RespMiniGameArmsRaceOrder(orders);
         shots::play(1);
     }},
};
