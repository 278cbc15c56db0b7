/*
 * Downloads the archive on a worker thread, unpacks it into a folder of its own and moves the
 * files into place. The worker puts its reports in a queue, from which the scheduled _tellDelegate
 * hands them to the delegate one at a time. The stored settings carry the progress from one run to
 * the next, so a restart continues a partial archive, or goes straight to unpacking when the
 * archive was complete. SetPackage has to come before update, and both return at once while the
 * worker runs.
 */
#include "localdata/AssetsManagerEx.h"

#include <filesystem>

#include "engine/Curl.h"
#include "engine/Director.h"
#include "engine/UserDefaults.h"
#include "platform/PlatformImpl.h"

namespace fs = std::filesystem;
using engine::UserDefaults;

static constexpr const char* Installed = "kq-current-version-code";
static constexpr const char* InstalledBy = "kq-installed-by-game-version";
static constexpr const char* Downloaded = "kq-downloaded-version-code";  // downloaded completely, but not unpacked yet
static constexpr const char* Begun = "kq-begun-version-code";  // a part of this version may have been downloaded
static constexpr const char* TotalSize = "kq-downloaded-totalsize";

static UserDefaults* settings() { return UserDefaults::instance(); }

// A missing file counts as 0 bytes, which makes the download start at the beginning.
static i64 sizeOf(const std::string& path) {
    std::error_code missing;
    const auto size = fs::file_size(path, missing);
    return missing ? 0 : i64(size);
}

std::string AssetsManagerEx::getVersion() { return settings()->getText(Installed); }

// The worker passes m_game, the copy taken in the constructor, while setVersion asks PlatformImpl
// at the time of the call.
static void note(const std::string& version, const std::string& game) {
    settings()->setText(Installed, version);
    settings()->setText(InstalledBy, game);
}

void AssetsManagerEx::setVersion(const std::string& version) { note(version, PlatformImpl::GameVersion()); }

void AssetsManagerEx::deleteVersion() {
    // Downloaded has to go as well: if it still named the version, the next update would skip the
    // download and only unpack.
    setVersion("");
    settings()->setText(Downloaded, "");
}

bool AssetsManagerEx::isOutdated() {
    // An empty version means that nothing is installed, so nothing can be outdated. Otherwise any
    // difference between the two game versions counts.
    return !getVersion().empty() && settings()->getText(InstalledBy) != PlatformImpl::GameVersion();
}

AssetsManagerEx::AssetsManagerEx(const std::string& storage) : m_storage(storage), m_game(PlatformImpl::GameVersion()) {
    // The total of an interrupted download lets GetPercent divide by something before the server
    // has told the size again.
    m_total = i64(settings()->getDouble(TotalSize));
    engine::Director::instance()->scheduler().schedule(this, {this, &AssetsManagerEx::_tellDelegate});
}

AssetsManagerEx::~AssetsManagerEx() {
    // The flag makes _onProgress abort the transfer and keeps _install from moving files. The join
    // then waits until the worker no longer uses the members.
    m_stopping = true;
    if (m_worker.joinable()) m_worker.join();
}

void AssetsManagerEx::SetPackage(const std::string& url, const std::string& version) {
    // The worker reads both strings without a lock, so they may change only while it doesn't run.
    if (m_running) return;
    m_url = url;
    m_version = version;
}

int AssetsManagerEx::GetPercent() const {
    const i64 total = m_total;  // the worker changes it meanwhile
    // 30 bytes held of 120 give 25. An unknown total gives 0, and the clamp covers a part that is
    // longer than the remembered total.
    return total > 0 ? int(std::clamp<i64>(m_held * 100 / total, 0, 100)) : 0;
}

void AssetsManagerEx::update() {
    if (m_running || m_url.find(".zip") == m_url.npos) return;
    // A worker that has ended is still joinable, and assigning a new thread to a joinable one
    // would terminate the program.
    if (m_worker.joinable()) m_worker.join();
    m_held = sizeOf(_archive());
    m_percent = -1;
    // Set before the thread starts, so that a second call right after this one returns at the top.
    m_running = true;
    m_worker = std::thread([this] {
        const Report end = _work();
        m_running = false;  // set first, because the delegate may start the next download when it hears of the end
        _report(end);
    });
}

