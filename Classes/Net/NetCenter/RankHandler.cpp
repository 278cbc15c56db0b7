/*
 * Asks for a page of a ranking, and checks the answer before passing it on as a RankingArrived
 * notice.
 */
#include "Classes/Net/NetCenter/RankHandler.h"

#include "Classes/Net/Message.h"

void RequestPlayerRank(int page, int type, u32 selector, u8 world) {
    sendQuestion(MSG_REQUEST_PLAYERRANK{.type = u32(type), .page = page, .selector = selector, .world = world},
                 freely<1011, 4251>);
}

HANDLER(1011, RespPlayerRankInfo, MSG_RESP_RANKINFO) {
    constexpr i32 MostPages = 1'000'000;
    // Pages from 0 to 1,000,000 pass, both ends included; an answer outside them is dropped
    // without a notice.
    if (m->pageIndex < 0 || m->pageIndex > MostPages) return;
    // Changes the record itself, so those who get the notice see 0 instead of a negative rank.
    if (m->ownRank < 0) m->ownRank = 0;
    constexpr u32 Retired = 3;
    if (m->type != Retired) NC::Notify(RankingArrived, *m);
}
