/*
 * Sets a press tip on each named caption that the layout has; paths without a D_PropertyCanvas are
 * passed over.
 */
#include "Classes/UI/Profile/Captions.h"

#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"

void ExplainCaptions(D_Paths& screen, std::initializer_list<const char*> captions) {
    for (const char* path : captions)
        if (auto* caption = dynamic_cast<D_PropertyCanvas*>(screen.GetControl(path))) {
            caption->SetPropertyIconTip("ui/res/soldier/Attack.png", caption->getTag());
            caption->SetIconVisible(false);
        }
}
