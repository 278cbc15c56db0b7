/*
 * Keeps a change of score until CheckShow is called, then shows the old and the new rank with the
 * difference. A score of -1 means that nothing waits, and closing restores it, so each change
 * shows once.
 */
#include "Classes/UI/Dispute/PTDayCalFrame.h"

#include "Classes/DBC/StaticDB_PTerritory.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void PTDayCalFrame::SetDayCal(int score, int before, int figure) {
    m_score = score;
    m_before = before;
    m_figure = figure;
}

void PTDayCalFrame::CheckShow() {
    if (!IsShow() && m_score != -1) Show(true);
}

bool PTDayCalFrame::KeyBackClick() {
    if (!IsShow()) return false;
    Close(false);
    return true;
}

void PTDayCalFrame::_doClose() {
    FormBase::_doClose();
    m_score = -1;
    m_before = 0;
}

void PTDayCalFrame::_initUI() {
    Click("#Btn", [this] { Close(false); });
    // Remembered here because _initData moves this control each time the frame opens.
    m_home = Get("#A_2")->getPositionX();
}

void PTDayCalFrame::_showDan(const char* path, const T_PTerritoryDanScore* dan) {
    if (!dan) return;
    auto* canvas = Get<D_Canvas>(path);
    canvas->TextId("Label", dan->Text);
    canvas->Image("a", "ui/res/PTerritory/%d.png", dan->id);
}

void PTDayCalFrame::_initData() {
    constexpr engine::Color Lost{255, 38, 38}, Won{118, 235, 47};
    const auto& dans = StaticDB::GetPTerritoryDans();
    // This relies on ranks in rising order. With limits 100 and 200, a score of 150 shows
    // "150/200"; from 200 on the score stands alone.
    const auto next = std::ranges::find_if(dans, [this](const auto& dan) { return dan.Parameter > m_score; });
    const T_PTerritoryDanScore *before = StaticDB::GetPTerritoryDanScore(m_before),
                               *now = StaticDB::GetPTerritoryDanScore(m_score);
    const int change = m_score - m_before;
    Text("#L_3", "%d", m_figure);
    next == dans.end() ? Text("#L_1", "%d", m_score) : Text("#L_1", "%d/%d", m_score, next->Parameter);
    // No change counts as a gain and shows "+0" in the colour for Won.
    change < 0 ? Text("#L_2", "%d", change) : Text("#L_2", "+%d", change);
    Get<D_Label>("#L_2")->SetColor(change < 0 ? Lost : Won);
    const bool isSame = before == now;
    Visible({{"#A", !isSame}, {"#A_1", !isSame}});
    _showDan("#A_1", before);
    _showDan("#A_2", now);
    D_Control* shown = Get("#A_2");
    const float room = float(shown->GetCanvas()->_width() - shown->_width());
    // An unchanged rank stands alone in the middle. With 300 of room that is 150; otherwise a home
    // of 220 is kept, or mirrored to 80 if IsArial() holds.
    shown->setPositionX(isSame ? room / 2 : IsArial() ? room - m_home : m_home);
}
