/*
 * Runs a prize wheel whose result is known before the light moves: the server's answer is counted
 * into m_pending, and the run only reveals it. LoadFrame steps the light from slot to slot, slower
 * after a while, and _setReward moves a prize from m_pending to m_won when the light lands on it.
 * Once m_pending is empty, _playEnd turns the light off and lets the prizes fly to the mail. If
 * m_skips is set, the run is left out and the prizes are shown together.
 */
#include "Classes/UI/Event/Fishing/MiniGameFishingTruntableFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Fishing.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Fishing/FishCard.h"
#include "engine/Action.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

// Slots count from 0 here and from 1 in the layout: slot 0 is "#A.A_1".
static std::string pathOf(int slot) { return FormatText("#A.A_%d", {slot + 1}); }
static const std::vector<T_MiniGame_FishingLottery>& prizes() { return StaticDB::GetMiniGameFishingInfo().lottery; }

void MiniGameFishingTruntableFrame::_initUI() {
    enum { Rules = 195478 };
    Click(
        "#Go_1", [this] { _spin(1); }, Audio_None);  // a spin has a sound of its own
    Click(
        "#Go_10", [this] { _spin(10); }, Audio_None);
    Click("ButtonClose", [this] { Close(false); });
    Click("#Info", [] { AlertSimpleDescFrame::m_pThis->Show(Phrase::Notice, Rules); });
    Click("#CheckCanvas.CheckBtn", [this] {
        m_skips = !m_skips;
        Visible("#CheckCanvas.CheckBtn.Chk", m_skips);
    });
    Visible("#CheckCanvas.CheckBtn.Chk", m_skips);
    Get("CanvasMain.a")->setAnchor({0.5f, 0.5f});
    _initItems();
}

void MiniGameFishingTruntableFrame::_initItems() {
    for (int slot = 0; slot < Slots; ++slot) {
        auto& cell = *Get<D_Canvas>(pathOf(slot));
        cell.setVisible(slot < int(prizes().size()));
        // A table shorter than the wheel leaves the remaining cells hidden, and prizes() must not
        // be read for them.
        if (slot >= int(prizes().size())) continue;
        const T_MiniGame_FishingLottery& prize = prizes()[size_t(slot)];
        auto* item = cell.Get<D_ItemNewCanvas>("Item");
        item->SetTypeResInfoBig(prize.RewardList, false);
        item->SetQualityVisible(false);  // the prize lies in a bubble
        item->SetClickEnabled(true);
        cell.Text("N", "%d", prize.RewardList.amount);
        cell.Image("a", "ui/res/fishing/bubble0%d.png", prize.FloorColor);
    }
}

void MiniGameFishingTruntableFrame::_initData() {
    Listen(SecondPassed, &MiniGameFishingTruntableFrame::_update);
    Listen(SessionResumed, &MiniGameFishingTruntableFrame::_reflashNum);
    // Drops what an earlier opening left of a run. With m_selected at -1, LoadFrame does nothing.
    m_pending.clear();
    m_selected = -1;
    _clearMarks();
    _reflashNum();
    _update(0);
    D_Control* wheel = Get("CanvasMain.a");
    // The swing repeats forever, so the old one has to stop before a new one starts, or two would
    // turn the wheel at once.
    wheel->stopAllActions();
    wheel->setRotation(0);
    wheel->runAction(act::forever(act::sequence({act::rotateTo(3, -7), act::rotateTo(3, 0)})));
}

void MiniGameFishingTruntableFrame::_update(float) {
    const i64 end = Player_MiniGame::m_pThis->GetActivityEndTime(Activity_Fishing);
    if (TimeLeft(end)) return Text("LabelTime", FormatTimeWith2Unit(u32(TimeLeft(end)), false));
    if (FrameManager::m_pThis->GetFrameIndex(this) < 0) return;
    ShowMsg(Phrase::HasEnded);
    ActivityExNewFrame::EndEvent(this);
}

// ---- the price

void MiniGameFishingTruntableFrame::_reflashNum() {
    if (!IsShow()) return;
    Text("#Num_Res", "%d", FishingHeld(Fishing_Currency));
    _reflashBtn();
}

void MiniGameFishingTruntableFrame::_reflashBtn() {
    for (const auto& [button, times] : {std::pair("#Go_1", 1), std::pair("#Go_10", 10)}) {
        // With a WheelCost of 5, the second button needs 50.
        const int cost = times * StaticDB::GetMiniGameFishingInfo().WheelCost, held = FishingHeld(Fishing_Currency);
        Get<D_Canvas>(button)->Price("N", cost, held);
        // m_selected is 0 or more during a run, which keeps both buttons off until _playEnd.
        Enable(button, m_selected < 0 && held >= cost);
    }
}

void MiniGameFishingTruntableFrame::_spin(int times) {
    if (!HasMailRoom()) return;
    // Off before the request leaves, so that a second click can't send another one meanwhile.
    // _reflashNum sets them again after the answer.
    for (const char* button : {"#Go_1", "#Go_10"}) Enable(button, false);
    RequestMiniGameFishReward(FishReward_Wheel, times);
}

