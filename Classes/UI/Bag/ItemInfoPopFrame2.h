#pragma once
#include "Classes/UI/Bag/ItemInfoPopFrame.h"

// An item, and below it the rewards that it stands for.
class ItemInfoPopFrame2 : public ItemPopFrame {
  public:
    static inline Single<ItemInfoPopFrame2> m_pThis;
    ItemInfoPopFrame2() : ItemPopFrame("ItemInfoPop2New.xml") {}
    using BaseFrame::Show;
    void Show(const ItemInfoPopFrame_ItemInfo& item, const std::vector<ItemInfoPopFrame_ItemInfo>& list);

  private:
    void _initUI() override;
    void _setText() override;
};
