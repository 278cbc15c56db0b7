#pragma once
#include "Classes/Logic/Single.h"

class DownloadResources {
  public:
    static inline Single<DownloadResources> m_pThis;
    bool ChkDataVersionIsLoad();      // whether the downloaded tables are the ones to read
    bool ChkLanVersionIsLoad();       // likewise the language files
    void ChkDownKqDataXML();          // starts the download when the server configuration names other tables
    void DownloadLanguageXML();       // likewise the language files
    void ChkHintExitGame(int value);  // offers a restart when what was downloaded asks for one
};
