/*
 * Reveals cells in one of three ways. All are first reset to full size and opacity, which also
 * undoes a reveal that was broken off; then they either appear at once, or a single one grows, or
 * several wait hidden until their boxes have turned over. The boxes and the timer that calls
 * `done` hang on one tagged node, so the next reveal can remove them together.
 */
#include "Classes/UI/Reward/RevealRewards.h"

#include "engine/Action.h"
#include "engine/Sprite.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

void RevealRewards(const std::vector<D_Canvas*>& cells, bool atOnce,
                   std::function<void(D_Canvas& cell, size_t place)> appears, std::function<void()> done) {
    constexpr int Boxes = -413;
    constexpr float Flight = 0.3f, Turn = 0.25f, GrowingUp = 0.5f, AllTurned = 3;
    // There must be at least one cell, since front() of an empty vector is undefined. If the cells
    // lie in no canvas, only `done` is called.
    D_Canvas* ground = cells.front()->GetCanvas();
    if (!ground) return done();
    ground->removeChildByTag(Boxes);  // of a reveal that was broken off
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->stopAllActions();
        cells[i]->setAnchor({0.5f, 0.5f});
        cells[i]->setScale(1);
        // Lets the cell's opacity act on its content too; without it, fading in a single cell
        // wouldn't fade its children.
        cells[i]->SetRecursiveCascadeOpacityEnabled(true);
        cells[i]->setOpacity(255);
        cells[i]->setVisible(true);
        if (atOnce) appears(*cells[i], i);
    }
    if (atOnce) return done();

    Node* boxes = Node::create();
    ground->addChild(boxes, 1, Boxes);
    const bool isSingle = cells.size() == 1;
    // Box i has turned away after 0.4 + 0.05i + 0.3 + 0.3 + 0.08i + 0.25 s, and its cell is open
    // 0.25 s later, 1.5 + 0.13i s in all. The tenth cell (i = 9) is ready after 2.67 s and the
    // twelfth after 2.93 s, within the 3 s of AllTurned.
    boxes->runAction(act::sequence({act::delay(isSingle ? GrowingUp : AllTurned), act::call(std::move(done))}));
    if (isSingle) {
        cells[0]->setScale(0);
        cells[0]->setOpacity(0);
        cells[0]->runAction(
            act::together({act::fadeIn(GrowingUp), act::sequence({act::scaleTo(0.3f, 1.1f), act::scaleTo(0.2f, 1)})}));
        return appears(*cells[0], 0);
    }
    for (size_t i = 0; i < cells.size(); ++i) {
        D_Canvas* cell = cells[i];
        const Point place = cell->getPosition() + Point(float(cell->_width()), float(cell->_height())) * 0.5f;
        Sprite* box = Sprite::create("ui/res/Holy/box_empty02.png");
        // Scales the box to the cell's width: a cell of 90 and a picture of 120 give 0.75. The
        // lower bound of 1 prevents a division by zero if the picture has no width.
        const float size = float(cell->_width()) / std::max(box->getContentSize().width, 1.f);
        cell->setVisible(false);
        box->setPosition(float(ground->_width()) / 2, float(ground->_height()) / 2);
        box->setScale(0);
        box->setOpacity(0);
        boxes->addChild(box);
        // The box shrinks to no width at full height, then the cell widens from none, which looks
        // like one card turning over. The closure copies `appears` and the cell's pointer, because
        // it runs long after this function has returned.
        box->runAction(
            act::sequence({act::delay(0.4f + 0.05f * float(i)),
                           act::together({act::fadeIn(Flight), act::moveTo(Flight, place), act::scaleTo(Flight, size)}),
                           act::delay(0.3f + 0.08f * float(i)), act::scaleTo(Turn, 0, size), act::call([=] {
                               cell->setVisible(true);
                               cell->setScaleX(0);
                               cell->runAction(act::scaleTo(Turn, 1));
                               appears(*cell, i);
                           })}));
    }
}
