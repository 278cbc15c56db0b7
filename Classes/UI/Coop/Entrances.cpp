#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/BattlePowerAddFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"

constexpr int Dungeon = 16, Defence = 21;

static bool isBarred(int function, int feature) {
    if (LacksFeature(feature) || Refuse(IsFunctionClosed(function), Phrase::NotOpen)) return true;
    BattlePowerAddFrame::m_pThis->Close(true);
    return my<Player_Attack>()->GetAttackMode();  // a battle is about to begin
}

static void enterDefence() {
    if (auto* hall = BattleEntraceFrame::m_pThis.Shown()) hall->Close(false);
    TeamDefendFrame::m_pThis->Show(nullptr);
}

static const Entrance s_entrances[] = {
    {Dungeon,
     {.screen = "TeamDungeonFrame",
      .isBarred = [] { return isBarred(Dungeon, 4); },
      .help = EventHelp(EventHelp_TeamDungeon),
      .main = {.runs = [] { return IsFunctionOpen(Dungeon); }, .left = [] { return FunctionTime(Dungeon); }}}},
    {Defence,
     {.screen = "TeamDefendFrame",
      .enter = enterDefence,
      .isBarred = [] { return isBarred(Defence, 20); },
      .help = EventHelp(EventHelp_TeamDefence),
      .main = {.runs = [] { return IsFunctionOpen(Defence); }, .left = [] { return FunctionTime(Defence); }}}},
};
