#pragma once
#include "engine/Std.h"

// The sand table.

void RequestSandTableSpNumByAds();
