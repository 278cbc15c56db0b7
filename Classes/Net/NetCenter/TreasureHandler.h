// The treasure hunt.
#pragma once

void RequestAcTreasureBegin(int activity, int count);  // so many at once; 0: the free one
