// What each player brings into a base that a team defends: a square of buildings, and the heroes who serve there.
#pragma once
#include "Classes/Logic/Battle/TeamPlayer.h"
#include "engine/Geometry.h"
#include "localdata/LocalRecords.h"

struct T_BuildInfo;

constexpr engine::Point PetAside{90, 60};  // how far a pet stands from its hero's post

bool IsPost(const T_BuildInfo& info);  // true: a post for a hero
int WidthOf(u16 building);             // in cells
// A building's first cell after quarter turns of its square. `room`: how many cells the building can move along each
// side.
std::pair<int, int> Turned(int x, int y, int room, int quarters);
int LevelOf(const TeamPlayer& base, u8 building);

TeamPlayer MakeBase(const BuildingLayout& layout);  // the server fills in the rest
u32 PowerOf(const TeamPlayer& base);
