#pragma once
#include "Classes/Net/NetCenter/WishingWellHandler.h"
#include "Classes/UI/Common/BaseFrameTip.h"

struct T_WishingWellItem;

// A wish sinks into the well, and gifts fly out of it into a box. After a while in the box the player can take them.
class WishingWellFrame : public BaseFrameTip {
  public:
    static inline Single<WishingWellFrame> m_pThis;
    WishingWellFrame() : BaseFrameTip("WishingWellNew.xml", Frame_Centred) {}
    void Show() override;
    void Close(bool animated) override;
    void Refresh();  // the server has sent the theme again
    void Update(float seconds);
    void RespWishingWellWishing(const MSG_RESP_WISHING* message);
    void ShowSelectWishingItem(u8 theme, u16 item);  // in themes whose wishes the player chooses himself

  private:
    static constexpr int Gifts = 3;
    struct Step {
        const T_WishingWellItem* wish = nullptr;  // the wish that sinks; null: gifts rise
        WishingWellGift gift{};
    };

    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showTheme();
    void _showTimes();

    // ---- the wishes
    void _showItems();
    void _placeItems(int count);
    void _fillItem(D_Canvas& cell, u16 mark);
    void _openWish(u16 mark, bool animated);
    void _showPrice();
    void _wish();
    void _closeWish();
    void _cancelWish();

    // ---- the box
    void _touchBox();
    void _showTip();
    void _offerRewards();
    void _takeRewards();

    // ---- the well, in WishingWellFrame_Steps.cpp
    void _bindSteps();
    void _playNext();
    void _sink(const T_WishingWellItem& wish);
    void _rise(const WishingWellGift& gift);
    void _land(int gift, bool tellsTimes, int multiplier);
    void _fillBox();
    void _endStep();
    void _stopSteps();

    u16 m_mark = 0;  // mark of the open wish; 0: none
    std::vector<float> m_places;
    std::vector<engine::Point> m_giftPlaces;
    std::deque<Step> m_steps;
    bool m_isPlaying = false;
};
