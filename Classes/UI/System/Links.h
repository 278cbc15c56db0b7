#pragma once
#include "engine/Std.h"

class D_Canvas;

void Browse(const std::string& page, bool addParameters = false);  // nothing without an address

// Texts side by side, of which some lead to pages: the children "LabCanvas…", each with a "Label". Those that can be
// tapped are underlined, and each is as wide as its text.
void LayOutLinks(D_Canvas& row, float gap);
void FitToText(D_Canvas& link);
