/*
 * Sends the requests for watering, buying and achievements of the world tree and its sister
 * events. ActivityExWorldTreeSubFrame takes the event's state and the results of watering and
 * buying, WorldTreeAchievementFrame the state of the achievements. A claimed achievement concerns
 * both.
 */
#include "Classes/Net/NetCenter/WorldTreeHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/WorldTree/ActivityExWorldTreeSubFrame.h"
#include "Classes/UI/Event/WorldTree/WorldTreeAchievementFrame.h"

void RequestWorldTreePour(u8 kind, T_ThemeActivityMode mode, u8 boss) {
    send(MSG_REQUEST_WORLDTREEPOUR{.kind = kind, .mode = u8(mode), .boss = boss});
}
void RequestWorldTreeAchieveInfo() { sendQuestion(Mine<6505, 24>{}); }
// The two last values trade places depending on the goods, and are passed on as they come, so the
// caller has to put them in the right order. A count in modeOrCount cannot exceed 255.
void RequestWorldTreeBuy(E_WorldTreeGoods kind, u8 id, u16 countOrMode, u8 modeOrCount) {
    send(MSG_REQUEST_WORLDTREEBUY{.countOrMode = countOrMode, .kind = kind, .id = id, .modeOrCount = modeOrCount},
         answeredBy<6508, 6500>);  // 6500: another event has begun
}
void RequestWorldTreeAchievementGain(u8 list, u8 id, T_ThemeActivityMode mode) {
    send(MSG_REQUEST_WORLDTREEACHIEVEMENTGAIN{.list = list, .id = id, .mode = u8(mode)});
}

RESP(6500, WorldTreeInfo, ActivityExWorldTreeSubFrame);
RESP(6502, WorldTreePour, ActivityExWorldTreeSubFrame);
RESP(6506, WorldTreeAchieveInfo, WorldTreeAchievementFrame);
RESP(6508, WorldTreeBuy, ActivityExWorldTreeSubFrame);
// RESP names a single receiver, so this answer has a handler of its own: the list of achievements
// is updated first, then the event's screen.
HANDLER(6510, RespWorldTreeAchieveGain, MSG_RESP_WORLDTREE_ACHIEVEMENT_GAIN) {
    WorldTreeAchievementFrame::m_pThis->Server_RespWorldTreeAchieveGain(m);
    ActivityExWorldTreeSubFrame::m_pThis->Server_RespWorldTreeAchieveGain(m);
}
