/*
 * Plays the opening of a window in two steps: 0.2 s for its parts to grow, then 0.1 s for the
 * figure to slide and fade in. NotePlace has to run before the first VisitorComes, because the
 * slide ends at the x kept in the figure's tag.
 */
#include "Classes/UI/SandTable/VisitorComes.h"

#include "Classes/Logic/Tools/Tool_Layout.h"
#include "engine/Action.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_Paths.h"

using namespace engine;

void NotePlace(D_Paths& window, const char* figure) {
    if (D_Control* control = window.GetControl(figure)) control->setTag(int(control->getPositionX()));
}

void VisitorComes(D_Paths& window, std::initializer_list<const char*> parts, const char* figure) {
    constexpr float Grows = 0.2f, Comes = 0.1f;
    constexpr int Way = 300;
    for (const char* path : parts) {
        D_Control* part = window.Get(path);
        part->stopAllActions();
        part->setScale(0);
        part->runAction(act::scaleTo(Grows, 1));
    }
    D_Control* content = window.Get(*(parts.end() - 1));
    content->SetEnabled(false);
    content->runAction(act::sequence({act::delay(Grows), act::call([content] { content->SetEnabled(true); })}));
    D_Control* control = window.GetControl(figure);
    if (!control) return;
    // The current x can't serve as the goal, since a slide that was cut short leaves the figure
    // too far left.
    const Point home(float(control->getTag()), control->getPositionY());
    control->stopAllActions();
    control->setOpacity(0);
    control->setPositionX(home.x - float(GetFixedPos(Way)));
    control->runAction(
        act::sequence({act::delay(Grows), act::together({act::fadeIn(Comes), act::moveTo(Comes, home)})}));
}
