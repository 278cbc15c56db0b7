/*
 * Plays a rewarded video for a placement, at once if it is loaded, otherwise after polling for it
 * behind an invisible shade. The caller's givenUp function is kept until the outcome is known.
 * closeFrame() drops it unused, while timeOutCloseFrame() calls it, so exactly one of them should
 * end each request.
 */
#include "Classes/UI/System/VideoLoadingFrame.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/UI/Common/Shade.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "engine/Director.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"
#include "platform/Track.h"
#include "uitoolkit/D_Frame.h"

constexpr const char* Spinner = "LoadingImg";

static engine::Scheduler& scheduler() { return engine::Director::instance()->scheduler(); }

void VideoLoadingFrame::_initUI() {
    constexpr int OverAllScreens = 102;
    GetRoot()->SetEvtPriority(-3);  // gets touches before the screens below
    GetRoot()->ZOrder(OverAllScreens);
}

void VideoLoadingFrame::Offer(int placement) {
    PlatformImpl::loadVideoByAdsScene(placement);
    NC::Notify(Track::VideoStep, placement, std::string("prompt"));
}

void VideoLoadingFrame::showAdsLoadFrame(int placement, std::function<void()> givenUp) {
    constexpr float Patience = 3, Interval = 0.5f;
    constexpr u16 Waiting = 281;
    NC::Notify(Track::VideoStep, placement, std::string("impression"));
    m_placement = placement;
    // Stored before the first possible exit, because timeOutCloseFrame() calls it from there.
    m_givenUp = std::move(givenUp);
    if (PlatformImpl::checkIsNeedShowUMP()) return timeOutCloseFrame();
    // A video that is ready starts without this window ever being shown.
    if (PlatformImpl::checkVideoLoad(placement)) return _show();
    Show();
    SetShadeVisible(true, true);  // whoever left the screen below would watch for nothing
    Tool_SetOpacity(GetControl(Shade), 0);
    m_patience = Patience;
    PlatformImpl::loadVideoByAdsScene(placement);
    scheduler().schedule(this, {this, &VideoLoadingFrame::_CheckVideoAlready}, Interval);
    _playUIEffect(Waiting, Spinner);
}

// Runs about twice a second while the window waits. With ticks of exactly 0.5 seconds, the
// patience of 3 allows five looks for the video, and the sixth tick gives up.
void VideoLoadingFrame::_CheckVideoAlready(float seconds) {
    constexpr int NoVideo = 564;
    m_patience -= seconds;
    if (m_patience <= 0) {
        ShowMsg(NoVideo);
        return timeOutCloseFrame();
    }
    if (!PlatformImpl::checkVideoLoad(m_placement)) return;
    // Without this the check would go on behind the video and end in a timeout.
    scheduler().unschedule(this, {this, &VideoLoadingFrame::_CheckVideoAlready});
    _show();
}

// Some editions give the reward without a video.
void VideoLoadingFrame::_show() {
    SetShadeVisible(false, true);  // nobody may ever tell how the video ended
    // Ends IsLoading(), while m_givenUp stays set, so IsAwaited() still holds until the video's
    // result comes.
    m_patience = 0;
    if (Service::isEdition("editionsRewardingWithoutVideos"))
        PlatformImpl::getInstance()->onRewardedVideoAdShowFinished(m_placement);
    else
        PlatformImpl::onRewardedVideoAdShow(std::to_string(GetUserId()), m_placement);
    if (PayAlertFrame* question = PayAlertFrame::m_pThis.Shown()) question->Close(false);
}

void VideoLoadingFrame::closeFrame() {
    scheduler().unschedule(this, {this, &VideoLoadingFrame::_CheckVideoAlready});
    m_givenUp = {};
    // The window may never have been shown, if the video was ready at once. The timer and the
    // callback are cleared before this, as they must go in either case.
    if (!IsShow()) return;
    _stopUIEffect(Spinner);
    Close(false);
}

void VideoLoadingFrame::timeOutCloseFrame() {
    // Taken out first, since closeFrame() empties m_givenUp. It is called last, so that it may
    // start a new request without that being cleared again.
    const auto givenUp = std::exchange(m_givenUp, {});
    closeFrame();
    if (givenUp) givenUp();
}
