/*
 * Asks for the running events and their pages, and passes on what the server says of them. The
 * list and its outlines go to ActivityExNewFrame, while an event's description comes in numbered
 * pieces that tell() sends out as EventTextArrived. No piece is kept or joined here, so the
 * receiver has to put them together by event and part.
 */
#include "Classes/Net/NetCenter/ActivityHandler.h"

#include "Classes/DBC/StaticDB_WishingWell.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"

void RequestAcInfo() { sendQuestion<6050, 20>(); }
// Unnamed, the answer to 6053 would be 6054, and the button would be held until that came.
void RequestAcTag(int type, int activity, u8 isBrief) {
    sendQuestion(MSG_REQUEST_ACTAG{.type = u8(type), .activity = u8(activity), .isBrief = isBrief}, freely<6529>);
}
void RequestWishingWellTheme() {
    sendQuestion(MSG_REQUEST_WISHINGWELLTHEME{.version = u16(StaticDB::GetWishingWellVersion())});
}

RESP(6051, AcInfo, ActivityExNewFrame);
RESP(6052, AcOutline, ActivityExNewFrame);

HANDLER(610, RespAcUpdateAccoins, MSG_CHARGESERVER_UPDATE_ACCOINS) {
    ActivityExNewFrame::m_pThis->Server_RespAcUpdateAccoins(m);
}

// ---- what an event is about, in pieces

namespace {

// A long text may be cut within a letter, whose rest begins the next piece.
void tell(int activity, const auto* m) {
    // All 768 bytes are copied, as a full piece has no closing zero. The padding is erased next:
    // 100 letters and 668 zeros leave a string of 100.
    std::string piece(m->piece, sizeof m->piece);
    std::erase(piece, '\0');
    NC::Notify(EventTextArrived, activity, int(m->part), piece);
}
// For the records that carry their event's id; both layouts fit, since the fields are found by
// name.
void tell(const auto* m) { tell(m->activity, m); }

}  // namespace

HANDLER(6055, RespAcTruntableContent, MSG_RESP_AC_LONG_CONTENT) { tell(m); }
HANDLER(6061, RespAcHeroContent, MSG_RESP_AC_LONG_CONTENT) { tell(m); }
HANDLER(6077, RespAcSmashEggContent, MSG_RESP_AC_LONG_CONTENT) { tell(m); }
HANDLER(6082, RespAcSavingBankContent, MSG_RESP_AC_LONG_CONTENT) { tell(m); }
HANDLER(6088, RespAcTreasureContent, MSG_RESP_AC_LONG_CONTENT) { tell(m); }
HANDLER(6098, RespAcLuckMallContent, MSG_RESP_AC_CONTENT) { tell(m); }
HANDLER(6112, RespAcFreeLotteryContent, MSG_RESP_AC_CONTENT) { tell(m); }
HANDLER(6120, RespAcBossContent, MSG_RESP_AC_CONTENT) { tell(m); }
HANDLER(6130, RespAcOptionalContent, MSG_RESP_AC_CONTENT) { tell(m); }
HANDLER(6137, RespOpTagContent, MSG_RESP_AC_CONTENT) { tell(m); }
HANDLER(6151, RespWishTreeContent, MSG_RESP_AC_CONTENT) { tell(m); }
HANDLER(6160, RespCastleCakeContent, MSG_RESP_AC_CONTENT) { tell(m); }
HANDLER(6188, RespAcContinuousContent, MSG_RESP_AC_CONTENT) { tell(m); }
HANDLER(6512, RespFlashSaleContent, MSG_RESP_AC_CONTENT) { tell(m); }
HANDLER(6518, RespMineCaveContent, MSG_RESP_AC_CONTENT) { tell(m); }
HANDLER(6527, RespCandyCansContent, MSG_RESP_AC_CONTENT) { tell(m); }
HANDLER(6529, RespCommonContent, MSG_RESP_AC_CONTENT) { tell(m); }
HANDLER(6572, RespCornucopiaContent, MSG_RESP_AC_CONTENT) { tell(m); }

// The slot machine and the wishing well, which the server's list of events lacks, share this message.
HANDLER(3863, RespAcSlotMachineContent, MSG_RESP_AC_CONTENT) {
    // The message's own activity only tells the two apart: 0 becomes 123, any other value 124.
    enum { SlotMachine = 123, WishingWell = 124 };
    tell(m->activity ? WishingWell : SlotMachine, m);
}
