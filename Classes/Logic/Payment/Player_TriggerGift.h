#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/GiftHandler.h"

// Packs that are offered for a while when something is lacking.
class Player_TriggerGift {
  public:
    static inline Single<Player_TriggerGift> m_pThis;
    struct Offer {
        TriggerGiftInfo pack;
        float time;  // seconds left
    };
    const std::vector<Offer>& GetOffers() const { return m_offers; }  // as they came
    const Offer* Find(int pack) const;                                // null: its time has run out
    bool HasAny(int firstPack, int lastPack) const;
    void AskAgainst(GiftLack lack, int hero);                      // unless such a pack is offered already
    float GetTime() const;                                         // of the one that ends first
    u16 TakeNewPack() { return std::exchange(m_newPack, u16{}); }  // that nobody has seen yet; 0: none

    void Clear() { m_offers.clear(); }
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
