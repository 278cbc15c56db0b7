#pragma once
#include "engine/Std.h"

// A file in blocks that were compressed one by one, each after its length. Battle videos and saved layouts are sent in
// this form. Both begin at the files' present positions.
bool PackBlocks(FILE* plain, FILE* packed);
bool UnpackBlocks(FILE* packed, FILE* plain);  // false: the file is damaged or too large, or can't be written
