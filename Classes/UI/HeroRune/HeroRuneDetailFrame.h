#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

class Hero;
struct T_EquipmentLvlInfo;

// A rune beside a hero: he puts it in, takes it out or changes it for another.
class HeroRuneDetailFrame : public AlertSimpleFrame {
  public:
    static inline Single<HeroRuneDetailFrame> m_pThis;
    static constexpr int Inlaid = 1;  // what it returns then
    HeroRuneDetailFrame() : AlertSimpleFrame("HeroRuneDetailFrame.xml") {}
    virtual void Show(Hero* hero, u16 rune, bool animated);

  private:
    using AlertSimpleFrame::Show;
    void _initUI() override;
    void _initData() override;
    void _showReason(const T_EquipmentLvlInfo& rune);  // why he can't have it yet
    bool _isInlaid() const;
    static bool _checkUninlay(u16 rune);  // there is room for it among the player's runes
    void _takeOut();
    void _replace();

    Hero* m_hero = nullptr;
    u16 m_rune = 0;
};
