// A habit: what a player who spends nothing but time does at each visit, through the stand-in server's own answers. A
// feature adds its habit in a file of its own; true means that there was something to do:
//   HABIT(duels) { return asks(client, sample::Message(3301, 12)); }
#pragma once
#include "sample/server/Server.h"

using Habit = bool (*)(sample::Client& client);
std::map<std::string, Habit>& habits();

std::set<std::string> lookIn(sample::Client& client);  // one visit; the names of the habits that found something to do

// Sends a request. True: it has changed something that the server keeps of the player.
bool asks(sample::Client& client, const sample::Message& request);

#define HABIT(Name)                                                               \
    static bool habit_##Name(sample::Client& client);                             \
    static const bool has_##Name = sample::enlist(habits(), #Name, habit_##Name); \
    static bool habit_##Name(sample::Client& client)
