/*
 * Holds the player's state in the season tournament: the season's record, the present opponent and
 * a countdown to the next stage of information. Requests go out daily, when the countdown ends and
 * when the player starts a battle or opens a report. The answers update the state first and notify
 * listeners afterwards. Battles and reports share the attack mode of Player_Attack, so only one of
 * them can be started at a time.
 */
#include "Classes/Logic/SeasonTournament/Player_Season.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/RankHandler.h"

static const AtLogin s_clear([] {
    Player_Season* season = Player_Season::m_pThis;
    *season = {};
    // Removed before it is added, so that a second login doesn't leave the listener registered
    // twice.
    NC::RemoveListener(RankingArrived, season);
    NC::AddListener(RankingArrived, season, &Player_Season::TakeRanking);
});
static const EachSecond s_update([](float seconds) { Player_Season::m_pThis->Update(seconds); });
static const EachDay s_refresh([] {
    enum { Tournament = 0, InfinityRealm = 1 };
    RequestPvpSeasonInfo(Tournament);
    RequestPvpSeasonInfo(InfinityRealm);
});

void Player_Season::Update(float seconds) {
    constexpr float Patience = 3;
    if (!m_info.stage) return;
    const float left = m_time - seconds;
    // Asks once when the time passes zero, then again whenever 3 more seconds have gone by without
    // an answer. With steps of 1 second, 0.5 becomes -0.5 and asks; -1.5 and -2.5 wait; -3.5 asks
    // again and starts over from 0.
    if (left < -Patience || (m_time > 0 && m_time < seconds)) RequestPvpSeasonInfo(0);
    m_time = left < -Patience ? 0 : left;
}

std::optional<PvpSession> Player_Season::GetSession(int id) const {
    for (const PvpSession session : m_info.sessions())
        if (session.id == id) return session;
    return {};
}

void Player_Season::SetBet(int division) {
    // Divisions count from 1, so division 3 sets entry 2. Testing for 1 first keeps a negative
    // number from becoming a huge index; numbers out of range are ignored.
    if (division >= 1 && size_t(division) <= m_info.hasBet.size()) m_info.hasBet[size_t(division) - 1] = 1;
}

void Player_Season::SetPrivilege(bool isOwned, bool isTaken) {
    m_info.hasPrivilege = isOwned;
    m_info.isPrivilegeTaken = isTaken;
    NC::Notify(SeasonChanged);
}

// ---- messages of the server

void Player_Season::Server_RespPvpSeasonInfo(const MSG_RESP_PVP_SEASON_INFO* message) {
    m_info = *message;
    m_time = float(message->time);
    NC::Notify(SeasonChanged);
}

void Player_Season::Server_RespPvpApply(const MSG_RESP_PVP_APPLY_UPDATE_LINE_UP* message) {
    constexpr u8 Accepted = 0, Full = 2;
    constexpr std::array<u8, 6> Ignored{3, 4, 5, 7, 8, 100};
    constexpr int FullText = 174038;
    // Byte offsets: the first two into the stored record, the others into the message. The lengths
    // are the message's own Team and Sessions, so these numbers must follow the layout of both
    // records.
    constexpr size_t OwnTeam = 80, OwnSessions = 152, Team = 16, Sessions = 96;
    if (std::ranges::count(Ignored, message->result)) return;
    m_info.enrolled = message->enrolled;
    m_info.isAutomatic = message->isAutomatic;
    if (message->result == Accepted) {
        // Compared before the copying below, after which nothing would differ. An answer that
        // changes only the automatic enrolment thus doesn't count as newly saved.
        const bool isNew = m_info.session != message->session ||
                           std::memcmp(m_info.bytes + OwnTeam, message->bytes + Team, message->Team) != 0;
        m_info.stage = message->stage;
        m_info.session = message->session;
        m_info.teamSize = message->teamSize;
        m_info.automaticSession = message->automaticSession;
        m_info.sessionCount = message->sessionCount;
        std::memcpy(m_info.bytes + OwnTeam, message->bytes + Team, message->Team);
        std::memcpy(m_info.bytes + OwnSessions, message->bytes + Sessions, message->Sessions);
        Refuse(isNew, Phrase::Saved);
    }
    Refuse(message->result == Full, FullText);
    // A full session leaves stage and team alone, but the two enrolment flags above have been set,
    // so listeners must hear of it.
    if (message->result == Accepted || message->result == Full) NC::Notify(SeasonChanged);
}

void Player_Season::Server_RespPvpPrelimRival(const MSG_RESP_PVP_PRELIM_RIVAL* message) {
    constexpr u8 Nothing = 1, Refused = 2;
    constexpr int NoOther = 174054;
    // Must be worked out before the rival is overwritten. The same opponent again, or no answer of
    // use, gives false.
    const bool isNew = message->result != Nothing && message->user != m_rival.user;
    if (message->result != Nothing) {
        m_rival = *message;
        m_rival.rival.isKnown = true;  // opponents are only hidden in brackets
        m_rival.rival.kind = message->user < 0 ? MsgPVPPlayer::Robot : MsgPVPPlayer::Other;
        m_info.points = message->points;
        m_info.refreshesLeft = message->refreshesLeft;
        m_info.battlesLeft = message->battlesLeft;
    }
    // Sent even when nothing was taken over, so that a listener learns that the answer is in.
    NC::Notify(SeasonRivalCame, isNew);
    Refuse(message->result == Refused, NoOther);
}

// The ranking of the preliminaries also tells the player's own points, whatever screen has asked for it.
void Player_Season::TakeRanking(const MSG_RESP_RANKINFO& page) {
    constexpr u32 Preliminaries = 21;
    // Other rankings arrive through the same event and must leave the points alone.
    if (page.type == Preliminaries) m_info.points = u16(page.totalCount);
}

// ---- battles

static bool prepare() {
    Player_Attack* attack = my<Player_Attack>();
    // Any pending mode refuses, before the battle type or the preparation is touched. Callers set
    // the mode themselves once their request is sent.
    if (attack->GetAttackMode()) return false;
    attack->_prepareAttack(GetDungePlayer());
    g_BattleType = Battle_Season;
    return true;
}

void Player_Season::AttackPvp(MSG_REQUEST_PVP_APPLY_UPDATE_LINE_UP& lineUp) {
    if (!prepare()) return;
    // Changes the caller's own object, whatever operation it held before.
    lineUp.operation = PvpApply_Battle;
    RequestPvpApply(&lineUp);
    my<Player_Attack>()->SetAttackMode(Pending_Season);
}

void Player_Season::DoRequestPvpBattleReport(int report) {
    // A report takes the same lock as a battle, so neither can be requested while the other is
    // pending.
    if (!prepare()) return;
    RequestPvpBattleReport(report);
    my<Player_Attack>()->SetAttackMode(Pending_Season);
}
