/*
 * Declares the card game's entrance: grey while its state is missing or not open, and barred by
 * the power check first, then by a notice that it is closed.
 */
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/Entrance.h"

static bool isClosed() {
    const MsgFunctionState* state = BattleEntraceFrame::m_pThis->GetFuncState(Function_HeroPoker);
    return !state || state->open != 1;
}

static const Entrance s_heroCards(
    Function_HeroPoker,
    {.screen = "HeroCardMainFrame",
     .isBarred = [] { return LacksPower(Function_HeroPoker) || Refuse(isClosed(), Phrase::NotOpenNow); },
     .isGrey = isClosed,
     .help = LongHelp(200002, Phrase::GoodToKnow)});
