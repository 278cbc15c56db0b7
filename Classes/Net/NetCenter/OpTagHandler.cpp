/*
 * Sends the claims and purchases of the lamp events and hands each answer to the page that shows
 * it. Data and results have a fixed page for each kind of event, but 6138 is common to them, so
 * its page is looked up from the activity.
 */
#include "Classes/Net/NetCenter/OpTagHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/OpTag/ActivityExOpTagChargeSubFrame.h"
#include "Classes/UI/Event/OpTag/ActivityExOpTagGemSubFrame.h"
#include "Classes/UI/Event/OpTag/ActivityExOpTagGiftSubFrame.h"
#include "Classes/UI/Event/OpTag/ActivityExOpTagSignInSubFrame.h"
#include "Classes/UI/Event/OpTag/ActivityExOpTagTaskSubFrame.h"

void RequestOpTagGiftGain(int activity) { send(MSG_REQUEST_OPTAGGIFTGAIN{.activity = u8(activity)}); }
void RequestOpTagGemBuy(int activity, int offer) {
    send(MSG_REQUEST_OPTAGGEMBUY{.activity = u8(activity), .offer = u8(offer)});
}
void RequestOpTagTask(int activity, int task, int day) {
    // The record holds day before task, while the parameters have task before day. The
    // initializers must follow the record's order.
    send(MSG_REQUEST_OPTAGTASK{.activity = u8(activity), .day = u8(day), .task = u16(task)});
}

// The event's page checks whether it shows this very event.
HANDLER(6138, RespOpTagInfo, MSG_RESP_OP_TAG_INFO) {
    ActivityExBaseSubFrame* page = ActivityExBaseSubFrame::Of(ActivityExNewFrame::CalcMarkEnmu(m->activity));
    // The cast gives null if there is no page or if it belongs to another sort of event, and the
    // message is then ignored.
    if (auto* own = dynamic_cast<ActivityExOpTagBaseSubFrame*>(page)) own->Server_RespOpTagInfo(m);
}

RESP(6139, OpTagGiftData, ActivityExOpTagGiftSubFrame);
RESP(6140, OpTagCharegeData, ActivityExOpTagChargeSubFrame);
RESP(6141, OpTagSignInData, ActivityExOpTagSignInSubFrame);
RESP(6142, OpTagGemData, ActivityExOpTagGemSubFrame);
RESP(6144, OpTagGiftGain, ActivityExOpTagGiftSubFrame);
RESP(6145, OpTagCharegeUpdate, ActivityExOpTagChargeSubFrame);
RESP(6147, OpTagSignIn, ActivityExOpTagSignInSubFrame);
RESP(6149, OpTagGemBuy, ActivityExOpTagGemSubFrame);
RESP(6193, OpTagTaskData, ActivityExOpTagTaskSubFrame);
RESP(6195, OpTagTaskUpdate, ActivityExOpTagTaskSubFrame);
