// A battle, from its seed to its one result. The mode says what the result brings:
//   startFight(client, "stage", 5, city);
//   FIGHT(stage) { if (outcome.stars) give(...); sample::recordIn(result).honor = honour; }
#pragma once
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "sample/server/Server.h"

union REQUEST_BATTLE_OPERATION;

namespace sample {

struct Outcome {
    int id;  // the id that startFight was given
    int percent = 0;
    bool won = false;  // the city centre fell
    int stars = 0;
    int money = 0, crystal = 0;  // robbed
    i64 bossDamage = 0;
    std::vector<int> heroes{};  // heroes that the player sent
    int beatenHeroes = 0;
    std::vector<int> fallen{};  // those of `heroes` who fell
};

// For tests that play without a client: true if the client's reports of a battle count. Otherwise the referee decides.
inline bool g_trustsPlayers = false;

// A player who has held a battle turns a card, until the next battle begins. The card shows the reward that he already
// has.
void keepCard(Client& client, const Message& card);
void turnCard(Client& client);

// Gives the seed and says whom the player may send. The city's buildings, heroes and troops are told by the caller.
enum E_Bridge : u8 {
    SceneBattle = 1,
    TowerDefence = 3,
    CardBattle = 4,
    EndlessTower = 5
};  // the part of the client that fights the battle
void startFight(Client& client, const std::string& mode, int id, const Json::Value& city,
                E_Bridge bridge = SceneBattle);
Json::Value takeFight(Client& client);  // the battle that has ended, which is forgotten
void dropFight(Client& client);  // forgets the battle; an item that was used for it comes back if nobody was sent
// Gives up a battle that has begun: the mode's LEFT counts it as lost. For the start of an answer that
// counts what attempts are left; startFight and watchDuel do so themselves.
void leaveFight(Client& client);
// Only these heroes may fight, also if they have fallen elsewhere. Those who fall here come home.
void fightWith(Client& client, const std::vector<int>& heroes);
bool isFighting(Client& client, const std::string& mode);
bool isFollowed(Client& client);  // by the referee; then the client's reports of losses don't count
// The player doesn't attack: monsters come for the city, or for a copy of it (Referee.h). Heroes who fall there come
// home; the city's own soldiers don't.
void defendCity(Client& client, const Json::Value& layout = {});
// Attacks with all heroes and soldiers at once, for a player whom nobody plays. The referee films it.
void sendAll(Client& client);
void sendMonsters(Client& client);  // the request's answer has the monsters

// Gives each hero this experience, and tells it with the result.
void teach(Client& client, const std::vector<int>& heroes, int exp, Message& result);

// The result's record, to be filled in place. Some modes send a message of their own instead.
inline MSG_RESP_FINISHBATTLE& recordIn(Message& result) {
    constexpr size_t Last = sizeof(MSG_RESP_FINISHBATTLE) - 1;
    return *reinterpret_cast<MSG_RESP_FINISHBATTLE*>(&result.bytes().at(Last) - Last);  // throws for a shorter message
}

using Settler = void (*)(Client& client, const Outcome& outcome, Message& result);
std::map<std::string, Settler>& settlers();  // by mode
// A mode that counts a battle at its end says what one costs that is left for another.
//   LEFT(stage) { useAttempts(client, 1); }
using Leaver = void (*)(Client& client, const Outcome& outcome);
std::map<std::string, Leaver>& leavers();  // by mode
using Follower = void (*)(Client& client, const REQUEST_BATTLE_OPERATION& batch);
std::map<std::string, Follower>& followers();  // by mode: hears the player's moves in a battle

// Duels that the referee has decided: the client only reports that it has shown one. Returns true if it was this mode's
// duel.
//   SHOWN(best3) { return endRound(client, gaveUp); }
using Shown = bool (*)(Client& client, bool gaveUp, u32 ms);  // ms: how long the client says that it took
std::map<std::string, Shown>& duels();                        // by mode
// One battle at a time: a duel may be left before the client has shown it, and the next result isn't his.
void watchDuel(Client& client, const std::string& mode);  // instead of the present battle
bool isWatching(Client& client, const std::string& mode);

// The referee follows the battles of each FIGHT, and battles with a boss if the mode says so. Then the report of the
// boss's damage comes from the referee, to the ANSWER for the client's report, which asks isFollowed():
//   FOLLOWED(campBoss);
std::set<std::string>& followedBosses();

}  // namespace sample

#define FOLLOWED(Mode) static const bool isFollowed_##Mode = sample::followedBosses().insert(#Mode).second

#define LEFT(Mode)                                                                            \
    static void leave_##Mode(sample::Client& client, const sample::Outcome& outcome);         \
    static const bool isLeft_##Mode = sample::enlist(sample::leavers(), #Mode, leave_##Mode); \
    static void leave_##Mode([[maybe_unused]] sample::Client& client, [[maybe_unused]] const sample::Outcome& outcome)

#define SHOWN(Mode)                                                                                 \
    static bool shown_##Mode(sample::Client& client, bool gaveUp, u32 ms);                          \
    static const bool isDuel_##Mode = sample::enlist(sample::duels(), #Mode, shown_##Mode);         \
    static bool shown_##Mode([[maybe_unused]] sample::Client& client, [[maybe_unused]] bool gaveUp, \
                             [[maybe_unused]] u32 ms)

#define FIGHT(Mode)                                                                                             \
    static void settle_##Mode(sample::Client& client, const sample::Outcome& outcome, sample::Message& result); \
    static const bool settles_##Mode = sample::enlist(sample::settlers(), #Mode, settle_##Mode);                \
    static void settle_##Mode([[maybe_unused]] sample::Client& client,                                          \
                              [[maybe_unused]] const sample::Outcome& outcome,                                  \
                              [[maybe_unused]] sample::Message& result)

#define OPERATIONS(Mode)                                                                          \
    static void follow_##Mode(sample::Client& client, const REQUEST_BATTLE_OPERATION& batch);     \
    static const bool follows_##Mode = sample::enlist(sample::followers(), #Mode, follow_##Mode); \
    static void follow_##Mode(sample::Client& client, const REQUEST_BATTLE_OPERATION& batch)
