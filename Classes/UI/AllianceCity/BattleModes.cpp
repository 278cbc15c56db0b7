// The battle modes of the alliance's Domain.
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
