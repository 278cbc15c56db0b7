#pragma once
#include "Classes/Logic/Player/My.h"

enum E_ChoosePlayerEntrance : int;
struct FriendApplyUserInfo;
struct FriendChatUserInfo;
struct MSG_RESP_RECENTCONTACT_TEMP;
union MSG_RESP_ADDBLACKLIST;
union MSG_RESP_ADDFRIENDEX;
union MSG_RESP_DEALADDFRIENDEXAUTH;
union MSG_RESP_FRIENDLIST;
union MSG_RESP_FRIENDSTATUS;
union MSG_RESP_GETAPPLYFRDLIST;
union MSG_RESP_PLAYERFRIEND;
union MSG_RESP_RECENTCONTACT;

// The player's friends, blocked players, and requests for friendship. Player_Frd holds what friends give each other.
class Player_Friends {
  public:
    static constexpr size_t MostFriends = 90, MostBlocked = 60;

    bool Addfriend(int kind, i64 user);  // kind 0: asks for friendship, 1: ends it. False: no request was sent.
    bool AddBlackList(i64 user, bool add);
    bool FriendSizeIsMax();                               // true: the list is full, and the player was told
    const std::vector<FriendChatUserInfo>& GetFriends();  // friends who are online come first
    const std::vector<FriendChatUserInfo>& GetRecommended();
    const std::vector<MSG_RESP_RECENTCONTACT_TEMP>& GetBlackList();
    const std::map<i64, FriendApplyUserInfo>& GetApplicants();
    const FriendChatUserInfo* GetFriendChatUserInfo(i64 user);  // null: the user isn't a friend
    const MSG_RESP_RECENTCONTACT_TEMP* GetBlackUserInfo(i64 user);
    u8 GetFriendBanner(i64 user);  // the banner of the friend's alliance
    bool IsOnline(i64 user);
    void PlayerFriend(i64 user, E_ChoosePlayerEntrance entrance, bool revived);  // a duel for fun
    void ClearRecommended();
    void RemoveApplicant(i64 user);

    void _setOnline(i64 user, bool online);
    void _clearFriends();
    void Server_RespFriendList(MSG_RESP_FRIENDLIST* page);
    void Server_RecommendFriendList(MSG_RESP_FRIENDLIST* page);
    void Server_RespFriendStatus(MSG_RESP_FRIENDSTATUS* page);
    void Server_RespAddFriendEX(MSG_RESP_ADDFRIENDEX* answer);
    void Server_RespDealAddFriendEXAuth(MSG_RESP_DEALADDFRIENDEXAUTH* answer);
    void Server_RespGetApplyFriendList(MSG_RESP_GETAPPLYFRDLIST* applicants);
    void Server_RespRecentContact(MSG_RESP_RECENTCONTACT* contacts);
    void Server_RespGetBlackList(MSG_RESP_RECENTCONTACT* users);
    void Server_RespAddBlackList(MSG_RESP_ADDBLACKLIST* answer);
    void Server_RespPlayerFriend(MSG_RESP_PLAYERFRIEND* battle);

  private:
    void _removeFriend(i64 user);
};
