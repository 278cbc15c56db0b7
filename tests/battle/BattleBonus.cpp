/*
 * Checks which bonuses of a scene are accepted, which of them win, and what they make of a hero or
 * a building. A bonus is first stored with SetSceneAddtional, and CalcAddtional then writes the
 * result straight into the object's own values, so a second calculation starts from the changed
 * ones. The last test covers further values kept by id in the same class.
 */
#include "battle/BattleBonus.h"

#include "battle/CBaseBuilding.h"
#include "battle/CBaseSoldier.h"

using Bonus = Kq_Scene_Addtional;

// Fields not named here stay zero. A percentage counts in ten-thousandths: 5000 is one half.
static Bonus bonus(u8 objects, u16 object, u8 attribute, i32 value, bool isPercentage = false) {
    Bonus bonus{};
    bonus.objects = objects;
    bonus.object = object;
    bonus.attribute = attribute;
    bonus.value = value;
    bonus.isPercentage = isPercentage;
    return bonus;
}

// A bonus with objects 0 finds this hero by key, one with objects 1 by baseId, and one with
// objects 9 applies to all.
struct Knight : CBaseSoldier {
    Knight() {
        type = Object_Hero;
        key = 3;
        baseId = 100;
        attack = 1000;
        SetMaxHP(2000);
        SetCurrHP(2000);
    }
};

TEST(BattleBonuses, RaiseHeroes) {
    struct Case {
        std::vector<Bonus> bonuses;
        i32 attack, maxHP, hp;
    };
    // Attribute 2 sets the attack, while 51 adds to it. Percentages for all and for the hero's
    // baseId multiply: 1000 / 2 / 2 = 250. Adding INT32_MAX to the hit points stops at INT32_MAX
    // instead of overflowing.
    const std::vector<Case> cases = {
        // The bonus for the hero himself replaces the one for all.
        {{bonus(9, 0, 2, 500), bonus(0, 3, 2, 800)}, 800, 2000, 2000},
        {{bonus(0, 4, 2, 800), bonus(1, 101, 2, 800)}, 1000, 2000, 2000},  // bonuses of other heroes
        {{bonus(9, 0, 2, 5000, true), bonus(1, 100, 2, 5000, true)}, 250, 2000, 2000},
        {{bonus(0, 3, 1, 5000, true)}, 1000, 1000, 1000},  // hit points never exceed their maximum
        {{bonus(0, 3, 2, -5)}, 1000, 2000, 2000},          // a value below 0 is ignored
        {{bonus(0, 3, 51, -5), bonus(0, 3, 50, 1000, true)}, 995, 2200, 2200},
        {{bonus(0, 3, 57, 100)}, 1100, 2100, 2100},
        {{bonus(0, 3, 50, INT32_MAX)}, 1000, INT32_MAX, INT32_MAX},
        {{bonus(0, 3, 2, 700), bonus(0, 3, 2, 600)}, 600, 2000, 2000},  // the later bonus replaces the earlier one
    };
    for (const Case& one : cases) {
        BattleBonus all;
        for (const Bonus& bonus : one.bonuses) EXPECT_TRUE(all.SetSceneAddtional(&bonus));
        Knight hero;
        all.CalcAddtional(&hero);
        // The number printed on failure is the index of the case.
        EXPECT_EQ(hero.attack, u32(one.attack)) << &one - &cases[0];
        EXPECT_EQ(hero.GetMaxHP(), one.maxHP) << &one - &cases[0];
        EXPECT_EQ(hero.GetCurrHP(), one.hp) << &one - &cases[0];
    }
}

TEST(BattleBonuses, RaiseBuildingsByTheirOwnNumbers) {
    BattleBonus all;
    for (const Bonus& bonus : {bonus(9, 0, 102, 60), bonus(9, 0, 105, 7), bonus(9, 0, 157, 5), bonus(9, 0, 2, 9)})
        all.SetSceneAddtional(&bonus);
    CBaseBuilding building;
    building.type = Object_Building;
    building.SetMaxHP(10);
    all.CalcAddtional(&building);
    // Buildings use the heroes' numbers plus 100: 102 sets 60 and 157 adds 5, while the plain 2
    // leaves them alone.
    EXPECT_EQ(building.attack, 65u);
    EXPECT_EQ(building.skill, 7);
    EXPECT_EQ(building.critLevel, 5);

    const Bonus tower = bonus(9, 0, 102, 60);
    all.DelSceneAddtional(&tower);
    // The first calculation left 65 here. From 1, only the added 5 remains, which gives 6.
    building.attack = 1;
    all.CalcAddtional(&building);
    EXPECT_EQ(building.attack, 6u);
}

TEST(BattleBonuses, RefuseNonsense) {
    Bonus wrong = bonus(0, 3, 2, 5);
    wrong.camp = 2;
    // A plain value below 0 is accepted and ignored later, but a percentage below 0 is refused at
    // once, as is a value of 0.
    for (const Bonus& bonus : {wrong, bonus(10, 3, 2, 5), bonus(0, 3, 2, 0), bonus(0, 3, 2, -1, true)})
        EXPECT_FALSE(BattleBonus().SetSceneAddtional(&bonus));
}

TEST(BattleBonuses, KeepWhatRelicsGive) {
    BattleBonus all;
    all.SetHolySpiritAttribute(5, {1, 2, 3, 4, 5, 6, 7});
    EXPECT_EQ(all.GetHolySpiritAttribute(5).critDamage, 4);
    EXPECT_EQ(all.GetHolySpiritAttribute(6).critDamage, 0);
    for (auto [id, value] : {std::pair(0, 9), {30, 9}, {1001, 9}}) all.SetHolySpiritBuffer(5, id, value);
    // Types and values are parallel lists. Id 0 is left out, and 1001 is kept as type 255 with the
    // id itself as its value, not the 9.
    EXPECT_EQ(all.GetHolySpiritBuffer(5)->types, (std::vector<u8>{30, 255}));
    EXPECT_EQ(all.GetHolySpiritBuffer(5)->values, (std::vector<i32>{9, 1001}));
    all.SetHolyFoundry(5, 1, 1000, 9);
    EXPECT_TRUE(all.GetHolyFoundry(5, 1)->types.empty());
    all.SetHolyFoundrySkill(5, 2, 70, 8);
    EXPECT_EQ(all.GetHolyFoundrySkill(5, 2)->at(70), 8);

    const DivinityBattleHeroData data{3, {1, 2}};
    all.SetGodDemonData(5, &data);
    // Found by both numbers, the 5 and the data's own 3; after the deletion the same question
    // gives null.
    EXPECT_EQ(all.GetGodDemonData(5, 3)->at(1), 2);
    all.DelGodDemonData(5, 3);
    EXPECT_FALSE(all.GetGodDemonData(5, 3));
}
