#include "Classes/UI/Common/MsgInfoFrame.h"

#include "engine/Log.h"

void MsgInfoFrame::ShowMsg(const std::string&) { Unbuilt("MsgInfoFrame::ShowMsg"); }
void MsgInfoFrame::ShowMsgWithTextID(u32) { Unbuilt("MsgInfoFrame::ShowMsgWithTextID"); }
