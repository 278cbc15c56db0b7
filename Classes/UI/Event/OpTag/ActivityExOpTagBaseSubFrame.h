#pragma once
#include "Classes/Net/NetCenter/OpTagHandler.h"
#include "Classes/UI/Event/ActivityExBaseSubFrame.h"

// A page of the Seven lamps, events whose content comes whole from the server: first their offers, then their state.
class ActivityExOpTagBaseSubFrame : public ActivityExInfoSubFrame<MSG_RESP_OP_TAG_INFO> {
  public:
    explicit ActivityExOpTagBaseSubFrame(const char* layout) : ActivityExInfoSubFrame(layout, Frame_Centred) {}
    void Server_RespOpTagInfo(const MSG_RESP_OP_TAG_INFO* message) {
        if (message->activity == m_activity) _keep(m_info, *message);
    }

  protected:
    void _draw() override { ScrollText("CanvasMain.LabelContent", m_info.text()); }
};
