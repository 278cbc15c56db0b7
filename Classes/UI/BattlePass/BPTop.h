#pragma once

class BaseFrame;

// What stands above the pages of the pass: the level, the way to the next one, and buttons that explain and hasten it.
void BindPassTop(BaseFrame& page, bool needsCredit);  // to look at the levels that can be bought
void ShowPassTop(BaseFrame& page);
