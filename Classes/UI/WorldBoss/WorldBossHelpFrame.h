#pragma once
#include "Classes/DBC/StaticDB_WorldBoss.h"
#include "Classes/Net/NetCenter/WorldBossHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The rules of a world boss, and the rewards of each rank.
class WorldBossHelpFrame : public FormBase {
  public:
    static inline Single<WorldBossHelpFrame> m_pThis;
    WorldBossHelpFrame() : FormBase("WorldBossHelp.xml", Frame_Centred) { m_closesAnimated = false; }
    using FormBase::Show;
    void Show(WB_ActivityType activity);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _changeTab(int tab);
    void _fillRow(D_Canvas& row, const T_WorldReward* reward);

    WB_ActivityType m_activity{};
    std::optional<WB_ActivityType> m_listed;  // whose rewards the list holds
    D_ListBox_Binder<const T_WorldReward*> m_rewards;
};
