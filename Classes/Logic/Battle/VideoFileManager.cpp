/*
 * Keeps battle videos as files: it writes and uploads those of the player's battles, and fetches
 * and replays those asked for. Writing needs SetVideoName first, then the head, then
 * RequestOpenVideo before any record; after closing, RequestZipFile packs the file and uploads it.
 * Failed uploads wait in a queue that RequestReupload empties bit by bit. A download is unpacked,
 * checked and handed to GameBattlePlayer record by record, while m_wanted and m_kind tell which
 * video is to be shown and which frame hears of a failure. Guild defence videos take a road of
 * their own, as plain messages of the server.
 */
#include "Classes/Logic/Battle/VideoFileManager.h"

#include <filesystem>

#include "Classes/Logic/Battle/GameBattlePlayer.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/CurlClient.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/AllianceCity/CD_GuildDefendFrame.h"
#include "Classes/UI/Arena/RacingAlertReplayFrame.h"
#include "Classes/UI/HolyFire/HolyFireReportFrame.h"
#include "Classes/UI/Mail/EmailFrame.h"
#include "battle/BattleTotal.h"
#include "engine/Files.h"
#include "engine/UserDefaults.h"
#include "localdata/PackedBlocks.h"

namespace fs = std::filesystem;

// Names in this class are relative to the writable folder; only here do they become full paths.
static std::string pathOf(const std::string& name) { return GetWritablePath() + name; }

static bool exists(const std::string& name) { return engine::Files::instance()->exists(pathOf(name)); }

static FILE* open(const std::string& name, const char* mode) { return fopen(pathOf(name).c_str(), mode); }

template <class T>
static bool read(FILE* file, T& value) {
    // True only if the whole value was read, so a file that ends in the middle of one counts as a
    // failure.
    return fread(&value, sizeof value, 1, file) == 1;
}

// Deletes videos that earlier runs couldn't upload.
VideoFileManager::VideoFileManager() {
    // The folder has to exist before a video is opened in it, since fopen creates none.
    CreateFolder("UP");
    CleanFolder("UP", true);
}

// A video that arrives later would begin in the middle of the login.
static const AtLogin s_breakOff([] {
    if (auto* videos = VideoFileManager::m_pThis.existing()) videos->RequestBreakoff();
});

// ---- writing

void VideoFileManager::SetVideoName(int state, i64 id) {
    // The letter keeps equal ids of the two kinds apart: 7 becomes UP/a7 in a flame raid and UP/7
    // elsewhere.
    m_name = (state == State_FlameRaid ? "UP/a" : "UP/") + std::to_string(id);
}

static _VIDEO_HEAD_ headOf(u8 mode, _VIDEO_HEAD_::Form form) {
    return {_VIDEO_HEAD_::Magic, mode, form, 200, _VIDEO_HEAD_::Version, static_cast<u32>(time(nullptr))};
}

void VideoFileManager::RequestSaveFileHead(u8 mode) {
    // An existing file already has its head. Writing it anew would wipe the records that follow.
    if (exists(m_name)) return;
    const _VIDEO_HEAD_ head = headOf(mode, _VIDEO_HEAD_::Plain);
    if (const std::unique_ptr<FILE, File> file{open(m_name, "wb")}) fwrite(&head, sizeof head, 1, file.get());
}

bool VideoFileManager::RequestOpenVideo() {
    // Opened for appending, so records land behind the head and a reopened video goes on where it
    // stopped. Any file still open is closed by the reset.
    m_file.reset(m_name.empty() ? nullptr : open(m_name, "ab"));
    return m_file != nullptr;
}

void VideoFileManager::RequestCloseVideo() { m_file.reset(); }

