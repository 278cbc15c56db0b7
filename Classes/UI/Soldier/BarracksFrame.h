#pragma once
#include "Classes/UI/Soldier/BarracksBase.h"

// One barracks: the soldiers in training, the queue, and the kinds that can be trained. A tap on a kind trains a
// soldier, a tap on the queue takes him back.
class BarracksFrame : public BarracksBase {
  public:
    static inline Single<BarracksFrame> m_pThis;
    BarracksFrame() : BarracksBase("BarracksNewFrame.xml") {}
    void ShowFrame() override;

    // ---- called by the player's data
    void Refresh(bool rebuild);
    void Update(float seconds);

    void _createSoldierClick(int soldier) override;  // also called by the guide

  private:
    void _initUI() override;
    void _initData() override;
    void _showQueue();
    void _showRoom();
    void _showTotal(float rounding = 0);
    void _buildGrid();
    void _showCell(D_Canvas& cell, const T_SoldierInfo& soldier);
    bool _checkCreateSoldier(const T_SoldierInfo& soldier);
    void _btnSpeedClick();

    int m_queuedRoom = 0, m_finishedRoom = 0;
};
