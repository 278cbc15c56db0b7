// The player has two homes, his city and the Domain. Every place that he enters leads back to the home that he left.
#include "Classes/DBC/StaticDB_GuideHelp.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Logic/scene/ConsortiaScene.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Event/Emergency/EmergencyMain.h"
#include "Classes/UI/Event/Emergency/EmergencyTip.h"
#include "engine/Director.h"
#include "localdata/UserLocalData.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceCity.h"
#include "sample/server/Diary.h"
#include "sample/server/Emergency.h"
#include "tests/UI/BattlesByTouch.h"
#include "tests/UI/NightWatchPlan.h"
#include "tests/support/Heroes.h"
#include "uitoolkit/D_ListBox.h"

namespace {

enum E_Home { City, Domain };
constexpr struct {
    const char* name;
    E_Game_State state;
    const char* screen;
} Homes[] = {{"City", State_HomeCity, "GameFrame"}, {"Domain", State_AllianceDomain, "CD_MainFrame"}};

struct AtHome;
struct Place {
    const char* name;
    std::function<void(AtHome&)> enter;  // from the home's main screen
    // The buttons that lead out, one after the other. The back key closes what is still open then.
    std::vector<std::pair<const char*, const char*>> leave = {};
    bool isFight = false;      // can't be left by the back key alone
    bool leadsToCity = false;  // even if the player came from the Domain
};

struct AtHome : BattlesByTouch {
    void SetUp() override {
        constexpr int HearthAndHome = 2;
        game.server->now = [this, clock = game.server->now] { return clock() + later; };
        game.player()["callers"] = 1e12;  // no neighbour asks for friendship by himself
        game.player()["campaign"]["stars"]["1"] = 3;
        arm(game.player(), {1, 2, 3, 4, 5, 6, 7, 8, 9}, 400'000);
        ASSERT_NO_FATAL_FAILURE(enter());
        for (int x = 4; int base : {Base_Arena, Base_AllianceHall, Base_HeroCamp}) {
            Json::Value& building = game.player()["buildings"].append(Json::objectValue);
            building["id"] = 900 + x;
            building["base"] = base;
            building["x"] = std::exchange(x, x + 10);
            building["y"] = 4;
            building["level"] = 1;
        }
        ASSERT_NO_FATAL_FAILURE(reconnect(game));
        RequestJoinConsortia(HearthAndHome, 0);
        const MSG_RESP_CONSORTIAMYSELF& own = *player->GetConsortiaMySelf();
        ASSERT_TRUE(game.runUntil([&] { return own.IsIn() && own.boss.state; }));
        player->GetCityCenter()->level = 8;
        UserLocalData::s_pInstance->GetHeroIds(ULD_BOSS_HERO) = {game.player()["heroes"][0]["id"].asInt()};
        setTeams();
        game.run(1);
        closeAll();
    }
    void setTeams() {
        Best3Teams teams{};
        for (size_t next = 0; const Json::Value& hero : game.player()["heroes"]) {
            Best3Lineup& team = teams[next++ % teams.size()];
            team.heroes[team.count].id = u8(hero["id"].asUInt());
            team.heroes[team.count].cell = u8(team.count + 4);
            ++team.count;
        }
        my<Player_NGB>()->SetNGBLineup(teams, true);
    }
    void goTo(E_Home where) {
        home = where;
        if (where == City) return;
        ConsortiaPlayer* domain = GetConsortiaPlayer();
        domain->GoToDomain(domain->GetConsortiaMySelf());
        ASSERT_TRUE(soon([=] { return domain->IsLoaded(); }));
        game.run(1);
    }
    bool soon(const std::function<bool()>& condition) {
        constexpr int Most = 3000;
        for (int i = 0; i < Most && !condition(); ++i) game.run(0.1f);
        return condition();
    }
    bool reaches(E_Game_State state) {
        return soon([=] { return Game::state() == state; });
    }

    // ---- in

    void openMode(int function) {
        constexpr int Tabs[] = {EntraceTab_Battles, EntraceTab_Duels, EntraceTab_Together, EntraceTab_Seasons,
                                EntraceTab_Alliance};
        BattleEntraceFrame* hall = BattleEntraceFrame::m_pThis;
        for (const auto& type : StaticDB::GetBattleEntraces())
            for (const T_EntraceInfo& card : type->cards)
                if (std::ranges::count(card.Function, function)) hall->Show(Tabs[type->ID - 1], home == Domain);
        game.run(1);
        D_Control* card = hall->TouchActivity(function);
        ASSERT_TRUE(card) << "the hall doesn't offer it";
        game.run(0.2f);
        game.tap(card);
        game.run(0.5f);
        ASSERT_TRUE(hall->GetEnterButton());
        game.tap(hall->GetEnterButton());
        game.run(3);
        ASSERT_FALSE(isOnMain(home) || game.screens().back() == "BattleEntraceFrame") << "it can't be entered";
    }

    // ---- out

    static void pressBack() { engine::Director::instance()->keys().back(); }
    void closeAll() {
        constexpr int Most = 8;
        for (int i = 0; i < Most && !isOnMain(City) && !isOnMain(Domain) && !isShown("ExitFrame"); ++i) {
            pressBack();
            game.run(2);
        }
    }
    bool isOnMain(E_Home where) {
        std::vector<std::string> shown = game.screens();
        std::erase(shown, "ChatFrame");
        return Game::state() == Homes[where].state && !ChatFrame::m_pThis->IsQuickMode() &&
               shown == std::vector<std::string>{Homes[where].screen};
    }
    std::string shown() {
        std::string all = "state " + std::to_string(Game::state());
        for (const std::string& screen : game.screens()) all += ", " + screen;
        return all;
    }
    void expectHome(E_Home where) {
        ASSERT_TRUE(isOnMain(where)) << shown();
        SceneManager* scenes = SceneManager::GetInstance();
        const engine::Node* map = where == City ? scenes->GetSelfScene()->GetMapLayer()
                                                : scenes->GetConsortiaScene(ConsortiaScene::Map)->GetMapLayer();
        ASSERT_TRUE(map && map->getParent() && map->isVisible()) << "no map";
        EXPECT_TRUE(isShown("ChatFrame"));
        EXPECT_EQ(GetConsortiaPlayer()->IsLoaded(), where == Domain);
    }
    void visit(const Place& place, bool byKey) {
        SCOPED_TRACE(std::string(place.name) + (byKey ? ", left by the back key" : ""));
        ASSERT_NO_FATAL_FAILURE(place.enter(*this)) << shown();
        for (auto [screen, button] : byKey ? decltype(place.leave)() : place.leave) {
            ASSERT_TRUE(soon([&] { return isShown(screen) && game.control(screen, button)->IsVisibleEx(); }))
                << screen << " " << button << "; " << shown();
            ASSERT_NO_FATAL_FAILURE(tap(screen, button));
            game.run(2);
        }
        closeAll();
        const bool movesOn = place.leadsToCity && home == Domain;
        ASSERT_NO_FATAL_FAILURE(expectHome(movesOn ? City : home));
        if (movesOn) goTo(Domain);
    }
    void expectWayOut() {
        if (home == Domain) {
            pressBack();
            game.run(2);
            if (EmergencyTip* tip = EmergencyTip::m_pThis.Shown()) tip->Close(false);
            game.run(1);
            ASSERT_NO_FATAL_FAILURE(expectHome(City));
        }
        pressBack();
        EXPECT_TRUE(isShown("ExitFrame")) << "the key asks whether to leave the game";
    }

    E_Home home = City;
    i64 later = 2400;  // all of the alliance's modes run then
};

// ---- the ways in

enum E_Function { AllianceBoss = 12, HolyFire = 23, Forts = 24, AllianceBattle = 25, GuildWar = 34, Season = 44 };

template <int Function>
void mode(AtHome& at) {
    at.openMode(Function);
}
void bossFight(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(at.openMode(AllianceBoss));
    at.tap("ConsortiaBossFrame", "CanvasMain.RightCanvas.CanvasEnter");
    at.arrive(State_AllianceBoss);
}
void allianceFight(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(at.openMode(AllianceBattle));
    at.tap("ConsortiaBattleMainFrame", "#CanvasMain.Canvas0");
    at.game.run(2);
    at.tap("ConsortiaBattleMemberNewFrame", "#CanvasMain.ListMember[0].CanvasCell1.CellIndex0.Canvas1");
    at.tap("ConsortiaBattleMemberNewFrame", "#CanvasMain.BtnBattle");
    at.arrive(State_AttackCityType12);
}
void fireFight(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(at.openMode(HolyFire));
    at.tap("HolyFireFrame", "Tab_1.BottomCanvas.GoBtn");
    if (AlertFrame::m_pThis->IsShow()) at.tap("AlertFrame", "CanvasMain.SubMitCanvas");
    at.game.run(1);
    at.tap("HolyFireFrame", "Tab_1_1.BottomCanvas.GoBtn");
    at.tap("HolyFireNewFormationForm", "#CanvasLeft.ButtonAuto");
    at.tap("HolyFireNewFormationForm", "#ButtonBattle");
    at.arrive(State_FlamePlunder);
}
void waitForFires(AtHome& at, E_HolyFireStage stage, i64 later) {
    at.later = later;
    ASSERT_TRUE(at.soon([=] { return Player_HolyFire::m_pThis->GetStage() == stage; }));
    at.game.run(1);
    at.openMode(HolyFire);
}
void fireLayout(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(waitForFires(at, HolyFire_Defence, 3840));
    at.tap("HolyFireFrame", "Tab_3.BottomCanvas.GoBtn");
    ASSERT_TRUE(at.reaches(State_Editing));
    at.game.run(1);
}
void fireRobbery(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(waitForFires(at, HolyFire_Plunder, 4440));
    at.tap("HolyFireFrame", "Tab_4.List[0].Item");
    at.game.run(1);
    for (const char* fort : {"#Road.b_3", "#Road.b_3.Btn"}) at.tap("HolyFireThirdAtkOptFrame", fort);
    at.tap("HolyFireNewFormationForm", "#CanvasLeft.ButtonAuto");
    at.tap("HolyFireNewFormationForm", "#ButtonBattle");
    at.arrive(State_FlamePlunder2);
}
void hallBehindTheFires(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(at.openMode(HolyFire));
    at.tap("HolyFireFrame", "BackImg");
    at.game.run(1);
    ASSERT_TRUE(at.isShown("BattleEntraceFrame"));
    const auto* tabs = static_cast<D_ListBox*>(at.game.control("BattleEntraceFrame", "#ListBoxTabs"));
    EXPECT_EQ(tabs->Count(), at.home == Domain ? 1 : 5) << "only the alliance's modes are entered from the Domain";
}
void seasonFight(AtHome& at) {
    constexpr int Order[] = {0, 1, 2}, Buildings = 12;
    ASSERT_NO_FATAL_FAILURE(at.openMode(Season));
    ASSERT_TRUE(at.soon([&] { return at.isShown("NGBMainFrame"); }));
    at.game.run(1);
    at.tap("NGBMainFrame", "#CanvasBottom.BtnBattle");
    at.tap("NGBBattlefieldFrame", "#EnemyCity.City2");
    ASSERT_TRUE(at.soon([&] { return at.isShown("NGBCityMapFrame"); }));
    at.game.run(1);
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
void fortsLineUp(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(at.openMode(Forts));
    at.tap("TerritoryFrame", "TeamCanvas");
    ASSERT_TRUE(at.reaches(State_TerritoryFormation));
    at.game.run(1);
}
void nationsWar(AtHome& at) {
    constexpr int Nations = 47;
    at.later = 4200;
    Player_GVG* war = Player_GVG::m_pThis;
    ASSERT_TRUE(at.soon([=] { return war->IsGVGThorns() && war->IsActive(GVG_Present); }));
    at.game.run(1);
    at.openMode(Nations);
}
void gate(AtHome& at) {
    sample::Client& own = *at.game.server->player();
    Json::Value& alliance = *sample::allianceOf(own);
    sample::lead(*at.game.server, alliance, own.user);
    Json::Value& city = sample::allianceCity(*at.game.server, alliance);
    city["attempts"] = 0;
    at.game.run(1);
    sample::answers().at(3551)(own, sample::Message(3551, 28).set<i32>(24, city["next"].asInt()));
    ASSERT_TRUE(at.reaches(State_GuildDefend));
}
void nightWatch(AtHome& at) {  // where an invitation leads
    planNightWatch();
    TeamDefendFrame::m_pThis->Show(nullptr);
    at.game.run(1);
}
void nightWatchRoom(AtHome& at) {
    nightWatch(at);
    at.tap("TeamDefendFrame", "#CreateCanvs");
    at.game.run(1);
}
void nightWatchFight(AtHome& at) {
    nightWatch(at);
    at.tap("TeamDefendFrame", "#JionCanvs");
    const D_Control* begins = at.game.control("TeamDefendFrame", "#CanvasBattleAuto.CheckBtn");
    if (Game::state() != State_TeamDefendBattle && begins->IsVisibleEx()) at.game.tap(begins);
    ASSERT_TRUE(at.reaches(State_TeamDefendBattle));
}
void friends(AtHome& at) {
    at.home == Domain ? at.tap("CD_MainFrame", "RoomCanvas") : at.tap("MainUIStyle1", "#RoomCanvas");
    at.game.run(1);
    EXPECT_TRUE(at.isShown("FriendFrame"));
}
void card(AtHome& at) {
    RequestPlayerInformation(9004);
    ASSERT_TRUE(at.soon([&] { return at.isShown("PlayerSummaryFrame"); }));
    at.game.run(1);
}
void letter(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(card(at));
    at.tap("PlayerSummaryFrame", "#ChatCanvas");
    at.game.run(1);
    EXPECT_TRUE(at.isShown("ChatFrame") && ChatFrame::m_pThis->IsQuickMode());
}
void letterToAFriend(AtHome& at) {
    friends(at);
    letter(at);
}
// A line in the chat calls for help against a boss. It opens him, or says why not.
void callForHelp(AtHome& at) {
    EmergencyMain* alarm = EmergencyMain::m_pThis;
    if (!alarm->GetEventCount()) {
        sample::did(*at.game.server->player(), "fight.won");
        sample::g_raisesAlarms = true;
        at.later += 200;
        ASSERT_TRUE(at.soon([=] { return alarm->GetEventCount() == 1; }));
        sample::g_raisesAlarms = false;
        at.game.run(2);
        if (EmergencyTip* tip = EmergencyTip::m_pThis.Shown()) tip->Close(false);
        at.game.run(1);
    }
    MsgInfoFrame::m_pThis->ShowMsg("");
    alarm->Show(std::stoi(at.game.server->state["alarms"]["all"].getMemberNames()[0]));
    at.game.run(1);
    const D_Control* toast = at.game.control("MsgInfoFrame", "MsgInfoCanvas2");
    EXPECT_TRUE(alarm->IsShow() || (toast && toast->IsVisibleEx()));
}
void neighbour(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(card(at));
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
template <auto Fight>
void begun(AtHome& at) {  // somebody has been sent, so that the fight ends with a report
    ASSERT_NO_FATAL_FAILURE(Fight(at));
    at.game.tap(at.landing());
    at.game.run(1);
}

// ---- the places

constexpr std::pair End{"BattleFrame", "CanvasCenter.BtnEndBattle"}, Report{"BattleReportFrame", "ExitBtn"},
    EndAlliance{"ConsortiaBattleWatchFrame", "CanvasCenter.BtnEndBattle"},
    EndFires{"HolyFireBattleFrame", "CanvasCenter.BtnEndBattle"}, WarHome{"GVGMainFrame", "RightBottomCanvas.HomeBtn"};

const std::vector<Place> OfBoth = {
    {"AllianceBoss", mode<AllianceBoss>},
    {"AllianceBossLeft", bossFight, {End}, true},
    {"AllianceBossFought", begun<bossFight>, {End, Report}, true},
    {"AllianceBattle", mode<AllianceBattle>},
    {"AllianceBattleLeft", allianceFight, {EndAlliance}, true},
    {"AllianceBattleFought", begun<allianceFight>, {EndAlliance, {"ConsortiaBattleReportFrame", "ExitBtn"}}, true},
    {"HolyFire", mode<HolyFire>},
    {"HolyFireLeft", fireFight, {EndFires}, true},
    {"HolyFireFought", begun<fireFight>, {EndFires, {"HolyFireBattleReportFrame", "ExitBtn"}}, true},
    {"HolyFireLayout", fireLayout, {{"HolyFireSecondVistFrame", "VisitCanvs.CanvasExit"}}, false, true},
    {"HolyFireRobbery", fireRobbery, {EndFires}, true},
    {"HallBehindTheFires", hallBehindTheFires},
    {"Season", mode<Season>},
    {"SeasonFought",
     seasonFight,
     {{"Best3BattleFrame", "#BottomCenter.BtnEndAll"}, {"NGBBattleReportFrame", "#BtnCloss"}},
     true,
     true},
    {"Forts", mode<Forts>, {{"TerritoryFrame", "HomeCanvas"}}},
    {"FortsLineUp", fortsLineUp, {{"TerritoryFormationFrame", "HomeCanvas.CloseImg"}}},
    {"GuildWar", mode<GuildWar>, {WarHome}},
    {"NationsWar", nationsWar, {WarHome}},
    {"NightWatchRoom", nightWatchRoom, {{"TeamDefendFrame", "BtnClose"}, {"TeamDefendFrame", "BtnClose"}}},
    {"NightWatchFought", nightWatchFight, {{"TeamDungeonBattleReportFrame", "#ExitBtn"}}, true},
    {"Friends", friends},
    {"Letter", letter},
    {"LetterToAFriend", letterToAFriend},
    {"CallForHelp", callForHelp},
};
const std::vector<Place> OfTheDomain = {{"Gate", gate, {{"CD_GuildDefendBattleFrame", "CanvasWin.ExitBtn"}}, true}};
const std::vector<Place> OfTheCity = {
    {"Neighbour", neighbour, {{"VisitFrame", "VisitCanvs.CanvasExit"}}},
    {"Raid", raid, {End}, true},
    {"FriendlyFight", friendlyFight, {End}, true},
    {"CampaignFight", campaignFight, {End}, true},
    {"SandTable", mode<15>, {{"STMainFrame", "HomeBtn"}}},
    {"Campaign", mode<9>},
    {"Raids", mode<41>},
    {"CityDefence", mode<10>},
    {"HeroTrial", mode<11>},
    {"League", mode<18>},
    {"Ladder", mode<1>},
    {"BestOfThree", mode<20>},
    {"Championship", mode<19>},
    {"TopRace", mode<6>},
    {"Dispute", mode<50>},
    {"TeamDungeon", mode<16>},
    {"NightWatch", mode<21>},
    {"WorldBoss", mode<22>},
    {"CampTower", mode<8>},
    {"RedChallenge", mode<3>},
    {"Tournament", mode<39>},
    {"Ramparts", mode<2>},
    {"HeroCards", mode<53>},
    {"PowerWar", mode<45>},
    {"InfinityRealm", mode<52>},
    {"Towers", mode<43>},
};

struct Trip {
    E_Home home;
    Place first, second;
    friend void PrintTo(const Trip& trip, std::ostream* out) { *out << trip.first.name << ", " << trip.second.name; }
};
std::vector<Trip> twice(E_Home home, const std::vector<Place>& places) {
    std::vector<Trip> trips;
    for (const Place& place : places) trips.push_back({home, place, place});
    return trips;
}
std::vector<Trip> afterMaps() {
    std::vector<Trip> trips;
    for (const Place& first : OfBoth)
        for (const Place& second : OfBoth)
            if (!first.isFight && first.leave.size() == 1 && !first.leadsToCity && second.isFight &&
                first.name != std::string("NationsWar") && second.name != std::string("HolyFireRobbery"))
                trips.push_back({Domain, first, second});
    return trips;
}
std::string nameOf(const testing::TestParamInfo<Trip>& info) {
    const std::string first = info.param.first.name, second = info.param.second.name;
    return first == second ? first : first + "_" + second;
}

struct WaysBack : AtHome, testing::WithParamInterface<Trip> {};

}  // namespace

TEST_P(WaysBack, LeadToTheHomeThatHeLeft) {
    const auto& [from, first, second] = GetParam();
    ASSERT_NO_FATAL_FAILURE(goTo(from));
    ASSERT_NO_FATAL_FAILURE(visit(first, false));
    ASSERT_NO_FATAL_FAILURE(visit(second, !second.isFight));
    expectWayOut();
}
INSTANTIATE_TEST_SUITE_P(City, WaysBack, testing::ValuesIn(twice(City, OfBoth)), nameOf);
INSTANTIATE_TEST_SUITE_P(CityAlone, WaysBack, testing::ValuesIn(twice(City, OfTheCity)), nameOf);
INSTANTIATE_TEST_SUITE_P(Domain, WaysBack, testing::ValuesIn(twice(Domain, OfBoth)), nameOf);
INSTANTIATE_TEST_SUITE_P(DomainAlone, WaysBack, testing::ValuesIn(twice(Domain, OfTheDomain)), nameOf);
INSTANTIATE_TEST_SUITE_P(AfterAMap, WaysBack, testing::ValuesIn(afterMaps()), nameOf);
