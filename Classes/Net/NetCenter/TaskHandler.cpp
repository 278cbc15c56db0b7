/*
 * Reports tasks as done, claims rewards of the main tasks, and hands the list and the claim
 * results to Player_MainTask.
 */
#include "Classes/Net/NetCenter/TaskHandler.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Task/Player_MainTask.h"
#include "Classes/Net/Message.h"

// Marked as unanswered, so nothing here handles a reply.
void RequesCompleteActiveTask(int task) { send(MSG_REQUEST_COMPLETEACTIVETASK{.task = task}, unanswered, Way::Now); }
void RequestMainTaskAward(E_MainTaskClaim kind, int id) { send(MSG_REQUEST_MAINTASKAWARD{.id = id, .kind = u8(kind)}); }

RESP(1745, TaskInfo, Player_MainTask);
RESP(1747, TaskReward, Player_MainTask);
