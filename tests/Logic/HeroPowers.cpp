// What heroes bring into battles: protectors, divinity, and everything else that makes them stronger.
#include "Classes/DBC/StaticDB_Divinity.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Hero/Player_Divinity.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Hero/HeroBonusSources.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroPropertyDetailFrame.h"
#include "tests/Logic/Fight.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"

namespace {

constexpr i64 Strongest = 9040;
constexpr int HeroAltar = 2, HallOfBanners = 80;

// SetUp here only writes the player's data and does not start anything. A test completes the data
// first and then calls Fight::SetUp() itself, before it uses player or hero().
struct PowersInBattle : Fight {
    void SetUp() override {
        Json::Value& hero = game.player()["heroes"].append(Json::objectValue);
        hero["id"] = 1;
        hero["base"] = 17;
        hero["exp"] = 5000;
        // Number and base are the same for these two buildings, each at level 1.
        for (int base : {HeroAltar, HallOfBanners}) {
            Json::Value& building = game.player()["buildings"].append(Json::objectValue);
            building["id"] = building["base"] = base;
            building["level"] = 1;
        }
    }
    // Returns nothing because ASSERT_TRUE requires that. A failure there leaves begin() but not
    // the test that called it.
    void begin() {
        player->AttackPlayer(Strongest, Entrance_None, false);
        ASSERT_TRUE(game.enter(State_AttackCity));
        SceneBattleInterface::Instance()->ReSetTeamId(player->GetUserId());
    }
    // Needs begin() first, since it works on the battle's stage. The result is null if the battle
    // does not take the hero, and only a hero who was taken is initialised.
    CBaseSoldier* sendHero() {
        const Kq_Point_ place = battle().region.stage.GetMapPositionByCell(30, 40, true);
        CBaseSoldier* sent = SceneBattleInterface::Instance()->PushAttackerHero(hero(), place, 0);
        if (sent) battle().PlayerHeroInit(sent);
        return sent;
    }
    // The 1 is the number SetUp gave the hero.
    Hero* hero() { return player->GetHeroById(1); }
    SceneBattleProcessor& battle() { return *SceneBattleProcessor::Instance(); }
};

}  // namespace

TEST_F(PowersInBattle, ProtectorsOfBothSidesTakePart) {
    game.player()["camps"]["1"]["protector"] = 12;
    Fight::SetUp();
    begin();
    EXPECT_TRUE(battle().region.GetBaseProtector(player->GetUserId()));
    EXPECT_TRUE(battle().region.GetBaseProtector(Strongest));
    EXPECT_TRUE(battle().protectorsEnabled);
}

// ---- a hero's gain is the same in the attributes, in their window and in battle

namespace {

using Gains = std::array<i64, 7>;  // in the order of a hero's bonus

// One source of strength. Its function writes into the player's data, so it has to run before
// Fight::SetUp().
struct Power {
    const char* name;
    // A plain function pointer, which lambdas without captures convert to, so the table below can
    // be constexpr.
    void (*have)(Json::Value& player);
};
// GoogleTest finds this by its name and prints the parameter's name instead of its raw bytes.
void PrintTo(const Power& power, std::ostream* out) { *out << power.name; }

void wake(Json::Value& player, int protector) { player["camps"]["1"]["protector"] = protector; }

// Makes the two-element array [attribute, percent]. The divinity test uses the same shape with a
// blessing's ID in the first place.
Json::Value drawn(int attribute, int percent) {
    Json::Value pair;
    pair.append(attribute);
    pair.append(percent);
    return pair;
}

constexpr Power Powers[] = {
    {"Fate", [](Json::Value& player) { player["fates"]["1"] = 9; }},
    {"Protector", [](Json::Value& player) { wake(player, 12); }},
    {"CampStars",
     [](Json::Value& player) {
         wake(player, 9);
         player["camps"]["1"]["stars"] = 2;
         for (int star : {0, 3, 6}) player["camps"]["1"]["lit"].append(star);
     }},
    {"Artifact",
     [](Json::Value& player) {
         Json::Value& artifact = player["artifacts"]["101"];
         artifact["level"] = 8;
         artifact["star"] = 1;
         for (const auto& [attribute, percent] : {std::pair(3, 70), {3, 30}, {5, 50}})  // attribute 3 was drawn twice
             artifact["drawn"].append(drawn(attribute, percent));
     }},
};

// Reads the same hero's gain in four ways, each giving the seven values in the same order so that
// they can be compared as whole arrays.
struct Gain : PowersInBattle, testing::WithParamInterface<Power> {
    Gains inNumbers() {
        // This order binds the other three readings: hit points, attack, tenacity, hit damage,
        // dodge, accuracy, critical.
        constexpr Hero_Attr Kinds[] = {Attr_HPAdd,    Attr_AttackAdd,   Attr_TenacityAdd, Attr_HitDamageAdd,
                                       Attr_DodgeAdd, Attr_AccuracyAdd, Attr_CriticalAdd};
        Gains gains;
        std::ranges::transform(Kinds, gains.begin(), [this](Hero_Attr kind) { return hero()->GetAttr(kind, true); });
        return gains;
    }
    // The totals in the first block of the attributes' window, attack first.
    Gains inWindow() {
        HeroPropertyDetailFrame::m_pThis->Show(hero(), false);
        const auto* view = dynamic_cast<D_ScrollViewEx*>(game.control("HeroPropertyDetailFrame", "#ScrollView"));
        auto* totals = view->GetContent()->Get<D_Canvas>("Block0.CanvasContent.CanvasCells");
        Gains gains{};
        // The window has an order of its own, and this list translates it: Cell1 shows attack and
        // goes to place 1, Cell2 shows hit points and goes to place 0, Cell3 shows accuracy and
        // goes to place 5.
        for (int cell = 1; int place : {1, 0, 5, 4, 6, 3, 2})
            gains[place] = std::stoi(totals->Get<D_Label>(FormatText("Cell%d.Label", {cell++}))->GetText());
        HeroPropertyDetailFrame::m_pThis->Close(false);
        return gains;
    }
    Gains inItsBlocks() {
        // Starts from zeros, because each source's bonus is added on top of the sum so far.
        Gains gains{};
        for (const HeroBonusSource& source : HeroBonusSources())
            std::ranges::transform(gains, source.part(*hero()).bonus, gains.begin(), std::plus());
        return gains;
    }
    // The gain is what the soldier has beyond the hero's own values. Hit points and attack grow
    // with level, so the hero's current figures are subtracted; the other five are measured
    // against his table row.
    Gains inBattle() {
        begin();
        const CBaseSoldier* sent = sendHero();
        const T_HeroInfo& own = *hero()->info;
        // Converting to i64 first keeps the difference signed, so a soldier weaker than his hero
        // would show as a negative gain and not wrap around.
        return {sent->GetMaxHP() - i64(hero()->GetMaxHP()),
                i64(sent->attack) - hero()->GetAttack(),
                sent->tenacityLevel - own.Tenacity,
                sent->critDamageLevel - own.Hit_DMG,
                sent->dodge - own.Dodge,
                sent->roquet - own.Roquet,
                sent->critLevel - own.Crit};
    }
};

}  // namespace

