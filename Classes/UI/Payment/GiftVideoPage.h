#pragma once
#include "Classes/UI/Payment/GiftPage.h"

// The day's gifts for watching videos; the first one is free.
class GiftVideoPage : public GiftPage {
  public:
    static inline Single<GiftVideoPage> m_pThis;
    GiftVideoPage() : GiftPage("AdsCanvas", 0) {}
    bool IsOffered() const;
    bool HasNews() const;  // true if a gift is left today
    std::string GetTitle() const { return m_list.title(); }

    void SetAllAdsListInfo(const MSG_RESP_VDTASKINFO* list);  // null: there are no gifts for videos
    void RefreshAdsItemState(const MSG_RESP_VDTASKREWARD_GAIN& answer);
    void RefreshAdsState(bool watched);  // watched: false if there was no video, or the server refuses

  private:
    static constexpr int Cells = 6;
    void Fill() override;
    void _refreshAdsItems();
    void _refreshAdsItem(int index);
    void _click(int index);

    MSG_RESP_VDTASKINFO m_list{};
    int m_clicked = 0;
    bool m_isClaiming = false;
};
