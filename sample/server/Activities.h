// Events that run now: Activities.xml names them. Most last a week; those with "Days" take so many of the seven days
// that an hour has for them, from the day "From" on. Their pages ask for what they show:
//   ACTIVITY(176) { tell(client); }
//   ACTIVITY_NEWS(118) { return !hasSigned(client); }  // whether the hub marks it
#pragma once
#include "Classes/Net/NetCenter/EventReward.h"
#include "sample/server/Server.h"
#include "sample/server/Table.h"

namespace sample {

using ActivityTeller = void (*)(Client& client, const Message& request);
std::map<int, ActivityTeller>& activities();  // by id
using ActivityNews = bool (*)(Client& client);
std::map<int, ActivityNews>& activityNews();  // likewise

Row activity(int id);  // its row
constexpr int WholeWeek = 0;
u32 secondsOfActivity(Client& client, int id = WholeWeek);  // until it ends
int dayOfActivity(Client& client, int id);                  // from 1
i64 runOfActivity(const Server& server, int id);            // which of its runs it is, or the next
bool isOver(Client& client, int id);
Json::Value& stateOfActivity(Client& client, int id);  // empty when it begins anew
Json::Value& stateOfActivity(Server& server, int id);  // the same for what players share

// ---- for its messages
void tellOpTag(Client& client, int id);  // the last of what its page awaits
EventPrizes prizesOf(int id);            // what the rows of an event bring
u32 eventTime(i64 time);                 // events count in the zone's time
void mailReward(Client& client, int id, const std::string& rewards);

// What somebody has brought into his group of the event in which three spend together: credit, diamonds.
std::array<u32, 2> spentForGroup(Server& server, const std::string& user);

}  // namespace sample

#define ACTIVITY(Id)                                                                        \
    static void tellActivity##Id(sample::Client& client, const sample::Message& request);   \
    static const bool runs##Id = sample::activities().emplace(Id, tellActivity##Id).second; \
    static void tellActivity##Id(sample::Client& client, [[maybe_unused]] const sample::Message& request)

#define ACTIVITY_NEWS(Id)                                                                 \
    static bool hasNews##Id(sample::Client& client);                                      \
    static const bool marks##Id = sample::activityNews().emplace(Id, hasNews##Id).second; \
    static bool hasNews##Id(sample::Client& client)
