// Requests that share a message: each is an operation with up to five numbers.
//   OPERATION(62) { sendTexts(client, numbers[0]); }
#pragma once
#include "Classes/Net/Operation.h"
#include "sample/server/Server.h"

namespace sample {

using Operation = void (*)(Client& client, const std::array<i32, 5>& numbers);
std::map<u32, Operation>& operations();

}  // namespace sample

#define OPERATION(Id)                                                                         \
    static void operation##Id(sample::Client& client, const std::array<i32, 5>& numbers);     \
    static const bool operates##Id = sample::enlist(sample::operations(), Id, operation##Id); \
    static void operation##Id([[maybe_unused]] sample::Client& client,                        \
                              [[maybe_unused]] const std::array<i32, 5>& numbers)
