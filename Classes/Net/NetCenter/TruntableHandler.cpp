#include "Classes/Net/NetCenter/TruntableHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Lottery/ActivityExTruntableSubFrame.h"
#include "Classes/UI/Event/Lottery/TruntableFrame.h"

void RequestAcTruntableBegin(int activity, int spins) { send<6059, 24>(put<16, u8>(activity), put<17, u8>(spins)); }
void RequestAcTruntableGain(int activity, int spins) { send<6068, 24>(put<16, u8>(activity), put<18, u16>(spins)); }

RESP(6056, AcTruntableCountReward, TruntableFrame);
RESP(6057, AcTruntableGridReward, TruntableFrame);
RESP(6058, AcTruntableInfo, ActivityExTruntableSubFrame);
RESP(6060, AcTruntableBegin, TruntableFrame);
RESP(6069, AcTruntableGain, TruntableFrame);
