#pragma once

class BaseFrame;

void OpenCoinPurse(BaseFrame* screen);  // over a screen that takes coins of events: asks how many purses to open
