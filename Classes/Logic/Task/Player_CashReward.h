#pragma once
#include "Classes/Logic/Player/My.h"

union MSG_RESP_SIGN_INFO;
union MSG_RESP_SIGN_INFO_UPDATE;
union MSG_RESP_SIGN_REWARD;
union MSG_RESP_SIGN_UP;

enum E_CASHREWARD_STATUS : int { CashReward_Open = 0, CashReward_Done = 1, CashReward_Claimed = 2 };

// Gifts of starlight, each given once, and the Diary of Stars with its rewards for signing in every day.
class Player_CashReward {
  public:
    void SetCashReward(u32 low, u32 high);  // two bits for each reward: done, and claimed
    E_CASHREWARD_STATUS GetRewardStatus(u8 id);
    void GainCashReward(u8 id);
    void CompletedCashReward(u8 id);

    const MSG_RESP_SIGN_INFO& GetSignInfo();
    float GetSignTime();   // seconds until the next day
    void MyReqSignInfo();  // asks the server for the new day's record when it is due
    int GetRetroactiveCost();
    int GetSignRewardNum();  // rewards that can be claimed now
    void SetSignDayPCIDBuyType();
    bool RemindsOfSignIn();  // true: the player hasn't signed in today since the login
    void DontRemindOfSignIn();
    void SetSignVideos(int videos);
    int GetSignVideos();

    void Server_RespSignInfo(MSG_RESP_SIGN_INFO* message);
    void Server_RespSignInfoUpdate(MSG_RESP_SIGN_INFO_UPDATE* message);
    void Server_RespSignUp(MSG_RESP_SIGN_UP* message);
    void Server_RespSignReward(MSG_RESP_SIGN_REWARD* message);

    void _clearSignInfo();
    void _setNeedReqSign();  // the next time the screen opens, it asks for the new day's record
    void _updateSignInfo(float seconds);
};
