// Tracking of milestones by number, with a sum and a text.
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "platform/ApplicationLayer.h"
#include "platform/ChannelEventMgr.h"
#include "platform/Service.h"
#include "platform/Track.h"

// These numbers go to Java unchanged, so renumbering one would report a different milestone.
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

// The player comes first, so the cut at 255 bytes only shortens the end of the text: "userid:77&"
// and what follows. The log line is written even if consent later holds back or drops the call.
static void track(E_Milestone milestone, float sum, const std::string& text) {
    constexpr size_t Longest = 255;
    engine::log("FBChannelEvent::HookEvent Type:%d Sum=%0.2f Data=%s", milestone, sum, text.c_str());
    ChannelEventMgr::getInstance()->Send([=, data = (EventHook::User() + '&' + text).substr(0, Longest)] {
        android_TrackingFBEvent(milestone, sum, data);
    });
}

// The milestone is a template argument, so that each instance is a plain function with just the
// event's parameters, as the table needs.
template <E_Milestone milestone>
static void trackText(const std::string& text) {
    track(milestone, 0, text);
}

template <E_Milestone milestone>
static void trackAlone() {
    track(milestone, 0, "");
}

static void trackCredit(float spent, const std::string& text) { track(Track_Credit, spent, text); }

// Other editions send nothing. A quantity of 3 gives "fb_num_items:3&fb_currency:USD"; the
// currency is fixed, so the revenue must be in dollars.
static void trackPurchase(float revenue, int quantity) {
    if (g_bAmazonLanguage || Service::isEdition("editionsTrackingPurchases"))
        track(Track_Purchase, revenue, FormatText("fb_num_items:%d&fb_currency:USD", {quantity}));
}

// A handler's parameters must fit its event's. IsFirst isn't used here, so a repeated event is
// tracked again.
static const EventHook s_hooks[] = {
    {Track::FbNobility, trackText<Track_Nobility>},
    {Track::FbTutorial, trackText<Track_Tutorial>},
    {Track::FbPurchase, trackPurchase},
    {Track::FbCredit, trackCredit},
    {Track::FbAchievement, trackText<Track_Achievement>},
    {Track::FbBuilding, trackAlone<Track_Building>},
    {Track::FbAlliance, trackAlone<Track_Alliance>},
    {Track::FbSignIn, trackAlone<Track_SignIn>},
    {Track::FbBounty, trackText<Track_BattleTask>},
    {Track::FbAccount, trackText<Track_NewAccount>},
    {Track::FbHeroLevels, trackText<Track_HeroLevels>},
};
