#include "Classes/UI/Battle/Entrance.h"

static const Entrance s_raids(41, {.screen = "PlunderNewFrame"});
