#pragma once
#include "Classes/Logic/Player/My.h"

class Building;
union MSG_RESP_BUILDINGBINDHERO;
union MSG_RESP_HERO_STATIONED;
union MSG_RESP_HERO_STATIONED_INFO;
union MSG_RESP_HEROFATE_UPGRADE;
union MSG_RESP_SETHEROBASE;

// Where the user's heroes serve: at a house, a totem or a tower, or beside another hero. Each has one post at most.
class Player_HeroPosts {
  public:
    void SetHeroBase(int building, int hero);  // a hero whom he hasn't got, as 0: the house becomes free
    void SetHeroTotemBase(int building, int hero, int value);
    const std::vector<u8>& GetBuildingBindHero(int tower);  // the heroes bound to it

    void Server_RespSetHeroBase(MSG_RESP_SETHEROBASE* message);
    void Server_RespSetHeroTotemBase(MSG_RESP_SETHEROBASE* message);
    void Server_RespBuildingBindHero(MSG_RESP_BUILDINGBINDHERO* message);
    void Server_RespStationedHeroInfo(MSG_RESP_HERO_STATIONED_INFO* message);
    void Server_RespStationedHero(MSG_RESP_HERO_STATIONED* message);
    void Server_RespHeroFateUpgrade(const MSG_RESP_HEROFATE_UPGRADE* message);  // some fates strengthen towers

    void _reFlashBuildingBindHeros(Building* tower);  // what its heroes add to it
    void _resetPosts();
};
