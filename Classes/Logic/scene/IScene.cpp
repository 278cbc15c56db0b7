/*
 * Connects a scene with its map: the map's frame event reaches the scene, which first calls the
 * callback set from outside and then its own OnFrame.
 */
#include "Classes/Logic/scene/IScene.h"

#include "Classes/Logic/scene/ActionPlayer.h"
#include "map/MapManager.h"

void IScene::_setMap(int id, int kind, bool loadAll) {
    m_map = m_map.take(MapManager::GetInstance()->GetMap(id, kind, loadAll));
    // The event belongs to the map, so it has to be set again for each map that the scene takes.
    m_map->events.enterFrame = {this, &IScene::_onEnterFrame};
}

void IScene::_onEnterFrame(float dt) {
    const engine::Busy keep(this);  // the player may leave it meanwhile
    if (m_enterFrame) m_enterFrame(dt);
    OnFrame(dt);
}

void IScene::SetNodePosiont(INode* node, int x, int y, int direction) {
    ActionPlayer::GetInstance()->PlayAction(node, Action_Stand, direction, 0, true);
    m_map->PlaceNode(node, engine::Point(x, y));
}
