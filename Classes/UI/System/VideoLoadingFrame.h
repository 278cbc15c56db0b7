#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Shows the advertising video of a placement, and waits while the video is being loaded.
class VideoLoadingFrame : public BaseFrame {
  public:
    static inline Single<VideoLoadingFrame> m_pThis;
    VideoLoadingFrame() : BaseFrame("videoloading.xml", Frame_Centred) {}

    // call when a screen has a button for a video, so that it is loaded before the player taps the button
    static void Offer(int placement);

    // givenUp: called if the video didn't come, or wasn't watched to its end; offers it again.
    void showAdsLoadFrame(int placement, std::function<void()> givenUp = {});
    void timeOutCloseFrame();
    void closeFrame();  // after the video was watched
    bool IsLoading() const { return IsShow() && m_patience > 0; }
    bool IsAwaited() const { return bool(m_givenUp); }  // a screen may be called back

  private:
    void _initUI() override;
    void _CheckVideoAlready(float seconds);
    void _show();

    int m_placement = 0;
    float m_patience = 0;
    std::function<void()> m_givenUp;
};
