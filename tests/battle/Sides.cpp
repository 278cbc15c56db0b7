// How the heroes of players enter battles.
#include "Classes/Logic/Battle/BattleVideoRecords.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "tests/battle/Battlefield.h"

namespace {

// The constructor's body runs after the members below are made, so `hero` and `pet` exist when it
// fills them. The tests look for these ids and levels, and for the team 77, on the soldiers made
// from them.
struct SidesTest : testing::Test {
    SidesTest() {
        hero->id = 5;
        hero->level = 3;
        hero->skillLevel = 4;
        pet->id = 40001;
        pet->level = 2;
        battles->ReSetTeamId(77);
    }

    Battlefield field;
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    Hero* hero = GameObjectManager::m_pThis->Create<Hero>(Battlefield::Fighter);
    Hero* pet = GameObjectManager::m_pThis->Create<Hero>(Battlefield::Pet);
};

}  // namespace

TEST_F(SidesTest, AHeroBringsItsPet) {
    hero->pet = pet;
    const CBaseSoldier* attacker = battles->PushAttackerHero(hero, {1000, 500}, 3);
    ASSERT_TRUE(attacker);
    EXPECT_EQ(attacker->owner, 77);
    EXPECT_EQ(attacker->key, 5);
    EXPECT_EQ(attacker->level, 3);
    ASSERT_EQ(field.battle.region.GetPetList().size(), 1u);
    const auto companion = static_cast<const CBaseSoldier*>(field.battle.region.GetPetList().front());
    // The pet is an object of its own, tied to its hero by the `primaryID` of the hero's soldier.
    EXPECT_EQ(companion->GetHeroSiteID(), attacker->primaryID);
    EXPECT_EQ(companion->getPosition(), attacker->getPosition());
    EXPECT_EQ(companion->facing, 3);
}

TEST_F(SidesTest, BonusesAddUp) {
    // Column 1 adds to the attack and column 0 to the hit points, whatever the source: 10 + 5 = 15
    // and 100.
    hero->add[Add_SoulArms][1] = 10;
    hero->add[Add_Fate][1] = 5;
    hero->add[Add_Artifact][0] = 100;
    const CBaseSoldier* plain = field.defend(Battlefield::Fighter, 9, 9);
    const CBaseSoldier* strong = battles->PushDefenderHero(hero, 0);
    field.start();
    // Growth starts above level 1. At level 3 the attack is 95 + 4 x 2 = 103, and the bonuses come
    // on top of that.
    const auto grown = [](const CBaseSoldier* soldier, int base, int step) {
        return base + step * (soldier->level - 1);
    };
    EXPECT_EQ(i32(plain->attack), grown(plain, 95, 4));
    EXPECT_EQ(i32(strong->attack), grown(strong, 95, 4) + 15);
    EXPECT_EQ(strong->GetMaxHP(), grown(strong, 1600, 80) + 100);
}

TEST_F(SidesTest, ATotemsSkillIsCappedByItsBuilding) {
    // The lower level counts: the hero's 4 is cut to 2, while a limit of 255 leaves it alone.
    EXPECT_EQ(battles->PushHeroBindTotemBuild(hero, 0, 2)->GetSkillLevel(), 2);
    EXPECT_EQ(battles->PushHeroBindTotemBuild(hero, 0, 255)->GetSkillLevel(), 4);
}

TEST_F(SidesTest, TheVideoShowsHowFarAHeroIs) {
    const CBaseSoldier* object = battles->PushDefenderHero(hero, 0);
    std::vector<int> flags;
    // Each flag replaces the one before. 19 still belongs to the first step and 120 stays on the
    // last. The value 16 is skipped between 40 and 60, so the flag isn't a plain shift by the
    // number of steps.
    for (u8 fate : {0, 1, 19, 20, 40, 60, 80, 100, 120}) {
        hero->fateLevel = fate;
        MSG_BATTLE_INIT_SINGLE entry{};
        battles->GetHeroEquipSoulArms(object, &entry);
        flags.push_back(entry.heroFlags);
    }
    EXPECT_EQ(flags, (std::vector<int>{0, 2, 2, 4, 8, 32, 64, 128, 128}));
}
