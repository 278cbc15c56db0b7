#include "Classes/Net/NetCenter/TaskHandler.h"

#include "Classes/Net/Message.h"

void RequesCompleteActiveTask(int task) { sendNow<1911, 12>(put<8, u32>(task)); }
