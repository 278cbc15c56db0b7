/*
 * Brings two packages of game files, data and language, to the version that is announced. _check
 * compares the announcement with the record and with the archive on disk, and then leaves the
 * package alone, unpacks it or downloads it. A transfer ends in an MD5 check and in unpacking; if
 * either finds the archive bad, _startAgain deletes it and counts the failure. At the end
 * ChkHintExitGame shows the hint to restart. The record connects these steps across runs: its
 * Unzip member goes from "0" to "1" after unpacking, and to "2" after the hint.
 */
#include "localdata/DownloadResources.h"

#include <json/json.h>

#include <filesystem>

#include "Classes/DBC/StaticDB_SystemConfig.h"
#include "Classes/Logic/Game/Cm.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "localdata/FetchFile.h"
#include "localdata/ZipArchive.h"
#include "platform/Service.h"

namespace fs = std::filesystem;

static constexpr const char* recordFile = "DataMD5.tp";
static constexpr int mostFailures = 3;

// The states of a package under "Unzip".
static constexpr const char *notUnpacked = "0", *unpacked = "1", *hintShown = "2";

static const std::string& shippedData() { return StaticDB::GetSystemConfig()->KqDataVersion; }
static const std::string& shippedTexts() { return StaticDB::GetSystemConfig()->LanVersion; }

DownloadResources::DownloadResources()
    : m_data{"kq_data", "KqData", g_bData_version, g_bData_size, g_bData_md5, shippedData, {}, {}},
      m_language{"lan", "Lan", g_sLanVersion, g_sLanSize, g_sLanMD5, shippedTexts, {}, {}},
      m_servers(Service::getTexts("contentServers")) {
    _resetUrls();
    for (const char* folder : {"icon", "kq_data", "lan"}) CreateFolder(folder);
}

// Each transfer uses the next server.
void DownloadResources::_resetUrls() {
    if (m_servers.empty()) return;
    // The counter runs on and the remainder wraps it: with three servers, 4 picks server 1 and 5
    // picks server 2. Both addresses are built anew, so they also take up versions announced since
    // the last time.
    const std::string& server = m_servers[m_server++ % m_servers.size()];
    m_data.url = server + "/Data/" + m_data.version + '/';
    m_language.url = server + "/Language/" + m_language.version + '/';
}

// ---- the record

// A damaged record counts as missing; otherwise this device would never get new files again.
void DownloadResources::_readDataMD5() {
    // A filled record has been read in this run already, and reading again would undo changes that
    // aren't saved yet.
    if (m_record.isMember("KqDataVersion")) return;
    const auto* files = engine::Files::instance();
    const std::string path = GetWritablePath() + recordFile;
    Json::Value stored;
    if (!files->exists(path) || !CreateJsonValue(files->read(path).value_or(""), stored) || !stored.isObject())
        stored = Json::objectValue;
    // The shipped versions go in first as defaults. They also fix which members exist: the loop
    // below takes over just these, and only if they are texts, so a stored number as KqDataSize is
    // ignored and "0" stays.
    for (const Package* package : {&m_data, &m_language}) _recordShipped(*package);
    for (const std::string& member : m_record.getMemberNames())
        if (stored[member].isString()) m_record[member] = stored[member];
    for (const Package* package : {&m_data, &m_language}) {
        _forgetOutdated(*package);
        if (const std::string version = _record(*package, "Version"); version != package->shippedVersion())
            engine::log("%s%s of version %s, which was published, goes before the game's own, version %s",
                        GetWritablePath().c_str(), package->folder, version.c_str(), package->shippedVersion().c_str());
    }
}

// "0" is no MD5, so _isRecorded doesn't take the shipped files for an announced package.
void DownloadResources::_recordShipped(const Package& package) {
    _setRecord(package, "Version", package.shippedVersion());
    for (const char* member : {"Size", "MD5", "Unzip"}) _setRecord(package, member, notUnpacked);
}

// The game itself was updated since the download. Its own files are newer, and the old ones would hide them while a
// newer package is on its way.
void DownloadResources::_forgetOutdated(const Package& package) {
    // Compared as numbers, because as text "9" would come after "10". A version that doesn't begin
    // with a number counts as 0.
    if (atoi(_record(package, "Version").c_str()) >= atoi(package.shippedVersion().c_str())) return;
    Tool_RemoveDir(GetWritablePath() + package.folder);
    CreateFolder(package.folder);
    _recordShipped(package);
    _saveDataMD5();
}

void DownloadResources::_saveDataMD5() {
    Json::StreamWriterBuilder compact;
    compact["indentation"] = "";
    engine::Files::instance()->write(recordFile, Json::writeString(compact, m_record));
}

std::string DownloadResources::_record(const Package& package, const char* member) const {
    return m_record.get(std::string(package.key) + member, "").asString();
}

