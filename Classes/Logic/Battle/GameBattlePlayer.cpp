/*
 * Collects what a battle shows as entries sorted by frame and writes them in packed messages into
 * a video file. GameVideoBegin decides whether anything is recorded, the battle then adds entries
 * through _add, and SetStartREC ends the setup and shifts the frames that follow. PackageBattleMsg
 * can be called repeatedly: it moves finished frames out of m_video into the file, and a call with
 * -1 also appends the totals and the foot and closes the recording. The replay shares m_video,
 * m_frame and m_end, but fills the map from a file, so Reset has to separate one use from the
 * next.
 */
#include "Classes/Logic/Battle/GameBattlePlayer.h"

#include "Classes/Logic/Battle/VideoFileManager.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "battle/BattleMode.h"
#include "battle/BattleTotal.h"
#include "battle/SceneArenaProcessor.h"

GameBattlePlayer* GameBattlePlayer::Instance() {
    static GameBattlePlayer player;
    return &player;
}

// Held by pointer, because the header merely declares the union; its full definition is needed
// here.
GameBattlePlayer::GameBattlePlayer() : m_totals(std::make_unique<MSG_REQUEST_BATTLE_STATIC>()) { *m_totals = {}; }

void GameBattlePlayer::Reset() {
    m_video.clear();
    m_moved.clear();
    m_magicCells.clear();
    m_origin = m_lastSetup = 0;
    m_frame = m_index = m_lastId = 0;
    m_elapsed = 0;
    // No 16-bit frame number equals -1, so nothing ends by itself until a foot sets the end. 0 has
    // another meaning: the end is unknown and GetLastFps must work it out.
    m_end = -1;
    m_kind = 0;
    // The map survives a reset, while the counts in the foot start again.
    m_foot = {.map = m_foot.map};
    GameVideoEnd();
}

void GameBattlePlayer::GameVideoBegin(int state) {
    m_state = state;
    // Needs m_state to be set already, because _mayWrite looks up the kind of recording by it.
    m_isRecording = _mayWrite();
    // An origin of 0 means that the battle hasn't begun and that entries belong to its setup.
    m_origin = m_lastSetup = m_frame = 0;
    m_elapsed = 0;
    if (!m_end) m_end = GetLastFps();
}

void GameBattlePlayer::GameVideoEnd() {
    m_state = 0;
    m_isRecording = false;
    // Skipped at normal speed, so that ending a recording doesn't touch the screen. m_video is
    // left alone, because PackageBattleMsg may still have to write it.
    if (m_speed != 1) SetGameVideoPlayerX(VideoSpeed_1);
    m_nodes.clear();
    *m_totals = {};
}

// ---- recording

template <class T>
T& GameBattlePlayer::_add() {
    // Without a recording callers get this emptied dummy, so they can fill in an entry without
    // testing for null. It is shared by calls for the same type, so nothing may be read back from
    // it later.
    static T unused;
    if (!m_isRecording) return unused = {};
    if (!m_origin) m_lastSetup = m_frame;  // entries from before the battle keep their frames
    return std::get<std::deque<T>>(m_video[m_frame - m_origin]).emplace_back();
}

// Battles in the arena have a processor of their own.
static Kq_Point_ cellOf(const CBaseObject* object, int state) {
    const SceneBattleProcessor* battle =
        state == State_Racing ? SceneArenaProcessor::Instance() : SceneBattleProcessor::Instance();
    return battle->region.stage.GetNodeCellPostion(object);
}

MSG_BATTLE_INIT_SINGLE* GameBattlePlayer::AddGameObjectData(CBaseObject* object, u32 extra, u8 level, u32 status) {
    MSG_BATTLE_INIT_SINGLE& entry = _add<MSG_BATTLE_INIT_SINGLE>();
    const Kq_Point_ cell = cellOf(object, m_state);
    entry.id = object->primaryID;
    entry.rage = object->mana;
    entry.direction = static_cast<i8>(object->facing);
    entry.level = level;
    // Kind and side share a byte: type 2 of camp 1 becomes 21. The replay splits it again with /
    // 10 and % 10, so a camp has to stay below 10.
    entry.type = static_cast<u8>(object->type * 10 + object->camp);
    entry.baseId = object->baseId;
    entry.x = static_cast<u16>(cell.x);
    entry.y = static_cast<u16>(cell.y);
    entry.hp = static_cast<u32>(object->GetMaxHP());
    entry.extra = extra;
    if (object->IsBuilding()) {
        entry.skin = object->gameObject ? object->gameObject->GetSkinMarkID() : 0;
        // Buildings have no rage or direction, so both fields carry the status: 0x0312 is stored
        // as rage 0x12 and direction 3. A status other than 0 also displaces the extra value.
        entry.rage = status & 0xff;
        entry.direction = static_cast<i8>(status >> 8);
        if (status) entry.extra = status;
    }
    // Remembers where the spell starts, so that AddGameObjectMagicMoving adds entries just for
    // changes of cell. Without a recording the map must not grow.
    if (m_isRecording && object->type == Object_Magic && object->gameObject) {
        entry.baseId = object->gameObject->baseId;
        m_magicCells[object->primaryID] = {static_cast<u16>(cell.x), static_cast<u16>(cell.y)};
    }
    return &entry;
}

