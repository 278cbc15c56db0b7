#pragma once

class BaseFrame;

void OpenCoinPurse(BaseFrame* screen);  // asks how many purses of event coins to open, over `screen`
