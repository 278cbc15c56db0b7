// Fates, camps, artifacts and divinity cost what the game shows, and the server counts points of fate as the game does.
#include "Classes/DBC/StaticDB_Artifact.h"
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_Divinity.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroFate.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Divinity.h"
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/ArtifactHandler.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/Net/NetCenter/HeroFateHandler.h"
#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "Classes/UI/HeroCamp/HeroCampFrame.h"
#include "sample/server/Draws.h"
#include "sample/server/Operations.h"
#include "tests/economy/Habits.h"
#include "tests/support/Game.h"

using sample::Filled;
using sample::Message;

namespace {

// Each resource is put back to this amount after every purchase, so what a request took is the
// difference to it.
constexpr int Plenty = 10'000'000;

// Each test sends one request at a time and compares what spent() finds missing at the server with
// what told() reads from the game's tables. Both give maps with the same keys, a kind of resource
// or the number of an item, so that they can be compared as a whole.
struct PowerCosts : testing::Test {
    void SetUp() override {
        game.enterCity();
        fill();
    }
    Json::Value& kept() { return game.server->player()->player(); }
    // The colons pick the free function, which this member of the same name would otherwise hide.
    bool asks(const Message& request) { return ::asks(*game.server->player(), request); }
    void fill() {
        // redEssence is only kept in supply here: spent() has no kind for it and doesn't count it.
        for (const char* resource : {"money", "crystal", "honour", "merit", "redEssence"}) kept()[resource] = Plenty;
        for (int item : {2601, 2602, 2603}) kept()["items"][std::to_string(item)] = Plenty;
    }
    // What was taken since the last call: by the kinds that costs in the tables have, or by item.
    std::map<int, int> spent() {
        constexpr std::pair<const char*, int> Kinds[] = {{"money", 1}, {"crystal", 2}, {"honour", 3}, {"merit", 6}};
        std::map<int, int> all;
        // Only amounts that aren't zero get an entry, because an untouched resource has no entry
        // in told() either, and the maps would differ.
        for (const auto& [resource, kind] : Kinds)
            if (const int amount = Plenty - kept()[resource].asInt()) all[kind] = amount;
        for (int item : {2601, 2602, 2603})
            if (const int amount = Plenty - kept()["items"][std::to_string(item)].asInt()) all[item] = amount;
        // Without the refill, the next call would count this purchase again.
        fill();
        return all;
    }
    static std::map<int, int> told(const std::vector<TypeResInfoBig>& costs) {
        std::map<int, int> all;
        // A cost with an item's number is filed under that number, and one without under its kind.
        // Costs with the same key add up: 20 and 30 of item 2601 become 50.
        for (const TypeResInfoBig& cost : costs) all[cost.id ? cost.id : cost.kind] += cost.amount;
        return all;
    }
    Game game;
};

}  // namespace

TEST_F(PowerCosts, OfAllFates) {
    kept()["heroes"] = Json::Value(Json::arrayValue);
    for (int mark = 1; mark <= 8; ++mark) {  // all heroes of the map
        // The base is ten times the mark plus the form: mark 2 gets 27 if the hero table has it,
        // and 23 otherwise.
        Json::Value& hero = kept()["heroes"].append(Json::objectValue);
        hero["id"] = mark;
        // The hero's last form.
        hero["base"] = StaticDB::GetHeroInfo(u16(10 * mark + 7)) ? 10 * mark + 7 : 10 * mark + 3;
        // This is 2,000,000,000, which still fits into an int of 32 bits; a Plenty of 11 million
        // would overflow here.
        hero["exp"] = 200 * Plenty;
    }
    // The costs are looked up by the type of the fate, not by its number.
    const u8 type = StaticDB::GetHeroFateInfo(2)->Type;
    for (u8 level = 2; level < Player_HeroFate::GetMaxLv(2); ++level) {
        const T_HeroFateLvInfo* info = StaticDB::GetHeroFateLvInfoByType(type, level);
        // The level is set by hand in each round, so a refused upgrade doesn't spoil the rounds
        // after it.
        kept()["fates"]["2"] = level;
        // Five of the items stand in for one hero. If the level wants 3 heroes, 15 are put here,
        // the request offers 3 by items, and none may be left. spent() doesn't look at item 23,
        // hence the check of its own below.
        kept()["items"]["23"] = 5 * info->HeroNO;
        EXPECT_TRUE(asks(Filled<MSG_REQUEST_HEROFATEUPGRADE>({.hero = 23, .upgrade = 1, .byItems = u8(info->HeroNO)})))
            << int(level);
        EXPECT_EQ(spent(), told(info->costs)) << int(level);
        EXPECT_EQ(kept()["items"]["23"].asInt(), 0);
    }
}

