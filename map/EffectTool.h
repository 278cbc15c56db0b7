#pragma once

namespace EffectTool {

// How something changes over its time: from 0 to 1, and just 1 after it. Effect files choose a curve by its index;
// the names don't tell whether it starts or ends slowly.
float Elastic(int curve, float duration, float elapsed);

}  // namespace EffectTool

// A number in [-1, 1)
float RandomSide();
