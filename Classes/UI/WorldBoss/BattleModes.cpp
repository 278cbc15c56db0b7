// The rules of the battles against world bosses.
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/CampDungeon/CampBattleFrame.h"
#include "Classes/UI/WorldBoss/WorldBossOneBattleFrame.h"
#include "Classes/UI/WorldBoss/WorldBossUndeadBattleFrame.h"
#include "battle/BattleMode.h"

using namespace BattleScreen;

static const BattleMode s_modes[] = {
    {State_WorldBossBattle,
     {.end = End_WorldBoss,
      .seconds = 375,
      .strength = Strength_None,
      .isDefence = true,
      .opponent = Opponent_City,
      .sparesHeroes = true,
      .isFighting = IsFighting<WorldBossOneBattleFrame>,
      .report = BossReports::Legions}},
    {State_WorldBossLegion,
     {.end = End_Buildings,
      .seconds = 180,
      .strength = Strength_Defenders,
      .isFilmed = false,
      .opponent = Opponent_Dungeon,
      .sparesHeroes = true,
      .report = BossReports::WorldBossLeader}},
    {State_WorldBossUndead,
     {.end = End_FirstHero,
      .seconds = 60,
      .strength = Strength_None,
      .isFilmed = false,
      .opponent = Opponent_Dungeon,
      .sparesHeroes = true,
      .finish = FinishOn<WorldBossUndeadBattleFrame>,
      .isFighting = IsFighting<WorldBossUndeadBattleFrame>,
      .report = BossReports::UndeadBoss,
      .entrance = "WorldBossActivityUnDeadFrame"}},
    {State_EmergencyBoss,
     {.end = End_Defenders,
      .seconds = 180,
      .strength = Strength_None,
      .isFilmed = false,
      .opponent = Opponent_Dungeon,
      .sparesHeroes = true,
      .finish = FinishOn<CampBattleFrame>,
      .isFighting = IsFighting<CampBattleFrame>,
      .report = BossReports::EmergencyBoss}},
};

static const StateViews s_views({
    {State_WorldBossActivity, {.scene = Scene_WorldBoss}},
    {State_WorldBossBattle, {.scene = Scene_Battle, .way = Way_Fight, .isKnownEarly = true, .isForeignCity = true}},
    {State_WorldBossLegion, {.scene = Scene_Battle, .way = Way_Items, .hasMonsters = true}},
    {State_WorldBossUndead, {.scene = Scene_Battle, .way = Way_Items, .hasMonsters = true}},
    {State_EmergencyBoss, {.scene = Scene_Battle, .way = Way_Items, .holdsGuide = true, .hasMonsters = true}},
});
