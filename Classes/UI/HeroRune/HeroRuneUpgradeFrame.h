#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/ReadingSide.h"
#include "Classes/UI/HeroRune/Inscription.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Raises a hero's inscription by one level, or by as many as the player can pay. In the second case items replace
// missing resources.
class HeroRuneUpgradeFrame : public AlertSimpleFrame {
  public:
    static inline Single<HeroRuneUpgradeFrame> m_pThis;
    HeroRuneUpgradeFrame() : AlertSimpleFrame("HeroRuneUpgradeFrame.xml") {}
    virtual void Show(Hero* hero, bool animated);
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    const std::vector<TypeResInfoBig>* GetCostItems() const { return IsShow() ? &m_costs : nullptr; }

    // Raises the inscription by one level without the window. False: the player was told why not, or was offered what
    // is missing.
    static bool RequestNextLevel(const Hero& hero, BaseFrame* from);

  private:
    using AlertSimpleFrame::Show;
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _refresh();
    void _showCosts(bool rises);
    void _placeList();
    void _showGain(const Inscription& inscription);
    void _fillCost(D_Canvas& cell, const TypeResInfoBig& cost);
    void _onClickButtonUpgrade();

    // ---- the new level and its price
    bool _isMaxSelected() { return _isCheckBoxSelected("#CanvasCheckBox.CheckBox"); }
    void _plan(const Inscription& inscription);
    void _prepareAutoFillItems();

    Hero* m_hero = nullptr;
    const T_InscriptionLvlInfo* m_goal = nullptr;
    std::vector<TypeResInfoBig> m_costs;
    bool m_isCovered = false;
    float m_listX = 0;  // where the layout has the list
    ReadingSide m_readingSide;
    D_ListBox_Binder<TypeResInfoBig> m_list;
};
