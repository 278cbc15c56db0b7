#pragma once
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Tools/PlainText.h"

// A player's name from a message: for a robot the message holds the number of a text.
inline std::string PlayerName(std::string_view told, bool isRobot) {
    return isRobot ? GetTextInfo(u32(atoi(std::string(told).c_str()))) : PlainText(told);
}
