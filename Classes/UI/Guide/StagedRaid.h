#pragma once
#include "Classes/UI/Guide/GuideStory.h"

// A scene of the guide: three strangers march on the player's first tower, and don't come far.
std::vector<GuideRow> StagedRaid(bool offersOtherAccount);
// The next scene: two bands meet before the city, and turn back.
std::vector<GuideRow> StagedMeeting();
void ClearMeeting();

void ClearStage();  // removes all figures of the scene
