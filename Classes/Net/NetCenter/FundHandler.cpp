#include "Classes/Net/NetCenter/FundHandler.h"

#include "Classes/Net/Message.h"

void RequestFundInfo() { send<1992, 13>(); }
