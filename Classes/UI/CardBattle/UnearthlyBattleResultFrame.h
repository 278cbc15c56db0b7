#pragma once
#include "Classes/UI/Common/BaseFrame.h"

struct T_UnearthlyKindInfo;
union MSG_RESP_FINISHBATTLE;

// The result of a Battle of Cards, with its rewards.
class UnearthlyBattleResultFrame : public BaseFrame {
  public:
    static inline Single<UnearthlyBattleResultFrame> m_pThis;
    UnearthlyBattleResultFrame() : BaseFrame("UnearthlyBattleResult.xml", Frame_Centred | Frame_HoldsNotices) {}
    void Show() override;
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _setText() override;
    void _refreshInfo();
    void _showRewards(const T_UnearthlyKindInfo* kind, const MSG_RESP_FINISHBATTLE& result);
    void _showBox(int slot, bool isAlone);
    void _playVictory();
    void _playDefeat();
    int _restingY(D_Control* control);  // height of the control in the layout
};
