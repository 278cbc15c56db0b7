#pragma once
#include "engine/Std.h"

class D_Canvas;

void Browse(const std::string& page, bool addParameters = false);  // page: does nothing if it has no address

// Lays out texts side by side, some of which open pages: the children "LabCanvas…", each with a "Label". Links are
// underlined, and each control is as wide as its text.
void LayOutLinks(D_Canvas& row, float gap);
void FitToText(D_Canvas& link);
