/*
 * Sends the strikes at the event's boss and the question about the prize pool. Message 6122 goes
 * to ActivityExBossSubFrame, the other answers to ACBossFrame.
 */
#include "Classes/Net/NetCenter/ActivityBossHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/ActivityBoss/ACBossFrame.h"
#include "Classes/UI/Event/ActivityBoss/ActivityExBossSubFrame.h"

void RequestAcBossConsume(int activity, bool isPaid) {
    send(MSG_REQUEST_ACBOSSCONSUME{.activity = u8(activity), .isPaid = isPaid});
}
void RequestAcBossPrizeInfo() { sendQuestion(Mine<6176, 16>{}); }

RESP(6121, AcBossReward, ACBossFrame);
RESP(6122, AcBossInfo, ActivityExBossSubFrame);
RESP(6124, AcBossConsume, ACBossFrame);
RESP(6177, AcBossPrizeInfo, ACBossFrame);
