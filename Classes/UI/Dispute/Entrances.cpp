/*
 * Sets up the dispute's entrance: entering calls GoToPT, LacksIdleArena can bar it, and the main
 * entry runs only while Function_Dispute is open.
 */
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/UI/Battle/Entrance.h"

static const Entrance s_dispute(Function_Dispute, {.screen = "PTMainFrame",
                                                   .enter = [] { my<Player_PT>()->GoToPT(); },
                                                   .isBarred = LacksIdleArena,
                                                   .help = EventHelp(194702, 194703),
                                                   .main = {.runs = [] { return IsFunctionOpen(Function_Dispute); }}});
