/*
 * Registers the raids, which open PlunderNewFrame and have no main screen row.
 */
#include "Classes/UI/Battle/Entrance.h"

static const Entrance s_raids(Function_Raids, {.screen = "PlunderNewFrame"});
