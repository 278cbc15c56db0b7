#pragma once

namespace EffectTool {

// The curve of a change over its time: from 0 to 1, and exactly 1 afterwards. Effect files choose a curve by its index;
// the curves' names don't tell whether they start or end slowly.
float Elastic(int curve, float duration, float elapsed);

}  // namespace EffectTool

// A number in [-1, 1)
float RandomSide();
