/*
 * Shows what a run earned, and lets the player exchange the kind of chip, collect the chips or
 * repeat the run. Show stores the run and marks it as pending; RefreshInfo then paints either the
 * pending or the collected state, at opening as well as for later changes. While m_isPending is
 * set, Close collects on the player's behalf. The base frame has to be shown before RefreshInfo is
 * called, because that does nothing for a frame which the frame manager doesn't list.
 */
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceResultFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceChangeRewardForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonGiftFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameItemBatchUseForm.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

using namespace engine;

static const MSG_RESP_AC_ARMSRACE_INFO& info() { return Player_MiniGame::m_pThis->GetArmsRaceInfo(); }
static int plays() { return Player_MiniGame::m_pThis->GetGameTimes(Activity_ArmsRace); }

void MiniGameArmsRaceResultFrame::Show(const ArmsRaceRun& run) {
    constexpr int BestCombo = 194805;
    BaseFrame2::Show();
    m_run = run;
    m_isSweep = false;
    m_isPending = true;
    Text("CanvasMain.LabelCombo", "%d", run.BestCombo());
    TextId("CanvasMain.Label", BestCombo);
    _refreshButtons(Group_Pending);
    // The bonus hits count one chip each on top of the reward for race and hits: a reward of 12
    // with 3 bonus hits gives 15.
    const int count = Player_MiniGame::CalcArmsRaceChipRewardNum(run.Race(), run.Hits()) + run.BonusHits();
    RefreshInfo(run.Target(), u32(count), false);
}

// Nothing is left to collect here, so the frame opens in the collected state with its close button
// visible. The chip 1 has no effect, since that branch of RefreshInfo returns before it stores a
// chip.
void MiniGameArmsRaceResultFrame::Show4Sweep(int chips) {
    BaseFrame2::Show();
    m_isSweep = true;
    m_isPending = false;
    RefreshInfo(1, u32(chips), true);
}

void MiniGameArmsRaceResultFrame::_initUI() {
    using Self = MiniGameArmsRaceResultFrame;
    Click("ButtonClose", [this] { Close(false); });
    Click("CanvasTop.CanvasItem1.ImageAdd", [] { MiniGameCommonGiftFrame::m_pThis->Show(Activity_ArmsRace); });
    Click("CanvasTop.CanvasTimes.ImageAdd", &Self::_useItem);
    Click("CanvasButtons.ButtonChange", &Self::_change);
    Click("CanvasButtons.ButtonGet", &Self::_collect);
    Click("CanvasButtons.ButtonRandom", &Self::_sweep);
    // Scaling and rotation work around the anchor; the centre keeps both images in place
    // meanwhile.
    for (const char* turning : {"CanvasMain.Image", "CanvasMain.ImageLight"}) Get(turning)->setAnchor({0.5f, 0.5f});
}

void MiniGameArmsRaceResultFrame::_initData() {
    Listen({MiniGameChanged, MiniGameTimesChanged}, &MiniGameArmsRaceResultFrame::_refreshTop);
    Listen(SecondPassed, &MiniGameArmsRaceResultFrame::_updateSecond);
    Text("CanvasMain.LabelNum", "");
    // With the image hidden, the first _showChip takes the chip for a new one and doesn't shrink
    // an old picture first.
    Visible({{"ButtonClose", false}, {"CanvasMain.Image", false}, {"CanvasMain.ImageLight", false}});
    // A rotation left from an earlier opening would add to the new one: two of 360 degrees in 8
    // seconds would turn the light twice as fast.
    Get("CanvasMain.ImageLight")->stopAllActions();
    Get("CanvasMain.ImageLight")->runAction(act::forever(act::rotateBy(8, 360)));
    _refreshTop();
    _updateSecond();
}

// ---- the bar above

void MiniGameArmsRaceResultFrame::_refreshTop() {
    const int limit = Player_MiniGame::m_pThis->GetMostPlays(Activity_ArmsRace, StaticDB::GetMiniGameArmsRaceInfo());
    Text("CanvasTop.CanvasItem1.Label", "%d", info().items);
    Text("CanvasTop.CanvasTimes.Label", "%d/%d", plays(), limit);
    Text("CanvasButtons.ButtonRandom.LabelTip", "%s %d/%d", GetTextInfo(194811), plays(), limit);
    // Items and plays decide what the player can pay for, so that is checked again, while the
    // visible buttons stay as they are.
    _refreshButtons(Group_Same);
}

void MiniGameArmsRaceResultFrame::_updateSecond() {
    Text("CanvasTop.CanvasTimes.LabelCD", FormatTimeWith2Unit(u32(ServerDayLeft()), false));
}

// A button's tag holds the group in which it is visible. Group_Same is 0 and skips that step, so
// only the marks for what can't be paid are renewed.
void MiniGameArmsRaceResultFrame::_refreshButtons(E_Group group) {
    auto* buttons = Get<D_Canvas>("CanvasButtons");
    if (group)
        for (const auto& button : buttons->GetControls()) button->setVisible(button->getTag() == group);
    const auto refresh = [buttons](const std::string& button, bool canPay) {
        buttons->Grey(button + ".ImageBg", !canPay);
        ShowLacking(*buttons, button + ".LabelNum", !canPay, {{255, 38, 38}});
    };
    refresh("ButtonChange", info().items > 0);
    refresh("ButtonRandom", plays() > 0);
}

