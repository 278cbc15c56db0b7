#include "Classes/DBC/StaticDB_TeamPve.h"

#include "engine/Log.h"

std::vector<T_MultiPveMagic> StaticDB::GetMultiPveMagicIds() { return Unbuilt("StaticDB::GetMultiPveMagicIds"); }
