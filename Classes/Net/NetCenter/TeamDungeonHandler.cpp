/*
 * Sends the requests of a team dungeon's room and routes the answers by message number. A request
 * that brings a line-up reads the enabled team from CHeroTeamMgr at the moment of sending, so
 * callers don't pass one. Answers about the room go to TeamDungeonFrame, while the messages that
 * describe the battle go to DungePlayer. The answer to an accepted invitation is handled here
 * instead, with Player_Invitations and a message on the screen.
 */
#include "Classes/Net/NetCenter/TeamDungeonHandler.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Friends/Player_Invitations.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"

// ---- requests

namespace {

// Skips empty slots but keeps the index as the position, so gaps in the formation survive: a team
// of {12, 0, 7} gives hero 12 at 0 and hero 7 at 2. Without an enabled team the list is empty, and
// the request still goes out with no fighters.
std::vector<RoomFighter> team() {
    CHeroTeamMgr* teams = CHeroTeamMgr::m_pThis;
    std::vector<RoomFighter> fighters;
    if (const CHeroTeamMgr::Team* team = teams->GetTeamDungeonTeam(teams->GetEnableTeamDungeonId()))
        for (size_t i = 0; i < team->size(); ++i)
            if ((*team)[i] > 0) fighters.push_back({.hero = (*team)[i], .position = u8(i)});
    return fighters;
}

}  // namespace

void RequestCreateRoom(int dungeon, bool again) {
    // Braces refuse an int for a u16, hence the cast; a number above 65535 would wrap.
    MSG_REQUEST_CREATEROOM request{.dungeon = u16(dungeon), .again = again};
    request.team(team());
    send(request);
}
void RequestJoinRoom(int dungeon) {
    MSG_REQUEST_JOINROOM request{.dungeon = u16(dungeon)};
    request.team(team());
    send(request);
}
void RequestTeamDungeonAgreeInvite(int room, int dungeon) {
    MSG_REQUEST_TEAMDUNGEONAGREEINVITE request{.room = room, .dungeon = u16(dungeon)};
    request.team(team());
    send(request);
}
void RequestCancelJoinRoom() { send<2602, 16>(unanswered); }
void RequesetRoomPlayerLineup(i64 user) { send(MSG_REQUEST_ROOMPLAYERLINEUP{.user = user}); }
void RequestTeamDungeonChangePos(int position) { send(MSG_REQUEST_TEAMDUNGEONCHANGEPOS{.position = u8(position)}); }
void RequestTeamDungeonExitRoom() { send<2610, 16>(); }
void RequestRoomKickPlayer(i64 user) { send(MSG_REQUEST_ROOMKICKPLAYER{.user = user}); }
void RequestTeamDungeonRoomReady() { send<2621, 16>(); }
void RequestTeamDungeonInfo() { send<2636, 16>(unanswered); }

// ---- the room

RESP_TO(2601, RespJoinRoom, TeamDungeonFrame, Server_RespJoinRoom);
RESP_TO(2603, RespEnterRoom, TeamDungeonFrame, Server_RespEnterRoom);
RESP_TO(2605, RespRoomPlayerLineup, TeamDungeonFrame, Server_RespRoomPlayerLineup);
RESP_TO(2607, RespRoomChangeLineup, TeamDungeonFrame, Server_RespRoomChangeLineup);
RESP_TO(2609, RespTeamDungeonChangePos, TeamDungeonFrame, Server_RespTeamDungeonChangePos);
RESP_TO(2611, RespTeamExitRoom, TeamDungeonFrame, Server_RespTeamExitRoom);
RESP_TO(2613, RespCreateRoom, TeamDungeonFrame, Server_RespCreateRoom);
RESP_TO(2622, RespTeamDungeonRoomReady, TeamDungeonFrame, Server_RespTeamDungeonRoomReady);
HANDLER(2615, RespTeamDungeonInvitePlayer) {}  // only says that the invitation is on its way
HANDLER(2620, RespRoomKickPlayer) { TeamDungeonFrame::m_pThis->Server_RespRoomKickPlayer(); }
HANDLER(2623, RespTeamDungeonStart) { TeamDungeonFrame::m_pThis->Server_RespTeamDungeonStart(); }

HANDLER(2618, RespTeamDungeonAgreeInvite, MSG_RESP_ROOM_AGREE_INVITE) {
    // A result of 0 means success and is the one case in which this handler takes the invitation
    // off the list.
    if (!m->result) return my<Player_Invitations>()->RemoveRoomInvitationById(m->invitation);
    constexpr std::array Known{2, 3, 5, 6};
    // Known has to list the same codes as the ToastFor table below, because a code missing here
    // never gets to the table. So 4 shows "Error 4", while 5 reaches the toast for
    // Phrase::CantFight.
    if (!std::ranges::count(Known, m->result))
        return MsgInfoFrame::m_pThis->ShowMsg(FormatText("Error %d", {m->result}));
    ToastFor(m->result, {{2, 34308}, {3, 34311}, {5, Phrase::CantFight}, {6, Phrase::ThatWasAll}});
}

// ---- the battle

RESP_TO(2625, RespTeamDungeonInfo, DungePlayer, Server_RespTeamDungeonInfo);
RESP_TO(2626, RespTeamDungeonBuilding, DungePlayer, Server_RespTeamDungeonBuilding);
RESP_TO(2627, RespTeamDungeonSoldier, DungePlayer, Server_RespDungenSoldier);
RESP_TO(2628, RespTeamDungeonHero, DungePlayer, Server_RespTeamDungeonHero);
RESP_TO(2638, RespTeamDungeonPlayPet, DungePlayer, Server_RespTeamDungeonPlayerPet);
RESP_TO(2639, RespTeamDungeonSoulArms, DungePlayer, Server_RespTeamDungeonSoulArms);
RESP_TO(2644, RespTeamDungeonHeroAddAttr, DungePlayer, Server_RespTeamDungeonHeroAddAttr);
