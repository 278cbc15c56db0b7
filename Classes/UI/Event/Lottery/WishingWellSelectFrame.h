/*
 * Declares the window in which a wish is chosen; the list binder draws and reports the entries,
 * and the last one chosen waits in a field until it is confirmed.
 */
#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_WishingWellItem;

// Chooses a wish for the well, among all that suit the player's power.
class WishingWellSelectFrame : public FormBase {
  public:
    static inline Single<WishingWellSelectFrame> m_pThis;
    WishingWellSelectFrame() : FormBase("WishingWellSelect.xml", Frame_Centred | Frame_Mutex) {}

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _showTab(int tab);
    void _fill(D_Canvas& cell, const T_WishingWellItem* item);
    void _choose(const T_WishingWellItem* item);
    void _confirm();

    D_ListBox_Binder<const T_WishingWellItem*> m_items;
    // Points into the static table; null until a wish is chosen, and again on each change of tab.
    const T_WishingWellItem* m_chosen = nullptr;
};
