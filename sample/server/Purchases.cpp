#include "sample/server/Purchases.h"

std::map<int, sample::Answer>& sample::purchases() {
    static std::map<int, Answer> purchases;
    return purchases;
}

ANSWER(6526) {
    const auto found = sample::purchases().find(request.get<i32>(16));
    if (found != sample::purchases().end()) found->second(client, request);
}
