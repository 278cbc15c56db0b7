/*
 * Carries the talk between client and server for a dungeon fought by two players. The requests
 * take their data from the arguments and, where a line-up is needed, from MultiBattleFrame at the
 * moment of sending. Answers about the room go to the frames of the room and the report, while
 * battle data goes to DungePlayer, which also receives the server's frame. Two handlers do more
 * than pass a message on: the one for a partner who leaves and the one for the end of a round,
 * which must tell a won round from the end of the battle.
 */
#include "Classes/Net/NetCenter/MultiPveHandler.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Coop/InviteMultiPveFrame.h"
#include "Classes/UI/Coop/MultiBattleFrame.h"
#include "Classes/UI/Coop/MultiPveReportFrame.h"
#include "battle/SceneBattleProcessor.h"

// ---- requests

static MultiBattleFrame* rooms() { return MultiBattleFrame::m_pThis; }

// The record is taken by value, so a caller fills in only its own fields and the spell and heroes
// are added here to the copy. A Record must therefore have both a magic field and a heroes list.
template <class Record>
static void sendLineUp(Record request) {
    request.magic = u16(rooms()->GetMagic());
    request.heroes(rooms()->GetLineUp());
    send(request);
}

void MultiPve_RequestJoinBattleRoom(int room, bool fromInvitation) {
    // The flag stays on the client, since the request carries only the room, the spell and the
    // heroes. It is set before sending, so it is in place when the answer arrives.
    rooms()->SetFromInvitation(fromInvitation);
    sendLineUp(MSG_REQUEST_MPVE_JOIN{.room = room});
}
void MultiPve_RequestCreateRoom() { sendLineUp(MSG_REQUEST_MPVE_CREATE_ROOM{}); }
void MultiPve_RequestChangeLine() { sendLineUp(MSG_REQUEST_MPVE_CHANGE_LINE{}); }
void MultiPve_RequestRoomBattleExit() { send(Mine<4104, 16>{}); }
void MultiPve_RequestRoomBattleReady(int ready) {
    // Either of two messages settles this request: 4107 with a ready state, or 4111, which starts
    // the battle.
    send(MSG_REQUEST_MPVE_READY{.isReady = u8(ready)}, answeredBy<4107, 4111>);
}
void MultiPve_RequestPleaseReady() { send(Mine<4145, 16>{}, unanswered); }
void MultiPve_RequestKick(i64 user) { send(MSG_REQUEST_MPVE_KICK{.user = user}); }
void MultiPve_RequestInviteFriend(int room, i64 user, const std::string& name, int power, int fromAlliance) {
    MSG_REQUEST_MPVE_INVITE_FRIEND request{
        .user = user, .room = room, .power = power, .fromAlliance = u8(fromAlliance)};
    // The name is set separately because it is a text laid over filler24, bytes 24 to 55 of the
    // record, and not a field that the initializer could name.
    request.name(name);
    send(request);
}
void MultiPve_RequsetRoomRestart() {
    // A partner who has left goes out as id 0, whatever id GetOtherPlayerInfo would give. The
    // handler of 4103 records the leaving through SetPartnerLeft.
    const bool hasLeft = InviteMultiPveFrame::m_pThis->HasPartnerLeft();
    sendLineUp(MSG_REQUEST_MPVE_ROOM_RESTART{.room = rooms()->GetRoomId(),
                                             .partner = hasLeft ? 0 : rooms()->GetOtherPlayerInfo().user});
}

void MultiPve_RequestReward() { send<4119, 8>(); }
void MultiPve_RequestBattleStart() { send(Mine<4125, 16>{}, unanswered); }
void MultiPve_RequestBattlePlaceObject(const BattleOperationPlace& place) {
    MSG_REQUEST_MPVE_PLACE_OBJECT request{};
    // One order goes out with each request, as the list has room for one. The answer, 4127, can
    // hold up to 31.
    request.places(place);
    send(request);
}
void MultiPve_RequestQuickChat(int kind, int value) {
    send(MSG_REQUEST_MPVE_QUICK_CHAT{.kind = u8(kind), .value = value}, unanswered);  // no battle ends for a lost word
}

// ---- the room

RESP_TO(4101, MultiPve_RespRoomBattleJoin, MultiBattleFrame, Server_RespJoinRoom);
RESP_TO(4102, MultiPve_RespRoomBattleOtherJoin, MultiBattleFrame, Server_RespOtherJoinRoom);
RESP_TO(4107, MultiPve_RespRoomBattleReady, InviteMultiPveFrame, RespRoomBattleReady);
RESP_TO(4112, MultiPve_RespRoomBattleStartFailed, MultiBattleFrame, Server_RespRoomBattleStartFailed);
RESP_TO(4122, MultiPve_RespInviteFriend, MultiBattleFrame, Server_RespInviteFreind);
RESP_TO(4139, MultiPve_ResRewardInfo, MultiBattleFrame, Server_RespRewardTimes);
RESP_TO(4142, MultiPve_ResCreateRoom, MultiBattleFrame, Server_RespCreateRoom);
RESP_TO(4144, MultiPve_RespChangeLine, InviteMultiPveFrame, RespChangeLine);
RESP_TO(4148, MultiPve_ResRoomRestart, MultiPveReportFrame, ResRestartRoom);
HANDLER(4105, MultiPve_RespRoomBattleExit) { rooms()->Server_RespTeamExitRoom(); }
HANDLER(4111, MultiPve_RespRoomBattleStart) { rooms()->Server_RespRoomBattleStart(); }
HANDLER(4140, MultiPve_State) {}
HANDLER(4146, MultiPve_RespPleaseReady) { InviteMultiPveFrame::m_pThis->RespPleaseReady(); }

