// Tracking of the days on which a player comes back, and of his city's milestones.
#include "Classes/Logic/Tools/FormatText.h"
#include "platform/ChannelEventMgr.h"
#include "platform/Track.h"

// Shared by the days and the goals below.
constexpr int Channel = 3;

// Day 2 becomes "DAY2_RETENTION". The event may fire again on the same day, but IsFirst lets it
// through once for each player on this device.
static const EventHook s_days(Track::ReturnDay, [](int day) {
    const std::string name = FormatText("DAY%d_RETENTION", {day});
    if (EventHook::IsFirst(name)) EventHook::Send(name, Channel);
});

// Adds no state: the base constructor registers the closure. That closure keeps the bare pointer,
// so the name must be a literal or live as long. IsFirst isn't asked, so an event that fires twice
// is sent twice.
struct Goal : EventHook {
    Goal(const NC::Event<>& event, const char* name) : EventHook(event, [=] { Send(name, Channel); }) {}
};
static const Goal s_goals[] = {
    {Track::ArenaGoal, "Build_Arena_Completion"},
    {Track::CentreGoal6, "Build_TownhallLv6_Completion"},
    {Track::BountyBoardGoal, "Repair_Questboard"},
    {Track::FifthDungeonGoal, "Complete_Dungeon5"},
    {Track::Achievement43Goal, "Complete_HBM1"},
    {Track::Achievement12Goal, "Own_trooptype2"},
    {Track::CentreGoal10, "Build_TownhallLv10_Completion"},
    {Track::CentreGoal14, "Build_TownhallLv14_Completion"},
};
