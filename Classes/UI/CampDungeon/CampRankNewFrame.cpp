#include "Classes/UI/CampDungeon/CampRankNewFrame.h"

#include "Classes/Logic/CampDungeon/Player_Camp.h"

void CampRankNewFrame::Show(E_CampTower tower, bool animated) {
    m_tower = tower;
    FormBase2::Show(animated);
}

void CampRankNewFrame::_initUI() {
    FormBase2::_initUI();
    m_board.Bind(this,
                 {.list = "CanvasMain.CanvasListBox.ListBox",
                  .pages = "CanvasMain.PagePickerCanvas",
                  .own = "CanvasMain.CanvasListBox.CanvasSelfCell",
                  .unranked = "CanvasMain.CanvasListBox.LabelNone",
                  .loading = "CanvasMain.LabelLoading",
                  .empty = "#CanvasEmpty",
                  .tellsTurning = true,
                  .badge = "ImgRankNumBg"},
                 &CampRankNewFrame::_fillRow);
}

void CampRankNewFrame::_initData() {
    constexpr int Rankings[] = {7, 18};  // by tower
    FormBase2::_initData();
    m_board.Open(Rankings[m_tower]);
}

void CampRankNewFrame::_fillRow(D_Canvas& row, const Ranked& climber) {
    const int floor = int(climber.secondValue), ms = climber.thirdValue;
    row.Text("LabelValue1", "%d", floor);
    row.Text("LabelValue2", "%02d:%02d.%d", ms / 60'000, ms % 60'000 / 1000, ms % 1000 / 100);
    const bool isLast = floor && Player_Camp::m_pThis->IsCampDungeonFirstAttack(m_tower, floor + 1);
    row.Visible("#ButtonBattle", isLast);
    row.Click("#ButtonBattle", [this, floor] {  // once more
        Close(false);
        Player_Camp::m_pThis->AttackCampDungeon(m_tower, floor);
    });
}
