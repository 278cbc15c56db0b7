#include "Classes/Net/NetCenter/WorldTreeHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/WorldTree/ActivityExWorldTreeSubFrame.h"
#include "Classes/UI/Event/WorldTree/WorldTreeAchievementFrame.h"

void RequestWorldTreePour(u8 kind, T_ThemeActivityMode mode, u8 boss) {
    send<6501, 66>(me(), put<16, u8>(kind), put<17, u8>(mode), put<19, u8>(boss));
}
void RequestWorldTreeAchieveInfo() { sendQuestion<6505, 24>(me()); }
void RequestWorldTreeBuy(E_WorldTreeGoods kind, u8 id, u16 third, u8 fourth) {
    send<6507, 29>(me(), put<24, u16>(third), put<26, u8>(kind), put<27, u8>(id), put<28, u8>(fourth),
                   answeredBy<6508, 6500>);  // 6500: another event has begun
}
void RequestWorldTreeAchievementGain(u8 list, u8 id, T_ThemeActivityMode mode) {
    send<6509, 23>(me(), put<20, u8>(list), put<21, u8>(id), put<22, u8>(mode));
}

RESP(6500, WorldTreeInfo, ActivityExWorldTreeSubFrame);
RESP(6502, WorldTreePour, ActivityExWorldTreeSubFrame);
RESP(6506, WorldTreeAchieveInfo, WorldTreeAchievementFrame);
RESP(6508, WorldTreeBuy, ActivityExWorldTreeSubFrame);
HANDLER(6510, RespWorldTreeAchieveGain, MSG_RESP_WORLDTREE_ACHIEVEMENT_GAIN) {
    WorldTreeAchievementFrame::m_pThis->Server_RespWorldTreeAchieveGain(m);
    ActivityExWorldTreeSubFrame::m_pThis->Server_RespWorldTreeAchieveGain(m);
}
