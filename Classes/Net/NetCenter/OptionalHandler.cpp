/*
 * Sends the requests for these packs and their discounts, and passes all seven kinds of answer to
 * ActivityExOptionalSubFrame.
 */
#include "Classes/Net/NetCenter/OptionalHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Optional/ActivityExOptionalSubFrame.h"

void RequestAcOptionalGet(MSG_REQUEST_AC_OPTIONAL_GET request) { send(request); }
void RequestAcDiscountInfo(int activity, int group, int discount) {
    send(MSG_REQUEST_ACDISCOUNTINFO{.activity = u8(activity), .group = u8(group), .discount = u8(discount)});
}
void RequestRefreshGift(int activity, int group) {
    send(MSG_REQUEST_REFRESHGIFT{.activity = u8(activity), .group = u8(group)});
}
// A bought draw is answered by 6183, the same record that answers a refresh, and not by the number
// after its own 6186. That is why the answer is named here.
void RequestBuyDiscountGift(int activity, int group) {
    send(MSG_REQUEST_BUYDISCOUNTGIFT{.activity = u8(activity), .group = u8(group)}, answeredBy<6183>);
}

RESP(6131, AcOptionalGroupInfo, ActivityExOptionalSubFrame);
RESP(6132, AcOptionalInfo, ActivityExOptionalSubFrame);
RESP(6134, AcOptionalGet, ActivityExOptionalSubFrame);
RESP(6135, AcOptionalUpdate, ActivityExOptionalSubFrame);
RESP(6181, AcOptionalDiscountInfo, ActivityExOptionalSubFrame);
RESP(6183, AcOptionalRefresh, ActivityExOptionalSubFrame);
RESP(6185, AcOptionalDiscount, ActivityExOptionalSubFrame);
