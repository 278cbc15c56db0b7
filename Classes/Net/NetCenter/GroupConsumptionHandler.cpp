#include "Classes/Net/NetCenter/GroupConsumptionHandler.h"

#include "Classes/Logic/Payment/Player_GroupConsumption.h"
#include "Classes/Net/Message.h"

void RequestGroupConsumptionOperate(const TeamBuyRequest& request) {
    constexpr u8 Activity = 182;
    send<6634, 64>(me(), put<16, i64>(request.user), text<24, 32>(request.text), put<56, u32>(request.group),
                   put<60, u8>(request.operation), put<61, u8>(request.sub), put<62, u8>(Activity),
                   put<63, u8>(request.flag), answeredBy<6633, 6635>);
}

void RequestGroupConsumptionReward(int kind, int level) { sendOperation<6636>(56, kind, level); }

RESP(6633, GroupConsumptionInfo, Player_GroupConsumption);
RESP(6635, GroupConsumptionOperate, Player_GroupConsumption);
RESP(6636, GroupConsumptionReward, Player_GroupConsumption);
RESP(6637, GroupConsumptionGroupSync, Player_GroupConsumption);
RESP(6638, GroupConsumptionLeftReward, Player_GroupConsumption);
RESP(6639, GroupConsumptionRightReward, Player_GroupConsumption);
