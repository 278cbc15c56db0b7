/*
 * Sets up the small battlefield for tests that need a region but no running battle. The
 * constructor writes a few XML tables and then prepares the region; build and hero turn short
 * arguments into the records the game works with.
 */
#include "tests/battle/Field.h"

Field::Field() {
    package.write("kq_data/Building.xml", R"(<b>
        <b Id="2" Type="1" SubType="4" Lattice1="1"><l Dodge="7"/></b>
        <b Id="3" Type="1" SubType="1" Lattice1="3" Lattice2="1"><l BindHero="1,1,1"/></b>
        <b Id="4" Type="0" SubType="10" Lattice1="2" Lattice2="1"><l/></b>
        <b Id="5" Type="4" SubType="1" Lattice1="1"><l/></b>
        <b Id="6" Type="0" SubType="2" Lattice1="2" Lattice2="1"><l BindHero="1,1,1"/></b></b>)");
    package.write(
        "kq_data/Soldier.xml",
        R"(<s><s Id="1" Move_Speed="90" Move_Type="2"><l Lvl="1" Hit_DMG="5" Roquet="100" Dodge="200" Crit="300"
        Tenacity="400"/></s></s>)");
    package.write("kq_data/Hero.xml", R"(<h><h Id="100" Mark="7" Race="3" Move_Speed="60" Move_Type="1" Skill1="20"
        Natural="101,102,0,103" Quality="2" Dodge="50"/></h>)");
    package.write("kq_data/Skill.xml", R"(<s><s Id="101" Mark="1" Lvl="1" Condition="4"/>
        <s Id="102" Mark="2" Lvl="1"/><s Id="103" Mark="3" Lvl="1"/><s Id="111" Mark="1" Lvl="3"/>
        <s Id="201" Mark="20" Lvl="1"/></s>)");
    // The tables are written first, so that they are there when the region is set up.
    region.InitRegionInfo(0);
    region.SetAreaInfo(&area);
}

CBaseBuilding* Field::build(u16 id, u8 baseId, int x, int y, int level) {
    CBaseBuilding* building = region.CreateBaseBuilding(id);
    // Levels count from 1 for callers but from 0 in the record, so level 0 would wrap to 255. The
    // record is local, and its address must not be kept beyond this call.
    const EctypeBuilding data{0, id, u16(x), u16(y), u8(level - 1), baseId};
    region.PushDefenderBuilding(building, &data, nullptr);
    return building;
}

Kq_Hero_Data Field::hero(u16 id, u16 site) {
    // Fields not set below stay zero.
    Kq_Hero_Data data{};
    data.id = id;
    data.baseId = Knight;
    data.site = site;
    data.level = 1;
    data.skillLevel = 1;
    data.owner = 77;
    return data;
}
