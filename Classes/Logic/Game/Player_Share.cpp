/*
 * Keeps the latest share status from the server, then has the task screen refresh its cash task.
 */
#include "Classes/Logic/Game/Player_Share.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"

RESP(1939, ShareInfoStatus, Player_Share);

void Player_Share::Server_RespShareInfoStatus(const MSG_RESP_SHAREINFOSTATUS* message) {
    m_info = *message;
    TaskCollectionFrame::m_pThis->RefershCashTask();
}
