/*
 * Finds the handler for a diamond purchase by its kind; a kind without one gets no answer.
 */
#include "sample/server/Purchases.h"

std::map<int, sample::Purchase>& sample::purchases() {
    // Being local, the map exists as soon as the first PURCHASE enlists itself during start-up.
    static std::map<int, Purchase> purchases;
    return purchases;
}

ANSWER(MSG_REQUEST_CRYSTALDIAMONDBUY) {
    const auto found = sample::purchases().find(request.kind);
    if (found != sample::purchases().end()) found->second(client, request);
}
