#pragma once
#include "Classes/Net/Record.h"

// A hero in a team that the server keeps for a game mode. Cells count from 1.
struct WIRE CellHero {
    u16 id;
    u8 cell, filler;
};
