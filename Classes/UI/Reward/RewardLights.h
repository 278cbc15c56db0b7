#pragma once

class D_ItemNewCanvas;

void LightReward(D_ItemNewCanvas& cell);  // plays the effect of a received reward: the finer the reward, the brighter
