// Events that run now, each for a week: Activities.xml names them. Their pages ask for what they show:
//   ACTIVITY(176) { tell(client); }
#pragma once
#include "sample/server/Server.h"
#include "sample/server/Table.h"

namespace sample {

using ActivityTeller = void (*)(Client& client, const Message& request);
std::map<int, ActivityTeller>& activities();  // by id

Row activity(int id);                                  // its row
u32 secondsOfActivity(Client& client);                 // until it ends
Json::Value& stateOfActivity(Client& client, int id);  // empty when it begins anew
Json::Value& stateOfActivity(Server& server, int id);  // the same for what players share

// What somebody has brought into his group of the event in which three spend together: credit, diamonds.
std::array<u32, 2> spentForGroup(Server& server, const std::string& user);

}  // namespace sample

#define ACTIVITY(Id)                                                                        \
    static void tellActivity##Id(sample::Client& client, const sample::Message& request);   \
    static const bool runs##Id = sample::activities().emplace(Id, tellActivity##Id).second; \
    static void tellActivity##Id(sample::Client& client, [[maybe_unused]] const sample::Message& request)
