#include "Classes/Net/NetCenter/AcHeroHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Pages/ActivityExHeroSubFrame.h"

void RequestAcHeroGain(int activity, int task) { send<6071, 24>(put<16, u8>(activity), put<17, u8>(task)); }

RESP(6062, AcHeroInfo, ActivityExHeroSubFrame);
RESP(6072, AcHeroGain, ActivityExHeroSubFrame);
