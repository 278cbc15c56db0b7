// Three teams of heroes, for battles in rounds.
#pragma once
#include "Classes/Net/NetCenter/Best3Handler.h"
#include "localdata/UserLocalData.h"

// A hero fights only once, in whatever look. True: a hero was taken out.
bool MakeTeamsValid(Best3Teams& teams, int mostHeroes);

// The teams that this device has saved
Best3Teams ReadTeams(E_UserLocalDataType kind, int mostHeroes);
void SaveTeams(E_UserLocalDataType kind, const Best3Teams& teams);
