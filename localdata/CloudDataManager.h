#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Ref.h"

struct CurlResponse;

enum E_CloudData_State { Cloud_Idle, Cloud_Uploading, Cloud_Downloading };

// Keeps a copy of the account's city layouts on a web service, so that another device can fetch them.
class CloudDataManager : public engine::Ref {
  public:
    static inline Single<CloudDataManager> m_pThis;
    CloudDataManager();
    E_CloudData_State GetCurState() const { return m_state; }
    void ResetAll() { m_state = Cloud_Idle; }
    // False: another transfer runs, there is no service, or nothing to store.
    bool RequestUpload();
    bool RequestDownload();

    // ---- the last backup, as the server knows it: a day like 20240131 (0: there is no backup) and the second of that
    // day
    struct Backup {
        int day = 0, second = 0;
    };
    void AskBackup();  // asks once a login
    void ForgetBackup() { m_backupUser = 0; }
    void SetBackup(Backup backup);
    Backup GetBackup() const;

  private:
    void _setState(E_CloudData_State state);
    void _uploadComplete(CurlResponse& response);
    void _downloadComplete(CurlResponse& response);
    bool _restore(const std::string& name, const std::string& packed);

    E_CloudData_State m_state = Cloud_Idle;
    Backup m_backup;
    i64 m_backupUser = 0;  // the account of the backup
};
