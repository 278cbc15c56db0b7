#pragma once
#include "engine/Std.h"

class D_ListBox;
class EditPlayer;

// Lists the buildings that wait for a place in a layout, a row for each kind. A tap on a row calls onTap, then chooses
// the building.
void ShowWaitingBuildings(D_ListBox& list, EditPlayer& editor, const std::function<void()>& onTap);
