/*
 * Runs animations in three phases: preparation, action and end. Preparation and end first stop
 * whatever still runs on a control, so the end can cut the action short at any moment. OneAction
 * leaves the phases to callbacks, while BatchSameAction has one fixed fade-in.
 */
#include "Classes/UI/WorldBoss/TrickActions.h"

#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

namespace UI_ACT {

void OneAction::Init(D_Control* control, Phases phases) {
    m_control = control;
    m_phases = std::move(phases);
    // Computed before the anchor moves: a control of 100 by 40 at (10, 20) gets (60, 40). Init
    // runs once per control, as a second call would add half the size again.
    const Point middle = control->getPosition() + Point(float(control->_width() / 2), float(control->_height() / 2));
    control->setAnchor({0.5f, 0.5f});
    control->setIgnoreAnchor(false);
    control->setPosition(middle);
    m_points.push_back(middle);
}

void OneAction::_do(const Phase& phase, bool stops) {
    if (!m_control) return;
    if (stops) m_control->stopAllActions();
    if (phase) phase(*m_control, m_points);
}

void BatchSameAction::Add(D_Control* control) {
    // A control added twice is kept once, so it gets one fade.
    if (control && !std::ranges::count(m_controls, control)) m_controls.push_back(control);
}

void BatchSameAction::AddChildren(D_Canvas* canvas) {
    if (!canvas) return;
    for (const Ptr<D_Control>& child : canvas->GetControls())
        if (child->GetKind() == Kind_Label || child->GetKind() == Kind_Image) Add(child.get());
}

void BatchSameAction::DoPrep() {
    for (D_Control* control : m_controls) {
        control->stopAllActions();
        control->setVisible(false);
    }
}

void BatchSameAction::DoAction() {
    for (D_Control* control : m_controls) {
        control->setVisible(true);
        control->setOpacity(0);
        control->runAction(act::fadeIn(Seconds));
    }
}

void BatchSameAction::DoEnd() {
    for (D_Control* control : m_controls) {
        control->stopAllActions();
        control->setVisible(true);
        control->setOpacity(255);
    }
}

}  // namespace UI_ACT
