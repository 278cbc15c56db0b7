// Soul arms, inscriptions, runes and talents cost what the game shows, and their skills do what their texts say.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/PrivilegeHandler.h"
#include "Classes/Net/NetCenter/RuneHandler.h"
#include "Classes/Net/NetCenter/SoulArmsHandler.h"
#include "Classes/UI/HeroRune/Inscription.h"
#include "sample/server/Table.h"
#include "tests/economy/Habits.h"
#include "tests/support/Game.h"

using sample::Filled;
using sample::Message;

namespace {

// Plenty is the amount to which each store is refilled, so what is missing from it is what was
// spent.
constexpr int Plenty = 10'000'000, Arms = 1, Maren = 17;

// A test sends one request and compares spent(), what the server took, with told(), what the
// game's own tables say. Both use the same keys, so the maps can be compared directly.
struct ArmsCosts : testing::Test {
    void SetUp() override {
        game.enterCity();
        // Leaves a single hero with the id 1, to whom the requests of the tests refer.
        kept()["heroes"] = Json::Value(Json::arrayValue);
        Json::Value& hero = kept()["heroes"].append(Json::objectValue);
        hero["id"] = 1;
        hero["base"] = Maren;
        fill();
    }
    Json::Value& kept() { return game.server->player()->player(); }
    Json::Value& hero() { return kept()["heroes"][0]; }
    Json::Value& arms() { return kept()["soulArms"][std::to_string(Arms)]; }
    void ask(const Message& request) { asks(*game.server->player(), request); }
    // Sets the stores to fixed amounts rather than adding to them, so it can be called at any
    // time.
    void fill() {
        for (const auto& [resource, kind] : Resources) kept()[resource] = Plenty;
        for (int item : Items) kept()["items"][std::to_string(item)] = Plenty;
        kept()["soulPurse"]["points"] = Points;
    }
    // What was taken since the last call: by the resources' numbers in costs, or by item.
    std::map<int, int> spent() {
        // Holds only what has changed: with 9'999'500 money left, the result is {1: 500}. The
        // stores are refilled at the end, so the next call sees only later costs.
        std::map<int, int> all;
        for (const auto& [resource, kind] : Resources)
            if (const int amount = Plenty - kept()[resource].asInt()) all[kind] = amount;
        for (int item : Items)
            if (const int amount = Plenty - kept()["items"][std::to_string(item)].asInt()) all[item] = amount;
        if (const int points = Points - kept()["soulPurse"]["points"].asInt()) all[11] = points;
        fill();
        return all;
    }
    static std::map<int, int> told(const std::vector<TypeResInfoBig>& costs) {
        std::map<int, int> all;
        // Items go by their id and resources by their kind. Costs with the same key are added up.
        for (const TypeResInfoBig& cost : costs) all[cost.id ? cost.id : cost.kind] += cost.amount;
        return all;
    }
    static constexpr int Points = 200'000, Items[] = {122, 501, 502, 503, 2221, 2223};
    // Each store's name at the server, with its number in the costs. These numbers, the 11 of the
    // soul points and the ids in Items don't overlap, so one map can hold them all.
    static constexpr std::pair<const char*, int> Resources[] = {
        {"money", 1}, {"crystal", 2}, {"blueEssence", 7}, {"redEssence", 8}, {"runeMoney", 136}, {"merit", 6}};
    Game game;
};

}  // namespace

TEST_F(ArmsCosts, OfAllLevelsBreakthroughsAndSouls) {
    enum : u8 { Level, Breach, Soul };
    const auto upgrade = [](u8 kind) { return Filled<MSG_REQUEST_UPGRADE_SOULARMS>({.arms = Arms, .kind = u8(kind)}); };
    arms()["level"] = arms()["stage"] = 1;
    // Each round raises the arms from level to level + 1, so it ends one short of the highest
    // level.
    for (int level = 1; level < StaticDB::GetSoulArmsMaxLvl(); ++level) {
        if (level == 20) arms()["open"] = true;  // as advancing to the next stage does
        // Some levels need a breakthrough first. Its cost is checked on its own, and since spent()
        // refills the stores, the level's cost below does not include it.
        if (const SoulArmsBreach* breach = StaticDB::GetSoulArmsBreach(u16(level))) {
            ask(upgrade(Breach));
            EXPECT_EQ(spent(), told({breach->cost})) << level;
        }
        ask(upgrade(Level));
        EXPECT_EQ(spent(), (std::map<int, int>{{11, StaticDB::GetSoulArmsLVInfo(u8(level))->Cost}})) << level;
        EXPECT_EQ(arms()["level"].asInt(), level + 1);
    }
    arms()["soul"] = 1;
    for (int soul = 1; soul < StaticDB::GetSoulMaxLvl(); ++soul) {
        ask(upgrade(Soul));
        EXPECT_EQ(spent(), told(StaticDB::GetSoulArmsSoulLVInfo(u16(soul))->Upgrade)) << soul;
    }
}

