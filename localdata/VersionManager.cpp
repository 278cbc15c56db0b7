/*
 * Takes a game update from the server's answer to the unpacked files. The answer sets the state
 * and the package address, RequestDownload fetches the archive, and its completion reads the list
 * of files and starts the copying. UpdateFile then has to be called until it returns true. The
 * state guards these steps and is shown on the version screen at each change.
 */
#include "localdata/VersionManager.h"

#include <tinyxml2.h>

#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/Net/Message.h"
#include "Classes/Stage.h"
#include "Classes/UI/System/VersionFrame.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "localdata/ZipArchive.h"
#include "platform/PlatformImpl.h"
#include "xml/Tinyxml_loader.h"

HANDLER(3001, RespVersionValid, MSG_RESP_VERSION_VALID) { VersionManager::m_pThis->RespVersionValid(*m); }

std::string VersionManager::GetVersion() { return PlatformImpl::getInstance()->GameVersion(); }

void VersionManager::_setState(E_VersionState state) {
    m_state = state;
    VersionFrame::m_pThis->Fresh();
}

// Results other than 0 and 1 count as a refusal. The address is stored before the state changes,
// because the change redraws the screen.
void VersionManager::RespVersionValid(const MSG_RESP_VERSION_VALID& answer) {
    enum { Valid, UpdateRequired };
    if (answer.result == UpdateRequired) m_packageUrl = answer.package();
    _setState(answer.result == UpdateRequired ? Version_UpdateRequired
              : answer.result == Valid        ? Version_Valid
                                              : Version_Refused);
}

// The server's name for the archive isn't used, because it could be that of a file of the game.
std::string VersionManager::_archive() const { return GetWritablePath() + "update.zip"; }

void VersionManager::RequestDownload() {
    constexpr size_t MostBytes = 1 << 30;
    // Since the state moves on to Version_Downloading below, a second call during the download
    // does nothing.
    if (m_state != Version_UpdateRequired || m_packageUrl.empty()) return;
    const auto request = engine::Ptr<engine::HttpRequest>::take(new engine::HttpRequest);
    request->url = m_packageUrl;
    request->mostBytes = MostBytes;
    request->timeouts = {.connect = 3, .read = 2};
    request->target = this;
    request->done = [this](engine::HttpResponse& response) { _downloadUpdateZipComplete(response); };
    engine::HttpClient::instance()->send(request);
    _setState(Version_Downloading);
}

// The paths in the archive's list, in its order.
static std::vector<std::string> listedFiles(const std::string& archive) {
    // An archive without a readable info.xml gives an empty list. The name of an element doesn't
    // matter; those without a File attribute are skipped.
    std::vector<std::string> files;
    const std::string list = readZipEntry(archive, "info.xml").value_or("");
    const auto document = Tinyxml_loader::LoadTiXmlCodumentOnData(list.data(), list.size());
    const tinyxml2::XMLElement* root = document ? document->RootElement() : nullptr;
    for (auto* file = root ? root->FirstChildElement() : nullptr; file; file = file->NextSiblingElement())
        if (const char* path = file->Attribute("File")) files.push_back(path);
    return files;
}

// A failed transfer and a failed write end in the same state. RequestDownload refuses that state,
// so another try needs a new answer from the server. New files are appended while m_copied stays,
// so copying goes on behind those of earlier packages.
void VersionManager::_downloadUpdateZipComplete(engine::HttpResponse& response) {
    const bool isSaved = response.succeeded && engine::Files::instance()->write(_archive(), response.body);
    if (!isSaved) return _setState(Version_DownloadFailed);
    for (std::string& file : listedFiles(_archive())) m_files.push_back(std::move(file));
    CreateFolder("tmp");
    _setState(Version_Copying);
    Stage::m_pThis->UpdateGame();
}

// Skips files that the archive lacks, or that would leave the folder.
bool VersionManager::UpdateFile() {
    // With three files, the first three calls return false and the fourth deletes the archive and
    // returns true. The archive has to stay until then, because each call opens it again.
    if (m_copied >= m_files.size()) {
        DelFile(_archive());
        _setState(Version_Updated);
        return true;
    }
    // Counted before it is read, so a file that is skipped can't hold up the ones behind it.
    const std::string& file = m_files[m_copied++];
    const auto content = staysInside(file) ? readZipEntry(_archive(), file) : std::nullopt;
    if (content) engine::Files::instance()->write(GetWritablePath() + "tmp/" + file, *content);
    // The state is the same as before; setting it again redraws the progress.
    _setState(Version_Copying);
    return false;
}
