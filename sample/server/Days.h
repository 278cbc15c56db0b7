// A day ends at midnight for everybody, and what is kept for the day begins anew.
//   Json::Value& films = today(client)["films"];               // so many were watched
//   Json::Value& times = today(client, "plunders")["times"];   // in a record of its own, player["plunders"]
//   if (hasNewDay(client.server, purse)) purse["gains"] = 0;   // where only some of a record is the day's
//   if (firstToday(client, "horns")) giveItem(client, ItemId_Horn, HornsADay);
#pragma once
#include "sample/server/Server.h"

namespace sample {

Json::Int64 dayOf(const Server& server);                  // since 1970
bool hasNewDay(const Server& server, Json::Value& kept);  // true once a day; kept["day"] remembers the day

Json::Value& today(const Server& server, Json::Value& kept);  // empty but for its "day" when a new day has begun
// The same for a player's record. What is left in it comes by letter, if LEFTOVERS(name) says what.
Json::Value& today(Client& client, const char* name = "today");

bool firstToday(Client& client, const char* deed);  // from then on, today(client)[deed] is true

}  // namespace sample
