// Which parts of the battle screen each game state has.
#pragma once
#include "battle/BattleMode.h"

namespace BattleStates {

template <E_Game_State... States>
constexpr bool isOneOf(E_Game_State state) {
    return ((state == States) || ...);
}

inline bool IsDungen(E_Game_State state) { return BattleMode::Of(state).isCampaign; }
constexpr bool HasBosses(E_Game_State state) { return isOneOf<State_TeamDungeon, State_SandTableBoss2>(state); }
constexpr bool BeginsAtOnce(E_Game_State state) {  // the player can't send anybody
    return isOneOf<State_TeamDungeon, State_TeamDefendBattle, State_MultiPve>(state);
}
constexpr bool HasOwnCounters(E_Game_State state) {
    return !BeginsAtOnce(state) &&
           !isOneOf<State_BattleVideo, State_AllianceBoss, State_AttackCityType5, State_WorldBossLegion,
                    State_AttackCityType19, State_AttackCityType21, State_SandTableBoss2>(state);
}
inline bool OffersSpeed(E_Game_State state) {
    return IsDungen(state) || isOneOf<State_AllianceBoss, State_DefensiveBattle, State_DefensiveBattle2,
                                      State_TeamDungeon, State_TeamDefendBattle, State_SandTableBoss2>(state);
}
constexpr bool CountsDamage(E_Game_State state) {
    return !isOneOf<State_AllianceBoss, State_TeamDungeon, State_TeamDefendBattle, State_WorldBossLegion,
                    State_SandTableBoss2>(state);
}
constexpr bool HasSpells(E_Game_State state) {
    return !isOneOf<State_AttackCityType5, State_SandTableBoss2, State_AttackCityType21>(state);
}
constexpr bool HasBossSpells(E_Game_State state) { return isOneOf<State_WorldBossLegion, State_AllianceBoss>(state); }
constexpr bool HasSoldiers(E_Game_State state) {
    return !isOneOf<State_AllianceBoss, State_AttackCityType5, State_WorldBossLegion, State_SandTableBoss2>(state);
}
constexpr bool LimitsHeroes(E_Game_State state) {  // Player_League says who may fight
    return isOneOf<State_AttackCityType5, State_WorldBossLegion>(state);
}
// By g_BattleType: true if the player can ask for another opponent before the fight.
constexpr bool OffersOthers(int battleType) { return battleType == 1 || battleType == 5 || battleType == 21; }
constexpr bool MayChangeOpponent(E_Game_State state) {  // a change leaves the opponent's city before the answer comes
    return isOneOf<State_AttackCity, State_AttackCityType5, State_AttackCityType21>(state);
}

}  // namespace BattleStates
