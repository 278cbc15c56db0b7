/*
 * Uploads the player's home layout or downloads the stored one, one transfer at a time.
 * CloudDataManager holds the state of the transfer and the backup; isBusy reads it and holds back
 * both buttons and the closing of the window while something runs. CheckShow finds out whether a
 * download should be offered, and leaves the answer in m_offersOnlyDownload for the next filling,
 * which uses it up.
 */
#include "Classes/UI/System/CloudDataFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "engine/Format.h"
#include "localdata/CloudDataManager.h"
#include "localdata/LocalFileManager.h"
#include "uitoolkit/D_Canvas.h"

static CloudDataManager* cloud() { return CloudDataManager::m_pThis; }

// True: a transfer is still running, and the player was told so.
static bool isBusy() {
    constexpr int StillUploading = 34681, StillDownloading = 34676;
    return Refuse(cloud()->GetCurState() == Cloud_Uploading, StillUploading) ||
           Refuse(cloud()->GetCurState() == Cloud_Downloading, StillDownloading);
}

// Only answers the question and sets the flag. The flag is cleared first, so that an early return
// can't leave an old offer behind.
bool CloudDataFrame::CheckShow() {
    m_offersOnlyDownload = false;
    if (IsShow() || cloud()->GetCurState() != Cloud_Idle || cloud()->GetBackup().day < 1) return false;
    // A backup exists, but this device has no data for the user.
    m_offersOnlyDownload = !LocalFileManager::s_pInstance->GetUserXmlStrData(GetUserId());
    return m_offersOnlyDownload;
}

void CloudDataFrame::Reflash() {
    if (IsShow()) _fillAnew();
}

void CloudDataFrame::_initUI() {
    Click("UploadCanvs", &CloudDataFrame::_upload);
    Click("DownloadCanvs", &CloudDataFrame::_download);
}

void CloudDataFrame::_setText() { SetTitle(GetTextInfo(34671)); }

static std::string timeOf(const CloudDataManager::Backup& backup) {
    // The day holds year, month and day as decimal digits, and the second counts from midnight:
    // 45296 gives 45296 / 3600 = 12 and 2096 / 60 = 34, so 12:34.
    return engine::format("%04d-%02d-%02d %02d:%02d", backup.day / 10000, backup.day % 10000 / 100, backup.day % 100,
                          backup.second / 3600, backup.second % 3600 / 60);
}

void CloudDataFrame::_initData() {
    constexpr int Upload = 34674, Uploading = 34678, Download = 34675, Downloading = 34679;
    constexpr int NoBackup = 34677, OnlyDownload = 34684, LastBackup = 34672;
    // Comes before the manager is read, so that the lines below show its state after the reset.
    if (m_lastUser != GetUserId()) cloud()->ResetAll();
    TextId("UploadCanvs.Txt", cloud()->GetCurState() == Cloud_Uploading ? Uploading : Upload);
    TextId("DownloadCanvs.Txt", cloud()->GetCurState() == Cloud_Downloading ? Downloading : Download);

    const CloudDataManager::Backup backup = cloud()->GetBackup();
    const bool hasBackup = backup.day > 0, onlyDownload = hasBackup && m_offersOnlyDownload;
    // The offer counts for one filling. When Reflash fills the window again, the upload is open to
    // the player, too.
    m_offersOnlyDownload = false;
    TextId("TxtLabel", !hasBackup ? NoBackup : onlyDownload ? OnlyDownload : LastBackup, timeOf(backup));
    Get("UploadCanvs")->SetTouchEnable(!onlyDownload);
    Get("DownloadCanvs")->SetTouchEnable(hasBackup);
    Grey("UploadCanvs.Img", onlyDownload);
    Grey("DownloadCanvs.Img", !hasBackup);
}

void CloudDataFrame::_upload() {
    constexpr int Failed = 34680;
    if (isBusy()) return;
    // Saved first, so that the upload is requested with the home as it stands now.
    GetEditPlayer()->SaveCurHomeLayout();
    Refuse(!cloud()->RequestUpload(), Failed);
}

void CloudDataFrame::_download() {
    constexpr int Failed = 555;
    if (!isBusy()) Refuse(!cloud()->RequestDownload(), Failed);
}

bool CloudDataFrame::KeyBackClick() { return isBusy(); }

void CloudDataFrame::_closeClickEvt(D_Control* control) {
    // During a transfer the click only brings the message from isBusy, and the window stays.
    if (!isBusy()) FormBase::_closeClickEvt(control);
}
