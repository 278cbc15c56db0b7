/*
 * Writes a duration into the alert window, either inside one sentence or in a label of its own
 * that is then centred together with its row.
 */
#include "Classes/UI/Hero/HeroNewTrainAlertFrame.h"

#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "uitoolkit/D_Canvas.h"

void HeroNewTrainAlertFrame::SetCountDownTime(u32 seconds) {
    constexpr int Takes = 60607;
    constexpr float Gap = 2;
    const std::string time = FormatTimeWith2Unit(seconds, false);
    D_Canvas* line = Get("#LabelTime")->GetCanvas();
    // The window's base canvas doesn't count as such a row.
    const bool isApart = line && line != GetControl("CanvasBaseMain") && line->GetControl("LabelTitle");
    if (!isApart) return TextId("#LabelTime", Takes, time);
    line->TextId("LabelTitle", Takes, std::string());  // in some layouts the time has a label beside the words
    line->Text("LabelTime", time);
    CentreRow(line, Gap);
}
