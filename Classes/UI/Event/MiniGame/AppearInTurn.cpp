/*
 * Staggers the rows of a list by giving each a delay from its place, and blocks the list until the
 * last visible row is there.
 */
#include "Classes/UI/Event/MiniGame/AppearInTurn.h"

#include "engine/Action.h"
#include "uitoolkit/D_ListBox.h"

using namespace engine;

constexpr float Between = 0.1f, Fade = 0.15f;

void AppearInTurn(const D_ListBox& list, D_Canvas& row, int place, std::initializer_list<const char*> parts) {
    if (!list.GetTableView()->IsInSight(place)) return;
    for (const char* part : parts) {
        D_Control* control = row.GetControl(part);
        if (!control || !control->isVisible()) continue;
        control->stopAllActions();
        // For place 2 the picture fades in from 0.2 to 0.35 seconds, and these parts appear at
        // 0.35, when it is complete.
        control->runAction(act::sequence({act::hide(), act::delay(float(place) * Between + Fade), act::show()}));
    }
    for (const char* picture : {"Gift.Img", "t"}) {  // "t" is the sign beside a row's clock
        D_Control* box = row.GetControl(picture);
        if (!box) continue;
        box->stopAllActions();
        box->setOpacity(0);
        box->runAction(act::sequence({act::delay(float(place) * Between), act::fadeIn(Fade)}));
    }
}

void RestUntilAllAppeared(D_ListBox& list, std::function<void()> done) {
    // Rows in sight, at most those that exist: five give a wait of 0.65 seconds, while the last is
    // complete at 0.55.
    const int count = std::min(list.GetTableView()->GetLastInSight() + 1, list.Count());
    list.SetEnabled(false);
    // An earlier wait would otherwise enable the list too soon.
    list.stopAllActions();
    list.runAction(act::sequence({act::delay(float(count) * Between + Fade), act::call([&list, done = std::move(done)] {
                                      list.SetEnabled(true);
                                      done();
                                  })}));
}
