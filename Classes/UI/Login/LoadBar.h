#pragma once

class BaseFrame;

// The bar and the percentage of the loading and the update screen.
void BlackenLoadLabels(BaseFrame& screen);
void ShowLoadProgress(BaseFrame& screen, float part);  // 0 to 1
