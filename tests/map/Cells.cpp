/*
 * Checks how the cells of a map lie, how buildings take and free them, and what is drawn in front.
 * All tests but the last ask the map of a fresh World; the last one draws the grid of a small area
 * on a Canvas. Within a test the calls share one map, so what was placed earlier stands in the way
 * of what comes later.
 */
#include "map/AreaNode_test.h"
#include "map/NodeManager.h"
#include "tests/support/Canvas.h"
#include "tests/support/World.h"

using engine::Point;

TEST(Cells, LieInADiamondAroundTheAreasPlace) {
    // The corner is the top of a cell's diamond. A step in x moves it 16 right and 8 down, a step
    // in y 16 left and 8 down, so (20, 20) has its corner at y = 920 - 8 * 40 = 600.
    World world;
    const struct {
        int x, y;
        Point corner;
    } cases[] = {
        {0, 0, {1000, 920}}, {1, 0, {1016, 912}}, {0, 1, {984, 912}}, {20, 20, {1000, 600}}, {39, 0, {1624, 608}},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(world.map()->GetMapPositionByCell(0, c.x, c.y, false), c.corner) << c.x << ' ' << c.y;
        const Point middle = world.map()->GetMapPositionByCell(0, c.x, c.y, true);
        EXPECT_EQ(middle, c.corner - Point(0, 8));
        const MapCell found = world.map()->GetCellPosition(middle.x, middle.y);
        EXPECT_EQ(found.area, 0);
        EXPECT_EQ(found.cell, Point(c.x, c.y));
    }
    // This is 5 above the corner of cell (0, 0) and so outside the area. With a third argument of
    // 0, the next call pulls such a point to a cell.
    EXPECT_EQ(world.map()->GetCellPosition(1000, 925).area, -1);
    const MapCell clamped = world.map()->GetCellPosition(1000, 2000, 0);
    EXPECT_EQ(clamped.cell, Point(0, 0));
    EXPECT_EQ(world.map()->GetCellPosition(1000, 599, -1).cell, Point(20, 20));
    // Four quarters to a cell: 20 * 4 = 80 on both axes.
    EXPECT_EQ(world.map()->GetCellPosition_16(1000, 599).cell, Point(80, 80)) << "quarter cells";
}

TEST(Cells, ABuildingKeepsItsCellsAndTheBorderFree) {
    World world;
    // With its road a house takes x - 1 to x + 2. At 13 it would need cell 12, which the first
    // house holds; at 14 it begins beside it. A house at 3 takes cells from 2 and fits, but (2, 2)
    // would need cell 1 and (36, 36) cell 38.
    const struct {
        int x, y;
        bool fits;
    } cases[] = {
        {10, 10, true},  // takes the cells 9 to 12, with the road around it
        {13, 10, false}, {14, 10, true}, {2, 2, false}, {3, 20, true}, {35, 30, true}, {36, 36, false}, {-5, 10, false},
    };
    for (const auto& c : cases) {
        INode* node = NodeManager::GetInstance()->GetNode(100, 1);
        EXPECT_EQ(world.map()->AddNodeToCell(0, c.x, c.y, node, nullptr), c.fits) << c.x << ' ' << c.y;
        // This cell is a corner of the road, so a refused node must not have taken even a part of
        // its place.
        EXPECT_EQ(world.map()->GetNodeByCell(0, c.x - 1, c.y + 2) == node, c.fits);
    }
}

TEST(Cells, ABuildingThatMovesOrLeavesGivesItsCellsBack) {
    World world;
    INode *house = world.house(10, 10), *neighbour = world.house(20, 10);
    // The neighbour holds 19 to 22, and the house would need 18 to 21.
    EXPECT_FALSE(world.map()->ReplaceNode(house, 19, 10));
    EXPECT_TRUE(world.map()->ReplaceNode(house, 11, 10)) << "it doesn't stand in its own way";
    EXPECT_FALSE(world.map()->IsOccupied(0, 9, 9));
    EXPECT_TRUE(world.map()->RemoveNode(neighbour));
    EXPECT_TRUE(world.map()->ReplaceNode(house, 19, 10));
}

TEST(Cells, WhatStandsLowerIsDrawnInFront) {
    World world;
    INode *back = world.house(10, 10), *front = world.house(20, 20);
    EXPECT_LT(back->depth, front->depth);
    INode* bird = NodeManager::GetInstance()->GetNode(200, 1);
    bird->setPosition(1000, 900);
    // At y = 900 the bird is higher than both houses, so it is the layer that brings it to the
    // front, not its place.
    world.map()->AddNode(bird, nullptr, NormalMap::Layer_Upper, 0, 0);
    EXPECT_LT(front->depth, bird->depth);
}

TEST(Cells, WalkersAimAtTheRoadAroundABuilding) {
    World world;
    INode* house = world.house(10, 10);
    // The cell is drawn at random from a ring of twelve, hence the many rounds.
    for (int i = 0; i < 100; ++i) {
        const Point cell = world.map()->GetRandomCellByNode(house);
        EXPECT_TRUE(cell.x >= 9 && cell.x <= 12 && cell.y >= 9 && cell.y <= 12);
        EXPECT_FALSE(cell.x >= 10 && cell.x <= 11 && cell.y >= 10 && cell.y <= 11) << "on the road, not in the house";
        const Point place = world.map()->GetRandomPositionByCell(0, cell.x, cell.y);
        EXPECT_EQ(world.map()->GetCellPosition(place.x, place.y).cell, cell);
    }
}

TEST(Cells, ShowTheirLinesToDevelopers) {
    Canvas canvas(100, 100);
    AreaInfo area;
    area.cellsX = area.cellsY = 4;
    area.cellWidth = 20;
    area.cellHeight = 10;
    area.positionX = area.positionY = 50;
    auto* lines = engine::autorelease(new AreaNode_test);
    lines->SetAreaInfo(area);
    canvas.scene()->addChild(lines);
    canvas.draw();
    // Four cells of height 10 around y = 50 reach from 30 to 70, with crossings at 50 and 60.
    EXPECT_NE(canvas.at(50, 50), "000000") << "four cells meet here";
    EXPECT_EQ(canvas.at(50, 55), "000000") << "the middle of one";
    EXPECT_EQ(canvas.at(50, 75), "000000") << "above the highest one";
}
