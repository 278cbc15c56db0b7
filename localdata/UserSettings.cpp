#include "localdata/UserSettings.h"

#include "engine/Log.h"

void _openLocalFile() { Unbuilt("_openLocalFile"); }
void SaveLocalFile() { Unbuilt("SaveLocalFile"); }
