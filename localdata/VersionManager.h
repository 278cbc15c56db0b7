#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/Record.h"
#include "engine/Ref.h"

namespace engine {
struct HttpResponse;
}

union MSG_RESP_VERSION_VALID {
    RECORD(1024);
    AT(4, u8 result);        // 0: valid; 1: an update is required
    TEXT(5, 1019, package);  // the package's address
};

enum E_VersionState {
    Version_Unknown,
    Version_Checking,
    Version_UpdateRequired,
    Version_Valid,
    Version_Refused,
    Version_Downloading,
    Version_DownloadFailed,
    Version_Copying,
    Version_Updated,
};

// The client's version and the updates that the operators offer. An update package that the game server asks for is
// downloaded, and the files that it lists are copied into the folder "tmp", one after the other.
class VersionManager : public engine::Ref {
  public:
    static inline Single<VersionManager> m_pThis;
    std::string GetVersion();
    void RespVersionValid(const MSG_RESP_VERSION_VALID& answer);
    void RequestDownload();  // call when an update is required
    bool UpdateFile();       // puts one downloaded file in place; true after the last file

    E_VersionState GetState() const { return m_state; }
    size_t GetFileCount() const { return m_files.size(); }
    size_t GetCopiedCount() const { return m_copied; }

    std::string m_updateUrl, m_latestVersion, m_promptVersion;  // versions below m_promptVersion must update

  private:
    void _setState(E_VersionState state);
    void _downloadUpdateZipComplete(engine::HttpResponse& response);
    std::string _archive() const;

    E_VersionState m_state = Version_Unknown;
    std::string m_packageUrl;
    std::vector<std::string> m_files;  // files of all packages so far
    size_t m_copied = 0;
};