void DownloadResources::_setRecord(const Package& package, const char* member, const std::string& value) {
    m_record[std::string(package.key) + member] = value;
}

// All three have to match, so a package that is published again under the same version, but with
// other contents, counts as new.
bool DownloadResources::_isRecorded(const Package& package) const {
    return _record(package, "Version") == package.version && _record(package, "Size") == package.size &&
           _record(package, "MD5") == package.md5;
}

// Also called for a package that was complete when the last run ended; otherwise each start would unpack it and ask for
// a restart again.
void DownloadResources::_recordAnnounced(const Package& package) {
    _setRecord(package, "Version", package.version);
    _setRecord(package, "Size", package.size);
    _setRecord(package, "MD5", package.md5);
    // Saved as "0" before the unpacking begins. If that is interrupted, the next run finds a
    // recorded package that isn't unpacked, and unpacks its archive without a download.
    _setRecord(package, "Unzip", notUnpacked);
    _saveDataMD5();
}

// Reads the record first, because the saved version comes from it. With 100 shipped and 105 saved,
// an announced 105 or 107 passes, while 103 doesn't.
bool DownloadResources::_isDownloadedNewer(const Package& package) {
    _readDataMD5();
    const int announced = atoi(package.version.c_str());
    const int shipped = atoi(package.shippedVersion().c_str());
    const int saved = atoi(_record(package, "Version").c_str());
    // Operators take a broken package back by announcing the one before.
    return package.version.empty() ? saved > shipped : shipped < announced && saved <= announced;
}

// ---- checking the present files

void DownloadResources::ChkDownKqDataXML() {
    // Starting the count anew gives a package that was given up its full number of tries again.
    m_data.failures = 0;
    if (m_data.finished || m_data.running) return;
    _resetUrls();
    _check(m_data);
}

// Unlike the data package, this one is checked again even if it is finished.
void DownloadResources::DownloadLanguageXML() {
    m_language.failures = 0;
    if (!m_language.running) _check(m_language);
}

void DownloadResources::_check(Package& package) {
    const bool isAnnounced = !package.version.empty() && !package.size.empty() && !package.md5.empty();
    if (!isAnnounced || !_isDownloadedNewer(package)) {
        if (const std::string known = _record(package, "Version"); isAnnounced && known != package.version)
            engine::log("%s.zip of version \"%s\" isn't used: only a version above %s is", package.folder,
                        package.version.c_str(), known.c_str());
        package.finished = true;
        return;
    }
    const std::string archive = _archive(package);
    const i64 size = SizeOfFile(archive), expected = strtoll(package.size.c_str(), nullptr, 10);
    // An archive with exactly the recorded size is the complete one of the last package, and new
    // bytes must not be added to it. With 500 bytes recorded and 800 announced, an archive of 500
    // is deleted, while one of 300 counts as the beginning of the new package and is continued.
    const bool isNew = !_isRecorded(package), isOfLast = isNew && std::to_string(size) == _record(package, "Size");
    // This line and the next leave a package that is unpacked already, with its archive still
    // there or gone. They don't set finished, so a package that an earlier run unpacked brings up
    // no hint in this one.
    if (!isNew && size == expected && _record(package, "Unzip") != notUnpacked) return;
    if (!isNew && size < 0 && _record(package, "Unzip") != notUnpacked) return;

    // A complete archive from an earlier run needs no transfer.
    if (size == expected && _chkZipMD5(package)) return _unzipNameZip(package);
    if (isNew && size < expected && !isOfLast) return _downHttpRequest(package);
    // What is left can't be continued: an archive that is too long, has the wrong MD5 or belongs
    // to the last package, or a short one of a recorded package, which was complete when it was
    // recorded.
    DelFile(archive);
    if (!isNew) _setRecord(package, "Unzip", notUnpacked);
    _downHttpRequest(package);
}

bool DownloadResources::_chkZipMD5(const Package& package) const {
    // Only the computed side is put in capitals, so an announced MD5 with small letters doesn't
    // match.
    const bool matches = Tool_ToUpperCase(Cm::GetMD5(_archive(package))) == package.md5;
    engine::log("========= MD5 Verify = %d =========", matches);
    return matches;
}

std::string DownloadResources::_archive(const Package& package) const {
    return GetWritablePath() + package.folder + ".zip";
}

// ---- transfers

// Continues at the end of the archive.
void DownloadResources::_downHttpRequest(Package& package) {
    const std::string name = std::string(package.folder) + ".zip";
    engine::log("/////Down ZIP Begin %s/////", name.c_str());
    package.running = FetchFile(package.url + name, _archive(package), strtoll(package.size.c_str(), nullptr, 10), this,
                                [&](const engine::HttpResponse& response, bool isFull) {
                                    package.running = nullptr;
                                    // running is cleared before this call, because the call may
                                    // start the next transfer and set it again.
                                    if (!isFull) _downloadComplete(package, response);  // the next login tries again
                                });
}

