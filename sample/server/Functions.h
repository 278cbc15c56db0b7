// Which modes players can use now, for the growth guide and the battle hall. A feature tells it beside its answers:
//   FUNCTION(Function_Campaign) { return {.count = attempts(client)}; }
#pragma once
#include "Classes/Logic/Game/Features.h"
#include "sample/server/Seasons.h"

namespace sample {

struct FunctionState {
    u8 state = 1;  // 0: closed, 1: open, 2: opens when the time is over
    int count = 0;
    i64 seconds = 0;
};
using Teller = FunctionState (*)(Client& client);
std::map<int, Teller>& functions();

// A mode that is open during one phase of its season
FunctionState openIn(const Season& season, int phase, const Server& server, int count = 0);

}  // namespace sample

#define FUNCTION(Id)                                                                   \
    static sample::FunctionState tells##Id(sample::Client& client);                    \
    static const bool isTold##Id = sample::enlist(sample::functions(), Id, tells##Id); \
    static sample::FunctionState tells##Id([[maybe_unused]] sample::Client& client)
