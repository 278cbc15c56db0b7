/*
 * Sends the team's operations and reward claims and routes the answers to Player_GroupConsumption.
 * Creating, joining, leaving and the other operations share one request record and are told apart
 * by its operation field.
 */
#include "Classes/Net/NetCenter/GroupConsumptionHandler.h"

#include "Classes/Logic/Payment/Player_GroupConsumption.h"
#include "Classes/Net/Message.h"

void RequestGroupConsumptionOperate(const TeamBuyRequest& request) {
    constexpr u8 Activity = 182;
    MSG_REQUEST_GROUPCONSUMPTIONOPERATE message{.user = request.user,
                                                .group = request.group,
                                                .operation = request.operation,
                                                .sub = request.sub,
                                                .activity = Activity,
                                                .isOpen = request.isOpen};
    // The text has a setter of its own and must be in the record before the send below.
    message.text(request.text);
    // Either record settles the request: the full state (6633) or the operation's result (6635).
    send(message, answeredBy<6633, 6635>);
}

void RequestGroupConsumptionReward(int kind, int level) { sendOperation<6636>(56, kind, level); }

RESP(6633, GroupConsumptionInfo, Player_GroupConsumption);
RESP(6635, GroupConsumptionOperate, Player_GroupConsumption);
RESP(6636, GroupConsumptionReward, Player_GroupConsumption);
RESP(6637, GroupConsumptionGroupSync, Player_GroupConsumption);
RESP(6638, GroupConsumptionLeftReward, Player_GroupConsumption);
RESP(6639, GroupConsumptionRightReward, Player_GroupConsumption);
