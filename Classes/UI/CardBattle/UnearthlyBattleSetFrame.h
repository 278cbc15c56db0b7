#pragma once
#include "Classes/UI/Common/BaseFrame.h"

struct T_UnearthlyCard;
struct T_UnearthlyKindInfo;

// Prepares a Battle of Cards: the enemy's cards, and the cards that the player takes along.
class UnearthlyBattleSetFrame : public BaseFrame {
  public:
    static inline Single<UnearthlyBattleSetFrame> m_pThis;
    UnearthlyBattleSetFrame() : BaseFrame("UnearthlyBattleSet.xml", Frame_Centred) {}
    void Show(const T_UnearthlyKindInfo* kind);
    void Close(bool animated) override;
    const std::vector<const T_UnearthlyCard*>& GetCards() const { return m_shown; }  // cards of the open tab

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _setText() override;
    void _initData() override;

    void _keepOwned();
    void _setTab(int tab);
    void _reflashSel_All();  // marks the chosen cards
    void _reflashSel_1();    // shows the enemy's cards
    void _reflashSel_2();    // shows the player's line-up
    void _itemClick(D_Control* cell);
    void _start();
    void _enterAnimation();
    void _slideIn(const std::string& block, float from);

    int m_tab = 0;
    bool m_views = false;  // true: a tap explains a card, and doesn't choose it
    std::vector<const T_UnearthlyCard*> m_shown;
};
