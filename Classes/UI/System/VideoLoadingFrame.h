#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Shows the advertising video of a placement, and waits for it while it is still being fetched.
class VideoLoadingFrame : public BaseFrame {
  public:
    static inline Single<VideoLoadingFrame> m_pThis;
    VideoLoadingFrame() : BaseFrame("videoloading.xml", Frame_Centred) {}

    static void Offer(int placement);  // a screen has a button for it: the video comes before he touches that

    // `givenUp` offers the video again, when it didn't come or wasn't watched to its end.
    void showAdsLoadFrame(int placement, std::function<void()> givenUp = {});
    void timeOutCloseFrame();
    void closeFrame();  // it was watched

  private:
    void _initUI() override;
    void _CheckVideoAlready(float seconds);
    void _show();

    int m_placement = 0;
    float m_patience = 0;
    std::function<void()> m_givenUp;
};
