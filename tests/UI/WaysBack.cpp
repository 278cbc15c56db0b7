/*
 * Drives the client by touches into one mode after another and checks that the home's main screen
 * and map come back. Tour objects enter themselves in a shared list, from which the test at the
 * end takes pairs of a home and a tour. SetUp prepares the player and his alliance; leadsBack then
 * wraps visit, which enters a stop, leaves it by its buttons or by a lost line, and lets closeAll
 * and expectHome settle and check the result. The fields home and later carry the expected home
 * and the shift of the server's clock between these steps.
 */
#include "tests/UI/WaysBack.h"

#include "Classes/DBC/StaticDB_GuideHelp.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/Screens.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Logic/scene/ConsortiaScene.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Battle/BattleCourseFrame.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/Emergency/EmergencyTip.h"
#include "engine/Director.h"
#include "localdata/UserLocalData.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Heroes.h"
#include "uitoolkit/D_ListBox.h"

namespace {

// Indexed by E_Home, so the rows must keep the order of that enum: City is row 0, Domain row 1.
constexpr struct {
    E_Game_State state;
    const char *name, *screen;
} Homes[] = {{State_HomeCity, "City", "GameFrame"}, {State_AllianceDomain, "Domain", "CD_MainFrame"}};

void pressBack() { engine::Director::instance()->keys().back(); }

}  // namespace

// Tours are globals that may be constructed in several source files, in no fixed order. A static
// inside the function exists as soon as the first of them asks for it.
std::vector<std::pair<E_Home, const Tour*>>& Tour::All() {
    static std::vector<std::pair<E_Home, const Tour*>> all;
    return all;
}

// The list keeps the address of this object, so a tour must live as long as the tests run, as a
// global does. A tour with both homes is entered twice and so yields two tests.
Tour::Tour(const char* name, std::vector<E_Home> homes, std::vector<Stop> stops) : name(name), stops(std::move(stops)) {
    for (E_Home home : homes) All().push_back({home, this});
}

// ---- the player

static void setTeams(const Json::Value& heroes) {
    // Heroes are dealt to the teams in turn, like cards. With three teams, the first, fourth and
    // seventh hero would share team 0, on cells 4, 5 and 6. Because the teams fill evenly, the
    // first full one met means that all are full, and the loop can stop.
    Best3Teams teams{};
    for (size_t next = 0; const Json::Value& hero : heroes) {
        Best3Lineup& team = teams[next++ % teams.size()];
        if (team.count == team.heroes.size()) break;
        team.heroes[team.count].id = u8(hero["id"].asUInt());
        team.heroes[team.count].cell = u8(team.count + 4);
        ++team.count;
    }
    my<Player_NGB>()->SetNGBLineup(teams, true);
    my<Player_Best3>()->SetBest3Lineup(&teams, true);
    RequestBest3SetLineup(&teams);
}

