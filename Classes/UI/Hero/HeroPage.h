#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"

class Hero;
struct T_HeroInfo;

// A page of the hero's screen. Refresh fills it from the shown hero: when the page opens, when the screen goes on to
// another hero, and whenever something about the hero has changed.
//   class HeroRuneSubFrame : public HeroPage {
//     public:
//       static inline Single<HeroRuneSubFrame> m_pThis;
//       HeroRuneSubFrame() : HeroPage("HeroRuneSubFrame.xml") {}
//       void Refresh(bool keep) override { if (IsShow()) Text("#LabelLevel", "%d", GetHero()->inscriptionLevel); }
//   };
//   static const HostPage s_page(Refresh_Rune, HeroRuneSubFrame::m_pThis);  // see HostPage.h
class HeroPage : public BaseSubFrame {
  public:
    using BaseSubFrame::BaseSubFrame;

  protected:
    Hero* GetHero() const;  // null: the player doesn't have the shown hero
    const T_HeroInfo* GetHeroInfo() const;
    void _beginData() override;
};
