/*
 * Passes each numbered request to the handler enlisted under its number; a request with an unknown
 * number gets no answer.
 */
#include "sample/server/Operations.h"

std::map<u32, sample::Operation>& sample::operations() {
    // Created at first use, because handlers enlist while static objects are still being
    // initialised.
    static std::map<u32, Operation> operations;
    return operations;
}

ANSWER(MSG_REQUEST_OPERATION) {
    const auto found = sample::operations().find(request.operation);
    if (found != sample::operations().end()) found->second(client, request.numbers);
}
