#pragma once
#include "engine/Std.h"

// Battles for pictures, benches and tests: no server is asked, and whoever is needed stands where he is put. Places are
// cells of the home map.
namespace staged {

void begin(bool isShown = true);  // an empty field; a battle that isn't shown is fought without nodes
void build(u16 kind, u16 x, u16 y, u8 level = 1);
void join(u16 hero, int x, int y, bool attacks);
void start();  // defenders join before it, attackers after it
void send(u16 soldier, int x, int y);
void strengthen(int factor);     // all who are there: they fall so much later
void city(bool isShown = true);  // a small city with its defenders, and an army before it
void crowd(int walls = 0);       // 200 units among 100 buildings and up to 300 walls, all of whom last long
void end();                      // the home city is shown again

}  // namespace staged
