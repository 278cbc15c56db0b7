/*
 * Registers the entrance to the Ramparts, with its screen, help, time left and the conditions that
 * bar it. Both need the feature and an active event, but only the outer check passes a text to
 * Refuse when the event is off.
 */
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Common/NormalHelpFrame.h"
#include "platform/Track.h"

constexpr int NotNow = 131007;

static void explain() { NormalHelpFrame::m_pThis->Show(BattleEntraceFrame::m_pThis, NormalHelp_TowerDefence); }

static const Entrance s_ramparts(
    Function_Ramparts,
    {.screen = "TowerDefenceFrame",
     .isBarred =
         [] { return LacksFeature(Feature_Ramparts) || Refuse(!Player_GameSystem::m_pThis->IsTDActive(), NotNow); },
     .help = explain,
     .main = {
         .runs = [] { return Player_GameSystem::m_pThis->IsTDActive() && Player_GameSystem::m_pThis->GetTDTime(); },
         .left = [] { return Player_GameSystem::m_pThis->GetTDTime(); },
         .isBarred = [] { return !Player_GameSystem::m_pThis->IsTDActive() || LacksFeature(Feature_Ramparts); },
         .opened = Track::TowerDefenceOpened}});
