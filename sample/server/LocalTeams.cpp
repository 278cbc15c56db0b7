// Line-ups, preferences and locks that the client keeps as texts, and finds again on another device.
#include "Classes/Net/NetCenter/LocalTeamHandler.h"
#include "sample/server/Operations.h"

namespace {

constexpr int LastPart = 3;

std::string key(int kind, int part) { return std::to_string(kind) + "." + std::to_string(part); }

void send(sample::Client& client, int kind, int part, const std::string& text) {
    constexpr size_t Room = 999;  // a zero follows
    // The <= lets an empty text go out as one empty piece, marked as the last. A text of exactly
    // 1998 letters takes three pieces, 999, 999 and an empty one, since only a piece that isn't
    // filled up can be the last.
    for (size_t at = 0, piece = 1; at <= text.size(); at += Room, ++piece) {
        sample::Filled<MSG_REQUEST_UPDATE_LOCAL_TEAM> told({.user = std::stoll(client.user),
                                                            .kind = u16(kind),
                                                            .part = u8(part),
                                                            .piece = u8(piece),
                                                            .last = at + Room > text.size(),
                                                            .textLength = 1});
        text.copy(told->letters.data(), Room, at);
        client.send(told);
    }
}

}  // namespace

ANSWER(MSG_REQUEST_UPDATE_LOCAL_TEAM) {
    constexpr int Kinds = 100;
    constexpr size_t Longest = 16 << 10;
    if (request.kind >= Kinds || request.part > LastPart) return;
    Json::Value& text = client.player()["texts"][key(request.kind, request.part)];
    // Piece 1 begins the text anew and later ones are appended as they arrive, so the pieces have
    // to come in order.
    const std::string whole = (request.piece == 1 ? "" : text.asString()).append(request.text());
    // A piece that would make the text longer than 16384 letters isn't added; what was stored
    // before stays.
    if (whole.size() <= Longest) text = whole;
}

OPERATION(62) {
    const int kind = numbers[0];
    // Read as const, so that looking for a part that was never stored doesn't create an empty
    // entry for it.
    const Json::Value& texts = client.player()["texts"];
    for (int part = 0; part <= LastPart; ++part)
        if (const Json::Value& text = texts[key(kind, part)]; text.isString())
            send(client, kind, part, text.asString());
}
