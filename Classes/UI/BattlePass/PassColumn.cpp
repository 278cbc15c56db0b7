/*
 * Helps screens whose list of levels ends in a wider column for the rewards after the last level.
 */
#include "Classes/UI/BattlePass/PassColumn.h"

#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"

D_Canvas* ShowLoop(BaseFrame& screen, D_Canvas& column, bool isLast) {
    constexpr const char* Loop = "CanvasLoop";
    // Cloned once for a column and found by name afterwards, so filling the column again adds no
    // second copy.
    if (isLast && !column.GetControl(Loop)) {
        D_Control* loop = screen.Get<D_Canvas>("#CanvasLoop")->Clone();
        loop->setPosition({});
        column.Append(loop, Loop);
    }
    // The last column shows nothing but the copy. A column that held it and now shows a level
    // hides it and gets its other parts back.
    for (D_Control* part : column.GetControls()) part->setVisible((part->GetName() == Loop) == isLast);
    return isLast ? column.Get<D_Canvas>(Loop) : nullptr;
}

void RaisePreview(BaseFrame& screen) {
    constexpr int Above = -5, Cells = 4;
    auto& preview = *screen.Get<D_Canvas>("#CanvasReward");
    preview.SetEvtPriority(Above);
    for (int n = 0; n < Cells; ++n)  // some layouts have those of the paid track in a canvas of their own
        if (auto* cell = dynamic_cast<D_Canvas*>(preview.FindControl(FormatText("CanvasItem%d", {n}))))
            cell->Get("ItemCanvas")->SetEvtPriority(Above);
}

void ReachLoop(BaseFrame& screen, int points) {
    screen.Get<D_ListBox>("#ListViewItems")->GetTableView()->setMinScrollOffset({-float(GetFixedPos(points)), 0});
}
