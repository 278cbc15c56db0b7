/*
 * Asks for the state of the upgrade plans and starts one of them; both answers go to
 * Player_UpgradePlan.
 */
#include "Classes/Net/NetCenter/UpgradePlanHandler.h"

#include "Classes/Logic/Player/Player_UpgradePlan.h"
#include "Classes/Net/Message.h"

void RequestUpgradeInfo() { send(Mine<6203, 16>{}); }
void RequestUpgradeStart(int plan) { send(MSG_REQUEST_UPGRADESTART{.plan = u8(plan)}); }

RESP(6204, UpgradeInfo, Player_UpgradePlan);
RESP(6206, UpgradeStart, Player_UpgradePlan);
