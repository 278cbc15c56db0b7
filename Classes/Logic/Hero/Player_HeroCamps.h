#pragma once
#include "Classes/Logic/Player/My.h"
#include "Classes/Net/Record.h"

class Hero;
union MSG_RESP_CAMP_STAR_ACTIVATE;
union MSG_RESP_PROTECTORS_INFO;
union MSG_RESP_PROTECTOR_ACTIVATE;
union MSG_RESP_PROTECTOR_UPGRADE;

// The stars of a camp: its level, and those that are lit towards the next one.
struct CampStars {
    u8 level;
    std::array<u8, 7> lit;
    bool operator==(const CampStars&) const = default;
};

// The camps of the user's heroes, from 1 to 5: each hero belongs to one by his race. A camp's protector and its stars
// strengthen them.
class Player_HeroCamps {
  public:
    u16 GetProtectorLvl(u8 camp);  // 0: not active yet
    const CampStars* GetCampStarInfo(u8 camp);
    bool IsHeroCampOpen();

    void Server_RespProtectorsInfo(MSG_RESP_PROTECTORS_INFO* message);
    void Server_RespProtectorActivate(MSG_RESP_PROTECTOR_ACTIVATE* message);  // of all camps at once
    void Server_RespProtectorUpgrade(MSG_RESP_PROTECTOR_UPGRADE* message);
    void Server_RespCampStarActivate(MSG_RESP_CAMP_STAR_ACTIVATE* message);

    void _reflashProtectorLvl(u8 camp);  // of their heroes; 0: of all
    void _reflashCampStar(u8 camp);
    void _reflashHeroProtectorLvl(Hero* hero);
    void _reflashHeroCampStar(Hero* hero);
    void _resetHeroCamps();
};
