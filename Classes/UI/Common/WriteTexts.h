#pragma once
#include "engine/Std.h"

class D_Paths;

// Standing texts that a layout may leave to its screen. Each is written by its id where the layout has such a label; a
// text that the language lacks leaves the layout's own.
void WriteTexts(D_Paths& screen, std::initializer_list<std::pair<const char*, int>> texts);

// The same for labels that a layout may also have with a text id of its own, which stays. Follows changes of language.
void FillTexts(D_Paths& screen, std::initializer_list<std::pair<const char*, int>> texts);

// The label of an empty list says "One moment" while its entries are awaited, for some seconds at most, and otherwise
// that there are none: by this text, or by the layout's own.
void TellAwaited(D_Paths& screen, const char* label, bool isAwaited, int none = 0);
