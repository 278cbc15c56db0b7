/*
 * Sends two upgrades of the endless journey as numbered operations, each naming the record that
 * answers it, and passes the journey's answers to Player_Journey.
 */
#include "Classes/Net/NetCenter/EndlessJourneyHandler.h"

#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Net/Message.h"

void RequestGCSRuneUp() { sendOperation<3958>(38); }
void RequestTalentUpgrade(int talent) { sendOperation<3961>(40, talent); }

RESP(3956, GCSELInfo, Player_Journey);
RESP(3957, EndlessBattleEx, Player_Journey);
RESP(3958, GCSRuneUp, Player_Journey);
RESP(3960, EndlessMagic, Player_Journey);
RESP(3961, TalentUpgrade, Player_Journey);
