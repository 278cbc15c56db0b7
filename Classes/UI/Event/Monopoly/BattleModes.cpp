// The battle modes of The long journey.
#include "Classes/Logic/Game/StateView.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleFrame.h"
#include "battle/BattleMode.h"

// The rules of the fight itself, with a limit of 180 seconds. The key must be the same state as in
// s_view below, or the battle would lose one of its two halves.
static const BattleMode s_mode(State_BoardGameBattle, {.end = End_OneSide,
                                                       .seconds = 180,
                                                       .strength = Strength_None,
                                                       .mostBuffs = 3,
                                                       .opponent = Opponent_Dungeon,
                                                       .keepsSpeed = true,
                                                       .sparesHeroes = true});

// MonopolyBattleReportFrame pops this state when the player leaves. The frame to show is named as
// text, so the compiler won't notice when its class is renamed.
static const StateViews s_view({{State_BoardGameBattle,
                                 {.scene = Scene_Torch,
                                  .map = 8,
                                  .way = Way_Curtain,
                                  .closes = SandTableMonsterBattleFrame::Entrances,
                                  .shows = "SandTableMonsterBattleFrame"}}});
