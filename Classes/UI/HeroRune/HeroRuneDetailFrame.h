#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

class Hero;
struct T_EquipmentLvlInfo;

// A rune beside a hero: the player inlays it, takes it out or exchanges it.
class HeroRuneDetailFrame : public AlertSimpleFrame {
  public:
    static inline Single<HeroRuneDetailFrame> m_pThis;
    static constexpr int Inlaid = 1;  // the window's result after inlaying
    HeroRuneDetailFrame() : AlertSimpleFrame("HeroRuneDetailFrame.xml") {}
    virtual void Show(Hero* hero, u16 rune, bool animated);

  private:
    using AlertSimpleFrame::Show;
    void _initUI() override;
    void _initData() override;
    void _showReason(const T_EquipmentLvlInfo& rune);  // why the hero can't have the rune yet
    bool _isInlaid() const;
    static bool _checkUninlay(u16 rune);  // true if the player has room for the rune
    void _takeOut();
    void _replace();

    Hero* m_hero = nullptr;
    u16 m_rune = 0;
};
