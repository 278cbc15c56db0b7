#pragma once
void RequsetFlameInfoNew(int kind, int first, int second);  // kind 0: the overview
