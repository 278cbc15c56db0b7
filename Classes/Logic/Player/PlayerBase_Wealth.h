/*
 * Holds the player's currencies, the caps of money and crystal, and the amounts that can be
 * robbed. The class is abstract: a derived player supplies UpdatePlayerData, which the setters
 * call with the kind of value that changed. Most Modify methods add their delta and pass the sum
 * to the setter, so that the report goes out from one place. Caps are only stored here; the
 * setters don't compare amounts with them.
 */
#pragma once
#include "engine/Std.h"

// What has changed in a player's data.
enum E_UpdatePlayerType : int {
    // The values are written out and leave gaps, such as 11 and 12, so they don't form a dense
    // range.
    Update_Money = 1,
    Update_MaxMoney = 2,
    Update_Crystal = 3,
    Update_MaxCrystal = 4,
    Update_Credit = 5,
    Update_BattlePower = 6,
    Update_Buildings = 7,
    Update_StorageMoney = 8,
    Update_StorageCrystal = 9,
    Update_HonorPoint = 10,
    Update_ShopStatus = 13,
    Update_MeritWealth = 14,
    Update_BlueEssence = 15,
    Update_RedEssence = 16,
    Update_ConsumptiveScore = 17,
    Update_ConsortiaWealth = 18,
    Update_GuildIntegral = 19,
    Update_VictoryBadge = 20,
    Update_Reputation = 21,
    Update_RunesMoney = 22,
    Update_SnatchGiftChip = 26,
    Update_Diamond = 27,
    Update_BPShopIntegral = 29,
};

// What a player owns that can be counted, and how much of it fits.
class PlayerBase_Wealth {
  public:
    virtual ~PlayerBase_Wealth() = default;
    virtual void UpdatePlayerData(E_UpdatePlayerType kind) = 0;  // tells the screens that show the value

    void SetCredit(int credit);  // starlight, the premium currency
    // With 100 credit, -30 becomes SetCredit(70), which also sends the report.
    void ModifyCredit(int delta) { SetCredit(m_credit + delta); }
    int GetCredit() const { return m_credit; }
    void SetDiamond(int diamonds);
    void ModifyDiamond(int delta) { SetDiamond(m_diamonds + delta); }
    int GetDiamond() const { return m_diamonds; }
    void SetMoney(int money);
    // Virtual, like ModifyCrystal, so that a derived player can treat gains and losses in its own
    // way.
    virtual void ModifyMoney(int delta) { SetMoney(m_money + delta); }
    int GetMoney() const { return m_money; }
    void SetMaxMoney(int money);
    void ModifyMaxMoney(int delta) { SetMaxMoney(m_maxMoney + delta); }
    int GetMaxMoney() const { return m_maxMoney; }
    void SetCrystal(int crystal);
    virtual void ModifyCrystal(int delta) { SetCrystal(m_crystal + delta); }
    int GetCrystal() const { return m_crystal; }
    void SetMaxCrystal(int crystal);
    void ModifyMaxCrystal(int delta) { SetMaxCrystal(m_maxCrystal + delta); }
    int GetMaxCrystal() const { return m_maxCrystal; }
    void SetHonorPoint(int points);
    int GetHonorPoint() const { return m_honorPoints; }
    void SetHeroClip(int clips);
    // Changes the field alone; only SetHeroClip passes the number to the pop-up.
    void ModifyHeroClip(int delta) { m_heroClips += delta; }
    int GetHeroClip() const { return m_heroClips; }
    void ModifyStorageMoney(int delta);  // changes the amount that can be robbed
    int GetStorageMoney() const { return m_storageMoney; }
    void ModifyStorageCrystal(int delta);
    int GetStorageCrystal() const { return m_storageCrystal; }
    virtual void SetPlunderSacle(float scale) { m_plunderScale = scale; }

  protected:
    void _initWealth();
    float m_plunderScale = 1;

  private:
    // Private, so that derived classes too must change amounts through methods that report them.
    int m_credit = 0, m_diamonds = 0, m_money = 0, m_maxMoney = 0, m_crystal = 0, m_maxCrystal = 0;
    int m_heroClips = 0, m_honorPoints = 0, m_storageMoney = 0, m_storageCrystal = 0;
};
