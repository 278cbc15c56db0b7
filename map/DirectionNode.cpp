/*
 * Rotates nodes so that the top of their picture points to a target or along one of eight
 * directions.
 */
#include "map/DirectionNode.h"

#include <numbers>

static float pointAlong(INode* node, int dx, int dy) {
    // Rotation runs clockwise from the top: (1, 0) gives 0 + 90 = 90, to the right, and (0, 1)
    // gives -90 + 90 = 0, straight up.
    node->setRotation(std::atan2(float(-dy), float(dx)) * 180 / std::numbers::pi_v<float> + 90);
    return 0;
}

float TurnTowards(INode* node, float x, float y) {
    return pointAlong(node, static_cast<int>(x - node->getPositionX()), static_cast<int>(y - node->getPositionY()));
}

float FaceTowards(INode* node, float x, float y) {
    static constexpr std::pair<int, int> Directions[] = {{0, -1}, {-1, -1}, {-1, 0}, {-1, 1},
                                                         {0, 1},  {1, 1},   {1, 0},  {1, -1}};
    // An offset of less than one unit has no usable angle, as TurnTowards cuts it to zero.
    const bool isThere = std::trunc(x - node->getPositionX()) == 0 && std::trunc(y - node->getPositionY()) == 0;
    if (!isThere || node->direction >= std::size(Directions)) return TurnTowards(node, x, y);
    const auto [dx, dy] = Directions[node->direction];
    return pointAlong(node, dx, dy);
}
