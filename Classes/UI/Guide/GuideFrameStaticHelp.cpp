/*
 * Shows one help panel until a touch or until three seconds have passed. Show makes PlayerGuide
 * visible, reveals the panel, registers for touches and starts a timer on CanvasBkg. The touch and
 * the timer both end in Close, which takes these steps back.
 */
#include "Classes/UI/Guide/GuideFrameStaticHelp.h"

#include "Classes/Logic/Game/PlayerGuide.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "uitoolkit/D_Canvas.h"

// Unused places in texts are 0 and get no caption.
struct Panel {
    const char* name;
    std::array<int, 3> texts;
};
// The order must match E_GuideFrameStaticHelp, because Show compares the index with its value:
// Help_Pet is 2 and finds CanvasPet.
constexpr Panel Panels[] = {{"CanvasNobility", {45276, 45277}},
                            {"CanvasFateUpgrade", {45256, 45257}},
                            {"CanvasPet", {45266, 45267}},
                            {"CanvasRacing", {45279, 45285, 45286}},
                            {"CanvasRewardTask", {40905, 40903, 40906}}};

void GuideFrameStaticHelp::_setText() {
    for (const Panel& panel : Panels)
        for (int i = 0; i < 3; ++i)
            if (panel.texts[i]) TextId(FormatText("%s.%d.txt", {panel.name, i + 1}), panel.texts[i]);
}

void GuideFrameStaticHelp::Show(E_GuideFrameStaticHelp help) {
    constexpr int Priority = -222;
    constexpr float Seconds = 3;
    Show();
    PlayerGuide::m_pThis->SetVisible(true, false);
    for (size_t i = 0; i < std::size(Panels); ++i) Visible(Panels[i].name, int(i) == help);
    engine::Director::instance()->touches().add(this, Priority, true);
    D_Control* timer = Get("CanvasBkg");
    // A timer left from an earlier Show would close the new panel too soon.
    timer->stopAllActions();
    timer->runAction(engine::act::sequence({engine::act::delay(Seconds), engine::act::call([this] { Close(false); })}));
}

void GuideFrameStaticHelp::Close(bool) {
    if (!IsShow()) return;
    Get("CanvasBkg")->stopAllActions();
    engine::Director::instance()->touches().remove(this);
    PlayerGuide::m_pThis->SetVisible(false);
    IGuideFrame::Close(false);
}

bool GuideFrameStaticHelp::onTouchBegan(engine::Touch*) {
    Close(false);
    return true;
}
