#include "Classes/Net/NetCenter/MiniGameHandler.h"

#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Net/Message.h"

// ---- what all have in common

void RequestMiniGameCommonGiftBuy(int activity, u8 gift) {
    send<6582, 28>(me(), put<16, u8>(activity), put<17, u8>(gift));
}
void RequestMiniGameCommonBPVipBuy(int activity) { send<6584, 24>(me(), put<16, u8>(activity)); }
void RequestMiniGameCommonBPReward(int activity) { send<6586, 20>(me(), put<16, u8>(activity)); }
void RequestMiniGameCommonTaskReward(int activity, u8 task, u8 type) {
    send<6588, 19>(me(), put<16, u8>(activity), put<17, u8>(task), put<18, u8>(type));
}
void RequestMiniGameCommonTaskInfo(int activity) { sendQuestion<6590, 17>(me(), put<16, u8>(activity)); }

RESP(6583, MiniGameCommonGiftBuy, Player_MiniGame);
RESP(6585, MiniGameCommonBPVipBuy, Player_MiniGame);
RESP(6587, MiniGameCommonBPReward, Player_MiniGame);
RESP(6589, MiniGameCommonTaskReward, Player_MiniGame);
RESP(6591, MiniGameCommonTaskInfo, Player_MiniGame);
RESP_TO(6616, RespMiniGameCommonUpdateDes, Player_MiniGame, Server_RespMiniGameCommonUpdateRes);

// ---- the arms race

void RequestMiniGameArmsRaceBegin(bool isProtected, u8 race) {
    send<6578, 18>(me(), put<16, u8>(isProtected), put<17, u8>(race));
}
void RequestMiniGameArmsRaceEnd(u16 hits, u16 errors, u16 bonusHits, bool isProtected, bool isChanged, u8 chip) {
    send<6580, 64>(me(), put<16, std::array<u16, 3>>(std::array{hits, errors, bonusHits}), put<22, u8>(isProtected),
                   put<23, u8>(isChanged), put<24, u8>(chip));
}
void RequestMiniGameArmsRaceSweep() { send<6592, 60>(me()); }
void RequestMiniGameArmsRaceLastSweep() { send<6621, 56>(me(), answeredBy<6593>); }
void RequestMiniGameArmsRaceUpgrade(u8 chip) { send<6594, 56>(me(), put<16, u8>(chip)); }
void RequestMiniGameArmsRaceOrder(i64 order, E_ArmsRaceOrder operation, u8 offered, u8 wanted, u32 amount) {
    send<6596, 32>(me(), put<16, i64>(order), put<24, u8>(operation), put<25, u8>(offered), put<26, u8>(wanted),
                   put<28, u32>(amount));
}
void RequestMiniGameArmsRaceTradeInfo(u8 refresh) { send<6610, 24>(me(), put<16, u8>(refresh)); }
void RequestMiniGameArmsRaceOrderExchange(i64 user, i64 order, u32 amount) {
    send<6612, 36>(me(), put<16, i64>(user), put<24, i64>(order), put<32, u32>(amount));
}
void RequestMiniGameArmsRaceOrderReward() { send<6614, 16>(me()); }

RESP(6577, MiniGameArmsRaceInfo, Player_MiniGame);
RESP(6579, MiniGameArmsRaceBegin, Player_MiniGame);
RESP(6581, MiniGameArmsRaceEnd, Player_MiniGame);
RESP(6593, MiniGameArmsRaceSweep, Player_MiniGame);
RESP(6595, MiniGameArmsRaceUpgrade, Player_MiniGame);
RESP(6597, MiniGameArmsRaceOrder, Player_MiniGame);
RESP(6611, MiniGameArmsRaceTradeInfo, Player_MiniGame);
RESP(6613, MiniGameArmsRaceOrderExchange, Player_MiniGame);
RESP(6615, MiniGameArmsRaceOrderReward, Player_MiniGame);

// ---- the carnival

void RequestMiniGameCarnivalOperate(MSG_REQUEST_CARNIVAL_GAME_OPERATE& request) {
    request.user = myUserId();
    send<6619>(request, freely<6617>);
}

RESP(6617, MiniGameCarnivalInfo, Player_MiniGame);

// ---- the bat game

void RequestMiniGameBatOperate(E_BatOperation operation, int value) {
    constexpr u32 BatGame = 58;
    send<1072, 40>(me(), put<16, u32>(BatGame), put<20, u32>(operation), put<24, i32>(value), answeredBy<6642>);
}

RESP(6640, MiniGameBatInfo, Player_MiniGame);
RESP(6641, MiniGameBatCards, Player_MiniGame);
RESP(6642, MiniGameBatOperate, Player_MiniGame);
