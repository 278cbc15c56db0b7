// The Ramparts.
#include "Classes/DBC/StaticDB_TowerDefence.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/TDBaseScene.h"
#include "Classes/Net/NetCenter/TowerDefenseHandler.h"
#include "Classes/UI/Ramparts/TDBattleFrame.h"
#include "Classes/UI/Ramparts/TDBattleReportFrame.h"
#include "Classes/UI/Ramparts/TowerDefenceFrame.h"
#include "Classes/UI/Ramparts/TowerDefenceRankFrame.h"
#include "desktop/studio/Shots.h"
#include "uitoolkit/D_ListBox.h"

// Opens the stage list with a made answer of three stages. The frame is shown once so that the
// server's own reply arrives and is spent. ShowFrame then puts the screen back, and the made info
// goes in last so that it is what the list shows.
static void stages() {
    MSG_RESP_TD_INFO info{};
    info.time = 2400;
    info.stages = TowerDefenceStages{{{1, 1, 0, 4}, {2, -1, 0, 21}, {3, 0, 0, 0}}};
    TowerDefenceFrame::m_pThis->Show(false);
    shots::hearAnswers();  // between two seasons the answer closes the screen
    shots::play(0.3f);
    TowerDefenceFrame::m_pThis->ShowFrame();
    Player_GameSystem::m_pThis->Server_RespTDInfo(&info);
}

// Starts a battle on the given stage and sends one hero to each hero site of that stage, then lets
// it run for the given seconds. A longer run shows a later moment: 3 for the reports, 12 and 40
// for the battle pictures.
static void fight(int stage, float seconds) {
    Player_GameSystem::m_pThis->SetTDLevel(stage);
    std::vector<Hero*>& team = my<Player_Battle>()->GetBattleHeroes();
    // The team is a reference to the battle player's own list. Without the clear, heroes from an
    // earlier shot would count towards the eight.
    team.clear();
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (team.size() < 8) team.push_back(hero);
    GetChoosePlayer()->CreateTDBattle(stage);
    shots::play(0.5f);
    // Heroes are sent through this frame, so its root must exist first. The half second before
    // gives the battle time to build it.
    shots::need(TDBattleFrame::m_pThis->GetRoot());
    for (const auto& [id, site] : *shots::need(StaticDB::GetTowerDefenceInfos(stage, T_TowerDefenceNodeInfo::Sites)))
        TDBattleFrame::m_pThis->SendHero(TDBaseScene::HeroFloor, site.PosX, site.PosY, nullptr);
    shots::play(seconds);
}

// Lays the report over a short battle on stage 1. A result of 1 is the won picture and 0 the lost
// one, and the amount follows it.
static void report(u8 result) {
    fight(1, 3);
    MSG_RESP_TD_BATTLE_RESULT message{};
    message.result = result;
    message.amount = result;
    TDBattleReportFrame::m_pThis->Show(&message);
}

static const Shot s_shots[] = {
    {"TowerDefenceFrame", stages},
    {"TowerDefenceFrame.heroes",
     [] {
         stages();
         shots::play(0.3f);
         const auto* list = shots::need(TowerDefenceFrame::m_pThis->Get<D_ListBox>("CanvsMain.SubListBox"));
         shots::tap(shots::need(list->Data(0))->GetControl("ItemCanvas.EnterBtn"));
         shots::play(0.5f);
     }},
    {"TowerDefenceRankFrame", [] { TowerDefenceRankFrame::m_pThis->Show(0); }},
    {"TDBattleFrame", [] { fight(1, 12); }},
    {"TDBattleFrame.three", [] { fight(3, 40); }},
    {"TDBattleReportFrame", [] { report(1); }},
    {"TDBattleReportFrame.lost", [] { report(0); }},
};
