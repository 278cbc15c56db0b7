/*
 * Adds a tip and a video button to the question dialog. UseAdButton stores the scene and the two
 * tests, RefreshAds decides from them whether the button shows, and Close clears them so that the
 * next question starts without a video.
 */
#include "Classes/UI/Common/AlertSimpleBuyTipFrame.h"

#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/Player_Ads.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "platform/PlatformImpl.h"

void AlertSimpleBuyTipFrame::_initUI() { Click("#ButtonAds", &AlertSimpleBuyTipFrame::_watch); }

void AlertSimpleBuyTipFrame::_initData() {
    SetButtonOKVisible(false);
    Visible("#ButtonAds", false);
}

void AlertSimpleBuyTipFrame::Show(const AnyText& title, const AnyText& content, const char* tip, Answer answer,
                                  bool animated) {
    Show(title, content, std::move(answer), animated);
    SetBuyTip(tip);
}

void AlertSimpleBuyTipFrame::Close(bool animated) {
    m_scene = 0;
    m_isAvailable = m_click = {};
    AlertSimpleFrame::Close(animated);
}

// Call it after Show: RefreshAds does nothing while the dialog is hidden, and Close drops what is
// set here.
void AlertSimpleBuyTipFrame::UseAdButton(int scene, Test isAvailable, Test click) {
    if (!g_bAdmobFlag || !IsAdsGameIDFlag()) return;
    m_scene = scene;
    if (isAvailable) m_isAvailable = std::move(isAvailable);
    if (click) m_click = std::move(click);
    RefreshAds();
    PlatformImpl::loadVideoByAdsScene(scene);
}

void AlertSimpleBuyTipFrame::RefreshAds() {
    if (!IsShow()) return;
    const bool available = m_isAvailable ? m_isAvailable() : my<Player_Ads>()->GetAdsNum(m_scene) > 0;
    Visible("#ButtonAds", m_scene && available);
}

void AlertSimpleBuyTipFrame::_watch() {
    // Copied before Close, which empties the test and sets the scene to 0. Close also gives a
    // waiting answer false and 0 before the video is asked for.
    const Test click = m_click;
    const int scene = m_scene;
    Close(false);
    if (!click || !click()) VideoLoadingFrame::m_pThis->showAdsLoadFrame(scene);
}
