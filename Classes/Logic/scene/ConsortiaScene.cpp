/*
 * Shows the alliance's own city and turns touches on its map into actions. Touching down lets go
 * of the object picked up before; the touch itself then opens the defence screen at the gate, or
 * selects a building, starts moving it or collects from it.
 */
#include "Classes/Logic/scene/ConsortiaScene.h"

#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/AllianceCity/CD_GuildDefendFrame.h"
#include "engine/Director.h"

void ConsortiaScene::InitAlliance(int id) {
    constexpr float Near = 1.5f;
    Init(id);
    // Repeats until LoadMap reports that it is done, so the map is complete before its size is
    // used below.
    for (int pieces = 0; !LoadMap(pieces);) continue;
    ModifyableMap* map = GetMap();
    map->events.touch = {this, &ConsortiaScene::MapTouched};
    map->events.touchDown = {this, &ConsortiaScene::OnMapTouchDown};
    if (map->GetMapWidth() > 0)
        map->SetZoomScale(engine::Director::instance()->getWinSize().width * Near / float(map->GetMapWidth()), 0);
    map->CameraMoveTo(map->GetMapWidth() / 2, map->GetMapHeight() / 2, 0);
}

void ConsortiaScene::MapTouched(int area, int, int, INode* node) {
    constexpr int Gate = 1;
    constexpr u16 GateOpens = 1043;
    GameObject* object = area != Gate && node ? static_cast<GameObject*>(node->GetData()) : nullptr;
    if (area == Gate) {
        CD_GuildDefendFrame::m_pThis->Show();
        AudioManager::m_pThis->PlayEffect(GateOpens);
    } else {
        SetSelectedStatus(node, false);
    }
    if (object && object->type == Object_Building) {
        auto* building = static_cast<Building*>(object);
        // If this returns true the touch is used up: the building is neither moved, selected nor
        // picked up.
        if (m_owner->GainresBuilding(building, true)) return;
        if (m_owner->CheckBuildMove(building)) {
            m_moveValid = true;
            GetMap()->MoveNodeBegin(node);
            SetEllipseBase(node, building);
        }
        SetSelectedStatus(node, true);
    }
    // Also reached with null, after a touch on the gate or on empty ground.
    m_owner->PickUpGameObject(object, false);
}

bool ConsortiaScene::OnMapTouchDown(int, int) {
    m_owner->PickUpGameObject(nullptr, false);
    return true;
}
