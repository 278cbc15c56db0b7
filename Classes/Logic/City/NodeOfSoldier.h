#pragma once

// The number of the node that shows a soldier. Its levels are the soldier's.
constexpr int NodeOfSoldier(int soldier) { return 5000 + soldier; }
