// The lists of people and of invitations hold records of many kinds; each tells its user or its room.
#pragma once
#include "engine/Std.h"

template <class List>
std::vector<i64> UsersOf(const List& list) {
    std::vector<i64> users;
    for (const auto& entry : list) users.push_back(entry.user);
    return users;
}

template <class List>
auto* InvitationOf(const List& list, i64 room) {  // null: it is withdrawn
    const auto found = std::ranges::find_if(list, [=](const auto& entry) { return entry.room == room; });
    return found == list.end() ? nullptr : &*found;
}
