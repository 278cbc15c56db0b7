#pragma once
#include "engine/Std.h"

// Battles for pictures, benches and tests. They need no server: the caller places heroes, soldiers and buildings.
// Places are cells of the home map.
namespace staged {

void begin(bool isShown = true);  // an empty field; a battle that isn't shown is fought without nodes
void build(u16 kind, u16 x, u16 y, u8 level = 1);
void join(u16 hero, int x, int y, bool attacks);
void start();  // call after the defenders have joined, and before the attackers join
void send(u16 soldier, int x, int y);
void strengthen(int factor);     // multiplies the hit points of all units, so that they live longer
void city(bool isShown = true);  // a small city with its defenders, and an army before it
void crowd(int walls = 0);       // 200 units among 100 buildings and up to 300 walls, all with many hit points
void end();                      // goes back to the home city

}  // namespace staged
