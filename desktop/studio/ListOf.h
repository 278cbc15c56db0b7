#pragma once
#include "engine/Std.h"

// A server's message that lists `entries` from byte `at` on, for pictures and tests that make their own data.
template <class Message, class Entry>
Message listOf(size_t at, const std::vector<Entry>& entries) {
    Message message{};
    message.count = u8(entries.size());
    if (!entries.empty()) std::memcpy(message.bytes + at, entries.data(), entries.size() * sizeof(Entry));
    return message;
}
