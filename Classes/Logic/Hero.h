#pragma once
#include "Classes/Logic/GameObject.h"
#include "Classes/Logic/HeroRecords.h"

struct T_EquipBasSuitItem;
struct T_EquipRefineSame;
struct T_EquipmentLvlInfo;
struct T_HeroInfo;
class EquipmentDataInfo;
struct ArtifactData;
struct DivinityLevel;

enum Hero_Attr : int {
    Attr_Attack = 0,
    Attr_HP = 1,
    Attr_AttackSpeed = 2,
    Attr_MoveSpeed = 3,
    Attr_Tenacity = 4,
    Attr_HitDamage = 5,
    Attr_Dodge = 6,
    Attr_Accuracy = 7,
    Attr_Critical = 8,
    Attr_AttackAdd = 9,  // 9 to 15: what all that is attached to the hero adds
    Attr_HPAdd = 10,
    Attr_TenacityAdd = 11,
    Attr_HitDamageAdd = 12,
    Attr_DodgeAdd = 13,
    Attr_AccuracyAdd = 14,
    Attr_CriticalAdd = 15,
    Attr_Fate = 16,  // 16 to 52: the bonus of one source, place by place
    Attr_FateSkillLevels = 23,
    Attr_SoulArms = 24,
    Attr_SoulArmsSkillLevels = 31,
    Attr_Skin = 32,
    Attr_TopLevel = 39,
    Attr_SuperPet = 46,
    Attr_SkillLevels = 63,
    Attr_AllianceHP = 67,
    Attr_AllianceAttack = 68,
};

enum Hero_SiteType : i32 { Site_None, Site_Base, Site_Totem, Site_Tower, Site_Stationed };

// A hero or a pet: its levels, what is attached to it, and the bonus that each of these gives.
class Hero : public GameObject {
  public:
    static constexpr E_GameObjectType Type = Object_Hero;
    static constexpr int EquipmentSlots = 6;  // numbered from 1
    Hero() : GameObject(Type) {}

    // ---- levels, skills and talents
    void SetBaseID(u16 baseId) override;  // ids that the hero table lacks change nothing
    void SetExp(int exp);
    void SetSkillExp(u32 exp);
    void SetSkillLvl(int level);
    int GetSkillLvlAll() const { return skillLevel + fateSkillLevels; }
    void SetTalentID(u16 id) { talentId = id; }
    u16 GetSkillId();
    u16 GetTalentSkillId() const { return _talentSkill(talentId); }
    u16 GetTalentSkillId2() const { return _talentSkill(talentId2); }
    int GetTalentBattlePower() const;
    bool IsCanPromotionOnly() const;
    bool IsCanAwake() const;
    bool IsCanPromotion() const { return IsCanAwake() || IsCanPromotionOnly(); }
    bool IsCanPeakLevel() const;
    int GetAwakeStarLevel() const;
    std::string GetAwakeStarIcon() const;

    // ---- places: in the standard line-up, and in the city
    int GetHeroTeamId() const { return teamSlot ? (teamSlot - 1) / 20 + 1 : 0; }
    int GetHeroTeamPosId() const { return teamSlot ? (teamSlot - 1) % 20 : 0; }
    void SetHeroTeamId(int team, int position);
    void SetSiteData(Hero_SiteType type, int id);
    int GetHeroSiteID() const { return siteType == Site_Base ? siteId : 0; }
    int GetHeroTotemID() const { return siteType == Site_Totem ? siteId : 0; }
    int GetHeroTowerID() const { return siteType == Site_Tower ? siteId : 0; }
    void SetStationedHeros(const std::vector<Hero*>& heroes) { stationed = heroes; }

    // ---- runes: slots 0 and 1 are inlaid, 2 and 3 hold the skills of equipment suits
    void SetPosyInfo(u8 inscriptionLevel, const u16* ids);
    void InlayPosyId(u8 slot, u16 id);
    void UnInlayPosyId(u8 slot) { InlayPosyId(slot, 0); }
    u16 GetPosyIdByIndex(u8 slot) const { return slot < 2 ? m_runes[slot] : 0; }
    const std::array<u16, 4>& GetPosys();
    int HasPosys() const;  // 2: one above 4000
    bool HasPosysById(int id) const { return m_runes[0] == id || m_runes[1] == id; }

    // ---- equipment
    void SetEquipmentData(const EquipmentDataInfo* piece, int slot);
    const EquipmentDataInfo* GetEquipmentData(int slot) const;
    int GetEquipLevel(int slot) const;
    bool HasEquipment() const;
    const std::vector<const T_EquipBasSuitItem*>& GetEquipSuitItems();
    const T_EquipRefineSame* GetEquipRefineSame();

    // ---- soul arms: each way replaces what was there before
    void SetSoulArms(const SoulArmsInfoNode* arms);
    void SetSoulArmsInEctype(const EctypeSoulArms& arms);
    void SetSoulArmsInCampDungeon(u16 skillId) { _setSoulArms({.skillId = skillId}); }
    void SetSoulArmsWithRefineData(u16 id, u8 attrLevel, u8 soulLevel);
    void SetSoulArmsWithData(u16 skillId, const u32* values);
    void SetSoulSkillId_Lv(u16 skillId, u8 soulLevel) { _setSoulArms({.skillId = skillId, .soulLevel = soulLevel}); }
    bool IsEquipSoulArms() const;

