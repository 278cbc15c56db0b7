/*
 * Fetches the resource package and puts it to use. InitPackageUrl has to supply the address and
 * version before the window opens, because _initData hands them to the AssetsManagerEx and starts
 * it; its callbacks then move the bar and switch between the two phases. On success the package's
 * folder joins the search path, the texts are loaded again and the game logs in anew. Init also
 * takes up a package that was installed earlier.
 */
#include "Classes/UI/System/UpdateFrame.h"

#include "Classes/DBC/StaticDB_Language.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Login/LoadBar.h"
#include "Classes/UI/Login/SupportButton.h"
#include "Classes/UI/System/UpdateWays.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "engine/Log.h"
#include "platform/PlatformImpl.h"

constexpr const char* Folder = "Kq_Res_Dir";

AssetsManagerEx& UpdateFrame::_package() {
    if (m_package) return *m_package;
    CreateFolder(Folder);
    m_package = engine::Ptr<AssetsManagerEx>::take(new AssetsManagerEx(GetWritablePath() + Folder + "/"));
    m_package->setDelegate(this);
    return *m_package;
}

// The game itself was updated since: the old package would hide its newer files.
static void removeOutdated() {
    if (!AssetsManagerEx::isOutdated()) return;
    Tool_RemoveDir(GetWritablePath() + Folder);
    // Folder and version go together. If the version stayed, Init would add a search path for
    // files that are gone.
    AssetsManagerEx::deleteVersion();
}

void UpdateFrame::Init() {
    removeOutdated();
    const std::string version = AssetsManagerEx::getVersion(), folder = GetWritablePath() + Folder;
    // Init runs again after each successful download, but the path may be added only once:
    // exchange sets the flag and returns its old value. Without a version the flag isn't touched,
    // so a later call can still add the path.
    if (version.empty() || std::exchange(m_isPreferred, true)) return;
    engine::Files::instance()->addSearchPath(folder);
    engine::log("%s of version %s, which was published, goes before the game's own files", folder.c_str(),
                version.c_str());
}

void UpdateFrame::InitPackageUrl(const std::string& url, const std::string& version, const std::string&) {
    m_url = url;
    m_version = version;
}

void UpdateFrame::_initUI() {
    SupportButton::Bind(*this, true);
    BlackenLoadLabels(*this);
}

void UpdateFrame::_setText() { SupportButton::SetText(*this); }

void UpdateFrame::_initData() {
    _showPhase(false);
    _package().SetPackage(m_url, m_version);
    _package().update();
    // Draws the manager's own percentage over the 0 that _showPhase has set.
    onProgress(_package().GetPercent());
}

void UpdateFrame::Close(bool) {
    if (IsShow()) BaseFrame::Close(false);
}

// ---- progress

void UpdateFrame::_showPhase(bool isUnpacking) {
    constexpr int Downloading = 556, Unpacking = 557;
    m_isUnpacking = isUnpacking;
    if (GetRoot()) TextId("LoadCanvs.TipLabel", isUnpacking ? Unpacking : Downloading);
    onProgress(0);
}

void UpdateFrame::onUpdateStatus(AssetsManagerEx::UpdateStatus status) {
    const bool isUnpacking = status == AssetsManagerEx::Status_Unpacking;
    // Only a change of phase counts, as _showPhase sends the bar back to the start of its phase.
    if (isUnpacking != m_isUnpacking) _showPhase(isUnpacking);
}

// Downloading fills the first 70 percent of the bar, unpacking the rest. Every 20 percent another picture is shown.
void UpdateFrame::onProgress(int percent) {
    constexpr float Download = 0.7f;
    constexpr int Pictures = 5, EnglishPictures = 2;
    if (!IsShow() || !GetRoot()) return;
    // Half of the download gives 0.35 and picture 35 / 20 + 1 = 2; half of the unpacking gives 0.7
    // + 0.5 * 0.3 = 0.85 and picture 5. At the end the sum would be 6, hence the limit.
    const float part = float(percent) / 100;
    const float whole = std::min(m_isUnpacking ? Download + part * (1 - Download) : part * Download, 1.f);
    ShowLoadProgress(*this, whole);
    const int picture = std::min(int(whole * 100) / 20 + 1, Pictures);
    const int language = std::max(PlatformImpl::getInstance()->getSysLanguage(), 0);
    const auto file = [&](int folder) { return FormatText("ui/res/load_bk/%d/%d.jpg", {folder, picture}); };
    Image("BackgroundImg", file(engine::Files::instance()->exists(file(language)) ? language : EnglishPictures));
}

// ---- after the update

static void logIn() {
    GameLogic::m_pThis->SetGameState(State_Login);  // before ReloadGame, which does nothing during an update
    GameLogic::m_pThis->ReloadGame();
    LogInAgain();
}

void UpdateFrame::onSuccess() {
    // Goes first, so that the texts are read with the package's folder in the search path.
    Init();
    StaticDB::LoadTextInfo();  // the title page has read the old texts
    const bool hasPlayed = SceneManager::GetInstance()->GetSelfScene()->GetMapLayer();
    if (!hasPlayed) return logIn();
    AlertFrame* alert = AlertFrame::m_pThis;  // the tables that were read for the city stay the old ones
    alert->Show(Alert_RestartForData, true);
    // Logs in however the alert was closed; its answer is ignored.
    alert->setCloseCallBack([](bool) { logIn(); });
}

void UpdateFrame::onError(AssetsManagerEx::ErrorCode code) {
    constexpr int NotWhole = 555, Full = 226;
    const char* fault = code == AssetsManagerEx::Error_Unpacking ? "is no whole zip"
                        : code == AssetsManagerEx::Error_Full    ? "finds no room"
                                                                 : "can't be fetched";
    // The log tells a failed download from a broken zip, while the player sees the same text for
    // both. The address is logged without its query.
    engine::log("the package of version %s %s: %s", m_version.c_str(), fault, engine::WithoutQuery(m_url).c_str());
    AlertFrame::m_pThis->Show(Alert_UpdateFailed, {code == AssetsManagerEx::Error_Full ? Full : NotWhole});
}
