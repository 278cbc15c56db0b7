// The smithy's chests hold what their chances say, and the forge takes what its pages show.
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/DBC/StaticDB_SmithyTask.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "sample/server/Table.h"
#include "tests/economy/Habits.h"
#include "tests/support/Game.h"

using sample::Filled;
using sample::Message;

namespace {

// Works at the sample server's smithy with a player whose record is set up by hand. The chests are
// opened thousands of times and their contents compared with the weights of the pools, while
// stars, refining and casting are compared with the tables that give their chances and costs. The
// tests lay out equipment and materials, send an order, then look at what is left in the same
// record. The fixture keeps the purse at a known sum, so that each cost can be read alone.
constexpr int Plenty = 50'000'000;
enum E_Draw : u8 { SilverFree = 1, SilverKeys = 2, GoldFree = 3, GoldKeys = 4 };
Message draw(E_Draw kind, u8 count) { return Filled<MSG_REQUEST_CREATEEQUIPMENT>({.kind = kind, .count = count}); }

struct Smith : testing::Test {
    void SetUp() override {
        game.enterCity();
        kept()["money"] = kept()["crystal"] = Plenty;
    }
    Json::Value& kept() { return game.server->player()->player(); }
    Json::Value& items() { return kept()["items"]; }
    bool asks(const Message& request) { return ::asks(*game.server->player(), request); }
    // Replaces all equipment by a single unrefined piece with the id 1, so whatever else a test
    // needs must be added after this call. The reference points into the record and is of no use
    // once the equipment is replaced again.
    Json::Value& own(int base) {
        kept()["equipment"] = Json::Value(Json::objectValue);
        kept()["equipment"]["1"]["base"] = base;
        kept()["equipment"]["1"]["refine"] = 0;
        return kept()["equipment"]["1"];
    }
    void hold(const ItemInfo& item) { items()[std::to_string(item.id)] = item.count; }
    int held(const ItemInfo& item) { return items()[std::to_string(item.id)].asInt(); }
    // Reads and refills in one step: it returns what is missing from the full sum and puts the
    // full sum back, so the next call counts only what was spent since.
    int spent(const char* resource) { return Plenty - std::exchange(kept()[resource], Json::Value(Plenty)).asInt(); }
    Game game;
};

}  // namespace

// The golden chest is tried only if the silver one was refused, so one call opens one chest at
// most.
HABIT(chests) { return asks(client, draw(SilverFree, 1)) || asks(client, draw(GoldFree, 1)); }

TEST_F(Smith, FillsHisChestsAsTheChancesSay) {
    constexpr int Tens = 6000;
    // There are 60,000 single draws, so each counts for 1/600 of a percent.
    constexpr double Percent = 100.0 / (10 * Tens), Tolerance = 1;
    for (const bool gold : {false, true}) {
        const std::string key = gold ? "3322" : "3321";
        sample::Client asking = *game.server->player();  // a copy, whose answers the game doesn't get
        std::map<std::pair<int, int>, double> came;
        items() = Json::Value(Json::objectValue);
        for (int i = 0; i < Tens; ++i) {
            // Equipment is thrown away after each ten, so that the bag can't fill up and each
            // piece is counted once.
            kept()["equipment"] = Json::Value(Json::objectValue);
            items()[key] = 10;
            sample::answers().at(6332)(asking, draw(gold ? GoldKeys : SilverKeys, 10));
            for (const Json::Value& piece : kept()["equipment"]) ++came[{GoodsKind::Equipment, piece["base"].asInt()}];
            // The ten keys have been used by now. If their entry is still there with 0, it adds
            // nothing.
            for (const std::string& item : items().getMemberNames())
                came[{5, std::stoi(item)}] += items()[item].asInt();
            items() = Json::Value(Json::objectValue);
        }
        for (i32 type : gold ? StaticDB::GetGoldEquipList() : StaticDB::GetSilverEquipList()) {
            const T_HolyBonusPool* pool = StaticDB::GetHeroHolyBonusPools(u16(type));
            ASSERT_TRUE(pool);
            // Items are counted singly, so they are divided by the size of a portion, or by 1
            // where none is given. If 30,000 came in portions of 5, that is 50 percent by number
            // and 10 by draw, as a weight of 3000 among 3 rewards demands.
            for (const auto& [id, reward] : pool->rewards)
                EXPECT_NEAR((came[{reward.RewardType, id}] * Percent / std::max<int>(reward.most, 1)),
                            pool->RuleWeight / 100.0 / double(pool->rewards.size()), Tolerance)
                    << id;
        }
    }
}

TEST_F(Smith, SendsWhatAFullBagCannotTake) {
    // Each kind of item is at its largest stack, so no item that is drawn has room.
    for (const auto& [id, row] : StaticDB::GetItemDBInfos()) items()[std::to_string(id)] = row.StackNum;
    kept()["equipment"] = Json::Value(Json::objectValue);
    kept()["letters"] = Json::Value(Json::arrayValue);
    ASSERT_TRUE(asks(draw(SilverKeys, 10)));
    // Each of the ten draws ends either as a piece of equipment or as a letter, and none may get
    // lost or come twice.
    EXPECT_EQ(kept()["equipment"].size() + kept()["letters"].size(), 10u);
}

