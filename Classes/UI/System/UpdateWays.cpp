/*
 * Holds the steps that several windows share for updating and logging in. ContinueWithout joins
 * them: it starts the resource update if one is due, and otherwise logs in without the new
 * version.
 */
#include "Classes/UI/System/UpdateWays.h"

#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/System/UpdateFrame.h"
#include "localdata/VersionManager.h"
#include "platform/PlatformImpl.h"

void OpenUpdatePage() {
    constexpr u8 WithoutStore = Lang_Chinese;  // this language's edition has no store
    const std::string& page = VersionManager::m_pThis->m_updateUrl;
    if (g_Lang == WithoutStore)
        PlatformImpl::getInstance()->BrowserToJump(page, true);
    else
        PlatformImpl::BrowerToMarket(page);
    GameLogic::m_pThis->Exit();
}

void LogInAgain() {
    GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, true);
    GameLogic::m_pThis->ConnectLoginSrv();
}

bool NeedsResources() {
    // An installed package newer than the required one is enough.
    return Version_StrToInt(AssetsManagerEx::getVersion()) < Version_StrToInt(UpdateFrame::m_pThis->GetVersion());
}

bool ContinueWithout() {
    if (NeedsResources()) {
        // The update takes over from here, so there is no login yet, and false tells the caller
        // so.
        GameLogic::m_pThis->SetGameState(State_Update);
        return false;
    }
    GameLogic::m_pThis->SetIsSelectSkipUpdate(true);
    LogInAgain();
    return true;
}
