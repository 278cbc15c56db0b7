// Fights for a fort that the player watches one after the other, and the war's results.
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/BattleWatchPlayer.h"
#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Forts/TerritoryBattleWatchFrame.h"
#include "Classes/UI/Forts/TerritoryRankNewFrame.h"
#include "Classes/UI/Forts/TerritoryResultFrame.h"

// Plays the fights for one fort in order while later ones are still being fetched.
// RespTerritoryWatch appends new videos to a queue, WatchTerritoryBattle shows its front, and
// FinishTerritoryBattle removes it and asks for more. Each request names the newest known video,
// so the server can go on from there. When the queue runs dry the screen waits, and the next
// answer either starts a fight or ends the watch. The result of the war clears all this and shows
// the final screen.
static TerritoryBattleWatchFrame* screen() { return TerritoryBattleWatchFrame::m_pThis.Shown(); }
static bool isWatching() { return GameLogic::m_pThis->GetState() == State_TerritoryWatch; }
static u16 idOf(const TerritoryBattleVideoEx& video) { return video.id; }

void ConsortiaTerritoryMgr::_resetWatch() {
    // Also clears isAsking, so a late answer is ignored unless a new request has been made.
    m_watch = {};
    m_skins.clear();
}

const TerritoryBattleVideoEx& ConsortiaTerritoryMgr::GetTyCurBattleVideo() const {
    return m_watch.videos.empty() ? m_watch.last : m_watch.videos.front();
}

void ConsortiaTerritoryMgr::_askForVideo(u16 after) {
    // The round is checked first: otherwise isAsking would be set with no request sent, and would
    // block all later ones.
    if (!_isRunning() || std::exchange(m_watch.isAsking, true)) return;
    RequestTerritoryWatch(u8(m_watch.fort), after);
}

// Repeats requests, because their answers may be lost, like the news that a line-up has arrived.
void ConsortiaTerritoryMgr::Resume() {
    if (m_world == World_OnMap || m_world == World_Away)
        for (int lineup = 0; lineup < TerritoryLineups; ++lineup) _askAgain(lineup);
    // The flag must be cleared first, or _askForVideo would take the lost request for an open one
    // and send nothing.
    if (std::exchange(m_watch.isAsking, false))
        _askForVideo(idOf(m_watch.videos.empty() ? m_watch.last : m_watch.videos.back()));
}

void ConsortiaTerritoryMgr::MyRequestTerritoryWatch(u8 fort) {
    _resetWatch();
    m_watch.fort = fort;
    // Fort 0 only ends the present watch. For others, 0 as the video id means that none is known
    // yet.
    if (fort) _askForVideo(0);
}

void ConsortiaTerritoryMgr::RespTerritoryWatch(const MSG_RESP_TERRITORY_WATCHEX* message) {
    constexpr float Pause = 10;
    constexpr int NoFight = 959705;
    // An answer that no more fights come may name no fort.
    if (!m_watch.isAsking || (message->fort && message->fort != m_watch.fort)) return;
    // Done before the checks below, so an answer that is otherwise ignored still permits the next
    // request. Earlier parts of an answer leave the flag set.
    if (message->isFinal == 1) m_watch.isAsking = false;
    if ((m_world != World_OnMap && m_world != World_Away) || m_watch.status == Watch_Over) return;
    // The news isn't lost: FinishTerritoryBattle asks again, and once the queue is empty the same
    // answer ends the watch.
    if (message->hasEnded && !m_watch.videos.empty()) return;  // the player watches the remaining fights first
    if (message->hasEnded) {
        m_watch.untilCheck = 0;
        m_watch.status = Watch_Over;
        if (screen() && screen()->GetStatus() == TerritoryBattle_WaitNext)
            screen()->ChangeStatus(TerritoryBattle_End);
        else
            Refuse(!isWatching(), NoFight);
        return;
    }
    const TerritoryBattleVideoEx& video = message->video;
    // The status stays Watch_None until a fight has come, so these are set anew by each answer
    // before that.
    if (m_watch.status == Watch_None) {
        m_watch.attacker = video.attacker;
        m_watch.defender = video.defender;
        m_watch.untilCheck = Pause;
    }
    const u16 newest = m_watch.videos.empty() ? idOf(m_watch.last) : idOf(m_watch.videos.back());
    // Drops repeats and keeps the ids rising: after video 7, another 7 is ignored and 8 is
    // appended.
    if (message->count && video.id > newest) m_watch.videos.push_back(video);
    if (m_watch.videos.empty()) {
        // Without a winner more fights may follow, so the watch goes on waiting.
        if (m_watch.winner == -1) return;
        m_watch.untilCheck = 0;
        m_watch.status = Watch_Over;
        if (screen() && screen()->GetStatus() == TerritoryBattle_WaitNext) screen()->ChangeStatus(TerritoryBattle_End);
        return;
    }
    // During a running fight the new video only joins the queue; FinishTerritoryBattle will find
    // it there.
    if (!isWatching() || (screen() && screen()->GetStatus() == TerritoryBattle_WaitNext)) WatchTerritoryBattle();
    m_watch.status = Watch_Playing;
}

