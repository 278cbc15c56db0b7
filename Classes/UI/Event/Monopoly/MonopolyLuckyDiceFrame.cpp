/*
 * Lets the player choose the face for a lucky roll. A click on a face moves the marker there and
 * remembers the face's tag, and the use button sends it to the server.
 */
#include "Classes/UI/Event/Monopoly/MonopolyLuckyDiceFrame.h"

#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/UI/Event/Monopoly/MonopolyMainFrame.h"
#include "uitoolkit/D_Control.h"

constexpr const char* Marker = "CanvasMain.ImgSelected";

void MonopolyLuckyDiceFrame::_initUI() {
    for (int face = 1; face <= 6; ++face)
        Click(FormatText("CanvasMain.A_%d", {face}), &MonopolyLuckyDiceFrame::_onClickDice);
    Click("#BtnUse", &MonopolyLuckyDiceFrame::_onClickUse);
    Click("#BtnCancel", [this] { Close(false); });
}

void MonopolyLuckyDiceFrame::_initData() {
    // 0 means that no face is chosen; _onClickUse then only closes the window.
    m_face = 0;
    Visible(Marker, false);
}

void MonopolyLuckyDiceFrame::_onClickDice(D_Control* face) {
    PlayClickSound();  // even if the button itself is silent
    D_Control* marker = Get(Marker);
    marker->setVisible(true);
    // Centres the marker on the face: a marker 120 wide over a face 100 wide starts 10 further
    // left.
    marker->setPositionX(face->getPositionX() - float(marker->_width() - face->_width()) / 2);
    m_face = face->getTag();
}

void MonopolyLuckyDiceFrame::_onClickUse() {
    PlayClickSound();  // even if the button itself is silent
    if (m_face >= 1 && !MonopolyMainFrame::m_pThis->IsRolling()) {
        MonopolyMainFrame::m_pThis->AwaitRoll();
        RequestAcMonopolyShakeDice(Roll_Lucky, u8(m_face));
    }
    Close(false);
}
