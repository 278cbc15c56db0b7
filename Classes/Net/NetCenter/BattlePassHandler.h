#pragma once

void RequestBattlePassInfo();
void RequsetNewBPInfo();
