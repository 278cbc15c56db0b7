// The rules of the battles in the territorial dispute.
#include "battle/BattleMode.h"

#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/scene/TerritorialDisputeScene.h"
#include "Classes/UI/Dispute/PTBattleFrame.h"

static const BattleMode s_attack(State_TerritorialAttack,
                                 {.end = End_OneSide,
                                  .seconds = 45,
                                  .strength = Strength_None,
                                  .mostBuffs = 3,
                                  .placeOf = TerritorialDisputeScene::PlaceOf,
                                  .keepsSpeed = true,
                                  .sparesHeroes = true,
                                  .finish = [] { PTBattleFrame::m_pThis->SetStatus(PTBattle_Finished); }});

static const StateViews s_views({
    {State_TerritorialDispute, {.scene = Scene_DisputeMap}},
    {State_TerritorialPreparation, {.scene = Scene_Dispute}},
    {State_TerritorialAttack, {.scene = Scene_Dispute}},
});
