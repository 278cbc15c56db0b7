#pragma once

// A map as those see it who only put nodes on it.
class NormalMap;
using IMap = NormalMap;
