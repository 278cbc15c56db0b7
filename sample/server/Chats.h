// The chats of the world, of alliances and of two players.
#pragma once
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "sample/server/Server.h"

namespace sample {

using E_Chat = E_ChatChannel;
using E_Line = E_ChatLine;
using enum E_ChatChannel;  // sample::Chat_World

// Says a line in a public channel. Players who listen hear it at once; others read the last lines when they come.
void say(Server& server, E_Chat channel, const std::string& user, const std::string& text, E_Line kind = ChatLine_Text,
         u32 value = 0);
void sayToAlliance(Server& server, const Json::Value& alliance, const std::string& user, const std::string& text,
                   E_Line kind = ChatLine_Text, i64 time = 0);
using RoomChat = std::function<void(Client& client, const MSG_REQUEST_SOCIAL_CHAT& line)>;
std::map<int, RoomChat>& roomChats();  // by channel: chats that are only heard in the speaker's room
void whisper(Server& server, const std::string& from, const std::string& to, const std::string& text,
             E_Line kind = ChatLine_Text);
i64 nowInMilliseconds(Server& server);           // never the same twice, so that lines keep their order
void leaveGift(Client& client, E_Chat channel);  // for the first players who take it
std::string giftMark(Client& client, i64 id);    // the text of a gift's line tells whether it is gone
bool blocks(Server& server, const std::string& user, const std::string& other);
std::string nameOf(Server& server, const std::string& user);
HeadInfo headOf(Server& server, const std::string& user);

// A piece of a voice message as others get it. Who speaks, which the first piece tells, isn't left to the speaker.
template <class Record>
Filled<Record> spokenBy(Client& client, const Record& request) {
    Filled piece(request);
    piece->sender = std::stoll(client.user);
    if (piece->number != 1) return piece;
    piece->name(nameOf(client.server, client.user));
    piece->avatar = headOf(client.server, client.user);
    return piece;
}

}  // namespace sample
