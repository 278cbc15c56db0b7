// The rules of the battles in the territorial dispute.
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/TerritorialDisputeScene.h"
#include "Classes/UI/Dispute/PTBattleFrame.h"
#include "battle/BattleMode.h"

// The finish goes through SetStatus, as do the frame's own clock and end button, so the report
// follows in the same way. The 45 seconds also stand in PTBattleFrame::SetStatus; change both
// together.
static const BattleMode s_attack(State_TerritorialAttack,
                                 {.end = End_OneSide,
                                  .seconds = 45,
                                  .strength = Strength_None,
                                  .mostBuffs = 3,
                                  .placeOf = TerritorialDisputeScene::PlaceOf,
                                  .keepsSpeed = true,
                                  .sparesHeroes = true,
                                  .finish = [] { PTBattleFrame::m_pThis->SetStatus(PTBattle_Finished); },
                                  .fallenHero = Fallen_InTeam});

// The field's scene is deleted before the map is shown, so no battle scene stays behind it.
static void makeMap() {
    SceneManager::GetInstance()->DeleteTerritorialDisputeScene();
    SceneManager::GetInstance()->ShowTerritorialDisputeMainScene();
}
// Deleting first makes the field start anew, without the heroes or the touch handler of the former
// scene.
static void makeField() {
    SceneManager::GetInstance()->DeleteTerritorialDisputeScene();
    SceneManager::GetInstance()->ShowTerritorialDisputeScene();
}

// Preparation and attack share the scene, the frame and makeField, but only preparation is still.
// The map's list closes PTBattleFrame, which is how backToMap leaves the battle.
static const StateViews s_views({
    {State_TerritorialDispute,
     {.scene = Scene_DisputeMap,
      .way = Way_Map,
      .isStill = true,
      .closes = {MainScreens, {"ST_BossFrame+", "ST_BossNewFrame", "PTBattleFrame"}},
      .shows = "PTMainFrame",
      .enter = makeMap}},
    {State_TerritorialPreparation,
     {.scene = Scene_Dispute,
      .way = Way_Fight,
      .isStill = true,
      .closes = {{"ShadeFrame"}},
      .shows = "PTBattleFrame",
      .enter = makeField}},
    {State_TerritorialAttack,
     {.scene = Scene_Dispute,
      .way = Way_Fight,
      .closes = {{"ShadeFrame"}},
      .shows = "PTBattleFrame",
      .enter = makeField}},
});
