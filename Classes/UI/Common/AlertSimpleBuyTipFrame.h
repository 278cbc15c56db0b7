#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// Asks about a purchase, with a tip below, and may offer a video in place of the payment.
class AlertSimpleBuyTipFrame : public AlertSimpleFrame {
  public:
    static inline Single<AlertSimpleBuyTipFrame> m_pThis;
    AlertSimpleBuyTipFrame() : AlertSimpleFrame("AlertSimpleBuyTipFrame.xml") {}

    using AlertSimpleFrame::Show;
    void Show(const AnyText& title, const AnyText& content, const char* tip, Answer answer, bool animated);
    void Close(bool animated) override;
    void SetBuyTip(const char* tip) {
        Visible("#LabelTip");
        Text("#LabelTip", tip ? tip : "");
    }

    // For the dialog on screen. Without `isAvailable` the video is offered while the player has views left; if `click`
    // returns true, the dialog does nothing more.
    using Test = std::function<bool()>;
    void UseAdButton(int scene, Test isAvailable, Test click);
    void RefreshAds();

  private:
    void _initUI() override;
    void _initData() override;
    void _watch();
    int m_scene = 0;  // 0: no video
    Test m_isAvailable, m_click;
};
