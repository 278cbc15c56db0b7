/*
 * Puts its own handlers on the map after the inherited Init. The previous touch handler is kept
 * and still called from the new one, while the handler for moving nodes is replaced outright.
 */
#include "Classes/Logic/scene/WorldBossOneScene.h"

#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/Game/AudioManager.h"

void WorldBossOneScene::InitBoss(int map) {
    Init(map);
    MapEvents& events = GetMap()->events;
    m_touched = std::exchange(events.touch, {this, &WorldBossOneScene::_touched});
    events.nodeMoving = {this, &WorldBossOneScene::_moves};
}

// Buildings that have to stay where they are can be chosen here, too.
void WorldBossOneScene::_touched(int area, int x, int y, INode* node) {
    auto* object = node ? static_cast<GameObject*>(node->GetData()) : nullptr;
    // Worked out before the earlier handler runs, so that the result can't depend on what that
    // handler does with the node.
    const bool isFixed =
        object && object->type == Object_Building && !m_owner->CheckBuildMove(static_cast<Building*>(object));
    m_touched(area, x, y, node);
    // Only touches with area 0 select a fixed building this way.
    if (isFixed && !area) SelfScene::MapTouched(area, x, y, node);
}

// A building's buttons stay while it moves.
void WorldBossOneScene::_moves(INode*, bool valid) {
    constexpr int Fits = 172, DoesNotFit = 175;
    AudioManager::m_pThis->PlayEffect(valid ? Fits : DoesNotFit);
    _forgetSelectedPlace();
    m_moveValid = valid;
}
