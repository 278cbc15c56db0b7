#pragma once
#include "Classes/Logic/Single.h"

class DownloadResources {
  public:
    static inline Single<DownloadResources> m_pThis;
    bool ChkDataVersionIsLoad();  // whether the downloaded tables are the ones to read
    bool ChkLanVersionIsLoad();   // likewise the language files
};
