#pragma once
#include "Classes/DBC/StaticDB_SystemConfig.h"
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// Downloads the pictures of heroes and soldiers, a pack for each role.
class DownloadRoleResources {
  public:
    static inline Single<DownloadRoleResources> m_pThis;

    static bool IsOpenFunction() { return StaticDB::GetSystemConfig()->DownloadRoleSwitch == 1; }
    static bool IsInFirstHalf(std::string_view role) {  // of the alphabet: pictures and packs stand in two folders
        const int letter = role.empty() ? 0 : role[0] | 0x20;
        return letter >= 'a' && letter <= 'p';
    }
    static const char* GetDirName(std::string_view role) { return IsInFirstHalf(role) ? "r2" : "r1"; }

    void AddDownloadRole(const std::string&, bool) { Unbuilt("DownloadRoleResources::AddDownloadRole"); }
    void Update() { Unbuilt("DownloadRoleResources::Update"); }
    void ChkRoleXML() { Unbuilt("DownloadRoleResources::ChkRoleXML"); }
    void ResetAllData() { Unbuilt("DownloadRoleResources::ResetAllData"); }
};
