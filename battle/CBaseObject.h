#pragma once
#include "Classes/Logic/City/BuildingKinds.h"
#include "Classes/Logic/City/GameObject.h"
#include "battle/Kq_Point_.h"
#include "battle/T_ObjectSpellInfo.h"

class CBaseObject;
class INode;
class SceneMagicManager;
struct T_BuildInfo;
struct T_BuildLvlInfo;

using ObjectList = std::vector<CBaseObject*>;

enum E_MoveState : u8 { Move_None = 0, Move_Walk = 1, Move_Jump = 2, Move_Held = 3 };

// Everything that takes part in a battle. The region creates and owns these objects; all pointers between them are
// plain ones.
class CBaseObject {
  public:
    static constexpr u8 LeavingLayer = 255;  // of objects that are about to be removed
    static constexpr u8 SummonClass = 10;    // of summoned heroes
    static constexpr Kq_Point_ NoPoint{-42, -42};

    CBaseObject() = default;
    CBaseObject(const CBaseObject&) = delete;
    CBaseObject& operator=(const CBaseObject&) = delete;
    virtual ~CBaseObject() = default;

    virtual void Run() {}  // one frame

    // ---- identity
    E_GameObjectType type = Object_None;
    u8 camp = 0;
    u16 primaryID = 0;  // the object's number in this battle
    u16 key = 0;        // a hero's or building's own id; a soldier's is its primary id
    u16 baseId = 0;     // row in the static data
    u8 level = 0;
    u8 bossClass = 0;  // 1: a boss
    u8 race = 0;       // 0: none
    i16 heroMark = 0;
    std::array<u16, 2> repress{};  // bonus against a weaker race, when attacking and when attacked
    i64 owner = 0;                 // the player's id
    const T_BuildInfo* buildInfo = nullptr;
    const T_BuildLvlInfo* buildLevel = nullptr;
    SceneMagicManager* magic = nullptr;  // of its battle
    bool IsSummon() const { return bossClass == SummonClass; }
    bool IsHero() const { return type == Object_Hero; }
    bool IsBuilding() const { return type == Object_Building; }
    bool IsWall() const { return targetClass == BuildingType_Defence && subType == Defence_Wall; }
    bool IsStore() const {  // or a mine: attackers rob what it holds
        return targetClass == BuildingType_City && subType >= Building_MoneyMine && subType <= Building_CrystalStorage;
    }
    bool IsFlying() const { return layer == 2; }
    u8 GetMagicCamp(int spellKind) const;  // a charmed object's spells work for the other camp
    void SetRepress(u16 both);             // the attacker's value in the high byte

    // ---- place on the map; buildings count from their first cell
    i64 x = 0, y = 0;  // with 16 binary places
    u8 facing = 0;
    E_MoveState moveState = Move_None;
    u16 baseMoveSpeed = 0;  // hundredths of a map unit a frame
    void setPosition(int x, int y);
    void setPosition(Kq_Point_ place) { setPosition(place.x, place.y); }
    Kq_Point_ getPosition() const { return {i16(x >> 16), i16(y >> 16)}; }
    u16 GetMoveSpeed() const;
    void SetStaticSpeed(int speed) { baseMoveSpeed = speed * 100 / 30; }  // map units a second
    void Stop() { moveState = Move_Held; }
    void ResumeMove() { moveState = Move_Walk; }
    bool IsMoving() const { return moveState == Move_Walk || moveState == Move_Jump; }
    bool IsJump() const { return moveState == Move_Jump; }
    virtual void AddMovePoint(int, int) {}
    virtual void ClearPath() {}
    virtual Kq_Point_ GetMoveTargetCellId() const { return NoPoint; }
    static u8 GetDir(int x0, int y0, int x1, int y1);
    void SetSelfDir(int x, int y);  // turns towards that place
    u8 GetNodeWidth() const;        // the cells of a side
    u8 GetBaseWidth() const;        // with the border around

    // ---- on the screen
    GameObject* gameObject = nullptr;
    void SetINode(INode* node);
    INode* GetINode() const { return gameObject ? gameObject->node : nullptr; }
    void SetINodeDir(u8 direction);

    // ---- choice of a target
    CBaseObject* target = nullptr;
    CBaseObject* secondTarget = nullptr;  // the target that the object stays locked on
    i8 targetClass = -1;                  // a building's type, or the negative E_GameObjectType
    u8 subType = 0;                       // a building's subtype
    std::array<u8, 2> policies{};         // the first and second rule by which it chooses targets
    u8 layer = 1;                         // the layer that the object is on, one bit
    u8 attackLayers = 0;                  // the layers that the object can attack, as bits
    u8 attackCode = 0;                    // tens: the kind of attack, ones: the kind of armour
    u8 minRange = 0, maxRange = 0;        // in cells
    u8 rangeBonus = 0;
    Kq_Point_ attackCell;  // the cell of a wide target that it attacks
    u8 reach() const { return maxRange + rangeBonus; }
    void ForgetTargets() { target = secondTarget = nullptr; }
    bool GetLockon(int seekerFlags) const;  // true if a seeker with these flags can aim at this object
    bool BanishLock(const CBaseObject* other) const { return spell.IsBanish(other->primaryID); }
    bool Banish(CBaseObject* other) const;  // false if `other` can't reach this object; then `other` stops aiming at it
    void Attack(int x, int y);              // a hero turns to that place

