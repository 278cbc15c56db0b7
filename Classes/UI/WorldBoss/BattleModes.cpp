// The rules of the battles against world bosses.
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/WorldBoss/Player_BossBattles.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Battle/BattleParts.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/CampDungeon/CampBattleFrame.h"
#include "Classes/UI/WorldBoss/WorldBossOneBattleFrame.h"
#include "Classes/UI/WorldBoss/WorldBossUndeadBattleFrame.h"
#include "battle/BattleMode.h"

using namespace BattleScreen;

// The rules of each battle, found by its state; a field that isn't named keeps the default of
// BattleMode. Designated initializers must follow the order in which the struct declares its
// fields, so a new one can't simply go at the end. The undead and the emergency battle hand their
// finish, the question whether fighting goes on, and fallen heroes to a frame of their own. That
// frame must be the one that s_views shows for the same state. The empty checkArmy of the first
// battle means that this step does nothing there.
static const BattleMode s_modes[] = {
    {State_WorldBossBattle,
     {.end = End_WorldBoss,
      .seconds = 375,
      .strength = Strength_None,
      .isDefence = true,
      .attackerHp = 400,
      .opponent = Opponent_City,
      .sparesHeroes = true,
      .isFighting = IsFighting<WorldBossOneBattleFrame>,
      .report = BossReports::Legions,
      .fallenHero = Fallen_InTeam,
      .checkArmy = [] {}}},
    {State_WorldBossLegion,
     {.end = End_Buildings,
      .seconds = 180,
      .strength = Strength_Defenders,
      .isFilmed = false,
      .revivals = Revivals_Leader,
      .opponent = Opponent_Dungeon,
      .sparesHeroes = true,
      .report = BossReports::WorldBossLeader,
      .nobilityAttack = 5}},
    {State_WorldBossUndead,
     {.end = End_FirstHero,
      .seconds = 60,
      .strength = Strength_None,
      .isFilmed = false,
      .revivals = Revivals_First,
      .opponent = Opponent_Dungeon,
      .sparesHeroes = true,
      .finish = FinishOn<WorldBossUndeadBattleFrame>,
      .isFighting = IsFighting<WorldBossUndeadBattleFrame>,
      .report = BossReports::UndeadBoss,
      .entrance = "WorldBossActivityUnDeadFrame",
      .heroFell = HeroFell<WorldBossUndeadBattleFrame>}},
    {State_EmergencyBoss,
     {.end = End_Defenders,
      .seconds = 180,
      .strength = Strength_None,
      .isFilmed = false,
      .opponent = Opponent_Dungeon,
      .sparesHeroes = true,
      .finish = FinishOn<CampBattleFrame>,
      .isFighting = IsFighting<CampBattleFrame>,
      .report = BossReports::EmergencyBoss,
      .heroFell = HeroFell<CampBattleFrame>}},
};

// Reads the skin of the main player's scene when the state is entered, so the player must exist by
// then.
static void makeScene() { SceneManager::GetInstance()->InitWorldBossOneScene(GetMainPlayer()->GetSceneSkinId()); }

// Says for each state which scene it needs, which windows it closes and which one it shows. The
// first entry is a screen rather than a battle, so it has no rules in s_modes; it builds its own
// scene through makeScene and opens its window itself. The other four use the battle scene, and
// each has its rules in s_modes under the same state, so a new battle needs an entry in both
// tables.
static const StateViews s_views({
    {State_WorldBossActivity,
     {.scene = Scene_WorldBoss,
      .way = Way_Curtain,
      .closes = {{"GameFrame", "ShadeFrame", "FrdLoveDialFrame", "WorldBossFrame"}},
      .shows = "WorldBossOneBattleFrame",
      .enter = makeScene,
      .open = [] { WorldBossOneBattleFrame::m_pThis->Show(nullptr); }}},
    {State_WorldBossBattle, {.scene = Scene_Battle, .way = Way_Fight, .isKnownEarly = true, .isForeignCity = true}},
    {State_WorldBossLegion,
     {.scene = Scene_Battle,
      .way = Way_Items,
      .hasMonsters = true,
      .closes = {BattleEntrances},
      .shows = "BattleFrame"}},
    {State_WorldBossUndead,
     {.scene = Scene_Battle,
      .way = Way_Items,
      .hasMonsters = true,
      .closes = {{"GameFrame+", "ShadeFrame", "WorldBossUnDeadSelectHeroFrame"}},
      .shows = "WorldBossUndeadBattleFrame"}},
    {State_EmergencyBoss,
     {.scene = Scene_Battle,
      .way = Way_Items,
      .holdsGuide = true,
      .hasMonsters = true,
      .closes = {CityScreens, CampEntrances},
      .shows = "CampBattleFrame"}},
});

// Only the legion battle changes the parts of the battle screen. Its spells go through
// Player_BossBattles, which is looked up at each call, so the table holds no pointer to a player's
// data.
static const BattleParts s_parts({{State_WorldBossLegion,
                                   {.isAgainstBoss = true,
                                    .bossSpells = [] { return my<Player_BossBattles>()->ResetWorldBossMagicNum(); },
                                    .useBossSpell = [](int id) { my<Player_BossBattles>()->UsingWorldBossMagic(id); },
                                    .hasSoldiers = false,
                                    .countsDamage = false,
                                    .limitsHeroes = true,
                                    .isAlwaysJudged = true}}});
