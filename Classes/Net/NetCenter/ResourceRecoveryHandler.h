#pragma once
void RequestGetResourceRecovery(int mode, int resource);  // mode 0 half for free, 1 all for credit