void ConsortiaTerritoryMgr::RespTerritoryHeroAddAttr(const MSG_RESP_TERRITORY_WATCH_HEROADDATTR* message) {
    // The first skins for a video stay. They must arrive before its fight starts, because
    // WatchTerritoryBattle looks them up only then.
    m_skins.try_emplace(message->skins.video, message->skins);
}

// After a late start the present fight is shown, not the one before it.
void ConsortiaTerritoryMgr::WatchTerritoryBattle() {
    if (m_world == World_OnMap) m_world = World_Away;
    // No attackers in last means that no fight has been finished yet. With videos 4 and 5 queued,
    // 4 becomes last and 5 is shown.
    if (!m_watch.last.attackerCount && m_watch.videos.size() == 2) {
        m_watch.last = m_watch.videos.front();
        m_watch.videos.pop_front();
    }
    if (m_watch.videos.empty()) return;
    const TerritoryBattleVideoEx& video = m_watch.videos.front();
    const auto skins = m_skins.find(idOf(video));
    GetBattleWatchPlayer()->StartTerritoryWatch(video, skins == m_skins.end() ? nullptr : &skins->second,
                                                !isWatching());
    if (isWatching())
        TerritoryBattleWatchFrame::m_pThis->StartTerritoryWatch();
    else
        GameStateMgr::m_pThis->PushGameState(State_TerritoryWatch);
}

bool ConsortiaTerritoryMgr::FinishTerritoryBattle() {
    if (m_watch.videos.empty() || !isWatching()) return false;
    // Kept before it leaves the queue, so that GetTyCurBattleVideo and the next request still have
    // it when no other video is left.
    m_watch.last = m_watch.videos.front();
    m_watch.videos.pop_front();
    // Sets the status that the screen's next step is chosen by, so it must run first.
    _checkTerritoryBattleStatus();
    if (screen())
        screen()->ChangeStatus(m_watch.status == Watch_Over      ? TerritoryBattle_End
                               : m_watch.status == Watch_Waiting ? TerritoryBattle_WaitNext
                                                                 : TerritoryBattle_RoundEnd);
    return true;
}

void ConsortiaTerritoryMgr::_checkTerritoryBattleStatus() {
    constexpr size_t Enough = 10;
    if (m_watch.status == Watch_Over) return;
    // A fort that has left the map can bring no more fights.
    if (!GetTerritoryFort(m_watch.fort)) {
        m_watch.untilCheck = 0;
        m_watch.status = Watch_Over;
        return;
    }
    m_watch.status = m_watch.videos.empty() ? Watch_Waiting : Watch_Playing;
    // Asks ahead while fewer than 10 videos wait. With 8 and 9 queued it asks for those after 9;
    // with none, for those after the last one shown.
    if (m_watch.videos.size() < Enough)
        _askForVideo(m_watch.videos.empty() ? idOf(m_watch.last) : idOf(m_watch.videos.back()));
}

