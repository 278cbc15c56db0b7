#pragma once
#include "Classes/UI/Common/BaseFrame.h"

struct T_UnearthlyCard;

// The page of a card in the Battle of Cards. Arrows lead to the neighbours in the list from which it was opened.
class UnearthlyInfoFrame : public BaseFrame {
  public:
    static inline Single<UnearthlyInfoFrame> m_pThis;
    UnearthlyInfoFrame() : BaseFrame("UnearthlyInfo.xml", Frame_Centred) {}
    void Show(u16 card);
    void Close(bool animated) override;

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _refresh();
    void _showPicture(const T_UnearthlyCard& card, bool isOwned);
    void _showAttributes(const T_UnearthlyCard& card, int level);
    void _turn(int by);

    u16 m_card = 0;
};
