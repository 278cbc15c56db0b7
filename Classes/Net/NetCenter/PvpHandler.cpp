#include "Classes/Net/NetCenter/PvpHandler.h"

#include "Classes/Net/Message.h"

void RequestPvpApply(MSG_REQUEST_PVP_APPLY_UPDATE_LINE_UP* request) { send<4372>(*request); }
