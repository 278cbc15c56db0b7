// The rules of the battles in the War for the Forts.
#include "battle/BattleMode.h"

#include "Classes/DBC/StaticDB_Territory.h"
#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Game/StateView.h"

static const BattleMode s_watched(State_TerritoryWatch,
                                  {.end = End_OneSide,
                                   .seconds = 180,
                                   .strength = Strength_None,
                                   .placeOf = StaticDB::GetTerritoryBattlePos,
                                   .opponent = Opponent_Watched,
                                   .finish = [] { ConsortiaTerritoryMgr::m_pThis->FinishTerritoryBattle(); }});

static const StateViews s_views({
    {State_TerritoryFormation, {.scene = Scene_Territory, .map = 16, .way = Way_Curtain}},
    {State_TerritoryWatch, {.scene = Scene_Territory, .map = 16, .way = Way_Fight}},
});
