#include "localdata/DownloadResources.h"

#include "engine/Log.h"

bool DownloadResources::ChkDataVersionIsLoad() { return Unbuilt("DownloadResources::ChkDataVersionIsLoad"); }
bool DownloadResources::ChkLanVersionIsLoad() { return Unbuilt("DownloadResources::ChkLanVersionIsLoad"); }
void DownloadResources::ChkDownKqDataXML() { Unbuilt("DownloadResources::ChkDownKqDataXML"); }
void DownloadResources::DownloadLanguageXML() { Unbuilt("DownloadResources::DownloadLanguageXML"); }
void DownloadResources::ChkHintExitGame(int) { Unbuilt("DownloadResources::ChkHintExitGame"); }
bool DownloadResources::ChkFileExist(const std::string&) { return Unbuilt("DownloadResources::ChkFileExist"); }
void DownloadResources::AddDownload(const std::string&, D_Image*) { Unbuilt("DownloadResources::AddDownload"); }
void DownloadResources::ResetSetImage(D_Image*) { Unbuilt("DownloadResources::ResetSetImage"); }
