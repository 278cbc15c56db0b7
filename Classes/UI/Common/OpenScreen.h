#pragma once
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "engine/Log.h"

// Opens what a button leads to. A screen that isn't built yet says so.
template <class F>
void OpenScreen(F open) {
    constexpr u32 NotYet = 914100;
    const int missing = Unbuilt::screens();
    open();
    if (Unbuilt::screens() != missing) MsgInfoFrame::m_pThis->ShowMsgWithTextID(NotYet);
}
