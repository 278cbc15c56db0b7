/*
 * Requests the smashing of an egg; its answers go to SmashEggFrame, while the state of the event
 * goes to ActivityExSmashEggSubFrame.
 */
#include "Classes/Net/NetCenter/SmashEggHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Lottery/ActivityExSmashEggSubFrame.h"
#include "Classes/UI/Event/Lottery/SmashEggFrame.h"

void RequestAcSmashEggBegin(int activity) { send(MSG_REQUEST_ACSMASHEGGBEGIN{.activity = u8(activity)}); }

RESP(6078, AcSmashEggReward, SmashEggFrame);
RESP(6079, AcSmashEggInfo, ActivityExSmashEggSubFrame);
RESP(6081, AcSmashEggBegin, SmashEggFrame);
