/*
 * Opens web pages, and lays out rows of text links by fitting each link to its label and then
 * placing them side by side.
 */
#include "Classes/UI/System/Links.h"

#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void Browse(const std::string& page, bool addParameters) {
    if (!page.empty()) PlatformImpl::getInstance()->OpenGrowserSkip(page, addParameters);
}

void FitToText(D_Canvas& link) {
    auto* label = link.Get<D_Label>("Label");
    if (!label) return;
    // The canvas takes the size of the text. A link without a label keeps its size.
    link.setContentSize(label->getFontContentSize());
    if (IsArial()) label->setPositionX(float(link._width() - label->_width()));  // its text ends at the right
}

void LayOutLinks(D_Canvas& row, float gap) {
    for (D_Canvas* link : CanvasesIn(&row)) {
        if (!link->GetName().starts_with("LabCanvas")) continue;
        // Words that take no touches aren't underlined, so they don't look like links.
        if (auto* label = link->Get<D_Label>("Label")) label->SetUnderline(link->IsTouchEnable());
        FitToText(*link);
    }
    // Placed last, since fitting changes the widths.
    PlaceRow(&row, gap);
}
