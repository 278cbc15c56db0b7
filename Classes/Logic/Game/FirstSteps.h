#pragma once
#include "Classes/Logic/Game/Guide.h"

// True for the stories that every new player must follow. Later ones can be skipped.
bool IsFirstStep(E_Guide story);
