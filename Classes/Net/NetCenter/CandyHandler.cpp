/*
 * Passes the state of the candy cans to their event page.
 */
#include "Classes/Net/NetCenter/CandyHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Pages/ActivityExCandySubFrame.h"

RESP(6528, CandyCansInfo, ActivityExCandySubFrame);
