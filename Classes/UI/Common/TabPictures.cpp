#include "Classes/UI/Common/TabPictures.h"

#include "uitoolkit/D_Canvas.h"

void TabPictures::operator()(D_Control* tab, bool isChosen) const {
    auto* canvas = dynamic_cast<D_Canvas*>(tab);
    if (!canvas || canvas->GetControl("CanvasSelected")) return;
    if (D_Control* mark = canvas->GetControl("ImageSelected")) {
        mark->setVisible(isChosen);
        if (D_Control* normal = canvas->GetControl("ImageNormal")) normal->setVisible(!isChosen);
    } else if (canvas->GetControl(part)) {
        canvas->Image(part, isChosen ? chosen : other);
    }
}
