#pragma once
#include "Classes/Logic/Player/My.h"

class Building;
union MSG_RESP_BUILDINGBINDHERO;
union MSG_RESP_HERO_STATIONED;
union MSG_RESP_HERO_STATIONED_INFO;
union MSG_RESP_HEROFATE_UPGRADE;
union MSG_RESP_SETHEROBASE;

// Where the player's heroes serve: at a house, a totem or a tower, or beside another hero. A hero has one post at most.
class Player_HeroPosts {
  public:
    // A hero whom the player doesn't have counts as 0: the house becomes free.
    void SetHeroBase(int building, int hero);
    void SetHeroTotemBase(int building, int hero, int value);
    const std::vector<u8>& GetBuildingBindHero(int tower);  // the heroes bound to the tower

    void Server_RespSetHeroBase(MSG_RESP_SETHEROBASE* message);
    void Server_RespSetHeroTotemBase(MSG_RESP_SETHEROBASE* message);
    void Server_RespBuildingBindHero(MSG_RESP_BUILDINGBINDHERO* message);
    void Server_RespStationedHeroInfo(MSG_RESP_HERO_STATIONED_INFO* message);
    void Server_RespStationedHero(MSG_RESP_HERO_STATIONED* message);
    void Server_RespHeroFateUpgrade(const MSG_RESP_HEROFATE_UPGRADE* message);  // some fates strengthen towers

    void _reFlashBuildingBindHeros(Building* tower);  // counts anew what bound heroes add to the tower
    void _resetPosts();
};
