#pragma once
#include "Classes/Logic/City/GameObject.h"
#include "Classes/Logic/Hero/HeroRecords.h"

struct ArtifactData;
struct T_DivinityLevelInfo;
struct T_EquipBasSuit;
struct T_EquipBasSuitItem;
struct T_EquipRefineSame;
struct T_EquipmentLvlInfo;
struct T_HeroInfo;
class EquipmentDataInfo;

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
    Attr_AttackAdd = 9,  // 9 to 15: the sum of everything that is attached to the hero
    Attr_HPAdd = 10,
    Attr_TenacityAdd = 11,
    Attr_HitDamageAdd = 12,
    Attr_DodgeAdd = 13,
    Attr_AccuracyAdd = 14,
    Attr_CriticalAdd = 15,
    Attr_Fate = 16,  // 16 to 52: the bonuses of single sources, place by place
    Attr_FateSkillLevels = 23,
    Attr_SoulArms = 24,
    Attr_SoulArmsSkillLevels = 31,
    Attr_Skin = 32,
    Attr_TopLevel = 39,
    Attr_SuperPet = 46,
    Attr_LevelIcon = 60,
    Attr_Star = 61,
    Attr_Talent = 62,
    Attr_SkillLevels = 63,
    Attr_AllianceHP = 67,
    Attr_AllianceAttack = 68,
};

enum Hero_SiteType : i32 { Site_None, Site_Base, Site_Totem, Site_Tower, Site_Stationed };

// Sources of bonuses that the hero object keeps. Runes, equipment, stationed heroes and the alliance are added to them.
enum HeroAdd {
    Add_SoulArms,
    Add_Fate,
    Add_Skin,  // for a pet: the contract
    Add_Protector,
    Add_TopLevel,
    Add_SuperPet,
    Add_Nobility,
    Add_CampStar,
    Add_Artifact,
    Add_Count,
};

class Hero;

// The part of a hero that Hero::ClearAll resets.
struct HeroState {
    i32 exp = 0, skillExp = 0, topExp = 0;
    i32 skillLevel = 1, level = 0;
    u16 topLevel = 0;
    i64 owner = 0;  // a user id; the bonuses of that player's alliance count
    u16 talentId = 0, talentId2 = 0;
    float reviveTime = 0;  // seconds; above 0 the hero is dead
    const T_HeroInfo* info = nullptr;
    bool isPet = false, locked = false, deadInBattle = false;
    bool isRecorded = false;  // a server's record for battles, which has the skill's level and the sum of all bonuses
    u8 teamSlot = 0;          // place in the standard line-up; 0: none
    u8 inscriptionLevel = 0;
    std::array<u16, 4> runes{};  // 0 and 1 are inlaid, 2 and 3 hold the skills of equipment suits
    Hero* pet = nullptr;
    Hero* master = nullptr;                      // the hero whom this pet follows
    const SoulArmsInfoNode* soulArms = nullptr;  // null when only the effects of the soul arms are known
    u16 soulArmsSkill = 0;
    u8 soulArmsLevel = 0, soulArmsSoulLevel = 0;
    u8 fateLevel = 0, fateSkillLevels = 0;
    u8 protectorLevel = 0;
    u32 protectorValue = 0;  // passed on to battles unchanged
    u8 campStarLevel = 0, effectiveCampStarLevel = 0;
    std::vector<HeroSkinLvlInfo> skins;
    i32 allianceStar = 0;
    u8 superPetGrade = 0;
    SUPER_PET_ATTR_INFO superPetAttributes{};
    const ArtifactData* artifact = nullptr;
    std::array<HeroBonus, Add_Count> add{};

  protected:
    u16 m_skillId = 0;  // the skill at its present level; 0: to be looked up
    std::array<const EquipmentDataInfo*, 6> m_equipment{};
    bool m_suitsCurrent = true;
    const T_EquipRefineSame* m_refineSame = nullptr;
};

// A hero or a pet, of the player or of others.
class Hero : public GameObject, public HeroState {
  public:
    static constexpr E_GameObjectType Type = Object_Hero;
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
    bool IsFreeToFight() const;  // he can fight, and doesn't help another hero
    bool IsCanPromotionOnly() const;
    bool IsCanAwake() const;
    bool IsCanPromotion() const { return IsCanAwake() || IsCanPromotionOnly(); }
    bool IsCanPeakLevel() const;
    int GetAwakeStarLevel() const;
    std::string GetAwakeStarIcon() const;

    // ---- places in the standard line-up, and in the city
    int GetHeroTeamId() const { return teamSlot ? (teamSlot - 1) / 20 + 1 : 0; }
    int GetHeroTeamPosId() const { return teamSlot ? (teamSlot - 1) % 20 : 0; }
    void SetHeroTeamId(int team, int position);
    void SetSiteData(Hero_SiteType type, int id);
    int GetHeroSiteID() const { return siteType == Site_Base ? siteId : 0; }
    int GetHeroTotemID() const { return siteType == Site_Totem ? siteId : 0; }
    int GetHeroTowerID() const { return siteType == Site_Tower ? siteId : 0; }
    void SetStationedHeros(const std::vector<Hero*>& heroes) { stationed = heroes; }

