#pragma once
#include "Classes/Logic/Player/My.h"

union MSG_REQUEST_UPDATE_LOCAL_TEAM;

// The player's line-ups and preferences that the server keeps as texts, so that they are the same on another device.
class Player_LocalTeam {
  public:
    void Server_RespLocalTeam(MSG_REQUEST_UPDATE_LOCAL_TEAM* message);
    const std::string* GetStrTeamData(int kind);
    std::vector<std::string> GetVecTeamData(int kind);
    void UpdateLockHeroFromServer(i64 user);
    void SaveLockHeroToServer();
    void _clearLocalTeams();
};
