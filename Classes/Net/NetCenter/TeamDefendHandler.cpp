#include "Classes/Net/NetCenter/TeamDefendHandler.h"

#include "Classes/Net/Message.h"

void RequestTeamDefendBuildingLevelUp(int baseId, int paid) { send<2734, 21>(put<16, u8>(baseId), put<17, u8>(paid)); }
void RequestTeamDefendBuildingLevelUpSpeedUp() { send<2736, 8>(); }
