// An event in which all players wear down the same bosses, neighbours included: each falls before the event ends, the
// sooner the more players help.
// state["worldBosses"]: {season, given: {boss: points of the players}, fell: {boss: when}}
// player["worldBosses"]: {season, scores: {boss: points}, last: {boss: of the last time}, used: {boss: attempts},
//   donated: {resource: amount}, level: of the legion's leader, owed: {boss: goods}, trick: {left, no, event}, layout}
#pragma once
#include "Classes/Net/NetCenter/WorldBossHandler.h"
#include "sample/server/Server.h"
#include "sample/server/Table.h"

namespace sample {

enum WorldBoss { Boss_City, Boss_Trickster, Boss_Beggar, Boss_Legion, Boss_Undead, Bosses };

bool isEventOpen(const Server& server);
bool isBeaten(Server& server, int boss);
Json::Value& worldBosses(Client& client);  // the player's deeds in this event
int attemptsAt(Client& client, int boss);  // attempts that are left
enum E_WorldBossRefusal { Boss_Ready, Boss_NoAttempts, Boss_Closed, Boss_Beaten };
E_WorldBossRefusal canChallenge(Client& client, int boss);
void useAttempt(Client& client, int boss);
void wearDown(Client& client, int boss, i64 points);  // and tells all players
// After a battle; the player's best battle ranks him. falls: how often the boss fell
void fought(Client& client, int boss, i64 damage, int falls);
void tellWorldEvent(Client& client);
Row worldEvent(int section);  // of the event's table, from 1

// ---- the Bone King, whom each player calls for himself
void fillCandidates(MSG_RESP_WORLDBOSS_INFO& info);  // the heroes who may come
void callUndead(Client& client);
bool hasCalledUndead(Client& client);
constexpr int UndeadWorth = 400;  // points, each time the boss falls
WB_UndeadBoss undeadEntry(Client& client);
void sendUndead(Client& client);  // the boss, and where he stands

}  // namespace sample
