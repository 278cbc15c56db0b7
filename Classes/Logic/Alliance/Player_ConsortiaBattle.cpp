/*
 * Follows the battle season from the server's messages and holds the player's part in it. A time
 * message starts the countdown and decides what is asked next: the current record in phase 1, last
 * season's record and ranks in phase 0. Update runs the countdown, drops the record at zero, and
 * forgets the season once the random floor is reached. The MyRequest methods set a flag that the
 * answer clears, so a request isn't sent twice; Resume clears the flags by itself. Changes go to
 * the screens as NC events.
 */
#include "Classes/Logic/Alliance/Player_ConsortiaBattle.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_ConsortiaBoss.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/BattleLosses.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Game/Screens.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Tools/Saturate.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Alliance/ConsortiaBattleReportFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/FrameManager.h"

constexpr u16 Rally = 50;  // the item that brings all challenges back

// Assigning a fresh object also clears the request flags and m_awaitsResult, so nothing left from
// before blocks a request or lets an old result count.
static const AtLogin s_clear([] { *Player_ConsortiaBattle::m_pThis = {}; });
static const AtResume s_resume([] { Player_ConsortiaBattle::m_pThis->Resume(); });
static const EachSecond s_update([](float seconds) { Player_ConsortiaBattle::m_pThis->Update(seconds); });
static const OnConsortiaNews s_out({News_Out}, [](const auto&) { Player_ConsortiaBattle::m_pThis->LeaveAlliance(); });

static const MSG_RESP_CONSORTIAMYSELF* alliance() {
    const auto* own = GetMainPlayer()->GetConsortiaMySelf();
    return own && own->IsIn() ? own : nullptr;
}

// ---- the season

bool Player_ConsortiaBattle::IsConsortiaBattleInit() const { return m_time.user && m_time.user == GetUserId(); }
// For callers the phase ends as soon as the countdown reaches 0, though m_time holds the old phase
// until the floor is reached.
bool Player_ConsortiaBattle::_isPhase(int phase) const {
    return IsConsortiaBattleInit() && m_time.phase == phase && m_countdown > 0;
}
bool Player_ConsortiaBattle::IsHaveCBQualification() const {
    return m_info.user && m_info.user == GetUserId() && !m_info.status;
}

// Below zero the countdown runs on for a random while, so that not all players ask for the next phase at once.
void Player_ConsortiaBattle::Update(float seconds) {
    if (!IsConsortiaBattleInit()) return;
    // With a floor of -8, 0.5 left and a step of 1, the countdown becomes -0.5: the record goes
    // now, the season only at -8.
    m_countdown = std::max(m_countdown - seconds, m_floor);
    if (m_countdown > 0) return;
    const bool isOver = m_countdown <= m_floor, hadInfo = std::exchange(m_info, {}).user;
    if (isOver) {
        m_time = {};
        _forgetLastSeason();
    }
    if (isOver || hadInfo) NC::Notify(ConsortiaBattleChanged);
}

void Player_ConsortiaBattle::_forgetLastSeason() {
    m_last = {};
    m_lastRanks.clear();
}

// The next alliance has other opponents. An attack that has begun still ends with its result.
void Player_ConsortiaBattle::LeaveAlliance() {
    m_time = {};
    m_info = {};
    m_reports = {};
    m_newReports = 0;
    _forgetLastSeason();
    for (const char* screen : {"ConsortiaBattleMainFrame", "ConsortiaBattleMemberNewFrame", "ConsortiaBattleFrame",
                               "ConsortiaBattleMemberFrame"})
        FrameManager::m_pThis->PopFrame(Screens::Existing(screen), false, true);
    NC::Notify(ConsortiaBattleChanged);
}

// Messages from the time of the silent connection may be lost. Asking for the season's time brings all the rest.
void Player_ConsortiaBattle::Resume() {
    // Read before the flags are cleared, since a pending time request is a reason to ask again.
    // With m_asksTime still set, MyRequestConsortiaBattleTime would send nothing.
    const bool isWanted = IsConsortiaBattleInit() || m_asksTime;
    m_asksTime = m_asksInfo = m_asksReports = false;
    if (isWanted) MyRequestConsortiaBattleTime();
}

