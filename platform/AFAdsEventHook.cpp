// Rewarded videos: offered, begun and paid for.
#include "platform/ChannelEventMgr.h"

static const EventHook s_videos(4087, [](int) {
    constexpr int Channel = 1;
    constexpr const char* Placements[] = {
        "",          "Gem",       "Turntable",  "Signin",   "GiftReward",   "Hero",
        "EquipDraw", "HolyBonus", "Build",      "GemTips",  "ActiveEnergy", "QuickTask",
        "PetsHatch", "TDSignIn",  "TDStrength", "TDPatrol", "Forge"};
    const auto* placement = EventHook::Argument<int>(1);
    const auto* stage = EventHook::Argument<std::string>(2);
    if (!placement || !stage) return;
    const std::string name = size_t(*placement) < std::size(Placements) ? Placements[*placement] : "";
    EventHook::Send(name + "_ad_" + *stage, Channel);
});
