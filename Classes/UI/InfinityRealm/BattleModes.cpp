// The rules of the infinity realm's battles.
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleFrame.h"
#include "battle/BattleMode.h"

// A static object, so the mode is set up without a call from elsewhere. The lambda reaches for the
// screen only when finish is called: the order in which statics of different files are built isn't
// fixed, so m_pThis must not be used while this object is being constructed.
static const BattleMode s_mode(State_InfinityRealmBattle,
                               {.end = End_OneSide,
                                .seconds = 45,
                                .strength = Strength_None,
                                .mostBuffs = 3,
                                .placeOf = StaticDB::GetBattlePosition,
                                .opponent = Opponent_Dungeon,
                                .keepsSpeed = true,
                                .sparesHeroes = true,
                                .finish = [] { SandTableMonsterBattleFrame::m_pThis->FinishIRBattle(); },
                                .report = BossReports::Nothing});

// Uses the same state as s_mode, so both must change together if the state does. The screen is
// given by its name as a string, which the compiler can't check when the class is renamed.
static const StateViews s_view({{State_InfinityRealmBattle,
                                 {.scene = Scene_Torch,
                                  .map = 8,
                                  .way = Way_Curtain,
                                  .closes = SandTableMonsterBattleFrame::Entrances,
                                  .shows = "SandTableMonsterBattleFrame"}}});
