/*
 * Draws the page of an event with its own screen: first the picture and a disabled button, then,
 * once the event's record is there, the enabled button.
 */
#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"

#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "engine/Files.h"

void ActivityExIllustrationSubFrame::_initUI() {
    Click("CanvasMain.ButtonGo", &ActivityExIllustrationSubFrame::_onClickButtonGo);
}

void ActivityExIllustrationSubFrame::SetACOutlineInfo(const AC_Outline_Info& outline, u8 theme) {
    ActivityExBaseSubFrame::SetACOutlineInfo(outline, theme);
    Visible("CanvasMain");
    ScrollText("CanvasMain.LabelContent", "");
    Refresh(false);
}

void ActivityExIllustrationSubFrame::Refresh(bool isLoaded) {
    if (!IsShow()) return;
    const auto picture = [](int number) { return FormatText("ui/res/ActivityNew/p%d.png", {number}); };
    const std::string own = picture(m_activity);
    // An event without a picture of its own borrows that of its mark.
    if (!isLoaded)
        Image("CanvasMain.Image",
              engine::Files::instance()->exists(own) ? own : picture(ActivityExNewFrame::CalcMarkEnmu(m_activity)));
    Enable("CanvasMain.ButtonGo", isLoaded);
    // A page that has a count to tell shows the label again after this call.
    Visible("CanvasMain.Label", false);
}
