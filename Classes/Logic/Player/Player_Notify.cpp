/*
 * Opens at most one pop-up when the player is free in the home city. HomeNotice objects enter
 * their functions under a place, and CheckNotify asks them in ascending order until one returns
 * true.
 */
#include "Classes/Logic/Player/Player_Notify.h"

#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/System/AnnounceFrame.h"

template Player_Notify* my();

// Created on first use, because HomeNotice objects in other source files may be constructed before
// this file's globals.
static std::multimap<int, bool (*)()>& notices() {
    static std::multimap<int, bool (*)()> all;
    return all;
}

HomeNotice::HomeNotice(E_Place place, bool (*show)()) { notices().emplace(place, show); }

void Player_Notify::CheckNotify() {
    const bool isBusy = StepManager::m_pThis->IsGuide() || FrameManager::m_pThis->IsFrameShow() ||
                        GameLogic::m_pThis->GetState() != State_HomeCity || my<Player_Attack>()->GetAttackMode() ||
                        AnnounceFrame::m_pThis.Shown();  // an announcement would cover the next notice
    if (isBusy) return;
    for (auto [place, show] : notices())
        if (show()) return;
}
