// A battle, from the seed to its one result. What it brings is its mode's business:
//   startFight(client, "stage", 5, city);
//   FIGHT(stage) { if (outcome.stars) give(...); sample::recordIn(result).honor = honour; }
#pragma once
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "sample/server/Server.h"

namespace sample {

struct Outcome {
    int id;  // what startFight was told
    int percent = 0;
    bool won = false;  // the city centre fell
    int stars = 0;
    int money = 0, crystal = 0;  // robbed
    i64 bossDamage = 0;
    std::vector<int> heroes{};  // that the player sent
    int beatenHeroes = 0;
    std::vector<int> fallen{};  // of them
};

// For tests that play without a client: what is told of a fight counts. Else the referee follows what the player did.
inline bool g_trustsPlayers = false;

// Whoever has held a battle turns a card, until the next battle begins. It shows what the player already has.
void keepCard(Client& client, const Message& card);
void turnCard(Client& client);

// Gives the seed and says whom the player may send. The city's buildings, heroes and troops are told by the caller.
enum E_Bridge : u8 {
    SceneBattle = 1,
    TowerDefence = 3,
    CardBattle = 4,
    EndlessTower = 5
};  // the part of the client that fights it
void startFight(Client& client, const std::string& mode, int id, const Json::Value& city,
                E_Bridge bridge = SceneBattle);
// With these heroes alone, also when they have fallen elsewhere; whoever falls here comes home.
void fightWith(Client& client, const std::vector<int>& heroes);
bool isFighting(Client& client, const std::string& mode);
bool isFollowed(Client& client);  // by the referee: what the client tells of losses doesn't count
// The player doesn't attack: monsters come for the city, or for a copy of it (Referee.h). Heroes who fall there come
// home; the city's own soldiers don't.
void defendCity(Client& client, const Json::Value& layout = {});
// A player whom nobody plays sends all heroes and soldiers at once. The referee films it.
void sendAll(Client& client);
void sendMonsters(Client& client);  // the present answer tells who they are

// Each of the heroes learns as much; the result says so.
void teach(Client& client, const std::vector<int>& heroes, int exp, Message& result);

// What the client reads of the result, filled in place. Some modes send a message of their own instead.
inline MSG_RESP_FINISHBATTLE& recordIn(Message& result) {
    constexpr size_t Last = sizeof(MSG_RESP_FINISHBATTLE) - 1;
    return *reinterpret_cast<MSG_RESP_FINISHBATTLE*>(&result.bytes().at(Last) - Last);  // throws for a shorter message
}

using Settler = void (*)(Client& client, const Outcome& outcome, Message& result);
std::map<std::string, Settler>& settlers();  // by mode
std::map<std::string, Answer>& followers();  // they hear what the player does in a battle, by mode

// Duels that the referee has decided: the client only tells that it has shown one. True when it was the mode's own.
//   SHOWN(best3) { return endRound(client, gaveUp); }
using Shown = bool (*)(Client& client, bool gaveUp, u32 ms);  // ms: how long it took, says the client
std::map<std::string, Shown>& duels();                        // by mode

// The referee follows the battles of each FIGHT, and those against a boss whose mode says so. There the report of what
// he has suffered comes from the referee, to the client's own ANSWER, which asks isFollowed():
//   FOLLOWED(campBoss);
std::set<std::string>& followedBosses();

}  // namespace sample

#define FOLLOWED(Mode) static const bool isFollowed_##Mode = sample::followedBosses().insert(#Mode).second

#define SHOWN(Mode)                                                                                 \
    static bool shown_##Mode(sample::Client& client, bool gaveUp, u32 ms);                          \
    static const bool isDuel_##Mode = sample::duels().emplace(#Mode, shown_##Mode).second;          \
    static bool shown_##Mode([[maybe_unused]] sample::Client& client, [[maybe_unused]] bool gaveUp, \
                             [[maybe_unused]] u32 ms)

#define FIGHT(Mode)                                                                                             \
    static void settle_##Mode(sample::Client& client, const sample::Outcome& outcome, sample::Message& result); \
    static const bool settles_##Mode = sample::settlers().emplace(#Mode, settle_##Mode).second;                 \
    static void settle_##Mode([[maybe_unused]] sample::Client& client,                                          \
                              [[maybe_unused]] const sample::Outcome& outcome,                                  \
                              [[maybe_unused]] sample::Message& result)

#define OPERATIONS(Mode)                                                                         \
    static void follow_##Mode(sample::Client& client, const sample::Message& request);           \
    static const bool follows_##Mode = sample::followers().emplace(#Mode, follow_##Mode).second; \
    static void follow_##Mode(sample::Client& client, const sample::Message& request)
