/*
 * Keeps packs on the device in step with a list that gives a digest and a size for each. Load()
 * sorts out which packs are missing; Update() then has to be called repeatedly, as each call
 * unpacks a little and begins transfers up to the allowed number. A finished transfer goes through
 * _complete(), which checks size and digest: archives then wait in m_whole to be unpacked, single
 * files go straight to _take(), and failures go to _fail(). A pack stays in m_missing until
 * _take(), also while it is transferred or unpacked.
 */
#include "localdata/PackDownloads.h"

#include <json/json.h>

#include <filesystem>

#include "Classes/DBC/StaticDB_SystemConfig.h"
#include "Classes/Logic/Game/Cm.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "localdata/FetchFile.h"
#include "platform/Service.h"
#include "xml/Tinyxml_loader.h"

namespace fs = std::filesystem;
using Clock = std::chrono::steady_clock;

// This key shares the record with the packs' keys, so _compare() has to pass over it.
static constexpr const char* Version = "Version";

// A name without ".zip" comes back unchanged, so for a single file the "folder" is the file
// itself.
static std::string folderOf(const std::string& pack) { return pack.substr(0, pack.find(".zip")); }

static bool isArchive(const std::string& pack) { return pack.ends_with(".zip"); }

// Checks the pack's folder, which is replaced and deleted: "...zip" would be the folder above, ".zip" the one with all
// files of the game.
static bool isSafe(const std::string& pack) {
    const fs::path folder = folderOf(pack);
    // "icon/.zip" would leave "icon/", which has no file name, and "icon/..zip" would leave
    // "icon/."; both mean the folder icon, with the other packs in it.
    return staysInside(pack) && staysInside(folder) && folder.has_filename() && folder.filename() != ".";
}

std::string PackDownloads::_pathOf(const std::string& pack) const { return GetWritablePath() + pack; }
std::string PackDownloads::_keyOf(const std::string& pack) const {
    // Cuts by length without a check, so pack must end with m_kind.ending, as the names made in
    // Load() do.
    return pack.substr(0, pack.size() - strlen(m_kind.ending));
}

bool PackDownloads::_isHere(const std::string& pack) const {
    std::error_code unknown;  // a list may have longer names than a file can have
    if (isArchive(pack)) return fs::is_directory(_pathOf(folderOf(pack)), unknown);
    // A single file counts only with exactly the listed size, so a partial download is still
    // missing. The pack must be listed, or at() throws.
    return SizeOfFile(_pathOf(pack)) == m_packs.at(pack).size;
}

// ---- the list, and the packs on this device

void PackDownloads::Load(const std::string& version) {
    const auto document =
        engine::Files::instance()->exists(m_kind.list) ? Tinyxml_loader::LoadTiXmlCodument(m_kind.list) : nullptr;
    const tinyxml2::XMLElement* root = document ? document->RootElement() : nullptr;
    for (auto* entry = root ? root->FirstChildElement() : nullptr; entry; entry = entry->NextSiblingElement()) {
        const char *path = entry->Attribute("Path"), *digest = entry->Attribute("MD5");
        const std::string pack = path ? path + std::string(m_kind.ending) : "";
        if (!digest || !isSafe(pack)) continue;
        // Digests are held in upper case, and others are converted before they are compared with
        // them.
        m_packs[pack] = {Tool_ToUpperCase(digest), entry->Int64Attribute("Size")};
        m_missing.push_back(pack);
    }
    // Without a list nothing is compared; an empty one would make _compare() delete the packs in
    // the record.
    if (m_packs.empty()) return;
    _compare();
    m_record[Version] = version;
    _save();
    // Walks a copy, because _complete() can take packs out of m_missing or move them to its end.
    for (const std::string& pack : std::deque<std::string>(m_missing))  // an earlier run may have downloaded the pack
        if (SizeOfFile(_pathOf(pack)) >= m_packs[pack].size) _complete(pack);
}