TEST_F(PowerCosts, OfAllProtectorsAndStars) {
    for (int camp = 1; camp <= 5; ++camp) {
        Json::Value& own = kept()["camps"][std::to_string(camp)];
        const auto& levels = StaticDB::GetHeroCampInfo(u16(camp))->levels;
        own["protector"] = 1;
        // The entry at i holds the price of leaving level i + 1, so the last entry isn't asked
        // for: ten levels make nine upgrades. Unlike with the fates, the level isn't reset in
        // between, and each request builds on the one before.
        for (size_t i = 0; i + 1 < levels.size(); ++i) {
            EXPECT_TRUE(asks(Filled<MSG_REQUEST_PROTECTORUPGRADE>({.camp = u16(camp)}))) << camp << " " << i;
            EXPECT_EQ(spent(), told(levels[i].Resources)) << camp << " " << i;
        }
        // The request names only the camp and the star, not the level, so levels and stars have to
        // be asked for in the order of the table.
        for (const T_CampStarLvlInfo& level : StaticDB::GetCampStarInfo(u16(camp))->levels)
            for (u8 star = 0; star < 7; ++star) {
                EXPECT_TRUE(asks(Filled<MSG_REQUEST_CAMPSTARACTIVATE>({.camp = u8(camp), .star = star})));
                EXPECT_EQ(spent(), told(level.attributes[star].cost)) << camp << " " << int(level.Lvl);
            }
    }
}

TEST_F(PowerCosts, OfAllArtifacts) {
    constexpr int Relic = 101;
    Json::Value& own = kept()["artifacts"][std::to_string(Relic)];
    const u16 item = u16(StaticDB::GetArtifactHeroCostByArtifactID(Relic)->Item);
    for (int n = 1; const T_Artifact* level = StaticDB::GetArtifactByLevel(Artifact_Purple, n); ++n) {
        // The last level has no successor and can't be upgraded, so the loop ends before asking.
        if (!StaticDB::GetArtifactByLevel(Artifact_Purple, n + 1)) break;
        own["level"] = n;
        // Exactly as many cards as the level wants; spent() doesn't see them, as it looks only at
        // items 2601 to 2603.
        kept()["items"][std::to_string(sample::cardOf(StaticDB::GetArtifactHeroCostByArtifactID(Relic)->HeroId))] =
            level->HeroCost;
        std::map<int, int> costs = told(level->OrdinaryCost);
        // A level takes either cards of the hero or the artifact's item. The amount is added
        // rather than assigned, in case the ordinary costs list the same item already.
        if (!level->HeroCost) costs[item] += level->ItemCost;
        EXPECT_TRUE(asks(Filled<MSG_REQUEST_ARTIFACTUPGRADE>({.artifact = Relic, .cards = level->HeroCost}))) << n;
        EXPECT_EQ(spent(), costs) << n;
    }
    own["star"] = 0;
    // Here the price stands at the star to be reached, whereas a level's price stands at the level
    // that is left. The first request therefore goes from star 0 to star 1 and pays what is listed
    // for star 1.
    for (int star = 1; const T_ArtifactStar* next = StaticDB::GetHerArtifactStarInfo(star, Artifact_Purple); ++star) {
        EXPECT_TRUE(asks(Filled<MSG_REQUEST_ARTIFACTSTARUP>({.artifact = Relic}))) << star;
        EXPECT_EQ(spent(), told(next->ItemCost1)) << star;
    }
}

