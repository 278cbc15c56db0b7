#include "Classes/Net/NetCenter/TreasureHandler.h"

#include "Classes/Net/Message.h"

void RequestAcTreasureBegin(int activity, int count) { send<6092, 28>(put<26, u8>(activity), put<27, u8>(count)); }
