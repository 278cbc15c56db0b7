// The rules of the Holy Fire's battles.
#include "Classes/Logic/Game/StateView.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/HolyFire/HolyFireBattleFrame.h"
#include "battle/BattleMode.h"

using namespace BattleScreen;

// One row of rules for each battle state; a field that isn't named keeps its default. The torch
// battle is ended by the server and names no screen, while the other two hand their end, their
// fighting check and fallen heroes to HolyFireBattleFrame. Designated initializers must follow the
// order in which the fields are declared.
static const BattleMode s_modes[] = {
    {State_TorchBattle,
     {.end = End_OneSide,
      .seconds = 180,
      .strength = Strength_None,
      .endsOnServer = true,
      .sparesHeroes = true,
      .checksHeroes = false,
      .fallenHero = Fallen_InTeam}},
    {State_FlamePlunder,
     {.end = End_Defence,
      .seconds = 180,
      .strength = Strength_None,
      .hasStars = true,
      .opponent = Opponent_Dungeon,
      .sparesHeroes = true,
      .finish = FinishOn<HolyFireBattleFrame>,
      .isFighting = IsFighting<HolyFireBattleFrame>,
      .isPushed = true,
      .fallenHero = Fallen_InTeam,
      .heroFell = HeroFell<HolyFireBattleFrame>}},
    {State_FlameRaid,
     {.end = End_Defence,
      .seconds = 180,
      .strength = Strength_None,
      .hasStars = true,
      .recording = Recording_HolyFire,
      .heroesFortify = true,
      .opponent = Opponent_Dungeon,
      .finish = FinishOn<HolyFireBattleFrame>,
      .isFighting = IsFighting<HolyFireBattleFrame>,
      .isPushed = true,
      .fallenHero = Fallen_InTeam,
      .heroFell = HeroFell<HolyFireBattleFrame>}},
};

// The same three states as in s_modes, here with the scene and the screens to close and show. The
// raid also closes HolyFireThirdAtkOptFrame, which HolyFireBattleFrame::Return opens again after a
// battle in that state.
static const StateViews s_views({
    {State_TorchBattle, {.scene = Scene_Torch, .map = 8, .way = Way_Curtain, .closes = {CityScreens}}},
    {State_FlamePlunder,
     {.scene = Scene_Battle,
      .way = Way_Items,
      .isKnownEarly = true,
      .holdsGuide = true,
      .isStill = true,
      .closes = {{"CD_MainFrame+"}, CityScreens},
      .shows = "HolyFireBattleFrame"}},
    {State_FlameRaid,
     {.scene = Scene_Battle,
      .way = Way_Items,
      .isKnownEarly = true,
      .isForeignCity = true,
      .holdsGuide = true,
      .isStill = true,
      .closes = {{"CD_MainFrame+"}, CityScreens, {"HolyFireThirdAtkOptFrame"}},
      .shows = "HolyFireBattleFrame"}},
});
