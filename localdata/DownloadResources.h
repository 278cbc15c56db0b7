#pragma once
#include <json/value.h>

#include "Classes/Logic/Tools/Single.h"
#include "localdata/PackDownloads.h"

class D_Image;

// Keeps the static tables (kq_data) and the texts (lan) up to date between releases: what the server configuration
// announces is downloaded, checked by its digest and unpacked. The loaders then prefer the downloaded files; the player
// is asked to restart the game for those that were loaded before.
class DownloadResources : public engine::Ref {
  public:
    static inline Single<DownloadResources> m_pThis;
    enum Kind : i32 { All, Data, Language };

    DownloadResources();
    void ChkDownKqDataXML();     // call after the server configuration was read
    void DownloadLanguageXML();  // call after ChkDownKqDataXML
    bool ChkDataVersionIsLoad() { return _isDownloadedNewer(m_data); }
    bool ChkLanVersionIsLoad() { return _isDownloadedNewer(m_language); }
    void ChkHintExitGame(i32 kind);  // offers a restart, but only in the home city and outside guides

    // ---- icons that don't ship with the game. They are downloaded in the background; icons on the screen come first.
    void ChkXML();  // all icons of the list come, if the heroes' packs do; else those shown
    bool ChkFileExist(const std::string& name);  // true if the whole file is in the writable folder
    // Calls the receiver's refreshTexture when the icon is there.
    void AddDownload(const std::string& name, D_Image* receiver);
    void ResetSetImage(D_Image* receiver);  // the receiver no longer waits
    float GetSumByteSize();                 // of all icons, in MB
    float GetSumSizePlan();                 // downloaded percentage, together with the heroes' packs; never goes down

  private:
    struct Package {
        const char* folder;                       // also the name of the archive
        const char* key;                          // prefix of the package's members in the record
        const std::string &version, &size, &md5;  // announced values; empty: no package is announced
        const std::string& (*shippedVersion)();
        std::string url;
        engine::Ptr<engine::HttpRequest> running;
        int failures = 0;  // in a row since the last login
        bool finished = false, hintArmed = true;
    };

    void _resetUrls();
    void _readDataMD5();
    void _saveDataMD5();
    std::string _record(const Package& package, const char* member) const;
    void _setRecord(const Package& package, const char* member, const std::string& value);
    bool _isRecorded(const Package& package) const;
    void _recordShipped(const Package& package);
    void _recordAnnounced(const Package& package);
    void _forgetOutdated(const Package& package);
    bool _isDownloadedNewer(const Package& package);

    void _check(Package& package);
    void _downHttpRequest(Package& package);
    void _downloadComplete(Package& package, const engine::HttpResponse& response);
    void _startAgain(Package& package);
    bool _chkZipMD5(const Package& package) const;
    void _unzipNameZip(Package& package);
    void _armHint(Package& package);
    bool _isHintDue(const Package& package) const;
    std::string _archive(const Package& package) const;

    PackDownloads& _icons();
    void _updateIcons(float);
    void _showArrived(const std::string& folder);

    engine::Ptr<PackDownloads> m_icons;
    std::map<std::string, std::vector<D_Image*>> m_waiting;  // by the folder for which the pictures wait
    float m_bestPercent = 0;

    Package m_data, m_language;
    Json::Value m_record;  // record of downloads, saved in DataMD5.tp
    std::vector<std::string> m_servers;
    size_t m_server = 0;  // the server to ask next
};
