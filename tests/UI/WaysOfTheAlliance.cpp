// The alliance's modes, and what else can be entered from both homes.
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Battle/GVGReport.h"
#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Logic/scene/ArenaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/NetCenter/DomainHandler.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Event/Emergency/EmergencyMain.h"
#include "Classes/UI/Event/Emergency/EmergencyTip.h"
#include "Classes/UI/Forts/TerritoryFrame.h"
#include "Classes/UI/Forts/Ty_UI_Fort.h"
#include "Classes/UI/GuildWar/GVGBattleReportFrame.h"
#include "Classes/UI/HolyFire/HolyFireReportFrame.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceCity.h"
#include "sample/server/Diary.h"
#include "sample/server/Emergency.h"
#include "sample/server/SlowLine.h"
#include "tests/Logic/BattleVideo.h"
#include "tests/Logic/WarReport.h"
#include "tests/UI/NightWatchPlan.h"
#include "tests/UI/WaysBack.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ScrollView.h"

namespace {

// The assertion macro around openMode ends this way when the mode fails to open. A fatal failure
// inside a called function returns from that function alone, so without the wrapper the tap would
// follow on a frame that may not be there.
void bossFight(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(at.openMode(Function_AllianceBoss));
    at.tap("ConsortiaBossFrame", "CanvasMain.RightCanvas.CanvasEnter");
    at.arrive(State_AllianceBoss);
}
// The shared first half of allianceFight and turnBack. It stops with the member's cell touched and
// leaves BtnBattle to the caller, because the two callers differ in what they set up before that
// touch.
void chooseMember(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(at.openMode(Function_AllianceBattle));
    at.tap("ConsortiaBattleMainFrame", "#CanvasMain.Canvas0");
    at.game.run(2);
    at.tap("ConsortiaBattleMemberNewFrame", "#CanvasMain.ListMember[0].CanvasCell1.CellIndex0.Canvas1");
}
void allianceFight(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(chooseMember(at));
    at.tap("ConsortiaBattleMemberNewFrame", "#CanvasMain.BtnBattle");
    at.arrive(State_AllianceBattle);
}
// The same battle as in allianceFight, but given up on the way. The line is slowed to 8 seconds
// and the game runs for 6.5, so CanvasBack is touched about 1.5 seconds before the answer is due.
// Raising the run above 8 would let the battle arrive first and there would be nothing to turn
// back from.
void turnBack(AtHome& at) {  // behind the curtain, before the battle's answer comes
    ASSERT_NO_FATAL_FAILURE(chooseMember(at));
    sample::SlowLine::seconds = 8;
    at.tap("ConsortiaBattleMemberNewFrame", "#CanvasMain.BtnBattle");
    at.game.run(6.5f);
    at.game.tap("InterludeFrame", "CanvasBack");
    // The curtain has to be gone before the line is made quick again, so this shows that the touch
    // on CanvasBack closed it and not a late answer.
    ASSERT_TRUE(at.soon([] { return !InterludeFrame::m_pThis->IsShow(); }));
    // The delay is shared by whatever talks to the sample server, so it goes back to 0 before the
    // next stop of the tour.
    sample::SlowLine::seconds = 0;
    at.game.run(1);
}
// The bag and the tasks lead to the hall's page of the alliance, too.
void hall(AtHome& at) {
    BattleEntraceFrame::m_pThis->Show(EntraceTab_Alliance, false);
    at.game.run(1);
    const auto* tabs = static_cast<D_ListBox*>(at.game.control("BattleEntraceFrame", "#ListBoxTabs"));
    // The City must show five tabs, the Domain a single one. A wrong count is recorded without
    // ending the way, so the tour can still go back from the hall.
    EXPECT_EQ(tabs->Count(), at.home == Domain ? 1 : 5) << "only the alliance's modes are entered from the Domain";
}

// ---- the Holy Fire

void fires(AtHome& at, E_HolyFireStage stage, int second) {
    // Brings the game to a stage of the Holy Fire and opens the mode in it. The order matters:
    // first the second is reached, then the client itself must know the stage, then the frame
    // opens. The callers touch pages that belong to one stage (Tab_1, Tab_3, Tab_4), and a frame
    // opened too early could stand on another page.
    at.waitUntil(second);
    ASSERT_TRUE(at.soon([=] { return Player_HolyFire::m_pThis->GetStage() == stage; }));
    at.game.run(1);
    at.openMode(Function_HolyFire);
}
void fireHeights(AtHome& at) { fires(at, HolyFire_Climb, 400); }
// Goes through two pages, Tab_1 and then Tab_1_1, before the formation form. ButtonAuto fills the
// form, so no heroes have to be placed by hand before ButtonBattle.
void fireFight(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(fireHeights(at));
    at.tap("HolyFireFrame", "Tab_1.BottomCanvas.GoBtn");
    // The alert may or may not come up after the first GoBtn. It is confirmed when it does, since
    // it would otherwise stand before the next page's button.
    if (AlertFrame::m_pThis->IsShow()) at.tap("AlertFrame", "CanvasMain.SubMitCanvas");
    at.game.run(1);
    at.tap("HolyFireFrame", "Tab_1_1.BottomCanvas.GoBtn");
    at.tap("HolyFireNewFormationForm", "#CanvasLeft.ButtonAuto");
    at.tap("HolyFireNewFormationForm", "#ButtonBattle");
    at.arrive(State_FlamePlunder);
}
// Leaves the Holy Fire by its own back button and expects the hall beneath it, where the other
// ways of this group stay in the mode or go on to a battle.
void hallBehindTheFires(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(fireHeights(at));
    at.tap("HolyFireFrame", "BackImg");
    at.game.run(1);
    ASSERT_TRUE(at.isShown("BattleEntraceFrame"));
}
// Asks for second 1840, when the stage must be HolyFire_Defence, and ends in the editing state
// instead of a battle.
void fireLayout(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(fires(at, HolyFire_Defence, 1840));
    at.tap("HolyFireFrame", "Tab_3.BottomCanvas.GoBtn");
    ASSERT_TRUE(at.reaches(State_Editing));
    at.game.run(1);
}
void otherFires(AtHome& at) { fires(at, HolyFire_Plunder, 2440); }
// Robs the first entry of the list on Tab_4. It needs the plunder stage, which otherFires waits
// for at second 2440.
void fireRobbery(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(otherFires(at));
    at.tap("HolyFireFrame", "Tab_4.List[0].Item");
    at.game.run(1);
    // The fort is touched first and the button within it second, as the two paths show: the second
    // is the first with .Btn added.
    for (const char* fort : {"List[0].Frame.b_3", "List[0].Frame.b_3.Btn"}) at.tap("HolyFireThirdAtkOptFrame", fort);
    at.tap("HolyFireNewFormationForm", "#CanvasLeft.ButtonAuto");
    at.tap("HolyFireNewFormationForm", "#ButtonBattle");
    at.arrive(State_FlameRaid);
}
// Plays a recording through the report frame. The recording is stored under 77, and the player's
// first report is given the same number, so that ImgPlay on that report leads to this recording.
// The two numbers have to agree.
void fireVideo(AtHome& at) {
    constexpr u32 Report = 77;
    RecordVideo(Report, State_FlameRaid, 200);
    ASSERT_NO_FATAL_FAILURE(otherFires(at));
    // Indexing a missing member of a Json::Value creates it, so this also works for a user who has
    // no report yet. The report is held by reference, and the lines below write straight into the
    // server's state.
    Json::Value& report = at.game.server->state["holyFire"]["users"][at.game.server->player()->user]["reports"][0];
    report["id"] = Report;
    report["user"] = "9001";
    // Shown after the report has been written, so the list is not asked for while its first entry
    // still lacks the recording's number.
    HolyFireReportFrame::m_pThis->Show(true);
    at.game.run(1);
    at.tap("HolyFireReportFrame", "List[0].Item.ImgPlay");
    at.arrive(State_BattleVideo);
}

// ---- seasons and wars

void seasonFight(AtHome& at) {
    // Goes to the enemy's city by touch, then looks for a building that can still be attacked. The
    // attack itself is sent through Player_NGB with the teams in the order 0, 1, 2, not through
    // the team frame's own button.
    constexpr int Order[] = {0, 1, 2}, Buildings = 12;
    ASSERT_NO_FATAL_FAILURE(at.openMode(Function_SeasonCities));
    ASSERT_TRUE(at.soon([&] { return at.isShown("NGBMainFrame"); }));
    at.game.run(1);
    at.tap("NGBMainFrame", "#CanvasBottom.BtnBattle");
    at.tap("NGBBattlefieldFrame", "#EnemyCity.City2");
    ASSERT_TRUE(at.soon([&] { return at.isShown("NGBCityMapFrame"); }));
    at.game.run(1);
    // Tries buildings 1 to 12 until one opens Best3TeamFrame. If the first two have fallen, the
    // touch on the third opens the frame, and the condition stops the loop before the fourth. A
    // building without a BuildTouch control is passed over.
    for (int building = 1; building <= Buildings && !at.isShown("Best3TeamFrame"); ++building)  // some have fallen
        if (D_Control* way =
                at.game.control("NGBCityMapFrame", FormatText("#MapFort.%d_Fort.BuildTouch", {building}))) {
            at.game.tap(way);
            at.game.run(1);
        }
    my<Player_NGB>()->AttackNGBPlayer(Order);
    ASSERT_TRUE(at.reaches(State_NgbBuildingBattle));
    at.game.run(7);
}

ConsortiaTerritoryMgr* forts() { return ConsortiaTerritoryMgr::m_pThis; }

// Gives an order to a fort on the map: the fort is touched, and half a second later the named
// button under CanvasOperate. The button is looked up within the map's scroll view, after the
// touch on the fort has had time to bring the buttons up.
void order(AtHome& at, int fort, const std::string& button) {
    at.game.tap(TerritoryFrame::m_pThis->GetFort(u8(fort))->GetWidget());
    at.game.run(0.5f);
    auto* map = static_cast<D_ScrollView*>(at.game.control("TerritoryFrame", "MapCanvas"));
    at.game.tap(map->GetControl("CanvasOperate." + button));
    at.game.run(0.3f);
}
void fortWatched(AtHome& at) {
    // Done before the mode opens, so that the forts are shown from the cleared state.
    at.game.server->state["fortWar"] = Json::Value();  // the fort has been taken at the last visit
    ASSERT_NO_FATAL_FAILURE(at.openMode(Function_Forts));
    // Lineup 0 gets three pairs. The next line waits until the client holds that lineup, because
    // the one after it reads its fort through the pointer, which is null until then.
    forts()->MyRequestTySetLineup(0, {{1, 2}, {2, 3}, {3, 4}});
    ASSERT_TRUE(at.soon([] { return forts()->GetTerritoryLineup(0); }));
    // Picks a fort next to the camp without leaving its group of four. Camp 5 gives 5 % 4 = 1, so
    // 6 is chosen. Camp 8 gives 8 % 4 = 0, so it steps back to 7 and not on to 9, which belongs to
    // the next group.
    const int camp = forts()->GetTerritoryLineup(0)->fort, beside = camp % 4 ? camp + 1 : camp - 1;
    order(at, beside, "TeamCanvs1");
    // The lineup must be on the move before time is passed, or the 11 would go by with nobody
    // under way. Watching is ordered afterwards, on the same fort.
    ASSERT_TRUE(at.soon([] { return forts()->IsTerritoryLineupMoving(0); }));
    at.pass(11);
    order(at, beside, "WatchCanvs");
    ASSERT_TRUE(at.reaches(State_TerritoryWatch));
    at.game.run(1);
}
void fortsLineUp(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(at.openMode(Function_Forts));
    at.tap("TerritoryFrame", "TeamCanvas");
    ASSERT_TRUE(at.reaches(State_TerritoryFormation));
    at.game.run(1);
    // Reaching the state is not enough here: the scene behind it must also know a cell for the
    // camp. The check is not fatal, so the tour still leaves through the formation frame.
    EXPECT_TRUE(SceneManager::GetInstance()->GetTerritoryScene(16)->GetCellTypeInfoByCamp(0, 1))
        << "no room for heroes";
}
// Both the thorns flag and the present stage have to hold before the mode is opened. The clock
// alone does not do, as the client learns of them some time after second 2200 is reached.
void nationsWar(AtHome& at) {
    constexpr int Nations = 47;
    at.waitUntil(2200);
    Player_GVG* war = Player_GVG::m_pThis;
    ASSERT_TRUE(at.soon([=] { return war->IsGVGThorns() && war->IsActive(GVG_Present); }));
    at.game.run(1);
    at.openMode(Nations);
}
// Shows the report frame and asks for a report, then hands the game the reports itself. The guild
// war is opened first, so it lies beneath the report, and that is why EndWarReport goes on to
// LeaveWar's touch.
void warReport(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(at.openMode(Function_GuildWar));
    GVGBattleReportFrame::m_pThis->Show(true);
    RequestGVGBattleReportInfo(7);
    // Two messages are received, one for the attacker with 1 and one for the defender with 60, and
    // the report's state is awaited after both.
    for (bool attacks : {true, false}) at.game.receive(WarReport(attacks, attacks ? 1 : 60));
    ASSERT_TRUE(at.reaches(State_GuildWarReport));
}

// ---- the Domain's gate

void gate(AtHome& at) {
    sample::Client& own = *at.game.server->player();
    Json::Value& alliance = *sample::allianceOf(own);
    // The player is made the leader before he asks for the defence, and the alliance found through
    // him must exist, because the pointer is followed without a check.
    sample::lead(*at.game.server, alliance, own.user);
    Json::Value& city = sample::allianceCity(*at.game.server, alliance);
    // Attempts start at 0 again on each visit, so those of an earlier visit do not count against
    // this one.
    city["attempts"] = 0;
    at.game.run(1);
    // Calls the server's handler for message 3551 directly, in the player's name, without a touch
    // on a frame. The level is read from the city's next at this moment, so the request fits
    // whatever the city has reached.
    sample::answers().at(3551)(own, sample::Filled<MSG_REQUEST_GUILDDEFEND>({.level = city["next"].asInt()}));
    ASSERT_TRUE(at.reaches(State_GuildDefend));
}
// Arrives in the same state as gate, though what plays here is a video, which is why both stops
// share EndGate.
void gateVideo(AtHome& at) {
    GetConsortiaPlayer()->MyRequestGuildDefendVideo();
    at.arrive(State_GuildDefend);
}

// ---- other players

void nightWatch(AtHome& at) {  // where an invitation leads
    // The plan is laid before the frame is shown. The room and the fight both start from here, and
    // differ in whether they create a room or join one.
    planNightWatch();
    TeamDefendFrame::m_pThis->Show(nullptr);
    at.game.run(1);
}
void nightWatchRoom(AtHome& at) {
    nightWatch(at);
    at.tap("TeamDefendFrame", "#CreateCanvs");
    at.game.run(1);
}
// Joins instead of creating. The battle may begin by itself or wait for a button, and either road
// must end in State_TeamDefendBattle.
void nightWatchFight(AtHome& at) {
    nightWatch(at);
    at.tap("TeamDefendFrame", "#JionCanvs");
    const D_Control* begins = at.game.control("TeamDefendFrame", "#CanvasBattleAuto.CheckBtn");
    // The button is touched only while the battle has not begun and the button can be seen.
    // Otherwise the touch would land on a frame that has already given way to the battle.
    if (Game::state() != State_TeamDefendBattle && begins->IsVisibleEx()) at.game.tap(begins);
    ASSERT_TRUE(at.reaches(State_TeamDefendBattle));
}
void friends(AtHome& at) {
    // The friends are reached from a different frame in each home: CD_MainFrame in the Domain,
    // MainUIStyle1 in the City.
    at.home == Domain ? at.tap("CD_MainFrame", "RoomCanvas") : at.tap("MainUIStyle1", "#RoomCanvas");
    at.game.run(1);
    EXPECT_TRUE(at.isShown("FriendFrame"));
}
// Opens the chat from a player's summary. The summary comes with the server's answer, so it is
// awaited before its button is touched, and the chat must then be in its quick mode.
void letter(AtHome& at) {
    RequestPlayerInformation(9004);
    ASSERT_TRUE(at.soon([&] { return at.isShown("PlayerSummaryFrame"); }));
    at.game.run(1);
    at.tap("PlayerSummaryFrame", "#ChatCanvas");
    at.game.run(1);
    EXPECT_TRUE(at.isShown("ChatFrame") && ChatFrame::m_pThis->IsQuickMode());
}
// The same letter, begun with the friends' frame already open, so the way back starts from more
// than the bare home.
void letterToAFriend(AtHome& at) {
    friends(at);
    letter(at);
}
// A line in the chat calls for help against a boss. It opens him, or says why not.
void callForHelp(AtHome& at) {
    EmergencyMain* alarm = EmergencyMain::m_pThis;
    // An alarm is raised only when the client knows of none. The tour visits two homes, and an
    // alarm left from the first visit is used again in the second.
    if (!alarm->GetEventCount()) {
        sample::did(*at.game.server->player(), "fight.won");
        // The flag is global and stays on only until the one alarm has come. Left on, it could
        // bring a second one, and the count would no longer be 1.
        sample::g_raisesAlarms = true;
        at.later += 200;
        ASSERT_TRUE(at.soon([=] { return alarm->GetEventCount() == 1; }));
        sample::g_raisesAlarms = false;
        at.game.run(2);
        // The tip may have closed or may not have come, so the pointer is tested before use.
        if (EmergencyTip* tip = EmergencyTip::m_pThis.Shown()) tip->Close(false);
        at.game.run(1);
    }
    MsgInfoFrame::m_pThis->ShowMsg("");
    // The alarms are kept under their numbers as text, so the first member's name is the number
    // that Show takes. There must be at least one alarm here, which the block above sees to.
    alarm->Show(std::stoi(at.game.server->state["alarms"]["all"].getMemberNames()[0]));
    at.game.run(1);
    const D_Control* toast = at.game.control("MsgInfoFrame", "MsgInfoCanvas2");
    // Either outcome is right: the boss's screen, or a visible message. The message canvas may be
    // missing, so it is tested before it is asked whether it can be seen.
    EXPECT_TRUE(alarm->IsShow() || (toast && toast->IsVisibleEx()));
}

// ---- the tours: each fight comes after a map

const Touches End{{"BattleFrame", "CanvasCenter.BtnEndBattle"}}, EndReport{End[0], {"BattleReportFrame", "ExitBtn"}},
    EndAlliance{{"ConsortiaBattleWatchFrame", "CanvasCenter.BtnEndBattle"}},
    EndAllianceReport{EndAlliance[0], {"ConsortiaBattleReportFrame", "ExitBtn"}},
    EndFires{{"HolyFireBattleFrame", "CanvasCenter.BtnEndBattle"}},
    EndFiresReport{EndFires[0], {"HolyFireBattleReportFrame", "ExitBtn"}}, LeaveForts{{"TerritoryFrame", "HomeCanvas"}},
    LeaveTeams{{"TerritoryFormationFrame", "HomeCanvas.CloseImg"}},
    LeaveWar{{"GVGMainFrame", "RightBottomCanvas.HomeBtn"}},
    EndWarReport{{"LDBattleReportFrame", "ExitBtn"}, LeaveWar[0]},
    EndSeason{{"Best3BattleFrame", "#BottomCenter.BtnEndAll"}, {"NGBBattleReportFrame", "#BtnCloss"}},
    EndGate{{"CD_GuildDefendBattleFrame", "CanvasWin.ExitBtn"}}, EndWatch{{"TeamDungeonBattleReportFrame", "#ExitBtn"}},
    LeaveWatch{{"TeamDefendFrame", "BtnClose"}, {"TeamDefendFrame", "BtnClose"}};

// Several ways are walked twice, once left early and once as begun<...>. The early one ends with
// the battle's own end button. The other touches that button and then the report's ExitBtn, which
// is why EndReport starts with End[0]. TurnedBack needs no touches for the return, because
// turnBack has already touched CanvasBack.
const Tour s_alliance{"Alliance",
                      {City, Domain},
                      {{"Hall", hall},
                       {"AllianceBoss", mode<Function_AllianceBoss>},
                       {"Forts", mode<Function_Forts>, LeaveForts},
                       {"AllianceBossLeft", bossFight, End},
                       {"AllianceBossFought", begun<bossFight>, EndReport},
                       {"AllianceBattle", mode<Function_AllianceBattle>},
                       {"FortsLineUp", fortsLineUp, LeaveTeams},
                       {"TurnedBack", turnBack, {}, true},
                       {"AllianceBattleLeft", allianceFight, EndAlliance},
                       {"AllianceBattleFought", begun<allianceFight>, EndAllianceReport}}};
// The touches back follow the frames from the top down: the season's battle is ended before its
// report is closed, and the war report is left before the guild war beneath it. A touch out of
// order would look for a frame that is not there yet.
const Tour s_wars{"Wars",
                  {City, Domain},
                  {{"GuildWar", mode<Function_GuildWar>, LeaveWar},
                   {"WarReport", warReport, EndWarReport},
                   {"Season", mode<Function_SeasonCities>},
                   {"FortWatched", fortWatched, {{"TerritoryBattleWatchFrame", "CanvasCenter.BtnOutWatch"}}},
                   {"FortsLineUp", fortsLineUp, LeaveTeams},
                   {"SeasonFought", seasonFight, EndSeason, true},
                   {"NationsWar", nationsWar, LeaveWar}}};
// The stops stand in the order of the seconds their ways wait for: 400 for the heights and the
// fight, 1840 for the layout, 2440 for the others' fires, the robbery and the video. Keep a new
// stop at its place in this order.
const Tour s_fires{"Fires",
                   {City, Domain},
                   {{"HolyFire", fireHeights},
                    {"HallBehindTheFires", hallBehindTheFires},
                    {"Forts", mode<Function_Forts>, LeaveForts},
                    {"HolyFireLeft", fireFight, EndFires},
                    {"HolyFireFought", begun<fireFight>, EndFiresReport},
                    {"Layout", fireLayout, {{"HolyFireSecondVistFrame", "VisitCanvs.CanvasExit"}}, true},
                    {"OtherFires", otherFires},
                    {"Robbery", fireRobbery, EndFires},
                    {"Video", fireVideo, End}}};
// The room of the night watch is closed with two touches on the same BtnClose, one for the room
// that was created and one for the frame it was created from.
const Tour s_others{"Others",
                    {City, Domain},
                    {{"GuildWar", mode<Function_GuildWar>, LeaveWar},
                     {"NightWatchFought", nightWatchFight, EndWatch},
                     {"NightWatchRoom", nightWatchRoom, LeaveWatch},
                     {"Friends", friends},
                     {"Letter", letter},
                     {"LetterToAFriend", letterToAFriend},
                     {"CallForHelp", callForHelp}}};
// The Domain is the one home here, unlike the tours above, which run from the City too.
const Tour s_gate{"Gate", {Domain}, {{"Gate", gate, EndGate}, {"GateVideo", gateVideo, EndGate}}};

}  // namespace
