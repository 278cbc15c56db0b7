// The battle modes of the alliance's Domain.
#include "Classes/Logic/Game/StateView.h"
#include "Classes/UI/AllianceCity/CD_GuildDefendBattleFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "battle/BattleMode.h"

using namespace BattleScreen;

static const BattleMode s_mode(State_GuildDefend, {.end = End_GuildDefend,
                                                   .seconds = 180,
                                                   .strength = Strength_None,
                                                   .mostBuffs = 12,
                                                   .isDefence = true,
                                                   .finish = FinishOn<CD_GuildDefendBattleFrame>,
                                                   .isPushed = true});

static const StateViews s_views({
    {State_AllianceDomain, {.scene = Scene_Alliance, .map = 18}},
    {State_GuildDefend, {.scene = Scene_Battle, .way = Way_Items}},
});
