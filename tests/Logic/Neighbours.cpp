// Other players' cities are visited and attacked.
#include "sample/server/Neighbours.h"

#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_NewPlayer.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleNoticeFrame.h"
#include "Classes/UI/Battle/PlunderNewFrame.h"
#include "map/NormalMap.h"
#include "sample/server/Alliance.h"
#include "sample/server/Fights.h"
#include "sample/server/Stages.h"
#include "tests/Logic/Fight.h"
#include "tests/support/Heroes.h"

namespace {

// Both ends are real cities: the loop that collects them all runs up to and including Strongest,
// so 9001 to 9040 gives 40 of them. Weakest + 15, or 9016, serves as one in between.
constexpr i64 Weakest = 9001, Strongest = 9040;

// Two views of the same city are compared here. neighbour() returns a reference into the server's
// own data, so a test that writes to it changes the world directly, while other is what the game
// holds of its present opponent. Changes that the opponent should show have to be made before the
// visit or attack.
struct Neighbours : Fight {
    Json::Value& neighbour(i64 id) { return game.server->player(std::to_string(id)); }
    ChoosePlayer* other = GetChoosePlayer();
};

}  // namespace

TEST_F(Neighbours, AreStrongerOneByOneAndCanBeVisited) {
    i64 power = 0;
    // The order of the three matters, because each city must be stronger than the one before it;
    // the first only has to beat 0.
    for (i64 id : {Weakest, Weakest + 15, Strongest}) {
        SCOPED_TRACE(id);
        player->VisitPlayer(id, Entrance_None);
        ASSERT_TRUE(game.runUntil([&] { return other->GetUserId() == id; }));
        EXPECT_EQ(Game::state(), State_Visit);
        EXPECT_EQ(other->GetName(), neighbour(id)["name"].asString());
        EXPECT_EQ(other->GetBuildingCount(), int(neighbour(id)["buildings"].size()));
        EXPECT_EQ(other->GetHeroList().size(), neighbour(id)["heroes"].size());
        EXPECT_GT(other->GetBattlePower(), power);
        // A visit shows the buildings through other, but must put none of them on the defending
        // side of the battle processor, so the number converts to false only when it is 0.
        EXPECT_FALSE(SceneBattleProcessor::Instance()->GetBuildingNum(Camp_Defender, false)) << "nobody fights";
        power = other->GetBattlePower();
        // Goes back to the home city, so that every round begins where the first one did.
        GameLogic::m_pThis->SetGameState(State_HomeCity);
    }
}

TEST_F(Neighbours, WearTheirLooksAndBringTheirRelics) {
    constexpr int Centre = 1, Ice = 201;
    Json::Value& looks = neighbour(Weakest)["buildingSkins"];
    // Skin 201 has to be both owned, here at level 2, and worn by building base 1. The keys of
    // both tables are strings, but the worn skin itself is a number.
    looks["levels"][std::to_string(Ice)] = 2;
    looks["worn"][std::to_string(Centre)] = Ice;
    neighbour(Weakest)["holyRelics"]["1"]["level"] = 1;
    player->AttackPlayer(Weakest, Entrance_None, false);
    ASSERT_TRUE(game.enter(State_AttackCity));
    const T_BuildSkinLvlInfo* worn = other->GetBuildSkinBindInfo(Centre);
    ASSERT_TRUE(worn);
    EXPECT_EQ(worn->skin->SkinId, Ice);
    send(20);
    // The relic's bonus is looked up under the defender's user number: relic 1 at level 1 gives
    // his side 60 hp.
    EXPECT_EQ(SceneBattleProcessor::Instance()->operation.GetHolySpiritAttribute(Weakest).hp, 60);
}

