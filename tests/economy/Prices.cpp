// Prices: the server takes what the game shows.
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Payment/PayInfo.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "sample/server/Table.h"
#include "tests/economy/Habits.h"
#include "tests/support/Game.h"

using sample::Filled;
using sample::Message;

namespace {

// Id is the number of the building under test, far from the numbers 1, 6 and 7 of the others.
constexpr int Rich = 1'000'000, Id = 900;

// There are two states here: kept() is the server's, and player is the game's, from which the
// shown prices come. A test that changes money on one side has to change it on the other too if
// the price depends on it.
struct ServerPrices : testing::Test {
    void SetUp() override { game.enterCity(); }
    Json::Value& kept() { return game.server->player()->player(); }
    bool asks(const Message& request) { return ::asks(*game.server->player(), request); }

    // Enters a city in which everything is allowed, and which has this building in addition.
    Json::Value& own(int base, int level) {
        constexpr int CityCentre = 1, MoneyStorage = 6, CrystalStorage = 7;
        // All former buildings go, so no work from an earlier round keeps a builder busy.
        Json::Value& buildings = kept()["buildings"] = Json::Value(Json::arrayValue);
        const auto add = [&](int id, int base, int level) -> Json::Value& {
            Json::Value& building = buildings.append(Json::objectValue);
            building["id"] = id;
            building["base"] = base;
            building["level"] = level;
            // Zero means that nobody is working on the building.
            building["done"] = Json::Int64(0);
            return building;
        };
        // These three take the places 0 to 2, so the building under test is at place 3, where the
        // tests look for it.
        for (int other : {CityCentre, MoneyStorage, CrystalStorage}) add(other, other, 8);
        return add(Id, base, level);
    }
    // How much of a resource the request takes.
    int taken(const char* resource, const Message& request) {
        // The result is negative if the request gives something back.
        const int before = kept()[resource].asInt();
        EXPECT_TRUE(asks(request));
        return before - kept()[resource].asInt();
    }

    Game game;
    // Has to stay below game, because members are set up in the order of their declaration and the
    // player belongs to the running game.
    Player* player = my<Player>();
};

}  // namespace

TEST_F(ServerPrices, OfATowerThatBecomesAnother) {
    constexpr int Nest = 8, Spyglass = 9;
    own(Nest, 4);
    kept()["money"] = Rich;
    const Message change = Filled<MSG_REQUEST_CHANGEBUILDING>({.building = Id, .baseId = Spyglass});
    // The price is that of the new tower at the level of the old one, not that of the Nest.
    EXPECT_EQ(taken("money", change), StaticDB::GetBuildLvlInfo(Spyglass, 4)->Upgrade_Gold);
    EXPECT_FALSE(asks(change)) << "it is one already";
}

TEST_F(ServerPrices, OfAllLevelsOfAllBuildings) {
    for (sample::Row row : sample::table("Building")) {
        const int base = row->IntAttribute("Id");
        const T_BuildInfo* info = StaticDB::GetBuildInfo(u16(base));
        ASSERT_TRUE(info) << base;
        if (info->Type > BuildingType_Defence) continue;
        for (int level = 2; level <= info->LevelCount(); ++level) {
            SCOPED_TRACE(testing::Message() << "building " << base << ", level " << level);
            // The 1 at byte 20 agrees to pay with credit for what is missing.
            const Message upgrade = Message(1300, 24).set<i32>(8, base).set<i32>(12, Id).set<u32>(20, 1);
            // The game's player is rich while the price is read, and has nothing in the second
            // half, where the whole price is exchanged for credit.
            player->SetMoney(Rich);
            player->SetCrystal(Rich);
            const PayInfo price = player->GetPayInfoBuilding(u16(base), u8(level));
            const char* resource = price.type == Pay_Money ? "money" : "crystal";
            own(base, level - 1);
            kept()["money"] = kept()["crystal"] = kept()["credit"] = Rich;
            EXPECT_EQ(taken(resource, upgrade), price.amount);

            player->SetMoney(0);
            player->SetCrystal(0);
            // The first request has started the upgrade, so the building is set up afresh for the
            // second one.
            own(base, level - 1);
            kept()["money"] = kept()["crystal"] = 0;
            EXPECT_EQ(taken("credit", upgrade), player->GetPayInfoBuilding(u16(base), u8(level)).exchange);
        }
    }
}

TEST_F(ServerPrices, OfTimeBuildersAndChangesOfMind) {
    const i64 now = game.server->now();
    kept()["credit"] = kept()["money"] = kept()["crystal"] = Rich;
    // The values 300 and 301 lie next to each other to catch a step in the price between them.
    for (int seconds : {10, 300, 301, 900, 3600, 28'800, 36'000}) {
        own(2, 1)["done"] = Json::Int64(now + seconds);
        const int before = kept()["credit"].asInt();
        EXPECT_TRUE(asks(Filled<MSG_REQUEST_SPEEDBUILD>({.building = Id})));
        EXPECT_EQ(before - kept()["credit"].asInt(), player->TimeExchange(seconds)) << seconds;
        EXPECT_EQ(kept()["buildings"][3]["level"], 2);
    }
    for (int bought = 0; bought < 3; ++bought) {
        // The game is told the number of builders bought so far, because the price it shows
        // depends on it.
        player->SetBuildingQueueExtra(u8(bought));
        EXPECT_EQ(taken("credit", Message(1328, 8)), player->GetAddQueueCredit()) << bought;
    }
    EXPECT_FALSE(asks(Message(1328, 8))) << "there are no more builders";

    own(2, 1);
    const int price = taken("money", Message(1300, 24).set<i32>(8, 2).set<i32>(12, Id));
    // Half of the price comes back, rounded down: of 501 coins 250 are returned, which taken()
    // reports as -250.
    EXPECT_EQ(taken("money", Filled<MSG_REQUEST_CANCELBUILD>({.building = Id})), -price / 2);
    EXPECT_EQ(kept()["buildings"][3]["level"], 1);
}

TEST_F(ServerPrices, ABusyBuilderIsFreedForThePriceShown) {
    const i64 now = game.server->now();
    own(2, 1);
    kept()["credit"] = kept()["money"] = Rich;
    // Both builders are at work on the storages, and the one who needs 4000 seconds is done first.
    // His time is the one to be paid, not the 7000 of the other.
    kept()["buildings"][1]["done"] = Json::Int64(now + 4000);
    kept()["buildings"][2]["done"] = Json::Int64(now + 7000);
    const Message upgrade = Message(1300, 24).set<i32>(8, 2).set<i32>(12, Id);
    EXPECT_FALSE(asks(upgrade)) << "he wasn't asked whether he pays";
    EXPECT_EQ(taken("credit", Message(upgrade).set<u32>(20, 1)), player->TimeExchange(4000));
    EXPECT_EQ(kept()["buildings"][1]["done"], 0);

    own(2, 1);
    for (int busy : {1, 2}) kept()["buildings"][busy]["done"] = Json::Int64(now + 4000);
    player->SetMoney(0);
    const int credit = player->GetPayInfoBuilding(2, 2).exchange;  // pays for the missing coins, but not for a builder
    kept()["credit"] = credit;
    kept()["money"] = 0;
    // The answer isn't looked at; what counts is that a payment which falls short changes nothing,
    // neither the level nor the credit nor the money.
    asks(Message(upgrade).set<u32>(20, 1));
    EXPECT_EQ(kept()["buildings"][3]["level"], 1);
    EXPECT_EQ(kept()["credit"], credit);
    EXPECT_EQ(kept()["money"], 0);
}
