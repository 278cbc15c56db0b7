/*
 * Stores the account's city layouts with a web service and brings them back. An upload writes the
 * layouts to a file, packs it and sends it; a download takes the opposite way and ends in the
 * local data. m_state admits one transfer at a time, and both completions set it back to idle. The
 * tag of a request names the account that it was started for, so an answer that arrives after a
 * change of account is dropped. The time of the last backup is kept apart from this, together with
 * the account it belongs to.
 */
#include "localdata/CloudDataManager.h"

#include <json/value.h>

#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/Game/Cm.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/CurlClient.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Main/EditFrame.h"
#include "Classes/UI/System/CloudDataFrame.h"
#include "engine/Files.h"
#include "localdata/FetchFile.h"
#include "localdata/LocalFileManager.h"
#include "localdata/PackedBlocks.h"
#include "localdata/UserLocalData.h"

static std::string pathOf(const std::string& name) { return GetWritablePath() + "CloudData/" + name; }

// The name under which the service keeps the backup.
static std::string nameOfUser() { return CMD5::MDString(std::to_string(GetUserId()) + "_kq"); }

// Converts one file into the other, which is then complete or doesn't exist.
static bool convert(bool (*how)(FILE*, FILE*), const std::string& from, const std::string& to) {
    using File = std::unique_ptr<FILE, int (*)(FILE*)>;
    // The block below closes both files before anything is deleted, so the caller finds a target
    // with its buffered bytes written. The source is deleted even if the conversion fails.
    bool isWhole = false;
    {
        const File source(fopen(from.c_str(), "rb"), fclose);
        const File target(source ? fopen(to.c_str(), "wb") : nullptr, fclose);
        isWhole = target && how(source.get(), target.get());
    }
    DelFile(from);
    if (!isWhole) DelFile(to);
    return isWhole;
}

CloudDataManager::CloudDataManager() { CreateFolder("CloudData"); }

void CloudDataManager::_setState(E_CloudData_State state) {
    m_state = state;
    CloudDataFrame::m_pThis->Reflash();
}

// ---- the last backup

// Another device may have stored one meanwhile.
static const AtLogin s_askAgain([] {
    if (auto* cloud = CloudDataManager::m_pThis.existing()) cloud->ForgetBackup();
});

// The exchange notes the account before the answer comes, so further calls for it send nothing.
// The cleared backup keeps the screen from showing that of the account before. ForgetBackup sets
// the account to 0, which makes the next call ask again.
void CloudDataManager::AskBackup() {
    constexpr int Tell = 1;
    if (std::exchange(m_backupUser, GetUserId()) == GetUserId()) return;
    m_backup = {};
    RequestBuildingBackTimeLong(Tell);
}

void CloudDataManager::SetBackup(Backup backup) {
    m_backupUser = GetUserId();
    m_backup = backup;
    CloudDataFrame* screen = CloudDataFrame::m_pThis;
    screen->Reflash();
    // The editor has asked for it when it opened.
    if (GameLogic::m_pThis->GetState() == State_LayoutEditing && screen->CheckShow()) screen->Show(true);
}

// What was stored for another account reads as day 0, which stands for no backup.
CloudDataManager::Backup CloudDataManager::GetBackup() const {
    return m_backupUser == GetUserId() ? m_backup : Backup{};
}

// ---- uploading

bool CloudDataManager::RequestUpload() {
    LocalFileManager* files = LocalFileManager::s_pInstance;
    const UserXmlStrData* layouts = files->GetUserXmlStrData(GetUserId());
    if (m_state != Cloud_Idle || g_strCloudDataPushUrl.empty() || !layouts) return false;
    const std::string name = nameOfUser(), packed = pathOf(name) + ".gz";
    // Holds just this account's entry, and as a copy: the change of the index below doesn't reach
    // the local data.
    LayoutFile own;
    own.entries[GetUserId()] = *layouts;
    if (GetEditPlayer()->IsSaving()) own.entries[GetUserId()].nIndex = GetEditPlayer()->GetHomeLayoutIndex();
    // File and archive are made while the state is still idle, so a failure here has nothing to
    // set back.
    if (!files->SaveFile(own, pathOf(name)) || !convert(PackBlocks, pathOf(name), packed)) return false;

    // Comes before send, because a completion sets the state to idle, and setting it afterwards
    // could overwrite that and block later transfers.
    _setState(Cloud_Uploading);
    const auto request = engine::Ptr<CurlRequest>::take(new CurlRequest);
    request->kind = CurlRequest::Upload;
    request->url = g_strCloudDataPushUrl + "?g_id=" + std::to_string(g_GameID);
    request->filePath = packed;
    request->formField = "video";
    request->seconds = 30;
    request->tag = name;
    request->target = this;
    request->done = {this, &CloudDataManager::_uploadComplete};
    CurlClient::getInstance()->send(request);
    return true;
}

