/*
 * Sends the fishing game's requests and routes its answers, six kinds in all, to Player_MiniGame.
 */
#include "Classes/Net/NetCenter/FishingHandler.h"

#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Net/Message.h"

void RequestMiniGameFishOperate(MSG_REQUEST_AC_DIVE_FISH_OPERATE& request) { send(request); }
void RequestMiniGameFishOperateResult(MSG_REQUEST_AC_DIVE_FISH_OPERATE_RESULT& request) { send(request); }

void RequestMiniGameFishOperateResult(u32 depth, const std::vector<u8>& caught) {
    MSG_REQUEST_AC_DIVE_FISH_OPERATE_RESULT request{.depth = depth};
    // The fish come one by one, but the record wants a number per element, so catches 3, 5, 3
    // become the pairs (3, 2) and (5, 1), in rising order of element. The list has room for 50
    // different elements.
    std::map<u8, i32> counts;
    for (u8 element : caught) ++counts[element];
    for (const auto& [element, count] : counts) request.caught({element, count});
    RequestMiniGameFishOperateResult(request);
}

void RequestMiniGameFishReward(E_FishReward kind, int value) { sendOperation<6649>(60, kind, value); }
void RequestMiniGameFishUpgrade(int gear, int level) { sendOperation<6648>(61, gear, level); }

RESP(6643, MiniGameFishInfo, Player_MiniGame);
RESP(6645, MiniGameFishOperate, Player_MiniGame);
RESP(6647, MiniGameFishOperateResult, Player_MiniGame);
RESP(6648, MiniGameFishUpgrade, Player_MiniGame);
RESP(6649, MiniGameFishReward, Player_MiniGame);
RESP(6650, MiniGameFishKind, Player_MiniGame);
