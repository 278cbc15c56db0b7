#pragma once
#include "Classes/UI/Payment/GiftPage.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The gifts of an offer, row by row: for diamonds, for starlight, for tasks, or one after the other. The packs of a day
// can also be bought together.
class GiftListPage : public GiftPage {
  public:
    static inline Single<GiftListPage> m_pThis;
    GiftListPage() : GiftPage("ListCanvas", OnGround | WithOffers) {}

  private:
    void Init() override;
    void ShowOffer(const T_GetGiftTaskCommentInfo& offer) override;
    void _fillGift(D_Canvas& row, int task);
    void _fillGoal(D_Canvas& row, const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP& gift);
    void _showBundle(const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP* bundle);

    D_ListBox_Binder<int> m_gifts;  // ids of tasks
};
