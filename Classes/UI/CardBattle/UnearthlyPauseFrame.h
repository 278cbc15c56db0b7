/*
 * Declares the pause window: Show takes an owner and a callback, and DoClose passes one of the two
 * choices to that callback after closing the window.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"

enum E_PauseChoice : u8 { Pause_GiveUp = 1, Pause_Continue = 2 };

// The pause of a Battle of Cards.
class UnearthlyPauseFrame : public BaseFrame {
  public:
    static inline Single<UnearthlyPauseFrame> m_pThis;
    UnearthlyPauseFrame() : BaseFrame("UnearthlyPause.xml", Frame_Centred) {}
    void Show(BaseFrame* owner, std::function<void(E_PauseChoice)> chosen);
    void DoClose(E_PauseChoice choice);

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _setText() override;
    std::function<void(E_PauseChoice)> m_chosen;
};
