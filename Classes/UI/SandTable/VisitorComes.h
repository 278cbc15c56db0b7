#pragma once
#include <initializer_list>

class D_Paths;

// How the window of a boss or a trader opens: its parts grow, and then his figure slides in from the left.
// parts: the last one takes taps once it has grown
// figure: its tag holds where it stands, which NotePlace reads from the layout (in _setText)
void NotePlace(D_Paths& window, const char* figure);
void VisitorComes(D_Paths& window, std::initializer_list<const char*> parts, const char* figure);
