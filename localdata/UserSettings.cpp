#include "localdata/UserSettings.h"

#include "engine/Log.h"

bool _openLocalFile() { return Unbuilt("_openLocalFile"); }
void SaveLocalFile() { Unbuilt("SaveLocalFile"); }
