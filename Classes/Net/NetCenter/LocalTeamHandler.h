// Line-ups and preferences that the server keeps as texts, by their kind.
#pragma once
#include "Classes/Net/Record.h"

void RequestLocalTeam(int kind);
void RequestUpdateLocalTeam(int kind, int part, const char* text);

// A piece of such a text. The request has the same layout.
union MSG_REQUEST_UPDATE_LOCAL_TEAM {
    RECORD(1024, 1086);
    AT(8, i64 user; u16 kind; u8 part, piece, last, textLength);
    AT(24, std::array<char, 1000> letters);  // a zero follows; a piece may end within a letter
    std::string_view text() const { return {letters.data(), strnlen(letters.data(), letters.size())}; }
};