// ---- answers

void MiniGameArmsRaceResultFrame::RefreshInfo(u8 chip, u32 count, bool isCollected) {
    constexpr int EachRepeat = 194828;
    // An answer can arrive when the frame has already gone.
    if (FrameManager::m_pThis->GetFrameIndex(this) < 0) return;
    if (isCollected) {
        m_isPending = false;
        _refreshButtons(Group_Collected);
        Get("CanvasMain.Image")->stopAllActions();  // or the light of the hidden image would come on
        Text("CanvasMain.LabelCombo", "%d", count);
        TextId("CanvasMain.Label", EachRepeat);
        return Visible({{"ButtonClose", true},
                        {"CanvasMain.Image", false},
                        {"CanvasMain.ImageLight", false},
                        {"CanvasMain.LabelNum", false}});
    }
    // A chip of 0 means no change: the kind known so far stays.
    if (chip) m_chip = chip;
    if (!count) return;
    m_count = int(count);
    Text("CanvasMain.LabelNum", "%d", count);
    // The number belongs to the pending state; once the button for repeating is visible, it stays
    // hidden.
    Visible("CanvasMain.LabelNum", !Get("CanvasButtons.ButtonRandom")->isVisible());
    _showChip();
}

// Without a back key there would be no other way out.
void MiniGameArmsRaceResultFrame::OnRefused() {
    m_isPending = false;
    if (GetRoot()) Visible("ButtonClose");
}

// Swaps the picture while the image is tiny, so that the change itself isn't seen, and lights it
// up when it has its full size.
void MiniGameArmsRaceResultFrame::_showChip() {
    constexpr const char *Chip = "CanvasMain.Image", *Light = "CanvasMain.ImageLight";
    D_Control* image = Get(Chip);
    const auto setPicture = [this] { Image(Chip, StaticDB::GetMiniGameArmsRaceIcon(m_chip)); };
    const bool wasShown = image->isVisible();
    // A swap that is still running would otherwise go on beside the new one and switch the light
    // on too early.
    image->stopAllActions();
    Visible({{Light, false}, {Chip, true}});
    // On first showing there is no old picture to shrink, so the new one is set at once and starts
    // tiny.
    if (!wasShown) {
        setPicture();
        image->setScale(0.01f);
    }
    // The steps take 0.06 + 0.3 + 0.1 + 0.04 = 0.5 seconds for a change, and 0.44 when the chip
    // first appears. Growing to 1.2 and falling back to 0.9 makes it bounce before it rests at 1.
    image->runAction(
        act::sequence({act::scaleTo(wasShown ? 0.06f : 0, 0.01f), act::call(setPicture), act::scaleTo(0.3f, 1.2f),
                       act::scaleTo(0.1f, 0.9f), act::scaleTo(0.04f, 1), act::call([this] { Visible(Light); })}));
}

// ---- what the player does

void MiniGameArmsRaceResultFrame::_collect() {
    // The server gets the run's figures together with the final chip, and a flag that tells
    // whether it differs from the run's target.
    RequestMiniGameArmsRaceEnd(m_run.Hits(), m_run.Errors(), m_run.BonusHits(), m_run.IsProtected(),
                               m_chip != m_run.Target(), m_chip);
}

void MiniGameArmsRaceResultFrame::_change() {
    constexpr int TooFewTongs = 160422;
    if (Refuse(!info().items, TooFewTongs)) return;
    auto* dialog = MiniGameArmsRaceChangeRewardForm::m_pThis.get();
    dialog->ShowRewards(u16(m_count), m_chip, true);
    // The dialog returns the chosen chip, or nothing above 0 if none was chosen. The amount stays
    // the same; just the kind changes.
    dialog->SetCallback([this, dialog] {
        if (dialog->GetReturnValue() > 0) RefreshInfo(u8(dialog->GetReturnValue()), u32(m_count), false);
    });
}

void MiniGameArmsRaceResultFrame::_sweep(D_Control* button) {
    if (_isButtonClicked(button, 0.5f)) return;
    _setButtonClicked(button);
    if (!Refuse(plays() <= 0, Phrase::TooLittleLeft))
        m_isSweep ? RequestMiniGameArmsRaceLastSweep() : RequestMiniGameArmsRaceSweep();
}

void MiniGameArmsRaceResultFrame::_useItem() {
    const u16 item = u16(StaticDB::GetMiniGameArmsRaceInfo().ItemID);
    // Whoever holds the item can use it here; otherwise the gift window opens.
    if (CItemMgr::m_pThis->GetItemNumByID(item)) return MiniGameItemBatchUseForm::m_pThis->ShowItem(item, true);
    MiniGameCommonGiftFrame::m_pThis->Show(Activity_ArmsRace);
}

// Whoever leaves without his chips gets them nevertheless.
void MiniGameArmsRaceResultFrame::Close(bool animated) {
    // The flag is cleared before the click, so that closing again during the click can't collect
    // twice.
    if (std::exchange(m_isPending, false)) {
        SetEnabled(true);  // the choice of other chips may lie above
        Get("CanvasButtons.ButtonGet")->TriggerClick();
    }
    BaseFrame2::Close(animated);
    FrameManager::m_pThis->EndScreen(MiniGameArmsRaceFrame::m_pThis);
}
