#pragma once
#include "engine/Geometry.h"
#include "engine/Std.h"

class INode;

// What was received rises from a node of the city and fades.
struct FloatingReward {
    std::string icon;
    int amount;
};
void ShowFloatingRewards(INode* node, const std::vector<FloatingReward>& rewards);

// Likewise "+120".
void ShowFloatingGain(INode* node, int gain, engine::Color color, std::function<void()> ended = nullptr);
