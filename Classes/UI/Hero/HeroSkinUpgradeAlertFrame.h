/*
 * Declares the popup that upgrades a single hero skin. Callers open it through the Show that takes
 * a skin, because the inherited overloads are made private here.
 */
#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

struct T_HeroSkinUp;
struct T_ResourcesItem;
struct T_ItemCustomData;

// Raises a hero's look by one level at a time.
class HeroSkinUpgradeAlertFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<HeroSkinUpgradeAlertFrame> m_pThis;
    HeroSkinUpgradeAlertFrame() : AlertSimpleEmptyFrame("HeroSkinUpgradeAlertFrame.xml") {}
    virtual void Show(int skin, bool animated);

  private:
    using AlertSimpleEmptyFrame::Show;
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    // Kind 0 only draws; Effect_Skin also plays the glow.
    void _refresh(u16 kind);
    // With canRise false, the last gain is shown.
    void _fillGains(int level, bool canRise);
    bool _fillCosts(const T_HeroSkinUp& skin, const std::vector<T_ResourcesItem>& costs);  // false: too little

    int m_skin = 0;
};
