#pragma once

// Enough of a map for files that only put nodes on it.
class NormalMap;
using IMap = NormalMap;
