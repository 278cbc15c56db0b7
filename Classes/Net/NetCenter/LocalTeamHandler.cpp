/*
 * Stores line-ups and preferences on the server as texts, cut into numbered pieces, and hands
 * stored texts that arrive to Player_LocalTeam.
 */
#include "Classes/Net/NetCenter/LocalTeamHandler.h"

#include "Classes/Logic/Hero/Player_LocalTeam.h"
#include "Classes/Net/Message.h"

void RequestLocalTeam(int kind) { sendOperationQuestion(62, kind); }

void RequestUpdateLocalTeam(int kind, int part, const char* whole) {
    // One less than the 1000 letters of a message, which leaves a place for the closing zero.
    constexpr size_t room = 999;
    const std::string_view all = whole;
    // An empty text still makes one piece. 999 letters make two, the second of them empty and
    // marked as last.
    const size_t pieces = all.size() / room + 1;
    for (size_t piece = 1; piece <= pieces; ++piece) {
        const std::string_view text = all.substr((piece - 1) * room, room);
        // textLength has one byte: 255 letters give 256, which is cut to 0 and then raised to 1.
        // text() therefore goes by the closing zero, not by this field.
        MSG_REQUEST_UPDATE_LOCAL_TEAM request{
            .user = GetUserId(),
            .kind = u16(kind),
            .part = u8(part),
            .piece = u8(piece),
            .last = piece == pieces,
            .textLength = std::max<u8>(u8(text.size() + 1), 1)};  // 0 would mean that the piece has no text
        text.copy(request.letters.data(), room);
        send(request, unanswered);
    }
}

RESP(1086, LocalTeam, Player_LocalTeam);
