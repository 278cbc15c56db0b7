#include "Classes/Net/NetCenter/EmergencyBossHandler.h"

#include "Classes/Net/Message.h"

void RequestRespEmergencyTrigger(u8 trigger) { send<6600, 60>(put<16, u8>(trigger)); }
