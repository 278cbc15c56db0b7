/*
 * Gives the rest of the game one place to ask about soul arms, through the shared m_pThis or, for
 * the static methods, without an object. The class keeps no state: each method hands its name to
 * Unbuilt, whose result converts to the return type, be it a flag, a pointer or a pair of levels.
 */
#pragma once
#include "Classes/Logic/HeroRecords.h"
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

struct SoulArmsLevels {
    u8 attribute, soul;
};

// The soul arms of the user's heroes.
class Player_SoulArms {
  public:
    static inline Single<Player_SoulArms> m_pThis;
    bool IsSoulArmsOpen() { return Unbuilt("Player_SoulArms::IsSoulArmsOpen"); }
    // The first that can be advanced; null: none.
    const SoulArmsInfoNode* GetFirstPlusArms() { return Unbuilt("Player_SoulArms::GetFirstPlusArms"); }
    void Update(float) { Unbuilt("Player_SoulArms::Update"); }
    static u16 GetSoulArmsSkillId(const SoulArmsInfoNode*) { return Unbuilt("Player_SoulArms::GetSoulArmsSkillId"); }
    // The three overloads differ only in their arguments. A bare nullptr would fit both pointer
    // versions and not compile, so a caller has to pass a typed pointer.
    static u16 GetSoulArmsSkillId(u16, u8, u8) { return Unbuilt("Player_SoulArms::GetSoulArmsSkillId"); }
    static u16 GetSoulArmsSkillId(const EctypeSoulArms*) { return Unbuilt("Player_SoulArms::GetSoulArmsSkillId"); }
    static SoulArmsLevels GetEctypeLevels(const EctypeSoulArms&) { return Unbuilt("Player_SoulArms::GetEctypeLevels"); }
    void CheckEquipSoulArmsToNewAwakeHero(int) { Unbuilt("Player_SoulArms::CheckEquipSoulArmsToNewAwakeHero"); }
    static void GetSoulArmsAttrAdd(const SoulArmsInfoNode*, u32*) { Unbuilt("Player_SoulArms::GetSoulArmsAttrAdd"); }
    static void TransEctypeAttrAdd(const EctypeSoulArms&, u32*) { Unbuilt("Player_SoulArms::TransEctypeAttrAdd"); }
};
