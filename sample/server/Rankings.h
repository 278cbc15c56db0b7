// Lists that come ten to a page, by the number of their kind:
//   RANKING(24) { return logOf(client); }
#pragma once
#include "sample/server/Server.h"

namespace sample {

struct Ranked {
    std::string name, secondName;
    i64 user = 0;
    i32 value = 0;
    i64 secondValue = 0;
    u32 head = 0;
    u8 flag = 0;
    i32 thirdValue = 0;
};
using Ranking = std::vector<Ranked> (*)(Client& client, const Message& request);  // the best first
std::map<u32, Ranking>& rankings();
std::map<u32, u32 (*)(Client& client)>& rankingTotals();  // what all on the list did together, where that is told

}  // namespace sample

#define RANKING(Kind)                                                                                         \
    static std::vector<sample::Ranked> ranking##Kind(sample::Client& client, const sample::Message& request); \
    static const bool ranks##Kind = sample::rankings().emplace(Kind, ranking##Kind).second;                   \
    static std::vector<sample::Ranked> ranking##Kind([[maybe_unused]] sample::Client& client,                 \
                                                     [[maybe_unused]] const sample::Message& request)