// Also deletes packs that are no longer in the list.
void PackDownloads::_compare() {
    Json::Value held;
    const std::string path = _pathOf(m_kind.record);
    if (engine::Files::instance()->exists(path))
        CreateJsonValue(engine::Files::instance()->read(path).value_or(""), held);
    // A missing or unreadable record counts as empty: then no pack is deleted as dropped, and
    // packs found on the device have no known digest.
    if (!held.isObject()) held = Json::objectValue;
    for (const std::string& name : held.getMemberNames()) {
        const std::string pack = name + m_kind.ending;
        if (name == Version || IsListed(pack) || !isSafe(pack)) continue;
        Tool_RemoveDir(_pathOf(folderOf(pack)));
        DelFile(_pathOf(pack));
    }
    // The test also fills m_record. A pack without a known digest is taken as current and gets the
    // listed one. An outdated pack keeps its old digest in the record, so that the next start
    // finds it outdated again if the new one hasn't arrived by then.
    std::erase_if(m_missing, [&](const std::string& pack) {
        if (!_isHere(pack)) return false;
        const Json::Value& noted = held[_keyOf(pack)];
        const std::string known = noted.isString() ? noted.asString() : "", &listed = m_packs[pack].digest;
        const bool isCurrent = known.empty() || Tool_ToUpperCase(known) == listed;
        m_record[_keyOf(pack)] = isCurrent ? listed : known;
        // Without this, an old single file of the same size would pass for a finished download in
        // Load(). The unpacked folder of an archive stays until the new one replaces it.
        if (!isCurrent) DelFile(_pathOf(pack));
        return isCurrent;
    });
}

void PackDownloads::_save() {
    Json::StreamWriterBuilder compact;
    compact["indentation"] = "";
    engine::Files::instance()->write(m_kind.record, Json::writeString(compact, m_record));
}

// ---- transfers

void PackDownloads::SetOn(bool on) {
    m_isOn = on;
    m_isFull = false;
    _forgetFailures();
}

// m_damaged stays as it is, so a pack that came damaged too often isn't tried again even after
// SetOn() or Want().
void PackDownloads::_forgetFailures() {
    m_failures = m_failedInRow = 0;
    m_pauseEnd = {};
}

void PackDownloads::Hurry(const std::string& pack) {
    const bool isMissing = std::erase(m_missing, pack) > 0;
    // A missing pack only moves to the front; m_again is asked just for packs that aren't missing,
    // so moving one doesn't use up its single repeat.
    if (IsListed(pack) && (isMissing || m_again.insert(pack).second)) m_missing.push_front(pack);
}

void PackDownloads::Want(const std::string& pack) {
    Hurry(pack);
    m_wanted.insert(pack);
    _forgetFailures();
}

void PackDownloads::Update() {
    _unpackSome();
    _fetchNext();
}

void PackDownloads::_fetchNext() {
    constexpr int MostDamaged = 5;  // other servers may have the right pack
    // Wanted packs get through while downloads are off, but not after the storage was full: then
    // SetOn() has to clear m_isFull first.
    const bool isAsked = m_isOn || (!m_wanted.empty() && !m_isFull);
    if (!isAsked || m_missing.empty() || m_running.size() >= m_kind.atOnce || Clock::now() < m_pauseEnd) return;
    const std::vector<std::string> servers = Service::getTexts("contentServers");
    if (servers.empty()) return;
    const T_SystemConfig& config = *StaticDB::GetSystemConfig();
    // The copy also keeps pack valid while _fail() removes it from m_missing and adds it again.
    for (const std::string& pack : std::deque<std::string>(m_missing)) {
        if (m_running.size() >= m_kind.atOnce) return;
        if (!m_isOn && !m_wanted.contains(pack)) continue;
        // Packs in transfer or waiting to be unpacked are still in m_missing and must not be
        // fetched twice.
        if (m_running.contains(pack) || std::ranges::count(m_whole, pack) > 0 || m_damaged[pack] >= MostDamaged)
            continue;
        std::error_code ignored;
        fs::create_directories(fs::path(_pathOf(pack)).parent_path(), ignored);
        // The counter moves on with each request, so a repeated transfer usually goes to another
        // server: with three servers the order is 0, 1, 2, 0.
        const std::string url = servers[m_server++ % servers.size()] + m_kind.service +
                                FormatText("%d.%d.%d/", {config.DownloadRoleVersion0, config.DownloadRoleVersion1,
                                                         config.DownloadRoleVersion2}) +
                                pack;
        const auto request = FetchFile(url, _pathOf(pack), m_packs[pack].size, this,
                                       [this, pack](const engine::HttpResponse&, bool isFull) {
                                           // The response isn't looked at, as the file on disk
                                           // decides. _stopFull() comes second because a failure
                                           // in here may call SetOn(false), which clears m_isFull.
                                           _complete(pack);
                                           if (isFull) _stopFull();
                                       });
        if (!request) return _fail(pack);
        m_running[pack] = request;
    }
}

// Keeps the partial file of a failed transfer for the next one.
void PackDownloads::_complete(const std::string& pack) {
    m_running.erase(pack);
    const std::string path = _pathOf(pack);
    if (SizeOfFile(path) < m_packs[pack].size) return _fail(pack);
    const bool isWhole = Tool_ToUpperCase(Cm::GetMD5(path)) == m_packs[pack].digest;
    if (isWhole) return isArchive(pack) ? m_whole.push_back(pack) : _take(pack);
    engine::log("%s isn't what was announced", pack.c_str());
    // A damaged file is no use as a beginning, so the next transfer starts from nothing.
    DelFile(path);
    ++m_damaged[pack];
    _fail(pack);
}

