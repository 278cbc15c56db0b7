// The battle modes of teams.
#include "Classes/DBC/StaticDB_TeamDefend.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/Scenes.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleParts.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "battle/BattleMode.h"

using namespace BattleScreen;

// The rules of battle for each state; what an entry leaves out keeps its default. The dungeon and
// the defence last 180 seconds and allow 12 buffs, while the shared battle sets neither. An empty
// checkArmy means that the army is accepted without a check.
static const BattleMode s_modes[] = {
    {State_TeamDungeon,
     {.end = End_DefenceOrAttackers,
      .seconds = 180,
      .strength = Strength_Defenders,
      .mostBuffs = 12,
      .hasStars = true,
      .opponent = Opponent_Dungeon,
      .keepsSpeed = true,
      .sparesHeroes = true,
      .finish = FinishOn<BattleFrame>,
      .checksHeroes = false,
      .fallenHero = Fallen_InTeam}},
    {State_TeamDefendBattle,
     {.end = End_TeamDefend,
      .seconds = 180,
      .strength = Strength_None,
      .mostBuffs = 12,
      .isDefence = true,
      .asksForEnd = true,
      .keepsSpeed = true,
      .sparesHeroes = true,
      .fallenHero = Fallen_InTeam,
      .checkArmy = [] {}}},
    {State_MultiPve,
     {.strength = Strength_None,
      .isFilmed = false,
      .isShared = true,
      .opponent = Opponent_Dungeon,
      .sparesHeroes = true,
      .checksHeroes = false,
      .fallenHero = Fallen_InTeam,
      .checkArmy = [] {}}},  // the server ends the rounds
};

// The way to the scene goes from the chosen instance to its group, and from there to the scene's
// number. Scene 13 stands in when either the instance or the group isn't found.
static IScene* teamScene() {
    const T_TeamDefendInfo* instance = StaticDB::GetTeamDefendInfo(TeamDefendFrame::m_pThis->GetInstanceId());
    const T_TeamDefendGroupInfo* group = instance ? StaticDB::GetTeamDefendGroupInfo(instance->GroupId) : nullptr;
    return SceneManager::GetInstance()->GetTeamScene(group ? group->SceneId : 13);
}

// The hall has no scene of its own here: the stage is emptied, so nothing of the previous scene
// remains behind the hall's screens.
static void enterHall() {
    PlayMusic(Way_Map);  // because a battle's report has ended all music
    Stage::m_pThis->removeAllChildren();
}

// What happens on entering and leaving each state. The three battles name a shared scene and open
// "BattleFrame", while the hall, the guard and the team states set up their stage in their own
// `enter`.
static const StateViews s_views({
    {State_TeamDungeon,
     {.scene = Scene_Battle,
      .way = Way_Items,
      .hasMonsters = true,
      .isCrowded = true,
      .closes = {BattleEntrances},
      .shows = "BattleFrame",
      .hasEnded =
          [](E_Game_State to) {
              // The argument is the state that follows. The dungeon's screen returns only if that
              // is the home city; on the way to another state it stays closed.
              if (to == State_HomeCity) TeamDungeonFrame::m_pThis->ShowFrameEx();
          }}},
    {State_TeamDefendHall, {.closes = {{"GameFrame+", "FrdLoveDialFrame"}}, .enter = enterHall}},
    {State_TeamDefendGuard, {.enter = [] { EnterScene(SceneManager::GetInstance()->GetGuardScene(), Way_Map); }}},
    {State_TeamDefendTeam,
     {.enter = [] { EnterScene(teamScene(), Way_Map); },
      .comeBack = [] { return true; }}},  // the state's screens are still open under the battle
    {State_TeamDefendBattle,
     {.scene = Scene_Battle,
      .way = Way_Items,
      .isCrowded = true,
      .closes = {BattleEntrances},
      .shows = "BattleFrame",
      .hasEnded =
          [](E_Game_State to) {
              if (to == State_TeamDefendBattle) TeamDefendFrame::m_pThis->ShowFrameEx();
          }}},
    {State_MultiPve,
     {.scene = Scene_Battle,
      .way = Way_Items,
      .closes = {BattleEntrances},
      .shows = "BattleFrame",
      .leave = [] { Player_Holy::m_pThis->BattleHolyClear(); }}},  // all its rounds took the same data
});

// The parts of the battle's screen that differ by state. All three begin at once, but only the
// dungeon shows bosses, and the shared battle names no title and no speed control.
static const BattleParts s_parts({
    {State_TeamDungeon,
     {.beginsAtOnce = true, .showsBosses = true, .hasSpeed = true, .countsDamage = false, .title = Title_Stage}},
    {State_TeamDefendBattle, {.beginsAtOnce = true, .hasSpeed = true, .countsDamage = false, .title = Title_Stage}},
    {State_MultiPve, {.beginsAtOnce = true}},
});