// At -5.2 the whole part is 5, and 1 + 5 % 4 gives two dots; after four dots it starts again with
// one.
std::string Player_ConsortiaBattle::GetWaitingDots() const {
    return std::string("Loading").append(1 + size_t(-m_countdown) % 4, '.');
}

void Player_ConsortiaBattle::MyRequestConsortiaBattleTime() {
    if (std::exchange(m_asksTime, true)) return;
    m_floor = -6 - 5 * float(rand()) / (float(RAND_MAX) + 1);
    RequestConsortiaBattleTime();
}

void Player_ConsortiaBattle::MyRequestConsortiaBattleInfo() {
    if (!std::exchange(m_asksInfo, true)) RequestConsortiaBattleInfo();
}

void Player_ConsortiaBattle::MyRequestConsortiaBattleReport() {
    if (m_countdown <= 0 || std::exchange(m_asksReports, true)) return;
    // Parts left from an unfinished answer must not mix with the new list.
    m_arriving = {};
    RequestConsortiaBattleReport();
}

void Player_ConsortiaBattle::Server_RespConsortiaBattleTime(const MSG_RESP_CONSORTIA_BATTLE_TIME* message) {
    m_asksTime = false;
    m_time = *message;
    m_countdown = float(m_time.seconds);
    if (IsConsortiaBattleStart()) MyRequestConsortiaBattleInfo();
    if (IsConsortiaBattleNotStart()) {
        // Old ranks have to go before the new ones come, because
        // Server_RespConsortiaBattleRankInactive skips a page that is already stored.
        _forgetLastSeason();
        if (alliance()) {
            RequestConsortiaBattleInfoInactive();
            RequestConsortiaBattleRankInactive(u32(alliance()->consortiaId), OwnPage);
        }
    }
    NC::Notify(ConsortiaBattleChanged);
}

void Player_ConsortiaBattle::Server_RespConsortiaBattleInfo(const MSG_RESP_CONSORTIA_BATTLE_INFO* message) {
    constexpr u8 NotNow = 2;
    m_asksInfo = false;
    m_info = {};
    if (message->status) {
        m_info.user = message->user;
        m_info.status = message->status;
    } else {
        m_info = *message;
    }
    NC::Notify(ConsortiaBattleChanged);
    if (message->status == NotNow) _handleCBError(NotNow);
}

void Player_ConsortiaBattle::Server_RespConsortiaBattleInfoInactive(
    const MSG_RESP_CONSORTIA_BATTLE_INFO_INACTIVE* message) {
    m_last = {};
    if (message->status) {
        m_last.user = message->user;
        m_last.status = message->status;
    } else {
        m_last = *message;
    }
    NC::Notify(ConsortiaBattleChanged);
}

void Player_ConsortiaBattle::_handleCBError(int error) {
    constexpr int Closed = 2;
    ToastFor(
        error,
        {{1, 34601}, {2, 34245}, {3, 34602}, {4, 44023}, {5, 44023}, {6, 44009}, {7, 44009}, {8, 34310}, {9, 44013}});
    // Raises the used count to its maximum, so GetChallengesLeft returns 0 whatever was counted
    // here before.
    if (error == 8) m_info.used = u8(StaticDB::GetConsortiaBattleNumberMax());
    if (error != Closed) return;
    for (const char* screen :
         {"BattleEntraceFrame", "ConsortiaBattleMemberNewFrame", "ConsortiaBattleMemberFrame", "ConsortiaBattleFrame"})
        if (BaseFrame* frame = Screens::Existing(screen); frame && frame->IsShow()) frame->Close(false);
}

// ---- what the player has done in the battle

int Player_ConsortiaBattle::GetChallengesLeft() const {
    return std::max(StaticDB::GetConsortiaBattleNumberMax() - m_info.used, 0);
}

