#pragma once
#include "Classes/DBC/StaticDB_Upgrade.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Plans for those who have fallen behind: a tab each, with what it does for heroes, the bag and so on.
class NewHelicopterPlanFrame : public FormBase {
  public:
    static inline Single<NewHelicopterPlanFrame> m_pThis;
    NewHelicopterPlanFrame() : FormBase("NewHelicopterPlanFrame.xml", Frame_Centred | Frame_Mutex) {}
    void Refresh();

  private:
    void _initUI() override;
    void _initData() override;
    void _selTab(int plan);
    void _fillSection(D_Canvas& cell, const T_UpgradeType* section);
    void _buy();
    const T_UpgradeInfo& _plan() const { return StaticDB::GetUpgradeInfos()[size_t(m_plan)]; }

    D_ListBox_Binder<const T_UpgradeType*> m_sections;
    int m_plan = 0;
};
