#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/GiftHandler.h"

// Only for a while: packs that are offered for a time when the player lacks something.
class Player_TriggerGift {
  public:
    static inline Single<Player_TriggerGift> m_pThis;
    struct Offer {
        TriggerGiftInfo pack;
        double time;  // seconds left
    };
    const std::vector<Offer>& GetOffers() const { return m_offers; }  // in the order in which they came
    const Offer* Find(int pack) const;                                // null: the pack's time has run out
    bool HasAny(int firstPack, int lastPack) const;
    // Asks the server for a pack, unless one for this lack is already offered.
    void AskAgainst(GiftLack lack, int hero);
    float GetTime() const;                                         // seconds left of the offer that ends first
    u16 TakeNewPack() { return std::exchange(m_newPack, u16{}); }  // a pack that the player hasn't seen yet; 0: none

    void Clear() { m_offers.clear(), m_newPack = 0; }
    void Update(float seconds);
    void Server_RespTriggerGiftInfo(const MSG_RESP_TRIGGERGIFT_INFO* message);
    void Server_RespTriggerGiftBuy(const MSG_RESP_TRIGGERGIFT_BUY* message);
    void Server_RespTriggerGiftUpdate(const MSG_RESP_TRIGGERGIFT_UPDATE* message);

  private:
    Offer* _find(int pack);
    void _put(const TriggerGiftInfo& pack);
    void _putRows(const TriggerGiftInfo& pack);
    void _tell();

    std::vector<Offer> m_offers;
    u16 m_newPack = 0;
};
