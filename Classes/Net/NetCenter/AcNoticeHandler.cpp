#include "Classes/Net/NetCenter/AcNoticeHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Notices/ActivityExNoticeSubFrame.h"

void RequestAcNotticeReward(int activity) { send<6066, 17>(put<16, u8>(activity)); }

RESP(6054, AcNotice, ActivityExNoticeSubFrame);
RESP(6067, AcNotticeReward, ActivityExNoticeSubFrame);
