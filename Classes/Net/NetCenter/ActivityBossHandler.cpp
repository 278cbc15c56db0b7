#include "Classes/Net/NetCenter/ActivityBossHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/ActivityBoss/ACBossFrame.h"
#include "Classes/UI/Event/ActivityBoss/ActivityExBossSubFrame.h"

void RequestAcBossConsume(int activity, bool isPaid) { send<6123, 28>(put<20, u8>(activity), put<21, u8>(isPaid)); }
void RequestAcBossPrizeInfo() { sendQuestion<6176, 16>(me()); }

RESP(6121, AcBossReward, ACBossFrame);
RESP(6122, AcBossInfo, ActivityExBossSubFrame);
RESP(6124, AcBossConsume, ACBossFrame);
RESP(6177, AcBossPrizeInfo, ACBossFrame);
