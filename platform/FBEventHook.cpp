// Milestones by number, with a sum and a text.
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "platform/ApplicationLayer.h"
#include "platform/ChannelEventMgr.h"
#include "platform/Service.h"

enum E_Milestone {
    Track_Nobility = 1,
    Track_Tutorial = 3,
    Track_Purchase = 4,
    Track_Credit = 5,
    Track_Achievement = 6,
    Track_Building = 7,
    Track_Alliance = 8,
    Track_SignIn = 9,
    Track_BattleTask = 10,
    Track_NewAccount = 13,
    Track_HeroLevels = 14,
};

static void track(E_Milestone milestone, float sum, const std::string& text) {
    constexpr size_t Longest = 255;
    engine::log("FBChannelEvent::HookEvent Type:%d Sum=%0.2f Data=%s", milestone, sum, text.c_str());
    ChannelEventMgr::getInstance()->Send([=, data = (EventHook::User() + '&' + text).substr(0, Longest)] {
        android_TrackingFBEvent(milestone, sum, data);
    });
}

template <E_Milestone milestone>
static void trackText(int) {
    if (const auto* text = EventHook::Argument<std::string>(1)) track(milestone, 0, *text);
}

template <E_Milestone milestone>
static void trackAlone(int) {
    track(milestone, 0, "");
}

static void trackCredit(int) {
    const auto* spent = EventHook::Argument<float>(1);
    const auto* text = EventHook::Argument<std::string>(2);
    if (spent && text) track(Track_Credit, *spent, *text);
}

static void trackPurchase(int) {
    const auto* revenue = EventHook::Argument<float>(1);
    const auto* quantity = EventHook::Argument<int>(2);
    if (!revenue || !quantity) return;
    if (g_bAmazonLanguage || Service::isEdition("editionsTrackingPurchases"))
        track(Track_Purchase, *revenue, FormatText("fb_num_items:%d&fb_currency:USD", {*quantity}));
}

static const EventHook s_hooks[] = {
    {4000, trackText<Track_Nobility>},
    {4002, trackText<Track_Tutorial>},
    {4003, trackPurchase},
    {4004, trackCredit},
    {4005, trackText<Track_Achievement>},
    {4006, trackAlone<Track_Building>},
    {4007, trackAlone<Track_Alliance>},
    {4008, trackAlone<Track_SignIn>},
    {4009, trackText<Track_BattleTask>},
    {4012, trackText<Track_NewAccount>},
    {4013, trackText<Track_HeroLevels>},
};
