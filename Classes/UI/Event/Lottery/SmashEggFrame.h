#pragma once
#include "Classes/Net/NetCenter/SmashEggHandler.h"
#include "Classes/UI/Event/Lottery/LotteryFrame.h"

// Three eggs that wobble. The player smashes one, and the prize in it flies to his letters.
class SmashEggFrame : public LotteryFrame {
  public:
    static inline Single<SmashEggFrame> m_pThis;
    SmashEggFrame() : LotteryFrame("SmashEgg.xml", "FormCanvas.CanvasTop.Time", Frame_HoldsNotices) {}
    void Close(bool animated) override;
    void Reflash();
    void Server_RespAcSmashEggBegin(const MSG_RESP_AC_SMASHEGG_BEGIN* message);
    void Server_RespAcSmashEggReward(const EventPrizes* message) { m_prizes = *message; }

  private:
    Told _event() const override;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showNumbers();
    void _showEggs(int = 0);
    void _tellPrizes();
    void _setTouchable(bool touchable);
    void _smash(int egg);
    void _play();
    void _break();
    void _flyPrizes(int);

    EventPrizes m_prizes{};
    std::vector<TypeResInfoBig> m_won;  // from the answer until the player has read of it
    std::vector<int> m_flights;         // the prizes'
    int m_egg = 0;                      // the egg that is being smashed, from 1; 0: none
    E_EggLook m_look = Egg_Plain;       // how the eggs are drawn; what the server says counts for the next eggs
};
