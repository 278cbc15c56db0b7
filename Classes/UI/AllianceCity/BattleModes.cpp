// The battle modes of the alliance's Domain.
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/UI/AllianceCity/CD_GuildDefendBattleFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "battle/BattleMode.h"

using namespace BattleScreen;

// A defence that lasts 180 seconds and allows 12 buffs at most. Its end and the fall of a hero are
// both passed to CD_GuildDefendBattleFrame, the window that the view of the same state shows
// below.
static const BattleMode s_mode(State_GuildDefend, {.end = End_GuildDefend,
                                                   .seconds = 180,
                                                   .strength = Strength_None,
                                                   .mostBuffs = 12,
                                                   .isDefence = true,
                                                   .finish = FinishOn<CD_GuildDefendBattleFrame>,
                                                   .isPushed = true,
                                                   .fallenHero = Fallen_Shown,
                                                   .heroFell = HeroFell<CD_GuildDefendBattleFrame>});

// While the Domain is on the screen its view drives the ConsortiaPlayer: update passes on the
// seconds, leave calls OnEnterBackground, and comeBack returns the result of OnEnterForeground.
// The player object is fetched at each call, not when this table is built during static
// initialisation.
static const StateViews s_views({
    {State_AllianceDomain,
     {.scene = Scene_Alliance,
      .map = 18,
      .way = Way_Home,
      .closes = {CityScreens},
      .update = [](float seconds) { GetConsortiaPlayer()->Update(seconds); },
      .leave = [] { GetConsortiaPlayer()->OnEnterBackground(); },
      .comeBack = [] { return GetConsortiaPlayer()->OnEnterForeground(); }}},
    {State_GuildDefend,
     {.scene = Scene_Battle,
      .way = Way_Items,
      .closes = {{"CD_GuildDefendFrame+"}},
      .shows = "CD_GuildDefendBattleFrame"}},
});
