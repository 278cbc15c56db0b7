#pragma once

void RequestTeamDefendBuildingLevelUp(int baseId, int paid);
void RequestTeamDefendBuildingLevelUpSpeedUp();
