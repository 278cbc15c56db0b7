#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Std.h"

// The client's version and the updates that the operators offer.
class VersionManager {
  public:
    static inline Single<VersionManager> m_pThis;
    std::string GetVersion();
    bool UpdateFile();  // puts one downloaded file in place; true after the last

    std::string m_updateUrl, m_latestVersion, m_promptVersion;  // below the latter an update is required
};
