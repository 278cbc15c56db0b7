/*
 * Takes the client from launch to the login screen, and handles a change of language, the exit and
 * the player's consent. Start-up is a row of stages that DoInit works through over one or more
 * calls; a stage that has to wait is tried again on the next call. The consent part keeps agreed
 * and refused purposes in two lists that never share a purpose, and derives the tracking answer
 * from them.
 */
#include "Classes/Logic/Game/GameLogic.h"

#include "Classes/DBC/StaticDB.h"
#include "Classes/DBC/StaticDB_Language.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Login/NoticeVersionFrame.h"
#include "Classes/UI/System/CMPProtocolFrame.h"
#include "Classes/UI/System/UpdateFrame.h"
#include "engine/Audio.h"
#include "engine/Files.h"
#include "engine/Label.h"
#include "engine/UserDefaults.h"
#include "localdata/UserSettings.h"
#include "platform/ChannelEventMgr.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_CustomCache.h"

// ---- start-up

GameLogic::GameLogic() { DelFile(GetWritablePath() + "0_log.gz"); }

// Only notes that the SDK is ready, so it may come before or after the other stages have run.
void GameLogic::Velkit_Inited() { g_bVelkit_Inited = true; }

// Runs one stage, or with "all" as many as can run now. The loop then ends through the returns:
// when a stage has to wait, or when start-up is finished. A waiting stage isn't counted, so the
// next call starts with it again.
void GameLogic::DoInit(bool all) {
    do {
        if (m_initFinished || !g_bFileUtilsInit) return;
        if (g_biPoneSreenOffset >= 1) PlatformImpl::getInstance()->SetScreenOffset(g_biPoneSreenOffset, 0);
        if (_isExpansionLoading() || !_runInitStage()) return;
        ++m_initStage;
    } while (all);
}

// When a download has just ended, the platform is told to look for the file, and is then asked
// once more, because its answer may have changed through that call. Until it says no, DoInit runs
// no stage.
bool GameLogic::_isExpansionLoading() {
    PlatformImpl* platform = PlatformImpl::getInstance();
    const bool wasLoading = m_expansionLoading;
    m_expansionLoading = platform->IsDownApkExpansion();
    if (wasLoading && !m_expansionLoading) {
        platform->ApkExpansionFileExist(false);
        m_expansionLoading = platform->IsDownApkExpansion();
    }
    return m_expansionLoading;
}

// False: the stage has to wait, and is run again.
bool GameLogic::_runInitStage() {
    PlatformImpl* platform = PlatformImpl::getInstance();
    switch (m_initStage) {
        case 0:
            platform->ApkExpansionFileExist(false);
            return true;
        case 1:
            if (engine::Files::instance()->isExpansionFileValid()) return true;
            // Back to the first stage. False keeps DoInit from adding one, so the next call looks
            // for the file again and then repeats this test.
            m_initStage = 0;
            platform->ApkExpansionFileExist(true);
            return false;
        case 2:
            g_bAmazonLanguage = platform->IsAmazon();
            g_bIsMultidexLanguage = platform->IsMultidexLanguage();
            UpdateFrame::m_pThis->Init();  // loads what an earlier run has installed
            LoadConfigFile();
            // Comes before the font stages, which ask StaticDB for their folder.
            StaticDB::Init();
            AudioManager::m_pThis->Init();
            FrameManager::m_pThis->Init();
            g_RemoveUnusedTextures = true;
            DoCheckNotify(false);
            NetMessage::Instance()->Init();
            NetMessage::Instance()->SetIPv6DomainName(g_IPv6DomainName);
            my<Player>()->Init();
            return true;
        // The fonts are read before the first screen needs them.
        case 3:
            engine::BitmapLabel::create("", StaticDB::GetFontRoot() + "font_1.fnt");
            return true;
        case 4:
            engine::BitmapLabel::create("", StaticDB::GetFontRoot() + "font_2.fnt");
            return true;
        // Reached as stage 5, after both fonts, and repeated until the SDK is ready.
        default:
            if (!g_bVelkit_Inited) return false;
            // Set before the state changes, so that a DoInit called during the change returns at
            // once.
            m_initFinished = true;
            SetGameState(State_Login);
            return true;
    }
}

// ---- language and exit

