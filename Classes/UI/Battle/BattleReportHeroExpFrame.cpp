/*
 * Lists the heroes' exp after a battle; the rows come from the gains handed over before Show.
 */
#include "Classes/UI/Battle/BattleReportHeroExpFrame.h"

void BattleReportHeroExpFrame::_initUI() {
    Click("CanvasMain.ButtonOK", [this] { Close(false); });
    m_list.Bind(this, "CanvasMain.ListBox", &BattleReportHeroExpFrame::_fill);
}

void BattleReportHeroExpFrame::_initData() { m_list.BindItemDatas(std::vector(m_gains.heroes)); }
