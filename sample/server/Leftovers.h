// What a player has reached or paid for, and not fetched when its time is over, comes by letter, once. A feature says
// beside its claim what that is, by the record that is about to begin anew or to go:
//   LEFTOVERS(dragons, "The hatching") { left += Dragons(client).passRewards(); }
//   ACTIVITY_LEFTOVERS(20) { left += ...; }     // for what stateOfActivity() keeps
// Season::kept(), stateOfActivity() and today() send it by themselves. Who begins a record in another way does so
// himself:
//   if (isOver(record) && sendLeft(client, "signIn")) record = Json::objectValue;
#pragma once
#include "sample/server/Heaps.h"

namespace sample {

struct Leftovers {
    std::string (*title)(Client& client);
    void (*collect)(Client& client, Heaps& left);
};
std::map<std::string, Leftovers>& leftovers();  // by name

// False while the leftovers are collected: until then the record has to stay.
bool sendLeft(Client& client, const std::string& name);
void sendLeft(Client& client, const std::string& title, const Heaps& left);

}  // namespace sample

#define LEFTOVERS(Name, Title)                                                                             \
    static std::string titleOfLeft_##Name([[maybe_unused]] sample::Client& client) { return Title; }       \
    static void collect_##Name(sample::Client& client, sample::Heaps& left);                               \
    static const bool leaves_##Name =                                                                      \
        sample::enlist(sample::leftovers(), #Name, sample::Leftovers{titleOfLeft_##Name, collect_##Name}); \
    static void collect_##Name(sample::Client& client, sample::Heaps& left)

#define ACTIVITY_LEFTOVERS(Id) LEFTOVERS(activity##Id, sample::nameOfActivity(Id))
