#include "Classes/UI/Common/UnusedScreens.h"

#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "engine/Director.h"
#include "uitoolkit/D_Frame.h"

void ForgetScreen(const BaseFrame* deleted) {
    for (const auto& [name, screen] : Screens::All())
        if (screen.existing() == deleted) screen.forget();
}

// Some screens keep the questions that the player doesn't want to be asked again. The gift bag's pages are no screens,
// and live longer than it.
static bool stays(BaseFrame* screen) {
    return screen == Screens::Existing("GiftBagFrame") || dynamic_cast<AlertFrame*>(screen) ||
           dynamic_cast<AlertSimpleFrame*>(screen) || dynamic_cast<PayAlertFrame*>(screen);
}

static void keepPages(BaseFrame* screen, std::set<BaseFrame*>& kept) {  // pages go together with their screens
    for (BaseFrame* page : screen->GetSubFrames())
        if (kept.insert(page).second) keepPages(page, kept);
}

// Actions that call a screen back would keep it alive, so they end.
static void endActions(engine::Node* node) {
    node->stopAllActions();
    for (engine::Node* child : node->getChildren()) endActions(child);
}

static void deleteScreen(BaseFrame* screen) {
    ForgetScreen(screen);
    if (screen->GetRoot()) endActions(screen->GetRoot()->GetRoot());
    if (auto* touched = dynamic_cast<engine::TouchDelegate*>(screen))
        engine::Director::instance()->touches().remove(touched);
    screen->release();
}

void DeleteUnusedScreens() {
    FrameManager* stack = FrameManager::m_pThis;
    stack->SetCallBackFrame(nullptr);
    std::set<BaseFrame*> kept;
    const auto keep = [&](BaseFrame* frame) {  // keeps a screen with its pop-ups, which it closes itself
        while (frame && kept.insert(frame).second) frame = frame->GetPopFrame();
    };
    keep(stack->GetCurFrame());
    for (const auto& [name, screen] : Screens::All())
        if (BaseFrame* frame = screen.existing();
            frame && (frame->IsShow() || stack->GetFrameIndex(frame) != -1 || stays(frame)))
            keep(frame);
    for (const auto& [name, screen] : Screens::All())
        if (BaseFrame* frame = screen.existing()) keepPages(frame, kept);
    for (const auto& [name, screen] : Screens::All())
        if (BaseFrame* frame = screen.existing(); frame && !kept.contains(frame)) deleteScreen(frame);
}
