/*
 * Declares a form that holds one plan and one chosen kind, and draws that kind through either of
 * two bound lists, both of which are bound once in _initUI.
 */
#pragma once
#include "Classes/DBC/StaticDB_Upgrade.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// All gifts of a growth plan, kind by kind.
class NewHelicopterPlanPreviewFrame : public FormBase2 {
  public:
    static inline Single<NewHelicopterPlanPreviewFrame> m_pThis;
    NewHelicopterPlanPreviewFrame() : FormBase2("NewHelicopterPlanPreviewFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(const T_UpgradeInfo& plan, int section);

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _selTab(int section);
    void _fillItem(D_Canvas& cell, const T_UpgradePair& entry);
    void _setHeroItem(D_Canvas& cell, const T_UpgradeHeroItem& entry);

    // Not owned; it is set by the two-argument Show, which has to come before any refresh.
    const T_UpgradeInfo* m_plan = nullptr;
    // The TypeID of the chosen kind, not the position of its tab.
    int m_section = 0;
    D_ListBox_Binder<T_UpgradePair> m_items;
    D_ListBox_Binder<T_UpgradeHeroItem> m_heroes;
};
