/*
 * Checks how a battle's lists take in soldiers, heroes and buildings for each camp and let them go
 * again. The fixture creates a unit in the region of its field and then hands it to the lists, so
 * both have to agree on who is there. A deletion only notes the object; DealDeletedObject carries
 * it out later and reports a fallen wall. The last two tests cover barracks that watch their
 * surroundings and heroes bound to a building.
 */
#include "battle/BattleLists.h"

#include "tests/battle/Field.h"

struct BattleSides : testing::Test {
    Field field;
    Region& region = field.region;
    BattleLists lists;

    BattleSides() {
        lists.SetCurrRegion(&region);
        lists.BattleBegin(1);
    }
    static void raise(CBaseObject* object, u8 camp) {
        object->camp = camp;
        object->SetMaxHP(100);
        object->SetCurrHP(100);
    }
    CBaseSoldier* soldier(u8 camp, u16 barrack = 0) {
        CBaseSoldier* soldier = region.PushSoldier(barrack, Field::Archer, 1, nullptr);
        raise(soldier, camp);
        soldier->targetClass = -Object_Soldier;
        lists.AddBattleSoldier(camp, soldier);
        return soldier;
    }
    CBaseSoldier* hero(u16 id, u8 camp, u8 bossClass = 0) {
        CBaseSoldier* hero = region.CreateHero(Field::hero(id), nullptr, camp, 0);
        raise(hero, camp);
        hero->targetClass = -Object_Hero;
        // Has to be set before the hero is handed over, because the lists hold a summon back until
        // the next DealDeletedObject, but not a boss.
        hero->bossClass = bossClass;
        lists.AddBattleHero(camp, hero);
        return hero;
    }
    CBaseBuilding* building(u16 id, u8 baseId, int x, int y) {
        CBaseBuilding* building = field.build(id, baseId, x, y);
        raise(building, 0);
        return building;
    }
};

TEST_F(BattleSides, TakeOutTheDeadAtTheEndOfAFrame) {
    CBaseSoldier *first = soldier(0), *second = soldier(0);
    first->target = second->target = second;
    const u16 id = second->primaryID;
    second->SetCurrHP(0);
    lists.deleteINode(second);
    lists.deleteINode(second);  // a second time
    EXPECT_EQ(lists.GetHumanList(0).size(), 2u);
    EXPECT_FALSE(lists.DealDeletedObject(100));
    EXPECT_EQ(lists.GetHumanList(0), (ObjectList{first}));
    EXPECT_EQ(region.GetSoldiersList(), (ObjectList{first}));

    lists.ClearDeletedNode();
    first->SetCurrHP(0);
    lists.deleteINode(first);
    // The second soldier was taken out at 100, so at 600 exactly 500 have passed and its id can
    // still be found. At 601 it is gone, while the first, taken out at 600, remains.
    lists.DealDeletedObject(600);
    EXPECT_TRUE(region.GetBaseObject(id));  // a spell may still refer to the object
    lists.DealDeletedObject(601);
    EXPECT_FALSE(region.GetBaseObject(id));
    EXPECT_TRUE(region.GetBaseObject(first->primaryID));
}

TEST_F(BattleSides, KeepOwnUnitsThatMayStillRevive) {
    CBaseSoldier* fallen = soldier(1);
    // Camp 1 differs from camp 0 here: the soldier stays listed until ModifyRenasceneTimes_ has
    // been called on its spell state.
    lists.deleteINode(fallen);
    lists.DealDeletedObject(1);
    EXPECT_EQ(lists.GetHumanList(1).size(), 1u);
    lists.ClearDeletedNode();
    fallen->spell.ModifyRenasceneTimes_();
    lists.deleteINode(fallen);
    lists.DealDeletedObject(2);
    EXPECT_TRUE(lists.GetHumanList(1).empty());
}

TEST_F(BattleSides, TellWhenAWallFalls) {
    CBaseBuilding *wall = building(1, Field::Wall, 2, 2), *tower = building(2, Field::Tower, 5, 5);
    lists.AddBattleWall(0, wall);
    lists.AddBattleBuilding(0, tower);
    lists.FreeBattleSort(tower);
    EXPECT_FALSE(lists.DealDeletedObject(1));
    lists.FreeBattleSort(wall);
    EXPECT_TRUE(lists.DealDeletedObject(2));
    EXPECT_TRUE(region.GetBuildingList().empty());
}

