/*
 * Inverts an affine transform by its determinant, so that transformed points can be mapped back.
 */
#include "engine/Geometry.h"

namespace engine {

Affine Affine::inverse() const {
    const float determinant = a * d - b * c;
    if (determinant == 0) return {0, 0, 0, 0, 0, 0};
    const float f = 1 / determinant;
    return {d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f};
}

}  // namespace engine
