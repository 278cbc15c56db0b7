#pragma once
#include "Classes/UI/Payment/GiftPage.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The base of pages that list an offer's gifts, row by row.
class GiftListPage : public GiftPage {
  public:
    explicit GiftListPage(const char* canvas) : GiftPage(canvas, OnGround | WithOffers) {}

  protected:
    using Gift = MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP;
    void Init() override { m_gifts.Bind(this, "ListBox", &GiftListPage::_fill); }
    void ShowOffer(const T_GetGiftTaskCommentInfo& offer) override;
    virtual bool _lists(const Gift& gift) const;  // unless a class decides otherwise, gifts that the player can have
    virtual void _fillGift(D_Canvas& row, const Gift& gift) = 0;
    static D_Canvas& _goodsIn(D_Canvas& row);  // in some layouts they have a canvas of their own, beside the button
    static void _fillTitle(D_Canvas& row, const Gift& gift) { row.Text("Title.Label", gift.Name()); }
    static void _sell(D_Canvas& row, const char* button, int price, const Gift& gift);

  private:
    void _fill(D_Canvas& row, int task);
    D_ListBox_Binder<int> m_gifts;  // ids of tasks
};
