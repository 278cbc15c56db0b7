#pragma once
#include "Classes/Logic/Player/My.h"

union MSG_RESP_CONSORTIAINVITE;
union MSG_RESP_MPVE_INVATION;
union MSG_RESP_ROOM_INVITATION;
union MSG_RESP_TEAM_DEFEND_INVITATION;

struct T_MsgRespConsortiainvite;

// Invitations from other players. Most are valid for three minutes; an inviter who was refused for good is ignored for
// a quarter of an hour.
class Player_Invitations {
  public:
    const std::vector<MSG_RESP_ROOM_INVITATION>& GetRoomInvitations();
    const std::vector<MSG_RESP_TEAM_DEFEND_INVITATION>& GetTeamDefendInvitations();
    const std::vector<MSG_RESP_MPVE_INVATION>& GetMultiPveInvitations();
    const std::map<i64, T_MsgRespConsortiainvite>& GetConsortiaInvitations();  // by inviter
    int GetInvitationNum();
    void RemoveRoomInvitationById(int room);
    void RemoveTeamDefendInvitationById(int room);
    void RemoveMultiPveInvitationById(int room);
    void RemoveConsortiaInvitationByObjUserId(i64 user);
    void SetAnsweredConsortiaInvitation(i64 inviter);  // 0: the player joins without an invitation
    void RemoveAnsweredConsortiaInvitation();          // the player has joined
    void ClearTimeOutInvitationNotifys();
    void InviteTeamDefend(i64 user);
    void InviteTeamDungeon(i64 user, int room);  // room: an E_RoomKind

    void SetRefuseChatList(i64 user);
    bool IsRefused(i64 user);
    void InitRefuseAcceptPersonInvite();
    void SaveRefuseAcceptPersonInvite();

    void Server_RespTeamDungeonInvitetation(MSG_RESP_ROOM_INVITATION* invitation);
    void Server_RespTeamDefendInvitation(MSG_RESP_TEAM_DEFEND_INVITATION* invitation);
    void Server_MultiPve_RespInvation(MSG_RESP_MPVE_INVATION* invitation);
    void Server_RespConsortiaInviteNofity(MSG_RESP_CONSORTIAINVITE* invitation);
};