void GameBattlePlayer::AddGameObjectData(MSG_BATTLE_INIT_SINGLE* entry) {
    // The caller's own entry gets the id too, even if nothing is recorded.
    entry->id = ++m_lastId;
    _add<MSG_BATTLE_INIT_SINGLE>() = *entry;
}

MSG_BATTLE_SECTION_SINGLE* GameBattlePlayer::AddGameObjectSection(CBaseObject* object) {
    MSG_BATTLE_SECTION_SINGLE& entry = _add<MSG_BATTLE_SECTION_SINGLE>();
    // Sections and spells draw from the same counter, which lets the replay restore their common
    // order within a frame.
    entry.index = m_index++;
    entry.id = object->primaryID;
    return &entry;
}

MSG_BATTLE_SPELL_SINGLE* GameBattlePlayer::AddGameObjectSpell(CBaseObject* object) {
    MSG_BATTLE_SPELL_SINGLE& entry = _add<MSG_BATTLE_SPELL_SINGLE>();
    entry.index = m_index++;
    entry.id = object->primaryID;
    entry.direction = static_cast<i8>(object->facing);
    return &entry;
}

MSG_BATTLE_COMMAND_SINGLE* GameBattlePlayer::AddGameObjectCommand(CBaseObject* object) {
    // Collects those that move during the setup, for TakeMovedObjects.
    if (m_isRecording && !m_origin) m_moved.insert(object->primaryID);
    MSG_BATTLE_COMMAND_SINGLE& entry = _add<MSG_BATTLE_COMMAND_SINGLE>();
    entry.id = object->primaryID;
    return &entry;
}

void GameBattlePlayer::AddGameObjectMagicMoving(CBaseSoldier* magic) {
    if (!m_isRecording) return;
    const Kq_Point_ at = cellOf(magic, m_state);
    const std::pair cell{static_cast<u16>(at.x), static_cast<u16>(at.y)};
    // An unknown spell starts as cell 0, 0 here, so being on that cell adds no entry.
    auto& known = m_magicCells[magic->primaryID];
    if (known == cell) return;
    known = cell;
    // Filed one frame earlier than _add would do it. The frame field stays 0 until _writeFrames
    // fills it in.
    std::get<std::deque<MSG_BATTLE_MAGIC_SINGLE>>(m_video[m_frame - m_origin - 1])
        .push_back({0, magic->primaryID, cell.first, cell.second});
}

bool GameBattlePlayer::SetStartREC() {
    if (m_origin) return false;
    // Cuts out the wait between the last setup entry and the battle: with the last entry at frame
    // 40 and the start at 100 the origin is 60, so frame 101 is stored as 41. At least 1, because
    // 0 would mean that the battle hasn't begun.
    m_origin = std::max(m_frame - m_lastSetup, 1);
    m_video.erase(m_video.upper_bound(m_lastSetup), m_video.end());
    return true;
}

std::set<u16> GameBattlePlayer::TakeMovedObjects() { return std::exchange(m_moved, {}); }
void GameBattlePlayer::PushTotalMsg(const MSG_REQUEST_BATTLE_STATIC& totals) { *m_totals = totals; }
void GameBattlePlayer::ClearBattleMsg() { m_video.clear(); }

// ---- into the file

static E_Recording recordingOf(int state) { return BattleMode::Of(E_Game_State(state)).recording; }

// Needs a report to belong to, a game state that is recorded, and the bit for videos in the role's
// setting: 3 allows them, 1 doesn't.
bool GameBattlePlayer::_mayWrite() const {
    constexpr u16 Videos = 2;
    return my<Player>()->GetCurReportId() && recordingOf(m_state) != Recording_None &&
           Player_Role::GetRole().battleReports & Videos;
}

