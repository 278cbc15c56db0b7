#pragma once
#include "Classes/UI/Guide/GuideStory.h"

// Three strangers march on the player's first tower, and don't come far.
std::vector<GuideRow> StagedRaid();
void ClearStage();  // whatever is still on it
