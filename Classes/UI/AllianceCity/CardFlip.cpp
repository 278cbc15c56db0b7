/*
 * Flips between two controls by scaling their width, 0.15 seconds for each half; the step between
 * the halves swaps them.
 */
#include "Classes/UI/AllianceCity/CardFlip.h"

#include "engine/Action.h"
#include "uitoolkit/D_Control.h"

namespace act = engine::act;

void FlipCard(D_Control* from, D_Control* to, std::function<void()> turned) {
    constexpr float Half = 0.15f;
    from->runAction(act::sequence({act::scaleTo(Half, 0, 1), act::call([=] {
                                       from->setVisible(false);
                                       // Restored while hidden, so that `from` has its full width
                                       // when it is shown again.
                                       from->setScale(1);
                                       to->setVisible(true);
                                       to->setScaleX(0);
                                       to->runAction(act::scaleTo(Half, 1, 1));
                                       if (turned) turned();
                                   })}));
}
