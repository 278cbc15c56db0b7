#pragma once
#include "sample/server/Server.h"

namespace sample {

// What the server itself has to say: texts of sample/texts/server.txt
enum E_Notice {
    Notice_OpenedElsewhere = 914251,
    Notice_DiskFull,
    Notice_BattleCutOff,
    Notice_Elected,
    Notice_Lapsed,
    Notice_BetsClosed
};

Message notice(Client& client, E_Notice text);  // in the language that he told at login
// Comes up over his city by itself, as soon as he is there. name: of whom or what the text tells
void notify(Server& server, const std::string& user, E_Notice text, const std::string& name = "");

}  // namespace sample
