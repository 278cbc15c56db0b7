#pragma once
#include "sample/server/Server.h"

namespace sample {

// Notices by the server itself, whose texts stand in sample/texts/server.txt
enum E_Notice {
    Notice_OpenedElsewhere = 914251,
    Notice_DiskFull,
    Notice_BattleCutOff,
    Notice_Elected,
    Notice_Lapsed,
    Notice_BetsClosed,
    Notice_RaceClosed = 914258
};

Message notice(Client& client, E_Notice text);  // in the language that the player chose at login
// What the server's tables say in English, in the player's language. What sample/texts lacks stays as it is.
std::string translated(Client& client, const std::string& english);
std::string translated(int language, const std::string& english);
std::string withWords(std::string text, const std::vector<std::string>& words);  // one for each "%s"
// Shows a notice over the player's city, as soon as he is there. name: whom or what the text is about
void notify(Server& server, const std::string& user, E_Notice text, const std::string& name = "");

}  // namespace sample
