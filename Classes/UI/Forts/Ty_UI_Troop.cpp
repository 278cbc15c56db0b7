/*
 * Moves one line-up's figure between forts. SetFortPos places it at a fort; MoveToFort does so
 * first with the starting fort, which ends an earlier march, and then leaves the way to
 * Ty_UI_FortLine. While m_target is set, m_fort stays the starting fort and Update changes the
 * walking pictures.
 */
#include "Classes/UI/Forts/Ty_UI_Troop.h"

#include "Classes/UI/Forts/TerritoryFrame.h"
#include "Classes/UI/Forts/Ty_UI_Fort.h"
#include "Classes/UI/Forts/Ty_UI_FortLine.h"
#include "uitoolkit/D_Canvas.h"

Ty_UI_Troop::Ty_UI_Troop(D_Canvas& map, int lineup) : m_lineup(lineup) {
    m_node = static_cast<D_Canvas*>(TerritoryFrame::GetTroopTemplate()->Clone());
    m_node->setVisible(true);
    m_node->setTag(lineup);
    m_node->setIgnoreAnchor(false);
    m_node->setAnchor({0.5f, 0});
    m_node->setPosition(-100, -100);
    for (const char* look : {"CanvasRun", "CanvasRest"}) {
        m_node->Text(std::string(look) + ".LabelNum", "%d", lineup + 1);
        m_node->Visible(look, false);
    }
    map.Append(m_node, FormatText("%d_Troop", {lineup}));
}

void Ty_UI_Troop::SetFortPos(int fort) {
    // Has to come before m_fort changes, because _stopMove finds the line by the old pair of
    // forts.
    if (m_target) _stopMove();
    // Both forts redraw, as their line-ups have to be arranged anew.
    if (Ty_UI_Fort* left = TerritoryFrame::m_pThis->GetFort(m_fort)) left->Touch();
    m_fort = fort;
    if (Ty_UI_Fort* reached = TerritoryFrame::m_pThis->GetFort(fort)) {
        reached->Touch();
        m_node->setPosition(reached->GetWidget()->getPosition());
    }
    m_node->Visible({{"CanvasRun", false}, {"CanvasRest", fort}});
}

void Ty_UI_Troop::MoveToFort(int from, int to, float seconds) {
    SetFortPos(from);
    Ty_UI_FortLine* line = TerritoryFrame::m_pThis->GetFortLine(from, to);
    if (to == from || !line) return;
    m_target = to;
    m_node->Visible({{"CanvasRun", true}, {"CanvasRest", false}});
    // Mirrored when marching from the line's second fort.
    m_node->Get("CanvasRun.ImgRole")->setScaleX(line->GetData().first == from ? 1 : -1);
    line->TroopEnter(m_lineup, u8(from), seconds);
}

void Ty_UI_Troop::_stopMove() {
    if (Ty_UI_FortLine* line = TerritoryFrame::m_pThis->GetFortLine(m_fort, m_target)) line->TroopExit(m_lineup);
    m_target = m_step = 0;
    m_untilStep = 0;
    m_node->stopAllActions();
    m_node->Visible("CanvasRun", false);
}

void Ty_UI_Troop::Update(float dt) {
    constexpr float Step = 0.15f;
    constexpr int Steps = 6;
    if (!m_target || (m_untilStep -= dt) > 0) return;
    m_node->Image("CanvasRun.ImgRole", "ui/res/territory/00%d.png", m_step + 1);
    m_untilStep = Step;
    // Goes round from 0 to 5, so the pictures run from 001 to 006 and start again.
    m_step = (m_step + 1) % Steps;
}
