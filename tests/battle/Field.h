#pragma once
#include "battle/Region.h"
#include "tests/support/Package.h"

// A small battlefield: 20 by 20 cells, a wall, a tower of 3 by 3 cells, a hero post, a few units and heroes.
struct Field {
    static constexpr u16 Wall = 2, Tower = 3, Post = 4, Flag = 5, Barrack = 6, Archer = 1, Knight = 100;

    Package package;
    CBaseAreaInfo area{.cellWidth = 64, .cellHeight = 32, .width = 20, .height = 20, .positionX = 640, .positionY = 0};
    Region region;

    Field();
    CBaseBuilding* build(u16 id, u8 baseId, int x, int y, int level = 1);
    static Kq_Hero_Data hero(u16 id, u16 site = 0);
};
