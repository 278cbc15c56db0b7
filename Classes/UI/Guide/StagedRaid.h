#pragma once
#include "Classes/UI/Guide/GuideStory.h"
#include "engine/Geometry.h"

// Three strangers march on the player's first tower, and don't come far.
std::vector<GuideRow> StagedRaid();
// Then two bands meet before the city, and think better of it.
std::vector<GuideRow> StagedMeeting();
void ClearMeeting();

void ClearStage();  // whatever is still on it
void LookAtStage(engine::Point at, float seconds);
