// What players do, told once where it happens and heard by all that count it: tasks, achievements, passes, events.
//
//   did(client, "fight.won");
//   did(client, "hero.drawn", 10);
//   if (done(client, "building.upgraded") >= 3) ...   // ever
//   HEARS(tasks) { if (deed == "fight.won") progress(client, count); }
#pragma once
#include "sample/server/Server.h"

namespace sample {

void did(Client& client, const std::string& deed, int count = 1);
void note(Client& client, const std::string& deed, int count);  // notes a deed without telling the listeners
i64 done(Client& client, const std::string& deed);

using Hearer = void (*)(Client& client, const std::string& deed, int count);
std::map<std::string, Hearer>& hearers();  // by name

}  // namespace sample

#define HEARS(Name)                                                                                            \
    static void hear_##Name(sample::Client& client, const std::string& deed, int count);                       \
    static const bool hears_##Name = sample::enlist(sample::hearers(), #Name, hear_##Name);                    \
    static void hear_##Name([[maybe_unused]] sample::Client& client, [[maybe_unused]] const std::string& deed, \
                            [[maybe_unused]] int count)
