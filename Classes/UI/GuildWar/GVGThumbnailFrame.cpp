/*
 * Draws a war's small map with its capitals as dots and a pin on the chosen lot. m_lot links the
 * steps: SetTouchId sets it before the frame is shown, a tap replaces it through LotOnMap, and
 * Goto moves the world scene there. Each change of place ends in _tellPlace, which writes the
 * coordinates.
 */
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
        // Without a world scene or a chosen lot, the button just closes the frame.
        if (auto* scene = GetGVGPlayer()->GetWorldScene(); scene && m_lot) scene->LocationFloorId(m_lot, true);
        Close(true);
    });
    Click(BOTTOM "Find", [this] {
        Close(true);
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
    // LotOnMap and _pin both work in the map's own coordinates, so the touch is converted once for
    // the two.
    const engine::Point at = picture->toNode(picture->GetTouchStart());
    m_lot = LotOnMap(*Get<D_Canvas>(MAP), at);
    // The pin goes where the finger was even if no lot lies there, and the text then says so.
    _pin(at);
    _tellPlace();
}

void GVGThumbnailFrame::_pin(engine::Point tip) {
    D_Control* pin = Get(MAP ".CentrePosImg");
    pin->setVisible(true);
    pin->setZ(15);  // over the dots, which come later
    // The position is the pin's left edge, so half the width comes off: a pin 40 wide with its tip
    // at 100 is placed at 80.
    pin->setPosition({tip.x - float(pin->_width() / 2), tip.y});
}

// The pin stands above the plot's dot.
void GVGThumbnailFrame::_showPlace() {
    const D_Control* pin = Get(MAP ".CentrePosImg");
    _pin(PointOnMap(*Get<D_Canvas>(MAP), m_lot) + engine::Point(0, float(pin->_height() / 2)));
    // _pin makes the pin visible in any case, so hiding it for want of a lot has to come after.
    Visible(MAP ".CentrePosImg", m_lot > 0);
    _tellPlace();
}

void GVGThumbnailFrame::_tellPlace() {
    constexpr int Nowhere = 133075;
    if (m_lot <= 0) return TextId(BOTTOM "SurplusTime", Nowhere);
    const WorldGrid::Cell cell = GVGRegion::GetMapXY(m_lot);
    Text(BOTTOM "SurplusTime", "(%d, %d)", cell.x, cell.y);
}
