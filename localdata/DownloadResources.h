#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Std.h"

class D_Image;

class DownloadResources {
  public:
    static inline Single<DownloadResources> m_pThis;
    bool ChkDataVersionIsLoad();      // whether the downloaded tables are the ones to read
    bool ChkLanVersionIsLoad();       // likewise the language files
    void ChkDownKqDataXML();          // starts the download when the server configuration names other tables
    void DownloadLanguageXML();       // likewise the language files
    void ChkHintExitGame(int value);  // offers a restart when what was downloaded asks for one

    // Icons that are fetched when they are first shown.
    bool ChkFileExist(const std::string& name);                    // it is in the writable folder, whole
    void AddDownload(const std::string& name, D_Image* receiver);  // calls its refreshTexture in the end
    void ResetSetImage(D_Image* receiver);                         // it waits no longer
};