void DownloadResources::_downloadComplete(Package& package, const engine::HttpResponse& response) {
    if (response.succeeded)
        engine::log("/////Down ZIP End %s/////", response.request->url.c_str());
    else
        engine::log("Error DownRES :: %s, %s", response.request->url.c_str(), response.error.c_str());
    // Moves to the next server before the check, so that a retry from _startAgain already goes
    // there. Whether the transfer succeeded only chooses the log line above; the MD5 decides what
    // happens to the archive.
    _resetUrls();
    if (!_chkZipMD5(package)) return _startAgain(package);

    package.hintArmed = false;
    _unzipNameZip(package);
}

// Starts with the first byte, on the next server. A package that keeps failing waits for the next login.
void DownloadResources::_startAgain(Package& package) {
    DelFile(_archive(package));
    // Failures one and two start another transfer, the third gives up. Bad archives and failed
    // unpacking share this count.
    if (++package.failures < mostFailures) return _downHttpRequest(package);
    engine::log("%s.zip of version %s isn't used: announced is a whole zip of %s bytes with the MD5 %s, in capitals",
                package.folder, package.version.c_str(), package.size.c_str(), package.md5.c_str());
}

// ---- unpacking

// The files are unpacked in a folder of their own, which then replaces the old one, so that loaders never see half a
// package.
void DownloadResources::_unzipNameZip(Package& package) {
    if (!_isRecorded(package)) _recordAnnounced(package);
    const std::string archive = _archive(package), folder = GetWritablePath() + package.folder,
                      beside = folder + ".new";
    engine::log("/////Unzip ZIP Begin %s/////", archive.c_str());
    // Files left by an interrupted unpacking would otherwise end up in the new package.
    Tool_RemoveDir(beside);
    CreateFolder(package.folder + std::string(".new"));
    const Unpacked result = unpackZip(archive, beside);
    if (result != Unpacked::Whole) Tool_RemoveDir(beside);
    if (result == Unpacked::Damaged) return _startAgain(package);
    // The archive stays and Unzip is still "0", so a later check unpacks it without another
    // download.
    if (result == Unpacked::NotWritten) return ShowStorageFull();
    // The old files go only now that the new ones are whole. They have to go before the rename,
    // which can't replace a folder with files in it.
    Tool_RemoveDir(folder);
    std::error_code failed;
    fs::rename(beside, folder, failed);
    // finished and Unzip are still unset here, so a later check unpacks the archive again.
    if (failed) return;

    package.finished = true;
    package.failures = 0;
    _setRecord(package, "Unzip", unpacked);
    engine::log("/////Unzip ZIP End %s/////", &package == &m_data ? "[Data]" : "【Lan】");
    // A zip whose entries begin with "kq_data/" would put its files in kq_data/kq_data.
    if (fs::is_directory(folder + '/' + package.folder))
        engine::log("%s.zip has its files in a folder, where the game doesn't look for them", package.folder);
    _saveDataMD5();
    ChkHintExitGame(&package == &m_data ? Data : Language);
}

// ---- the hint

void DownloadResources::_armHint(Package& package) {
    // Once armed, the hint stays so until the next download of the package passes its MD5 check.
    // While IsGuide holds, nothing is armed, and a later call has to do it.
    if (!package.hintArmed && package.finished && !StepManager::m_pThis->IsGuide()) package.hintArmed = true;
}

// Only the state "1" counts: "0" has nothing new to load, and "2" has had its hint.
bool DownloadResources::_isHintDue(const Package& package) const {
    return package.hintArmed && package.finished && _record(package, "Unzip") == unpacked;
}

// A kind other than Data and Language arms both packages.
void DownloadResources::ChkHintExitGame(i32 kind) {
    if (kind != Language) _armHint(m_data);
    if (kind != Data) _armHint(m_language);
    if (!_isHintDue(m_data) && !_isHintDue(m_language)) return;
    // Elsewhere the packages keep the state "1", so the hint remains due for a later call in the
    // home city.
    if (GameLogic::m_pThis->GetState() != State_HomeCity) return;
    // One alert serves both packages. Each unpacked one is marked, even if it isn't the one that
    // was due, so the alert doesn't come twice.
    for (const Package* package : {&m_data, &m_language})
        if (_record(*package, "Unzip") == unpacked) _setRecord(*package, "Unzip", hintShown);
    // Saved before the alert appears, so that a player who quits at once isn't shown the same hint
    // after the restart.
    _saveDataMD5();
    AlertFrame::m_pThis->Show(Alert_RestartForData, true);
}
