#pragma once
#include "Classes/UI/Bag/ItemChooseFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsPage.h"
#include "engine/Director.h"

// The refined attributes of a soul arm. The player draws new ones, and can lock those that shall stay. The top
// attributes are opened first, and have draws of their own.
class HeroSoulArmsRefineSubFrame : public HeroSoulArmsPage {
  public:
    static inline Single<HeroSoulArmsRefineSubFrame> m_pThis;
    HeroSoulArmsRefineSubFrame() : HeroSoulArmsPage("HeroSoulArmsRefineSubFrame.xml") {}
    void Refresh(bool animate) override;
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _onClickButtonInfo(D_Control* control) override;

    // ---- attributes
    static constexpr int None = -1;
    void _refreshListBox(std::vector<u8> attributes, bool animate);
    void _fillAttribute(D_Canvas& cell, u8 attribute, int position);
    void _refreshTop(size_t place, int attribute, bool animate);
    void _drawAttribute(D_Canvas& cell, D_Canvas& parts, int attribute);
    void _flash(D_Canvas& cell, u16 effect, float seconds, std::function<void()> then);

    // ---- locks, stored on this device for each account
    void _loadLockData();
    void _saveLockData();
    void _onClickButtonLock(D_Canvas& cell, int position);
    bool _isAttributeLocked(int position);
    std::vector<i32>& _shownLocks();

    // ---- prices
    void _refreshButtons();
    void _refreshButtonTopExchanges(const SoulArmsInfoNode& arms);
    // false: the player can't pay it
    bool _showMeritPrice(D_Canvas& button, const char* icon, const char* label, int price);
    void _resetItemChooseDatas();
    const T_ItemChooseData& _payment() const;
    void _choosePayment();

    // ---- drawing new attributes
    void _exchange(int kind);
    void _exchangeTop();
    void _ask(int kind, bool losesPrecious);
    void _requestRefreshAttributeByAlert(int kind);
    void _refine(int kind);
    void _openTopAttribute();

    std::map<i32, std::vector<i32>> m_locks;  // positions of locked attributes, by soul arm
    D_ListBox_Binder<u8> m_attributes;
    std::vector<u8> m_before;  // values that the list's cells still show
    std::array<int, 2> m_top{None, None};
    std::vector<T_ItemChooseData> m_payments;  // ways to pay for the top attributes
    bool m_canPayMerit = true, m_canOpen = true;
    std::map<int, engine::TimeStamp> m_lastDraws;  // by kind
};
