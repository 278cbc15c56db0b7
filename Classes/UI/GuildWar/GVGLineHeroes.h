// Line-ups of other players, with their heroes.
#pragma once
#include "Classes/Net/NetCenter/GuildWarHandler.h"

class D_Canvas;
class D_Control;

std::span<const MSG_HERO_SHOW_LINE> HeroesOf(const MsgGVGLotDefendLine& line);
// Shows a hero in each canvas that lies in this one. Heroes with less strength than `takes` are marked.
void ShowLineHeroes(D_Canvas& canvas, const MsgGVGLotDefendLine& line, int takes);
void BlinkWarning(D_Control& warning, bool isShown);