bool Player_ConsortiaBattle::IsBeaten(i64 user) const {
    return std::ranges::any_of(AllOf(m_info.beaten()), [=](i64 beaten) { return beaten == user; });
}

bool Player_ConsortiaBattle::CanRecover() const {
    return IsConsortiaBattleValid() && m_info.used && CItemMgr::m_pThis->CanUseItem(Rally);
}

void Player_ConsortiaBattle::Recover() {
    if (!CanRecover()) return;
    FunctionHelp::WantToDo(Help_Item, std::vector<int>{-1, Rally, 1}, nullptr);
    // Counted as recovered at once, without waiting for an answer, so CanRecover is false until
    // another challenge is used.
    m_info.used = 0;
    NC::Notify(ConsortiaBattleChanged);
}

u32 Player_ConsortiaBattle::GetOwnAlliance() const { return alliance() ? u32(alliance()->consortiaId) : 0; }

// Between phases the list built last is returned unchanged. The reference is to m_alliances, so a
// later call can replace what the caller sees.
const std::vector<ConsortiaBattleOpponentConsortia>& Player_ConsortiaBattle::GetAlliances() {
    const bool runs = IsConsortiaBattleStart();
    if (!runs && !IsConsortiaBattleNotStart()) return m_alliances;
    std::vector<ConsortiaBattleOpponentConsortia> all = AllOf(runs ? m_info.opponents() : m_last.opponents());
    std::erase_if(all, [](const auto& one) { return !one.id; });
    if (all.empty() || !alliance()) return m_alliances = all;
    ConsortiaBattleOpponentConsortia own{};
    own.id = u32(alliance()->consortiaId);
    own.score = u32(runs ? m_info.alliancePoints : m_last.alliancePoints);
    own.power = u32(alliance()->power);
    own.banner = u8(alliance()->bannerId);
    // copy writes no terminator; the last byte stays zero from own{}.
    alliance()->name().copy(own.name.data(), own.name.size() - 1);
    all.push_back(own);
    // Higher power decides equal scores, and the higher id equal power: 300 points with power 80
    // stand before 300 with power 50.
    std::ranges::sort(all, std::greater(),
                      [](const auto& one) { return std::tuple(u32(one.score), u32(one.power), u32(one.id)); });
    return m_alliances = all;
}

// ---- rankings of members

void Player_ConsortiaBattle::Server_RespConsortiaBattleRank(const MSG_RESP_CONSORTIA_BATTLE_RANK* message) {
    if (message->result) _handleCBError(message->result);
    NC::Notify(ConsortiaBattleRankCame, message);
}

void Player_ConsortiaBattle::Server_RespConsortiaBattleRankInactive(const MSG_RESP_CONSORTIA_BATTLE_RANK* message) {
    if (message->result == 1) _forgetLastSeason();
    if (!message->result && !GetLastSeasonRankInfo(message->alliance, message->page)) m_lastRanks.push_back(*message);
    NC::Notify(ConsortiaBattleRankCame, message);
}

// The pointer leads into m_lastRanks; storing another page or clearing the ranks can make it
// invalid.
const MSG_RESP_CONSORTIA_BATTLE_RANK* Player_ConsortiaBattle::GetLastSeasonRankInfo(u32 alliance, int page) const {
    const auto found = std::ranges::find_if(
        m_lastRanks, [=](const auto& one) { return one.alliance == alliance && one.page == page; });
    return found == m_lastRanks.end() ? nullptr : &*found;
}

// Prefers the page with the player's own row. If no stored page has it, the first stored page of
// the alliance is returned, and null if there is none.
const MSG_RESP_CONSORTIA_BATTLE_RANK* Player_ConsortiaBattle::GetSelfLastSeasonRankInfo() const {
    const MSG_RESP_CONSORTIA_BATTLE_RANK* first = nullptr;
    for (const auto& page : m_lastRanks) {
        if (!alliance() || page.alliance != u32(alliance()->consortiaId)) continue;
        if (!first) first = &page;
        for (const ConsortiaBattleRank row : page.rows())
            if (row.user == GetUserId()) return &page;
    }
    return first;
}

// ---- attacks