TEST_F(ArmsCosts, OfAllInscriptions) {
    // The row of a level holds the price of reaching it. The hero starts without an inscription,
    // so the first request leads to level 1, and the loop ends where the table does.
    for (u8 level = 1; const T_InscriptionLvlInfo* info = StaticDB::GetInscriptionLvlInfo(level); ++level) {
        ask(Filled<MSG_REQUEST_UPGRADEPOSY>({.hero = 1}));
        EXPECT_EQ(spent(), told(Inscription::CostsOf(*info))) << int(level);
        EXPECT_EQ(hero()["inscription"].asInt(), level);
    }
}

// The game sells the missing crystal. Essence would cost next to nothing if starlight could make up for it.
TEST_F(ArmsCosts, NoStarlightPaysForTheEssenceOfInscriptions) {
    const Filled<MSG_REQUEST_UPGRADEPOSY> paid({.hero = 1, .paid = 1});
    // Only the essence is missing here, and the request must fail although it is marked as paid.
    kept()["blueEssence"] = 0;
    ask(paid);
    EXPECT_EQ(hero()["inscription"].asInt(), 0);
    // Brings the essence back, so that now only the crystal is missing.
    fill();
    kept()["crystal"] = 0;
    ask(paid);
    EXPECT_EQ(hero()["inscription"].asInt(), 1);
}

TEST_F(ArmsCosts, OfTalents) {
    hero()["talent"] = 11;
    // Follows the chain of NextId from talent 11 until a talent has no further upgrade.
    while (const T_TalentUpgradeInfo* upgrade = StaticDB::GetTalentUpgradeInfo(u16(hero()["talent"].asInt()))) {
        ask(Filled<MSG_REQUEST_UPGRADEHEROTALENT>({.hero = 1}));
        EXPECT_EQ(spent(), (std::map<int, int>{{upgrade->Item, upgrade->Need}}));
        // Must be an ASSERT: if the talent stayed as it was, the loop would never end.
        ASSERT_EQ(hero()["talent"].asInt(), upgrade->NextId);
    }
    EXPECT_EQ(hero()["talent"].asInt(), 18);
}

// With a privilege they are cheaper, in the game as at the server.
TEST_F(ArmsCosts, OfTalentsAndAttributesThatAreDrawn) {
    enum : u8 { ByCredit = 1, Top };
    arms()["stage"] = 2;
    for (const char* list : {"refined", "refined", "top"}) arms()[list].append(1);
    const SoulArmsRefineRules& rules = StaticDB::GetSoulArmsRefineRules();
    // Each draw has its full price, which holds without a privilege, and the request that pays it.
    const struct {
        E_PrivilegeCorrelation privilege;
        int full;
        Message request;
    } draws[] = {{Privilege_TalentPrice, StaticDB::GetTalentCash(), Filled<MSG_REQUEST_REFRESHHEROTALENT>({.hero = 1})},
                 {Privilege_RefiningPrice, rules.CashRefresh + StaticDB::GetSoulArmsLockCash(1),
                  Filled<MSG_REQUEST_SOULARMSREFRESHATTRIBUTE>({.arms = Arms, .kind = ByCredit, .count = 1})},
                 {Privilege_RefiningPrice, rules.HighRankingRefresh,
                  Filled<MSG_REQUEST_SOULARMSREFRESHATTRIBUTE>({.arms = Arms, .kind = Top})}};
    // The round without privileges has to come first, because a bought one stays.
    for (bool isPrivileged : {false, true}) {
        for (const auto& [privilege, full, request] : draws) {
            kept()["credit"] = Plenty;
            if (isPrivileged) ask(Filled<MSG_REQUEST_BUYPRIVILEGEITEM>({.privilege = u8(privilege)}));
            // Gives the game time to hear of the privilege, since the expected price is read from
            // the game.
            game.run(1);
            // Buying the privilege may have cost credit too, so the store is filled again before
            // the draw is measured.
            kept()["credit"] = Plenty;
            ask(request);
            const u32 price = StaticDB::GetPrivilegeValue(Privileges_OfPrices, privilege, u32(full));
            EXPECT_EQ(Plenty - kept()["credit"].asInt(), int(price));
            // The price must be lower with the privilege, and must not be without it.
            EXPECT_EQ(int(price) < full, isPrivileged);
        }
    }
}

