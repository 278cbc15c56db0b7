#pragma once
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/UI/Common/BaseSubFrame.h"

// What a hero's soul arm gives him beside strength and attack, in the order in which all lists have it.
constexpr Hero_Attr SoulArmsAttributes[] = {Attr_Accuracy, Attr_HitDamage, Attr_Dodge, Attr_Tenacity, Attr_Critical};
i32 SoulArmsValueOf(const Hero& hero, Hero_Attr attribute);

// A page of the soul arms window that shows what its hero carries. The window fills it anew whenever that has changed.
class HeroSoulArmsPage : public BaseSubFrame {
  public:
    using BaseSubFrame::BaseSubFrame;

  protected:
    static Hero* _hero();                                  // null: he has gone
    static const SoulArmsInfoNode* _arms();                // null: he carries none
    void _onClickButtonInfo(D_Control* control) override;  // the story of the soul arm

    void _wait() { SetEffectPlaying(true); }  // for the answer to a request; each Refresh ends it
    bool _canSubmit();
};