void Player_ConsortiaBattle::Server_RespConsortiaBattleMember(const MSG_RESP_CONSORTIA_BATTLE_MEMBER* message) {
    if (message->result) _handleCBError(message->result);
    NC::Notify(ConsortiaBattleMembersCame, message);
}

void Player_ConsortiaBattle::Server_RespConsortiaBattle(const MSG_RESP_CONSORTIA_BATTLE* message) {
    constexpr float FadeOut = 0.3f;
    constexpr int Errors[] = {0, 1, 2, 3, 6, 7, 8, 9};
    my<Player_Attack>()->SetAttackMode(Pending_None);
    if (message->result) {
        InterludeFrame::m_pThis->PlayEnd(FadeOut);
        // The answer's codes differ from those of _handleCBError: 6 becomes 8, which also uses up
        // the challenges, and 8 or more becomes 4.
        _handleCBError(message->result < std::size(Errors) ? Errors[message->result] : 4);
        return NC::Notify(ConsortiaBattleChanged);
    }
    ForgetBattleLosses();
    FaceOpponent()->SetUserId(message->user);
    // The result handler takes the opponent's id from here when it adds a win to the beaten
    // players.
    m_battle = *message;
    m_awaitsResult = true;
}

void Player_ConsortiaBattle::Server_RespConsortiaBattleResult(const MSG_RESP_CONSORTIA_BATTLE_RESULT* message) {
    constexpr size_t Beaten = 32, Room = 10;
    // A repeated result stops here, so points and challenges aren't counted twice.
    if (!std::exchange(m_awaitsResult, false)) return;
    my<Player_Attack>()->SetAttackMode(Pending_None);
    // Widening comes before the addition, so the sum can pass the 32-bit range and Saturate still
    // gets its true value.
    if (message->counts) m_info.ownPoints = Saturate(i64{m_info.ownPoints} + message->points);
    if (message->stars) {
        m_info.used = u8(std::min<int>(m_info.used + 1, StaticDB::GetConsortiaBattleNumberMax()));
        const i64 user = m_battle.user;
        // The ids stand from byte 32, eight bytes each: with two stored, the third goes to 32 + 2
        // * 8 = 48. The tenth fills the last slot, and later ones aren't noted.
        if (m_info.beatenCount < Room)
            std::memcpy(m_info.bytes + Beaten + sizeof user * m_info.beatenCount++, &user, sizeof user);
    }
    SettleBattleLosses(message->stars);
    NC::Notify(ConsortiaBattleChanged);
    ConsortiaBattleReportFrame::m_pThis->ShowConsortiaBattleResult(*message);
}

// ---- attacks on the player

void Player_ConsortiaBattle::Server_RespConsortiaBattleReport(const MSG_RESP_CONSORTIA_BATTLE_REPORT* message) {
    // The list can come in several messages. They gather in m_arriving, and m_reports keeps the
    // old list until the last one.
    constexpr int Most = 10;
    for (const ConsortiaBattleReport report : message->reports()) {
        m_newReports += !report.isSeen;
        m_arriving.list.push_back(report);
    }
    // Seven unread and five more unseen make 12, which is cut to 10.
    m_newReports = IsConsortiaBattleValid() ? std::min(m_newReports, Most) : 0;
    if (!message->isLast) return;
    m_asksReports = false;
    m_arriving.held = message->held;
    m_arriving.lost = message->lost;
    // Must be worked out before m_reports is replaced, as it compares the old totals with the new.
    const bool hasNews =
        m_arriving.held != m_reports.held || m_arriving.lost != m_reports.lost ||
        std::ranges::any_of(m_arriving.list, [](const ConsortiaBattleReport& report) { return !report.isSeen; });
    m_reports = std::exchange(m_arriving, {});
    if (hasNews) NC::Notify(ConsortiaBattleReportsCame);  // else readers would be thrown back to the top
}

const Player_ConsortiaBattle::Reports& Player_ConsortiaBattle::WatchConsortiaBattleReport() {
    m_newReports = 0;
    return m_reports;
}
