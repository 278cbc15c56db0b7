/*
 * Decides membership: no own record, or a negative alliance id, means none.
 */
#include "Classes/Logic/ConsortiaPlayer.h"

#include "Classes/Net/NetCenter/ConsortiaHandler.h"

bool ConsortiaPlayer::IsMember() {
    const MSG_RESP_CONSORTIAMYSELF* own = GetConsortiaMySelf();
    return own && own->consortiaId >= 0;
}
