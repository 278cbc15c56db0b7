// A battle, from the seed to its one result. What it brings is its mode's business:
//   startFight(client, "stage", 5, city);
//   FIGHT(stage) { if (outcome.stars) give(...); result.set<i32>(28, honour); }
#pragma once
#include "sample/server/Server.h"

namespace sample {

struct Outcome {
    int id;  // what startFight was told
    int percent;
    bool won;  // the city centre fell
    int stars;
    int money, crystal;       // robbed
    std::vector<int> heroes;  // that the player sent
};

inline bool g_trustsPlayers = false;  // for tests that play without a client: what is told of a fight counts

// Gives the seed and says whom the player may send. The city's buildings, heroes and troops are told by the caller.
void startFight(Client& client, const std::string& mode, int id, const Json::Value& city);

// Each of the heroes learns as much; the result says so.
void teach(Client& client, const std::vector<int>& heroes, int exp, Message& result);

using Settler = void (*)(Client& client, const Outcome& outcome, Message& result);
std::map<std::string, Settler>& settlers();  // by mode

}  // namespace sample

#define FIGHT(Mode)                                                                                             \
    static void settle_##Mode(sample::Client& client, const sample::Outcome& outcome, sample::Message& result); \
    static const bool settles_##Mode = sample::settlers().emplace(#Mode, settle_##Mode).second;                 \
    static void settle_##Mode([[maybe_unused]] sample::Client& client,                                          \
                              [[maybe_unused]] const sample::Outcome& outcome,                                  \
                              [[maybe_unused]] sample::Message& result)