// A copy of the city must have room for all of its buildings.
TEST_F(Neighbours, BuildNothingIntoEachOther) {
    for (i64 id : {Weakest, Weakest + 15, Strongest}) {
        // Holds each cell that a building of this city has claimed. It is made anew for each city,
        // as different cities may use the same cells.
        std::set<std::pair<int, int>> taken;
        for (const Json::Value& building : neighbour(id)["buildings"]) {
            const T_BuildInfo* info = StaticDB::GetBuildInfo(building["base"].asInt());
            const int border = info->Lattice2, x = building["x"].asInt(), y = building["y"].asInt();
            // The square covers the building and a border on all four sides. With Lattice1 = 3 and
            // Lattice2 = 1 the offsets run from -1 to 3, which makes 5 by 5 cells. emplace reports
            // false for a cell that is in the set already, so even two borders may not overlap.
            for (int dx = -border; dx < info->Lattice1 + border; ++dx)
                for (int dy = -border; dy < info->Lattice1 + border; ++dy)
                    EXPECT_TRUE(taken.emplace(x + dx, y + dy).second)
                        << info->Id << " of " << id << " at " << x << ", " << y;
        }
    }
}

// A house whose cells are taken stands across the others, and troops can land on its roof.
TEST_F(Neighbours, AndStagesHaveRoomForEachOfTheirBuildings) {
    constexpr int Battleground = 5;
    std::vector<Json::Value> cities;
    for (i64 id = Weakest; id <= Strongest; ++id) cities.push_back(neighbour(id));
    for (sample::Row chapter : sample::table("Dungen"))
        for (sample::Row stage : chapter) {
            // The reference is used up before the next emplace_back, which may move the whole
            // vector. The entries that are sent must be as many as the buildings the city has.
            const Json::Value& city = cities.emplace_back(sample::cityOf(stage));
            EXPECT_EQ(sample::buildingEntries(city).size(), city["buildings"].size()) << "some are told to nobody";
        }
    // The neighbours alone make 40, so more than 40 stages must have been read as well. With an
    // empty table the loop below would pass without having looked at a single stage.
    ASSERT_GT(cities.size(), 80u);
    for (const Json::Value& city : cities) {
        // The trace is the city's place in the vector: 0 to 39 are the neighbours in the order of
        // their numbers, and the stages follow from 40 on.
        SCOPED_TRACE(&city - cities.data());
        // The opponent is left and the battle scene set up again for every city, and the map is
        // fetched from that new scene. Buildings of the city before would otherwise stand in the
        // way of this one.
        LeaveOpponent(other);
        NormalMap* map = SceneManager::GetInstance()->InitBattleScene(Battleground)->GetMapLayer();
        for (const Json::Value& entry : city["buildings"]) {
            const int x = entry["x"].asInt(), y = entry["y"].asInt(), base = entry["base"].asInt();
            const Building* building =
                PlaceBuilding(other, base, entry["id"].asInt(), entry["level"].asInt(), u16(x), u16(y), 0);
            // The map is asked right after the placing: the node at the building's own cell must
            // point to this very building, not merely to some building.
            const INode* node = map->GetNodeByCell(0, x, y);
            EXPECT_TRUE(building && node && node->GetData() == building) << base << " at " << x << ", " << y;
        }
    }
}

TEST_F(Neighbours, OfAnOlderWorldLayTheirCitiesOutAnew) {
    Json::Value& old = neighbour(Weakest);
    // This is a copy, whereas old refers to the living world. It keeps the layout as it was before
    // the next lines spoil it.
    const Json::Value city = old["buildings"];
    // The third building gets the x of the second, so the layout differs from the proper one.
    // Without the plan the city looks like one from an older world, which makes neighbours() lay
    // it out again.
    old["buildings"][2]["x"] = old["buildings"][1]["x"];
    old["money"] = 77;
    old.removeMember("plan");
    sample::neighbours(*game.server);
    EXPECT_EQ(old["buildings"], city);
    // Only the buildings are renewed. What the city had gained or lost since, here its 77 money,
    // must survive.
    EXPECT_EQ(old["money"], 77);
}