// ---- on the worker's thread

AssetsManagerEx::Report AssetsManagerEx::_work() {
    // A package that an earlier run downloaded completely is only unpacked. An empty version can't
    // be recognized this way and goes through the download each time.
    if (m_version.empty() || settings()->getText(Downloaded) != m_version) {
        _report({Report::Status, Status_Downloading});
        _forgetOthersPart();
        if (const auto error = _download()) return {Report::Error, *error};
        // Flushed before unpacking begins, so that an interruption from here on costs another
        // unpacking but not another download.
        settings()->setText(Downloaded, m_version);
        settings()->flush();
    }
    _report({Report::Status, Status_Unpacking});
    const Unpacked result = _install();
    if (m_stopping) return {Report::Error, Error_Unpacking};                 // the next run unpacks the package
    if (result == Unpacked::NotWritten) return {Report::Error, Error_Full};  // so does the next try
    const bool isInstalled = result == Unpacked::Whole;
    if (isInstalled) note(m_version, m_game);
    // Whole and damaged packages both get here and lose their archive, so a damaged one is fetched
    // again from the first byte. The mark is cleared before the file is deleted; otherwise an
    // interruption between the two could leave a mark for an archive that is gone.
    settings()->setText(Downloaded, "");
    settings()->setDouble(TotalSize, 0);
    settings()->flush();
    m_total = 0;
    std::error_code ignored;
    fs::remove(_archive(), ignored);
    return isInstalled ? Report{Report::Success} : Report{Report::Error, Error_Unpacking};
}

// Deletes a part of another version, because the rest of this version doesn't fit to it.
void AssetsManagerEx::_forgetOthersPart() {
    const std::string begun = settings()->getText(Begun);
    std::error_code ignored;
    if (!begun.empty() && begun != m_version) fs::remove(_archive(), ignored);
    // Stored before the first byte arrives, so that a part left by an interrupted run can be
    // matched to its version.
    settings()->setText(Begun, m_version);
    settings()->flush();
}

// The unnamed argument is 1 in curl, so length is the number of bytes. Returning less than that
// ends the transfer with CURLE_WRITE_ERROR, which _download reports as Error_Full.
static size_t append(char* data, size_t, size_t length, void* file) {
    return fwrite(data, 1, length, static_cast<FILE*>(file));
}

// A part that the server can't continue is deleted, so that the next try gets the whole package.
std::optional<AssetsManagerEx::ErrorCode> AssetsManagerEx::_download() {
    constexpr i64 LeastToResume = 2;
    const std::unique_ptr<CURL, void (*)(CURL*)> transfer(engine::openTransfer(), curl_easy_cleanup);
    if (!transfer) return Error_Transfer;
    m_held = sizeOf(_archive());
    if (m_held < LeastToResume) m_held = 0;
    // "ab" adds to the part that is there. "wb" empties the file, which has to go together with
    // m_held = 0, because the server then sends the package from its start.
    std::unique_ptr<FILE, int (*)(FILE*)> file(fopen(_archive().c_str(), m_held ? "ab" : "wb"), fclose);
    if (!file) return Error_NoFile;

    // curl_easy_setopt is variadic and reads the type that the option calls for, hence the L
    // suffixes and curl_off_t. The low speed pair gives up after 5 seconds below 1 byte per
    // second. FAILONERROR keeps the body of an error answer, status 400 or above, out of the
    // archive.
    const auto set = [&](CURLoption option, auto value) { curl_easy_setopt(transfer.get(), option, value); };
    set(CURLOPT_URL, m_url.c_str());
    set(CURLOPT_WRITEFUNCTION, append);
    set(CURLOPT_WRITEDATA, file.get());
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_XFERINFOFUNCTION, _onProgress);
    set(CURLOPT_XFERINFODATA, this);
    set(CURLOPT_RESUME_FROM_LARGE, curl_off_t(m_held));
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, 5L);
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_REDIR_PROTOCOLS_STR, m_url.starts_with("https://") ? "https" : "http,https");
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_FAILONERROR, 1L);
    CURLcode result = curl_easy_perform(transfer.get());
    // Closing writes the last buffered bytes, so a full disk may show only here. release() keeps
    // the pointer from closing the file a second time.
    const bool isWritten = fclose(file.release()) == 0;
    if (result == CURLE_OK && isWritten) return {};

    constexpr long NoSuchRange = 416;
    long status = 0;
    curl_easy_getinfo(transfer.get(), CURLINFO_RESPONSE_CODE, &status);
    std::error_code ignored;
    // After other failures, such as a timeout, the part stays, and the next run continues at its
    // length.
    if (result == CURLE_RANGE_ERROR || status == NoSuchRange) fs::remove(_archive(), ignored);
    return result == CURLE_WRITE_ERROR || !isWritten ? Error_Full : Error_Transfer;
}

