// The battle modes of the War of Alliances and the War of Nations.
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/Scenes.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Stage.h"
#include "Classes/UI/Arena/Best3BattleFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleFrame.h"
#include "battle/BattleMode.h"
#include "map/NormalMap.h"

// Both modes run for 45 seconds and differ mainly in who takes over at the end: the replay hands
// back to the sand table frame, the building battle to Best3BattleFrame. Fields that are not named
// keep the defaults of the mode.
static const BattleMode s_modes[] = {
    {State_GuildWarReport,
     {.end = End_OneSide,
      .seconds = 45,
      .strength = Strength_None,
      .isFilmed = false,
      .placeOf = StaticDB::GetBattlePosition,
      .finish = [] { SandTableMonsterBattleFrame::m_pThis->FinishGVGBattle(); }}},
    {State_NgbBuildingBattle,
     {.end = End_OneSide,
      .seconds = 45,
      .strength = Strength_None,
      .mostBuffs = 3,
      .opponent = Opponent_Dungeon,
      .sparesHeroes = true,
      .finish = [] { Best3BattleFrame::m_pThis->FinishNGBReportPlay(); },
      .report = BossReports::Nothing,
      .isPushed = true,
      .fallenHero = Fallen_InTeam}},
};

// The worlds keep their maps on the stage, out of sight, while a battle lies over them.
constexpr float OutOfSight = 10240;

// True if the world still exists.
static bool returnToWorld(E_Game_State world) {
    Stage* stage = Stage::m_pThis;
    // Scenes are found on the stage by their game state, which serves as their tag. The replay is
    // removed before the world is looked for, so it goes even if a new world has to be built.
    stage->removeChildByTag(State_GuildWarReport);
    engine::Node* map = stage->getChildByTag(world);
    if (!map) return false;
    PlayMusic(Way_Map);
    // Undoes the shift to OutOfSight that enterReport made.
    map->setPositionX(0);
    return true;
}

// Builds the scene only if no world is left on the stage. After a replay the old map is moved
// back, with everything that is on it.
static void enterWar() {
    if (!returnToWorld(State_GuildWarWorld))
        EnterScene(SceneManager::GetInstance()->GetBattlePalacesScene(), Way_Map, State_GuildWarWorld);
}

static void enterNations() {
    if (!returnToWorld(State_NationsWorld))
        EnterScene(SceneManager::GetInstance()->ShowThornsScene("HugeWorld2"), Way_Map, State_NationsWorld);
}

// Moves the worlds aside instead of removing them, so that returnToWorld can find them later by
// their tag.
static void enterReport() {
    if (InterludeFrame::m_pThis.existing()) InterludeFrame::m_pThis->PlayEnd(0.3f);
    PlayMusic(Way_Fight);
    // Both worlds are tried, as a replay can start from either; a tag without a child is passed
    // over.
    for (const int tag : {State_GuildWarWorld, State_NationsWorld})
        if (engine::Node* world = Stage::m_pThis->getChildByTag(tag)) world->setPositionX(OutOfSight);
    // The map number is also given as .map for this state in s_views; change both together.
    AddScene(SceneManager::GetInstance()->GetTorchScene(8), State_GuildWarReport);
}

// Who was removed from his alliance during a replay has nothing to do there any more.
template <E_Game_State World>
static bool comeBack() {
    // Membership is tested first, so the state stays as it is for a player who has left. The
    // result is true only if the change of state succeeded too.
    return GetMainPlayer()->GetConsortiaMySelf()->IsIn() && GameLogic::m_pThis->SetGameState(World);
}

// After a replay; otherwise the world shows its screen when it has come.
static void openWorld() {
    if (GameLogic::m_pThis->GetPreviousState() == State_GuildWarReport) GVGMainFrame::m_pThis->Show();
}

// The replay uses this as well as both worlds, so the war's player data keeps running while the
// map is out of sight.
static void update(float seconds) { GetGVGPlayer()->Update(seconds); }

// The two worlds share openWorld and update, and differ in their scene and in how they are
// entered. Only they have a comeBack, each bound to its own state.
static const StateViews s_views({
    {State_GuildWarWorld,
     {.scene = Scene_GuildWar,
      .closes = {CityScreens},
      .enter = enterWar,
      .open = openWorld,
      .update = update,
      .comeBack = comeBack<State_GuildWarWorld>}},
    {State_GuildWarReport,
     {.scene = Scene_Torch,
      .map = 8,
      .isKnownEarly = true,
      .closes = {{"STMainFrame+"},
                 MainScreens,
                 {"SandTableMonsterFrame+", "ST_BossFrame+", "GVGBattleReportFrame", "GVGChatFrame+", "GVGMainFrame+",
                  "-STAlertFrame"}},
      .shows = "SandTableMonsterBattleFrame",
      .enter = enterReport,
      .update = update}},
    {State_NationsWorld,
     {.scene = Scene_Nations,
      .isStill = true,
      .enter = enterNations,
      .open = openWorld,
      .update = update,
      .comeBack = comeBack<State_NationsWorld>}},
    {State_NgbBuildingBattle,
     {.scene = Scene_Torch,
      .map = 48,
      .way = Way_Curtain,
      .closes = {{"PvpHeroTeamFrame", "Best3TeamFrame"}},
      .shows = "Best3BattleFrame"}},
});
