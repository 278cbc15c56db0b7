#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

class INode;
struct T_SkillInfo;

// The moments of an action that are heard.
enum ActionSoundType { Sound_BeforeAction, Sound_AfterAction, Sound_Result, Sound_Dead };

// The sounds of a battle: those that xml/act/ActionSound.xml gives a kind of unit, or else those of its static data.
class ActionSoundPlayer {
  public:
    static inline Single<ActionSoundPlayer> m_pThis;
    ActionSoundPlayer();
    void PlayActionSound(INode* node, ActionSoundType type);
    void PlayActionSoundBySkill(INode* node, ActionSoundType type, const T_SkillInfo& skill);
    static int RandomSound(const std::array<u16, 2>& sounds, int previous);  // the index of one that wasn't the last
    void ClearAllSound();

  private:
    using ActionSound = std::array<i16, 4>;  // by type; below 1: none
    struct SkillSound {
        std::array<u16, 2> attack, hit;
    };
    const ActionSound* _soundOf(const INode* node);

    std::map<int, ActionSound> m_sounds;  // by the node's id
    std::map<int, SkillSound> m_skillSounds;
};
