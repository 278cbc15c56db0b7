#pragma once

class D_Control;

void ShakeChest(D_Control& chest, bool isFull);  // a full one shakes, rests and shakes again
