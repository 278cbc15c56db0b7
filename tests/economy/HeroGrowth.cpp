// Heroes grow at the costs that the game shows, and no hero is given up who may not be.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "sample/server/Table.h"
#include "tests/economy/Habits.h"
#include "tests/support/Game.h"

using sample::Filled;
using sample::Message;

namespace {

constexpr int Plenty = 1'000'000, LastHero = 40'000, OfAlliances = 12;

// Each test builds the heroes it needs with own(), sends a request, and compares what the server
// took with the game's own tables.
struct HeroCosts : testing::Test {
    void SetUp() override {
        game.enterCity();
        for (int stage = 1; stage <= 40; ++stage) kept()["campaign"]["stars"][std::to_string(stage)] = 3;
        for (const char* resource : {"money", "honour", "redEssence", "heroClips"}) kept()[resource] = Plenty;
    }
    Json::Value& kept() { return game.server->player()->player(); }
    // Hides the free function of the same name, which is why the call needs the leading colons.
    bool asks(const Message& request) { return ::asks(*game.server->player(), request); }
    // Reads the store and refills it in one step, so each call tells only the cost since the last:
    // 999'200 left means 800 spent.
    int spent(const char* resource) { return Plenty - std::exchange(kept()[resource], Json::Value(Plenty)).asInt(); }
    // The id 1 starts a new list, and any other id adds to it, so hero 1 has to come first. The
    // returned reference is valid until the list is replaced.
    Json::Value& own(int base, int id = 1) {
        if (id == 1) kept()["heroes"] = Json::Value(Json::arrayValue);
        Json::Value& hero = kept()["heroes"].append(Json::objectValue);
        hero["id"] = id;
        hero["base"] = base;
        hero["exp"] = 2 * Plenty;
        return hero;
    }
    Game game;
};

}  // namespace

TEST_F(HeroCosts, OfAllPromotions) {
    int promotions = 0;
    for (sample::Row row : sample::table("Hero")) {
        const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(row->IntAttribute("Id")));
        ASSERT_TRUE(hero);
        // These heroes grow in other ways. So do pets, whose high numbers an operator's heroes may have.
        if (!hero->NextID || hero->Race == OfAlliances) continue;
        ASSERT_TRUE(StaticDB::GetHeroInfo(u16(hero->NextID))) << hero->Id;
        // A new hero for each row, so that no promotion depends on the one before.
        own(hero->Id);
        EXPECT_TRUE(asks(Filled<MSG_REQUEST_UPGRADEHEROSTAR>({.hero = 1}))) << hero->Id;
        EXPECT_EQ(kept()["heroes"][0]["base"], u16(hero->NextID));
        EXPECT_EQ(spent("money"), hero->NeedGold) << hero->Id;
        EXPECT_EQ(spent("honour"), hero->NeedHonor) << hero->Id;
        ++promotions;
    }
    // Keeps the test from passing if the loop skipped nearly everybody.
    EXPECT_GT(promotions, 100);
}

TEST_F(HeroCosts, OfAllAwakenings) {
    for (sample::Row row : sample::table("HeroAwake")) {
        const T_HeroAwakeInfo* needs = StaticDB::GetHeroAwarkInfo(u16(row->IntAttribute("Id")));
        ASSERT_TRUE(needs);
        own(needs->Id);
        // Only the needed item is there, 100 of it.
        Json::Value& items = kept()["items"] = Json::Value(Json::objectValue);
        const std::string item = std::to_string(needs->ItemNeed.id);
        items[item] = 100;
        Filled<MSG_REQUEST_HERO_AWAKE> awake({.hero = 1});
        // There is no second hero to give and no clips are offered, so this must fail. The sums
        // below also show that the refusal cost nothing.
        EXPECT_FALSE(asks(awake)) << "nobody helps " << needs->Id;
        // Clips stand in for all the heroes that are needed. If two are needed at 30 clips each,
        // 60 are spent.
        awake->clips = u8(needs->HeroNeed.count);
        EXPECT_TRUE(asks(awake)) << needs->Id;
        EXPECT_EQ(kept()["heroes"][0]["base"], needs->NextId);
        EXPECT_EQ(kept()["items"][item], 100 - needs->ItemNeed.count);
        EXPECT_EQ(spent("redEssence"), int(needs->OtherNeed.amount));
        EXPECT_EQ(spent("heroClips"), int(needs->HeroChipInstead) * needs->HeroNeed.count);
    }
}

