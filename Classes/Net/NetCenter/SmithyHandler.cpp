#include "Classes/Net/NetCenter/SmithyHandler.h"

#include "Classes/Net/Message.h"

void RequSmithyTaskInfo() { send<6327, 8>(); }
