/*
 * Swaps the stage's map, with the old one fading out. ReplaceMap keeps the callback in
 * m_mapReplaced until _finishReplaceMap, which runs at once when there is no old map.
 */
#include "Classes/Stage.h"
#include "map/NormalMap.h"

using engine::Node;
namespace act = engine::act;

static constexpr int OldMapTag = 10000;

void Stage::ReplaceMap(Node* map, engine::Handler<void()> done) {
    Node* old = nullptr;
    // Copied, because removeChild changes the list during the loop.
    for (Node* child : std::vector(getChildren())) {
        if (dynamic_cast<NormalMap*>(child))
            old = child;
        else
            removeChild(child);
    }
    m_mapReplaced = done;
    if (!old) {
        removeAllChildren();
        addChild(map);
        return _finishReplaceMap();
    }
    old->setTag(OldMapTag);
    addChild(map);
    old->setZ(1);  // the old map lies over the new one
    const engine::Size window = engine::Director::instance()->getWinSize();
    constexpr int Rows = 8;
    // Makes the tiles nearly square: a window of 1280 by 720 gives 14 columns to 8 rows.
    const int columns = static_cast<int>(window.width / window.height * Rows);
    old->runAction(act::sequence({act::fadeOutTiles(0.4f, columns, Rows), act::call(this, &Stage::_finishReplaceMap)}));
}

void Stage::_finishReplaceMap() {
    removeChildByTag(OldMapTag);
    // Emptied before the call, so that done may start another replacement.
    if (const auto done = std::exchange(m_mapReplaced, nullptr)) done();
}
