// All purchases for diamonds share one request. Each kind has its own handler:
//   PURCHASE(21) { if (pay(client, Diamonds, price, false)) ... }
#pragma once
#include "sample/server/Server.h"

namespace sample {
std::map<int, Answer>& purchases();
}

#define PURCHASE(Kind)                                                                         \
    static void purchase##Kind(sample::Client& client, const sample::Message& request);        \
    static const bool sells##Kind = sample::enlist(sample::purchases(), Kind, purchase##Kind); \
    static void purchase##Kind([[maybe_unused]] sample::Client& client, [[maybe_unused]] const sample::Message& request)
