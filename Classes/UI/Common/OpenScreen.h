#pragma once
#include <concepts>
#include <string_view>

#include "Classes/UI/Common/MsgInfoFrame.h"
#include "engine/Log.h"

// Opens the screen behind a button, or tells the player that it isn't built yet.
template <std::invocable F>
void OpenScreen(F open) {
    constexpr u32 NotYet = 914100;
    const int missing = Unbuilt::screens();
    open();
    if (Unbuilt::screens() != missing) MsgInfoFrame::m_pThis->ShowMsgWithTextID(NotYet);
}

// Opens a screen by the name of its class, so that its callers don't change once it is built.
void OpenScreen(std::string_view className);
bool HasScreen(std::string_view className);  // false: the player was told that the screen isn't built yet
