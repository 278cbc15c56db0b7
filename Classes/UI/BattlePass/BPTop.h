#pragma once

class BaseFrame;

// The upper part of the season pass's pages: the level, the progress to the next one, and buttons that explain and sell
// levels.
void BindPassTop(BaseFrame& page, bool needsCredit);  // needsCredit: sells levels only if the player can pay for one
void ShowPassTop(BaseFrame& page);
