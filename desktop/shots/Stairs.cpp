// The Stairs of the heroes' camps.
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/CampDungeon/CampBattleFrame.h"
#include "Classes/UI/CampDungeon/CampBattleReportFrame.h"
#include "Classes/UI/CampDungeon/CampDungeonFrame.h"
#include "Classes/UI/CampDungeon/CampDungeonNewTeamFrame.h"
#include "Classes/UI/CampDungeon/CampRankNewFrame.h"
#include "Classes/UI/HeroCamp/ProtectorEnterFrame.h"
#include "desktop/studio/Shots.h"
#include "desktop/studio/StagedBattle.h"

// Gives the player progress on both kinds of stairs: 12 as the next plain level and 3 as the next
// forbidden one. The camp frames are shown after it, so that they open with these numbers.
static void climb() {
    MSG_RESP_UPDATE_CAMPDUNGEON message{};
    message.next = 12;
    message.nextForbidden = 3;
    Player_Camp::m_pThis->Server_RespUpdateCampDungeon(&message);
}

// All heroes of the player attack a staged city.
static void fight() {
    climb();
    Player* player = my<Player>();
    // The loop below only appends, so the battle is emptied first. Otherwise heroes from an
    // earlier picture could stand in it as well.
    player->ClearBattleObj();
    for (const auto& [id, hero] : player->GetHeroList()) player->GetBattleHeroes().push_back(hero);
    staged::city();
    // The id and the name repeat the 12 that climb sets as the next level. Change them together.
    GetDungePlayer()->SetUserId(12);
    GetDungePlayer()->SetName("The Stairs-12");
    // Comes last, when heroes, city and opponent are in place, because the battle starts from what
    // they hold.
    GameLogic::m_pThis->SetGameState(State_CampDungeon);
    shots::play(2);
}

static const Shot s_shots[] = {
    {"CampBattleFrame", fight},
    {"CampDungeonFrame", [] { climb(), CampDungeonFrame::m_pThis->Show(); }},
    {"CampForbiddenAreaDungeonFrame", [] { climb(), CampForbiddenAreaDungeonFrame::m_pThis->Show(); }},
    {"CampDungeonNewTeamFrame", [] { CampDungeonNewTeamFrame::m_pThis->Show(CampTower_Plain, false); }},
    {"CampRankNewFrame",
     [] {
         CampRankNewFrame::m_pThis->Show(CampTower_Plain, false);
         shots::play(2);
     }},
    {"ProtectorEnterFrame", [] { ProtectorEnterFrame::m_pThis->Show(false); }},
    {"CampBattleReportFrame",
     [] {
         MSG_RESP_FINISHBATTLE message{};
         // 100 has the bit 0x80 clear, so the two parts do not disturb each other and the result
         // is 228.
         message.result = 100 | 0x80;
         // Must equal the number of Rewards, which lie 600 bytes into the byte area.
         message.rewardCount = 2;
         constexpr TypeResInfoBig Rewards[] = {{1, 0, 2400}, {9, 2601, 4}};
         memcpy(message.bytes + 600, Rewards, sizeof(Rewards));
         // The text takes 17 bytes with its closing zero, from 32 to 48, and so ends well before
         // the rewards.
         strcpy(reinterpret_cast<char*>(message.bytes) + 32, "21,1#31,1;11,1;;");
         CampBattleReportFrame::m_pThis->Show(&message);
     }},
};
