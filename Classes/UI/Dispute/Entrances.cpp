#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/UI/Battle/Entrance.h"

constexpr int Dispute = 50;

static const Entrance s_dispute(Dispute, {.screen = "PTMainFrame",
                                          .enter = [] { my<Player_PT>()->GoToPT(); },
                                          .isBarred = LacksIdleArena,
                                          .help = EventHelp(194702, 194703),
                                          .main = {.runs = [] { return IsFunctionOpen(Dispute); }}});
