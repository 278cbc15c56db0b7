#pragma once
#include "battle/IBaseProcessor.h"
#include "tests/support/Package.h"

// A battle with 40 x 40 cells, and no objects but those of a test. All attacks hit, without luck.
struct SpellField : IBaseProcessor {
    SpellField();

    // Writes the table of skills, and its tables of buffs and summons. Call it before anything asks for a skill.
    void tables(const std::string& skills, const std::string& buffers = "", const std::string& summons = "");

    CBaseSoldier* hero(u8 camp, int x, int y, int hp = 10000);
    CBaseSoldier* soldier(u8 camp, int x, int y, int hp = 10000);
    bool cast(CBaseObject* caster, u16 skill) {
        return magic.CastMagicFromSystem(skill, false, caster, On_Any, 0, false);
    }
    void run(int ms);  // a frame every 100 ms

    CBaseSoldier* Summon(const Kq_Hero_Data& data, const Kq_Hero_Position& position, CBaseSoldier* owner,
                         CBaseSoldier* captive) override;
    void FightLossTotal(CBaseObject* object) override { lost.push_back(object->primaryID); }
    std::vector<u16> lost;

  private:
    CBaseSoldier* add(CBaseSoldier* object, E_GameObjectType type, u8 camp, int x, int y, int hp);
    Package m_package;
    CBaseAreaInfo m_area{
        .cellWidth = 32, .cellHeight = 16, .width = 40, .height = 40, .positionX = 1000, .positionY = 700};
};