TEST_F(Smith, LightsStarsAsOftenAsThePageSays) {
    constexpr int Tries = 3000, Purple = 1004, Blue = 2003;
    const T_EquipBaseStar& star = *StaticDB::GetEquipBaseStar(4, 1);
    sample::Client asking = *game.server->player();
    int lit = 0;
    for (int i = 0; i < Tries; ++i) {
        // Each try starts from a fresh piece without stars. The blue piece has to be laid out
        // again after it, because own() removes all other equipment.
        own(Purple)["exp"] = 100'000;
        kept()["equipment"]["2"]["base"] = Blue;
        kept()["crystal"] = Plenty;
        sample::answers().at(6307)(asking, Filled<MSG_REQUEST_EQUIPMENTSTARUP>({.piece = 1, .material = {2, 1, 1}}));
        // The crystal is due whether the star lights or not.
        EXPECT_EQ(spent("crystal"), int(star.MagicConsume.amount));
        lit += kept()["equipment"]["1"]["stars"].asInt();
    }
    // A try lights one star or none, so 1500 of 3000 would be 50 percent. Chance alone makes a
    // standard deviation of 0.9 points at most, well within the 4 allowed.
    EXPECT_NEAR(lit * 100.0 / Tries, star.QualityChance.at(3), 4);
}

TEST_F(Smith, TakesWhatRefiningAndCastingShow) {
    own(1005);
    for (const auto& [id, refine] : StaticDB::GetEquipRefines()) {
        // Special refinings start from an unrefined piece. The others build on what the rows
        // before them have reached, so the order of the table matters.
        if (refine.IsSpecial()) kept()["equipment"]["1"]["refine"] = 0;
        const Message order = Filled<MSG_REQUEST_EQUIPMENTREFINE>({.piece = 1, .refine = u8(id)});
        // One item too few must be refused, and without taking money: the sum checked below covers
        // both orders and has to equal a single price.
        hold({refine.Item.id, u16(refine.Item.count - 1)});
        EXPECT_FALSE(asks(order)) << id;
        hold(refine.Item);
        EXPECT_TRUE(asks(order)) << id;
        EXPECT_EQ(held(refine.Item), 0) << id;
        EXPECT_EQ(spent("money"), int(refine.Resources.amount)) << id;
    }
    const Message cast = Filled<MSG_REQUEST_EQUIPMENTCAST>({.piece = 1});
    // The same piece goes through all levels in turn, each cast raising it by one, until the order
    // after the loop finds no further level.
    for (int level = 1; level <= StaticDB::GetEquipCastLimit(5); ++level) {
        const T_EquipCastLvl& next = *StaticDB::GetEquipCastLvl(u8(level));
        for (const ItemInfo& item : next.Item) hold(item);
        EXPECT_TRUE(asks(cast)) << level;
        for (const ItemInfo& item : next.Item) EXPECT_EQ(held(item), 0) << level;
        EXPECT_EQ(spent("money"), int(next.Resources.amount)) << level;
    }
    EXPECT_FALSE(asks(cast)) << "it can't be cast any further";
    EXPECT_LE(kept()["equipment"]["1"]["casts"].size(), 5u) << "the same five get better";
}

TEST_F(Smith, GivesNothingForWhatIsNotThere) {
    // The pieces 2 and 3 differ from a usable one in just one thing each, so that an order can
    // fail for that reason alone.
    Json::Value& all = kept()["equipment"] = Json::Value(Json::objectValue);
    for (int id : {1, 2, 3}) all[std::to_string(id)]["base"] = 1002;
    all["2"]["hero"] = 1;
    all["3"]["refine"] = 1;
    const auto strengthen = [](std::initializer_list<int> pieces) {
        Filled<MSG_REQUEST_EQUIPMENTSTRENGTHEN> order({.piece = 1});
        for (int piece : pieces) order->materials({piece, EquipmentMaterial_Piece, 1});
        return order;
    };
    EXPECT_FALSE(asks(strengthen({1}))) << "the piece itself";
    EXPECT_FALSE(asks(strengthen({2}))) << "a hero wears it";
    EXPECT_FALSE(asks(strengthen({3}))) << "it is refined";
    EXPECT_FALSE(asks(strengthen({9}))) << "there is none";
    all["4"]["base"] = 1002;
    EXPECT_FALSE(asks(strengthen({4, 4}))) << "one piece counts once";
    // The same piece is accepted when it is named once, so the refusal above was due to the
    // repetition and didn't use it up.
    EXPECT_TRUE(asks(strengthen({4})));
    EXPECT_FALSE(asks(Filled<MSG_REQUEST_CREATEEQUIPMENT>({.kind = GoldKeys, .count = 200})));
}
