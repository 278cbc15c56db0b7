#pragma once
#include "Classes/Logic/Hero/HeroQuickPlan.h"
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// What a quick rise of a hero costs, and how much of it the player has.
class HeroQuickUpInfoFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<HeroQuickUpInfoFrame> m_pThis;
    HeroQuickUpInfoFrame() : AlertSimpleEmptyFrame("HeroQuickUpInfoFrame.xml") {}
    void Show(const std::vector<ResItemEx>* needs, const std::vector<ItemInfo>* items);  // items null: none

  private:
    using AlertSimpleEmptyFrame::Show;
    void _setText() override;
    D_Canvas* _addRow(i64 needed, i64 held);
};
