/*
 * Sends the chosen wishes, shakes the tree and renews it; the event's sub-frame gets all the
 * answers.
 */
#include "Classes/Net/NetCenter/WishTreeHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Lottery/ActivityExWishTreeSubFrame.h"

void RequestWishTreeSelect(int activity, const std::vector<WishTreeWish>& wishes) {
    MSG_REQUEST_WISHTREESELECT request{.activity = u8(activity)};
    // Nothing else here sets count, so the list has to be stored through wishes() before the
    // request is sent. It has room for twelve.
    request.wishes(wishes);
    send(request);
}
void RequestWishTreeGet(int activity) { send(MSG_REQUEST_WISHTREEGET{.activity = u8(activity)}); }
void RequestWishTreeRefresh(int activity) { send(MSG_REQUEST_WISHTREEREFRESH{.activity = u8(activity)}); }

RESP(6152, WishTreeGroupInfo, ActivityExWishTreeSubFrame);
RESP(6153, WishTreeInfo, ActivityExWishTreeSubFrame);
RESP(6155, WishTreeSelect, ActivityExWishTreeSubFrame);
RESP(6157, WishTreeGet, ActivityExWishTreeSubFrame);
RESP(6159, WishTreeRefresh, ActivityExWishTreeSubFrame);
