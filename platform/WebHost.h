#pragma once
#include "engine/Std.h"

std::string WebHostOf(const std::string& address);  // "": it is no web address
// Nobody on the way can read or change what it brings: it is enciphered, or doesn't leave this machine.
bool IsPrivate(const std::string& address);
