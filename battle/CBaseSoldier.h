#pragma once
#include "battle/CBaseObject.h"

// Everything that moves in a battle: soldiers, heroes, pets and protectors.
class CBaseSoldier : public CBaseObject {
  public:
    void Run() override;

    // ---- the way ahead, in places of the map. Negative places are reached by jumping over a wall.
    void AddMovePoint(int x, int y) override;
    void ClearPath() override;
    Kq_Point_ GetMoveTargetCellId() const override;
    Kq_Point_ GetNextCellID() const;
    bool HasRoom() const { return m_count < m_path.size(); }             // for more places
    bool IsOnLastPlace() const { return m_next + 1u == m_path.size(); }  // of a full path

    // ---- skills
    struct SecondarySkill {
        u16 id;
        u8 type;    // the occasion on which the skill is cast
        i16 level;  // chance per ten thousand; 0: the skill's own chance
    };
    u16 skill = 0, talentSkill = 0, talent = 0;
    std::vector<SecondarySkill> secondarySkills;
    void SetSkillLevel(u8 level);
    u8 GetSkillLevel() const { return std::max<u8>(m_skillLevel, 1); }
    void SetSecondarySkillID(u16 skill, i16 level);
    bool FindSecondarySkillID(u16 skill) const;
    void DelSecondarySkillID(u16 skill);
    void CoverSecondarySkillID(u16 old, u16 skill);

    // ---- talents: states from 9 on are kept, lower ones clear all
    void SetTalentState(u8 state) override;
    bool GetTalentState(u8 state) const override { return state > 8 && state < 41 && m_talents >> (state - 9) & 1; }
    u32 GetTalentState() const override { return m_talents; }

    // ---- the second pair of attack and defence that some heroes have
    u16 godDemonTimer = 0;  // frames until the extra hit points are full again
    void SetGodDemonAttr(i32 index, u32 value) override { m_godDemon[index] = value; }
    u32 GetGodDemonAttr(i32 index) const override;
    void SetGodDemonHP(i32 value) override { m_godDemonHP = value < 0 ? INT32_MAX : value; }
    i32 GetGodDemonHP() const override { return m_godDemonHP; }
    void SetGodDemonType(u8 type) override { m_godDemonType = type; }
    u8 GetGodDemonType() const override { return m_godDemonType; }
    void SetGodDemonTimer(int seconds) override;

    // ---- other objects that it belongs to
    CBaseObject* link = nullptr;  // a pet's master, a master's pet, or the summoner of a summoned unit
    u16 site = 0;                 // the building that a hero guards or a soldier comes from
    u16 GetHeroSiteID() const { return type == Object_Hero || type == Object_Pet ? site : 0; }
    u16 GetBaseBarrackID() const { return type == Object_Soldier ? site : 0; }
    u8 towerStar = 0, towerGainMP = 0;  // only in Towers of the pass

  private:
    std::array<Kq_Point_, 30> m_path;
    u8 m_next = 0, m_count = 0;
    u8 m_skillLevel = 0, m_godDemonType = 0;
    u32 m_talents = 0;
    i32 m_godDemonHP = 0;
    std::map<i32, u32> m_godDemon;
};
