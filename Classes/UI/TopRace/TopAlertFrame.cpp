/*
 * Lets the user choose how many more tries at the top race to buy with credit. The buttons change
 * the number through _set, which keeps it within _most() and redraws the count and the price.
 * Nothing is requested until the buy button is clicked.
 */
#include "Classes/UI/TopRace/TopAlertFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/Arena/Player_TopRace.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"

static const MSG_RESP_BATTLE_PASS_INFO& info() { return Player_TopRace::m_pThis->GetInfo(); }

void TopAlertFrame::_initUI() {
    Click("PopFrame.CloseImg", [this] { Close(true); });
    Click("PopFrame.PickerNumCanvas.CanvasSub", [this] { _set(m_count - 1); });
    Click("PopFrame.PickerNumCanvas.CanvasAdd", &TopAlertFrame::_add);
    Click("PopFrame.PickerNumCanvas.CanvasMax", &TopAlertFrame::_addAll);
    Click("PopFrame.BtnBuy", [this] {
        if (m_count > 0) RequestTopRaceNumBuy(m_count);
        Close(true);
    });
}

void TopAlertFrame::_initData() { _set(1); }

int TopAlertFrame::_most() const {
    // With 5 battles allowed, 2 attempts and 4 purchases, this gives min(3, 4) = 3.
    return std::min<int>(StaticDB::GetBattlePassSettings().BattleNum - info().attempts, info().purchases);
}

void TopAlertFrame::_set(int count) {
    // The upper bound is applied last and wins: if _most() is 0, the count becomes 0 rather than
    // 1, and the buy button then closes the window without a request.
    m_count = std::min(_most(), std::max(count, 1));
    Text("PopFrame.PickerNumCanvas.Label", "%d", m_count);
    Text("PopFrame.Label2", "(%d/%d)", int(info().purchases), StaticDB::GetBattlePassSettings().BuyPrice.size());
    Text("PopFrame.BtnBuy.NumLabel", "%d", Player_TopRace::GetPriceOf(m_count, info().purchases));
}

bool TopAlertFrame::_canPay(int count) const {
    return !Refuse(GetMainPlayer()->GetCredit() < Player_TopRace::GetPriceOf(count, info().purchases),
                   Phrase::TooLittleCredit);
}

static void sayLimit() {
    constexpr int Full = 121009;
    ShowMsg(info().purchases < StaticDB::GetBattlePassSettings().BattleNum ? Phrase::NoMoreTries : Full);
}

void TopAlertFrame::_add() {
    if (m_count >= _most()) sayLimit();
    const int count = std::min(m_count + 1, _most());
    // The price is checked for the new total, not for the added try. Going from 3 to 4 without
    // enough credit falls back to 3.
    _set(_canPay(count) ? count : count - 1);
}

void TopAlertFrame::_addAll() {
    // All or nothing: if the full number is too dear, the count stays as it was instead of rising
    // to what the credit allows.
    if (!_canPay(_most())) return;
    if (m_count == _most()) sayLimit();
    _set(_most());
}
