#pragma once

struct T_HeroInfo;
struct T_HeroManualInfo;

// Whether the codex gives something for a hero's soul stones: for purple ones and better.
bool IsForSoulStones(const T_HeroInfo& hero, const T_HeroManualInfo& page);
