// What each player brings into a base that a team defends: a square of buildings, and who serves there.
#pragma once
#include "Classes/Logic/Battle/TeamPlayer.h"
#include "localdata/LocalRecords.h"

struct T_BuildInfo;

bool IsPost(const T_BuildInfo& info);  // of a hero
int WidthOf(u16 building);             // in cells
// Its first cell after some quarter turns of the square, on which it can go so many cells to each side.
std::pair<int, int> Turned(int x, int y, int room, int quarters);
int LevelOf(const TeamPlayer& base, u8 building);

TeamPlayer MakeBase(const BuildingLayout& layout);  // the rest of it is the server's
u32 PowerOf(const TeamPlayer& base);
