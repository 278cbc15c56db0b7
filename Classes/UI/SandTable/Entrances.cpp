/*
 * Leads to the Sand Table from its own entrance and from the bag. Both ways call GoToPuzzle, and
 * both depend on Feature_SandTable. The static objects hold lambdas, so the player's data is
 * looked up when one is called and not at program start.
 */
#include "Classes/Logic/Battle/Player_ModeEntries.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Bag/ItemWay.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Common/NormalHelpFrame.h"

static const Entrance s_sandTable(Function_SandTable,
                                  {.screen = "STMainFrame",
                                   .enter = [] { my<Player_ModeEntries>()->GoToPuzzle(); },
                                   .isBarred = [] { return LacksFeature(Feature_SandTable); },
                                   .help = [] { NormalHelpFrame::m_pThis->Show(nullptr, NormalHelp_SandTable); }});

// In the bag, the keys of the Sand Table's chests lead there, too.
static const ItemWays s_ways({{{59}, {.feature = Feature_SandTable, .leaves = true, .open = [](auto&) {
                                          my<Player_ModeEntries>()->GoToPuzzle();
                                      }}}});
