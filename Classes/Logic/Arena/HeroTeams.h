// Three teams of heroes, for battles in rounds.
#pragma once
#include "Classes/Net/NetCenter/Best3Handler.h"
#include "localdata/UserLocalData.h"

// Nobody fights twice, in whatever look. True: somebody had to go.
bool MakeTeamsValid(Best3Teams& teams, int mostHeroes);

// As this device has them
Best3Teams ReadTeams(E_UserLocalDataType kind, int mostHeroes);
void SaveTeams(E_UserLocalDataType kind, const Best3Teams& teams);
