/*
 * Describes two entrances to the tower defence, each by its screen and by callbacks for entering,
 * help, progress or limits. The one for two is barred without feature 16 or while the mode isn't
 * active; the new one is entered through Player_ModeEntries.
 */
#include "Classes/Logic/Battle/Player_ModeEntries.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/TowerDefence/Player_TowerDefence.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Common/NormalHelpFrame.h"
#include "Classes/UI/TowerDefence/TowerDefenseTipFrame.h"
#include "platform/Track.h"

constexpr int ForTwo = 2, New = 43, NotNow = 131007;

static void explain() { NormalHelpFrame::m_pThis->Show(BattleEntraceFrame::m_pThis, NormalHelp_TowerDefence); }

static std::string levelOfNew() {
    // Level 7 gives "L7"; level 0 gives no text at all.
    const int level = my<Player_TowerDefence>()->GetTDInfo().level;
    return level ? FormatText("L%d", {level}) : "";
}

// The lambdas read the player's state when they are called, not while this table is being built at
// program start. LacksFeature is tested first, so NotNow is only for users who have the feature.
static const Entrance s_entrances[] = {
    {ForTwo,
     {.screen = "TowerDefenceFrame",
      .isBarred = [] { return LacksFeature(16) || Refuse(!Player_GameSystem::m_pThis->IsTDActive(), NotNow); },
      .help = explain,
      .main = {
          .runs = [] { return Player_GameSystem::m_pThis->IsTDActive() && Player_GameSystem::m_pThis->GetTDTime(); },
          .left = [] { return Player_GameSystem::m_pThis->GetTDTime(); },
          .isBarred = [] { return LacksFeature(16); },
          .opened = Track::TowerDefenceOpened}}},
    {New,
     {.screen = "TowerDefenseMainFrame",
      .enter = [] { my<Player_ModeEntries>()->GoToTowerDefenseNew(); },
      .progress = levelOfNew,
      .help = [] { TowerDefenseTipFrame::m_pThis->Show(182001, 182002); }}},
};
