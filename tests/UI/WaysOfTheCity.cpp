// The modes that are entered from the city alone.
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Battle/VideoFileManager.h"
#include "Classes/Logic/CampDungeon/CampTeams.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/Net/NetCenter/HeroChampionshipHandler.h"
#include "Classes/UI/Common/FrameManager.h"
#include "localdata/UserLocalData.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Purse.h"
#include "sample/server/SandTable.h"
#include "tests/Logic/BattleVideo.h"
#include "tests/UI/WaysBack.h"

namespace {

// The server keeps its users as text, and the attack wants a number. The list must not be empty,
// since its first entry is taken unchecked.
i64 neighbour(AtHome& at) { return std::stoll(sample::neighbours(*at.game.server).front()); }

// ---- raids, and the campaign

void visitNeighbour(AtHome& at) {
    // The summary is opened by a request for player 9004, not by a touch on a map, so it has to be
    // awaited before LookCanvas can be touched.
    RequestPlayerInformation(9004);
    ASSERT_TRUE(at.soon([&] { return at.isShown("PlayerSummaryFrame"); }));
    at.game.run(1);
    at.tap("PlayerSummaryFrame", "#LookCanvas");
    at.arrive(State_Visit);
}
// The attack is sent straight from the player, without a frame that would check it first.
// CheckBattle is therefore asserted beforehand, and a player who may not fight ends the way here
// and not in a long wait for the battle.
void raid(AtHome& at) {
    ASSERT_TRUE(at.player->CheckBattle());
    at.player->AttackPlayer(9001, Entrance_None, false);
    at.arrive(State_AttackCity);
}
void friendlyFight(AtHome& at) {
    my<Player_Friends>()->PlayerFriend(9001, Entrance_None, false);
    at.arrive(State_FriendBattle);
}
// Checked like raid, and sent the same way, here against the campaign's entry 1.
void campaignFight(AtHome& at) {
    ASSERT_TRUE(at.player->CheckBattle());
    at.player->AttackDungen(1, false);
    at.arrive(State_Campaign);
}
// Battle is the state the recording is made for, and State the one it is played in. They differ: a
// recording of State_AttackCity plays in State_BattleVideo, one of State_Racing in
// State_RacingVideo.
template <E_Game_State Battle, E_VideoKind Kind, E_Game_State State>
void video(AtHome& at) {
    // Each kind gets its own report number, so recordings of two kinds do not take each other's
    // place. A kind of value 2 would give 79.
    constexpr u32 Report = 77 + Kind;
    RecordVideo(Report, Battle, 200);
    at.game.run(1);
    // No button is touched for this video, so the curtain is started by hand before the download
    // is asked for.
    InterludeFrame::m_pThis->PlayStart(0, nullptr);
    VideoFileManager::m_pThis->RequestDownload(Report, Kind);
    at.arrive(State);
}

// ---- the arena

void ladderFight(AtHome& at) {
    // Loading comes first, and the lineup is written over what was loaded. In the other order the
    // loaded data could replace the heroes chosen here.
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_RACING);
    LocalData_Racing& places = UserLocalData::s_pInstance->GetRacingHeroInfo();
    // Emptied before it is filled, because push_back adds to what is there: a saved lineup of 1,
    // 2, 3 would become 1, 2, 3, 1, 2, 3.
    places = {};
    // Hero and site get the same number, so the three lists stay equally long and hero 2, for
    // example, stands on site 2.
    for (i32 hero : {1, 2, 3}) {
        places.firstLineup.push_back(hero);
        places.sites.push_back(hero);
        places.attackers.push_back(u8(hero));
    }
    // The mode is opened before the enemies are read, and at least one must be known by then, as
    // the next line takes the first unchecked.
    ASSERT_NO_FATAL_FAILURE(mode<1>(at));
    my<Player_Racing>()->RacingBattle(my<Player_Racing>()->GetRacingInfo().enemies()[0].user);
    ASSERT_TRUE(at.reaches(State_Racing));
    at.game.run(1);
    // Reaching the arena does not start the duel. It waits for this touch.
    at.tap("ArenaFrame", "CanvasStart");
    at.game.run(1);
}
void bestOfThreeFight(AtHome& at) {
    constexpr int Order[] = {0, 1, 2};
    ASSERT_NO_FATAL_FAILURE(mode<20>(at));
    // Takes the first opponent from the information held after the mode has opened, so that list
    // must not be empty. The attack goes out without the team frame.
    my<Player_Best3>()->AttackBest3Player(my<Player_Best3>()->GetBest3Info().opponents[0].user, Order, 3);
    ASSERT_TRUE(at.reaches(State_BestOfThree));
}

