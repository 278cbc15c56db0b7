/*
 * Sends the claim of a notice's gift and routes the notice and the claim's answer to
 * ActivityExNoticeSubFrame.
 */
#include "Classes/Net/NetCenter/AcNoticeHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Notices/ActivityExNoticeSubFrame.h"

void RequestAcNotticeReward(int activity) { send(MSG_REQUEST_ACNOTTICEREWARD{.activity = u8(activity)}); }

RESP(6054, AcNotice, ActivityExNoticeSubFrame);
RESP(6067, AcNotticeReward, ActivityExNoticeSubFrame);
