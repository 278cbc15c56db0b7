/*
 * Sends the claim of a task's reward, 6071, and gives the answer 6072 and the event's data to
 * ActivityExHeroSubFrame.
 */
#include "Classes/Net/NetCenter/AcHeroHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Pages/ActivityExHeroSubFrame.h"

void RequestAcHeroGain(int activity, int task) {
    send(MSG_REQUEST_ACHEROGAIN{.activity = u8(activity), .task = u8(task)});
}

RESP(6062, AcHeroInfo, ActivityExHeroSubFrame);
RESP(6072, AcHeroGain, ActivityExHeroSubFrame);
