#pragma once
#include <string_view>

// Opens a screen by the name of its class. One that isn't built yet says so, and the caller needs no change once it is.
void OpenScreen(std::string_view className);
bool HasScreen(std::string_view className);  // false: the user was told that it isn't built yet
