#pragma once
#include "Classes/Net/NetCenter/OpTagHandler.h"
#include "Classes/UI/Event/ActivityExBaseSubFrame.h"

// The page of an event whose content comes whole from the server: first what it offers, then its state.
class ActivityExOpTagBaseSubFrame : public ActivityExInfoSubFrame<MSG_RESP_OP_TAG_INFO> {
  public:
    explicit ActivityExOpTagBaseSubFrame(const char* layout) : ActivityExInfoSubFrame(layout, Frame_Centred) {}
    void Server_RespOpTagInfo(const MSG_RESP_OP_TAG_INFO* message) {
        if (message->activity == m_activity) _keep(m_info, *message);
    }

  protected:
    void _draw() override { ScrollText("CanvasMain.LabelContent", m_info.text()); }
};
