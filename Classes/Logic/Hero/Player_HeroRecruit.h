#pragma once
#include "Classes/Logic/Player/My.h"

class Recruits;
union MSG_RESP_CREATEHERO;
union MSG_RESP_CREATEHEROEX;

// The Hall of Names: the player calls new heroes for starlight, tickets or honour, free from time to time, and for a
// video. They join the player's heroes or, if the player chose so, come into the bag as cards.
class Player_HeroRecruit {
  public:
    // ---- requests. The next request has to wait for the answer: otherwise the player pays twice.
    void CreateHeroByCredit(u8 count);  // free or for tickets, if possible
    void CreateHeroByHonor(u8 count);
    void DrawHeroByAds();
    bool IsRecruiting();
    void _setRecruiting(bool recruiting);
    void Server_RespCreateHero(MSG_RESP_CREATEHERO* message);
    void Server_RespCreateHeroEx(MSG_RESP_CREATEHEROEX* message);
    void _reveal(const Recruits& recruits, bool sounds = true);

    // ---- prices
    int GetPrivilegeHeroDrawCash(int count);
    int GetHeroDrawTickets(int count);
    int GetHeroDrawHonor();  // the price of the next draw; -1: none are left today
    bool _isCanCreateHeroByCredit(u8 count);
    bool _isCanCreateHeroByHonor(u8 count);

    // ---- what is left today
    void SetHeroRecruitFreeTime(i32 seconds);
    float GetHeroRecruitFreeTime();
    void SetIsHeroRecruitFree(bool free);
    bool IsHeroRecruitFree();
    int GetFreeHeroCount();
    void SetHeroRecruitHonorNum(i32 draws);
    int GetHeroRecruitHonorNum();
    void setHeroAdsDrawNum(int draws);
    bool IsAdsHeroNumFlag();
    void _heroRecruitTimeUpdate(float seconds);
    void _resetRecruit();
};
