#pragma once
#include "Classes/Net/Record.h"

// A hero of a team that its mode's server keeps. Cells count from 1.
struct WIRE CellHero {
    u16 id;
    u8 cell, filler;
};
