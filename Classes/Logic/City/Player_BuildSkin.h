#pragma once
#include "Classes/Logic/Player/My.h"

struct T_BuildSkinLvlInfo;
union MSG_RESP_BUILD_SKIN_LEVEL;
union MSG_RESP_BUILD_SKIN_SELECT_SKILL;
union MSG_RESP_BUILD_SKIN_SWITCH;

// The looks of the user's buildings: got, strengthened and put on.
class Player_BuildSkin {
  public:
    void Server_RespBuildSkinExchange(MSG_RESP_BUILD_SKIN_LEVEL* message);
    void Server_RespBuildSkinSwitch(MSG_RESP_BUILD_SKIN_SWITCH* message);
    void Server_RespBuildSkinIntensify(MSG_RESP_BUILD_SKIN_LEVEL* message);
    void Server_RespBuildSkinSelect(MSG_RESP_BUILD_SKIN_SELECT_SKILL* message);
    void UseBuildSkinLvlInfo(const T_BuildSkinLvlInfo* skin);  // by all buildings of its kind
};
