/*
 * Claims rewards of the castle cake and hands the event's four messages to its page, which keeps
 * what is shown of them.
 */
#include "Classes/Net/NetCenter/CastleCakeHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/CastleCake/ActivityExCastleCakeSubFrame.h"

void RequestCastleCakeGain(int activity) { send(MSG_REQUEST_CASTLECAKEGAIN{.activity = u8(activity)}); }

RESP(6161, CastleCakeGroupInfo, ActivityExCastleCakeSubFrame);
RESP(6162, CastleCakeInfo, ActivityExCastleCakeSubFrame);
RESP(6164, CastleCakeGain, ActivityExCastleCakeSubFrame);
RESP(6165, CastleCakeUpdate, ActivityExCastleCakeSubFrame);
