#pragma once
#include <atomic>
#include <mutex>
#include <thread>

#include "engine/Ref.h"
#include "localdata/ZipArchive.h"

class AssetsManagerExDelegateProtocol;

// Downloads one package of resources into a folder, continues an interrupted download, and unpacks the package there:
// all of it, or nothing. A thread does the work; the delegate is called on the main thread.
class AssetsManagerEx : public engine::Ref {
  public:
    enum ErrorCode { Error_NoFile = 0, Error_Transfer = 1, Error_Unpacking = 3, Error_Full = 4 };
    enum UpdateStatus { Status_Downloading = 0, Status_Unpacking = 2 };

    explicit AssetsManagerEx(const std::string& storage);
    ~AssetsManagerEx() override;
    void SetPackage(const std::string& url, const std::string& version);  // the next package; url "": none
    void setDelegate(AssetsManagerExDelegateProtocol* delegate) { m_delegate = delegate; }
    void update();           // does nothing while the thread works
    int GetPercent() const;  // how much of the package has been downloaded

    // ---- the installed package
    static std::string getVersion();
    static void setVersion(const std::string& version);
    static void deleteVersion();
    static bool isOutdated();  // true if an earlier version of the game has installed it

  private:
    struct Report {
        enum Kind { Success, Progress, Error, Status } kind;
        int value = 0;
    };
    Report _work();
    void _forgetOthersPart();
    std::optional<ErrorCode> _download();
    Unpacked _install();
    void _report(Report report);
    void _reportPercent(int percent);
    void _tellDelegate(float);
    std::string _archive() const { return m_storage + "kq-res-package.zip"; }
    static int _onProgress(void* self, i64 expected, i64 received, i64, i64);

    const std::string m_storage, m_game;  // m_game: the game's version
    std::string m_url, m_version;
    AssetsManagerExDelegateProtocol* m_delegate = nullptr;

    std::thread m_worker;
    std::atomic<bool> m_running = false, m_stopping = false;
    std::atomic<i64> m_held = 0, m_total = 0;  // bytes of the package
    int m_percent = -1;                        // the percentage that was last reported
    std::mutex m_mutex;
    std::deque<Report> m_reports;  // the mutex protects these
};

class AssetsManagerExDelegateProtocol {
  public:
    virtual ~AssetsManagerExDelegateProtocol() = default;
    virtual void onError(AssetsManagerEx::ErrorCode code) = 0;
    virtual void onProgress(int percent) = 0;
    virtual void onSuccess() = 0;
    virtual void onUpdateStatus(AssetsManagerEx::UpdateStatus status) = 0;
};
