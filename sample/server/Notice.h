#pragma once
#include "sample/server/Server.h"

namespace sample {

// What the server itself has to say: texts of sample/texts/server.txt
enum E_Notice { Notice_OpenedElsewhere = 914251, Notice_DiskFull, Notice_BattleCutOff };

Message notice(Client& client, E_Notice text);  // in the language that he told at login

}  // namespace sample
