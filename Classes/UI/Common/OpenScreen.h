#pragma once
#include <string_view>

// Opens a screen that a table names by its class. Code that knows the class says FriendFrame::m_pThis->Show(true).
void OpenScreen(std::string_view className);
