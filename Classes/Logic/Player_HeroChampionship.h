/*
 * Stands for the user's part in the championship through one shared object. Upkeep, questions
 * about team, map and opening, the attack itself and the server's replies all go through it, each
 * method passing its own name to Unbuilt. The class declares no data of its own. Player::Init
 * clears it just before Player_Coop, once the domain and the wishing well are cleared.
 */
#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The user in the championship of heroes.
class Player_HeroChampionship {
  public:
    static inline Single<Player_HeroChampionship> m_pThis;
    void Clear() { Unbuilt("Player_HeroChampionship::Clear"); }
    void RefreshDailyData() { Unbuilt("Player_HeroChampionship::RefreshDailyData"); }
    void Update(float) { Unbuilt("Player_HeroChampionship::Update"); }
    bool IsHeroInTeam(int) { return Unbuilt("Player_HeroChampionship::IsHeroInTeam"); }
    bool IsHeroChampionshipOpen() { return Unbuilt("Player_HeroChampionship::IsHeroChampionshipOpen"); }
    void AttackChampionshipBattle() { Unbuilt("Player_HeroChampionship::AttackChampionshipBattle"); }
    int GetMapId() { return Unbuilt("Player_HeroChampionship::GetMapId"); }
    void Server_RespHeroChampionshipInfo(const char*) {
        Unbuilt("Player_HeroChampionship::Server_RespHeroChampionshipInfo");
    }
    void Server_RespHeroChampionshipBattle(const char*) {
        Unbuilt("Player_HeroChampionship::Server_RespHeroChampionshipBattle");
    }
    void Server_RespHeroChampionshipBuyNum(const char*) {
        Unbuilt("Player_HeroChampionship::Server_RespHeroChampionshipBuyNum");
    }
    // Unlike the other replies it takes no message, so its caller has only the fact of the reward
    // to pass on.
    void Server_RespHeroChampionshipReward() { Unbuilt("Player_HeroChampionship::Server_RespHeroChampionshipReward"); }
    void Server_RespChampionshipUserRank(const char*) {
        Unbuilt("Player_HeroChampionship::Server_RespChampionshipUserRank");
    }
    void ReturnHome() { Unbuilt("Player_HeroChampionship::ReturnHome"); }
};
