// What a player who spends nothing but time does whenever he looks in, through the stand-in server's own answers. A
// feature joins with a file of its own:
//   HABIT(duels) { return asks(client, sample::Message(3301, 12)); }  // true: there was something to do
#pragma once
#include "sample/server/Server.h"

using Habit = bool (*)(sample::Client& client);
std::map<std::string, Habit>& habits();

std::set<std::string> lookIn(sample::Client& client);  // what there was to do

// Whether the request changed anything that is kept of the player.
bool asks(sample::Client& client, const sample::Message& request);

#define HABIT(Name)                                                       \
    static bool habit_##Name(sample::Client& client);                     \
    static const bool has_##Name = habits().emplace(#Name, habit_##Name).second; \
    static bool habit_##Name(sample::Client& client)
