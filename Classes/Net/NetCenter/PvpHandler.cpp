/*
 * Sends the tournament's requests and hands the answers on: the season, enrolment and rivals go to
 * Player_Season, while groups, line-ups, honours and the quiz go to their frames. Some requests
 * can be answered by either of two messages, so answeredBy names both. A confirmed bet reaches
 * Player_Season as well as the quiz frame.
 */
#include "Classes/Net/NetCenter/PvpHandler.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/Logic/Tools/PlayerName.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/SeasonTournament/PvpHistoryFrame.h"
#include "Classes/UI/SeasonTournament/PvpPrivilegeFrame.h"
#include "Classes/UI/SeasonTournament/PvpQuizFrame.h"
#include "Classes/UI/SeasonTournament/PvpSeasonFrame.h"
#include "Classes/UI/SeasonTournament/PvpTeamViewFrame.h"

std::string MsgPVPPlayer::Name() const {
    constexpr int Unknown = 174100;
    // An unknown player gets this text whatever the name field holds.
    if (!isKnown) return GetTextInfo(Unknown);
    return PlayerName(TextOf(name), kind == Robot);
}

std::string MSG_PVP_HONOR::Name() const { return PlayerName(TextOf(name), isRobot); }

void RequestPvpSeasonInfo(int kind) {
    sendQuestion(MSG_REQUEST_PVPSEASONINFO{.kind = u8(kind)}, answeredBy<4371, 4240>);
}
void RequestPvpApply(MSG_REQUEST_PVP_APPLY_UPDATE_LINE_UP* request) { send(*request, answeredBy<4374, 4384>); }
void RequestPvpApplyChange(bool on, int session) { sendOperation<4374>(8, on, session); }
void RequestPvpGroupInfo(E_PvpGroupRequest kind, u8 session, u8 division, u8 group, u8 bag) {
    // Designators must follow the record's order, where session comes last, and not the order of
    // the parameters. A bet goes out as Queued, the other kinds as Question.
    send(MSG_REQUEST_PVPGROUPINFO{.kind = kind, .division = division, .group = group, .bag = bag, .session = session},
         answeredBy<4376, 4386>, kind == PvpGroup_Bet ? Way::Queued : Way::Question);
}
void RequestPvpPrelimRival(u8 kind) { send(MSG_REQUEST_PVPPRELIMRIVAL{.kind = kind}); }
void RequestPvpLineUp(MSG_REQUEST_PVP_PLAYER_LINE_UP* request) { sendQuestion(*request); }
void RequestPvpBattleReport(int report) { sendOperation<4381>(5, report); }
// The answer comes back under the same id, 4382.
void RequestPvpSeasonHonorInfo(int season, int session) { sendOperationQuestion<4382>(6, season, session); }
void RequestGainPvpPrivilege() { send<4387, 8>(); }

RESP(4371, PvpSeasonInfo, Player_Season);
RESP(4374, PvpApply, Player_Season);
RESP(4378, PvpPrelimRival, Player_Season);

HANDLER(4376, RespPvpGroupInfo, MSG_RESP_PVP_GROUP_INFO) { PvpSeasonFrame::m_pThis->Reflash(*m); }
HANDLER(4380, RespPvpLineUp, MSG_RESP_PVP_PLAYER_LINE_UP) { PvpTeamViewFrame::m_pThis->Server_RespPvpLineUp(*m); }
HANDLER(4382, RespPvpSeasonHonorInfo, MSG_RESP_PVP_SEASON_HONOR) {
    PvpHistoryFrame::m_pThis->Server_RespPvpSeasonHonorInfo(*m);
}

HANDLER(4386, RespPvpGuessInfo, MSG_RESP_PVP_GUESS_INFO) {
    constexpr int NoRoom = 6;
    // Result 6 has a phrase of its own, and other nonzero results have none, but both unlock the
    // frame and stop. Result 4, for example, only unlocks it; result 0 goes on.
    if (Refuse(m->result == NoRoom, Phrase::MailboxFull) || m->result) return PvpQuizFrame::m_pThis->Unlock();
    // Only a bet is stored; an answer of another kind leaves the stored bets alone. This comes
    // before the refresh, so the frame is redrawn with the bet already known.
    if (m->kind == PvpGroup_Bet) Player_Season::m_pThis->SetBet(m->division);
    PvpQuizFrame::m_pThis->RefreshGroupInfo(*m);
}

HANDLER(4388, RespGainPvpPrivilege) {
    constexpr int NoRoom = 3, NoRoomText = 167016;
    // Result 3 has its own text, other nonzero results end here without one, and 0 goes on to
    // announce the reward and set the privilege.
    if (Refuse(m[4] == NoRoom, NoRoomText) || m[4]) return;
    ShowMsg(Phrase::RewardIsYours);
    Player_Season::m_pThis->SetPrivilege(true, true);
}
