#pragma once
#include "Classes/DBC/StaticDB_SystemConfig.h"
#include "Classes/Logic/Tools/Single.h"
#include "localdata/PackDownloads.h"

// Downloads the pictures of heroes and soldiers, a pack for each role.
class DownloadRoleResources {
  public:
    static inline Single<DownloadRoleResources> m_pThis;
    DownloadRoleResources();

    static bool IsOpenFunction() { return StaticDB::GetSystemConfig()->DownloadRoleSwitch == 1; }
    static bool IsInFirstHalf(std::string_view role) {  // by its first letter: pictures and packs stand in two folders
        const int letter = role.empty() ? 0 : role[0] | 0x20;
        return letter >= 'a' && letter <= 'p';
    }
    static const char* GetDirName(std::string_view role) { return IsInFirstHalf(role) ? "r2" : "r1"; }
    static bool IsUnpacked(const std::string& role);

    void AddDownloadRole(const std::string& role, bool first);
    void Update();

    // ---- the player's switch. It is on from a start on Wi-Fi, and rests while the network costs something.
    bool IsDownSwitch() const { return m_packs->IsOn(); }
    void onDownSwitch();

    i64 GetSumByte() const { return m_packs->GetBytes(); }
    i64 GetResidueByte() const { return m_packs->GetBytesLeft(); }
    float GetSumByteSize() const { return float(GetSumByte()) / (1 << 20); }  // in MB
    int GetUnzipNum() const { return int(m_packs->GetWaitingCount()); }

  private:
    engine::Ptr<PackDownloads> m_packs;
    bool m_isNetworkFree, m_comesBack = false;  // with the next free network
};
