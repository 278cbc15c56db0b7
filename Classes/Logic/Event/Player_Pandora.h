#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/FateDiceHandler.h"

struct T_PandoraSuit;

// The user's dice of fate, and what he has bought for them.
class Player_Pandora {
  public:
    static inline Single<Player_Pandora> m_pThis;
    const FateSlots& GetSlots() const { return m_slots; }
    int GetEmpty() const;  // the first free slot; -1: there is none
    int GetDicNum(int kind) const;
    const std::map<int, int>& GetDice() const { return m_dice; }  // how many he holds, by kind
    int GetShopDiceNum(int goods) const;        // how many were bought
    int GetLevelSum() const;                    // of the dice in the slots
    bool GetAddAttrAll(u32* attributes) const;  // seven, in the order of HeroBonus; false: no slot is filled
    std::vector<const T_PandoraSuit*> GetPandoraSuit() const;  // the best of three dice, then the best of five
    int GetGreedAsh() const { return m_ash; }
    int GetGreedChip() const { return m_chips; }

    void SetGreedAsh(int amount);
    void SetGreedChip(int amount);
    void SetShopNum(int goods, int more);
    void ResetShop();  // what the reputation store has sold
    void Clear() { *this = {}; }

    static bool IsKnownWhetherOpen();  // the well: the server tells that after a login
    void CheckGuide();
    bool CheckGuideData() const;  // whether the prayer can still be shown to him

    void Server_RespFateDiceInfo(const MSG_RESP_FATE_DICE_INFO* message);
    void Server_RespFateDiceSync(const MSG_RESP_FATE_DICE_SYNC* message);
    void Server_RespFateDiceSetSuit(const MSG_RESP_FATE_DICE_SET_SUIT* message);
    void Server_RespFateDicePray(const MSG_RESP_FATE_DICE_PRAY* message);
    void Server_RespFateDreedAsh(const MSG_RESP_CHANGE_GREED_ASH* message);
    void Server_RespFateDice2Ash(const MSG_RESP_FATE_DICE_2_GREED_ASH* message);
    void Server_RespShopFateDiceInfo(const MSG_RESP_SHOP_FATE_DICE_INFO* message);

  private:
    void _putSlots(FateSlots slots);

    int m_ash = 0, m_chips = 0;
    FateSlots m_slots{};
    std::map<int, int> m_dice, m_bought;  // by kind; by goods
};