    // ---- strength in a fight
    T_ObjectSpellInfo spell;
    u32 attack = 0;
    u32 attackInterval = 0;   // ms
    i16 damageReduction = 0;  // per ten thousand
    i32 critDamageLevel = 0, roquet = 0, dodge = 0, critLevel = 0, tenacityLevel = 0;
    template <class Level>
    void SetChances(const Level& row) {
        critDamageLevel = row.Hit_DMG;
        roquet = row.Roquet;
        dodge = row.Dodge;
        critLevel = row.Crit;
        tenacityLevel = row.Tenacity;
    }
    u32 getAttackSpeed() const;  // ms between attacks
    int getDamage_Reduce() const { return 10000 - damageReduction; }
    i32 GetRoquetChance() const;
    i32 GetDodgeChance() const;
    i32 GetCritLevel() const { return std::max(WrappingSum(critLevel, spell.critLevel), 0); }
    i32 GetTenacityLevel() const { return std::max(WrappingSum(tenacityLevel, spell.tenacityLevel), 0); }
    i32 GetCritChance() const;  // per ten thousand, like the two below
    i32 GetTenacityChange() const;
    i32 GetCritDamage() const;

    // ---- what the object can do now
    bool GetIsDead() const { return !m_hp && !spell.revivalPercent; }
    bool GetCanMove() const { return m_hp >= 1 && !spell.Is(Buff_Rooted); }
    bool GetCanGeneralAttack() const { return (IsBuilding() || m_hp >= 1) && !spell.Is(Buff_Disarmed); }
    bool getAction() const { return (IsBuilding() || m_hp >= 1) && !spell.Is(Buff_CannotAct); }
    int GetIgnoreAttribute(int mask) const { return spell.ignore & mask; }
    int GetIgnoreInvisibility() const { return GetIgnoreAttribute(Ignore_Invisibility); }
    int GetIgnoreDamage2Suck() const { return GetIgnoreAttribute(Ignore_Damage2Suck); }
    int GetPassiveIgnore(int mask) const { return spell.passiveIgnore & mask; }
    void clear();  // undoes what spells have changed, but for what outlasts a death

    // ---- hit points: a number that has become negative counts as the largest one
    i32 backupHP = 0;
    i32 GetMaxHP() const { return m_maxHP; }
    i32 GetCurrHP() const { return m_hp; }
    i32 GetShield() const { return m_shield; }
    i64 GetHealthPoint() const { return i64(m_hp) + m_shield; }
    void SetMaxHP(i32 value) { m_maxHP = orLargest(value); }
    void SetCurrHP(i32 value) { m_hp = orLargest(value); }
    void SetShield(i32 value) { m_shield = orLargest(value); }
    void SetMaxHP_A(i32 value);   // also sets backupHP
    i32 AddShield(i32 value);     // returns how much of it fitted in
    i32 DamageShield(i64 value);  // returns how much the shield took
    i32 UseShield(i64 damage);    // like DamageShield(), and shows it on the screen
    // Every loss and gain of hit points ends here. Returned is the loss; a gain is negative.
    i32 DamageHP(CBaseObject* attacker, i64 damage, i64 realDamage, u8 passedCaps, bool force);
    i32 ReboundDamageHP(CBaseObject* attacker, i64 amount, u8 passedCaps, bool raw);
    i64 GetMaxDamage(u8 passedCaps, u8 mode) const;  // the most damage that one blow can do; -1: no limit
    i32 restore(i64 value);                          // a negative value hurts
    i32 restoreHP(i64 value);
    i32 SkillSuckHP(i64 value);

    // ---- rage
    static constexpr u16 FullMP = 10000;
    u16 mana = 0;
    u16 AddMP(u16 value);     // multiplied by the gain factor; returns what was added
    i16 ModifyMP(i16 value);  // without the gain factor
    bool getMPFull() const { return mana >= FullMP; }

    // ---- times, in ms of the battle, and other values that the rules need
    u32 lastAttackTime = 0;  // of a dead object that will revive: the time of its death
    u32 lastMoveTime = 0;    // of a dead object: when it revives; of a removed one: its last frame
    i32 extraHP = 0;         // bonuses of a hero while he is being made
    u32 extraAttack = 0;
    i32 stock = 0;      // a building's resources, a totem's hero id, or what a protector's rage is divided by
    u8 towerValue = 0;  // only in Towers of the pass

    // ---- only soldiers, heroes, pets and protectors have the values below
    virtual void SetTalentState(u8) {}
    virtual bool GetTalentState(u8) const { return false; }
    virtual u32 GetTalentState() const { return 0; }
    virtual void SetGodDemonAttr(i32, u32) {}
    virtual u32 GetGodDemonAttr(i32) const { return 0; }
    virtual void SetGodDemonHP(i32) {}
    virtual i32 GetGodDemonHP() const { return 0; }
    virtual void SetGodDemonType(u8) {}
    virtual u8 GetGodDemonType() const { return 0; }
    virtual void SetGodDemonTimer(int) {}

  private:
    static i32 orLargest(i32 value) { return value < 0 ? INT32_MAX : value; }
    i32 heal(i64 damage, bool force);
    i32 hurt(i64 damage, i64 realDamage, u8 passedCaps);

    i32 m_maxHP = 0, m_hp = 0, m_shield = 0;
};
