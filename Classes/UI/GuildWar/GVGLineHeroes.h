// Others' line-ups, with the heroes that they consist of.
#pragma once
#include "Classes/Net/NetCenter/GuildWarHandler.h"

class D_Canvas;

std::span<const MSG_HERO_SHOW_LINE> HeroesOf(const MsgGVGLotDefendLine& line);
// Into "Hero1" to "Hero6". Who has less strength than it takes is marked.
void ShowLineHeroes(D_Canvas& canvas, const MsgGVGLotDefendLine& line, int takes);
