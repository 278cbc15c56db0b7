#pragma once
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/UI/Common/BaseSubFrame.h"

// The attributes that a soul arm adds besides strength and attack, in the order of all lists.
constexpr Hero_Attr SoulArmsAttributes[] = {Attr_Accuracy, Attr_HitDamage, Attr_Dodge, Attr_Tenacity, Attr_Critical};
i32 SoulArmsValueOf(const Hero& hero, Hero_Attr attribute);
// A layout may have the attributes and the skill in a view that scrolls over them.
bool HasSoulArmsView(D_Paths& page);
void FillSoulArmsView(D_Paths& page, const std::string& skillText);

// Base of the pages of the soul arms window that show the hero's soul arm. The window refreshes them when it changes.
class HeroSoulArmsPage : public BaseSubFrame {
  public:
    using BaseSubFrame::BaseSubFrame;

  protected:
    static Hero* _hero();                                  // null: the hero has gone
    static const SoulArmsInfoNode* _arms();                // null: the hero carries no soul arm
    void _onClickButtonInfo(D_Control* control) override;  // the story of the soul arm

    void _wait() { SetEffectPlaying(true); }  // blocks the page until the server answers; each Refresh ends that
    bool _canSubmit();
};