// Called by curl during the transfer; a result other than 0 aborts it. Both counts cover only the
// bytes of this transfer, so m_held is added: with 40 bytes held and 10 of 60 received, the total
// is 100 and the report says 50. While the expected length is unknown, no percentage is reported.
int AssetsManagerEx::_onProgress(void* self, i64 expected, i64 received, i64, i64) {
    auto* manager = static_cast<AssetsManagerEx*>(self);
    if (manager->m_held + std::max(expected, received) > i64(LargestPackage)) return true;
    if (expected <= 0) return manager->m_stopping;
    const i64 total = expected + manager->m_held;
    // curl calls this many times; the exchange limits the writing of settings to a total that has
    // changed.
    if (manager->m_total.exchange(total) != total) {
        settings()->setDouble(TotalSize, double(total));
        settings()->flush();
    }
    manager->_reportPercent(int((manager->m_held + received) * 100 / total));
    return manager->m_stopping;
}

// The paths are collected before the first rename, so that the iterator doesn't walk a tree that
// is being changed. A file of the same name is replaced, and files that the package doesn't
// contain stay. The first error ends the moving.
static bool moveFiles(const fs::path& from, const fs::path& to) {
    std::error_code failed;
    std::vector<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(from, failed))
        if (entry.is_regular_file()) files.push_back(entry.path().lexically_relative(from));
    for (const fs::path& file : files) {
        if (failed) break;
        fs::create_directories((to / file).parent_path(), failed);
        if (!failed) fs::rename(from / file, to / file, failed);
    }
    return !failed;
}

// The files are unpacked in a folder of their own, and moved when all are there. If moving is interrupted, the next run
// unpacks the archive again.
Unpacked AssetsManagerEx::_install() {
    const fs::path beside = m_storage + "unfinished";
    std::error_code failed;
    // Leftovers of an interrupted run would otherwise be moved into the storage together with the
    // new files.
    fs::remove_all(beside, failed);
    fs::create_directory(beside, failed);
    // Unpacking counts from the start again, and -1 differs from any percentage, so its first
    // report gets through.
    m_percent = -1;
    const auto progress = [this](int percent) { _reportPercent(percent); };
    Unpacked result = failed ? Unpacked::NotWritten : unpackZip(_archive(), beside, progress);
    if (result == Unpacked::Whole && !m_stopping && !moveFiles(beside, m_storage)) result = Unpacked::Damaged;
    fs::remove_all(beside, failed);
    return result;
}

// Drops repeats, because the queue is emptied by just one report at a time and would lag behind.
void AssetsManagerEx::_reportPercent(int percent) {
    if (std::exchange(m_percent, percent) != percent) _report({Report::Progress, percent});
}

void AssetsManagerEx::_report(Report report) {
    std::lock_guard lock(m_mutex);
    m_reports.push_back(report);
}

// ---- on the main thread: one report in each frame

void AssetsManagerEx::_tellDelegate(float) {
    Report report;
    {
        // The lock covers only the taking. The delegate runs without it, so a slow one doesn't
        // hold up the worker in _report.
        std::lock_guard lock(m_mutex);
        if (m_reports.empty()) return;
        report = m_reports.front();
        m_reports.pop_front();
    }
    // A report that comes up while no delegate is set is dropped, not kept for a later one.
    if (!m_delegate) return;
    switch (report.kind) {
        case Report::Success:
            return m_delegate->onSuccess();
        case Report::Progress:
            return m_delegate->onProgress(report.value);
        case Report::Error:
            return m_delegate->onError(ErrorCode(report.value));
        case Report::Status:
            return m_delegate->onUpdateStatus(UpdateStatus(report.value));
    }
}
