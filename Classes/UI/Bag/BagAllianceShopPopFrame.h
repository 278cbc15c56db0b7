/*
 * Declares the frame that takes goods from the shop's list to a purchase, with the inherited Show
 * made private so that callers must name the goods.
 */
#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

class D_NumPickerCanvas;
struct T_Consortia_Good_Info;

// Chooses how often to buy goods of the alliance's shop.
class BagAllianceShopPopFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<BagAllianceShopPopFrame> m_pThis;
    BagAllianceShopPopFrame() : AlertSimpleEmptyFrame("BagAllianceShopPopFrame.xml") {}
    void Show(const T_Consortia_Good_Info& goods);

  private:
    using AlertSimpleEmptyFrame::Show;
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _showPrices(int count);
    void _buy();

    // Borrowed from the caller of Show.
    const T_Consortia_Good_Info* m_goods = nullptr;
    // Looked up in the layout by _initUI.
    D_NumPickerCanvas* m_picker = nullptr;
};
