/*
 * Measures how many heap allocations a given piece of work makes.
 */
#pragma once
#include "engine/Std.h"

int allocationsDuring(const std::function<void()>& work);
