#include "Classes/Logic/scene/GuardScene.h"

#include "Classes/Logic/Coop/GuardPlayer.h"
#include "engine/Director.h"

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
