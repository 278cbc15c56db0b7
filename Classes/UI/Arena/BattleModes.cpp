// What the battles of the arenas are like.
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/UI/Arena/Best3BattleFrame.h"
#include "Classes/UI/Arena/HeroChampionshipBattleFrame.h"
#include "battle/BattleMode.h"

static const BattleMode s_modes[] = {
    {State_Racing, {.end = End_Buildings, .isRecorded = true}},
    {State_FriendRacing, {.end = End_Buildings}},
    {State_AttackCityType5,
     {.end = End_Buildings, .seconds = 180, .strength = Strength_Defenders, .hasStars = true, .sparesHeroes = true}},
    {State_AttackCityType21, {.end = End_Buildings, .hasStars = true, .isRecorded = true}},
    {State_BestOfThree,
     {.end = End_OneSide,
      .seconds = 45,
      .strength = Strength_None,
      .opponent = Opponent_Dungeon,
      .keepsSpeed = true,
      .sparesHeroes = true}},
    {State_SeasonBattle,
     {.end = End_OneSide,
      .seconds = 45,
      .strength = Strength_None,
      .opponent = Opponent_Dungeon,
      .sparesHeroes = true,
      .report = BossReports::Nothing}},
    {State_PvpReport,
     {.end = End_OneSide,
      .seconds = 45,
      .strength = Strength_None,
      .opponent = Opponent_Dungeon,
      .sparesHeroes = true,
      .finish = [] { Best3BattleFrame::m_pThis->FinishReportPlay(); },
      .report = BossReports::Nothing}},
    {State_ChampionshipWatch,
     {.end = End_OneSide,
      .seconds = 180,
      .strength = Strength_None,
      .opponent = Opponent_Watched,
      .finish = [] { HeroChampionshipBattleFrame::m_pThis->FinishAttack(); }}},
};
