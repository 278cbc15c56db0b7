#include "Classes/UI/Common/UnusedScreens.h"

#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "engine/Audio.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "map/NodeManager.h"

// Screens that were made while the game loaded, or by a message. They may hold what the server has told, and it tells
// that only once in a session.
static std::set<const BaseFrame*> s_told;

void NoteScreen(const BaseFrame* made) {
    const GameLogic* game = GameLogic::m_pThis.existing();
    if (!game || game->GetState() < State_HomeCity || NetMessage::Instance()->IsHandling()) s_told.insert(made);
}

void ForgetScreen(const BaseFrame* deleted) {
    s_told.erase(deleted);
    for (const auto& [name, screen] : Screens::All())
        if (screen.existing() == deleted) screen.forget();
}

// Some screens keep the questions that the player doesn't want to be asked again. The gift bag's pages are no screens,
// and live longer than it.
static bool stays(BaseFrame* screen) {
    return screen == Screens::Existing("GiftBagFrame") || dynamic_cast<AlertFrame*>(screen) ||
           dynamic_cast<AlertSimpleFrame*>(screen) || dynamic_cast<PayAlertFrame*>(screen);
}

static bool isTold(BaseFrame* screen) {
    return s_told.contains(screen) || std::ranges::any_of(screen->GetSubFrames(), isTold);
}

static void keepPages(BaseFrame* screen, std::set<BaseFrame*>& kept) {  // pages go together with their screens
    for (BaseFrame* page : screen->GetSubFrames())
        if (kept.insert(page).second) keepPages(page, kept);
}

static void deleteScreen(BaseFrame* screen) {
    ForgetScreen(screen);
    if (auto* touched = dynamic_cast<engine::TouchDelegate*>(screen))
        engine::Director::instance()->touches().remove(touched);
    screen->release();
}

static void deleteScreens(bool isSessionOver) {
    FrameManager* stack = FrameManager::m_pThis;
    stack->SetCallBackFrame(nullptr);
    std::set<BaseFrame*> kept;
    // A screen closes its pop-ups itself, and so does each of its pages.
    const std::function<void(BaseFrame*)> keep = [&](BaseFrame* frame) {
        if (!frame || !kept.insert(frame).second) return;
        keep(frame->GetPopFrame());
        std::ranges::for_each(frame->GetSubFrames(), keep);
    };
    keep(stack->GetCurFrame());
    for (const auto& [name, screen] : Screens::All())
        if (BaseFrame* frame = screen.existing(); frame && (frame->IsShow() || stack->GetFrameIndex(frame) != -1 ||
                                                            stays(frame) || (!isSessionOver && isTold(frame))))
            keep(frame);
    for (const auto& [name, screen] : Screens::All())
        if (BaseFrame* frame = screen.existing()) keepPages(frame, kept);
    for (const auto& [name, screen] : Screens::All())
        if (BaseFrame* frame = screen.existing(); frame && !kept.contains(frame)) deleteScreen(frame);
}

void DeleteUnusedScreens() { deleteScreens(true); }

static bool s_isShort = false;  // the device has said so, and the closed screens are still there

static void freePictures() {
    NodeManager::GetInstance()->ReleaseUnusedTexture(true);
    engine::SpriteFrameCache::instance()->removeUnused();
    engine::TextureCache::instance()->removeUnused();
}

// An open screen may lead back to the closed one from which it came, and an answer may open one.
static void freeScreens() {
    const GameLogic* game = GameLogic::m_pThis.existing();
    const VideoLoadingFrame* video = VideoLoadingFrame::m_pThis.existing();
    const bool isCalm = game && game->GetState() == State_HomeCity && !FrameManager::m_pThis->IsFrameShow() &&
                        !Awaited::IsAny() && !(video && video->IsAwaited());
    if (!isCalm || !std::exchange(s_isShort, false)) return;
    deleteScreens(false);
    freePictures();
}
static const EachSecond s_free([](float) { freeScreens(); });

void FreeMemory() {
    s_isShort = true;
    freePictures();
    engine::Audio::instance()->forgetEffects();
    freeScreens();
}