// 0: the kind is no record of a video
static size_t sizeOfKind(int kind) {
    // Writer and reader both take their sizes from here, so a change to one of these structures
    // changes the file format. A new kind also needs its case in pushRecord.
    switch (kind) {
        case MSG_BATTLE_INIT_::Kind:
            return sizeof(MSG_BATTLE_INIT_);
        case MSG_BATTLE_SECTION_::Kind:
            return sizeof(MSG_BATTLE_SECTION_);
        case MSG_BATTLE_SPELL_::Kind:
            return sizeof(MSG_BATTLE_SPELL_);
        case MSG_BATTLE_REPLAY_MAGIC_::Kind:
            return sizeof(MSG_BATTLE_REPLAY_MAGIC_);
        case MSG_BATTLE_REPLAY_COMMAND_::Kind:
            return sizeof(MSG_BATTLE_REPLAY_COMMAND_);
        case VideoKind_Totals:
            return sizeof(MSG_REQUEST_BATTLE_STATIC);
        case VideoKind_Foot:
            return sizeof(_VIDEO_FOOT_);
        default:
            return 0;
    }
}

void VideoFileManager::RequestSaveVideo(const void* bytes, u8 tag, u16 length) {
    constexpr u8 HasLength = 1;
    // A record is a tag byte, an optional 16-bit length and the bytes. The upper four bits of the
    // tag are the kind and the lowest says whether a length follows: 0x31 is kind 3 with a length.
    const int kind = tag >> 4;
    if (!bytes || !m_file || !sizeOfKind(kind)) return;
    fputc(tag, m_file.get());
    if (tag & HasLength) fwrite(&length, sizeof length, 1, m_file.get());
    // A length of 0 stands for the full size of the kind, and _read takes it the same way.
    fwrite(bytes, tag & HasLength && length ? length : sizeOfKind(kind), 1, m_file.get());
    // The foot doesn't count itself; _read compares its number with the records before it.
    if (kind != VideoKind_Foot) GameBattlePlayer::Instance()->FootMsgInc();
}

void VideoFileManager::RequestSaveGuildDefendMsg(const void* bytes, u16 length) {
    // Written without tag or length, because each message's own head tells its id and length to
    // RequestReadGuildDefendMsg.
    if (bytes && m_file) fwrite(bytes, length, 1, m_file.get());
}

// ---- packed files: a head and packed blocks

void VideoFileManager::RequestZipFile() {
    const std::string packedName = m_name + ".gz";
    if (m_name.empty() || !exists(m_name)) return;
    {
        // The inner block closes both files before the plain one is deleted and the packed one
        // uploaded, so no bytes are still waiting in a buffer.
        const std::unique_ptr<FILE, File> plain{open(m_name, "rb")}, packed{open(packedName, "wb")};
        if (!plain || !packed) return;
        // The mode is left at 0 here: the plain file is packed together with its own head, and
        // that one holds the real mode.
        const _VIDEO_HEAD_ head = headOf(0, _VIDEO_HEAD_::Packed);
        fwrite(&head, sizeof head, 1, packed.get());
        if (!PackBlocks(plain.get(), packed.get())) return;
    }
    // Reached only after packing succeeded; until then the plain file stays.
    DelFile(pathOf(m_name));
    RequestUpload(packedName);
}

bool VideoFileManager::RequestUnZipFile(const std::string& name) {
    // Unpacking goes to a file with another ending, renamed once it is whole. Otherwise a
    // half-written video would pass for a finished one at the next check for its name.
    const std::string plainName = GetDownPath() + name, packedName = plainName + ".gz", unfinished = plainName + ".new";
    if (exists(plainName)) return true;
    bool isSound = false;
    {
        const std::unique_ptr<FILE, File> packed{open(packedName, "rb")};
        if (!packed) return false;
        const std::unique_ptr<FILE, File> plain{open(unfinished, "wb")};
        _VIDEO_HEAD_ head;
        // The head is checked before any block is unpacked, and a failure at any step leaves the
        // result false.
        isSound = plain && read(packed.get(), head) && head.isKnown() && UnpackBlocks(packed.get(), plain.get());
    }
    // Deleted whether it was sound or not, so a damaged file isn't kept for the next attempt.
    DelFile(pathOf(packedName));
    std::error_code failure;
    if (isSound)
        fs::rename(pathOf(unfinished), pathOf(plainName), failure);
    else
        DelFile(pathOf(unfinished));
    return isSound && !failure;
}

// ---- uploads

