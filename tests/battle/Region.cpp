/*
 * Checks how the battle's Region makes, numbers, places and forgets its objects. Most tests take a
 * Field, which brings a region along with the static tables, put objects on it and then ask for
 * them by number, cell or hero id. The obstacle map, the list of heroes and the pointers between
 * objects have to follow each change. An object is removed in three steps: taken off the field,
 * forgotten by the others, and then given back. Two helpers turn skills and building levels into
 * plain numbers that are easy to compare.
 */
#include "battle/Region.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "battle/BindHeroMessages.h"
#include "tests/battle/Field.h"

TEST(BattleRegion, NumbersItsObjects) {
    Field field;
    Region& region = field.region;
    CBaseBuilding* tower = field.build(9, Field::Tower, 5, 5);
    // Numbers start at 51 and are shared by all kinds of objects, so the soldier and the hero made
    // next get 52 and 53.
    EXPECT_EQ(tower->primaryID, 51);
    // A building can be found in two ways: by the id it was built with, here 9, and by its number
    // in the battle, here 51.
    EXPECT_EQ(region.GetBaseBuilding(9), tower);
    EXPECT_EQ(region.GetBuilding(51), tower);
    CBaseSoldier* soldier = region.PushSoldier(0, Field::Archer, 1, nullptr);
    EXPECT_EQ(soldier->primaryID, 52);
    EXPECT_EQ(soldier->key, 52);
    CBaseSoldier* hero = region.PushDefenderHero(Field::hero(3), nullptr);
    EXPECT_EQ(region.GetHeroPrimaryID(3, 0), 53);
    EXPECT_EQ(region.GetBaseHero(3, 0), hero);
    // The second argument is the side. The defender's hero is on side 0, so side 1 doesn't have
    // him.
    EXPECT_FALSE(region.GetBaseHero(3, 1));
    region.ClearRegionInfo();
    EXPECT_TRUE(region.GetSoldiersList().empty() && !region.GetBaseObject(52) && !region.GetObstacleInfo(640, 0));
    // Clearing also starts the numbering anew.
    EXPECT_EQ(region.CreateBaseSoldier()->primaryID, 51);
}

TEST(BattleRegion, RefusesObjectsWhenTheNumbersRunOut) {
    Region region;
    int count = 0;
    while (region.CreateBaseSoldier()) ++count;
    // The numbers 51 to 65534 can be given out. After that, heroes and protectors are refused as
    // well, since they draw on the same numbers.
    EXPECT_EQ(count, 65534 - 50);
    EXPECT_FALSE(region.CreateBaseProtector(1, 0));
    EXPECT_FALSE(region.CreateBaseHero(1, 0));
    CBaseSoldier* gone = region.GetBaseObject(3000);
    gone->type = Object_Soldier;
    region.DeleteManagerObject(gone);
    // 3000 is the only number that is free again, so the hero has to get it.
    EXPECT_EQ(region.CreateBaseHero(1, 0)->primaryID, 3000);
}

TEST(BattleRegion, MarksWhereBuildingsStand) {
    Field field;
    Region& region = field.region;
    // Looks up a cell by its place on the map, since obstacles are asked for by position.
    const auto at = [&](int x, int y) {
        const Kq_Point_ place = region.stage.GetMapPositionByCell(x, y, true);
        return region.GetObstacleInfo(place.x, place.y);
    };
    CBaseBuilding* wall = field.build(1, Field::Wall, 2, 3);
    field.build(2, Field::Tower, 5, 5);
    field.build(3, Field::Flag, 9, 9);        // flags can be walked over
    field.build(4, Field::Tower, 19, 65000);  // lies outside the map
    EXPECT_EQ(at(2, 3), 151);
    // The tower at (5, 5) reaches to (7, 7) but not to (8, 7), which the next line expects to be
    // free.
    EXPECT_EQ(at(7, 7), 201);
    // Besides the tower's edge, this covers the flag and the tower that lies outside. A row of
    // 65000 must not come out as a place on the map.
    EXPECT_EQ(at(8, 7) + at(9, 9) + at(19, 0), 0);
    // Off the map the answer is -1, which differs from the 0 of a free cell.
    EXPECT_EQ(region.GetObstacleInfo(-3000, 0), -1);
    EXPECT_EQ(region.GetNodeByCell(2, 3), wall);
    region.RemoveBuilding(wall);
    EXPECT_EQ(at(2, 3), 0);
    EXPECT_FALSE(region.GetNodeByCell(2, 3));
}

static std::vector<int> skillsOf(const CBaseSoldier* hero) {
    std::vector<int> skills;
    for (const auto& skill : hero->secondarySkills) skills.push_back(skill.id);
    return skills;
}

