#include "Classes/Logic/scene/GuardScene.h"

#include "Classes/Logic/Coop/GuardPlayer.h"
#include "engine/Director.h"
#include "map/NodeInfo.h"
#include "map/NodeManager.h"

void GuardScene::InitPlayer() { m_owner = GetGuardPlayer(); }

void GuardScene::InitGuard() {
    constexpr int Map = 12;
    constexpr float Near = 2.5f;
    Init(Map);
    for (int pieces = 0; !LoadMap(pieces);) continue;
    if (GetMap()->GetMapWidth() > 0)
        GetMap()->SetZoomScale(engine::Director::instance()->getWinSize().width * Near / float(GetMap()->GetMapWidth()),
                               0);
    GetMap()->CameraMoveTo(GetMap()->GetMapWidth() / 2, GetMap()->GetMapHeight() / 2, 0);
}

// Row by row, since room is short.
engine::Point GuardScene::FindRoom(int building) {
    constexpr int Edge = 2;
    int level = 0;
    const NodeInfo* info = NodeManager::GetInstance()->GetNodeInfo(building, level);
    const int cells = GetMap()->GetAreaInfo(0).cellsX, size = info ? info->outerWidth : cells;
    const auto isFree = [&](int x, int y) {
        for (int cell = 0; cell < size * size; ++cell)
            if (GetMap()->GetNodeByCell(0, x + cell % size, y + cell / size)) return false;
        return true;
    };
    for (int y = Edge; y + size < cells - 1; ++y)
        for (int x = Edge; x + size < cells - 1; ++x)
            if (isFree(x, y)) return engine::Point(float(x + info->road), float(y + info->road));
    return {-1, -1};
}
