#include "map/DirectionNode.h"

#include <numbers>

float TurnTowards(INode* node, float x, float y) {
    const int dx = static_cast<int>(x - node->getPositionX()), dy = static_cast<int>(y - node->getPositionY());
    node->setRotation(std::atan2(float(-dy), float(dx)) * 180 / std::numbers::pi_v<float> + 90);
    return 0;
}

float FaceTowards(INode* node, float x, float y) {
    const bool isThere = std::trunc(x - node->getPositionX()) == 0 && std::trunc(y - node->getPositionY()) == 0;
    if (!isThere) return TurnTowards(node, x, y);
    static constexpr engine::Point Directions[] = {{0, -1}, {-1, -1}, {-1, 0}, {-1, 1},
                                                   {0, 1},  {1, 1},   {1, 0},  {1, -1}};
    const engine::Point ahead = node->direction < 8 ? Directions[node->direction] : engine::Point();
    return TurnTowards(node, node->getPositionX() + ahead.x, node->getPositionY() + ahead.y);
}
