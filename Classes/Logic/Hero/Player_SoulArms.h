#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Logic/Tools/Single.h"

struct SoulArmsBaseInfo;
struct SoulArmsSkillInfo;
struct T_HeroInfo;
union MSG_RESP_ACTIVATE_SOULARMS;
union MSG_RESP_ADVANCE_SOULARMS;
union MSG_RESP_EQUIP_SOULARMS;
union MSG_RESP_SOULARMS_REFRESH_ATTRIBUTE;
union MSG_RESP_SOULARMS_REFRESH_SKILL_SKIP;
union MSG_RESP_SOULARMS_RESET_SKILL;
union MSG_RESP_UPGRADE_SOULARMS;
union MSG_UPDATE_SOULARMS_INFO;

struct SoulArmsLevels {
    u8 attribute, soul;
};

enum SoulArmsStatus : int { SoulArms_Locked, SoulArms_CanActivate, SoulArms_Free, SoulArms_Carried };

// Soul arms: what the player can do with them, and what they give. PlayerBase_SoulArms holds the soul arms themselves.
class Player_SoulArms {
  public:
    static inline Single<Player_SoulArms> m_pThis;
    void Clear() {}
    void Update(float) {}

    // ---- who carries soul arms
    SoulArmsStatus GetSoulArmsStatus(const SoulArmsBaseInfo* arms);
    bool CanGetSoulArmsWithHero(const SoulArmsBaseInfo* arms, const T_HeroInfo* hero);
    bool CanGetSoulArmsForHero(const T_HeroInfo* hero);
    const SoulArmsBaseInfo* GetUsableSoulArmsWithHero(int mark);  // null: no soul arm fits the hero
    void CheckEquipSoulArmsToNewAwakeHero(int hero);
    bool IsSoulArmsOpen();
    bool IsSoulArmsHallBuilding();
    const SoulArmsInfoNode* GetFirstPlusArms();  // the first soul arm that was advanced; null: none
    const char* GetSoulArmsFrame(u16 arms);
    static int GetBreachNum(const SoulArmsInfoNode* arms);  // number of breakthroughs; each opens twenty levels

    // ---- what soul arms give, in the order of a hero's bonus
    static void GetSoulArmsAttrAdd(const SoulArmsInfoNode* arms, u32* values);
    static void TransEctypeAttrAdd(const EctypeSoulArms& arms, u32* values);
    static void GetSoulArmsTopAttrAdd(const SoulArmsInfoNode* arms, u32* values, bool withSoul);

    // ---- the skill, raised by refined attributes and by the soul
    static u16 GetSoulArmsSkillId(u16 skill, u8 attributeLevel, u8 soulLevel);
    static u16 GetSoulArmsSkillId(const SoulArmsInfoNode* arms);
    static u16 GetSoulArmsSkillId(const EctypeSoulArms* arms);
    static const SoulArmsSkillInfo* GetSoulArmsSkillInfo(u16 skill, u8 attributeLevel, u8 soulLevel);
    // Null: the soul arm has no skill.
    static const SoulArmsSkillInfo* GetWorkSoulArmsSkill(const SoulArmsInfoNode* arms);
    static SoulArmsLevels GetEctypeLevels(const EctypeSoulArms& arms) { return {arms.attributeLevel, arms.soulLevel}; }

    void Server_RespUpdateSoulArmsInfo(MSG_UPDATE_SOULARMS_INFO* message);
    void Server_RespActivateSoulArms(MSG_RESP_ACTIVATE_SOULARMS* message);
    void Server_RespEquipSoulArms(MSG_RESP_EQUIP_SOULARMS* message);
    void Server_RespUpgradeSoulArms(MSG_RESP_UPGRADE_SOULARMS* message);
    void Server_RespAdvanceSoulArms(MSG_RESP_ADVANCE_SOULARMS* message);
    void Server_RespSoulArmsRefreshAttribute(MSG_RESP_SOULARMS_REFRESH_ATTRIBUTE* message);
    void Server_RespSoulArmsResetSkill(MSG_RESP_SOULARMS_RESET_SKILL* message);
    void Server_RespSoulArmsRefreshSkip(MSG_RESP_SOULARMS_REFRESH_SKILL_SKIP* message);
    void Server_RespUseItemSoulArms(const char*) {}  // the changes come in an update
};
