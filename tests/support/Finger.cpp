/*
 * Feeds the director's touch dispatcher with one finger, whose touch has the number 1. The last
 * place is remembered, so that lift() ends the touch where the finger is.
 */
#include "tests/support/Finger.h"

#include "engine/Director.h"
#include "uitoolkit/D_Control.h"

using engine::Director;
using engine::Point;

void Finger::frame() { Director::instance()->frame(1 / 30.f); }

void Finger::press(Point at) { Director::instance()->touches().began(1, m_place = at); }

void Finger::move(Point to) {
    Director::instance()->touches().moved(1, m_place = to);
    frame();
}

void Finger::lift() { Director::instance()->touches().ended(1, m_place); }

void Finger::tap(Point at) {
    press(at);
    lift();
}

void Finger::drag(Point from, Point by, int steps) {
    press(from);
    // Each place is reckoned from the start, so rounding doesn't add up and the last step lands
    // exactly at the full distance.
    for (int i = 1; i <= steps; ++i) move(from + by * (float(i) / steps));
    lift();
}

Point Finger::middle(const D_Control* control) {
    return control->toWorld(Point(control->_width(), control->_height()) / 2);
}
