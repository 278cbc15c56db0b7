#include "Classes/Net/NetCenter/MultiPveHandler.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Coop/InviteMultiPveFrame.h"
#include "Classes/UI/Coop/MultiBattleFrame.h"
#include "Classes/UI/Coop/MultiPveReportFrame.h"

// ---- requests

static MultiBattleFrame* rooms() { return MultiBattleFrame::m_pThis; }

void MultiPve_RequestJoinBattleRoom(int room, bool fromInvitation) {
    rooms()->SetFromInvitation(fromInvitation);
    send<4100, 34>(put<8, u32>(room), put<12, u16>(rooms()->GetMagic()), list<14, u16, 10>(rooms()->GetLineUp()));
}
void MultiPve_RequestCreateRoom() {
    send<4141, 38>(me(), put<16, u16>(rooms()->GetMagic()), list<18, u16, 10>(rooms()->GetLineUp()));
}
void MultiPve_RequestChangeLine() {
    send<4143, 30>(put<8, u16>(rooms()->GetMagic()), list<10, u16, 10>(rooms()->GetLineUp()));
}
void MultiPve_RequestRoomBattleExit() { send<4104, 16>(me()); }
void MultiPve_RequestRoomBattleReady(int ready) { send<4106, 17>(me(), put<16, u8>(ready), answeredBy<4107, 4111>); }
void MultiPve_RequestPleaseReady() { send<4145, 16>(me(), unanswered); }
void MultiPve_RequestKick(i64 user) { send<4108, 24>(me(), put<16, i64>(user)); }
void MultiPve_RequestInviteFriend(int room, i64 user, const std::string& name, int power, int fromAlliance) {
    send<4121, 65>(me(), put<16, i64>(user), text<24, 32>(name), put<56, u32>(room), put<60, u32>(power),
                   put<64, u8>(fromAlliance));
}
void MultiPve_RequsetRoomRestart() {
    const bool hasLeft = InviteMultiPveFrame::m_pThis->HasPartnerLeft();
    send<4147, 56>(me(), put<16, u32>(rooms()->GetRoomId()), put<20, u16>(rooms()->GetMagic()),
                   list<22, u16, 13>(rooms()->GetLineUp()),
                   put<48, i64>(hasLeft ? 0 : rooms()->GetOtherPlayerInfo().user));
}

void MultiPve_RequestReward() { send<4119, 8>(); }
void MultiPve_RequestBattleStart() { send<4125, 16>(me(), unanswered); }
void MultiPve_RequestBattlePlaceObject(const BattleOperationPlace& place) {
    send<4126, 56>(me(), put<16, u8>(1), put<24, BattleOperationPlace>(place));
}
void MultiPve_RequestQuickChat(int kind, int value) {
    send<4136, 24>(me(), put<16, u8>(kind), put<20, u32>(value), unanswered);  // no battle ends for a lost word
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

HANDLER(4109, MultiPve_RespKick, MSG_RESP_MPVE_LEAVE) { InviteMultiPveFrame::m_pThis->RespFriendExitRoom(m->user); }

HANDLER(4103, MultiPve_RespBattlePlayerExit, MSG_RESP_MPVE_LEAVE) {
    constexpr int HasLeft = 124057, HasLeftBattle = 124046;
    InviteMultiPveFrame* room = InviteMultiPveFrame::m_pThis;
    ShowMsg(room->IsShow() ? HasLeft : HasLeftBattle);
    rooms()->ResetBtnSignalVar();
    room->RespFriendExitRoom(m->user);
    room->SetPartnerLeft(m->isForGood == 1);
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
HANDLER(4128, MultiPve_RespBattleStepNext, MSG_RESP_MPVE_STEP) {
    GetDungePlayer()->SetMultiBattleCurServerFps(m->frame);
}

HANDLER(4129, MultiPve_RespBattleEnd, MSG_RESP_MPVE_BATTLE_END) {
    DungePlayer* dungeon = GetDungePlayer();
    BattleFrame* battle = BattleFrame::m_pThis;
    dungeon->SetMultiPveRoundEndTag(true);
    dungeon->ResetMultiPveRoundData();
    battle->ResumeAllPlace();
    if (m->kind > MSG_RESP_MPVE_BATTLE_END::Lost2) return battle->ShowMultiPvePassClew(m->detail);
    dungeon->SetMultiPveServerEndTag(true);
    battle->SetStatus(BattleStatus_Ended);
    if (m->kind == 0 || m->detail || dungeon->GetMultiPveReceiveResultMsgTag()) return;
    dungeon->SetMultiPveReceiveResultMsgTag(true);
    MultiPveReportFrame::m_pThis->SetWon(false);
}

HANDLER(4137, MultiPve_ResQuickChat, MSG_RESP_MPVE_QUICK_CHAT) {
    if (BattleFrame* battle = BattleFrame::m_pThis.existing())
        battle->UpdateMultiPveChatContent(m->user == i64(myUserId()), m->kind == 0, m->value);
}
