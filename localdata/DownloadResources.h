#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// Downloads the data and language packages.
class DownloadResources {
  public:
    static inline Single<DownloadResources> m_pThis;
    void ChkDownKqDataXML() { Unbuilt("DownloadResources::ChkDownKqDataXML"); }
    void DownloadLanguageXML() { Unbuilt("DownloadResources::DownloadLanguageXML"); }
    bool ChkLanVersionIsLoad() { return Unbuilt("DownloadResources::ChkLanVersionIsLoad"); }
    void ChkHintExitGame(int) { Unbuilt("DownloadResources::ChkHintExitGame"); }
};
