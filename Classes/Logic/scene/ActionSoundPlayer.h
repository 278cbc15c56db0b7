#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

class INode;
struct T_SkillInfo;

// The moments of an action that have a sound.
enum ActionSoundType { Sound_BeforeAction, Sound_AfterAction, Sound_Result, Sound_Dead };

// The sounds of a battle: those that xml/act/ActionSound.xml sets for a kind of unit, otherwise those of the unit's
// static data.
class ActionSoundPlayer {
  public:
    static inline Single<ActionSoundPlayer> m_pThis;
    ActionSoundPlayer();
    void PlayActionSound(INode* node, ActionSoundType type);
    void PlayActionSoundBySkill(INode* node, ActionSoundType type, const T_SkillInfo& skill);
    // An index that differs from the previous one.
    static int RandomSound(const std::array<u16, 2>& sounds, int previous);
    void ClearAllSound();  // forgets all but the file's

  private:
    using ActionSound = std::array<i16, 4>;  // by ActionSoundType; below 1: none
    struct SkillSound {
        std::array<u16, 2> attack, hit;
    };
    const ActionSound* _soundOf(const INode* node);

    std::map<int, ActionSound> m_listed, m_sounds;  // by the node's id; the first are those of the file
    std::map<int, SkillSound> m_skillSounds;
};
