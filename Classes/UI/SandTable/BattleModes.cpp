// The rules of the Sand Table's battles.
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/Scenes.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleParts.h"
#include "Classes/UI/Battle/BattlePowerAddFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleFrame.h"
#include "battle/BattleMode.h"

using namespace BattleScreen;

// Pairs each game state with the rules of its battle, and a field that is not named keeps its
// default. All four last 180 seconds against Opponent_Dungeon. The plain battle and the PvP one
// allow 3 buffs and set heroHp to 300, while both boss battles allow 12 buffs and leave heroHp
// alone. The raid alone uses End_Defenders, is not filmed, names a finish of its own and skips the
// check of heroes.
static const BattleMode s_modes[] = {
    {State_SandTableBattle,
     {.end = End_OneSide,
      .seconds = 180,
      .strength = Strength_None,
      .mostBuffs = 3,
      .heroHp = 300,
      .opponent = Opponent_Dungeon,
      .keepsSpeed = true,
      .sparesHeroes = true,
      .report = BossReports::Nothing}},
    {State_SandTablePvp,
     {.end = End_OneSide,
      .seconds = 180,
      .strength = Strength_None,
      .mostBuffs = 3,
      .hasStars = true,
      .heroHp = 300,
      .opponent = Opponent_Dungeon,
      .keepsSpeed = true,
      .sparesHeroes = true,
      .report = BossReports::Nothing,
      .fallenHero = Fallen_InTeam}},
    {State_SandTableBoss,
     {.end = End_OneSide,
      .seconds = 180,
      .strength = Strength_None,
      .mostBuffs = 12,
      .opponent = Opponent_Dungeon,
      .keepsSpeed = true,
      .sparesHeroes = true,
      .report = BossReports::SandTableBoss,
      .fallenHero = Fallen_InTeam}},
    {State_SandTableBossRaid,
     {.end = End_Defenders,
      .seconds = 180,
      .strength = Strength_None,
      .mostBuffs = 12,
      .isFilmed = false,
      .opponent = Opponent_Dungeon,
      .sparesHeroes = true,
      .finish = FinishOn<BattleFrame>,
      .report = BossReports::SandTableBoss,
      .isPushed = true,
      .checksHeroes = false}},
};

// The three duels differ just in their map and in whether there are monsters. The map is narrowed
// to u8, so its number must stay within 0 to 255.
static StateView duelOn(int map, bool hasMonsters) {
    return {.scene = Scene_Torch,
            .map = u8(map),
            .way = Way_Curtain,
            .hasMonsters = hasMonsters,
            .closes = SandTableMonsterBattleFrame::Entrances,
            .shows = "SandTableMonsterBattleFrame"};
}

// Leaves the former opponent and unsets the current home before the map is replaced. Without a
// puzzle scene the present map stays. ReplaceMap also gets OnEnterForeground, the counterpart of
// OnEnterBackground in wasLeft below.
static void enterTable() {
    LeaveOpponent(GetChoosePlayer());
    PlayMusic(Way_Home);
    GameAIManager::Instance()->setCurrHome(nullptr);
    if (IScene* table = SceneManager::GetInstance()->GetPuzzleScene())
        Stage::m_pThis->ReplaceMap(table->GetMapLayer(), {GetPuzzlePlayer(), &PuzzlePlayer::OnEnterForeground});
}

// The lambdas fetch the puzzle player at each call, not while static objects are being set up.
// Since the object is static to this file, only its constructor can pass the views on.
static const StateViews s_views({
    {State_SandTable,
     {.scene = Scene_Puzzle,
      .closes = {{"-HeroTeamFrame", "SandTableMonsterBattleFrame+", "BattleFrame"},
                 CityScreens,
                 {"ST_BossFrame+", "ST_BossNewFrame"}},
      .enter = enterTable,
      .open = BattlePowerAddFrame::ShowRise,
      .update = [](float seconds) { GetPuzzlePlayer()->Update(seconds); },
      .wasLeft =
          [](E_Game_State to) {
              // Going to the home city is the one change of state that does not send the puzzle
              // player to the background.
              if (to != State_HomeCity) GetPuzzlePlayer()->OnEnterBackground();
          }}},
    {State_SandTableBattle, duelOn(8, true)},
    {State_SandTablePvp, duelOn(11, false)},
    {State_SandTableBoss, duelOn(14, true)},
    {State_SandTableBossRaid,
     {.scene = Scene_Battle,
      .way = Way_Items,
      .holdsGuide = true,
      .hasMonsters = true,
      .closes = {BattleEntrances},
      .shows = "BattleFrame"}},
});

// Only the raid has an entry, as the one state above whose view shows the BattleFrame.
static const BattleParts s_parts({{State_SandTableBossRaid,
                                   {.isAgainstBoss = true,
                                    .showsBosses = true,
                                    .hasSoldiers = false,
                                    .hasSpells = false,
                                    .hasSpeed = true,
                                    .countsDamage = false,
                                    .isAlwaysJudged = true}}});
