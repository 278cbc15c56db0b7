#pragma once
#include <concepts>
#include <string_view>

#include "Classes/UI/Common/MsgInfoFrame.h"
#include "engine/Log.h"

// Opens what a button leads to. A screen that isn't built yet says so.
template <std::invocable F>
void OpenScreen(F open) {
    constexpr u32 NotYet = 914100;
    const int missing = Unbuilt::screens();
    open();
    if (Unbuilt::screens() != missing) MsgInfoFrame::m_pThis->ShowMsgWithTextID(NotYet);
}

// By the name of its class, so that the caller needs no change once it is built.
void OpenScreen(std::string_view className);
bool HasScreen(std::string_view className);  // false: the user was told that it isn't built yet
