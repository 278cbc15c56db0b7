#pragma once
#include "Classes/Logic/Player/My.h"

struct ItemInfo;
struct ResourcesBackReward;
union MSG_RESP_RESOURCEBACK_GET;
union MSG_RESP_RESOURCEBACK_INFO;

enum E_ResFull : int { ResFull_Fits = 0, ResFull_Store = 1, ResFull_Bag = 2, ResFull_Stack = 3 };

// What the player missed while away: half of it is free, all of it costs starlight.
class Player_ResRecovery {
  public:
    void RequestResourceRecoveryInfo();
    void RequestResRecoveryGet(int mode, int kind);  // mode 0: half, for free

    const std::vector<ResourcesBackReward>& GetResRecoveries();
    int GetResRecoveryCount();
    int GetResRecoveryInfoNum(int kind);  // how often this kind was missed
    std::optional<ItemInfo> GetResRecoveryItemReward(int kind);
    int GetResRecoveryPrice(int kind);
    E_ResFull CheckResFullState(int kind, bool half);
    void RemoveResRecoveryInfo(int kind);
    void ClearResRecoveryInfos();

    void Server_RespResourceRecovery(MSG_RESP_RESOURCEBACK_INFO* message);
    void Server_RespGetResourceRecovery(MSG_RESP_RESOURCEBACK_GET* message);
};