// The team is saved before the frame opens, so that BtnBattle finds one. The battle is watched and
// not led, hence State_ChampionshipWatch at the end and a way back through BtnOutWatch.
void championshipFight(AtHome& at) {
    RequestHeroChampionshipBattle(false, {{1, 2}});  // only saves the team
    ASSERT_NO_FATAL_FAILURE(mode<19>(at));
    at.tap("HeroChampionshipFrame", "CanvasMain.BtnBattle");
    ASSERT_TRUE(at.reaches(State_ChampionshipWatch));
}
// Enters the player in the current season, writes the same three teams for the server and into the
// attack, and fights once a rival is known.
void tournamentFight(AtHome& at) {
    constexpr int Preliminaries = 700, Hour = 3600;
    at.waitUntil(Preliminaries);
    Json::Value& own = at.game.player();
    // The season is the number of the current hour, by whole division: second 7300 gives 2. It is
    // taken after waitUntil, so it names the hour in which the fight takes place.
    own["tournament"]["season"] = Json::Int64(at.game.server->now() / Hour);
    own["tournament"]["session"] = 1;
    own["tournamentTeams"] = Json::arrayValue;
    MSG_REQUEST_PVP_APPLY_UPDATE_LINE_UP teams{};
    // Both copies are filled in one loop to keep them alike. Hero 2 becomes a team of the single
    // place 2, 5, 2 in the server's state and in the message.
    for (u8 hero = 1; hero <= 3; ++hero) {
        Json::Value& place = own["tournamentTeams"].append(Json::arrayValue);
        for (int value : {int(hero), 5, int(hero)}) place.append(value);
        teams.heroes({hero, 5, hero});
    }
    RequestPvpSeasonInfo(0);
    // A user of 0 means that no rival has been told yet. Attacking before that would leave the
    // fight without an opponent.
    ASSERT_TRUE(at.soon([] { return Player_Season::m_pThis->GetRival().user != 0; }));
    Player_Season::m_pThis->AttackPvp(teams);
    ASSERT_TRUE(at.reaches(State_SeasonBattle));
}

// ---- the Stairs

template <E_CampTower Tower, E_Game_State State>
void climb(AtHome& at) {
    // Heroes 1 and 2 are saved as this tower's team before the mode opens, as AttackBtn is touched
    // without going through a formation form.
    CampTeams(Tower).Save({1, 2});
    sample::Client& client = *at.game.server->player();
    // Takes away exactly what he owns, so 500 changes by -500 and leaves 0.
    sample::change(client, sample::Money, -sample::amount(client, sample::Money));  // makes room for the reward
    // The two towers are the modes 8 and 38, the same numbers under which s_camps opens them
    // without a fight.
    ASSERT_NO_FATAL_FAILURE(at.openMode(Tower == CampTower_Plain ? 8 : 38));
    // The frame is not named but taken from the top, so one template serves both towers. Nothing
    // else may lie over the tower's frame at this point.
    at.game.tap(FrameManager::m_pThis->GetTopFrame()->GetControl("AttackBtn"));
    at.arrive(State);
}

// ---- the Sand Table