// The others are tried first. If all of them fail, too, the device may have no connection: the next round waits, each
// time a second longer.
void PackDownloads::_fail(const std::string& pack) {
    constexpr int LongestPause = 60;
    if (std::erase(m_missing, pack)) m_missing.push_back(pack);
    // Counts all failures since the last SetOn() or Want(), while m_failedInRow starts again with
    // each pack that arrives. With a limit of 0 this is never true, as the count is at least 1
    // here.
    if (++m_failures == m_kind.mostFailures) return SetOn(false);
    // A round is one try for each pack that still has to be fetched. With 5 missing packs, 1 of
    // them waiting to be unpacked, it is 4: the 4th failure in a row pauses for 1 second, the 8th
    // for 2, up to 60. At least 1 avoids a division by zero.
    const int round = std::max(m_isOn ? int(m_missing.size()) - int(m_whole.size()) : int(m_wanted.size()), 1);
    if (++m_failedInRow % round == 0)
        m_pauseEnd = Clock::now() + std::chrono::seconds(std::min(m_failedInRow / round, LongestPause));
}

// Downloads stay off until the next login, or until the player switches them on.
void PackDownloads::_stopFull() {
    // SetOn() clears m_isFull, so the flag must be set after it.
    SetOn(false);
    m_isFull = true;
}

// ---- unpacking, in a folder that then replaces the old one, so that half a pack is never used

void PackDownloads::_unpackSome() {
    constexpr std::chrono::milliseconds Budget(4);
    constexpr int MostEntries = 10;
    if (m_whole.empty()) return;
    const std::string beside = folderOf(m_whole.front()) + ".new";
    // No unpacker means that a new pack begins: leftovers of an interrupted run are removed first.
    // Later calls go on with the same unpacker.
    if (!m_unpacker) {
        Tool_RemoveDir(_pathOf(beside));
        CreateFolder(beside);
        m_unpacker = std::make_unique<ZipUnpacker>(_pathOf(m_whole.front()), _pathOf(beside));
    }
    const auto start = Clock::now();
    // Ends after 10 entries or 4 milliseconds, whichever comes first. The clock is read only
    // between entries, so a large one can take longer.
    for (int i = 0; i < MostEntries && Clock::now() - start < Budget; ++i)
        if (const auto end = m_unpacker->Next()) return _finishUnpacking(*end);
}

void PackDownloads::_finishUnpacking(Unpacked result) {
    // Copies the name, since pop_front() destroys the original.
    const std::string pack = m_whole.front(), folder = folderOf(pack);
    m_whole.pop_front();
    m_unpacker.reset();
    // The archive goes whatever the result, so a pack that couldn't be unpacked is downloaded
    // anew.
    DelFile(_pathOf(pack));
    std::error_code failed;
    if (result == Unpacked::Whole) {
        // The old folder has to go first, as a rename doesn't replace a folder that has files in
        // it.
        Tool_RemoveDir(_pathOf(folder));
        fs::rename(_pathOf(folder + ".new"), _pathOf(folder), failed);
    } else {
        Tool_RemoveDir(_pathOf(folder + ".new"));
    }
    if (result == Unpacked::NotWritten) {
        ShowStorageFull();
        _stopFull();
    }
    result == Unpacked::Whole && !failed ? _take(pack) : _fail(pack);
}

void PackDownloads::_take(const std::string& pack) {
    m_failedInRow = 0;
    std::erase(m_missing, pack);
    m_wanted.erase(pack);
    // The digest is noted only now that the pack is in place; after an interruption before this
    // point the record still tells the old state.
    m_record[_keyOf(pack)] = m_packs[pack].digest;
    _save();
    // Comes last, so the receiver finds the pack no longer missing and the record written.
    if (arrived) arrived(folderOf(pack));
}

// ---- progress

i64 PackDownloads::GetBytes() const {
    i64 bytes = 0;
    for (const auto& [pack, facts] : m_packs) bytes += facts.size;
    return bytes;
}

i64 PackDownloads::GetBytesLeft() const {
    i64 bytes = 0;
    // Counts what is still to be transferred: a pack of 1000 bytes with 300 on disk adds 700, and
    // one that waits to be unpacked adds nothing. A negative file size is taken as 0.
    for (const std::string& pack : m_missing)
        if (std::ranges::count(m_whole, pack) == 0)
            bytes += std::max<i64>(m_packs.at(pack).size - std::max<i64>(SizeOfFile(_pathOf(pack)), 0), 0);
    return bytes;
}
