/*
 * Draws the cells of two reward lists whose items another screen binds. The cells go by their
 * place in the list and by the chosen tab, not by the item's value.
 */
#include "Classes/UI/Arena/AnotherWorldArenaRewardForm.h"

#include "Classes/Logic/Tools/Tool_Effect.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

void AnotherWorldArenaRewardForm::_initUI() {
    _bindTabClick(
        "#CanvasTabs", [](D_Control*) {}, true);
    ranks.Bind(this, "CanvasMain.CanvasBody.ListBox1", &AnotherWorldArenaRewardForm::_fillRank);
    sections.Bind(this, "CanvasMain.CanvasBody.ListBox2", &AnotherWorldArenaRewardForm::_fillSection);
}

// The first three ranks have a medal each, all others a band.
void AnotherWorldArenaRewardForm::_fillRank(D_Canvas& cell, int&, int place) {
    constexpr int Medals = 3, First = 4, Last = 10;
    // Places count from 0: 0 to 2 become ranks 1 to 3, and place 3 already shows "4-10".
    if (place < Medals)
        return Tool_FillRankInfo(place + 1, cell.Get<D_Image>("ImageRank"), cell.Get<D_Label>("LabelRank"));
    cell.Visible("ImageRank", false);
    cell.Text("LabelRank", "%d-%d", First, Last);
}

void AnotherWorldArenaRewardForm::_fillSection(D_Canvas& cell, int&, int place) {
    constexpr int Titled = 2, Title = 1;
    // The tab is read whenever a cell is filled, so a tab change needs the list filled again.
    const bool hasTitle = Get("#CanvasTabs")->getTag() == Titled;
    cell.Visible("CanvasTitle", hasTitle);
    if (hasTitle) cell.TextId("CanvasTitle.Label", Title, place + 1);
}
