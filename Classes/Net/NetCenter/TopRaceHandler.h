#pragma once

void RequestBattlePass(bool flag, int value);
void RequestGetTopTaskReward(int task);
void RequestTopRaceNumBuy(int count);
