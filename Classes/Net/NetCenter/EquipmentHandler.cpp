#include "Classes/Net/NetCenter/EquipmentHandler.h"

#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Smithy/EquipExtraFrame.h"

void RequestEquipmentStrengthen(const std::vector<EquipmentMaterial>& materials, int piece) {
    send<6305, 812>(put<8, u16>(piece), list<12, EquipmentMaterial, 100>(materials).counted<10, u8>());
}
void RequestEquipmentStarUp(const EquipmentMaterial& material, int piece, bool pay) {
    send<6307, 20>(put<8, u16>(piece), put<10, u8>(pay), put<12, EquipmentMaterial>(material));
}
void RequestEquipmentSynthesis(const EquipmentMaterial& first, int second, bool pay) {
    send<6309, 20>(put<8, u16>(second), put<10, u8>(pay), put<12, EquipmentMaterial>(first));
}
void RequestEquipmentSell(const std::vector<int>& pieces) {
    send<6311, 1002>(list<8, u16, 494>(pieces).counted<998, u8>());
}
void RequestEquipmentPutor(int hero, const std::vector<int>& pieces, bool takeOff) {
    send<6313, 28>(put<8, i32>(hero), list<12, u16, 6>(pieces).counted<25, u8>(), put<24, u8>(takeOff));
}
void RequestEquipmentRefine(int piece, int refine, bool pay) {
    send<6354, 12>(put<8, u16>(piece), put<10, u8>(refine), put<11, u8>(pay));
}
void RequestEquipmentRefineReset(int piece) { send<6356, 10>(put<8, u16>(piece)); }
void RequestEquipmentCast(int piece, bool pay) { send<6358, 12>(put<8, u16>(piece), put<10, u8>(pay)); }
void RequestEquipmentCastReset(int piece) { send<6358, 12>(put<8, u16>(piece), put<11, u8>(1)); }
void RequestEquipmentOrangeSynthesis(u16 piece, const std::vector<int>& pieces, const std::vector<ItemInfo>& items) {
    send<6364, 40>(put<8, u16>(piece), list<10, u16, 4>(pieces).counted<18, u8>(),
                   list<24, ItemInfo, 4>(items).counted<22, u8>());
}

void RequestSyncDrawlotteryInfo() { sendQuestion<6330, 12>(put<8, i32>(1)); }
void RequestCreateEquipMent(int kind, bool single) { send<6332, 12>(put<8, u8>(kind), put<9, u8>(single ? 1 : 10)); }
void RequestBuyDrawNum(int reels, int lottery) { send<6334, 12>(put<8, u16>(reels), put<10, u8>(lottery)); }

// ---- answers

HANDLER(6301, RespEquipmentInfo, MSG_RESP_EQUIPMENT_INFO) {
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
        if (lottery.kind == DRAWLOTTERY_INFO::Relics)
            Player_Holy::m_pThis->SetFreeResidueTime(lottery.freeNum, lottery.freeWaitSec);
        else
            EquipExtraFrame::m_pThis->Server_RespDrawlotteryInfo(lottery);
    }
}

HANDLER(6329, RespDrawlotteryInfo, MSG_RESP_DRAWLOTTERY_INFO) {
    tell(m->lotteries());
    for (const MsgLoopDrawLottery& loop : m->loops())
        if (loop.isKnown == 1) Player_Holy::m_pThis->Server_RespHolyLoopDrawLottery(loop);
}

HANDLER(6331, RespSyncDrawlotteryInfo, MSG_RESP_SYNC_DRAWLOTTERY_INFO) {
    if (m->mode == 1 || m->mode == 2) tell(m->lotteries());
}
