#pragma once
#include "Classes/Logic/Player/My.h"

union MSG_RESP_HEROINFINITE_CHOOSE;
union MSG_RESP_HEROINFINITE_GEMGIFTBUY;
union MSG_RESP_HEROINFINITE_GETREWARD;
union MSG_RESP_HEROINFINITE_INFO;
union MSG_RESP_HEROINFINITE_TEXT;

// The infinite recruitment: for a time the player draws ten heroes again and again, may keep one draw, and takes one.
class Player_HeroInfinite {
  public:
    void Server_RespHeroInfiniteInfo(MSG_RESP_HEROINFINITE_INFO* message);
    void Server_RespHeroInfiniteChoose(MSG_RESP_HEROINFINITE_CHOOSE* message);
    void Server_RespHeroInfiniteGetReward(MSG_RESP_HEROINFINITE_GETREWARD* message);
    void Server_RespHeroInfiniteGemgifBuy(MSG_RESP_HEROINFINITE_GEMGIFTBUY* message);
    void Server_RespHeroInfiniteText(MSG_RESP_HEROINFINITE_TEXT* message);

    const MSG_RESP_HEROINFINITE_INFO& GetHeroInfiniteInfo();  // with all changes by later answers
    float GetHeroInfiniteTime();                              // seconds; 0 when the offer isn't open
    std::string GetHeroInfiniteText(u8 pool);                 // "": no text

    bool _updateInfinite(float seconds);  // true: the offer has ended
    void _resetInfinite();
};
