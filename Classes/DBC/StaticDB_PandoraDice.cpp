#include "Classes/DBC/StaticDB_PandoraDice.h"

#include "engine/Log.h"

const T_PandoraDice* StaticDB::GetPandoraDice(int) { return Unbuilt("StaticDB::GetPandoraDice"); }
