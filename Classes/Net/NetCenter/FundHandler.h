// Funds: bought once, they pay day by day.
#pragma once

void RequestFundInfo();
void RequestFundGain(int fund);
