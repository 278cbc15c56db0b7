/*
 * Presents the two sides of a battle with flag and name, lets them rush in, and then hands over to
 * the main frame without a tap. _initUI notes where the layout put each control; the entrance
 * moves the controls away and uses these notes as its targets, so they must exist before _initData
 * runs.
 */
#include "Classes/UI/SeasonCities/NGBVSFrame.h"

#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/SeasonCities/NGBMainFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char* Sides[] = {"#CanvasSelf", "#CanvasEnemy"};

void NGBVSFrame::_initUI() {
    // Taken once, before anything moves. Reading the places at each showing could pick up a
    // control halfway through an interrupted entrance.
    for (const char* side : Sides)
        for (D_Control* control : Get<D_Canvas>(side)->GetControls()) m_places[control] = control->getPosition();
}

void NGBVSFrame::_initData() {
    const MSG_RESP_NGB_SEASON_INFO& info = my<Player_NGB>()->GetNGBInfo();
    for (E_NGBSide side : {NGB_Own, NGB_Other}) {
        auto* canvas = Get<D_Canvas>(Sides[side]);
        canvas->Image("ImgFlag", "icon/Corps/%d.png", info.banners[side]);
        canvas->Text("LabelName", std::string_view(PlainText(side == NGB_Own ? info.name() : info.opponentName())));
    }
    _EntranceAnimation();
}

// Both sides come in from the window's edges, a little too far, and step back. Some layouts have a picture for each
// side that comes straight from a corner.
void NGBVSFrame::_EntranceAnimation() {
    constexpr int Clash = 554;
    constexpr float Rush = 0.3f, Back = 0.05f, TooFar = 10;
    using namespace engine::act;
    for (E_NGBSide side : {NGB_Own, NGB_Other}) {
        auto* canvas = Get<D_Canvas>(Sides[side]);
        const bool isOwn = side == NGB_Own;
        D_Control* board = canvas->Get("a");
        const engine::Size room = canvas->getContentSize();
        // The shift that takes a side out of view. With an own board 400 wide it is -400, so a
        // control at 50 starts at -350; with a room of 600 and the other board at 20 it is 620,
        // and a control at 50 starts at 670.
        const float way = isOwn ? -float(board->_width()) : room.width + m_places[board].x;
        for (D_Control* control : canvas->GetControls()) {
            const engine::Point place = m_places[control];
            control->stopAllActions();
            if (control->GetName() == (isOwn ? "Image_1" : "Image_2")) {
                const engine::Size own = control->getContentSize();
                control->setPosition(isOwn ? engine::Point(-own.width, -own.height)
                                           : engine::Point(room.width, room.height));
                control->runAction(moveTo(Rush, place));
                continue;
            }
            control->setPosition({control == board ? (isOwn ? way : room.width) : place.x + way, place.y});
            control->runAction(
                sequence({moveTo(Rush, {place.x + (isOwn ? TooFar : -TooFar), place.y}), moveTo(Back, place)}));
        }
    }
    D_Control* versus = Get("#ImgVS");
    versus->stopAllActions();
    versus->setOpacity(0);
    // Waits until the sides have arrived, which takes 0.35 s, and leaves after 1.1 s in all.
    // Stopping the old actions first also drops a pending handover from an earlier showing.
    versus->runAction(sequence({delay(0.5f), fadeIn(0.1f), delay(0.5f), call([this] { _openFrame(); })}));
    _playUIEffect(Clash, GetControl("#VSEff"));
}

// Closes this screen even if a window lies over it; otherwise it would come back below that window, and stay.
void NGBVSFrame::_openFrame() {
    FrameManager::m_pThis->PopFrame(this, false, true);
    NGBMainFrame::m_pThis->Show();
}
