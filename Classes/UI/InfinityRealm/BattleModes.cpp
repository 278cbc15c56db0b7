// What the battles of the infinity realm are like.
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "battle/BattleMode.h"

static const BattleMode s_mode(State_InfinityRealmBattle,
                               {.end = End_OneSide,
                                .seconds = 45,
                                .strength = Strength_None,
                                .placeOf = StaticDB::GetBattlePosition,
                                .opponent = Opponent_Dungeon,
                                .keepsSpeed = true,
                                .sparesHeroes = true,
                                .finish = [] { Player_InfinityRealm::m_pThis->ShowBattleAction(); },
                                .report = BossReports::Nothing});
