/*
 * Starts one particle tool for each emitter of a burst and tells the end of the move once the last
 * tool has ended.
 */
#include "map/ExplodeNode.h"

#include "map/DirectionNode.h"
#include "map/ParticleTool.h"

float ExplodeNode::MoveTo(float, float x, float y) { return TurnTowards(this, x, y); }

void ExplodeNode::_Play(int status, float, bool, float) {
    const auto* explosion = nodeInfo ? nodeInfo->kind<ExplodeInfo>(status) : nullptr;
    if (!explosion) return;
    statusId = status;
    for (const auto* emitter : {explosion->emitter.get(), explosion->secondEmitter.get()}) {
        if (!emitter) continue;
        ParticleTool* tool = ParticleTool::create(*emitter, {this, &ExplodeNode::_ended});
        addChild(tool);
        ++m_running;
        tool->Play(explosion->fragCount);
    }
}

void ExplodeNode::_ended(ParticleTool* tool) {
    // The listener may remove this node, which must last until the method returns.
    const engine::Busy keep(this);
    tool->removeFromParent();
    if (--m_running == 0) _tellMoveEnd();
}
