#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/ReadingSide.h"

union MSG_RESP_INSTANCE_CLEAN;

// The result of a City Defence, or the rewards of a level that the player took without a fight.
class DefensiveBattleReportFrame : public BaseFrame {
  public:
    static inline Single<DefensiveBattleReportFrame> m_pThis;
    DefensiveBattleReportFrame() : BaseFrame("DefensiveBattleReport.xml", Frame_Centred | Frame_Mutex) {}
    using Rewards = std::map<int, int>;  // amounts by kind
    void Show(bool isHeld, const Rewards& rewards);
    void ShowInstanceCleanInfo(const MSG_RESP_INSTANCE_CLEAN* message);
    bool IsInstanceCleanInfo() const { return m_mode == Mode_Sweep; }
    void Close(bool animated) override;
    void SetHeroAddExpMap(const std::map<i32, i32>& learnt);
    void ClearHeroAddExpMap();

  private:
    enum E_Mode { Mode_Held, Mode_Lost, Mode_Sweep };
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _show(E_Mode mode, const Rewards& rewards);
    void _showRewards();
    void _showExp();
    void _showLearnt();
    void _leave();
    void _sweepAgain();

    E_Mode m_mode = Mode_Held;
    Rewards m_rewards;
    ReadingSide m_readingSide;
    std::array<float, 4> m_places{};  // of the rewards, as the layout has them
    std::map<i32, i32> m_learnt;      // exp, by hero
    bool m_canPromote = false;        // any of the heroes can be promoted
};