    // ---- other sources of bonuses
    void SetFateLvl(u8 level);
    void SetHeroSkinLvlInfo(const std::vector<HeroSkinLvlInfo>& levels);
    void SetHeroSkinAttrAdd(const u32* values);
    void SetProtectorLv(u8 level);
    void SetCampStarLv(u8 level, const u8* points = nullptr);
    void SetTopLevel(u16 level);
    void SetNobilityAttr(const u32* values);
    void SetArtifactData(const ArtifactData* data);
    void SetPetInfo(Hero* pet);
    void SetPetHeroInfo(Hero* master) { this->master = master; }
    void SetSuperPetAttr(u8 grade, const SUPER_PET_ATTR_INFO* attributes);
    const HeroBonus& GetSuperPetAttrAdd() const { return superPetAdd; }
    void SetPetAttrAdd(const u32* values);  // four
    const HeroBonus& GetPetAttrAdd();
    void ClearAttrAdd();
    void ClearAll();

    // ---- attributes
    u32 GetAttack() const;
    u32 GetMaxHP() const;
    u32 GetDefend() const;
    u32 GetAttackAdd(bool withRed);
    u32 GetHpAdd(bool withRed);
    u32 GetAttr(Hero_Attr attribute, bool withRed);
    u32 GetEquipBaseAttr(int place);
    bool GetEquipBaseAttrAll(u32* values);  // seven; false: wears nothing
    u32 GetRedHeroAttr(Hero_Attr attribute);
    bool GetRedHeroAttrAll(u32* values);  // seven; false: no stationed heroes
    u32 GetConsortiaTechPersonSkillAdd(Hero_Attr attribute);
    bool GetConsortiaTechInfo(u32* values);  // seven; false: has no owner
    double getAttStarAddtionPercentage() const;
    const T_EquipmentLvlInfo* GetEquipmentLvlInfoAdd();
    u32 GetPower();

    // ---- copies for battles and screens
    Hero* Clone(bool full);
    static void ToBattleData(Kq_Hero_Data* data, Hero* hero);

    // ---- how attributes and camps are shown
    static Hero_Attr ConvertToHeroAttr(u8 place);
    static Hero_Attr ConvertToTDHeroAttr(u8 place);
    static const char* GetHeroCampBg(u16 camp);
    static const char* GetAttrIcon(Hero_Attr attribute);
    static int GetAttrNameId(Hero_Attr attribute, bool longName);

    i32 exp = 0, skillExp = 0, topExp = 0;
    i32 skillLevel = 1, level = 0;
    u16 topLevel = 0;
    i64 owner = 0;  // a user's id; his alliance's technology counts
    u16 talentId = 0, talentId2 = 0;
    float reviveTime = 0;  // seconds; above 0 the hero is dead
    const T_HeroInfo* info = nullptr;
    u8 mode = 0;  // set by game modes for heroes they make
    bool isPet = false, locked = false, deadInBattle = false;
    u8 teamSlot = 0;  // in the standard line-up; 0: none
    u8 inscriptionLevel = 0;
    Hero* pet = nullptr;
    Hero* master = nullptr;  // of a pet
    SoulArmsOfHero soulArms;
    u8 fateLevel = 0, fateSkillLevels = 0, protectorLevel = 0, campStarLevel = 0, effectiveCampStarLevel = 0;
    u32 protectorValue = 0;  // handed to battles unchanged
    std::vector<HeroSkinLvlInfo> skins;
    const DivinityLevel* divinity = nullptr;
    std::array<i32, 2> divinityValues{};
    i32 allianceStar = 0;
    u8 superPetGrade = 0;
    SUPER_PET_ATTR_INFO superPetAttributes{};
    const ArtifactData* artifact = nullptr;
    Hero_SiteType siteType = Site_None;
    i32 siteId = 0;
    std::vector<Hero*> stationed;  // heroes stationed with this one
    u8 attackSound = 0, hitSound = 0, skillAttackSound = 0, skillHitSound = 0;

    HeroBonus fateAdd{}, skinAdd{}, protectorAdd{}, nobilityAdd{}, campStarAdd{}, topLevelAdd{}, superPetAdd{},
        artifactAdd{};

  private:
    u16 _talentSkill(u16 talent) const;
    void _setSoulArms(const SoulArmsOfHero& arms);
    void _checkEquipSuit();

    u16 m_skillId = 0;  // of the skill at its present level; 0: to be looked up
    bool m_petAddGiven = false;
    bool m_suitCurrent = true;
    std::array<u16, 4> m_runes{};
    std::array<const EquipmentDataInfo*, EquipmentSlots> m_equipment{};
    std::vector<const T_EquipBasSuitItem*> m_suits;
    const T_EquipRefineSame* m_refineSame = nullptr;
};
