#pragma once
#include "Classes/Net/NetCenter/SoldierHandler.h"
#include "Classes/UI/Soldier/BarracksBase.h"

// Trains fallen soldiers again, in all barracks at once. Taps put soldiers into a plan, which is paid as a whole.
class BarracksAllFrame : public BarracksBase {
  public:
    static inline Single<BarracksAllFrame> m_pThis;
    BarracksAllFrame() : BarracksBase("BarracksAllNewFrame.xml") {}
    void RefreshShow();        // after a refusal: clears the plan
    void SendPlan(bool paid);  // sends the plan, split by barracks; paid: starlight replaces missing crystal

  private:
    struct Planned {
        int soldier, count;
    };
    void _initUI() override;
    void _initData() override;
    void _refresh(bool rebuild);
    void _showPlan();
    void _buildGrid();
    void _enableButton(const char* button, bool enable);
    void _createSoldierClick(int soldier) override;
    void _plan(int soldier, int count);
    void _unplan(int soldier);
    int _planned(int soldier) const;
    void _btnBuyAllClick();
    void _btnAddAllClick();
    bool _checkSoldier();
    std::vector<SoldierBatchCreate> _splitPlan() const;

    std::vector<Planned> m_plan;                // soldiers who take most room come first
    int m_price = 0;                            // price of the plan, in crystal
    std::optional<engine::Point> m_planOffset;  // where the plan stays scrolled, once a soldier was taken off
};
