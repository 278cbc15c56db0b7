#pragma once
#include "engine/Geometry.h"
#include "engine/Std.h"

class INode;

// Received rewards rise from a node of the city and fade.
struct FloatingReward {
    std::string icon;
    int amount;
};
void ShowFloatingRewards(INode* node, const std::vector<FloatingReward>& rewards, bool areItems);

// The same for a number, such as "+120".
void ShowFloatingGain(INode* node, int gain, engine::Color color, std::function<void()> ended = nullptr);
