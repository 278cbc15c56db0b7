#pragma once
#include "engine/Std.h"

// The notes of buffs about objects, where a single number isn't enough: which buffs hold a state, which objects they
// link it to, and how much of each shield or charge is left. Objects go by their primary ids, buffs by tags that their
// maker chooses.
//
// Everything is ordered by its key, lists by their age, for battles must come out the same everywhere. Reading never
// makes an entry.
class MagicBuffer {
  public:
    struct LifeLine {
        u16 other;
        bool isOwner;  // true if this object holds the buff
        auto operator<=>(const LifeLine&) const = default;
    };

    void ClearBuffer() { m_objects.clear(); }
    void ClearObjectBuffer(u16 id) { m_objects.erase(id); }
    bool HasBuffer(u16 id) const { return m_objects.contains(id); }

    // ---- objects that a leaping spell has already struck
    void PushLightning(u16 id, u16 skill, u16 other) { m_objects[id].lightning[skill].insert(other); }
    std::set<u16> GetLightning(u16 id, u16 skill) const;
    void ClearLightning(u16 id, u16 skill);
    void SkillEnd(u16 id, u16 skill) { ClearLightning(id, skill); }

    // ---- objects that share damage
    void PushLifeLine(u16 id, u16 other, bool isOwner) { m_objects[id].lifeLines.insert({other, isOwner}); }
    void EraseLifeLine(u16 id, u16 other, bool isOwner);
    int GetLifeLineSize(u16 id) const;
    std::set<LifeLine> GetLifeLines(u16 id) const;

    // ---- protectors: the first one takes the damage
    void PushRedirection(u16 id, u16 other) { m_objects[id].redirections.push_back(other); }
    void EraseRedirection(u16 id, u16 other);
    u16 GetRedirection(u16 id) const;  // 0: none

    // ---- killing blows that a buff still absorbs
    void PushDeadliness(u16 id, i16 charges, u32 tag);
    void PopDeadliness(u16 id);
    void EraseDeadliness(u16 id, u32 tag);
    bool GetDeadliness(u16 id) const;

    // ---- what buffs lend a hero: skills, and buffs for whoever strikes the hero
    int PushEndowSkill(u16 id, u16 skill) { return ++m_objects[id].endowedSkills[skill].count; }
    void SetEndowFlag(u16 id, u16 skill) { m_objects[id].endowedSkills[skill].isGranted = true; }
    bool EraseEndowSkill(u16 id, u16 skill);  // true if the hero must give the skill back
    void PushEndowBuffer(u16 id, u16 buffer) { ++m_objects[id].endowedBuffers[buffer]; }
    void EraseEndowBuffer(u16 id, u16 buffer);
    std::map<u16, i16> GetEndowBufferList(u16 id) const;

    // ---- shields
    void PushHealthShield(u16 id, i32 tag, i32 amount) { m_objects[id].shields[tag] += amount; }
    i32 EraseHealthShield(u16 id, i32 tag);  // returns what was left of the shield
    void ModifyHealthShield(u16 id, i64 damage);

    // ---- limits for the damage of one blow: the smallest limit counts
    void PushDamageTop(u16 id, u16 percent) { ++m_objects[id].damageTops[percent]; }
    void PopDamageTop(u16 id, u16 percent);
    u16 GetDamageTop(u16 id) const;  // 0: no limit

    // ---- attributes that the object ignores, with the buffs that make it do so
    void PushIgnoreAttribute(u16 id, i16 key, i16 tag) { m_objects[id].ignoreHolders[key].push_back(tag); }
    bool EraseIgnoreAttribute(u16 id, i16 key, i16 tag);  // true if no buff asks for it any more
    const std::vector<i16>* GetIgnoreAttribute(u16 id, i16 key) const;

    // ---- values that pile up, by buffer type and key; each key with its holders' tags
    void PushStack(u16 id, i16 type, i32 key, i32 value) { m_objects[id].stacks[type][key].push_back(value); }
    void PopStack(u16 id, i16 type, i32 key, i32 value);
    i32 GetStackFirst(u16 id, i16 type, i32 key) const;  // -1: no value
    i32 GetStackMin(u16 id, i16 type, i32 fallback) const;
    i32 GetStackMax(u16 id, i16 type, i32 fallback) const;
    i64 GetStackSum(u16 id, i16 type) const;
    int GetStackCount(u16 id, i16 type) const;

    // ---- values that pile up, by buffer type and key; each key with the amount that is left
    void AddStack(u16 id, i16 type, i32 amount, i32 key);
    i32 DelStack(u16 id, i16 type, i32 key);  // returns what was left
    i64 GetStack(u16 id, i16 type) const;
    void ModStack(u16 id, i16 type, i32 amount);  // uses up that amount, the smallest keys first

  private:
    struct T_MagicEndowInfo {
        i16 count = 0;
        bool isGranted = false;  // the hero didn't have the skill before
    };
    using Stack = std::map<i32, std::vector<i32>>;
    struct T_ObjectBufferInfo {
        std::set<LifeLine> lifeLines;
        std::vector<u16> redirections;
        std::map<u16, T_MagicEndowInfo> endowedSkills;
        std::map<u16, i16> endowedBuffers;
        std::map<u32, i16> deadliness;
        std::map<i32, i32> shields;
        std::map<i16, std::vector<i16>> ignoreHolders;
        std::map<u16, u16> damageTops;
        std::map<u16, std::set<u16>> lightning;
        std::map<i16, Stack> stacks;
        u16 deadlinessTotal = 0;
    };

    const T_ObjectBufferInfo& of(u16 id) const;  // an empty one for an object without entries
    const Stack& stackOf(u16 id, i16 type) const;

    std::map<u16, T_ObjectBufferInfo> m_objects;
};