TEST(BattleRegion, GivesUnitsTheirStaticValues) {
    Field field;
    Region& region = field.region;
    const CBaseSoldier* archer = region.PushSoldier(0, Field::Archer, 1, nullptr);
    EXPECT_EQ(archer->baseMoveSpeed, 300);
    EXPECT_EQ(archer->layer, 2);
    EXPECT_EQ(archer->critLevel, 300);

    Kq_Hero_Data data = Field::hero(3);
    // Two values in one number, the higher byte first: 0x0102 is read as 1 and 2.
    data.protectorValue = 0x0102;
    const CBaseSoldier* hero = region.CreateHero(data, nullptr, 1, 0);
    EXPECT_EQ(skillsOf(hero), (std::vector<int>{101, 102}));  // skills up to the first 0
    EXPECT_EQ(hero->secondarySkills[0].type, 4);
    EXPECT_EQ(hero->skill, 201);
    EXPECT_EQ(hero->repress, (std::array<u16, 2>{1, 2}));
    // Puts three values side by side to check them at once: 50307 stands for mark 7, race 3 and
    // dodge 50.
    EXPECT_EQ(hero->heroMark + hero->race * 100 + hero->dodge * 1000, 50307);

    data.id = 4;
    data.skillMarker = 102;
    data.talentSkill = 111;
    EXPECT_EQ(skillsOf(region.CreateHero(data, nullptr, 1, 9)), (std::vector<int>{102, 111}));
    EXPECT_TRUE(region.GetBaseHero(4, 1));
    EXPECT_EQ(region.GetHeroList().size(), 1u);  // the hero has no place on the field
    EXPECT_EQ(region.GetObjectData(region.GetHeroPrimaryID(4, 1))->talentSkill, 111);
}

TEST(BattleRegion, KeepsTheHigherLevelOfASkill) {
    Field field;
    CBaseSoldier hero;
    // 111 is a higher level of 101 and takes its place at the front, so the second 101 changes
    // nothing. 999 isn't a known skill and is passed over.
    for (u16 skill : {101, 102, 111, 101, 999}) Region::AddTalentSkill(skill, &hero);
    EXPECT_EQ(skillsOf(&hero), (std::vector<int>{111, 102}));
}

TEST(BattleRegion, GrantsTheSkillsOfWhatAHeroCarries) {
    Field field;
    field.package.write("kq_data/Talent.xml", R"(<t><List Id="9" SkillID="102,0"/></t>)");
    field.package.write("kq_data/SoularmsSkill.xml", R"(<s><s Id="5" Type="1" SkillID="0,103"/></s>)");
    field.package.write("kq_data/CampStar.xml", R"(<s><s TypeId="3"><l CaSkill="101"/><l CaSkill="111"/></s></s>)");
    field.package.write("kq_data/EquipBase.xml",
                        R"(<e><e TypeID="5"><s Points="1"><s SuitId="7" SuitNum="2" Skill_Id="201"/>
        <s SuitId="8" SuitNum="4" Skill_Id="103"/></s></e></e>)");
    Kq_Hero_Data data = Field::hero(3);
    // With this marker the hero brings no skills of his own, so the list below holds just what the
    // tables grant.
    data.skillMarker = Region::NoHero;
    data.talent = 9;
    data.soulArmsSkill = 5;
    // Level 2 picks the second entry of the camp's stars, which is 111.
    data.campStarLevel = 2;
    data.runes = {0, 0, 7, 0};
    // Runes of suit 7 give 201, the talent 102, the soul arms 103 and the camp's star 111. The
    // zeros in the tables add no skill.
    EXPECT_EQ(skillsOf(field.region.CreateHero(data, nullptr, 1, 0)), (std::vector<int>{201, 102, 103, 111}));
}

TEST(BattleRegion, PlacesHeroesAtTheirPostsAndPetsAtTheirMasters) {
    Field field;
    Region& region = field.region;
    field.build(8, Field::Post, 10, 10);
    field.build(9, Field::Tower, 5, 5);
    CBaseSoldier* hero = region.PushDefenderHero(Field::hero(3, 8), nullptr);
    const Kq_Point_ cell = region.stage.GetNodeCellPostion(hero);
    EXPECT_TRUE(cell.x >= 9 && cell.x <= 12 && cell.y >= 9 && cell.y <= 12);
    EXPECT_EQ(hero->GetHeroSiteID(), 8);
    EXPECT_FALSE(region.PushAttackerHero(Field::hero(4, 9), nullptr));  // a tower is no post

    // For a pet, the place that otherwise names the post holds the number of its master.
    Kq_Hero_Data data = Field::hero(40, hero->primaryID);
    data.level = 99;
    data.owner = 5;
    const CBaseSoldier* pet = region.CreatePet(data, nullptr, 0);
    EXPECT_EQ(pet->link, hero);
    EXPECT_EQ(hero->link, pet);
    // The level is cut from 99 to 35, and the owner given in the data is replaced too.
    EXPECT_EQ(pet->level, 35);
    EXPECT_EQ(pet->owner, 77);
    EXPECT_EQ(region.stage.GetNodeCellPostion(pet), cell);
    EXPECT_EQ(skillsOf(pet), (std::vector<int>{201, 101, 102}));

    // A hero called by the pet has no building to guard.
    const CBaseSoldier* summon = region.CreateHero(Field::hero(Region::NoHero, pet->GetHeroSiteID()), nullptr, 0, 0);
    EXPECT_EQ(summon->GetHeroSiteID(), 0);
}

