#include "map/DirectionNode.h"

#include <numbers>

float TurnTowards(INode* node, float x, float y) {
    const float dx = std::trunc(x - node->getPositionX()), dy = std::trunc(y - node->getPositionY());
    node->setRotation(std::atan2(-dy, dx) * 180 / std::numbers::pi_v<float> + 90);
    return 0;
}
