#include "map/DirectionNode.h"

#include <numbers>

float TurnTowards(INode* node, float x, float y) {
    const int dx = static_cast<int>(x - node->getPositionX()), dy = static_cast<int>(y - node->getPositionY());
    node->setRotation(std::atan2(float(-dy), float(dx)) * 180 / std::numbers::pi_v<float> + 90);
    return 0;
}