TEST_P(Gain, IsTheSameEverywhere) {
    GetParam().have(game.player());
    Fight::SetUp();
    const Gains gains = inNumbers();
    // Without this, a source that gave nothing at all would pass, since four rows of zeros are
    // equal too.
    EXPECT_GE(std::ranges::count_if(gains, [](i64 gain) { return gain > 0; }), 2);
    EXPECT_EQ(inWindow(), gains);
    EXPECT_EQ(inItsBlocks(), gains);
    // Comes last because it leaves for the battle, while the window and its blocks are read before
    // that.
    EXPECT_EQ(inBattle(), gains);
}

// With the empty prefix and the source's name as suffix, a test is called, for example,
// Gain.IsTheSameEverywhere/Fate.
INSTANTIATE_TEST_SUITE_P(, Gain, testing::ValuesIn(Powers), [](const auto& test) { return test.param.name; });

TEST_F(PowersInBattle, DivinityIsTheSameEverywhere) {
    // The last hero in the list is the one SetUp has just appended, whom hero() finds by his
    // number.
    Json::Value& divine = game.player()["heroes"][game.player()["heroes"].size() - 1];
    divine["topLevel"] = 60;
    divine["divinity"]["level"] = StaticDB::GetDivinityInfo(2)->levels[2].ID;
    // A later blessing of the same effect overwrites the earlier one, and the map yields them by
    // rising effect.
    std::map<int, int> blessings;  // one blessing of each effect, by effect
    for (const T_DivinityEffectInfo& effect : StaticDB::GetDivinityEffectDotInfo(1)->effects)
        blessings[effect.EffectID] = effect.ID;
    Json::Value places(Json::arrayValue);
    // Place 0 stays null, so the limit of 6 below leaves room for five blessings.
    places.append(Json::Value());
    for (const auto& [effect, id] : blessings)
        if (places.size() < 6) places.append(drawn(id, 10 + effect));
    divine["divinity"]["tiers"]["1"] = places;
    Fight::SetUp();

    GodDemonInfo told{};
    std::vector<T_HeroProperty> rows;
    Player_Divinity::m_pThis->GetHeroDivinityProperty(hero(), rows);
    // Counting from the attribute of effect 1 turns attributes into indexes from 0, the same
    // indexes the soldier is asked for below.
    for (const T_HeroProperty& row : rows) told[row.attr - Player_Divinity::AttributeOf(1)] = row.next;
    HeroMainFrame::m_pThis->Show(hero(), Refresh_Property, MainTab_Divinity);
    game.run(0.5f);
    // The first two values are taken from the labels A_1 and A_2 of the hero's window and replace
    // whatever the rows gave for them.
    for (int side : {0, 1})
        told[side] = std::stoi(game.text("HeroMainDivinitySubFrame", "#Add.A_" + std::to_string(side + 1) + ".Label"));
    // Guards against a comparison of mere zeros: at least five effects must really give something.
    EXPECT_GE(std::ranges::count_if(told, [](i32 value) { return value > 0; }), 5);

    begin();
    const CBaseSoldier* sent = sendHero();
    // The loop below reads through this pointer, so the test must stop here if the hero was not
    // taken.
    ASSERT_TRUE(sent);
    for (int effect = 0; effect < Divinity_Effects - 1; ++effect)
        EXPECT_EQ(i64(sent->GetGodDemonAttr(effect)), told[effect]) << effect;
}
