// What is said in the world, in alliances and between two players.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "sample/server/Server.h"

namespace sample {

enum E_Chat : u8 {
    Chat_Society = 0,
    Chat_Private = 1,
    Chat_Alliance = 2,
    Chat_Invitation = 3,
    Chat_World = 7,
    Chat_Lan = 8,
    Chat_PowerWar = 10,  // and up: the side is added
};
enum E_Line : u8 { Line_Text = 0, Line_Emoji = 1, Line_Hero = 2, Line_Voice = 5, Line_Gift = 6 };

// Everyone who listens hears it at once; others read the last lines when they come.
void say(Server& server, E_Chat channel, const std::string& user, const std::string& text, E_Line kind = Line_Text,
         u32 value = 0);
void sayToAlliance(Server& server, const Json::Value& alliance, const std::string& user, const std::string& text,
                   E_Line kind = Line_Text, i64 time = 0);
std::map<int, Answer>& roomChats();  // by channel: what is only heard in the speaker's room
void whisper(Server& server, const std::string& from, const std::string& to, const std::string& text,
             E_Line kind = Line_Text);
i64 nowInMilliseconds(Server& server);           // no two lines are of the same moment
void leaveGift(Client& client, E_Chat channel);  // for the quick ones who read it
bool blocks(Server& server, const std::string& user, const std::string& other);
std::string nameOf(Server& server, const std::string& user);
HeadInfo headOf(Server& server, const std::string& user);

}  // namespace sample
