#pragma once
#include "Classes/Logic/Player/My.h"

class Hero;
struct CampStars;
union MSG_RESP_CAMP_STAR_ACTIVATE;
union MSG_RESP_PROTECTORS_INFO;
union MSG_RESP_PROTECTOR_ACTIVATE;
union MSG_RESP_PROTECTOR_UPGRADE;

// The Camps: each hero belongs to one of five camps, from 1 to 5, by race. A camp's protector and its stars strengthen
// the camp's heroes.
class Player_HeroCamps {
  public:
    u16 GetProtectorLvl(u8 camp);  // 0: the protector isn't active yet
    const CampStars* GetCampStarInfo(u8 camp);
    bool IsHeroCampOpen();

    void Server_RespProtectorsInfo(MSG_RESP_PROTECTORS_INFO* message);
    void Server_RespProtectorActivate(MSG_RESP_PROTECTOR_ACTIVATE* message);  // about all camps at once
    void Server_RespProtectorUpgrade(MSG_RESP_PROTECTOR_UPGRADE* message);
    void Server_RespCampStarActivate(MSG_RESP_CAMP_STAR_ACTIVATE* message);

    void _reflashProtectorLvl(u8 camp);  // passes the level on to the camp's heroes; 0: of all camps
    void _reflashCampStar(u8 camp);
    void _reflashHeroProtectorLvl(Hero* hero);
    void _reflashHeroCampStar(Hero* hero);
    void _resetHeroCamps();
};
