// Requests that share message 1072: each is an operation with up to five numbers.
//   OPERATION(62) { sendTexts(client, request.get<i32>(Number1)); }
#pragma once
#include "sample/server/Server.h"

namespace sample {

constexpr size_t Number1 = 20, Number2 = 24, Number3 = 28;  // offsets of the numbers
std::map<u32, Answer>& operations();

}  // namespace sample

#define OPERATION(Id)                                                                         \
    static void operation##Id(sample::Client& client, const sample::Message& request);        \
    static const bool operates##Id = sample::enlist(sample::operations(), Id, operation##Id); \
    static void operation##Id([[maybe_unused]] sample::Client& client, [[maybe_unused]] const sample::Message& request)
