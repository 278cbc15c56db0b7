// What the operators tell everyone.
#include "Classes/Net/Message.h"
#include "Classes/UI/Common/MsgInfoFrame.h"

namespace {

union MSG_CHARGESERVER_GMBULLETIN {
    RECORD(516);
    TEXT(4, 511, text);
};

}  // namespace

HANDLER(600, RespGmBulletin, MSG_CHARGESERVER_GMBULLETIN) { MsgInfoFrame::m_pThis->ShowBulletin(m->text(), 1, 0); }