void AtHome::SetUp() {
    constexpr int HearthAndHome = 2;
    // The old clock is copied into the new one, which would otherwise call itself. The shift is
    // read through this at each call, so raising later moves the server's time at once.
    game.server->now = [this, clock = game.server->now] { return clock() + later; };
    Json::Value& own = game.player();
    own["callers"] = 1e12;  // no neighbour asks for friendship by himself
    own["campaign"]["stars"]["1"] = 3;
    arm(own, {1, 2, 3, 4, 5, 6, 7, 8, 9}, 400'000);
    // Gives distinct odd places: hero 1 gets 1, hero 2 gets 3, hero 9 gets 17.
    for (Json::Value& hero : own["heroes"]) hero["place"] = 2 * hero["id"].asInt() - 1;
    ASSERT_NO_FATAL_FAILURE(enter());
    for (Json::Value& building : own["buildings"])
        if (building["base"] == Base_City) building["level"] = 8;
    // The id is taken before x moves on, so the three buildings get ids 904, 914 and 924 at x 4,
    // 14 and 24.
    for (int x = 4; int base : {Base_Arena, Base_AllianceHall, Base_HeroCamp}) {
        Json::Value& building = own["buildings"].append(Json::objectValue);
        building["id"] = 900 + x;
        building["base"] = base;
        building["x"] = std::exchange(x, x + 10);
        building["y"] = 4;
        building["level"] = 1;
    }
    own["towers"]["next"][1] = 1;
    own["towers"]["next"][0] = 4;  // the Forbidden Stairs are open
    for (int camp = 1; camp <= 5; ++camp) own["camps"][std::to_string(camp)]["protector"] = 1;
    // The record has been changed since the player entered; logging in again comes after the last
    // of these edits and before the alliance is joined.
    ASSERT_NO_FATAL_FAILURE(reconnect(game));
    RequestJoinConsortia(HearthAndHome, 0);
    const MSG_RESP_CONSORTIAMYSELF& alliance = *player->GetConsortiaMySelf();
    // Joining is answered later, so the game runs until the membership and the state of the
    // alliance's boss have both arrived.
    ASSERT_TRUE(game.runUntil([&] { return alliance.IsIn() && alliance.boss.state; }));
    come();
}

// The device forgets unsaved line-ups with each login.
void AtHome::come() {
    const Json::Value& heroes = game.player()["heroes"];
    UserLocalData::s_pInstance->GetHeroIds(ULD_BOSS_HERO) = {heroes[0]["id"].asInt()};
    setTeams(heroes);
    game.run(1);
    closeAll();
}

// For the city this merely notes the home and moves nobody: the player must already be there, as
// he is after a login.
void AtHome::goTo(E_Home where) {
    home = where;
    if (where == City) return;
    ConsortiaPlayer* domain = GetConsortiaPlayer();
    domain->GoToDomain(domain->GetConsortiaMySelf());
    ASSERT_TRUE(soon([=] { return domain->IsLoaded(); }));
    game.run(1);
}

// Runs at most 3000 steps of 0.1, that is 300 in game time. The condition is asked once more at
// the end, so it must bear being called repeatedly.
bool AtHome::soon(const std::function<bool()>& condition) {
    constexpr int Most = 3000;
    for (int i = 0; i < Most && !condition(); ++i) game.run(0.1f);
    return condition();
}

void AtHome::waitUntil(int second) {
    constexpr i64 Hour = 3600, Lasts = 300;
    // Seconds since the wanted moment last came round. At 600 past the hour, wanting 500 gives
    // 100, which is within Lasts, and the clock stays. Wanting 1200 gives 3000, so later grows by
    // 600. Adding Hour first keeps the remainder from going negative.
    const i64 passed = (Hour + game.server->now() % Hour - second) % Hour;
    if (passed > Lasts) later += Hour - passed;
    game.run(1);
}

void AtHome::pass(int seconds) {
    // The server's clock advances second by second with one short frame between, so the game meets
    // each second instead of one jump, at a thirtieth of the running time.
    for (int i = 0; i < seconds; ++i) {
        ++later;
        game.run(1 / 30.f);
    }
    game.run(1);
}

// ---- in

void AtHome::openMode(int function) {
    // Indexed by the entrance type's ID less one, so the order here must follow those IDs, which
    // start at 1.
    constexpr BattleEntraceTab Tabs[] = {EntraceTab_Battles, EntraceTab_Duels, EntraceTab_Together, EntraceTab_Seasons,
                                         EntraceTab_Alliance};
    BattleEntraceFrame* hall = BattleEntraceFrame::m_pThis;
    for (const auto& type : StaticDB::GetBattleEntraces())
        for (const T_EntraceInfo& card : type->cards)
            if (std::ranges::count(card.Function, function)) hall->Show(Tabs[type->ID - 1], false);
    game.run(1);
    D_Control* card = hall->TouchActivity(function);
    ASSERT_TRUE(card) << "the hall doesn't offer it";
    game.run(0.2f);
    game.tap(card);
    game.run(0.5f);
    ASSERT_TRUE(hall->GetEnterButton());
    game.tap(hall->GetEnterButton());
    game.run(3);
    // Still being on the main screen, or having the hall on top, means that the button was
    // refused.
    ASSERT_FALSE(isOnMain(home) || game.screens().back() == "BattleEntraceFrame") << "it can't be entered";
}

WayIn fight(WayIn way, Touches touches, E_Game_State state) {
    // Captures by value, since the returned function is kept in a stop and outlives the arguments.
    return [=](AtHome& at) {
        ASSERT_NO_FATAL_FAILURE(way(at));
        for (const auto& [screen, button] : touches) {
            if (!at.isShown(screen)) continue;  // a line-up that was chosen before isn't asked for again
            ASSERT_NO_FATAL_FAILURE(at.tap(screen, button)) << button;
        }
        at.arrive(state);
    };
}

// ---- out

void AtHome::closeAll() {
    constexpr int Most = 8;
    // ExitFrame ends the loop too, as the back key can bring it up. Running out of tries reports
    // nothing here; expectHome finds it afterwards.
    for (int i = 0; i < Most && !isOnMain(City) && !isOnMain(Domain) && !isShown("ExitFrame"); ++i) {
        expectNothingLeftOver();
        ASSERT_NO_FATAL_FAILURE(closeTop());
        game.run(2);
        if (game.screens().back() != "BattleEntraceFrame") continue;
        const auto* tabs = static_cast<D_ListBox*>(game.control("BattleEntraceFrame", "#ListBoxTabs"));
        // Checked in both directions: one tab in the Domain, and some other number elsewhere.
        EXPECT_EQ(tabs->Count() == 1, Game::state() == State_AllianceDomain) << "the hall of the other home";
    }
}

// The back key closes screens only in the city and in the dispute.
void AtHome::closeTop() {
    if (ChatFrame::m_pThis->IsQuickMode()) return ChatFrame::m_pThis->DoExpand(false);
    if (Game::state() == State_HomeCity || Game::state() == State_TerritorialDispute) return pressBack();
    FrameManager* screens = FrameManager::m_pThis;
    BaseFrame* top = screens->GetTopFrame(screens->GetTopFrame() == ChatFrame::m_pThis.existing());
    ASSERT_TRUE(top) << shown();
    // Screens name their exits differently, so the names are tried in this order and the first
    // visible control is tapped. A screen whose exit has another name ends in the failure below.
    for (const char* close : {"FormBaseMain.ButtonClose", "#CloseImg", "#ButtonClose", "#BtnClose", "#Close", "HomeBtn",
                              "HomeCanvas", "BackImg", "ExitBtn"})
        if (D_Control* button = top->GetControl(close); button && button->IsVisibleEx()) return game.tap(button);
    FAIL() << "no button leads out: " << shown();
}

// Once the player is home, no battle's screen is seen any more, and no main screen beside a full screen.
void AtHome::expectNothingLeftOver() {
    const auto isHome = [](const auto& home) { return home.state == Game::state(); };
    if (std::ranges::none_of(Homes, isHome)) return;
    std::string full;
    for (const std::string& name : game.screens()) {
        BaseFrame* screen = Screens::Existing(name);
        EXPECT_FALSE(dynamic_cast<BattleCourseFrame*>(screen)) << shown();
        if (name != "ChatFrame" && name != "InterludeFrame" && !screen->IsForm() && !screen->IsPopFrame())
            full += name + " ";
    }
    // Each name was added with a space behind it, so spaces count screens: "GameFrame
    // BattleEntraceFrame " has two and fails.
    EXPECT_LE(std::ranges::count(full, ' '), 1) << full;
}

bool AtHome::isOnMain(E_Home where) {
    std::vector<std::string> shown = game.screens();
    // The chat may accompany a main screen. Apart from it the list must match exactly, so one more
    // open screen means that the player isn't there yet.
    std::erase(shown, "ChatFrame");
    return Game::state() == Homes[where].state && !ChatFrame::m_pThis->IsQuickMode() &&
           shown == std::vector<std::string>{Homes[where].screen};
}

std::string AtHome::shown() {
    std::string all = "state " + std::to_string(Game::state());
    for (const std::string& screen : game.screens()) all += ", " + screen;
    return all;
}

void AtHome::expectHome(E_Home where) {
    ASSERT_TRUE(isOnMain(where)) << shown();
    SceneManager* scenes = SceneManager::GetInstance();
    const engine::Node* map = where == City ? scenes->GetSelfScene()->GetMapLayer()
                                            : scenes->GetConsortiaScene(ConsortiaScene::Map)->GetMapLayer();
    ASSERT_TRUE(map && map->getParent() && map->isVisible()) << "no map";
    EXPECT_TRUE(isShown("ChatFrame"));
    // Also demands that the Domain is unloaded once the player stands in the city.
    EXPECT_EQ(GetConsortiaPlayer()->IsLoaded(), where == Domain);
}

void AtHome::visit(const Stop& stop, E_WayOut out) {
    constexpr const char* Ways[] = {"", ", left as the line broke"};
    SCOPED_TRACE(std::string(stop.name) + Ways[out]);
    ASSERT_NO_FATAL_FAILURE(stop.enter(*this)) << shown();
    for (auto [screen, button] : out == ByButton ? stop.leave : Touches{}) {
        ASSERT_TRUE(soon([&] { return isShown(screen) && game.control(screen, button)->IsVisibleEx(); }))
            << screen << " " << button << "; " << shown();
        ASSERT_NO_FATAL_FAILURE(tap(screen, button));
        game.run(2);
    }
    if (out == ByLostLine) reconnect(game);
    out == ByLostLine ? come() : closeAll();
    // A new login lands in the city, whatever the home was. A tour of the Domain is then checked
    // there and led back, so that the next stop starts from the right home.
    const bool movesOn = home == Domain && (stop.leadsToCity || out == ByLostLine);
    ASSERT_NO_FATAL_FAILURE(expectHome(movesOn ? City : home));
    if (movesOn) goTo(Domain);
}

bool AtHome::leadsBack(const Stop& stop, E_WayOut out) {
    // A failed assertion merely returns from visit, so the count of results tells whether
    // something went wrong, including expectations that didn't stop it. After a failure a fresh
    // login lets the remaining stops still be tried.
    const int before = failures();
    visit(stop, out);
    if (failures() == before) return true;
    sample::SlowLine::seconds = 0;  // the stop may have failed while answers were slow
    logInAgain(game);
    come();
    goTo(home);
    return false;
}

void AtHome::expectWayOut() {
    if (home == Domain) {
        tap("CD_MainFrame", "HomeBtn");
        game.run(2);
        // The tip may open on arrival and would count as a further screen in expectHome.
        if (EmergencyTip* tip = EmergencyTip::m_pThis.Shown()) tip->Close(false);
        game.run(1);
        ASSERT_NO_FATAL_FAILURE(expectHome(City));
    }
    pressBack();
    EXPECT_TRUE(isShown("ExitFrame")) << "the key asks whether to leave the game";
}

// ---- the tours

namespace {

using From = std::pair<E_Home, const Tour*>;
struct WaysBack : AtHome, testing::WithParamInterface<From> {};

// Gives names such as "TowersFromCity". GoogleTest needs them unique and made of plain letters and
// digits, which therefore holds for the names of tours too.
std::string nameOf(const testing::TestParamInfo<From>& info) {
    return std::string(info.param.second->name) + "From" + Homes[info.param.first].name;
}

}  // namespace

TEST_P(WaysBack, LeadToTheHomeThatHeLeft) {
    const auto& [from, tour] = GetParam();
    ASSERT_NO_FATAL_FAILURE(goTo(from));
    for (const Stop& stop : tour->stops)
        if (leadsBack(stop, ByButton)) leadsBack(stop, ByButton);  // the second visit meets what the first one left
    // Needs a tour with at least one stop.
    leadsBack(tour->stops.back(), ByLostLine);
    expectWayOut();
}
// GoogleTest evaluates the list when it is initialised in main, after the global tours have
// entered themselves.
INSTANTIATE_TEST_SUITE_P(All, WaysBack, testing::ValuesIn(Tour::All()), nameOf);
