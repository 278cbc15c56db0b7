#pragma once
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Tools/PlainText.h"

// As messages tell it: a robot's is the number of a text.
inline std::string PlayerName(std::string_view told, bool isRobot) {
    return isRobot ? GetTextInfo(u32(atoi(std::string(told).c_str()))) : PlainText(told);
}
