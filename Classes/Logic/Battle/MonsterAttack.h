// Attackers that nobody plays: they come by themselves, somewhere around a place.
#pragma once
#include "battle/Kq_Point_.h"

class CBaseSoldier;
class Hero;

namespace monsters {

Hero* makeHero(u16 baseId, int id, u8 level, u8 skillLevel, u16 talent);  // null: there is no such hero
void givePet(Hero* hero, u16 baseId, u8 level, u8 skillLevel);
CBaseSoldier* send(Hero* hero, Kq_Point_ around, i16 id);       // id -1: the hero's own
void send(u16 soldier, u8 level, int count, Kq_Point_ around);  // as many as there is room for
bool hasRoom();
void lookAt(Kq_Point_ cell);  // the camera goes there, and back

}  // namespace monsters
