#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/FriendHandler.h"

enum E_HeartSent : int { Heart_Unknown = -1, Heart_CanSend = 0, Heart_Sent = 1 };
enum E_HeartReceived : int { Heart_None = 0, Heart_Waits = 1, Heart_Collected = 2 };  // -1: unknown

// Friendship Dial: friends send each other hearts once a day, and hearts turn the dial.
class Player_Frd {
  public:
    static inline Single<Player_Frd> m_pThis;
    void Clear();
    void RefreshDailyData();
    void UpdateDialBuilding();

    // ---- hearts
    const MSG_RESP_FRIENDSTATUS_TEMP* GetFriendStatus(i64 user);  // null: unknown
    int GetFrdSendLoveStatus(i64 user);
    int GetFrdReceiveLoveStatus(i64 user);
    int GetCanReceiveFrdLoveNum();
    bool CheckFLNeedNobility();  // otherwise says what nobility is needed
    bool SendHeart(i64 user);    // these two say why they refuse
    bool CollectHeart(i64 user);
    bool ShareHearts();  // sends hearts to all friends, and collects theirs
    void MyRequestFriendLoveOperate(i64 user, FriendLoveOperate operation);

    // ---- the dial
    const MSG_RESP_FRDLOVE_DIAL_INFO& GetDial() const { return m_dial; }
    const MSG_RESP_FRIEND_LOVE_TURN_DIAL& GetLastTurn() const { return m_turn; }
    int GetAdTurns();                           // turns for a video that are left today
    bool MyRequestFriendLoveTurnDial(u8 kind);  // false: no request was sent
    int GetFLOne();                             // hearts for a turn
    int GetFLMaxNum();                          // hearts that the player can keep
    int GetFLDayMaxNum();                       // hearts that the player can collect in a day
    int GetFLReGemCost();
    int GetFLReGemNum();  // refreshes a day; 0: any number

    void Server_RespFriendStatus(MSG_RESP_FRIENDSTATUS* page);
    void Server_RespFrdLoveDialInfo(MSG_RESP_FRDLOVE_DIAL_INFO* dial);
    void Server_RespFriendLoveOperate(MSG_RESP_FRIEND_LOVE_OPERATE* answer);
    void Server_RespFriendLoveTurnDial(MSG_RESP_FRIEND_LOVE_TURN_DIAL* answer);

  private:
    std::map<i64, MSG_RESP_FRIENDSTATUS_TEMP> m_status;
    MSG_RESP_FRDLOVE_DIAL_INFO m_dial{};
    MSG_RESP_FRIEND_LOVE_TURN_DIAL m_turn{};
};
