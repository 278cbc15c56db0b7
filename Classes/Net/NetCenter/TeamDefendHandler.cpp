/*
 * Carries the team defence between the client and TeamDefendFrame: entering and arranging a room,
 * the records that describe the battle, and the upgrades of buildings. Requests that bring a base
 * along cut it out of the member's full record with partOf(). Nearly all answers go to the frame
 * unchanged; those about building levels are unpacked here and set the level or the remaining
 * seconds.
 */
#include "Classes/Net/NetCenter/TeamDefendHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"

// Copies bytes 60 to 751 of the member's record. This relies on the layout of TeamPlayer: if its
// fields move, TeamBaseAt and the size of TeamBase must follow.
static TeamBase partOf(const TeamPlayer& base) {
    TeamBase part;
    std::copy_n(base.bytes + TeamBaseAt, part.size(), part.begin());
    return part;
}

void RequestTeamDefendCreateRoom(int stage, const TeamPlayer& base, bool again) {
    // The base is the last field of the record: it starts at 52, and 52 + 692 = 744.
    send(MSG_REQUEST_TEAMDEFENDCREATEROOM{.isAgain = again, .stage = u16(stage), .base = partOf(base)});
}
void RequestTeamDefendJoinRoom(int stage, const TeamPlayer& base) {
    send(MSG_REQUEST_TEAMDEFENDJOINROOM{.stage = u16(stage), .base = partOf(base)});
}
void RequestTeamDefendAgreeInvitePlayer(int room, int stage, const TeamPlayer& base) {
    // Unlike a plain join, this names the room, as the invitation leads to a particular one.
    send(MSG_REQUEST_TEAMDEFENDAGREEINVITEPLAYER{.room = room, .stage = u16(stage), .base = partOf(base)});
}
void RequestTeamDefendChangeBuilding(const TeamPlayer& base) {
    // Neither room nor stage is sent, just the new base.
    send(MSG_REQUEST_TEAMDEFENDCHANGEBUILDING{.base = partOf(base)});
}
void RequestTeamDefendCancelJoinRoom() { send<2702, 16>(unanswered); }
void RequestTeamDefendExitRoom() { send<2711, 16>(); }
void RequestTeamDefendChangePosition(int area) { send(MSG_REQUEST_TEAMDEFENDCHANGEPOSITION{.area = u8(area)}); }
// One byte holds the turn, so a negative number would wrap: -1 is sent as 255.
void RequestTeamDefendChangeRatate(int quarters) { send(MSG_REQUEST_TEAMDEFENDCHANGERATATE{.quarters = u8(quarters)}); }
// Sent as unanswered, which fits the empty handler of 2716.
void RequestTeamDefendInvitePlayer(u32 power) { send(MSG_REQUEST_TEAMDEFENDINVITEPLAYER{.power = power}, unanswered); }
void RequestTeamDefendKickPlayer(i64 user) { send(MSG_REQUEST_TEAMDEFENDKICKPLAYER{.user = user}); }
void RequestTeamDefendRoomReady() { send<2722, 16>(); }
void RequestTeamDefendBuildingLevelUp(int baseId, int paid) {
    send(MSG_REQUEST_TEAMDEFENDBUILDINGLEVELUP{.baseId = u8(baseId), .paid = u8(paid)});
}
void RequestTeamDefendBuildingLevelUpSpeedUp() { send<2736, 8>(); }

// ---- the room

RESP_TO(2701, RespTeamDefendJoinRoom, TeamDefendFrame, Server_RespTeamDefendJoinRoom);
// This record and 2714, for a room just created, share one layout but go to different methods of
// the frame.
RESP_TO(2703, RespTeamDefendEnterRoom, TeamDefendFrame, Server_RespTeamDefendEnterRoom);
RESP_TO(2704, RespTeamDefendOtherPlayer, TeamDefendFrame, Server_RespTeamDefendOtherPlayer);
RESP_TO(2706, RespTeamDefendChangeBuilding, TeamDefendFrame, Server_RespTeamDefendChangeBuilding);
// An area and a turn arrive in the same layout, with one `value`. The number of the record alone
// tells them apart, so each has a method of its own.
RESP_TO(2708, RespTeamDefendChangePosition, TeamDefendFrame, Server_RespTeamDefendChangePosition);
RESP_TO(2710, RespTeamDefendChangeRatate, TeamDefendFrame, Server_RespTeamDefendChangeRatate);
RESP_TO(2712, RespTeamDefendExitRoom, TeamDefendFrame, Server_RespTeamDefendExitRoom);
RESP_TO(2714, RespTeamDefendCreateRoom, TeamDefendFrame, Server_RespTeamDefendCreateRoom);
HANDLER(2716, RespTeamDefendInvitePlayer) {}  // only says that the invitation is on its way
RESP_TO(2719, RespTeamDefendAgreeInvitePlayer, TeamDefendFrame, Server_RespTeamDefendAgreeInvitePlayer);
RESP_TO(2721, RespTeamDefendKickPlayer, TeamDefendFrame, Server_RespTeamDefendKickPlayer);
RESP_TO(2723, RespTeamDefendRoomReady, TeamDefendFrame, Server_RespTeamDefendRoomReady);

// ---- the battle

HANDLER(2724, RespTeamDefendStart) { TeamDefendFrame::m_pThis->Server_RespTeamDefendStart(); }
RESP_TO(2725, RespTeamDefendBattle, TeamDefendFrame, Server_RespTeamDefendBattle);
RESP_TO(2726, RespTeamDefendBattlePlayer, TeamDefendFrame, Server_RespTeamDefendBattlePlayer);
// Soldiers and heroes arrive in separate records, each with its own list of waves and a frame for
// every wave.
RESP_TO(2727, RespTeamDefendBattleSoldier, TeamDefendFrame, Server_RespTeamDefendBattleSoldier);
RESP_TO(2728, RespTeamDefendBattleHero, TeamDefendFrame, Server_RespTeamDefendBattleHero);
RESP_TO(2747, RespTeamDefendBattlePlayerPos, TeamDefendFrame, Server_RespTeamDefendBattlePlayerPos);

// ---- buildings

HANDLER(2735, RespTeamDefendBuildingLevelUp, MSG_RESP_TEAM_DEFEND_LEVELUP) {
    // Result 0 means the upgrade has begun, and the building gets its remaining seconds. With
    // other results nothing changes.
    if (!m->result) TeamDefendFrame::m_pThis->SetTeamDefendLevelUp(m->building, m->seconds);
}
// Ends an upgrade, whether it was sped up or ran its time: the new level is set, then the
// remaining seconds that 2735 gave are put back to 0.
static void improved(u8 building, u8 level) {
    TeamDefendFrame::m_pThis->SetTeamDefendLevel(building, level);
    TeamDefendFrame::m_pThis->SetTeamDefendLevelUp(building, 0);
}
HANDLER(2737, RespTeamDefendBuildingLevelUpSpeedUp, MSG_RESP_TEAM_DEFEND_LEVELUP_SPEEDUP) {
    // A refused speed-up leaves the level and the running time as they are.
    if (!m->result) improved(m->building, m->level);
}
HANDLER(2738, RespTeamDefendBuildingLevelUpComplete, MSG_RESP_TEAM_DEFEND_LEVELUP_COMPLETE) {
    // This record has no result field, so it is applied without a check.
    improved(m->building, m->level);
}