TEST_F(HeroCosts, OfAllStars) {
    // The same hero climbs through all stars, so the rows must be in the order in which they are
    // reached.
    Json::Value& hero = own(17);
    for (const TopLevelInfo& star : StaticDB::GetTopLevelInfos()) {
        Json::Value& items = kept()["items"] = Json::Value(Json::objectValue);
        items["134"] = 100;
        // One point short must fail and the exact number must do, which pins down the limit.
        hero["topExp"] = int(star.NeedExp) - 1;
        EXPECT_FALSE(asks(Filled<MSG_REQUEST_HEROTOPLVUPGRADE>({.hero = 1})))
            << "he has learned too little for star " << star.ID;
        hero["topExp"] = int(star.NeedExp);
        EXPECT_TRUE(asks(Filled<MSG_REQUEST_HEROTOPLVUPGRADE>({.hero = 1}))) << star.ID;
        EXPECT_EQ(hero["topLevel"], star.ID);
        std::map<int, int> costs;  // by resource; 0: items
        // Costs of kind 9 are items and go under 0, where no resource may be. The others go under
        // the game's number for the resource, of which 8 is checked below.
        for (const T_ResourcesItem& cost : star.Cost)
            costs[cost.kind == 9 ? 0 : GetChangeResType(cost.kind)] += cost.amount;
        const bool isFirst = star.ID == 1;  // the first star is free, as the page says
        EXPECT_EQ(spent("redEssence"), isFirst ? 0 : costs[8]);
        EXPECT_EQ(kept()["items"]["134"], isFirst ? 100 : 100 - costs[0]);
    }
    EXPECT_FALSE(asks(Filled<MSG_REQUEST_HEROTOPLVUPGRADE>({.hero = 1}))) << "there are no more";
}

// A hero whose skill level has no row in the table would lose the skill.
TEST_F(HeroCosts, FatesRaiseSkillsToLevelsThatThereAre) {
    int raised = 0;
    for (const auto& [id, hero] : StaticDB::GetHeroInfos()) {
        // Starts with zeros, so a hero whose fates don't raise skills has 0 at index 7 and is
        // skipped.
        std::array<u32, 8> bonus{};
        Player_HeroFate::GetHeroFateAttr(bonus.data(), hero.Mark, u8(Player_HeroFate::GetMaxLv(hero.Mark)));
        if (id > LastHero || !bonus[7]) continue;
        // The highest experience gives the highest level that the skill reaches by itself, and the
        // fates add to that.
        const int level = StaticDB::GetHeroSkillLevel(id, UINT32_MAX) + int(bonus[7]);
        EXPECT_TRUE(StaticDB::GetSkillInfo(u16(hero.Skill1), u8(level))) << id;
        EXPECT_TRUE(StaticDB::GetSkillInfo(u16(200 + hero.Mark), u8(level))) << "at a totem: " << id;
        ++raised;
    }
    EXPECT_GT(raised, 100);
}

TEST_F(HeroCosts, NobodyGoesWhoIsLockedServesOrFights) {
    // Six heroes with the ids 1 to 6. In the list each stands at its id less one.
    own(11);
    for (int id = 2; id <= 6; ++id) own(11, id);
    // Hero 2 has a place, 3 helps hero 1, 4 is in a building, and 5 is named in a text.
    kept()["heroes"][1]["place"] = 3;
    kept()["heroes"][0]["helpers"].append(3);
    kept()["buildings"][0]["hero"] = 4;
    kept()["texts"]["38.1"] = "5;";
    const auto teach = [](int teacher) {
        Filled<MSG_REQUEST_UPGRADEHERO> request({.hero = 1});
        request->heroes(u32(teacher));
        return request;
    };
    // Hero 1 is refused as well, because he would be his own teacher.
    for (int busy = 1; busy <= 5; ++busy) EXPECT_FALSE(asks(teach(busy))) << busy;
    EXPECT_TRUE(asks(teach(6)));
    // Only hero 6 was given up, so five of the six remain.
    EXPECT_EQ(kept()["heroes"].size(), 5u);
}

// Gives the first hero all notes to read, and promotes him as soon as possible.
HABIT(heroes) {
    // Without notes this is null, which counts as 0, and no request to read is sent.
    const Json::Value notes = client.player()["items"]["111"];
    Filled<MSG_REQUEST_USEITEM> feed({.target = 1, .use = 1});
    feed->used({.id = 111, .count = u16(notes.asUInt())});
    const bool hasRead = notes.asInt() && asks(client, feed);
    // The notes are read first, so their experience already counts here. The promotion stands
    // before the ||, so it is asked for in any case.
    return asks(client, Filled<MSG_REQUEST_UPGRADEHEROSTAR>({.hero = 1})) || hasRead;
}