void VideoFileManager::RequestUpload(const std::string& name) {
    if (g_strGameVideoPushUrl.empty()) return;
    const auto request = engine::Ptr<CurlRequest>::take(new CurlRequest);
    request->kind = CurlRequest::Upload;
    request->url = g_strGameVideoPushUrl + "?g_id=" + std::to_string(g_GameID);
    request->filePath = pathOf(name);
    request->formField = "video";
    request->seconds = 90;
    // The relative name travels with the request, and _uploadComplete uses it to find the file and
    // its count of failures.
    request->tag = name;
    request->done = {this, &VideoFileManager::_uploadComplete};
    CurlClient::getInstance()->send(request);
}

void VideoFileManager::_uploadComplete(CurlResponse& response) {
    constexpr u32 MostFailures = 20;
    const std::string& name = response.request->tag;
    if (response.succeeded) {
        DelFile(pathOf(name));
        m_failures.erase(name);
        return;
    }
    // The count is raised after this test, so the first 21 failures queue the file again and the
    // 22nd gives it up.
    if (const auto found = m_failures.find(name); found != m_failures.end() && found->second > MostFailures) {
        m_failures.erase(found);
        // If more than 20 other files are failing as well, all counts and the whole queue are
        // dropped.
        if (m_failures.size() <= MostFailures) return;
        m_failures.clear();
        m_retries.clear();
        return;
    }
    m_retries.push_back(name);
    ++m_failures[name];
}

void VideoFileManager::RequestReupload() {
    constexpr u8 Seconds = 6;
    // Five calls out of six only count. The sixth sends at most one file, so that waiting uploads
    // don't all start together.
    if (++m_retryClock < Seconds) return;
    m_retryClock = 0;
    if (m_retries.empty()) return;
    const std::string name = m_retries.front();
    // Taken out before the new attempt. If that fails too, _uploadComplete puts the name at the
    // end, behind the others.
    m_retries.pop_front();
    RequestUpload(name);
}

// ---- downloads

std::string VideoFileManager::_wantedName() const {
    // Must match the name under which the video was uploaded, including the letter of
    // SetVideoName.
    return (m_kind == Video_HolyFire ? "a" : "") + std::to_string(m_wanted);
}

void VideoFileManager::ReplayBack(int result) {
    switch (m_kind) {
        case Video_Racing:
            return RacingAlertReplayFrame::m_pThis->ReplayBack(result);
        case Video_GuildDefence:
            return CD_GuildDefendFrame::m_pThis->ReplayBack(result);
        case Video_HolyFire:
            return HolyFireReportFrame::m_pThis->ReplayBack(result);
        default:
            return EmailFrame::m_pThis->ReplayBack(result);
    }
}

void VideoFileManager::RequestDownload(u32 id, E_VideoKind kind) {
    constexpr int NotShown = 1;
    // Set before the download starts, because a video already on disk is read at once and
    // RequestReadVideo compares its name with these.
    m_wanted = id;
    m_kind = kind;
    if (!id || !RequestDownload(_wantedName())) ReplayBack(NotShown);
}

bool VideoFileManager::RequestDownload(const std::string& name) {
    if (g_strGameVideoPullUrl.empty()) return false;
    // An unpacked video is replayed from disk without a new download.
    if (exists(GetDownPath() + name)) return RequestReadVideo(name);
    if (!TaskRequest(name)) return true;  // the download is already under way
    const auto request = engine::Ptr<CurlRequest>::take(new CurlRequest);
    request->url = g_strGameVideoPullUrl + "?video=" + name + ".gz&g_id=" + std::to_string(g_GameID);
    request->tag = name;
    request->done = {this, &VideoFileManager::_downloadComplete};
    CurlClient::getInstance()->send(request);
    return true;
}

void VideoFileManager::_downloadComplete(CurlResponse& response) {
    constexpr int NotShown = 1;
    const std::string& name = response.request->tag;
    // Comes first, so the name can be requested again however this download ended.
    TaskCompleted(name);
    if (response.succeeded) {
        // The file is closed at the end of this statement, before RequestUnZipFile opens it for
        // reading.
        if (const std::unique_ptr<FILE, File> file{open(GetDownPath() + name + ".gz", "wb")})
            fwrite(response.body.data(), 1, response.body.size(), file.get());
        if (RequestUnZipFile(name) && RequestReadVideo(name)) return;
    }
    // A failure is reported only for the video wanted now. If another was chosen in the meantime,
    // the old download ends silently.
    if (m_wanted && name == _wantedName()) ReplayBack(NotShown);
}

