#include "localdata/DownloadResources.h"

#include "engine/Log.h"

bool DownloadResources::ChkDataVersionIsLoad() { return Unbuilt("DownloadResources::ChkDataVersionIsLoad"); }
bool DownloadResources::ChkLanVersionIsLoad() { return Unbuilt("DownloadResources::ChkLanVersionIsLoad"); }
