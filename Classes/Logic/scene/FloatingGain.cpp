#include "Classes/Logic/scene/FloatingGain.h"

#include "Classes/Logic/scene/LabelManager.h"
#include "engine/Action.h"
#include "map/INode.h"
#include "uitoolkit/D_Label.h"

void ShowFloatingGain(INode* node, int gain, engine::Color color, std::function<void()> ended) {
    D_Label* label = LabelManager::m_pThis->Create();
    if (!label) {
        if (ended) ended();
        return;
    }
    label->SetText("+" + std::to_string(gain));
    label->SetColor(color);
    node->AddTip(label);
    const auto done = [label, ended = std::move(ended)] {
        LabelManager::m_pThis->Destory(label);
        if (ended) ended();
    };
    using namespace engine;
    label->runAction(act::sequence({act::together({act::moveBy(1, {0, 10}), act::fadeOut(1)}), act::call(done)}));
}
