// The battle mode of the Battle of Cards. Its own processor decides when the battle ends.
#include "Classes/Logic/Game/StateView.h"
#include "battle/BattleMode.h"
#include "battle/SweepBattleProcessor.h"

static const BattleMode s_cards(State_CardBattle, {.seconds = 180,  // unless the field names a time
                                                   .strength = Strength_None,
                                                   .isFilmed = false,
                                                   .processor = ProcessorOf<SweepBattleProcessor>,
                                                   .sparesHeroes = true});

static const StateViews s_view(
    {{State_CardBattle,
      {.scene = Scene_CardBattle, .way = Way_Curtain, .holdsGuide = true, .shows = "UnearthlyBattleFrame"}}});