    // ---- runes
    void SetPosyInfo(u8 inscriptionLevel, const u16* ids);  // ids: four
    void InlayPosyId(u8 slot, u16 id);
    void UnInlayPosyId(u8 slot) { InlayPosyId(slot, 0); }
    u16 GetPosyIdByIndex(u8 slot) const { return slot < 2 ? runes[slot] : 0; }
    const std::array<u16, 4>& GetPosys();
    int HasPosys() const;  // 2: one of the runes has an id above 4000
    bool HasPosysById(int id) const { return runes[0] == id || runes[1] == id; }

    // ---- equipment, in slots from 1 to 6
    void SetEquipmentData(const EquipmentDataInfo* piece, int slot);
    const EquipmentDataInfo* GetEquipmentData(int slot) const;
    int GetEquipLevel(int slot) const;
    bool HasEquipment() const;
    const std::vector<const T_EquipBasSuitItem*>& GetEquipSuitItems();
    const T_EquipRefineSame* GetEquipRefineSame();

    // ---- soul arms: each call replaces the former ones
    void SetSoulArms(const SoulArmsInfoNode* arms);
    void SetSoulArmsInEctype(const EctypeSoulArms& arms);
    void SetSoulArmsInCampDungeon(u16 skill) { _setSoulArms(nullptr, skill, 0, 0); }
    void SetSoulArmsWithRefineData(u16 id, u8 level, u8 soulLevel);
    void SetSoulArmsWithData(u16 skill, const u32* values);  // values: seven
    void SetSoulSkillId_Lv(u16 skill, u8 soulLevel) { _setSoulArms(nullptr, skill, 0, soulLevel); }
    bool IsEquipSoulArms() const;

    // ---- other sources of bonuses; `values` has seven places
    void SetFateLvl(u8 level);
    void SetHeroSkinLvlInfo(const std::vector<HeroSkinLvlInfo>& levels);
    void SetHeroSkinAttrAdd(const u32* values) { _setAdd(Add_Skin, values); }
    void SetProtectorLv(u8 level);
    void SetCampStarLv(u8 level, const u8* points = nullptr);
    void SetTopLevel(u16 level);
    void SetNobilityAttr(const u32* values) { _setAdd(Add_Nobility, values); }
    void SetArtifactData(const ArtifactData* data);
    void SetPetInfo(Hero* pet);
    void SetPetHeroInfo(Hero* master) { this->master = master; }
    void SetSuperPetAttr(u8 grade, const SUPER_PET_ATTR_INFO* attributes);
    const HeroBonus& GetSuperPetAttrAdd() const { return add[Add_SuperPet]; }
    void SetPetAttrAdd(const u32* values);  // values: four
    const HeroBonus& GetPetAttrAdd();
    int GetPetLvl() const;  // for a great pet without the levels from its stars
    void ClearAttrAdd();
    void ClearAll();  // makes the hero as new, but keeps the place

    // ---- attributes
    u32 GetAttack() const;
    u32 GetMaxHP() const;
    u32 GetDefend() const;
    u32 GetAttackAdd(bool withRed);
    u32 GetHpAdd(bool withRed);
    u32 GetAttr(Hero_Attr attribute, bool withRed);
    u32 GetEquipBaseAttr(int place);
    bool GetEquipBaseAttrAll(u32* values);  // false: the hero wears nothing
    u32 GetRedHeroAttr(Hero_Attr attribute);
    bool GetRedHeroAttrAll(u32* values);  // false: no heroes are stationed with this one
    u32 GetConsortiaTechPersonSkillAdd(Hero_Attr attribute) const;
    bool GetConsortiaTechInfo(u32* values) const;  // false: the hero has no owner
    double getAttStarAddtionPercentage() const;
    const T_EquipmentLvlInfo* GetEquipmentLvlInfoAdd();
    u32 GetPower();

    // ---- copies for battles and screens
    Hero* Clone(bool full);
    static void ToBattleData(Kq_Hero_Data* data, Hero* hero);

    // ---- how screens show attributes and camps
    static Hero_Attr ConvertToHeroAttr(u8 place);
    static Hero_Attr ConvertToTDHeroAttr(u8 place);
    static const char* GetHeroCampBg(u16 camp);
    static const char* GetAttrIcon(Hero_Attr attribute);
    static int GetAttrNameId(Hero_Attr attribute, bool longName);

    Hero_SiteType siteType = Site_None;
    i32 siteId = 0;
    std::vector<Hero*> stationed;  // heroes stationed with this one
    const T_DivinityLevelInfo* divinity = nullptr;
    std::array<i32, 2> divinityValues{};
    u8 skillHitSound = 0;  // the last one, so that another follows

  private:
    u16 _talentSkill(u16 talent) const;
    void _setAdd(HeroAdd source, const u32* values) { std::copy_n(values, add[source].size(), add[source].begin()); }
    void _setSoulArms(const SoulArmsInfoNode* arms, u16 skill, u8 level, u8 soulLevel);
    u32 _sumAdds(int place) const;
    void _checkEquipSuit();

    std::vector<const T_EquipBasSuitItem*> m_suits;  // active suits
};
