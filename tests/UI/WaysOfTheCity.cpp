// The modes that are entered from the city alone.
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Battle/VideoFileManager.h"
#include "Classes/Logic/CampDungeon/CampTeams.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Mail/EmailFrame.h"
#include "localdata/UserLocalData.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Purse.h"
#include "sample/server/SandTable.h"
#include "tests/Logic/BattleVideo.h"
#include "tests/UI/WaysBack.h"

namespace {

i64 neighbour(AtHome& at) { return std::stoll(sample::neighbours(*at.game.server).front()); }

// ---- raids, and the campaign

void visitNeighbour(AtHome& at) {
    RequestPlayerInformation(9004);
    ASSERT_TRUE(at.soon([&] { return at.isShown("PlayerSummaryFrame"); }));
    at.game.run(1);
    at.tap("PlayerSummaryFrame", "#LookCanvas");
    at.arrive(State_Visit);
}
void raid(AtHome& at) {
    ASSERT_TRUE(at.player->CheckBattle());
    at.player->AttackPlayer(9001, Entrance_None, false, false);
    at.arrive(State_AttackCity);
}
void friendlyFight(AtHome& at) {
    my<Player_Friends>()->PlayerFriend(9001, Entrance_None, false);
    at.arrive(State_AttackCityType19);
}
void campaignFight(AtHome& at) {
    ASSERT_TRUE(at.player->CheckBattle());
    at.player->AttackDungen(1, false);
    at.arrive(State_DungeonSideBattle);
}
void video(AtHome& at) {  // of a raid, from its letter
    constexpr u32 Report = 77, SecondsToTurnBack = 6;
    RecordVideo(Report, State_AttackCity, 200);
    at.game.run(1);
    InterludeFrame::m_pThis->PlayStart(SecondsToTurnBack, EmailFrame::m_pThis.get());
    VideoFileManager::m_pThis->RequestDownload(Report, Video_Mail);
    at.arrive(State_BattleVideo);
}

// ---- the arena

void ladderFight(AtHome& at) {
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_RACING);
    LocalData_Racing& places = UserLocalData::s_pInstance->GetRacingHeroInfo();
    places = {};
    for (i32 hero : {1, 2, 3}) {
        places.firstLineup.push_back(hero);
        places.placedHeroes.push_back(hero);
        places.positions.push_back(u8(hero));
    }
    ASSERT_NO_FATAL_FAILURE(mode<1>(at));
    my<Player_Racing>()->RacingBattle(my<Player_Racing>()->GetRacingInfo().enemies()[0].user);
    ASSERT_TRUE(at.reaches(State_Racing));
    at.game.run(1);
    at.tap("ArenaFrame", "CanvasStart");
    at.game.run(1);
}
void bestOfThreeFight(AtHome& at) {
    constexpr int Order[] = {0, 1, 2};
    ASSERT_NO_FATAL_FAILURE(mode<20>(at));
    my<Player_Best3>()->AttackBest3Player(my<Player_Best3>()->GetBest3Info().opponents[0].user, Order, 3);
    ASSERT_TRUE(at.reaches(State_BestOfThree));
}

// ---- the Stairs

template <E_CampTower Tower, E_Game_State State>
void climb(AtHome& at) {
    CampTeams(Tower).Save({1, 2});
    sample::Client& client = *at.game.server->player();
    sample::change(client, sample::Money, -sample::amount(client, sample::Money));  // makes room for the reward
    ASSERT_NO_FATAL_FAILURE(at.openMode(Tower == CampTower_Plain ? 8 : 38));
    at.game.tap(FrameManager::m_pThis->GetTopFrame()->GetControl("AttackBtn"));
    at.arrive(State);
}

// ---- the Sand Table

void enterTable(AtHome& at, int plot) {
    at.game.player()["sand"]["plot"] = plot;
    ASSERT_NO_FATAL_FAILURE(mode<15>(at));
    ASSERT_TRUE(at.soon([] { return GetPuzzlePlayer()->CanMsgExcute(); }));
    at.game.run(1);
}
void monsters(AtHome& at) {
    constexpr int Monsters = 2;
    at.game.player()["sand"]["monsters"] = Json::Value();  // the beaten ones have come back
    ASSERT_NO_FATAL_FAILURE(enterTable(at, Monsters));
    at.player->AttackSandTableMonster(0);
    ASSERT_TRUE(at.reaches(State_SandTableBattle));
}
void tableBoss(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(enterTable(at, 1));
    Json::Value& boss = at.game.player()["sand"]["boss"];
    boss["id"] = 1;
    boss["most"] = 1'000'000;
    sample::sand::tellBoss(*at.game.server->player());
    at.game.run(1);
    at.tap("STMainFrame", "CanvasBoss");
    at.tap("ST_BossFrame", "CanvasMain.CanvasEnter");
    at.tap("ST_BossFrame", "CanvsMember.ChallengeBtn");
    at.tap("AlertSimpleFrame", "CanvasBaseMain.CanvasButtons.ButtonOK");
    ASSERT_TRUE(at.reaches(State_SandTableBoss));
}
void duelAtTheTable(AtHome& at) {
    at.player->AttackSandTablePlayer(neighbour(at), 1);
    ASSERT_TRUE(at.reaches(State_SandTablePvp));
}

