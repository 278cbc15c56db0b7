/*
 * Builds the small battle that the tests of spells and damage run in: it writes the tables, makes
 * objects with round numbers and stands in as the battle's processor. The region creates an
 * object, `add` fills it, and the policy then enters it for its camp. Time moves only through
 * `run`, so a spell that flies or lasts needs it after the cast.
 */
#include "tests/battle/SpellField.h"

SpellField::SpellField() {
    region.InitRegionInfo(0);
    region.SetAreaInfo(&m_area);
    magic.EndBattle();
    // Writes empty tables, so that the files exist for tests that never write skills of their own.
    tables("");
}

void SpellField::tables(const std::string& skills, const std::string& buffers, const std::string& summons) {
    m_package.write("kq_data/Skill.xml", "<s>" + skills + "</s>");
    m_package.write("kq_data/Buffer.xml", "<b>" + buffers + "</b>");
    m_package.write("kq_data/Summon.xml", "<s>" + summons + "</s>");
    // `add` sets the `baseId` 7, which is the Id of this hero.
    m_package.write("kq_data/Hero.xml", R"(<h><h Id="7" Mark="7" Skill1="1" HP="500" Attack="100"/></h>)");
}

CBaseSoldier* SpellField::add(CBaseSoldier* object, E_GameObjectType type, u8 camp, int x, int y, int hp) {
    object->type = type;
    object->targetClass = i8(-type);
    object->camp = camp;
    object->magic = &magic;
    object->baseId = 7;
    object->attack = 1000;
    object->roquet = 10000;
    object->SetMaxHP_A(hp);
    object->SetCurrHP(hp);
    object->setPosition(region.stage.GetMapPositionByCell(x, y, true));
    return object;
}

CBaseSoldier* SpellField::hero(u8 camp, int x, int y, int hp) {
    CBaseSoldier* object = add(region.CreateBaseHero(65535, camp), Object_Hero, camp, x, y, hp);
    policy.AddBattleHero(camp, object);
    return object;
}

CBaseSoldier* SpellField::soldier(u8 camp, int x, int y, int hp) {
    CBaseSoldier* object = add(region.CreateBaseSoldier(), Object_Soldier, camp, x, y, hp);
    policy.AddBattleSoldier(camp, object);
    return object;
}

void SpellField::run(int ms) {
    // A part of 100 ms counts as a whole frame, so 150 gives two. The clock goes on from the last
    // call, and it moves before the spells are updated.
    for (; ms > 0; ms -= 100) {
        ++m_frame;
        m_time += 100;
        magic.UpdateCurrTime(m_time);
        magic.UpdateMagic();
        magic.Update();
        policy.DealDeletedObject(m_frame);
    }
}

CBaseSoldier* SpellField::Summon(const Kq_Hero_Data& data, const Kq_Hero_Position& position, CBaseSoldier* owner,
                                 CBaseSoldier*) {
    // The position is a place on the map but `add` takes cells, so the object lands in the middle
    // of its cell.
    const Kq_Point_ cell = region.stage.GetCellPosition(position.x, position.y);
    CBaseSoldier* object =
        add(region.CreateBaseHero(data.id, position.camp), Object_Hero, position.camp, cell.x, cell.y, 1000);
    object->baseId = data.baseId;
    object->bossClass = CBaseObject::SummonClass;
    object->link = owner;
    policy.AddBattleHero(position.camp, object);
    // The talents have to be on the object before the call below casts those that act on being
    // placed.
    for (const auto& talent : owner->secondarySkills) object->SetSecondarySkillID(talent.id, talent.level);
    magic.HeroCastTalent(object, On_Placed);
    return object;
}
