#include "Classes/Net/NetCenter/ConsortiaHandler.h"

#include "Classes/Net/Message.h"

void RequestConsortiaMySelf() { send<2206, 16>(me()); }
