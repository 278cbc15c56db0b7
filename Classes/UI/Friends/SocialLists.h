// Helpers for lists of people and invitations, whose records are of many kinds.
#pragma once
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/Record.h"
#include "uitoolkit/D_Canvas.h"

template <class List>
std::vector<i64> UsersOf(const List& list) {
    std::vector<i64> users;
    for (const auto& entry : list) users.push_back(entry.user);
    return users;
}

template <class Person>
void FillPerson(D_Canvas& row, const Person& person) {
    row.Text("NameLabel", PlainText(TextOf(person.name)));
    row.Text("FightLabel", "%d", person.power);
}

template <class List>
auto* InvitationOf(const List& list, i64 room) {  // null: the invitation was withdrawn
    const auto found = std::ranges::find_if(list, [=](const auto& entry) { return entry.room == room; });
    return found == list.end() ? nullptr : &*found;
}