void MiniGameFishingTruntableFrame::Server_RespMiniGameFishReward(MSG_RESP_AC_DIVE_FISH_REWARD* message) {
    // Results that close the window. Another result but 0 leaves it open, yet counts no slots, so
    // no run begins.
    constexpr u8 Ends[] = {1, 2, 3, 100, 101};
    if (!IsShow()) return;
    ToastFor(message->result, {{2, Phrase::LastDay}, {8, Phrase::TooLittle}, {9, Phrase::MailboxFull}});
    if (std::ranges::count(Ends, message->result)) return Close(false);
    m_pending.clear();
    const size_t count = message->result ? 0 : std::min<size_t>(message->slotCount, std::size(message->slots));
    const size_t most = std::min<size_t>(Slots, prizes().size());
    // The server counts slots from 1: 3, 3 and 7 become two wins for slot 2 and one for slot 6.
    // Numbers out of range are dropped, since the light would never reach a slot past the last and
    // the run could not end, and _playEnd looks up the prize by slot.
    for (size_t i = 0; i < count; ++i)
        if (message->slots[i] >= 1 && message->slots[i] <= most) ++m_pending[message->slots[i] - 1];
    if (!m_pending.empty()) _playBegin();
    // Comes after _playBegin, so that the buttons stay off if a run has started.
    _reflashNum();
}

// ---- the run, counted in frames

void MiniGameFishingTruntableFrame::_clearMarks() {
    m_won = {};
    for (int slot = 0; slot < Slots; ++slot) {
        Visible(pathOf(slot) + ".N_1", false);
        _stopUIEffect(pathOf(slot));
        _stopUIEffect(pathOf(slot) + ".E");
    }
}

void MiniGameFishingTruntableFrame::_playBegin() {
    m_selected = m_slowing = 0;
    m_frames = -1;
    m_delay = 3;
    m_growth = 0.26;
    // When skipping, prizes may land at once; otherwise LoadFrame allows it only after slowing
    // down.
    m_mayLand = m_skips;
    _clearMarks();
    if (!m_skips) return _setSel(0);
    constexpr int Hit = 1058;
    for (int slot = 0; slot < Slots; ++slot) _setReward(slot);
    AudioManager::m_pThis->PlayEffect(Hit, false);
    _playEnd();
}

// Slowing starts when the light leaves slot 6. From then on m_delay grows with each frame: 3.26,
// 3.62, 4.08, 4.64, 5.30, 6.06. The seventh frame sets m_mayLand and moves the light on to slot 8,
// the first one that can win. One more lap at most then reaches all pending prizes.
void MiniGameFishingTruntableFrame::LoadFrame() {
    constexpr double Slowest = 6, Faster = 0.1;
    constexpr int SlowsFrom = 6;
    if (m_selected < 0) return;
    if (m_slowing) {
        if (m_delay < Slowest) {
            m_delay += m_growth;
            if (m_growth < Slowest) m_growth += Faster;
        } else {
            m_mayLand = true;
        }
    }
    // At a delay of 3 the light moves on each third frame; at 6.06 it takes seven.
    if (++m_frames < m_delay) return;
    m_slowing += m_selected >= SlowsFrom;
    m_frames = 0;
    _setSel((m_selected + 1) % Slots);
}

void MiniGameFishingTruntableFrame::_setSel(int slot) {
    enum { Passing = 797, Step = 1057, Hit = 1058 };
    if (!m_won[size_t(slot)]) _playUIEffect(Passing, pathOf(slot));
    AudioManager::m_pThis->PlayEffect(_setReward(slot) ? Hit : Step, false);
    // Must be set before _playEnd, which puts it back to -1; the other way round the light would
    // run on.
    m_selected = slot;
    if (m_pending.empty()) _playEnd();
}

bool MiniGameFishingTruntableFrame::_setReward(int slot) {
    enum { Light = 795, Burst = 796 };
    // Before m_mayLand is set, the light passes a won prize as if there were none.
    const auto won = m_mayLand ? m_pending.find(slot) : m_pending.end();
    if (won == m_pending.end()) return false;
    // The count is copied and shown before the erase, which makes the iterator invalid. Three wins
    // read "X3", a single one shows no number.
    m_won[size_t(slot)] = won->second;
    Visible(pathOf(slot) + ".N_1", won->second > 1);
    Text(pathOf(slot) + ".N_1", "X%d", won->second);
    m_pending.erase(won);
    _playUIEffect(pathOf(slot) + ".E", {Light, Burst});
    return true;
}

// The prizes come by letter.
void MiniGameFishingTruntableFrame::_playEnd() {
    // The light goes off first, because _reflashBtn keeps the buttons disabled while m_selected is
    // 0 or more.
    m_selected = -1;
    _reflashBtn();
    std::vector<Mailed> mailed;
    for (int slot = 0; slot < Slots; ++slot)
        if (m_won[size_t(slot)]) mailed.push_back({Get(pathOf(slot) + ".E"), prizes()[size_t(slot)].RewardList});
    FlyToMail(Get("CanvasMain"), mailed);
}
