// The rules of the battles in the territorial dispute and the War for the Forts.
#include "battle/BattleMode.h"

#include "Classes/DBC/StaticDB_Territory.h"
#include "Classes/Logic/Territory/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/scene/TerritorialDisputeScene.h"
#include "Classes/UI/Territory/PTBattleFrame.h"

// Both modes end by End_OneSide and use no strength, but an attack lasts 45 seconds and a watched
// battle 180. They also finish differently: the attack only sets the status of its battle window,
// while the watched battle is handed to the territory manager. Fields not named keep their
// defaults.
static const BattleMode s_modes[] = {
    {State_TerritorialAttack,
     {.end = End_OneSide,
      .seconds = 45,
      .strength = Strength_None,
      .placeOf = TerritorialDisputeScene::PlaceOf,
      .keepsSpeed = true,
      .sparesHeroes = true,
      .finish = [] { PTBattleFrame::m_pThis->SetStatus(PTBattle_Finished); }}},
    {State_TerritoryWatch,
     {.end = End_OneSide,
      .seconds = 180,
      .strength = Strength_None,
      .placeOf = StaticDB::GetTerritoryBattlePos,
      .opponent = Opponent_Watched,
      .finish = [] { ConsortiaTerritoryMgr::m_pThis->FinishTerritoryBattle(); }}},
};
