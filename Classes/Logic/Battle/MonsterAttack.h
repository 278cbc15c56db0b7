// Attackers that no player controls: they come by themselves, around a place.
#pragma once
#include "battle/Kq_Point_.h"

class CBaseSoldier;
class Hero;

namespace monsters {

Hero* makeHero(u16 baseId, int id, u8 level, u8 skillLevel, u16 talent);  // null: the tables have no such hero
void givePet(Hero* hero, u16 baseId, u8 level, u8 skillLevel);
CBaseSoldier* send(Hero* hero, Kq_Point_ around, i16 id);       // id -1: the hero's own
void send(u16 soldier, u8 level, int count, Kq_Point_ around);  // as many soldiers as there is room for
void withdraw();                                                // takes those who are left off the map
void lookAt(Kq_Point_ cell);                                    // moves the camera to the cell

}  // namespace monsters
