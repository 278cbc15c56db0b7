#pragma once
#include "map/INode.h"

// Shows whom the player has chosen among the heroes that he places: the figure grows for a moment, flashes, and has a
// marker above it, which is returned.
INode* MarkChosen(INode* figure);
