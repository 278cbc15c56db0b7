/*
 * Routes the server's three answers about buying diamonds day after day to one screen,
 * ActivityExContinuousSubFrame.
 */
#include "Classes/Net/NetCenter/ContinuousHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Pages/ActivityExContinuousSubFrame.h"

RESP(6189, AcContinuousGroupInfo, ActivityExContinuousSubFrame);
RESP(6190, AcContinuousInfo, ActivityExContinuousSubFrame);
RESP(6191, ContinuousUpdate, ActivityExContinuousSubFrame);
