#include "Classes/Net/NetCenter/WorldTreeHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/ActivityExWorldTreeSubFrame.h"
#include "Classes/UI/Event/WorldTreeAchievementFrame.h"

void RequestWorldTreePour(u8 kind, u8 place, u8 count) {
    send<6501, 66>(me(), put<16, u8>(kind), put<17, u8>(place), put<19, u8>(count));
}
void RequestWorldTreeAchieveInfo() { send<6505, 24>(me()); }
void RequestWorldTreeBuy(u8 kind, u8 place, u16 goods, u8 count) {
    send<6507, 29>(me(), put<24, u16>(goods), put<26, u8>(kind), put<27, u8>(place), put<28, u8>(count));
}
void RequestWorldTreeAchievementGain(u8 kind, u8 group, u8 level) {
    send<6509, 23>(me(), put<20, u8>(kind), put<21, u8>(group), put<22, u8>(level));
}

RESP(6500, WorldTreeInfo, ActivityExWorldTreeSubFrame);
RESP(6502, WorldTreePour, ActivityExWorldTreeSubFrame);
RESP(6506, WorldTreeAchieveInfo, WorldTreeAchievementFrame);
RESP(6508, WorldTreeBuy, ActivityExWorldTreeSubFrame);
HANDLER(6510, RespWorldTreeAchieveGain) {
    WorldTreeAchievementFrame::m_pThis->Server_RespWorldTreeAchieveGain(m);
    ActivityExWorldTreeSubFrame::m_pThis->Server_RespWorldTreeAchieveGain(m);
}
