#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

class D_NumPickerCanvas;

// Exchanges generic chips for heroes, or a hero's codex chips for what the codex gives for them.
class AlertSimpleChipExchangeFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<AlertSimpleChipExchangeFrame> m_pThis;
    AlertSimpleChipExchangeFrame() : AlertSimpleEmptyFrame("AlertSimpleChipExchangeFrame.xml") {}

    using AlertSimpleEmptyFrame::Show;
    void Show(u16 hero, bool animated);
    void Show4SoulStone(u16 hero, bool animated);

  private:
    void _initUI() override;
    void _initData() override;
    u32 _showItem(u16 item);  // returns how many more the bag takes
    void _offer(u32 room, u32 held, u32 price, const char* picture);
    void _showPrice(int count);
    void _exchange();

    D_NumPickerCanvas* m_picker = nullptr;
    u16 m_hero = 0, m_codexHero = 0;  // either of the two is 0
    u32 m_price = 0;                  // for each hero or item
};
