#include "battle/Fortification.h"

#include "engine/Log.h"

void Fortification::FortificationAI(u8) { Unbuilt("Fortification::FortificationAI"); }
void Fortification::BarbetteFly() { Unbuilt("Fortification::BarbetteFly"); }
