// The defence of the Domain. The server tells who defends and who attacks, and the last message begins the battle.
// The same messages are stored as its video, which any member can watch.
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/VideoFileManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/AllianceCity/CD_GuildDefendFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"

constexpr int OnlyInTheCity = 2331;

static bool isHere() { return GameLogic::m_pThis->GetState() == State_AllianceDomain; }

static const AtResume s_resume(3551, [] { GetConsortiaPlayer()->Resume(); });

// While the flag is set, both requests below return at once, so without this a lost answer would
// keep the player from asking again.
void ConsortiaPlayer::Resume() { m_isAwaited = false; }  // the answer may be lost

// Must run before each new battle, because the messages add to the city, the rushes and the record
// instead of replacing them. It leaves m_isAwaited alone.
void ConsortiaPlayer::ClearGuildDefendBattle() {
    m_isReplaying = false;
    m_city = {};
    m_rushes.clear();
    m_result = {};
    m_recorded.clear();
}

void ConsortiaPlayer::MyRequestGuildDefend(int level) {
    if (!isHere()) return ShowMsg(OnlyInTheCity);
    if (m_isAwaited) return;
    // Cleared before the request goes out, so that the answers start from empty lists.
    ClearGuildDefendBattle();
    m_isAwaited = true;
    RequestGuildDefend(level);
}

void ConsortiaPlayer::MyRequestGuildDefendVideo() {
    constexpr int WayBack = 6;  // seconds
    if (!isHere()) return ShowMsg(OnlyInTheCity);
    const int video = GetConsortiaMySelf()->domain.replayId;
    // A replay id of 0 means that there is no video to watch.
    if (m_isAwaited || !video) return;
    ClearGuildDefendBattle();
    // Set after the clearing, which resets it. From here on _record keeps nothing, so a replay
    // isn't stored as a new video.
    m_isReplaying = true;
    InterludeFrame::m_pThis->PlayStart(WayBack, CD_GuildDefendFrame::m_pThis.get());
    VideoFileManager::m_pThis->RequestDownload(u32(video), Video_GuildDefence);
}

// ---- the messages that the battle is made of

template <class Message>
void ConsortiaPlayer::_record(const Message& message) {
    // Messages of one kind are joined byte for byte in the order in which they arrive. Two
    // messages about buildings become one longer string under the same id.
    if (!m_isReplaying)
        m_recorded[message.head.id].append(reinterpret_cast<const char*>(message.bytes), message.kLength);
}

void ConsortiaPlayer::ServerRespGuildDefendBuild(MSG_RESP_GUILD_DEFEND_BUILD* message) {
    for (const auto& building : message->buildings()) m_city.buildings.push_back(building);
    _record(*message);
}

void ConsortiaPlayer::ServerRespGuildDefendHero(MSG_RESP_GUILD_DEFEND_HERO* message) {
    for (const auto& hero : message->heroes()) m_city.heroes.push_back(hero);
    _record(*message);
}

void ConsortiaPlayer::ServerRespGuildDefendMonsterSoldier(MSG_RESP_GUILD_DEFEND_MONSTER_SOLDIER* message) {
    // The rush is looked up by the wave's frame inside the inner loop, so a wave without groups
    // adds nothing. The heroes' message below works in the same way.
    for (const auto& wave : message->waves())
        for (const auto& group : wave.groups())
            RushAt(m_rushes, wave.frame).soldiers.push_back({group.id, group.count, group.level});
    _record(*message);
}

void ConsortiaPlayer::ServerRespGuildDefendMonsterHero(MSG_RESP_GUILD_DEFEND_MONSTER_HERO* message) {
    for (const auto& wave : message->waves())
        for (const auto& group : wave.groups())
            RushAt(m_rushes, wave.frame)
                .heroes.push_back(
                    {group.baseId, group.firstId, group.talent, group.count, group.level, group.skillLevel});
    _record(*message);
}

void ConsortiaPlayer::ServerRespGuildDefendResult(MSG_RESP_GUILD_DEFEND_RESULT* message) {
    m_result = *message;
    // Other kinds are added up, but only the latest result counts, so the recorded one is dropped
    // first.
    m_recorded.erase(message->head.id);
    _record(*message);
}

// ---- the battle begins

void ConsortiaPlayer::ServerRespGuildDefend(MSG_RESP_GUILD_DEFEND* message) {
    // Comes before the check, so that a refusal also lets the player ask again.
    m_isAwaited = false;
    if (message->refused || !isHere()) return;
    m_city.seed = message->seed;
    if (m_isReplaying)
        CD_GuildDefendFrame::m_pThis->ReplayBack(0);
    else
        _createVideo(*message);
    GetChoosePlayer()->CreateGuildDefendBattle();
}

// The message that begins the battle must come last.
void ConsortiaPlayer::_createVideo(const MSG_RESP_GUILD_DEFEND& beginning) {
    VideoFileManager* videos = VideoFileManager::m_pThis;
    videos->SetVideoName(GameLogic::m_pThis->GetState(), beginning.video);
    // Without a file there is no video, but the caller still begins the battle.
    if (!videos->RequestOpenVideo()) return;
    // The kinds are written in the order of their ids, not of their arrival. The beginning was
    // never put into m_recorded, so it can be added after them.
    for (const auto& [kind, messages] : m_recorded)
        videos->RequestSaveGuildDefendMsg(messages.data(), u16(messages.size()));
    videos->RequestSaveGuildDefendMsg(beginning.bytes, beginning.kLength);
    videos->RequestCloseVideo();
    videos->RequestZipFile();
}

void ConsortiaPlayer::ServerRespGuildDefendGetReward(MSG_RESP_GUILD_DEFEND_GET_REWARD* message) {
    if (message->result) return;
    if (auto* defence = CD_GuildDefendFrame::m_pThis.Shown()) defence->Refresh();
}