void enterTable(AtHome& at, int plot) {
    // Plot and next are written before the mode opens, so the table is entered on the wanted plot.
    // The callers can send an attack right after this returns, because it waits until the table
    // takes messages again.
    at.game.player()["sand"]["plot"] = plot;
    at.game.player()["sand"]["next"] = 1e12;  // no chest comes between
    ASSERT_NO_FATAL_FAILURE(mode<15>(at));
    ASSERT_TRUE(at.soon([] { return GetPuzzlePlayer()->CanMsgExcute(); }));
    at.game.run(1);
}
void monsters(AtHome& at) {
    constexpr int Monsters = 2;
    // Must come before enterTable, so that the table is shown with its monsters back.
    at.game.player()["sand"]["monsters"] = Json::Value();  // the beaten ones have come back
    ASSERT_NO_FATAL_FAILURE(enterTable(at, Monsters));
    at.player->AttackSandTableMonster(0);
    ASSERT_TRUE(at.reaches(State_SandTableBattle));
}
// The boss is set to full strength, with 0 lost of 1,000,000. As this is written after the table
// was entered, tellBoss has to pass it on to the client before the boss is touched.
void tableBoss(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(enterTable(at, 1));
    Json::Value& boss = at.game.player()["sand"]["boss"];
    boss["id"] = 1;
    boss["most"] = 1'000'000;
    boss["lost"] = 0;  // he may have fallen at the last visit
    sample::sand::tellBoss(*at.game.server->player());
    at.game.run(1);
    at.tap("STMainFrame", "CanvasBoss");
    at.tap("ST_BossFrame", "Main.CanvasMain.CanvasEnter");
    at.tap("ST_BossFrame", "#ChallengeBtn");
    // The challenge is asked about once more, and the battle comes after this answer.
    at.tap("AlertSimpleFrame", "CanvasBaseMain.CanvasButtons.ButtonOK");
    ASSERT_TRUE(at.reaches(State_SandTableBoss));
}
void duelAtTheTable(AtHome& at) {
    // Unlike monsters and tableBoss, this does not enter the table first. The tour's way back is
    // therefore the report's exit alone, without the table's HomeBtn.
    at.player->AttackSandTablePlayer(neighbour(at), 1);
    ASSERT_TRUE(at.reaches(State_SandTablePvp));
}

// ---- fights that touches alone lead to

const WayIn leagueFight = fight(mode<18>,
                                {{"LeagueNewFrame", "CanvasButtons.ButtonBattle"},
                                 {"HeroTeamSettingForm", "CanvasMain.#CanvasLeft.ButtonAuto"},
                                 {"HeroTeamSettingForm", "#ButtonBattle"}},
                                State_League),
            championshipTeam =
                fight(mode<19>, {{"HeroChampionshipFrame", "CanvasMain.BtnFormation"}}, State_ChampionshipLineUp),
            topRaceFight = fight(mode<6>, {{"TopCompetFrame", "#BtnBattle"}}, State_TopRace),
            campBossFight = fight(mode<7>,
                                  {{"CampBossFrame", "InfoCanvs.BottomCanvs.Team"},
                                   {"HeroTeamSettingForm", "CanvasMain.#CanvasLeft.ButtonAuto"},
                                   {"HeroTeamSettingForm", "#ButtonBattle"},
                                   {"HeroTeamSettingForm", "FormBaseMain.ButtonClose"},  // nothing was left to save
                                   {"CampBossFrame", "InfoCanvs.BottomCanvs.Challenge"}},
                                  State_CampBoss),
            redChallengeFight = fight(mode<3>,
                                      {{"RedChallengeFrame", "MainCanvs.CanvasInfo.CanvasButtons.Challenge"},
                                       {"RedChallengeFrame", "HeroTeamCanvs.CanvsBottom.HeroListBox[0].CanvasCell1"},
                                       {"RedChallengeFrame", "HeroTeamCanvs.CanvasVS.StartBtn"}},
                                      State_RedChallenge),
            besiegersLayout = fight(mode<22>,
                                    {{"WorldBossFrame", "CanvasMain.BossCanvas.CanvasBossActivity2"},
                                     {"WorldBossActivityOneFrame", "InfoCanvas.BtnChallenge"}},
                                    State_WorldBossActivity);

// ---- the tours

