#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Forts/TerritoryEnrollFrame.h"
#include "Classes/UI/Forts/TerritoryFormationFrame.h"
#include "Classes/UI/Forts/TerritoryHelpFrame.h"

static u32 territoryTime() {
    auto* war = ConsortiaTerritoryMgr::m_pThis.get();
    return war->GetPhase() ? KnownFunctionTime(Function_Forts, war->GetTime()) : FunctionTime(Function_Forts);
}

static bool isTerritoryWar() {
    const int phase = ConsortiaTerritoryMgr::m_pThis->GetPhase();
    return HasAllianceHall() && ((phase && phase != Territory_Over) || IsFunctionOpen(Function_Forts)) &&
           territoryTime();
}

static void enterMap() {
    BattleEntraceFrame::m_pThis->Close(false);
    FrameManager::m_pThis->PopToMain();
    ConsortiaTerritoryMgr::m_pThis->GotoTerritoryWorld();
}

// Enters the war if it is running. Otherwise offers the last war's reward, or else the times of the next wars.
static void enterWar() {
    constexpr int NobodyFights = 959725;
    auto* war = ConsortiaTerritoryMgr::m_pThis.get();
    if (war->GetPhase() == Territory_Running)
        return TerritoryFormationFrame::GetHeroes().empty() && *GetTextInfo(NobodyFights)
                   ? AlertSimpleFrame::m_pThis->Show(Phrase::Notice, NobodyFights, enterMap)
                   : enterMap();
    if (war->GetTimeInfo().reward) return war->MyRequestTerritoryReward();
    TerritoryEnrollFrame::m_pThis->Show(nullptr);
}

// The main screen only tells that the war runs. The way there is its card in the hall.
static bool isNoWay() { return true; }

static const Entrance s_forts(Function_Forts,
                              {.screen = "TerritoryFrame",
                               .enter = enterWar,
                               .ranking = ScreenOf("TerritoryRankNewFrame"),
                               .help = [] { TerritoryHelpFrame::m_pThis->Show(nullptr); },
                               .main = {.runs = isTerritoryWar, .left = territoryTime, .isBarred = isNoWay}});
