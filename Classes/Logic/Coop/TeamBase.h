// What each player brings into a base that a team defends: a square of buildings, and who serves there.
#pragma once
#include "Classes/Logic/Battle/TeamPlayer.h"
#include "localdata/LocalRecords.h"

struct T_BuildInfo;

constexpr int BaseCells = 16;

bool IsTower(const T_BuildInfo& info);  // which heroes strengthen
// The first cell of a building so wide after some quarter turns of the square.
std::pair<int, int> Turned(int x, int y, int width, int quarters);
int LevelOf(const TeamPlayer& base, u8 building);

TeamPlayer MakeBase(const BuildingLayout& layout);  // the rest of it is the server's
u32 PowerOf(const TeamPlayer& base);
