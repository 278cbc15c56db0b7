// What those who look at the world of a war are told of it.
#pragma once
#include "sample/server/GuildWar.h"

namespace sample::war {

void tellSeason(Client& client, E_Kind kind, bool isForWorld);
void tellWorld(Client& client, World& world);                                     // all of it, as he comes in
void tellLots(Server& server, const World& world, const std::vector<int>& lots);  // to everybody there
void tellMarch(Server& server, World& world, const March& march);
void tellSettled(Server& server, World& world, const March& march);  // a line-up stays where it has arrived
void tellOwners(Server& server, World& world, int lot, int former);  // who has won and who has lost it
void tellLots(Client& client, const World& world, const std::vector<int>& lots);
int ownAlliance(Client& client);  // 0: none

// ---- parts of messages
void writeLot(Message& message, size_t at, const World& world, int id);
size_t writeStocks(Message& message, size_t at, const Side& side);                // their number
void writeLineUp(Message& message, size_t at, World& world, const March& march);  // its march, and its heroes' strength

}  // namespace sample::war
