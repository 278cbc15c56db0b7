#pragma once
#include "Classes/Logic/Player/My.h"

struct SceneSkin;
union MSG_RESP_EXCHANGE_SCENE_SKIN;
union MSG_RESP_SCENE_SKIN_INFO;
union MSG_RESP_SWITCH_SCENE_SKIN;
union MSG_RESP_UPDATE_SCENE_SKIN;

// The valley: the looks of the home city that the player has, some only for a time.
class Player_SceneSkin {
  public:
    void Server_RespSceneSkinInfo(MSG_RESP_SCENE_SKIN_INFO* message);
    void Server_RespUpdateSceneSkin(MSG_RESP_UPDATE_SCENE_SKIN* message);
    void Server_RespSwitchSceneSkin(MSG_RESP_SWITCH_SCENE_SKIN* message);
    void Server_RespExchangeSceneSkin(MSG_RESP_EXCHANGE_SCENE_SKIN* message);
    const SceneSkin* GetSceneSkinInfo(int skin);
    void _sceneSkinInfoUpdate(float seconds);
};
