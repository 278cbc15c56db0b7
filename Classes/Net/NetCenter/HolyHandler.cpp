/*
 * Sends the player's relic requests and hands the answers to Player_Holy, except that collected
 * chips (3365) go to HolyFrame. A request returns nothing; its outcome arrives later in one of the
 * handlers. Relic, equipment and divinity data for battles comes in here too, on messages of its
 * own.
 */
#include "Classes/Net/NetCenter/HolyHandler.h"

#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/UI/Relics/HolyFrame.h"

void RequestHoly(E_HolyRequest request, u16 value) { sendOperation<3365, 3366, 3367>(request, value); }
void RequestHolyCardInfo() { sendOperationQuestion<3367>(Holy_Cards); }
void RequestHolyUpGrade(int relic, bool star, const std::vector<HolyChips>& chips) {
    MSG_REQUEST_HOLYUPGRADE request{.relic = u16(relic), .star = star};
    // One request has room for 100 entries: 16 + 100 * 8 = 816 bytes, its whole size.
    request.chips(chips);
    send(request, answeredBy<3364, 3362>);
}

void RequestHolyDrawLottery(u8 kind, u8 count, u8 claim, u8 withAds) {
    constexpr u8 FreeKind = 9;
    // A draw is free just for kind 9, one at a time, and when no waiting time is left: kind 9 with
    // count 10 goes out with isFree 0. The handler of 2536 below sets that time.
    const bool isFree = kind == FreeKind && count == 1 && !Player_Holy::m_pThis->GetFreeResidueTime();
    send(MSG_REQUEST_HOLYDRAWLOTTERY{
        .kind = kind, .count = count, .isFree = u8(isFree), .claim = claim, .withAds = withAds});
}
void RequestHolyDrawInfo() {
    constexpr i32 Relics = 2;
    sendQuestion(MSG_REQUEST_SYNCDRAWLOTTERYINFO{.mode = Relics}, answeredBy<2536>);
}

// ---- answers

RESP(3360, HolyInfo, Player_Holy);
RESP(3361, HolyDropInfo, Player_Holy);
RESP_TO(3362, UpdateHolyInfo, Player_Holy, Server_UpdateHolyInfo);
RESP(3364, HolyUpGrade, Player_Holy);
RESP(3365, HolyDropGet, HolyFrame);
RESP(3366, HolyActivate, Player_Holy);
RESP(3367, HolyCardInfo, Player_Holy);
RESP(2535, HolyDrawLottery, Player_Holy);

HANDLER(2536, RespHolyDrawLotteryInfo, MSG_RESP_HOLY_DRAW_INFO) {
    const DRAWLOTTERY_INFO draws = m->draws()[0];
    const MsgLoopDrawLottery ladder = m->ladders()[0];
    // A part counts only if its flag is 1. The kind is checked as well, so that the free draws of
    // another lottery don't replace those of the relics.
    if (m->hasDraws == 1 && draws.kind == DRAWLOTTERY_INFO::Relics)
        Player_Holy::m_pThis->SetFreeResidueTime(draws.freeNum, draws.freeWaitSec);
    if (m->hasLadder == 1 && ladder.isKnown == 1) Player_Holy::m_pThis->Server_RespHolyLoopDrawLottery(ladder);
}

// ---- for battles

RESP(2017, BattleHoly, Player_Holy);
RESP(2019, EquipEffectBattleData, Player_Holy);
RESP(2021, DivinityBattleData, Player_Holy);