// ---- reading

template <class Message>
static void push(const std::vector<u8>& bytes) {
    Message message{};
    // The bytes have the full size of the kind, even for a shorter record, so this copy stays
    // inside them.
    std::memcpy(static_cast<void*>(&message), bytes.data(), sizeof message);
    GameBattlePlayer::Instance()->PushVideo(message);
}

static void pushRecord(int kind, const std::vector<u8>& bytes) {
    switch (kind) {
        case MSG_BATTLE_INIT_::Kind:
            return push<MSG_BATTLE_INIT_>(bytes);
        case MSG_BATTLE_SECTION_::Kind:
            return push<MSG_BATTLE_SECTION_>(bytes);
        case MSG_BATTLE_SPELL_::Kind:
            return push<MSG_BATTLE_SPELL_>(bytes);
        case MSG_BATTLE_REPLAY_MAGIC_::Kind:
            return push<MSG_BATTLE_REPLAY_MAGIC_>(bytes);
        case MSG_BATTLE_REPLAY_COMMAND_::Kind:
            return push<MSG_BATTLE_REPLAY_COMMAND_>(bytes);
        // Only the totals are left here: _read skips unknown kinds and deals with the foot itself.
        default: {
            MSG_REQUEST_BATTLE_STATIC totals;
            std::memcpy(&totals, bytes.data(), sizeof totals);
            return GameBattlePlayer::Instance()->PushTotalMsg(totals);
        }
    }
}

// False: the file is damaged, or no video of this game.
bool VideoFileManager::_read(FILE* file, u8& mode) {
    constexpr u8 HasLength = 1;
    GameBattlePlayer* player = GameBattlePlayer::Instance();
    player->Reset();
    _VIDEO_HEAD_ head;
    if (!read(file, head) || !head.isKnown()) return false;
    player->PushVideoHead(head);
    mode = head.mode;
    bool isComplete = false;
    u16 count = 0;
    // The tag is an int because EOF must stay distinct from the byte 255.
    for (int tag; (tag = fgetc(file)) != EOF;) {
        const int kind = tag >> 4;
        const size_t full = sizeOfKind(kind);
        u16 length = 0;
        if (tag & HasLength && !read(file, length)) return false;
        if (!full) {
            // An unknown kind can be passed over if it brings its length. Without one the next
            // record can't be found, and the file is refused. Skipped records don't enter the
            // count.
            if (!length || fseek(file, length, SEEK_CUR)) return false;
            continue;
        }
        // A record may be shorter than its structure, in which case the rest stays zero, but not
        // longer. The foot is read at full size whatever its length says.
        const size_t size = length && kind != VideoKind_Foot ? length : full;
        std::vector<u8> bytes(full);
        if (size > full || fread(bytes.data(), 1, size, file) != size) return false;
        if (kind != VideoKind_Foot) {
            pushRecord(kind, bytes);
            ++count;
            continue;
        }
        _VIDEO_FOOT_ foot;
        std::memcpy(static_cast<void*>(&foot), bytes.data(), sizeof foot);
        // Finds lost records: if the foot names 40 and only 39 were read, the video is refused.
        if (foot.magic != _VIDEO_FOOT_::Magic || foot.messages != count) return false;
        player->PushVideoFoot(foot);
        isComplete = true;
    }
    // A file without a foot was cut off, even if each of its records was sound.
    return isComplete && player->IsPlayable();
}