// A transfer can succeed although the service refuses the file, so the answer counts too. It has
// to be a JSON object: {} and {"errcode": 0} mean stored, {"errcode": 3} doesn't. The type is
// checked first, because asInt fails on a value that it can't convert.
static bool isStored(const CurlResponse& response) {
    Json::Value answer;
    if (!response.succeeded || !CreateJsonValue(response.body, answer) || !answer.isObject()) return false;
    const Json::Value& error = answer["errcode"];
    return error.isNull() || (error.isConvertibleTo(Json::intValue) && error.asInt() == 0);
}

void CloudDataManager::_uploadComplete(CurlResponse& response) {
    constexpr int Stored = 34683, Failed = 34680, Now = 0;
    if (response.request->tag != nameOfUser()) return _setState(Cloud_Idle);  // another account has signed in since
    const bool succeeded = isStored(response);
    ShowMsg(succeeded ? Stored : Failed);
    if (succeeded) {
        // After a failure the packed file stays until the account's next upload writes over it.
        DelFile(pathOf(response.request->tag) + ".gz");
        RequestBuildingBackTimeLong(Now);
        CloudDataFrame::m_pThis->Close(false);
    }
    _setState(Cloud_Idle);
}

// ---- downloading

bool CloudDataManager::RequestDownload() {
    if (m_state != Cloud_Idle || g_strCloudDataPullUrl.empty()) return false;
    _setState(Cloud_Downloading);
    const auto request = engine::Ptr<CurlRequest>::take(new CurlRequest);
    // The tag serves twice: as the name of the file to fetch, and on arrival as proof that the
    // same account is still signed in.
    request->tag = nameOfUser();
    request->url = g_strCloudDataPullUrl + "?video=" + request->tag + ".gz&g_id=" + std::to_string(g_GameID);
    request->target = this;
    request->done = {this, &CloudDataManager::_downloadComplete};
    CurlClient::getInstance()->send(request);
    return true;
}

void CloudDataManager::_downloadComplete(CurlResponse& response) {
    constexpr int Restored = 34682, Failed = 555;
    // No message here, since the player who is signed in now didn't ask for this.
    if (response.request->tag != nameOfUser()) return _setState(Cloud_Idle);
    const bool succeeded = response.succeeded && _restore(response.request->tag, response.body);
    ShowMsg(succeeded ? Restored : Failed);
    if (succeeded) CloudDataFrame::m_pThis->Close(false);
    _setState(Cloud_Idle);
}

// A backup that is damaged, or belongs to another account, changes nothing.
bool CloudDataManager::_restore(const std::string& name, const std::string& packed) {
    constexpr i64 Largest = 1 << 20;  // because the layouts are read at each start
    LayoutFile stored;
    const std::string plain = pathOf(name);
    if (!engine::Files::instance()->write(plain + ".gz", packed)) return false;
    if (!convert(UnpackBlocks, plain + ".gz", plain)) return false;
    // The limit applies to the unpacked file, as a small archive can grow a lot. A file above
    // 1048576 bytes isn't loaded, so stored stays empty and the search below finds nothing.
    if (SizeOfFile(plain) <= Largest) LocalFileManager::s_pInstance->LoadFile(stored, plain);
    DelFile(plain);
    // Up to here only temporary files and a local object have changed. Searching by the account's
    // id turns away a backup that holds only other accounts.
    UserXmlStrData* layouts = stored.Find(GetUserId());
    if (!layouts) return false;

    UserLocalData* device = UserLocalData::s_pInstance;
    device->SetUserLocalData(ULD_HOME_LAYOUT, layouts);
    device->bChanged[ULD_HOME_LAYOUT] = true;
    device->FlushData(ULD_HOME_LAYOUT);
    // With the editor closed there is nothing to reload; the layouts are already in the local
    // data.
    if (!EditFrame::m_pThis.Shown()) return true;
    // The editor stays at its layout, unless the backup hasn't got it.
    EditPlayer* editor = GetEditPlayer();
    // A failed load means that the layout of this index isn't there, and the index in the local
    // data is taken instead.
    if (!editor->LoadHomeLayout(editor->GetHomeLayoutIndex())) {
        editor->SetHomeLayoutIndex(device->GetHomeLayoutIndex());
        editor->LoadHomeLayout(device->GetHomeLayoutIndex());
    }
    EditFrame::m_pThis->Refresh();
    return true;
}
