#pragma once
#include "Classes/Logic/Player/My.h"

union MSG_RESP_EXCHANGEHEROCHIP;
union MSG_RESP_EXCHANGEHEROCHIPEX2;
union MSG_RESP_EXCHANGEHEROCHIPEX;
union MSG_RESP_HEROMANUALINFO;
union MSG_RESP_HEROMANUAL_EXCHANGE;
union MSG_RESP_UPDATE_HEROMANUAL;

// Heroes in exchange for chips: for chips that buy any hero, and for the soul stones of the codex's heroes.
class Player_HeroChips {
  public:
    void CreateHeroByHeroClip(i32 hero);
    void CreateBatchHeroByHeroClip(i32 hero, i32 count);
    void Server_RespHeroClipExchange(MSG_RESP_EXCHANGEHEROCHIP* message);
    void Server_RespHeroClipExchangeEx(MSG_RESP_EXCHANGEHEROCHIPEX* message);
    void Server_RespHeroClipBatchExchange(MSG_RESP_EXCHANGEHEROCHIPEX2* message);

    void Server_RespHeroManualInfo(MSG_RESP_HEROMANUALINFO* message);
    void Server_RespUpdateHeroManual(MSG_RESP_UPDATE_HEROMANUAL* message);
    void Server_RespHeroManualExchange(MSG_RESP_HEROMANUAL_EXCHANGE* message);
    u16 GetHeroManualChip(u16 hero);
    void GetHeroManualChip(u16 hero, u16& have, u16& need);
    bool CanExchangeHero();  // true if the player can pay for some hero of the codex
    void _resetHeroChips();
};

void SayCardsAreFull();  // says that the bag has no room for another card of a hero
