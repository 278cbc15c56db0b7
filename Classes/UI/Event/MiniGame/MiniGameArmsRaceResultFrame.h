#pragma once
#include "Classes/Logic/Event/MiniGame/ArmsRaceRun.h"
#include "Classes/UI/Common/BaseFrame2.h"

// The result of a run of the arms race, in chips that the player may change. Afterwards the same run can be repeated
// without playing.
class MiniGameArmsRaceResultFrame : public BaseFrame2 {
  public:
    static inline Single<MiniGameArmsRaceResultFrame> m_pThis;
    MiniGameArmsRaceResultFrame() : BaseFrame2("MiniGameArmsRaceResultFrame.xml", Frame_Centred) {}
    using BaseFrame2::Show;
    void Show(const ArmsRaceRun& run);
    void Show4Sweep(int chips);  // chips: that a repeated run brings
    void Close(bool animated) override;

    // ---- answers
    void RefreshInfo(u8 chip, u32 count, bool isCollected);
    void OnRefused();

  private:
    enum E_Group { Group_Same, Group_Pending, Group_Collected };
    void _initUI() override;
    void _initData() override;
    void _refreshTop();
    void _updateSecond();
    void _refreshButtons(E_Group group);
    void _showChip();
    void _collect();
    void _change();
    void _sweep(D_Control* button);
    void _useItem();

    ArmsRaceRun m_run;
    u8 m_chip = 0;
    int m_count = 0;
    bool m_isSweep = false, m_isPending = false;
};
