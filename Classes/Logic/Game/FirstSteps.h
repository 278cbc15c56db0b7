#pragma once
#include "Classes/Logic/Game/Guide.h"

// True for the stories that every new player must follow in one go. Later stories can be skipped, and leave time
// between them.
bool IsFirstStep(E_Guide story);
