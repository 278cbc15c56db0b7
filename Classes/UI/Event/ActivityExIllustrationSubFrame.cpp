#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"

#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "engine/Files.h"

void ActivityExIllustrationSubFrame::_initUI() {
    ActivityExBaseSubFrame::_initUI();
    if (GetRoot()) Click("CanvasMain.ButtonGo", &ActivityExIllustrationSubFrame::_onClickButtonGo);
}

void ActivityExIllustrationSubFrame::SetACOutlineInfo(const AC_Outline_Info& outline) {
    ActivityExBaseSubFrame::SetACOutlineInfo(outline);
    Text("CanvasMain.LabelContent", "");
    Refresh(false);
}

void ActivityExIllustrationSubFrame::Refresh(bool isLoaded) {
    if (!IsShow()) return;
    const auto picture = [](int number) { return FormatText("ui/res/ActivityNew/p%d.png", {number}); };
    const std::string own = picture(m_activity);
    if (!isLoaded)
        Image("CanvasMain.Image",
              engine::Files::instance()->exists(own) ? own : picture(ActivityExNewFrame::CalcMarkEnmu(m_activity)));
    Enable("CanvasMain.ButtonGo", isLoaded);
    Visible("CanvasMain.Label", false);
}

bool ActivityExIllustrationSubFrame::_isRunning(u8 state, u8 activity, u8 isSeen, u32 seconds) {
    enum { Over = 1, Changed };
    if (state == Over || state == Changed) {
        NC::Notify(EventChanged);
        return false;
    }
    NC::Notify(EventEndTold, activity, seconds);
    NC::Notify(EventNewsTold, activity, isSeen);
    Refresh(true);
    return true;
}
