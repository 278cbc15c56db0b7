/*
 * A small window that keeps the amounts of one dive while the player picks a number of tickets.
 */
#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

class D_NumPickerCanvas;

// Chooses how many tickets raise the result of a dive.
class MiniGameFishingResultTicketForm : public AlertSimpleEmptyFrame {
  public:
    static inline Single<MiniGameFishingResultTicketForm> m_pThis;
    MiniGameFishingResultTicketForm() : AlertSimpleEmptyFrame("MiniGameFishingResultTicketForm.xml") {}
    using AlertSimpleEmptyFrame::Show;
    // Takes both amounts before multiplication; the multiplier is applied when they are shown.
    void Show(int tickets, u32 currency, u32 points, int multiplier, bool animated);

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();

    // Found by _initUI, so null until then.
    D_NumPickerCanvas* m_picker = nullptr;
    u32 m_currency = 0, m_points = 0;
    int m_multiplier = 1;
};
