#include "Classes/UI/Battle/BattleReportHeroExpFrame.h"

void BattleReportHeroExpFrame::_initUI() {
    FormBase2::_initUI();
    Click("CanvasMain.ButtonOK", [this] { Close(false); });
    m_list.Bind(this, "CanvasMain.ListBox", &BattleReportHeroExpFrame::_fill);
}

void BattleReportHeroExpFrame::_initData() {
    FormBase2::_initData();
    m_list.BindItemDatas(std::vector(m_gains.heroes));
}
