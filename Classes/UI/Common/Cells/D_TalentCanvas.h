#pragma once
#include "uitoolkit/D_Custom.h"

// A place for a skill or a talent, with its level.
class D_TalentCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetTalent(u16 talent, bool selected);  // without such a talent: locked
    void SetSkill(u16 skill, bool selected);
    void SetPetTalent(int talent, bool showLevel);
    void SetLock();
    void SetUnknown();
    void SetLevel(int level);  // below 0: none is told
    void SetSelected(bool selected);
    void UseRing(bool on) { Visible("ImageRing", on); }
    bool IsSelected();
    u16 GetTalentId() const { return m_talentId; }

  private:
    u16 m_talentId = 0;
};
