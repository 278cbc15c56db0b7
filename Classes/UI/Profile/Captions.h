#pragma once
#include <initializer_list>

class D_Paths;

// Captions that layouts may have beside what a player owns: each tells its text, whose id is its tag, while it is
// pressed.
void ExplainCaptions(D_Paths& screen, std::initializer_list<const char*> captions);
