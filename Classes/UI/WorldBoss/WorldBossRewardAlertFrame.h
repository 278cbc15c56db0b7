#pragma once
#include "Classes/UI/WorldBoss/WorldBossActivityFrame.h"

// The player's reward for a beaten world boss. After it is claimed the boss's screen comes back.
class WorldBossRewardAlertFrame : public FormBase {
  public:
    static inline Single<WorldBossRewardAlertFrame> m_pThis;
    WorldBossRewardAlertFrame() : FormBase("WorldBossRewardAlert.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(FormBase* caller, WB_ActivityType activity);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _refresh();
    void _claim();
    void _leave();

    FormBase* m_caller = nullptr;
    WB_ActivityType m_activity{};
};
