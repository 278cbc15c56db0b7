/*
 * Moves the highlight from one figure to another, undoing all of it on the old figure first.
 */
#include "Classes/Logic/scene/ChosenFigure.h"

#include "engine/Action.h"
#include "map/NodeManager.h"

void ChosenFigure::Choose(INode* figure) {
    constexpr float Larger = 1.3f, Seconds = 0.15f;
    constexpr int Marker = 2145;
    if (figure == m_figure.get()) return;
    if (m_figure) {
        m_figure->stopAllActions();
        // The growth may have been stopped halfway, so the scale is put back by hand.
        m_figure->setScale(m_scale);
        m_figure->StopFlashing();
        if (m_marker) m_figure->RemoveTip(m_marker);
    }
    m_figure = engine::Ptr<INode>(figure);
    m_marker = nullptr;
    if (!figure) return;
    // Must be read before the action below starts to change it.
    m_scale = figure->getScale();
    m_marker = engine::Ptr<INode>(NodeManager::GetInstance()->GetNode(Marker, 1));
    if (m_marker) {
        m_marker->Play(0);
        figure->AddTip(m_marker);
    }
    figure->runAction(
        engine::act::sequence({engine::act::scaleBy(Seconds, Larger), engine::act::scaleBy(Seconds, 1 / Larger)}));
    figure->RunFlashing();
}
