// All purchases for diamonds share one request. Each kind has its own handler:
//   PURCHASE(21) { if (pay(client, Diamonds, price, false)) ... }
#pragma once
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "sample/server/Server.h"

namespace sample {
using Purchase = void (*)(Client& client, const MSG_REQUEST_CRYSTALDIAMONDBUY& request);
std::map<int, Purchase>& purchases();
}  // namespace sample

#define PURCHASE(Kind)                                                                                \
    static void purchase##Kind(sample::Client& client, const MSG_REQUEST_CRYSTALDIAMONDBUY& request); \
    static const bool sells##Kind = sample::enlist(sample::purchases(), Kind, purchase##Kind);        \
    static void purchase##Kind([[maybe_unused]] sample::Client& client,                               \
                               [[maybe_unused]] const MSG_REQUEST_CRYSTALDIAMONDBUY& request)
