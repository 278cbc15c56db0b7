#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// Downloads the heroes' pictures.
class DownloadRoleResources {
  public:
    static inline Single<DownloadRoleResources> m_pThis;
    void Update() { Unbuilt("DownloadRoleResources::Update"); }
    void ChkRoleXML() { Unbuilt("DownloadRoleResources::ChkRoleXML"); }
    void ResetAllData() { Unbuilt("DownloadRoleResources::ResetAllData"); }
};
