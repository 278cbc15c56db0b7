/*
 * Holds the current map still during a pause and reports the player's choice. Show locks the map
 * and keeps the callback; both buttons end in DoClose, which unlocks the map, closes the window
 * and only then runs the callback.
 */
#include "Classes/UI/CardBattle/UnearthlyPauseFrame.h"

#include "Classes/Logic/scene/SceneManager.h"
#include "map/NormalMap.h"
#include "uitoolkit/D_Frame.h"

static void lockMap(bool locked) {
    if (NormalMap* map = SceneManager::GetInstance()->GetCurMap()) map->SetOffsetStatus(locked);
}

void UnearthlyPauseFrame::Show(BaseFrame* owner, std::function<void(E_PauseChoice)> chosen) {
    lockMap(true);
    m_chosen = std::move(chosen);
    if (owner->IsShow()) owner->SetPopFrame(this);
    BaseFrame::Show();
}

void UnearthlyPauseFrame::DoClose(E_PauseChoice choice) {
    // Once the window is closed a further call does nothing, so the callback isn't run twice.
    if (!IsShow()) return;
    lockMap(false);
    Close(false);
    if (m_chosen) m_chosen(choice);
}

void UnearthlyPauseFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);
    Click("Main.Btn1", [this] { DoClose(Pause_GiveUp); });
    Click("Main.Btn2", [this] { DoClose(Pause_Continue); });
}

void UnearthlyPauseFrame::_setText() {
    TextId("Main.Btn1.Label", 165020);
    TextId("Main.Btn2.Label", 165015);
}
