#pragma once
#include "Classes/UI/Guide/GuideStory.h"

// A scene of the guide: three strangers march on the player's first tower, and don't come far.
std::vector<GuideRow> StagedRaid(bool offersOtherAccount);
// The next scene: two bands meet before the city, and turn back.
std::vector<GuideRow> StagedMeeting();
void ClearMeeting();

void ClearStage();  // removes all figures of the scene

// The scenes have their places on a large map. On one that ends before them they play beside the tower.
engine::Point OnStage(engine::Point place);