TEST_F(PowerCosts, OfAllHeavens) {
    enum { Level = 1, Cast };
    constexpr int Divinity = 55;
    // The last number depends on the first: with Level it is the ID of a level, and with Cast it
    // is the tier.
    const auto operation = [](int what, int tier) {
        return Message(sample::Filled<MSG_REQUEST_OPERATION>({.operation = Divinity, .numbers = {what, 1, tier}}));
    };
    Json::Value& hero = kept()["heroes"][0];
    hero["base"] = 17;
    hero["topLevel"] = 1000;
    for (int tier = 1; tier <= 5; ++tier) {
        for (const T_DivinityLevelInfo& level : StaticDB::GetDivinityInfo(tier)->levels) {
            EXPECT_TRUE(asks(operation(Level, level.ID))) << level.ID;
            EXPECT_EQ(spent(), told(level.Cost)) << level.ID;
        }
        constexpr int Nameless = 1006;  // the name of all attributes without a name of their own
        // Each effect has to lead to an attribute that the game can name; the common fallback name
        // would mean that the effect wasn't mapped.
        for (const T_DivinityEffectInfo& effect : StaticDB::GetDivinityEffectDotInfo(tier)->effects)
            EXPECT_NE(Hero::GetAttrNameId(Hero_Attr(Player_Divinity::AttributeOf(effect.EffectID)), false), Nameless);
        EXPECT_TRUE(asks(operation(Cast, tier)));
        // Reinforce is a single cost, so it is wrapped in a list for told().
        EXPECT_EQ(spent(), told({StaticDB::GetDivinityEffectDotInfo(tier)->Reinforce})) << tier;
    }
}

TEST(FatePoints, AreTheSameOnBothSides) {
    Game game;
    // The heroes are put in place before the city is entered, so that the game starts with them.
    Json::Value& heroes = game.player()["heroes"] = Json::Value(Json::arrayValue);
    for (int mark = 1; mark <= 30; ++mark) {
        Json::Value& hero = heroes.append(Json::objectValue);
        hero["id"] = mark;
        // The forms vary with the mark: 1 gives 12, 2 gives 23 and 3 gives 31. Together with the
        // growing experience, this makes heroes of many different strengths.
        hero["base"] = 10 * mark + 1 + mark % 3;
        hero["exp"] = mark * mark * 10;
        hero["skillExp"] = mark * 90;
    }
    game.enterCity();
    game.run(2);
    int known = 0;
    for (const auto& [mark, fate] : Player_HeroFate::m_pThis->GetFates()) {
        EXPECT_EQ(fate.fate, Player_HeroFate::CalcHeroFate(Player_HeroFate::GetBestHero(mark))) << mark;
        ++known;
    }
    // Without this count, the test would also pass if the game knew no fates at all.
    EXPECT_EQ(known, StaticDB::GetHeroFateMax());
}

// The first levels of fates are free, and protectors cost little at first.
HABIT(fates) {
    // The results are joined with |=, which doesn't stop at the first success as || would, so each
    // request is sent.
    bool any = false;
    for (const Json::Value& hero : client.player()["heroes"])
        any |= asks(client, Filled<MSG_REQUEST_HEROFATEUPGRADE>({.hero = u16(hero["base"].asUInt())}));
    for (u8 map = 1; map <= 4; ++map) any |= asks(client, Filled<MSG_REQUEST_HEROFATEMAPREWARD>({.map = u8(map)}));
    return any;
}

HABIT(camps) {
    bool any = asks(client, Message(4202, 8));
    for (u16 camp = 1; camp <= 5; ++camp)
        any |= asks(client, Filled<MSG_REQUEST_PROTECTORUPGRADE>({.camp = u16(camp)}));
    return any;
}
// Sends no heroes up the Stairs, but claims what was found there.
HABIT(towers) { return asks(client, Filled<MSG_REQUEST_CAMPDUNGEONDAYREWARD>({.item = -1})); }
