/*
 * Stages the territorial dispute for the screens named in the table at the end. Most entries first
 * pass through openMap, which hands Player_PT a season reply filled in by hand, switches the game
 * state and plays on for a moment. The frame wanted is then shown over the map, and the ones that
 * list rows get a second reply built here. The calendar tip alone does without the map.
 */
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/TerritorialDisputeScene.h"
#include "Classes/UI/Dispute/PTBattleFrame.h"
#include "Classes/UI/Dispute/PTDayCalFrame.h"
#include "Classes/UI/Dispute/PTDayCalTipFrame.h"
#include "Classes/UI/Dispute/PTLogsFrame.h"
#include "Classes/UI/Dispute/PTMainFrame.h"
#include "Classes/UI/Dispute/PTRankFrame.h"
#include "Classes/UI/Dispute/PTReportFrame.h"
#include "Classes/UI/Dispute/PTRewardFrame.h"
#include "Classes/UI/Dispute/PTSettingFrame.h"
#include "Classes/UI/Dispute/PTTaskFrame.h"
#include "desktop/studio/Shots.h"

// Heroes and players are sent for PT_Running alone; in another state both counts stay zero.
static void tell(E_PTState state) {
    constexpr int Corners[][2] = {{1, 1}, {9, 1}, {1, 9}, {9, 9}, {5, 5}};
    MSG_RESP_PTERRITORY_SEASON_INFO info{};
    info.kind = 4;  // sent without a request
    info.end = 2400;
    info.state = state;
    info.hasData = 1;
    info.period = 250;
    info.score = 330;
    info.taskProgress1 = 16;
    info.taskProgress2 = 5;
    info.newestReport = 5;
    if (state == PT_Running) {
        for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) {
            // The flag is set for the second hero, since heroCount is still 1 when that entry is
            // built.
            const PTHero entry{u16(id), u8(info.heroCount == 1), 0};
            // The count grows inside the offset, so entry and count stay in step, and heroes after
            // the twentieth are left out.
            if (info.heroCount < 20) std::memcpy(info.bytes + 400 + sizeof entry * info.heroCount++, &entry, sizeof entry);
        }
        for (size_t i = 0; i < 5; ++i) {
            PTErritoryPlayer player{};
            // The third player is the user; the others get ids from 20000 up.
            player.user = i == 2 ? GetUserId() : i64(20000 + i);
            // Players 1 and 3 get an end of 210 and 390, the rest -1.
            player.end = i % 2 ? i32(120 + 90 * i) : -1;
            player.score = u32(90 - 11 * i);
            for (int n = 0; n < 16; ++n)
                player.cells[player.cellCount++].code = u8((Corners[i][1] + n / 4) * 16 + Corners[i][0] + n % 4);
            std::memcpy(info.bytes + 80 + sizeof player * i, &player, sizeof player);
        }
        info.playerCount = 5;
    }
    my<Player_PT>()->Server_RespPTerritoryInfo(&info);
}

static void openMap(E_PTState state = PT_Running) {
    // The season is told first, so that the scene finds its data when the state changes.
    tell(state);
    GameLogic::m_pThis->SetGameState(State_TerritorialDispute);
    shots::play(1);
}

template <class Frame>
static void openOverMap() {
    openMap();
    Frame::m_pThis->Show(true);
}

static void prepare() {
    openMap();
    GameLogic::m_pThis->SetGameState(State_TerritorialPreparation);
    // This equals the first cell code that tell gives to player 1.
    PTBattleFrame::m_pThis->Prepare(0x19);
    int place = 0;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (place < 3)
            shots::need(SceneManager::GetInstance()->GetTerritorialDisputeScene())->AddHero(1, hero, place++);
}

static MSG_RESP_RANKINFO ranking(u32 type) {
    MSG_RESP_RANKINFO page{};
    page.type = type;
    page.totalCount = page.entryCount = 5;
    for (size_t i = 0; i < 5; ++i) {
        MSG_RANKUSERINFO player{};
        player.userId = i == 2 ? GetUserId() : i64(20000 + i);
        player.head.avatar = u16(11 + 10 * i);
        // The values fall from 120 to 52, so the rows are already in order of rank.
        player.secondValue = i64(120 - 17 * i);
        player.flag = u8(20 - 3 * i);
        player.banner = i == 1;
        // The copy stops one short of the array and writes no terminator; the zeroed struct
        // provides it.
        std::string("Settler " + std::to_string(i + 1)).copy(player.name.data(), player.name.size() - 1);
        std::memcpy(page.bytes + 24 + sizeof player * i, &player, sizeof player);
    }
    return page;
}

static void showLogs() {
    openOverMap<PTLogsFrame>();
    // The frame is open and has run for a moment before its reports arrive.
    shots::play(1);
    MSG_RESP_PTERRITORY_REPORT log{};
    log.count = 5;
    for (u32 i = 0; i < 5; ++i) {
        PTerritoryReport report{};
        report.id = 9 - i;
        report.score = 10;
        // The reports are 90, 690, 1290, 1890 and 2490 seconds old, newest first, with ids going
        // down from 9 to 5.
        report.time = i32(ServerNow() - 90 - 600 * i);
        report.hasAttacked = i % 2;
        report.outcome = i != 1;
        report.secondOutcome = 1;
        std::string("Marshal Oakes").copy(report.opponent.data(), 31);
        std::memcpy(log.bytes + 24 + sizeof report * i, &report, sizeof report);
    }
    PTLogsFrame::m_pThis->RespPTerritoryReport(&log);
}

static const Shot s_shots[] = {
    {"PTMainFrame", [] { openMap(); }},
    {"PTMainFrame.open", [] { openMap(PT_Applying); }},
    {"PTBattleFrame", prepare},
    {"PTReportFrame",
     [] {
         prepare();
         PTReportFrame::m_pThis->Show({.hasAttacked = true, .hasWon = true, .isReplay = false, .buff = 0, .score = 10});
         shots::play(1);
     }},
    {"PTLogsFrame", showLogs},
    {"PTSettingFrame", openOverMap<PTSettingFrame>},
    {"PTSettingFrame.open",
     [] {
         // openOverMap can't be used here, because it opens the map in the running state.
         openMap(PT_Applying);
         PTSettingFrame::m_pThis->Show(true);
     }},
    {"PTTaskFrame", openOverMap<PTTaskFrame>},
    {"PTRewardFrame", openOverMap<PTRewardFrame>},
    {"PTRankFrame",
     [] {
         openOverMap<PTRankFrame>();
         shots::play(1);
         // The page goes out as a notification, so the frame has to be open to hear it.
         NC::Notify(RankingArrived, ranking(40));
     }},
    {"PTDayCalFrame",
     [] {
         openMap();
         PTDayCalFrame::m_pThis->SetDayCal(265, 205, 1);
         PTDayCalFrame::m_pThis->CheckShow();
     }},
    {"PTDayCalTipFrame",
     [] {
         // The ranking is handed over before the frame is shown.
         PTDayCalTipFrame::m_pThis->RespRankInfo(ranking(45));
         PTDayCalTipFrame::m_pThis->Show(1);
     }},
};