// Shares its record with 4103 but reads only the user: no message is shown and the partner-left
// flag stays as it is.
HANDLER(4109, MultiPve_RespKick, MSG_RESP_MPVE_LEAVE) { InviteMultiPveFrame::m_pThis->RespFriendExitRoom(m->user); }

// A partner can leave in the room, in a battle or in the interlude between, and each case is shown
// differently. The room is updated in all of them.
HANDLER(4103, MultiPve_RespBattlePlayerExit, MSG_RESP_MPVE_LEAVE) {
    constexpr int HasLeft = 124057, HasLeftBattle = 124046;
    InviteMultiPveFrame* room = InviteMultiPveFrame::m_pThis;
    ShowMsg(room->IsShow() ? HasLeft : HasLeftBattle);
    rooms()->ResetBtnSignalVar();
    room->RespFriendExitRoom(m->user);
    // Only the value 1 counts as leaving for good. Any other value clears the flag, so a later
    // restart names the partner again.
    room->SetPartnerLeft(m->isForGood == 1);
    // A visible battle shows the hint at once. During the interlude it is only noted as pending on
    // BattleFrame, and if neither frame is visible, the message above is all the player sees.
    if (BattleFrame::m_pThis.Shown())
        BattleFrame::m_pThis->ShowMultiPveFriendLeaveClew(true);
    else if (InterludeFrame::m_pThis.Shown())
        BattleFrame::m_pThis->SetFriendLeftPending(true);
}

// ---- the battle

RESP_TO(4113, MultiPve_RespPlayerMagic, DungePlayer, Server_MultiBattle_RespPlayerMagic);
RESP_TO(4114, MultiPve_RespBattleHero, DungePlayer, Server_MultiBattle_RespBattleHero);
RESP_TO(4115, MultiPve_RespBattleSoularms, DungePlayer, Server_MultiBattle_RespBattleSoularms);
RESP_TO(4116, MultiPve_RespBattlePet, DungePlayer, Server_MultiBattle_RespBattlePet);
RESP_TO(4117, MultiPve_RespBattleHeroAddAttr, DungePlayer, Server_MultiBattle_RespBattleHeroAddAttr);
RESP_TO(4118, MultiPve_ResRewardList, DungePlayer, Server_MultiPve_RespRewardList);
RESP_TO(4127, MultiPve_RespBattlePlaceObject, DungePlayer, Server_MultiBattle_RespBattlePlaceObject);
RESP_TO(4131, MultiPve_RespBattleInfo, DungePlayer, Server_MultiBattle_RespBattleInfo);
RESP_TO(4133, MultiPve_RespDungeonTowers, DungePlayer, Server_MultiBattle_RespDungeonTowers);
RESP_TO(4134, MultiPve_RespDungeonBases, DungePlayer, Server_MultiBattle_RespDungeonBases);
RESP_TO(4135, MultiPve_RespDungeonHeros, DungePlayer, Server_MultiBattle_RespDungeonHeros);
RESP_TO(4166, MultiPve_RespBattleHeroState, DungePlayer, Server_MultiBattle_RespBattleHeroState);
HANDLER(4132, MultiPve_RespBattleInfoEnd) { GetDungePlayer()->Server_MultiBattle_RespBattleInfoEnd(); }

HANDLER(4120, MultiPve_RespRewad, MSG_RESP_MPVE_REWARD) { MultiPveReportFrame::m_pThis->ShowCard(m->reward); }
// Tells DungePlayer which frame the server has reached. Placements in 4127 name the frame in which
// they are carried out, so both clients can act on them in step.
HANDLER(4128, MultiPve_RespBattleStepNext, MSG_RESP_MPVE_STEP) {
    GetDungePlayer()->SetMultiBattleCurServerFps(m->frame);
}

// Ends a round and, unless the round was won, the whole battle. For example, kind 3 resets the
// round, shows the pass hint with its detail and returns, whereas kind 1 with detail 0 goes on to
// end the battle and marks the report as lost.
HANDLER(4129, MultiPve_RespBattleEnd, MSG_RESP_MPVE_BATTLE_END) {
    DungePlayer* dungeon = GetDungePlayer();
    BattleFrame* battle = BattleFrame::m_pThis;
    dungeon->SetMultiPveRoundEndTag(true);
    dungeon->ResetMultiPveRoundData();
    battle->ResumeAllPlace();
    // Must come before the server-end tag and the Ended status, because after a won round the
    // battle goes on.
    if (m->kind > MSG_RESP_MPVE_BATTLE_END::Lost2) return battle->ShowMultiPvePassClew(m->detail);
    dungeon->SetMultiPveServerEndTag(true);
    // Heroes who still stand would go on until nothing is left of a dungeon that the players have lost.
    if (m->kind && battle->IsShow() && battle->IsRoundsTimeUp()) SceneBattleProcessor::Instance()->EndBattle();
    battle->SetStatus(BattleStatus_Ended);
    // The loss is entered only for kind 1 or 2 with detail 0, and only if no result has been
    // received yet. The tag set below keeps a repeated message from entering it again.
    if (m->kind == 0 || m->detail || dungeon->GetMultiPveReceiveResultMsgTag()) return;
    dungeon->SetMultiPveReceiveResultMsgTag(true);
    MultiPveReportFrame::m_pThis->SetWon(false);
}

HANDLER(4137, MultiPve_ResQuickChat, MSG_RESP_MPVE_QUICK_CHAT) {
    // Without an existing battle frame the chat line is dropped. The sender's id decides whether
    // it appears as the player's own, and kind 0 makes the value a picture.
    if (BattleFrame* battle = BattleFrame::m_pThis.existing())
        battle->UpdateMultiPveChatContent(m->user == i64(myUserId()), m->kind == 0, m->value);
}
