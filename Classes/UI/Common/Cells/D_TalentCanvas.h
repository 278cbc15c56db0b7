#pragma once
#include "uitoolkit/D_Custom.h"

class Hero;
struct SoulArmsSkillInfo;

// What a tap on a talent's place may do.
enum TalentState : int {
    Talent_NoSkins,  // no look of this kind of hero can open the place
    Talent_CanOpen,  // the hero has a look for good that can open it
    Talent_NeedsSkin,
    Talent_OnTrial,
    Talent_Held,
};

// A place for a skill or a talent, with its level.
class D_TalentCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetTalent(u16 talent, bool selected);  // an unknown talent: the place is locked
    void SetSkill(u16 skill, bool selected);
    void SetPetTalent(int talent, bool showLevel);
    void SetLock();
    void SetUnknown();
    // For soul arms. levelOnly hides how far the level can be drawn.
    void SetSoulArmsSkill(u16 arms, bool showLevel, bool levelOnly);
    void SetSoulArmsSkill(const Hero* hero, bool showLevel);
    void SetSoulArmsSkillById(u16 skill, bool showLevel, bool raiseCap, bool levelOnly);
    void SetLevel(int level);  // below 0: no level
    void ShowTalentLevel(bool show) { Visible({{"LabelLevel", show}, {"ImageNumBg", show}}); }
    void SetSelected(bool selected);
    void UseRing(bool on) { Visible("ImageRing", on); }
    bool IsSelected();
    void SetState(u16 mark);  // mark: of the heroes whose place it is; call it after the place was filled
    TalentState GetState() const { return m_state; }

  private:
    void _drawSoulArmsSkill(const SoulArmsSkillInfo& skill, bool showLevel, bool levelOnly, int cap);

    u16 m_talentId = 0;
    TalentState m_state{};
};
