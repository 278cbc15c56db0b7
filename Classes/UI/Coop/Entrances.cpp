/*
 * Registers the entrances to the team dungeon and the team defence. For both, the same function
 * number decides whether the entrance is barred, whether the event runs and how much time is left.
 */
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/BattlePowerAddFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"

// The order matters: the power screen is closed only after the feature and the function have
// passed, so a refused click leaves it open. An attack mode other than 0 bars the entrance as
// well.
static bool isBarred(int function, GameFeatureType feature) {
    if (LacksFeature(feature) || Refuse(IsFunctionClosed(function), Phrase::NotOpen)) return true;
    BattlePowerAddFrame::m_pThis->Close(true);
    return my<Player_Attack>()->GetAttackMode();  // a battle is about to begin
}

// The hall is closed first if it is shown, so that it doesn't stay open beside the defence's
// screen.
static void enterDefence() {
    if (auto* hall = BattleEntraceFrame::m_pThis.Shown()) hall->Close(false);
    TeamDefendFrame::m_pThis->Show(nullptr);
}

static const Entrance s_entrances[] = {
    {Function_TeamDungeon,
     {.screen = "TeamDungeonFrame",
      .isBarred = [] { return isBarred(Function_TeamDungeon, Feature_TeamDungeon); },
      .help = EventHelp(EventHelp_TeamDungeon),
      .main = {.runs = [] { return IsFunctionOpen(Function_TeamDungeon); },
               .left = [] { return FunctionTime(Function_TeamDungeon); }}}},
    {Function_TeamDefend,
     {.screen = "TeamDefendFrame",
      .enter = enterDefence,
      .isBarred = [] { return isBarred(Function_TeamDefend, Feature_TeamDefend); },
      .help = EventHelp(EventHelp_TeamDefence),
      .main = {.runs = [] { return IsFunctionOpen(Function_TeamDefend); },
               .left = [] { return FunctionTime(Function_TeamDefend); }}}},
};