void GameLogic::LangChange(u8 language) {
    // The current language, and one that the language table doesn't know, change nothing.
    if (language == g_Lang || !StaticDB::GetLangInfo(language)) return;
    // Set before the saving and loading below, so that those steps already see the new language.
    g_Lang = g_ScreenMarks.language = language;
    g_IsFontTTF = IsArial();
    PlatformImpl* platform = PlatformImpl::getInstance();
    if (g_bAmazonLanguage || g_bIsMultidexLanguage) platform->setLanguage(language);
    SaveLocalFile();
    LoadConfigFile();
    StaticDB::LoadTextInfo();
    D_CustomCache::Instance()->Clear();  // because cells keep texts of the old language
    // Closed and shown again only now, after the new texts have been loaded.
    MsgInfoFrame::m_pThis->Close(true);
    MsgInfoFrame::m_pThis->Show();
    ReloadGame();
    // The step goes back to idle before the new login connection begins.
    SetConSrvStep(ConSrv_Idle, true);
    ConnectLoginSrv();
    platform->ClearRegisterdKey();
}

// The order matters: chat and local file are saved before the flush, so that whatever they put
// into the user defaults is written too. The platform's exit comes last, because nothing after it
// can be relied on to run.
void GameLogic::Exit() {
    engine::Audio::instance()->end();
    my<Player_Chat>()->SaveChatList();
    SaveLocalFile();
    engine::UserDefaults::instance()->flush();
    NetMessage::Instance()->CloseConnect();
    engine::Director::instance()->end();
    PlatformImpl::getInstance()->ExitGame();
}

// ---- consent

void GameLogic::SetAgreementSigningStatus(int state, int dialogKind, const std::array<std::string, 8>& texts) {
    constexpr int ToBeSigned = 1, VersionNotice = 3;
    // Any state but 1 counts as settled. The flag is set before the held events are sent, so
    // GetTrackingConsent already has an answer for them.
    m_consentSettled = state != ToBeSigned;
    if (m_consentSettled) {
        ChannelEventMgr::getInstance()->SendHeld();
        return CheckAgreementsEnd();
    }
    // An open form stays as it is; a form whose answer couldn't be passed on comes again.
    if (dialogKind == VersionNotice)
        NoticeVersionFrame::m_pThis->checkShowEUNormal(texts[6], texts[7], texts[2], texts[5]);
    else
        CMPProtocolFrame::m_pThis->showOnGameEnter(texts);
}

// Other kinds leave the earlier value as it is.
void GameLogic::ShowDiffAccountFrame(u8 kind) {
    if (kind == 1 || kind == 2) g_btShowDiffAccount = kind;
}

// Moves an answer to the other list, so the latest one wins. The same answer given twice is kept
// once.
static void move(const std::string& purpose, std::vector<std::string>& from, std::vector<std::string>& to) {
    if (std::ranges::count(to, purpose) == 0) to.push_back(purpose);
    std::erase(from, purpose);
}

void GameLogic::SetVecCMPAgree(const std::string& purpose) { move(purpose, m_refused, m_agreed); }
void GameLogic::SetVecCMPDisAgree(const std::string& purpose) { move(purpose, m_agreed, m_refused); }

void GameLogic::CleanVecCMPAgreeAndDisAgree() {
    m_agreed.clear();
    m_refused.clear();
}

// False can mean refused or not answered yet.
bool GameLogic::GetProtocolIsSelect(const std::string& purpose) const {
    return std::ranges::count(m_agreed, purpose) > 0;
}

// Has three answers: a refusal of analytics counts at once, even before consent is settled;
// without one the answer is yes when settled, and empty until then.
std::optional<bool> GameLogic::GetTrackingConsent() const {
    if (std::ranges::count(m_refused, Purpose_Analytics) > 0) return false;
    return m_consentSettled ? std::optional(true) : std::nullopt;
}

// Joins with commas, so "1" and "3" give "1,3". The last element is known by its address, not its
// text, so an equal text earlier in the list still gets its comma.
static std::string join(const std::vector<std::string>& purposes) {
    std::string text;
    for (const std::string& purpose : purposes)
        if (!purpose.empty()) text += &purpose == &purposes.back() ? purpose : purpose + ',';
    return text;
}

std::string GameLogic::GetCMPProtocolAgrees() const { return join(m_agreed); }
std::string GameLogic::GetCMPProtocolDisagrees() const { return join(m_refused); }
