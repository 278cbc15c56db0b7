#pragma once
#include "engine/Std.h"

// The game's content as a store delivers it: one folder, which also says where the servers are. Here it is made of
// links to `content`. port: the stand-in server's, which takes the place of 17000 in all addresses. 0: they stay.
// language: a new player's. 0: the content's own.
bool hasLanguage(const std::string& content, int language);
bool makePackage(const std::string& folder, const std::string& content, int port, int language = 0);
