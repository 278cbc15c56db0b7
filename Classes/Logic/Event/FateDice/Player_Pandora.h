#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/FateDiceHandler.h"

struct T_PandoraSuit;

// Well of Fates: the player's dice, and what was bought for them.
class Player_Pandora {
  public:
    static inline Single<Player_Pandora> m_pThis;
    const FateSlots& GetSlots() const { return m_slots; }
    int GetEmpty() const;  // the first free slot; -1: there is none
    int GetDicNum(int kind) const;
    const std::map<int, int>& GetDice() const { return m_dice; }  // how many dice the player holds, by kind
    int GetShopDiceNum(int goods) const;                          // how many of the goods were bought
    int GetLevelSum() const;                                      // the sum of the levels of the dice in the slots
    // attributes: seven, in the order of HeroBonus; false: no slot is filled
    bool GetAddAttrAll(u32* attributes) const;
    std::vector<const T_PandoraSuit*> GetPandoraSuit() const;  // the best set of three dice, then the best set of five
    int GetGreedAsh() const { return m_ash; }
    int GetGreedChip() const { return m_chips; }

    void SetGreedAsh(int amount);
    void SetGreedChip(int amount);
    void SetShopNum(int goods, int more);
    void ResetShop();  // forgets what the well's shop has sold
    void Clear() { *this = {}; }

    static bool IsKnownWhetherOpen();  // the server tells after a login whether the well is open
    void CheckGuide();
    bool CheckGuideData() const;  // true if the guide can still show the prayer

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
