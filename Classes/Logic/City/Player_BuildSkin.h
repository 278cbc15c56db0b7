#pragma once
#include "Classes/Logic/Player/My.h"

struct T_BuildSkinLvlInfo;
union MSG_RESP_BUILD_SKIN_LEVEL;
union MSG_RESP_BUILD_SKIN_SELECT_SKILL;
union MSG_RESP_BUILD_SKIN_SWITCH;

// City looks: the player gets, strengthens and puts on looks for single buildings.
class Player_BuildSkin {
  public:
    void Server_RespBuildSkinExchange(MSG_RESP_BUILD_SKIN_LEVEL* message);
    void Server_RespBuildSkinSwitch(MSG_RESP_BUILD_SKIN_SWITCH* message);
    void Server_RespBuildSkinIntensify(MSG_RESP_BUILD_SKIN_LEVEL* message);
    void Server_RespBuildSkinSelect(MSG_RESP_BUILD_SKIN_SELECT_SKILL* message);
    void UseBuildSkinLvlInfo(const T_BuildSkinLvlInfo* skin);  // puts the look on all buildings of its kind
};
