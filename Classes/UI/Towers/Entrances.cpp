/*
 * Defines the static entrance through which the towers are offered: the screen to open, the action
 * that enters it, the help with its two texts, and a progress text such as "L7" for level 7.
 */
#include "Classes/Logic/Battle/Player_ModeEntries.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Towers/TowerDefenseTipFrame.h"

static std::string level() { return FormatText("L%d", {my<Player_TowerDefence>()->GetTDInfo().level}); }

static const Entrance s_towers(Function_Towers, {.screen = "TowerDefenseMainFrame",
                                                 .enter = [] { my<Player_ModeEntries>()->GoToTowerDefenseNew(); },
                                                 .progress = level,
                                                 .help = [] { TowerDefenseTipFrame::m_pThis->Show(182001, 182002); }});
