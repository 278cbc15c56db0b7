// What the battles of the guild wars are like.
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/Territory/ConsortiaTerritoryMgr.h"
#include "Classes/UI/Arena/Best3BattleFrame.h"
#include "Classes/UI/GuildWar/PTBattleFrame.h"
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
      .opponent = Opponent_Dungeon,
      .sparesHeroes = true,
      .finish = [] { Best3BattleFrame::m_pThis->FinishNGBReportPlay(); },
      .report = BossReports::Nothing,
      .isPushed = true}},
    {State_TerritorialAttack,
     {.end = End_OneSide,
      .seconds = 45,
      .strength = Strength_None,
      .keepsSpeed = true,
      .sparesHeroes = true,
      .finish = [] { PTBattleFrame::m_pThis->SetStatus(PTBattle_Finished); }}},
    {State_TerritoryWatch,
     {.end = End_OneSide,
      .seconds = 180,
      .strength = Strength_None,
      .opponent = Opponent_Watched,
      .finish = [] { ConsortiaTerritoryMgr::m_pThis->FinishTerritoryBattle(); }}},
};
