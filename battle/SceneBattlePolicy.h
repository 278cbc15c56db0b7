#pragma once
#include "battle/BattleLists.h"

// The rule by which a target is chosen. Numbers that aren't listed choose no target.
enum E_Policy : u8 {
    Policy_Nearest = 0,  // soldiers before heroes before buildings at the same distance
    Policy_Soldier = 1,
    Policy_Hero = 2,
    Policy_Resource = 3,
    Policy_Defence = 4,
    Policy_Wall = 5,
    Policy_Building = 6,
    Policy_Soldier2 = 7,
    Policy_WeakestShare = 11,
    Policy_Random = 12,
    Policy_WeakestHP = 13,
    Policy_StrongestHP = 14,
    Policy_LeastAttack = 15,
    Policy_MostAttack = 16,
    Policy_FarthestHero = 17,
    Policy_NearestHero = 18,
    Policy_LeastHarmful = 19,
    Policy_AnyWall = 255
};

// A search for a target: the seeker, and the targets that are allowed.
struct T_PolicyParameter {
    enum Kind : u8 { Soldiers = 1, Buildings = 2, Heroes = 4 };
    CBaseObject* seeker = nullptr;
    u8 layers = 0;  // layers of the targets, as bits; the first bit also allows buildings
    u8 policy = 0;
    u8 minDistance = 0;
    u8 maxDistance = 0;  // a target as near as this is taken at once
    u16 heroMark = 0;    // 0: any
    u8 kinds = 0;        // 0: all
    u8 races = 0;        // 0: all
    u8 self = 0;         // 5: the seeker itself isn't allowed
    u8 lineSide = 0;     // 1 or 2: only targets on that side of the line, or near it
    u16 lockFlags = 0;   // an eIgnoreAttribute
    u16 lineX = 0;
};

// The choice of targets for attacks and spells. Lists are walked in their order, and of equal targets the first is
// taken.
class SceneBattlePolicy : public BattleLists {
  public:
    // Looks among the objects of a camp; null: no target. The cell is for walls: the object on it is the target.
    CBaseObject* GetAttackNode(u8 camp, const T_PolicyParameter& param, const Kq_Point_* cell = nullptr);
    // Uses the seeker's own two policies.
    CBaseObject* GetObjectNode(CBaseObject* seeker, u8 camp, u8 lineSide = 0, u16 lineX = 0);
    // Where the seeker strikes its target; NoCell if it has none.
    Kq_Point_ GetAttackCell(Kq_Point_ from, CBaseObject* seeker);

    // The nearest object of a list that is nearer than the best so far.
    static constexpr int Far = 99999;
    CBaseObject* getBaseSoldier(const ObjectList& soldiers, const T_PolicyParameter& param, int& best) const;
    CBaseObject* getHeroNode(u8 camp, const T_PolicyParameter& param, int& best);
    CBaseObject* getBuildingNode(u8 camp, const T_PolicyParameter& param, int& best);

    static bool getInVisualField(int x, const T_PolicyParameter& param);
    static bool CheckObjectTypeLimit(u8 mask, u8 type) { return !mask || mask & type; }
    static u8 getEnemyCamp(u8 camp) { return !camp; }
    static bool GetTrapDetonate(const CBaseObject* trap, Kq_Point_ at);
    static T_PolicyParameter request(CBaseObject* seeker, u8 policy);  // with the seeker's layers and range

  private:
    CBaseObject* getRandObject(u8 camp, const T_PolicyParameter& param);

    ObjectList m_candidates;  // for the random choice; a member to spare allocations
};
