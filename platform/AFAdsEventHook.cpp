// Tracking of rewarded videos: offered, begun and paid for.
#include "platform/ChannelEventMgr.h"
#include "platform/Track.h"

static const EventHook s_videos(Track::VideoStep, [](int placement, const std::string& stage) {
    constexpr int Channel = 1;
    constexpr const char* Placements[] = {
        "",          "Gem",       "Turntable",  "Signin",   "GiftReward",   "Hero",
        "EquipDraw", "HolyBonus", "Build",      "GemTips",  "ActiveEnergy", "QuickTask",
        "PetsHatch", "TDSignIn",  "TDStrength", "TDPatrol", "Forge"};
    // The place in the list is the placement's number, so the order matters: 1 gives names that
    // begin with Gem_ad_. A negative number becomes huge as size_t and gets the empty name, like
    // one above 16.
    const std::string name = size_t(placement) < std::size(Placements) ? Placements[placement] : "";
    EventHook::Send(name + "_ad_" + stage, Channel);
});
