#pragma once
#include "Classes/Logic/Player/My.h"

class Building;
struct T_NobilityInfo;
enum E_BuildingSubType : u8;
enum E_PayInfoType : int;

// The player's resources that opponents lack, how coins and crystal spread over the storages, and prices.
class Player_Wealth {
  public:
    void SetConsortiaWealth(int wealth);
    int GetConsortiaWealth();
    void SetMeritWealth(int wealth);
    int GetMeritWealth();
    void SetBlueEssence(u32 essence);
    u32 GetBlueEssence();
    void SetRedEssence(u32 essence);
    u32 GetRedEssence();
    void SetRunesMoney(u32 money);
    void UpdateRunesMoney(int money);
    void ModifyRunesMoney(int delta);
    u32 GetRunesMoney();
    void SetReputation(u32 reputation);
    u32 GetReputation();
    void SetReputationDay(u32 reputation);
    u32 GetReputationDay();
    void SetReputationNobilityID(u32 id);
    const T_NobilityInfo* GetReputationNobilibyInfo();
    void SetConsumptiveScore(u32 score);
    u32 GetConsumptiveScore();
    void SetGuildIntegral(int integral);
    int GetGuildIntegral();
    void SetVictoryBadge(u32 badges);
    u32 GetVictoryBadge();
    void SetBPShopIntegral(int integral);
    int GetBPShopIntegral();
    void SetSnatchGiftChip(u32 chips);
    u32 GetSnatchGiftChip();
    void SetPayCredit(u32 credit);  // the starlight that was bought
    void SetFreeCredit(u32 credit);
    void SetShopStauts(u8 status);
    u8 GetShopStauts();

    // Resources without a function of their own, by player resource type.
    int GetOtherResNum(u16 type);
    void SetOtherResNum(u16 type, int amount);
    bool HasOtherRes(u16 type);
    void _clearOtherRes();

    void UpdateMoney(int total);
    void UpdateCrystal(int total);
    void _ModifyBuildingProduceStore(E_BuildingSubType storages, int delta);

    // ---- prices in starlight
    int ProduceExchange(int shortfall, E_PayInfoType type);
    int TimeExchange(int seconds);
    int SoldierTimeExchange(int seconds);
    int BuildingTimeExchange(Building* building);

    bool CheckName();                     // false: the player was asked for a name
    bool CheckBattlePower(int required);  // false: the player was told what is needed
};
