/*
 * Builds the requests for forging, wearing, selling and drawing equipment, and hands the answers
 * to the classes that keep the results. The requests name no answer, so results arrive separately
 * through the handlers in the second half. Answers about pieces go to Player_Equipment and those
 * of a draw to EquipExtraFrame, while the relics' lottery, which comes in the same records as the
 * others, goes to Player_Holy.
 */
#include "Classes/Net/NetCenter/EquipmentHandler.h"

#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Smithy/EquipExtraFrame.h"

void RequestEquipmentStrengthen(const std::vector<EquipmentMaterial>& materials, int piece) {
    MSG_REQUEST_EQUIPMENTSTRENGTHEN request{.piece = u16(piece)};
    // The record has room for 100 materials.
    request.materials(materials);
    send(request);
}
void RequestEquipmentStarUp(const EquipmentMaterial& material, int piece, bool pay) {
    send(MSG_REQUEST_EQUIPMENTSTARUP{.piece = u16(piece), .pay = pay, .material = material});
}
// The first part goes as an EquipmentMaterial, so it can be a piece or an item; the second is only
// a 16-bit number.
void RequestEquipmentSynthesis(const EquipmentMaterial& first, int second, bool pay) {
    send(MSG_REQUEST_EQUIPMENTSYNTHESIS{.second = u16(second), .pay = pay, .first = first});
}
void RequestEquipmentSell(const std::vector<int>& pieces) {
    MSG_REQUEST_EQUIPMENTSELL request{};
    request.pieces(pieces);
    send(request);
}
void RequestEquipmentPutor(int hero, const std::vector<int>& pieces, bool takeOff) {
    MSG_REQUEST_EQUIPMENTPUTOR request{.hero = hero, .takeOff = takeOff};
    request.pieces(pieces);
    send(request);
}
void RequestEquipmentRefine(int piece, int refine, bool pay) {
    send(MSG_REQUEST_EQUIPMENTREFINE{.piece = u16(piece), .refine = u8(refine), .pay = pay});
}
void RequestEquipmentRefineReset(int piece) { send(MSG_REQUEST_EQUIPMENTREFINERESET{.piece = u16(piece)}); }
void RequestEquipmentCast(int piece, bool pay) { send(MSG_REQUEST_EQUIPMENTCAST{.piece = u16(piece), .pay = pay}); }
// Shares its record with a cast: isReset tells the two apart, and pay stays 0. The reset of a
// refinement has a record of its own instead.
void RequestEquipmentCastReset(int piece) { send(MSG_REQUEST_EQUIPMENTCAST{.piece = u16(piece), .isReset = true}); }
void RequestEquipmentOrangeSynthesis(u16 piece, const std::vector<int>& pieces, const std::vector<ItemInfo>& items) {
    MSG_REQUEST_EQUIPMENTORANGESYNTHESIS request{.piece = piece};
    request.pieces(pieces);
    request.items(items);
    send(request);
}

void RequestSyncDrawlotteryInfo() { sendQuestion(MSG_REQUEST_SYNCDRAWLOTTERYINFO{.mode = 1}); }
void RequestCreateEquipMent(int kind, bool single) {
    send(MSG_REQUEST_CREATEEQUIPMENT{.kind = u8(kind), .count = u8(single ? 1 : 10)});
}
void RequestBuyDrawNum(int reels, int lottery) {
    send(MSG_REQUEST_BUYDRAWNUM{.reels = u16(reels), .lottery = u8(lottery)});
}

// ---- answers

HANDLER(6301, RespEquipmentInfo, MSG_RESP_EQUIPMENT_INFO) {
    // The same record can describe another player's equipment. The early return keeps that out of
    // the player's own.
    if (m->owner != GetUserId()) return GetChoosePlayer()->Server_RespEquipmentInfo(m);
    my<Player_Equipment>()->Server_RespEquipmentInfo(m);
}

RESP(6304, UpdateEquipmentInfo, Player_Equipment);
RESP(6306, EquipmentStrengthen, Player_Equipment);
RESP(6308, EquipmentStarUp, Player_Equipment);
RESP(6310, EquipmentSynthesis, Player_Equipment);
RESP(6312, EquipmentSell, Player_Equipment);
RESP(6314, EquipmentPutor, Player_Equipment);
RESP(6355, EquipmentRefine, Player_Equipment);
RESP(6357, EquipmentRefineReset, Player_Equipment);
RESP(6359, EquipmentCast, Player_Equipment);
RESP(6365, EquipmentOrangeSynthesis, Player_Equipment);
RESP(6333, CreateEquipMent, EquipExtraFrame);
RESP(6335, BuyDrawNum, EquipExtraFrame);

static void tell(const RecordList<DRAWLOTTERY_INFO>& lotteries) {
    for (const DRAWLOTTERY_INFO& lottery : lotteries) {
        // Relics are the exception; a lottery of any other kind, even an unknown one, goes to the
        // frame.
        if (lottery.kind == DRAWLOTTERY_INFO::Relics)
            Player_Holy::m_pThis->SetFreeResidueTime(lottery.freeNum, lottery.freeWaitSec);
        else
            EquipExtraFrame::m_pThis->Server_RespDrawlotteryInfo(lottery);
    }
    // Follows the loop, so the frame has received its lotteries by then. It is called for an empty
    // list, too.
    EquipExtraFrame::m_pThis->SetKnown();
}

HANDLER(6329, RespDrawlotteryInfo, MSG_RESP_DRAWLOTTERY_INFO) {
    tell(m->lotteries());
    // An entry counts only if isKnown is exactly 1.
    for (const MsgLoopDrawLottery& loop : m->loops())
        if (loop.isKnown == 1) Player_Holy::m_pThis->Server_RespHolyLoopDrawLottery(loop);
}

HANDLER(6331, RespSyncDrawlotteryInfo, MSG_RESP_SYNC_DRAWLOTTERY_INFO) {
    // An answer with another mode is dropped whole, so SetKnown is not called for it either.
    if (m->mode == 1 || m->mode == 2) tell(m->lotteries());
}
