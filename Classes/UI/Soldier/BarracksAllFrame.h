#pragma once
#include "Classes/Net/NetCenter/SoldierHandler.h"
#include "Classes/UI/Soldier/BarracksBase.h"

// Soldiers who fell are trained again, in all barracks at once. Taps put them into a plan, which is then paid as a whole.
class BarracksAllFrame : public BarracksBase {
  public:
    static inline Single<BarracksAllFrame> m_pThis;
    BarracksAllFrame() : BarracksBase("BarracksAllNewFrame.xml") {}
    void RefreshShow();          // after a refusal: the plan begins anew
    void SendPlan(bool paid);    // split by barracks; with `paid` premium currency makes up for missing crystal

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

    std::vector<Planned> m_plan;  // those who take most room first
    int m_price = 0;              // of the plan, in crystal
};
