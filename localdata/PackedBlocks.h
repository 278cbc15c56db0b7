#pragma once
#include "engine/Std.h"

// A file in blocks that were compressed one by one, each after its length: battle videos and saved layouts travel so.
// Both go on from where the files stand.
bool PackBlocks(FILE* plain, FILE* packed);
bool UnpackBlocks(FILE* packed, FILE* plain);  // false: it is damaged or too large, or can't be written
