// Line-ups, preferences and locks that the client keeps as texts, and finds again on another device.
#include "sample/server/Operations.h"

using sample::Message;

namespace {

constexpr size_t Kind = 16, Part = 18, Piece = 19, IsLast = 20, Length = 21, Text = 24, Room = 999;

std::string key(int kind, int part) { return std::to_string(kind) + "." + std::to_string(part); }

void send(sample::Client& client, int kind, int part, const std::string& text) {
    for (size_t at = 0, piece = 1; at <= text.size(); at += Room, ++piece) {
        Message message(1086, 1024);
        message.set<i64>(8, std::stoll(client.user)).set<u16>(Kind, u16(kind)).set<u8>(Part, u8(part));
        message.set<u8>(Piece, u8(piece)).set<u8>(IsLast, at + Room > text.size()).set<u8>(Length, 1);
        client.send(message.text(Text, Room, text.substr(at, Room)));
    }
}

}  // namespace

ANSWER(1086) {
    Json::Value& text = client.player()["texts"][key(request.get<u16>(Kind), request.get<u8>(Part))];
    const std::string before = request.get<u8>(Piece) == 1 ? "" : text.asString();
    text = before + request.text(Text, Room);
}

OPERATION(62) {
    const int kind = request.get<i32>(sample::Number1);
    const Json::Value& texts = client.player()["texts"];
    for (int part = 0; part <= 3; ++part)
        if (const Json::Value& text = texts[key(kind, part)]; text.isString())
            send(client, kind, part, text.asString());
}
