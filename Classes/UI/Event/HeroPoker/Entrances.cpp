#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/Entrance.h"

constexpr int HeroCards = 53;

static bool isClosed() {
    const MsgFunctionState* state = BattleEntraceFrame::m_pThis->GetFuncState(HeroCards);
    return !state || state->open != 1;
}

static const Entrance s_heroCards(
    HeroCards, {.screen = "HeroCardMainFrame",
                .isBarred = [] { return LacksPower(HeroCards) || Refuse(isClosed(), Phrase::NotOpenNow); },
                .isGrey = isClosed,
                .help = LongHelp(200002, Phrase::GoodToKnow)});
