#pragma once
#include "Classes/Logic/Player/My.h"

union MSG_RESP_SYNC_VIDEO;

enum E_Ads { Ads_Credit = 7, Ads_Energy = 8 };

// How many rewarded videos the player can still watch today, by purpose.
class Player_Ads {
  public:
    int GetAdsNum(int kind);  // 0 where there are no videos
    void UpdateAdsNum(int kind, int count);
    void ResetAdsNums();     // when a new day begins
    int GetWatchVideoNum();  // videos that only bring a reward, outside other offers
    void SetWatchVideoNum(int count);
    bool IsAdsVideoGetRewardFlag();
    bool IsAdsGemTipsNumFlag();
    bool IsAdsEquipAdsFlag();
    bool IsAdsHolyBonusFlag();
    void Server_RespSyncAdsNum(MSG_RESP_SYNC_VIDEO* message);
};
