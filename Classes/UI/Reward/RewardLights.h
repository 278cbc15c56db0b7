#pragma once

class D_ItemNewCanvas;

void LightReward(D_ItemNewCanvas& cell);  // as the user gets it: the finer it is, the more it shines
