#pragma once
#include "engine/Std.h"

class D_ListBox;
class EditPlayer;

// A row for each kind of building that waits for a place in a layout; a tap on one chooses it. onTap comes first.
void ShowWaitingBuildings(D_ListBox& list, EditPlayer& editor, const std::function<void()>& onTap);