TEST_F(BattleSides, LetSummonsJoinAfterTheFrame) {
    CBaseSoldier* summon = hero(5, 0, CBaseObject::SummonClass);
    CBaseSoldier* boss = hero(6, 0, 1);
    EXPECT_EQ(lists.GetHeroList(0), (ObjectList{boss}));
    lists.DealDeletedObject(1);
    EXPECT_EQ(lists.GetHeroList(0), (ObjectList{boss, summon}));
    // With true as the second argument the boss is counted too, so this is 1 without any building.
    EXPECT_EQ(lists.GetBuildingNum(0, true), 1);
    lists.FreeBattleSort(boss);
    lists.DealDeletedObject(2);
    EXPECT_EQ(lists.GetBuildingNum(0, true), 0);
    EXPECT_FALSE(lists.GetHeroNum(0));
    EXPECT_TRUE(lists.GetObjectNum(0));
}

TEST_F(BattleSides, FindTheFirstHeroOfAKey) {
    CBaseSoldier *dead = hero(5, 0), *other = hero(5, 0);
    dead->SetCurrHP(0);
    // The search stops at the first hero with the key. That one is dead, so nothing is found
    // although the other one lives.
    EXPECT_FALSE(lists.GetBattleHero(0, 5));
    EXPECT_EQ(lists.GetBattleBossHero(5), dead);
    EXPECT_TRUE(other->GetCurrHP());
}

TEST_F(BattleSides, AlertBarracks) {
    CBaseBuilding* barrack = building(6, Field::Barrack, 8, 8);  // the centre of the building is the cell 9, 9
    lists.AddAlertBarrack(barrack, 3);
    CBaseSoldier *near = soldier(1), *far = soldier(1), *dead = soldier(1);
    const auto put = [&](CBaseObject* object, int x, int y) {
        object->setPosition(region.stage.GetMapPositionByCell(x, y, true));
    };
    put(near, 9, 13);
    put(far, 9, 14);
    put(dead, 9, 9);
    dead->SetCurrHP(0);
    lists.BarrackAlert(6, 1);
    // Seen from the centre 9, 9, a range of 3 takes in the soldier 4 cells away but not the one 5
    // cells away. The dead one stands in the centre itself and is still left out.
    EXPECT_EQ(lists.GetBarrackFoeman(6), (ObjectList{near}));
    EXPECT_TRUE(lists.OnBarrackFightArea(6, near) && !lists.OnBarrackFightArea(6, far));
    const Kq_Point_ inside = region.stage.GetMapPositionByCell(11, 9, true);
    EXPECT_TRUE(lists.OnBarrackArea(6, inside.x, inside.y));
    EXPECT_FALSE(lists.OnBarrackArea(6, near->getPosition().x, near->getPosition().y));
    lists.ClearAlertFoeman();
    EXPECT_TRUE(lists.GetBarrackFoeman(6).empty());
}

TEST_F(BattleSides, WeakenWhatBoundHeroesAimAt) {
    field.package.write("kq_data/BuildingBindHero.xml", R"(<b>
        <g Type1="0" Type2="0"><l Exp="0" Defense_Attack2="20" AOE_Number="1" SkillId="7"/></g>
        <g Type1="0" Type2="1"><l Exp="0" Defense_Attack2="30" AOE_Number="2"/></g></b>)");
    CBaseBuilding* barrack = building(6, Field::Barrack, 8, 8);
    lists.BuildingBindHero(barrack, 6);
    // The entries of both groups are added up, 1 + 2 = 3; the skill comes from the only one that
    // names it.
    EXPECT_EQ(lists.GetBuildingBindHero(barrack).AOE_Number, 3);
    EXPECT_EQ(lists.GetBuildingBindHero(barrack).SkillId, 7);

    CBaseSoldier *first = soldier(1), *second = soldier(1);
    const auto taken = [](const CBaseObject* object) { return object->spell.GetLessenDamage(); };
    // 20 + 30 = 50 percent more damage turn 10000 into 15000. Aiming at the first again adds
    // nothing, and the change to the second sets the first back to 10000.
    for (CBaseSoldier* target : {first, first, second}) {
        barrack->target = target;
        lists.BuildingCastBuffer(barrack, false);
        EXPECT_EQ(taken(target), 15000);
    }
    EXPECT_EQ(taken(first), 10000);
    lists.BuildingCastBuffer(barrack, true);
    // A second release must not push the value below 10000.
    lists.BuildingCastBuffer(barrack, true);
    EXPECT_EQ(taken(second), 10000);
}
