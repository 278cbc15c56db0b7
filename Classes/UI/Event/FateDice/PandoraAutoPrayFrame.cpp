/*
 * Lets the player choose a die better than the base die and starts a run of prayers towards it.
 * Show stores the base, _choose accepts a target and _begin sends the first request. With the
 * check box set, one request covers the whole run and ShowResult presents the answer; otherwise
 * PandoraPrayTipFrame takes over and this window closes.
 */
#include "Classes/UI/Event/FateDice/PandoraAutoPrayFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/FateDiceHandler.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Event/FateDice/PandoraPrayTipFrame.h"
#include "Classes/UI/Event/FateDice/WonDice.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"

void PandoraAutoPrayFrame::Show(int baseDice, bool animated) {
    // Set before the window opens, because _fillDie greys cells against it: with base 3, dice 2
    // and 3 are grey and 4 can be chosen.
    m_base = baseDice;
    FormBase2::Show(animated);
}

void PandoraAutoPrayFrame::_initUI() {
    _bindCheckBoxClick("#CheckBox", {}, false);
    Click("#Button", &PandoraAutoPrayFrame::_begin);
    m_dice.OnClick(this, &PandoraAutoPrayFrame::_choose);
    m_dice.Bind(this, "#ListBox", &PandoraAutoPrayFrame::_fillDie);
}

void PandoraAutoPrayFrame::_initData() {
    constexpr int HowItGoes = 194528;
    ScrollText("CanvasMain.LabelDesc", GetTextInfo(HowItGoes));
    _setCheckBoxSelected("#CheckBox", false);
    m_target = 0;
    m_begun = 0;
    m_isWaiting = false;
    std::vector<int> dice;
    for (int die = 2; die <= LastPrayerDie; ++die) dice.push_back(die);
    m_dice.HighlightItemCell(-1);
    m_dice.BindItemDatas(dice);
    Enable("#Button", false);
}

bool PandoraAutoPrayFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    // When the rewards window on top is the one that closes, this window goes with it.
    const BaseFrame* rewards = GainRewardPopFrame::m_pThis.existing();
    if (!rewards || popped != rewards || above != rewards) return FormBase2::RiseToTop(above, popped);
    Close(false);
    return false;
}

void PandoraAutoPrayFrame::_fillDie(D_Canvas& cell, int die) {
    auto* item = cell.Get<D_ItemNewCanvas>("ItemNewCanvas");
    item->SetPandoraDice(u16(die));
    item->SetQualityVisible(false);
    item->SetClickEnabled(false);
    cell.SetGray(die <= m_base);
}

bool PandoraAutoPrayFrame::_choose(int die) {
    constexpr int NoBetter = 194590;
    if (Refuse(die <= m_base, NoBetter)) return false;
    m_target = die;
    Enable("#Button");
    return true;
}

void PandoraAutoPrayFrame::_begin() {
    constexpr int BetweenClicks = 5;
    // m_target is 0 until a die is chosen, so this also stops an empty choice. m_begun starts at
    // 0, which lets the first click through.
    if (m_target <= m_base || ServerNow() - m_begun < BetweenClicks) return;
    m_begun = ServerNow();
    if (_isCheckBoxSelected("#CheckBox")) {
        m_isWaiting = true;
        return RequestPrayer(m_base, m_target);
    }
    // Set up before the request, since the tip window treats the answer by these values.
    PandoraPrayTipFrame::m_pThis->SetAuto(true, m_base, m_target);
    RequestPrayer(m_base);
    Close(false);
}

void PandoraAutoPrayFrame::ShowResult(const MSG_RESP_FATE_DICE_PRAY* answer) {
    enum { Done, Refused };
    // Cleared before any return, so a refusal ends the wait as well.
    m_isWaiting = false;
    if (answer->result == Refused && answer->prayed == m_base && IsShow()) return Close(false);
    if (answer->result != Done) return;
    std::vector<std::pair<int, int>> won;
    for (const FateDice die : answer->results()) won.push_back({die.kind, die.count});
    const auto rewards = WonDice(won);
    if (!rewards.empty()) GainRewardPopFrame::m_pThis->Show(rewards);
}