void ConsortiaTerritoryMgr::ReturnHomeFromTyBattle() {
    if (screen()) screen()->Close(false);
    _resetWatch();
    if (isWatching()) GameStateMgr::m_pThis->PopGameState(State_TerritoryWatch);
}

// Reports long waits to the server, once for each fort.
void ConsortiaTerritoryMgr::LogWaitNextBattleTimeOver() {
    constexpr int TooOften = 3;
    // Compares for equality, so the third wait is reported and the fourth isn't.
    if (++m_waits[m_watch.fort] != TooOften) return;
    MSG_REQUEST_TERRITORY_WATCH_LOG request{};
    request.alliance = GetConsortiaID();
    request.attacker = m_watch.attacker;
    request.defender = m_watch.defender;
    request.fort = u8(m_watch.fort);
    // The video's 416 bytes follow the first 32, so request.bytes needs room for at least 448.
    std::memcpy(request.bytes + 32, m_watch.last.bytes, 416);
    RequestTerritoryWatchLog(request);
}

// ---- the end

void ConsortiaTerritoryMgr::RespTerritoryResult(const MSG_RESP_TERRITORY_RESULT* message) {
    // Copied, so that the result shown at the end doesn't depend on the message during the
    // clean-up.
    const MSG_RESP_TERRITORY_RESULT result = *message;
    if (m_world == World_Loading) InterludeFrame::m_pThis->PlayEnd(0.3f);  // the loading has ended
    _resetWatch();
    _clearTerritoryWorld();
    m_world = World_Over;
    // Gives 4, which makes _isRunning false and stops further orders.
    m_round = Rounds + 1;
    if (screen()) screen()->NotifyTerritoryEnd();
    _leaveBattlefield();
    // Set again, so that the war counts as over whatever _leaveBattlefield has done to m_world.
    m_world = World_Over;
    TerritoryResultFrame::m_pThis->Show(result);
}

bool ConsortiaTerritoryMgr::SortTyRank(const TerritoryConsortiaRanker& a, const TerritoryConsortiaRanker& b) {
    const auto key = [](const TerritoryConsortiaRanker& one) {
        // Smallest rank first, then most points, then the highest third value. Negation reverses
        // the order: -500 sorts before -300. Widening to i64 comes first, so that negating an
        // unsigned value can't wrap.
        return std::tuple(int(one.rank), -i64(one.points), -i64(one.third));
    };
    return key(a) < key(b);
}

void ConsortiaTerritoryMgr::Server_RespTerritoryEnroll(const MSG_RESP_TERRITORY_ENROLL* message) {
    ToastFor(message->result, {{0, 101019}, {1, 101004}, {2, 101018}});
    // Asked after a refusal too, as the local time data may be what was out of date.
    MyRequestTerritoryTime();
}

void ConsortiaTerritoryMgr::MyRequestTerritoryReward() {
    // The mark is cleared when asking, not when answered, so a second call sends nothing.
    if (m_time.reward) RequestTerritoryReward();
    m_time.reward = 0;
}

void ConsortiaTerritoryMgr::Server_RespTerritoryReward(const MSG_RESP_TERRITORY_REWARD* message) {
    ToastFor(message->result,
             {{0, Phrase::EnjoyIt}, {1, Phrase::CantBeDone}, {2, Phrase::CantBeDone}, {3, Phrase::CantBeDone}});
}

void ConsortiaTerritoryMgr::Server_RespTerritoryConsortiaRank(const MSG_RESP_TERRITORY_CONSORTIA_RANK* message) {
    // A refused answer doesn't reach the ranking, which keeps what it shows.
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    if (auto* ranking = TerritoryRankNewFrame::m_pThis.Shown()) ranking->RespAllianceRankInfo(*message);
}

void ConsortiaTerritoryMgr::Server_RespTerritoryBattleFieldRank(const MSG_RESP_TERRITORY_BATTLEFIELD_RANK* message) {
    constexpr int Broken = 3;
    if (auto* ranking = TerritoryRankNewFrame::m_pThis.Shown()) ranking->RespPersonRankInfo(*message);
    Refuse(message->result == Broken, Phrase::CantBeDone);
}
