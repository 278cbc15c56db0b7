#pragma once
#include "engine/Std.h"

class D_Label;

// One beat of a countdown: the text grows and fades.
void Pulse(D_Label& label, const std::string& text, float growth = 0.6f);  // growth: in seconds