const Touches End{{"BattleFrame", "CanvasCenter.BtnEndBattle"}}, EndDuel{{"ArenaFrame", "CanvasExit"}},
    EndCamp{{"CampBattleFrame", "CanvasCenter.BtnEndBattle"}}, EndRounds{{"Best3BattleReportFrame", "ExitBtn"}},
    EndRed{EndCamp[0], {"CampBattleReportFrame", "ExitBtn"}}, LeaveTable{{"STMainFrame", "HomeBtn"}},
    EndTable{{"SandTableMonsterBattleReportFrame", "ExitBtn"}, LeaveTable[0]},
    EndWatching{{"HeroChampionshipBattleFrame", "BtnOutWatch"},
                {"HeroChampionshipBattleFrame", "CanvasReport.BtnExit"}};

// Stops that merely open a mode name no touches for the return. The fights end through End, as
// does the video, which plays in the same BattleFrame.
const Tour s_raids{"Raids",
                   {City},
                   {{"Neighbour", visitNeighbour, {{"VisitFrame", "VisitCanvs.CanvasExit"}}},
                    {"Raids", mode<41>},
                    {"Raid", raid, End},
                    {"FriendlyFight", friendlyFight, End},
                    {"Campaign", mode<9>},
                    {"CampaignFight", campaignFight, End},
                    {"CityDefence", mode<10>},
                    {"HeroTrial", mode<11>},
                    {"Video", video<State_AttackCity, Video_Mail, State_BattleVideo>, End}}};
// A mode is opened by itself before its fight is tried, so a mode that does not open shows up at
// its own stop. The ladder's video is left like the duel, through ArenaFrame, and the tournament
// closes with the same report as the best of three.
const Tour s_arena{"Arena",
                   {City},
                   {{"Ladder", mode<1>},
                    {"LadderFight", ladderFight, EndDuel},
                    {"LadderVideo", video<State_Racing, Video_Racing, State_RacingVideo>, EndDuel},
                    {"League", mode<18>},
                    {"LeagueFight", leagueFight, End},
                    {"BestOfThree", mode<20>},
                    {"BestOfThreeFight", bestOfThreeFight, EndRounds},
                    {"Championship", mode<19>},
                    {"ChampionshipTeam", championshipTeam, {{"HeroChampionshipEditFrame", "CanvasBack"}}},
                    {"ChampionshipFight", championshipFight, EndWatching},
                    {"TopRace", mode<6>},
                    {"TopRaceFight", topRaceFight, End},
                    {"Dispute", mode<50>},
                    {"Tournament", mode<39>},
                    {"TournamentFight", tournamentFight, EndRounds}}};
// EndRed is EndCamp's touch followed by the report's exit, as the red challenge closes with a
// report that has to be left too.
const Tour s_camps{"Camps",
                   {City},
                   {{"Stairs", mode<8>},
                    {"StairsFight", climb<CampTower_Plain, State_CampDungeon>, EndCamp},
                    {"ForbiddenStairs", mode<38>},
                    {"ForbiddenStairsFight", climb<CampTower_Forbidden, State_ForbiddenStairs>, EndCamp},
                    {"CampBoss", mode<7>},
                    {"CampBossFight", campBossFight, EndCamp},
                    {"RedChallenge", mode<3>},
                    {"RedChallengeFight", redChallengeFight, EndRed}}};
// Monsters and Boss are fought from within the table, so their way back leaves the report and then
// the table. Duel uses the first of these touches alone.
const Tour s_table{"SandTable",
                   {City},
                   {{"SandTable", mode<15>, LeaveTable},
                    {"Monsters", monsters, EndTable},
                    {"Boss", tableBoss, EndTable},
                    {"Duel", duelAtTheTable, {EndTable[0]}}}};
// Nearly every stop only opens its mode. BesiegersLayout goes further, into a state of its own,
// and is left by that state's BackCanvas.
const Tour s_together{"Together",
                      {City},
                      {{"WorldBoss", mode<22>},
                       {"BesiegersLayout", besiegersLayout, {{"WorldBossOneBattleFrame", "BackCanvas"}}},
                       {"TeamDungeon", mode<16>},
                       {"NightWatch", mode<21>},
                       {"Ramparts", mode<2>},
                       {"HeroCards", mode<53>},
                       {"PowerWar", mode<45>},
                       {"InfinityRealm", mode<52>},
                       {"Towers", mode<43>, {{"TowerDefenseMainFrame", "#CanvasNormal.TopCanvas.BtnClose"}}}}};

}  // namespace
