/*
 * Keeps two chip choices and a number picker, from which the form makes one order when it is
 * published.
 */
#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

class D_NumPickerCanvas;

// Offers chips of one kind for as many of another.
class MiniGameArmsRacePublishForm : public AlertSimpleEmptyFrame {
  public:
    static inline Single<MiniGameArmsRacePublishForm> m_pThis;
    MiniGameArmsRacePublishForm() : AlertSimpleEmptyFrame("MiniGameArmsRacePublishForm.xml") {}

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _onClickButton4Buy(int chip);
    void _onClickButton4Sell(int chip);
    void _refreshButtons();
    void _publish();

    // Found in _initUI and used elsewhere without a check, so _initUI must run before _initData
    // and the click handlers.
    D_NumPickerCanvas* m_picker = nullptr;
    int m_wanted = 0, m_offered = 0;  // 0: none yet
};
