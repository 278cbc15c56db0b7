// The battle modes of the War of Alliances and the War of Nations.
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/UI/Arena/Best3BattleFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleFrame.h"
#include "battle/BattleMode.h"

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
      .isPushed = true}},
};

static const StateViews s_views({
    {State_GuildWarWorld, {.scene = Scene_GuildWar}},
    {State_GuildWarReport, {.scene = Scene_Torch, .map = 8, .isKnownEarly = true}},
    {State_NationsWorld, {.scene = Scene_Nations}},
    {State_NgbBuildingBattle, {.scene = Scene_Torch, .map = 48, .way = Way_Curtain}},
});