// Nobody gains pennies by forging, and nobody who melts a fine rune down loses half of what went into it.
TEST_F(ArmsCosts, RunesMeltDownForAsMuchAsThoseTheyWereForgedFrom) {
    const std::vector<sample::Row> worth = sample::rowsOf(sample::findRow(sample::table("RunesChange"), 1, "Type"));
    for (sample::Row family : sample::table("Runes")) {
        const std::vector<sample::Row> levels = sample::rowsOf(family);
        // The last level is left out, as nothing is forged from it. If a rune melts down for 5 and
        // four of them make the next, that one must give 20.
        for (size_t i = 0; i + 1 < levels.size(); ++i)
            EXPECT_EQ(worth.at(i + 1)->IntAttribute("RunesCurrency"),
                      worth[i]->IntAttribute("RunesCurrency") * levels[i]->IntAttribute("RuneNum"))
                << levels[i]->Attribute("Id");
    }
}

// What a text says of a buff: how much less damage comes, and how much slower somebody is whose speed is divided.
static int toldOf(sample::Row buff) {
    enum { Damage = 1, Speed = 7, Pace = 12 };
    // A damage buff of 20 is told as -20. A speed of -50 is told as -33, because 100 * -50 / 150
    // is -33.3. Faster speeds and all other kinds are told as they are.
    const int kind = buff->IntAttribute("BufferType"), value = buff->IntAttribute("BufferValue");
    if (kind == Damage) return -value;
    return (kind == Speed || kind == Pace) && value < 0 ? int(std::lround(100.0 * value / (100 - value))) : value;
}

// The text of a skill names the same number as the skill's buff in battles.
TEST_F(ArmsCosts, SkillsDoWhatTheirTextsSay) {
    // A failed ASSERT leaves only this lambda, so the other skills are still checked.
    const auto check = [](u16 id) {
        const T_SkillInfo* skill = StaticDB::GetSkillInfo(id);
        ASSERT_TRUE(skill) << id;
        const sample::Row row = sample::findRow(sample::table("Skill"), id);
        const sample::Row buff = sample::findRow(sample::table("Buffer"), row->IntAttribute("Buffer"), "ID");
        ASSERT_TRUE(buff) << id;
        // stoi reads the number at the beginning of the text, and throws if there is none.
        EXPECT_EQ(std::stoi(GetTextInfo(int(skill->TextId))), toldOf(buff)) << id;
    };
    for (const auto& [id, talent] : StaticDB::GetTalentInfos()) check(talent.SkillID[0]);
    for (const SoulArmsSkillInfo* skill : StaticDB::GetSoulArmsSkillInfos()) {
        // Soul arms have a text id of their own, which must be the one of their skill.
        EXPECT_EQ(skill->TextId, int(StaticDB::GetSkillInfo(skill->SkillID[0])->TextId));
        check(skill->SkillID[0]);
    }
}

HABIT(inscriptions) {
    bool any = false;
    for (const Json::Value& hero : client.player()["heroes"])
        any |= asks(client, Filled<MSG_REQUEST_UPGRADEPOSY>({.hero = hero["id"].asInt()}));
    return any;
}

HABIT(soulArms) {
    bool any = false;
    // Upgrades are asked only for arms whose activation changed nothing, such as those that are
    // active already.
    for (u16 arms = 1; arms <= 16; ++arms)
        any |= asks(client, Filled<MSG_REQUEST_ACTIVATESOULARMS>({.arms = u16(arms)})) ||
               asks(client, Filled<MSG_REQUEST_UPGRADE_SOULARMS>({.arms = u16(arms)}));
    return any;
}
