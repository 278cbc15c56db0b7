#pragma once
#include "Classes/Net/NetCenter/SandTableHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/ReadingSide.h"

// News of the Sand Table: a new level with its ground, new finds, and the rewards of a boss.
class STAlertFrame : public FormBase {
  public:
    static inline Single<STAlertFrame> m_pThis;
    STAlertFrame() : FormBase("SandTableAlertNew.xml", Frame_Centred) {}
    void ShowSTLvlUp() { _open(Tab_Level); }
    void ShowAdvancedEventTrigger(int flags);
    void ShowBossReward(const MSG_RESP_SAND_TABLE_BATTLE_RESULT& result);

  private:
    enum E_Tab { Tab_Level = 0, Tab_Shop = 3, Tab_Boss = 5, Tab_Buff = 6, Tab_Reward = 7 };
    void _open(E_Tab tab);
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _doClose() override;
    void _showLevel();
    void _showEvent();
    void _showReward();
    void _confirm();
    E_Tab m_tab = Tab_Level;
    SandTableReward m_reward{};
    ReadingSide m_readingSide;
    std::array<float, 3> m_places{}, m_rewardPlaces{};  // where the layout has the new plots and the rewards
};
