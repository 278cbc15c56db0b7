/*
 * Puts a whole map node in the place of the inner effect, so pausing means stop and ResumeActions
 * on that node. The end of the own effect counts as the end of both play and move.
 */
#include "map/EffectNode4.h"

#include "map/DirectionNode.h"
#include "map/NodeManager.h"

float EffectNode4::MoveTo(float, float x, float y) { return FaceTowards(this, x, y); }

engine::Node* EffectNode4::_makeInner(int status) {
    const auto* inner = nodeInfo->kind<EffectRef>(status);
    INode* node = inner ? NodeManager::GetInstance()->GetNode(inner->effectId, 1) : nullptr;
    if (!node) return nullptr;
    node->PlayWithoutMap();
    node->Play(_innerStatus(status));
    return node;
}

void EffectNode4::_restInner(bool rests) {
    // The cast holds because _makeInner above gives nothing but an INode.
    auto* node = static_cast<INode*>(m_inner.get());
    rests ? node->stop() : node->ResumeActions();
}

void EffectNode4::_ended(int, engine::Node*) {
    const engine::Busy keep(this);
    _tellPlayStop();
    _tellMoveEnd();
}