TEST_F(Neighbours, HaveTheirStoresFullAgainTheNextDay) {
    const int money = neighbour(Weakest)["money"].asInt();
    // The stores are emptied and neighbours() runs twice: on the same day it must leave them at 0,
    // and only after the clock has moved on by a day does it fill them to the old amount.
    neighbour(Weakest)["money"] = 0;
    sample::neighbours(*game.server);
    EXPECT_EQ(neighbour(Weakest)["money"], 0);
    // The old clock is copied into the new one, which adds 86,400 seconds to it. If the new one
    // captured a reference instead, it would call itself without end.
    game.server->now = [now = game.server->now] { return now() + 86'400; };
    sample::neighbours(*game.server);
    EXPECT_EQ(neighbour(Weakest)["money"], money);
}

// The search for a player's key must not leave one with them: nobody befriends who seems to be played.
TEST_F(Neighbours, StayNeighboursWhoeverBindsHisAccount) {
    sample::sitePages().at("/public/GuestBind3rdByKey")(*game.server, "/?access_key=unknown&3rd_access_key=other");
    // isMember is asked because reading a missing member with [] on a changeable Json::Value would
    // create it as null, the very trace that must not be left.
    EXPECT_FALSE(neighbour(Strongest).isMember("key"));
    neighbour(Strongest)["key"] = Json::Value();  // as in older worlds
    // A key that is present but null must count as none, or the neighbour would seem to be played
    // in a world that has such entries.
    EXPECT_FALSE(sample::isPlayed(*game.server, std::to_string(Strongest)));
}

TEST_F(Neighbours, AreRobbedOfAShareAndLeftInPeaceThen) {
    // A visit to oneself goes first and must not keep the attack that follows from starting.
    player->VisitPlayer(player->GetUserId(), Entrance_None);
    player->AttackPlayer(Weakest, Entrance_None, false);
    player->AttackPlayer(Strongest, Entrance_None, false);  // the second attack is ignored: one at a time
    ASSERT_TRUE(game.enter(State_AttackCity));
    EXPECT_EQ(other->GetUserId(), Weakest);
    EXPECT_GT(SceneBattleProcessor::Instance()->GetBuildingNum(Camp_Defender, false), 5);

    // Both sums are taken before the fight, the victim's from the server and the player's from the
    // game, so that the two sides can be compared after it.
    const int theirs = neighbour(Weakest)["money"].asInt(), own = player->GetMoney();
    send(80);
    fight();
    player->FinishAttack(0);
    // The money may be compared only when the result has arrived, since the fight is settled by an
    // answer to FinishAttack.
    ASSERT_TRUE(game.runUntil([&] { return player->GetFinishedBattle()->result; }));
    const int robbed = theirs - neighbour(Weakest)["money"].asInt();
    EXPECT_GT(robbed, 0);
    // At most a quarter may go: of 1000 the victim keeps at least 750.
    EXPECT_LE(robbed, theirs / 4);
    // The bonus depends on the level of the player's own city centre and comes on top, without
    // costing the victim more. With 100 robbed and a PlunderUp of 20 the player gains 120. The
    // division drops fractions.
    const int bonus = StaticDB::GetNewPlayerAdditionInfoByCenterCityLevel(player->GetCityCenter()->level)->PlunderUp;
    EXPECT_EQ(player->GetMoney(), own + robbed + robbed * bonus / 100);

    GameLogic::m_pThis->SetGameState(State_HomeCity);
    player->AttackPlayer(Weakest, Entrance_None, false);
    // There is no state to wait for, as the attack is to be refused. Half a second gives the
    // refusal time to come, and the game must still be at home then.
    game.run(0.5f);
    EXPECT_EQ(Game::state(), State_HomeCity) << "he is protected now";
}

TEST_F(Neighbours, AndOthersMayNotRobBeginnersWhoRobNobody) {
    constexpr int Centre = 1;
    Json::Value& beginner = neighbour(Weakest);
    beginner["key"] = "somebody's";  // a person plays there
    // The centre's level is set low, so that the city counts as a beginner's; its key alone would
    // not make it one.
    for (Json::Value& building : beginner["buildings"])
        if (building["base"] == Centre) building["level"] = 2;
    // Looks at the server's record and not at the game's state: a fight is noted for the player as
    // soon as the attack is granted. The first, refused attempt must leave nothing there, or the
    // second would prove nothing.
    const auto canRob = [this] {
        player->AttackPlayer(Weakest, Entrance_None, false);
        game.run(0.5f);
        return !game.player()["fight"].isNull();
    };
    EXPECT_FALSE(canRob());
    // One robbery in the diary is the only thing that changes between the two attempts, so it
    // alone must end the protection.
    beginner["diary"]["city.robbed"] = 1;
    EXPECT_TRUE(canRob());
}

// The game's screen lets nobody land there. A changed one may.
TEST_F(Neighbours, LoseNothingToTroopsThatLandBesideTheirHall) {
    game.battles.reset();  // the referee lets nobody land there
    player->AttackPlayer(Weakest, Entrance_None, false);
    ASSERT_TRUE(game.enter(State_AttackCity));
    const int money = neighbour(Weakest)["money"].asInt();
    // The troops are sent to the hall's own cell. landing has to be set before send(), which uses
    // it.
    landing = {i16(other->GetCityCenter()->x), i16(other->GetCityCenter()->y)};
    send(80);
    fight();
    // Makes sure that the unchanged money below is a decision of the server. If it had never heard
    // of the soldiers, the test would pass for the wrong reason.
    ASSERT_GT(game.player()["fight"]["soldiers"]["1"].asInt(), 0) << "the server has heard of them";
    player->FinishAttack(0);
    // The server drops its record of the fight once it has settled it, and only then is the
    // neighbour's money final.
    ASSERT_TRUE(game.runUntil([this] { return game.player()["fight"].isNull(); }));
    EXPECT_EQ(neighbour(Weakest)["money"], money);
}

// The server hears only at the end who fell. A hero whom the game shows ready must be able to fight again at once.
TEST_F(Neighbours, KeepNoHeroLongerThanTheGameShows) {
    player->AttackPlayer(Strongest, Entrance_None, false);
    ASSERT_TRUE(game.enter(State_AttackCity));
    ASSERT_TRUE(player->CheckBattle());
    BattleFrame::m_pThis->SetStatus(BattleStatus_Fight);
    const BattleScene* scene = SceneManager::GetInstance()->GetBattleScene();
    constexpr int Size = 72, MidX = 30, MidY = 40;
    // Starts at the greatest int, so that the first free cell is taken whatever its distance.
    int nearest = INT32_MAX;
    // One counter goes through all 72 * 72 cells: cell 2910 is x = 30 and y = 40. The distance is
    // the greater of the two differences, so (33, 35) is 5 away from (30, 40). Cells with a value
    // other than 0 are passed over, and of equally near ones the first is kept.
    for (int cell = 0; cell < Size * Size; ++cell) {  // as close to the defenders as one may land
        const int x = cell % Size, y = cell / Size, away = std::max(std::abs(x - MidX), std::abs(y - MidY));
        if (!scene->GetCellValue(x, y) && away < nearest) nearest = away, landing = {i16(x), i16(y)};
    }
    sendHeroes(1);
    // A hero with some reviveTime left is away. The test waits first until one is, then until none
    // is, so the battle ends only after the game shows the fallen hero ready again.
    const auto isAnyAway = [this] {
        return std::ranges::any_of(player->GetHeroList(), [](const auto& hero) { return hero.second->reviveTime > 0; });
    };
    ASSERT_TRUE(game.runUntil(isAnyAway));
    ASSERT_TRUE(game.runUntil([=] { return !isAnyAway(); }));
    player->FinishAttack(0);
    ASSERT_TRUE(game.runUntil([this] { return game.player()["fight"].isNull(); }));
    i64 last = 0;
    // The latest ready time of all heroes decides. Above 0 it proves that a fall was noted, and
    // not later than the server's now it means that no hero is still held back. The type is
    // spelled out because std::max needs both arguments alike.
    for (const Json::Value& hero : game.player()["heroes"]) last = std::max<i64>(last, hero["ready"].asInt64());
    EXPECT_GT(last, 0) << "the referee has seen the fall";
    EXPECT_LE(last, game.server->now());
}

TEST_F(Neighbours, AreFoundByASearchThatCostsWhatTheGameSays) {
    // The price is read beforehand, from the same function of the search window that tells it to
    // the player.
    const int money = player->GetMoney(), price = PlunderNewFrame::GetSearchPrice();
    // -1 names no player and asks for a search instead.
    player->AttackPlayer(-1, Entrance_None, false);
    ASSERT_TRUE(game.enter(State_AttackCity));
    EXPECT_EQ(player->GetMoney(), money - price);
    EXPECT_GT(other->GetHonorPoint(), 0) << "a victory brings some";
}

TEST_F(Neighbours, WhoAreFriendsLeaveTheSearchToOthers) {
    const auto search = [this] {
        // Forgets what was searched before, so that both searches start alike and only the new
        // friend can make the second one end elsewhere.
        game.player()["searched"] = "";
        player->AttackPlayer(-1, Entrance_None, false);
        EXPECT_TRUE(game.enter(State_AttackCity));
        GameLogic::m_pThis->SetGameState(State_HomeCity);
        return std::to_string(other->GetUserId());
    };
    const std::string nearest = search();
    // The friend's number as a key is enough; the entry itself may be empty.
    game.player()["friends"][nearest] = Json::objectValue;
    EXPECT_NE(search(), nearest);
}

// Their towers count the heroes posted there, and a great hero his helpers.
TEST_F(Neighbours, ArmTheirTowersAgainstAttackersToo) {
    constexpr int Great = 61, Helper = 2;
    Json::Value& city = neighbour(Strongest);
    // Finds the first building of the defence type. The iterator points into the server's city, so
    // binding a hero through it changes what the attacker is going to load.
    const auto tower = std::ranges::find_if(city["buildings"], [](const Json::Value& building) {
        return StaticDB::GetBuildInfo(building["base"].asInt())->Type == BuildingType_Defence;
    });
    (*tower)["bound"].append(1);
    Json::Value& host = addHero(city, Great, 1000);
    host["helpers"].append(Helper);
    player->AttackPlayer(Strongest, Entrance_None, false);
    ASSERT_TRUE(game.enter(State_AttackCity));
    EXPECT_FALSE(other->GetBuildingBindHeroLevels((*tower)["id"].asInt()).empty());
    // Pointers are compared: the great hero's only helper must be the same object that the
    // opponent keeps as hero 2, not a copy of him.
    EXPECT_EQ(other->GetHeroById(host["id"].asInt())->stationed, std::vector{other->GetHeroById(Helper)});
}

// A player who was attacked while away is told once.
TEST(Attacks, AreToldToWhoeverComesHome) {
    Game game;
    // The attack is noted before the player enters the city, because the news has to be waiting
    // for him when he comes home.
    Json::Value& attack = game.player()["attacks"].append(Json::objectValue);
    attack["user"] = "9007";
    attack["power"] = 321;
    attack["time"] = Json::Int64(game.server->now() - 7200);
    const auto isTold = [&] { return std::ranges::count(game.screens(), "BattleNoticeFrame") > 0; };
    game.enterCity();
    ASSERT_TRUE(game.runUntil(isTold));
    // Gives the window time to fill its list before the texts are read from the first cell.
    game.run(0.6f);
    const std::string cell = "CanvasMain.CanvasTop.InfoCanvs.NoticedListBox[0].CanvasCell1.ItemCanvas.";
    EXPECT_EQ(game.text("BattleNoticeFrame", cell + "NameLabel"), game.server->player("9007")["name"].asString());
    EXPECT_EQ(game.text("BattleNoticeFrame", cell + "PowerCanvas.LabelNum"), "321");
    BattleNoticeFrame::m_pThis->Close(false);
    // Asks for news once more after the window was closed. It must stay closed, and the server's
    // list must be empty, so that the next login doesn't tell the same again.
    my<Player_Notify>()->CheckNotify();
    EXPECT_FALSE(isTold());
    EXPECT_TRUE(game.player()["attacks"].empty());
}

TEST_F(Neighbours, AreLeftForOthersAtAnyMoment) {
    const SceneBattleProcessor& battle = *SceneBattleProcessor::Instance();
    // The 14 rounds let 0 to 39 frames of 0.02 seconds pass before the second attack. The targets
    // move towards each other, from 9040 down and from 9001 up, and pass without meeting: with 18
    // steps they are 9022 and 9019, with 21 they are 9019 and 9022.
    for (int steps = 0; steps < 40; steps += 3) {  // breaks off at each step, from the first request into the battle
        const i64 next = Weakest + steps;
        player->AttackPlayer(Strongest - steps, Entrance_None, false);
        for (int step = 0; step < steps; ++step) game.run(0.02f);
        player->AttackPlayer(next, Entrance_None, false);
        game.run(1);
        ASSERT_TRUE(game.enter(State_AttackCity));
        game.run(1);
        // Either attack may have won, depending on how far the first one had come, so the city to
        // compare with is that of the opponent who is there now.
        const Json::Value& city = neighbour(other->GetUserId());
        // A building without a hero has no such member or a 0; JsonCpp reads a missing one as 0
        // too.
        const auto isManned = [](const Json::Value& building) { return building["hero"].asInt() > 0; };
        // Heroes left over from the attack that was broken off would make this number too high,
        // and missing ones too low.
        EXPECT_EQ(ssize(battle.region.GetHeroList()), std::ranges::count_if(city["buildings"], isManned)) << steps;
        EXPECT_GT(battle.GetBuildingNum(Camp_Defender, false), 5) << steps;
        GameLogic::m_pThis->SetGameState(State_HomeCity);
        game.run(1);
    }
}

// The attacked city was half loaded when the line broke. Its defenders don't show up in the player's own city.
TEST_F(Neighbours, WhoseAttackWasBrokenOffDefendNobodyElse) {
    // Refers to the living list, so the loop below can stop at the first defender who is loaded,
    // while the game still shows the home city.
    const ObjectList& defenders = SceneBattleProcessor::Instance()->region.GetHeroList();
    player->AttackPlayer(Strongest, Entrance_None, false);
    while (defenders.empty() && Game::state() == State_HomeCity) game.step(0.001f);
    ASSERT_FALSE(defenders.empty());
    game.server->disconnect();
    player->CreateDefensiveBattle(Player_ModeBattles::Defence_Monsters);
    game.run(1);
    const auto isPosted = [](const auto& entry) { return entry.second->GetHeroSiteID() > 0; };
    // Only the player's own heroes who are posted at a site may defend him, so the list can't be
    // longer than their number.
    EXPECT_LE(ssize(defenders), std::ranges::count_if(player->GetHeroList(), isPosted));
}

TEST_F(Neighbours, RobHimBeforeHisEyes) {
    const int money = player->GetMoney();
    // Acts on the server as the neighbour, while the player sits in his city and has asked for
    // nothing.
    game.server->with(std::to_string(Weakest), [&](sample::Client& robber) {
        sample::Message result(1020, 724);
        // The outcome is handed to the settler directly, without a battle. Its id names the
        // victim, and here that is the player himself.
        const sample::Outcome outcome{.id = int(player->GetUserId()), .stars = 1, .money = 50};
        sample::settlers().at("city")(robber, outcome, result);
    });
    // The loss must reach the game on its own, as a message that the server sends without being
    // asked.
    game.run(0.5f);
    EXPECT_EQ(player->GetMoney(), money - 50);
    EXPECT_GT(player->GetProtectEndTime(), 0u) << "he is asked before he loses it";
}