TEST(BattleRegion, ForgetsObjectsForGood) {
    Field field;
    Region& region = field.region;
    CBaseBuilding* tower = field.build(9, Field::Tower, 5, 5);
    CBaseSoldier* hero = region.PushDefenderHero(Field::hero(3), nullptr);
    CBaseSoldier* summon = region.CreateHero(Field::hero(Region::NoHero), nullptr, 0, 0);
    // Marks the object as summoned, which decides what remains of it: its number is free
    // afterwards, while the ordinary hero can still be found.
    summon->bossClass = CBaseObject::SummonClass;
    // Both point at an object that is about to go. ResetMemoryPtr has to clear such pointers
    // before the object is given back, or they would lead nowhere.
    tower->target = hero->secondTarget = summon;
    CBaseBuilding* wall = field.build(1, Field::Wall, 2, 3);
    for (CBaseObject* object : std::initializer_list<CBaseObject*>{hero, summon, wall}) {
        region.DeleteObject(object);
        region.ResetMemoryPtr(object);
        region.DeleteManagerObject(object);
    }
    EXPECT_TRUE(region.GetHeroList().empty());
    EXPECT_EQ(region.GetBaseHero(3, 0), hero);  // ordinary heroes stay
    // 53 is the summoned hero, made after the tower and the ordinary one.
    EXPECT_FALSE(region.GetBaseObject(53));
    EXPECT_FALSE(tower->target);
    EXPECT_FALSE(region.GetNodeByCell(2, 3));
}

// Writes each entry as one number: 23 is type 0, 2 at level 3. An entry without level data counts
// as level 0, and an unknown building gives an empty list.
static std::vector<int> levels(const Region& region, int building) {
    std::vector<int> all;
    if (const auto* list = region.GetBuildingBindHeroLevelInfo(building))
        for (const auto& entry : *list)
            all.push_back(entry.type1 * 100 + entry.type2 * 10 + (entry.info ? entry.info->Lvl : 0));
    return all;
}

TEST(BattleRegion, CountsTheHeroesBoundToBuildings) {
    Field field;
    field.package.write("kq_data/BuildingBindHero.xml", R"(<b><g Type1="0" Type2="0"><l Exp="0"/></g>
        <g Type1="0" Type2="1"><l Exp="0"/></g><g Type1="0" Type2="2"><l Exp="0"/><l Exp="3"/><l Exp="4"/></g></b>)");
    Region& region = field.region;
    CBaseBuilding* barrack = field.build(6, Field::Barrack, 5, 5);
    region.AddBuildingBindHeroLevel(barrack);
    // Without any heroes, each of the three kinds starts at level 1.
    EXPECT_EQ(levels(region, 6), (std::vector<int>{1, 11, 21}));

    MSG_RESP_ECTYPE_BUILDING_PLUS plus{};
    plus.count = 1;
    plus.bytes[6] = 6;
    plus.bytes[10] = 3;  // the third kind's level
    region.AddBuildingBindHeroLevel(&plus);
    // The message replaces the earlier entries. The two kinds whose level it leaves at 0 are gone
    // from the list.
    EXPECT_EQ(levels(region, 6), (std::vector<int>{23}));

    // The heroes have to be on the field before the bonds arrive, which refer to them by the ids 3
    // and 4.
    for (u16 id : {3, 4}) region.PushDefenderHero(Field::hero(id), nullptr);
    MSG_RESP_BUILDINGBINDHERO bonds{};
    bonds.count = 99;  // more bonds than the record holds
    bonds.bytes[24] = 6;
    bonds.bytes[28] = 200;
    bonds.bytes[29] = 3;
    bonds.bytes[30] = 4;
    region.Server_RespBuildingBindHero(&bonds);
    // Two heroes with one point of experience each, and their levels.
    EXPECT_EQ(levels(region, 6), (std::vector<int>{23}));
}
