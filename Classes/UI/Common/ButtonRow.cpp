/*
 * Lines up a building's buttons, moves them in from below and out again, and reports through a
 * callback when the last one is done. Show fills m_buttons, and Hide hands them to m_leaving, so a
 * new set can come while the old one sinks. Bind must come first, as the row gives the heights.
 */
#include "Classes/UI/Common/ButtonRow.h"

#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

void ButtonRow::Bind(D_Canvas* row, D_Label* line, int screenWidth, int height) {
    m_row = row;
    m_line = line;
    m_width = screenWidth;
    m_height = height;
}

void ButtonRow::Show(std::vector<D_Canvas*> buttons, bool animate, std::function<void()> arrived) {
    m_buttons = std::move(buttons);
    if (m_buttons.empty()) return;
    const float step = m_buttons.front()->_width() * 1.05f;
    const int rest = int(m_row->_height() * 0.05f) + m_height;
    // Centres the row: three buttons 100 wide take steps of 105, so on a width of 1000 x starts at
    // (1000 - 315) / 2 = 342.5, cut to 342.
    float x = (m_width - step * m_buttons.size()) / 2;
    for (size_t i = 0; i < m_buttons.size(); ++i, x = int(x) + step) {
        D_Canvas* button = m_buttons[i];
        const int place = int(x);
        // The button may still be sinking from an earlier Hide.
        button->stopAllActions();
        button->setVisible(true);
        if (!animate) {
            button->setPosition(place, rest);
            continue;
        }
        const int height = button->_height();
        button->setPosition(place, -height);
        // Rises to 10 above its place, drops 20 and comes up 10, which ends exactly at `rest`.
        // Each button takes 0.02 longer than the one before, so the last in the list arrives last.
        button->runAction(act::sequence({act::moveBy(0.12f + 0.02f * i, Point(0, rest + 10 + height)),
                                         act::moveBy(0.007f, Point(0, -20)), act::moveBy(0.007f, Point(0, 10)),
                                         act::call([=, this] { _arrive(button, arrived); })}));
    }
    if (!animate) arrived();
}

void ButtonRow::_arrive(D_Canvas* button, const std::function<void()>& arrived) {
    if (m_buttons.empty()) return;
    if (button == m_buttons.back()) arrived();
    _alignName(button);
}

// A name with two lines stands on the button's lower edge.
void ButtonRow::_alignName(D_Canvas* button) const {
    auto* name = dynamic_cast<D_Label*>(button->GetControl("NameLabel"));
    if (!name || !m_line) return;
    const bool wraps = name->getFontContentSize().height > m_line->getFontContentSize().height + 0.1f;
    const D_TextAlignmentV alignment = wraps ? Text_Bottom : Text_Middle;
    if (name->GetVerticalAlignment() == alignment) return;
    name->SetVerticalAlignment(alignment);
    name->ReflashFont();
}

void ButtonRow::Hide(bool animate, std::function<void()> gone) {
    // Asked before the next line empties m_buttons.
    const bool leaves = animate && !m_buttons.empty();
    // With no buttons to take over, m_leaving stays as it is, so the Hide(false) called after the
    // last move can hide the ones that have sunk.
    if (!m_buttons.empty()) m_leaving = std::exchange(m_buttons, {});
    if (!leaves) {
        for (D_Canvas* button : std::exchange(m_leaving, {})) button->setVisible(false);
        return gone();
    }
    for (size_t i = 0; i < m_leaving.size(); ++i) {
        D_Canvas* button = m_leaving[i];
        button->stopAllActions();
        IntervalAction* leave =
            act::moveBy(0.05f + 0.03f * i, Point(0, -int(m_row->_height() * 0.5f + button->_height())));
        const bool isLast = i + 1 == m_leaving.size();
        button->runAction(!isLast ? leave : act::sequence({leave, act::call([this, gone] {
                                                               if (m_buttons.empty())
                                                                   Hide(false,
                                                                        gone);  // else another building was selected
                                                           })}));
    }
}
