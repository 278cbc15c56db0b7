#include "Classes/Net/NetCenter/SandTableHandler.h"

#include "Classes/Net/Message.h"

void RequestSandTableSpNumByAds() { send<2167, 9>(put<8, u8>(1)); }
