#pragma once
#include "Classes/Logic/Game/Guide.h"

// What every new player is led through in one go. Later stories he may skip, and they leave him time between them.
bool IsFirstStep(E_Guide story);
