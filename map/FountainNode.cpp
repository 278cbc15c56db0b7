/*
 * Lets one particle tool throw the drops and tells the listener when the tool has ended.
 */
#include "map/FountainNode.h"

#include "map/ParticleTool.h"

void FountainNode::_Play(int count, float, bool, float) {
    const auto* fountain = nodeInfo ? nodeInfo->kind<FountainInfo>(0) : nullptr;
    if (!fountain || !fountain->emitter) return;
    statusId = count;
    ParticleTool* tool = ParticleTool::create(*fountain->emitter, {this, &FountainNode::_ended});
    addChild(tool);
    // With limits of 5 and 20, a count of 50 gives 20 drops.
    tool->Play(std::max<int>(std::min<int>(count, fountain->maxValue), fountain->minValue));
}

void FountainNode::_ended(ParticleTool* tool) {
    const engine::Busy keep(this);
    tool->removeFromParent();
    _tellPlayStop();
}