namespace {

constexpr u8 HasLength = 1;  // in a message's tag

// Fills a message and writes it whenever it is full.
template <class Message>
class Packer {
  public:
    // A full message goes out at once in its whole size. What is left over waits for flush, which
    // cuts it off after the last used entry and marks the tag with HasLength.
    void add(int frame, const typename Message::Entry& entry) {
        if (!m_message.count) start(frame);
        place(frame);
        m_message.entries.set(m_message.count, entry);
        if (++m_message.count == Message::Most) write(Message::Kind << 4, sizeof m_message);
    }
    void flush() {
        if (m_message.count)
            write(Message::Kind << 4 | HasLength, Message::Head + m_message.count * sizeof(typename Message::Entry));
    }

  private:
    // Decided at compile time: messages with a list of frames store the first frame and distances
    // to it, while the others store their kind and leave the frame to the entries.
    static constexpr bool HasFrames = requires(Message m) { m.frames; };
    void start(int frame) {
        if constexpr (HasFrames)
            m_message.first = static_cast<u16>(frame);
        else
            m_message.kind = Message::Kind << 4;
    }
    void place(int frame) {
        if constexpr (HasFrames) m_message.frames[m_message.count] = static_cast<u8>(frame - m_message.first);
    }
    void write(u8 tag, size_t length) {
        VideoFileManager::m_pThis->RequestSaveVideo(&m_message, tag, static_cast<u16>(length));
        m_message = {};
    }
    Message m_message{};
};

}  // namespace

// Writes 240 frames at a time, so that the distance to the first frame fits into a byte.
void GameBattlePlayer::_writeFrames(int last) {
    constexpr int Chunk = 240;
    while (!m_video.empty() && m_video.begin()->first <= last) {
        // With frames 10 to 300 waiting, the first round ends before 250 and the second takes 250
        // to 300. The largest distance is thus 239.
        const int end = std::min(m_video.begin()->first + Chunk, last + 1);
        // New packers for each round, flushed at its end, so no message reaches across two rounds.
        Packer<MSG_BATTLE_INIT_> inits;
        Packer<MSG_BATTLE_REPLAY_MAGIC_> magics;
        Packer<MSG_BATTLE_REPLAY_COMMAND_> commands;
        Packer<MSG_BATTLE_SECTION_> sections;
        Packer<MSG_BATTLE_SPELL_> spells;
        while (!m_video.empty() && m_video.begin()->first < end) {
            const int frame = m_video.begin()->first;
            const auto& [frameInits, frameSections, frameSpells, frameMagics, frameCommands] = m_video.begin()->second;
            for (const auto& entry : frameInits) inits.add(frame, entry);
            for (auto entry : frameMagics) {
                entry.frame = static_cast<u16>(frame);
                magics.add(frame, entry);
            }
            for (const auto& entry : frameCommands) commands.add(frame, entry);
            for (const auto& entry : frameSections) sections.add(frame, entry);
            for (const auto& entry : frameSpells) spells.add(frame, entry);
            // Written frames leave the map, so the next call continues behind them.
            m_video.erase(m_video.begin());
        }
        inits.flush();
        magics.flush();
        commands.flush();
        sections.flush();
        spells.flush();
    }
}

void GameBattlePlayer::PackageBattleMsg(int frame) {
    constexpr int Ended = -1;
    // Entries that may not be written are dropped, or they would pile up.
    if (!_mayWrite()) return ClearBattleMsg();
    VideoFileManager* file = VideoFileManager::m_pThis;
    if (!m_video.empty()) {
        file->SetVideoName(m_state, my<Player>()->GetCurReportId());
        file->RequestSaveFileHead(u8(recordingOf(m_state)));
    } else if (frame != Ended) {
        return;
    }
    if (!file->RequestOpenVideo()) return;
    // Frames in the map are counted from the origin: with an origin of 60, frame 160 writes
    // everything up to 100. Both 0 and -1 stand for the current frame.
    _writeFrames((frame > 0 ? frame : m_frame) - m_origin);
    if (frame == Ended) {
        // Before GameVideoEnd, which empties the totals.
        if (m_totals->attackerCount || m_totals->defenderCount)
            file->RequestSaveVideo(m_totals.get(), VideoKind_Totals << 4 | HasLength,
                                   MSG_REQUEST_BATTLE_STATIC::kLength);
        GameVideoEnd();
        m_foot.frames = static_cast<u16>(m_frame + 1 - m_origin);
        file->RequestSaveVideo(&m_foot, VideoKind_Foot << 4, 0);
        file->RequestCloseVideo();
        return file->RequestZipFile();
    }
    file->RequestCloseVideo();
}
