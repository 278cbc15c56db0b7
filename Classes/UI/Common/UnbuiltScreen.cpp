/*
 * Shows the player a fixed message as soon as the object is constructed.
 */
#include "Classes/UI/Common/UnbuiltScreen.h"

#include "Classes/UI/Common/MsgInfoFrame.h"

UnbuiltScreen::UnbuiltScreen(const char* operation) : Unbuilt(operation) {
    constexpr u32 StillBeingBuilt = 914100;
    MsgInfoFrame::m_pThis->ShowMsgWithTextID(StillBeingBuilt);
}
