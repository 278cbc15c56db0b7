#pragma once
#include "engine/Std.h"

class D_Paths;

// A screen's standing texts, for labels that some layouts lack. They take the place of the layout's own and follow
// changes of language; a text that the language lacks leaves the layout's.
void WriteTexts(D_Paths& screen, std::initializer_list<std::pair<const char*, int>> texts);

// The label of an empty list says "One moment" while its entries are awaited, for some seconds at most, and otherwise
// that there are none: by this text, or by the layout's own.
void TellAwaited(D_Paths& screen, const char* label, bool isAwaited, int none = 0);