bool VideoFileManager::RequestReadVideo(const std::string& name) {
    GameBattlePlayer* player = GameBattlePlayer::Instance();
    const std::string plainName = GetDownPath() + name;
    // Nothing may interrupt a running video, and a late download mustn't replace the one chosen
    // since. The file then stays on disk for a later request.
    if (player->GetVideoPlaying() || !m_wanted || name != _wantedName() || !exists(plainName)) return false;
    Player_Holy::m_pThis->BattleHolyClear();
    if (m_kind == Video_GuildDefence) return RequestReadGuildDefendMsg(pathOf(plainName));
    u8 mode = 0;
    {
        const std::unique_ptr<FILE, File> file{open(plainName, "rb")};
        if (!file || !_read(file.get(), mode)) {
            // Records may already have been pushed when the damage shows, so the player is emptied
            // again.
            player->Reset();
            return false;
        }
    }
    const E_Game_State state = mode ? State_BattleVideo : State_RacingVideo;
    // The scene needs the map's id from the records just read, and is set up before the state
    // changes. Mode 0 is a racing video and gets no battle scene here.
    if (mode) SceneManager::GetInstance()->InitBattleScene(player->GetMapID());
    if (m_kind == Video_HolyFire)
        // The way back leads to the state before, such as the alliance's city.
        GameStateMgr::m_pThis->PushGameState(state);
    else
        GameLogic::m_pThis->SetGameState(state);
    player->GameVideoBegin(state);
    return true;
}

// Reads whole messages of the server, one after another. Anybody may upload them; the largest battle takes a third of
// the room.
bool VideoFileManager::RequestReadGuildDefendMsg(const std::string& path) {
    constexpr size_t Longest = 64 << 10;
    // Pairs of message id and exact length; anything else ends the reading. A longer message than
    // 976 bytes would also have to fit the buffer of 1024 below.
    constexpr std::pair<u16, u16> Lengths[] = {{3552, 40},  {3553, 976}, {3554, 120},
                                               {3555, 358}, {3556, 838}, {3559, 40}};
    const std::unique_ptr<FILE, File> file{fopen(path.c_str(), "rb")};
    std::error_code failure;
    const auto size = fs::file_size(path, failure);
    if (!file || failure || size < sizeof(MsgHead) || size > Longest) return false;
    std::vector<char> bytes(size);
    if (fread(bytes.data(), 1, size, file.get()) != size) return false;
    // The position never passes the size, because each length is checked against what is left, so
    // the subtraction can't wrap. A remainder no larger than a head is ignored.
    for (size_t at = 0; size - at > sizeof(MsgHead);) {
        MsgHead head;
        std::memcpy(&head, &bytes[at], sizeof head);
        const std::pair<u16, u16> kind{u16(head.id), u16(head.length)};
        if (!std::ranges::count(Lengths, kind) || kind.second > size - at) return false;
        std::array<char, 1024> message{};
        std::copy_n(&bytes[at], head.length, message.data());
        // Handled like a message that came from the server. Its length includes the head, so
        // adding it leads straight to the next one.
        findRoute(head.id)(message.data());
        at += head.length;
    }
    return true;
}

// ---- folders

const std::string& VideoFileManager::GetDownPath() {
    constexpr i64 Week = 604'800;
    // The folder is made and perhaps emptied at the first call only; later calls just return the
    // path.
    if (!m_downPath.empty()) return m_downPath;
    m_downPath = "DOWN/";
    CreateFolder("DOWN");
    engine::UserDefaults* settings = engine::UserDefaults::instance();
    const i64 now = time(nullptr);
    // A missing date reads as 0, so the first run cleans too. The absolute value also covers a
    // clock that was set back by more than a week.
    if (std::abs(now - atoll(settings->getText("DownCleanDate", "").c_str())) > Week) {
        settings->setText("DownCleanDate", std::to_string(now));
        settings->flush();
        CleanFolder("DOWN", true);
    }
    return m_downPath;
}

void VideoFileManager::CleanFolder(const std::string& folder, bool all) {
    constexpr size_t Kept = 5;
    std::vector<fs::path> files;
    std::error_code failure;
    // Paths are gathered first, so that nothing is removed while the folder is being walked. A
    // folder that can't be opened yields no files instead of an exception, and subfolders are left
    // alone.
    for (const auto& entry : fs::directory_iterator(pathOf(folder), failure))
        if (!entry.is_directory()) files.push_back(entry.path());
    // Without all, up to five files stay: of 8, 3 go, and of 3, none. The minimum keeps the
    // unsigned difference from wrapping. Files go in the order the folder lists them, not by age.
    const size_t excess = all ? files.size() : files.size() - std::min(files.size(), Kept);
    for (size_t i = 0; i < excess; ++i) fs::remove(files[i], failure);
}
