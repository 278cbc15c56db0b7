/*
 * Sends message 1083 of 103 bytes, with a 1 at byte 92.
 */
#include "Classes/Net/NetCenter/TowerDefenceHandler.h"

#include "Classes/Net/Message.h"

void RequestGCSELInfo() { send<1083, 103>(put<92, u32>(1)); }
