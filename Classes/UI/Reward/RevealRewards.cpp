#include "Classes/UI/Reward/RevealRewards.h"

#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/PartAt.h"

using namespace engine::act;

void RevealRewards(D_Canvas& row, int count, std::function<void(D_Canvas& cell, int place)> appears,
                   std::function<void()> done) {
    constexpr float First = 0.3f, Next = 0.12f, Last = 0.5f;
    row.stopAllActions();
    for (int place = 0; place < count; ++place) {
        auto* cell = PartAt<D_Canvas>(&row, size_t(place));
        cell->SetOriginalVisible(false);
        row.runAction(sequence({delay(First + Next * float(place)), call([=] {
                                    cell->setVisible(true);
                                    appears(*cell, place);
                                })}));
    }
    row.runAction(sequence({delay(First + Next * float(count) + Last), call(std::move(done))}));
}
