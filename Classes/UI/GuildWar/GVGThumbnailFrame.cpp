#include "Classes/UI/GuildWar/GVGThumbnailFrame.h"

#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"
#include "Classes/UI/GuildWar/GVGAlertFrame.h"
#include "Classes/UI/GuildWar/GVGMapDots.h"
#include "uitoolkit/D_Canvas.h"

#define MAP "CanvsMain.TopCanvas.ThumbnailCanvas"
#define BOTTOM "CanvsMain.ButtomCanvas."

void GVGThumbnailFrame::_initUI() {
    Click(BOTTOM "Goto", [this] {
        if (auto* scene = GetGVGPlayer()->GetWorldScene(); scene && m_lot) scene->LocationFloorId(m_lot, true);
        Close(true);
    });
    Click(BOTTOM "Find", [this] {
        Close(false);
        GVGAlertFrame::m_pThis->Show(GVGAlert_Find);
    });
    // The pictures fill the map; in some layouts they would take its touches.
    for (const char* picture : {MAP ".MapThumbnailImg", MAP ".MapThumbnailImgGVG"}) Get(picture)->SetTouchEnable(false);
    Get(MAP)->SetTouchEnable(true);
    Click(MAP, &GVGThumbnailFrame::_touch);
    if (D_Control* close = GetControl("CanvsMain.ButtonClose")) close->OnClick([this](D_Control*) { Close(true); });
}

void GVGThumbnailFrame::_setText() {
    constexpr int Go = 40060;
    TextId(BOTTOM "Goto.Label", Go);
}

void GVGThumbnailFrame::_initData() {
    HideMapDots(*Get<D_Canvas>(MAP));
    const bool isNations = Player_GVG::m_pThis->IsGVGThorns();
    Visible({{MAP ".MapThumbnailImg", isNations}, {MAP ".MapThumbnailImgGVG", !isNations}});
    D_Control* ground = GetControl("#ImageBg");
    if (ground && ground->GetName() == "#ImageBg") ground->setVisible(isNations);  // buttons have an "ImageBg"
    ReflashThumbnail();
    _showPlace();
}

void GVGThumbnailFrame::ReflashThumbnail() {
    if (!IsShow()) return;
    auto* map = Get<D_Canvas>(MAP);
    ShowMapDots(*map, *map, GetGVGPlayer()->GetAllCapitalLot());
}

void GVGThumbnailFrame::_touch(D_Control* picture) {
    m_lot = LotOnMap(*Get<D_Canvas>(MAP), picture->toNode(picture->GetTouchStart()));
    _showPlace();
}

void GVGThumbnailFrame::_showPlace() {
    constexpr int Nowhere = 133075;
    D_Control* pin = Get(MAP ".CentrePosImg");
    pin->setVisible(m_lot > 0);
    pin->setZ(15);  // over the dots, which come later
    if (m_lot <= 0) return TextId(BOTTOM "SurplusTime", Nowhere);
    const engine::Point at = PointOnMap(*Get<D_Canvas>(MAP), m_lot);
    pin->setPosition({at.x - float(pin->_width() / 2), at.y});
    const WorldGrid::Cell cell = GVGRegion::GetMapXY(m_lot);
    Text(BOTTOM "SurplusTime", "(%d, %d)", cell.x, cell.y);
}
