#include "sample/server/Operations.h"

std::map<u32, sample::Answer>& sample::operations() {
    static std::map<u32, Answer> operations;
    return operations;
}

ANSWER(1072) {
    const auto found = sample::operations().find(request.get<u32>(16));
    if (found != sample::operations().end()) found->second(client, request);
}