// ---- the tours

const Touches End{{"BattleFrame", "CanvasCenter.BtnEndBattle"}},
    EndCamp{{"CampBattleFrame", "CanvasCenter.BtnEndBattle"}},
    Table{{"SandTableMonsterBattleReportFrame", "ExitBtn"}, {"STMainFrame", "HomeBtn"}};

Touches chooseTeam(const char* screen, const char* challenge) {
    return {{screen, challenge},
            {"HeroTeamSettingForm", "CanvasMain.#CanvasLeft.ButtonAuto"},
            {"HeroTeamSettingForm", "#ButtonBattle"}};
}

const Tour s_raids("Raids", {City},
                   {{"Neighbour", visitNeighbour, {{"VisitFrame", "VisitCanvs.CanvasExit"}}},
                    {"Raids", mode<41>},
                    {"Raid", raid, End, true},
                    {"FriendlyFight", friendlyFight, End, true},
                    {"Campaign", mode<9>},
                    {"CampaignFight", campaignFight, End, true},
                    {"CityDefence", mode<10>},
                    {"HeroTrial", mode<11>},
                    {"Video", video, End, true}});

const Tour s_arena(
    "Arena", {City},
    {{"Ladder", mode<1>},
     {"LadderFight", ladderFight, {{"ArenaFrame", "CanvasCenter.BtnEndBattle"}}, true},
     {"League", mode<18>},
     {"LeagueFight", fight(mode<18>, chooseTeam("LeagueNewFrame", "CanvasButtons.ButtonBattle"), State_AttackCityType5),
      End, true},
     {"BestOfThree", mode<20>},
     {"BestOfThreeFight", bestOfThreeFight, {{"Best3BattleReportFrame", "ExitBtn"}}, true},
     {"Championship", mode<19>},
     {"ChampionshipLineUp",
      fight(mode<19>, {{"HeroChampionshipFrame", "CanvasMain.BtnFormation"}}, State_ChampionshipLineUp),
      {{"HeroChampionshipEditFrame", "CanvasBack"}}},
     {"TopRace", mode<6>},
     {"TopRaceFight", fight(mode<6>, {{"TopCompetFrame", "#BtnBattle"}}, State_AttackCityType21), End, true},
     {"Dispute", mode<50>},
     {"Tournament", mode<39>}});

const Tour s_camps("Camps", {City},
                   {{"CampTower", mode<8>},
                    {"CampTowerFight", climb<CampTower_Plain, State_CampDungeon>, EndCamp, true},
                    {"ForbiddenTower", mode<38>},
                    {"ForbiddenTowerFight", climb<CampTower_Forbidden, State_DungeonSideBattle3>, EndCamp, true},
                    {"CampBoss", mode<7>},
                    {"CampBossFight",
                     fight(mode<7>, chooseTeam("CampBossFrame", "InfoCanvs.BottomCanvs.Challenge"), State_CampBoss),
                     EndCamp, true},
                    {"RedChallenge", mode<3>},
                    {"RedChallengeFight",
                     fight(mode<3>,
                           {{"RedChallengeFrame", "MainCanvs.CanvasInfo.CanvasButtons.Challenge"},
                            {"RedChallengeFrame", "HeroTeamCanvs.CanvsBottom.HeroListBox[0].CanvasCell1"},
                            {"RedChallengeFrame", "HeroTeamCanvs.CanvasVS.StartBtn"}},
                           State_RedChallenge),
                     {EndCamp[0], {"CampBattleReportFrame", "ExitBtn"}},
                     true}});

const Tour s_table("SandTable", {City},
                   {{"SandTable", mode<15>, {{"STMainFrame", "HomeBtn"}}},
                    {"Monsters", monsters, Table, true},
                    {"Boss", tableBoss, Table, true},
                    {"Duel", duelAtTheTable, {Table[0]}, true}});

const Tour s_together("Together", {City},
                      {{"WorldBoss", mode<22>},
                       {"BesiegersLayout",
                        fight(mode<22>,
                              {{"WorldBossFrame", "CanvasMain.BossCanvas.CanvasBossActivity2"},
                               {"WorldBossActivityOneFrame", "InfoCanvas.BtnChallenge"}},
                              State_WorldBossActivity),
                        {{"WorldBossOneBattleFrame", "BackCanvas"}}},
                       {"TeamDungeon", mode<16>},
                       {"NightWatch", mode<21>},
                       {"Ramparts", mode<2>},
                       {"HeroCards", mode<53>},
                       {"PowerWar", mode<45>},
                       {"InfinityRealm", mode<52>},
                       {"Towers", mode<43>}});

}  // namespace
