// Events that run now: Activities.xml names them. Most last a week; those with "Days" take so many of the seven days
// that an hour has for them, from the day "From" on. "Type" is the hub's tab: 1 news, 2 markets, 3 games, 4 notices, 5
// the server's own. Their pages ask for what they show:
//   ACTIVITY(176) { tell(client); }
//   ACTIVITY_NEWS(118) { return !hasSigned(client); }  // whether the hub marks it
#pragma once
#include "Classes/Net/NetCenter/EventReward.h"
#include "sample/server/Server.h"
#include "sample/server/Table.h"

namespace sample {

using ActivityTeller = void (*)(Client& client, bool isBrief);  // isBrief: without what the page has already
std::map<int, ActivityTeller>& activities();                    // by id
using ActivityNews = bool (*)(Client& client);
std::map<int, ActivityNews>& activityNews();  // by id

// The event's row in Activities.xml; null: there is none, or operators have taken it out. Then nobody answers requests
// that can't do without it.
Row activity(int id);
std::string nameOfActivity(int id);
constexpr int WholeWeek = 0;
u32 secondsOfActivity(Client& client, int id = WholeWeek);  // until the event ends
int dayOfActivity(Client& client, int id);                  // from 1
i64 runOfActivity(const Server& server, int id);            // number of the present run, or of the next one
bool isOver(Client& client, int id);
Json::Value& stateOfActivity(Client& client, int id);  // empty when the event begins anew
Json::Value& stateOfActivity(Server& server, int id);  // the same, shared by all players

// ---- for the events' messages
void tellOpTag(Client& client, int id);  // the event's page opens after this message
EventPrizes prizesOf(int id);            // all prizes in an event's rows
void mailReward(Client& client, int id, const std::string& rewards);

// Three of a purse, an event in which three players spend together: the credit and diamonds that a player has spent.
std::array<u32, 2> spentForGroup(Server& server, const std::string& user);

}  // namespace sample

#define ACTIVITY(Id)                                                                         \
    static void tellActivity##Id(sample::Client& client, bool isBrief);                      \
    static const bool runs##Id = sample::enlist(sample::activities(), Id, tellActivity##Id); \
    static void tellActivity##Id(sample::Client& client, [[maybe_unused]] bool isBrief)

#define ACTIVITY_NEWS(Id)                                                                  \
    static bool hasNews##Id(sample::Client& client);                                       \
    static const bool marks##Id = sample::enlist(sample::activityNews(), Id, hasNews##Id); \
    static bool hasNews##Id(sample::Client& client)
