/*
 * Offers the conditions on which automatic drawing stops and hands the player's pick to
 * HeroArtifactRefreshFrame. Show stores the current condition, the list marks the row that equals
 * m_chosen, and a click on a row changes m_chosen alone. The refresh frame hears of it through
 * SelCallBack when BtnSel is pressed.
 */
#include "Classes/UI/HeroArtifact/HeroArtifactSelConditionFrame.h"

void HeroArtifactSelConditionFrame::Show(ArtifactCondition current) {
    m_chosen = current;
    AlertSimpleEmptyFrame::Show(true);
}

void HeroArtifactSelConditionFrame::_initUI() {
    Click("#CanvasMain.BtnSel", [this] {
        HeroArtifactRefreshFrame::m_pThis->SelCallBack(m_chosen, false);
        Close(false);
    });
    // A second click on the chosen row has to get through, since _choose clears the choice with
    // it.
    m_conditions.SetIgnoreHighlightedClick(false);
    m_conditions.OnClick(this, &HeroArtifactSelConditionFrame::_choose);
    m_conditions.Bind(this, "#CanvasMain.ListView",
                      [](HeroArtifactSelConditionFrame* self, D_Canvas& cell, ArtifactCondition condition) {
                          cell.TextId("Label", condition);
                          cell.Visible("ImgSel", condition == self->m_chosen);
                      });
}

// An attribute that fills all places can't become better.
void HeroArtifactSelConditionFrame::_initData() {
    constexpr int Title = 2502, Best = 300;
    SetTitleId(Title);
    std::vector conditions{ArtifactCondition_Twice, ArtifactCondition_Thrice};
    // A sum of 299 still offers Better, 300 does not.
    if (HeroArtifactRefreshFrame::m_pThis->GetHeldPercent() < Best)
        conditions.insert(conditions.begin(), ArtifactCondition_Better);
    m_conditions.BindItemDatas(conditions);
}

void HeroArtifactSelConditionFrame::_choose(ArtifactCondition condition) {
    m_chosen = condition == m_chosen ? ArtifactCondition_None : condition;
    m_conditions.RefreshByBindedDatas(true);
}
