#pragma once

struct T_HeroInfo;
struct T_HeroManualInfo;

// True if the codex exchanges a hero's soul stones: those of purple heroes and better.
bool IsForSoulStones(const T_HeroInfo& hero, const T_HeroManualInfo& page);
