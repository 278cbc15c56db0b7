// The days on which a player comes back, and milestones of his city.
#include "Classes/Logic/Tools/FormatText.h"
#include "platform/ChannelEventMgr.h"

constexpr int Channel = 3;

static const EventHook s_hooks[] = {
    {4223,
     [](int) {
         const auto* day = EventHook::Argument<int>(1);
         const std::string name = day ? FormatText("DAY%d_RETENTION", {*day}) : "";
         if (day && EventHook::IsFirst(name)) EventHook::Send(name, Channel);
     }},
    {4224, 4231,
     [](int milestone) {
         constexpr const char* Names[] = {"Build_Arena_Completion",
                                          "Build_TownhallLv6_Completion",
                                          "Repair_Questboard",
                                          "Complete_Dungeon5",
                                          "Complete_HBM1",
                                          "Own_trooptype2",
                                          "Build_TownhallLv10_Completion",
                                          "Build_TownhallLv14_Completion"};
         EventHook::Send(Names[milestone], Channel);
     }},
};
