#include "Classes/UI/BattlePass/PassColumn.h"

#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_Canvas.h"

D_Canvas* ShowLoop(BaseFrame& screen, D_Canvas& column, bool isLast) {
    constexpr const char* Loop = "CanvasLoop";
    if (isLast && !column.GetControl(Loop)) {
        D_Control* loop = screen.Get<D_Canvas>("#CanvasLoop")->Clone();
        loop->setPosition({});
        column.Append(loop, Loop);
    }
    for (D_Control* part : column.GetControls()) part->setVisible((part->GetName() == Loop) == isLast);
    return isLast ? column.Get<D_Canvas>(Loop) : nullptr;
}
