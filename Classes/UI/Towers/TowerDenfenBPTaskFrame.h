#pragma once
#include "Classes/UI/Common/FormBase.h"

class D_Canvas;
struct BattlePassTask;

// The tasks whose points raise the towers' season pass: daily ones, and those of the season.
class TowerDenfenBPTaskFrame : public FormBase {
  public:
    static inline Single<TowerDenfenBPTaskFrame> m_pThis;
    TowerDenfenBPTaskFrame() : FormBase("TowerDenfenBPTaskFrame.xml", Frame_Centred) {}

  private:
    enum E_Tab { Tab_Daily, Tab_Season };
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _showTask(D_Canvas& row, const BattlePassTask& state);
    void _showTime();
    void _go(int place);
    int m_tab = Tab_Daily;
};
