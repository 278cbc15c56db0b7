/*
 * Draws one or ten relics for dumplings and shows them in the same window. The size of m_result
 * decides what the two buttons do: with no result they draw one or ten, with a result the first
 * closes it and the second draws the same number again. A draw sets m_isAsked, and the server's
 * answer clears it and starts the reveal. While an answer is awaited or an effect plays, _isBusy
 * holds back clicks, ticks and the back key.
 */
#include "Classes/UI/Event/Monopoly/MonopolyLotteryFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ResourceBarCanvas.h"
#include "Classes/UI/Event/Monopoly/MonopolyRewardInfoFrame.h"
#include "Classes/UI/Relics/DrawOffer.h"
#include "Classes/UI/Relics/RevealRelics.h"
#include "Classes/UI/Shop/TellLack.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "localdata/UserSettings.h"

constexpr int Ten = 10;

static int held() { return Player_Monopoly::m_pThis->GetMonopolyInfo().dumplings; }
static int priceOf(int draws) { return StaticDB::GetMonopolyConfig().PriceOf(draws); }

void MonopolyLotteryFrame::_initUI() {
    // Wraps a button's action so that it does nothing while busy. The buttons are bound with
    // Audio_None, since the sound is played here and only when the action really runs.
    const auto ifFree = [this](auto act) {
        return [this, act] {
            if (_isBusy()) return;
            PlayClickSound();
            act();
        };
    };
    Click("#CloseImg", [this] {
        if (IsEffectPlaying()) PlayClickSound();
        if (!_isBusy()) Close(false);
    });
    Click("#TipsImage", ifFree([] { MonopolyRewardInfoFrame::m_pThis->Show(true); }), Audio_None);
    Click("#OneCanvas", ifFree([this] { m_result.empty() ? _draw(1) : _endResult(); }), Audio_None);
    Click("#TenCanvas", ifFree([this] { _draw(m_result.size() == 1 ? 1 : Ten); }), Audio_None);
    _bindCheckBoxClick(
        "#CheckboxCanvas",
        [](D_Control*, bool skips) {
            g_ScreenMarks.holyLottery = skips;
            SaveLocalFile();
        },
        g_ScreenMarks.holyLottery);
    Get("#CheckboxCanvas")->SetEventCheck({this, &MonopolyLotteryFrame::_mayTick});
}

void MonopolyLotteryFrame::_initData() {
    constexpr E_UpdatePlayerType Dumplings{28};
    constexpr int Video = 7;
    // Must come before _endResult, which does nothing while an answer is awaited. It also means
    // that the answer to a draw from an earlier opening is not shown.
    m_isAsked = false;
    Listen(MonopolyChanged, &MonopolyLotteryFrame::_refreshButtonInfo);
    _setCheckBoxSelected("#CheckboxCanvas", g_ScreenMarks.holyLottery);
    Get<D_ResourceBarCanvas>("#ResourceBar")->SetData(Dumplings, false, this);
    if (auto* hint = dynamic_cast<D_Canvas*>(GetControl("#TipCanvas.LasbelTips"))) PlaceRow(hint, 0);
    _endResult();
    VideoLoadingFrame::Offer(Video);
}

// ---- the prices

void MonopolyLotteryFrame::_offer(int place, int draws) {
    constexpr int Once = 175131, TenTimes = 175133;
    const int price = draws ? priceOf(draws) : 0;
    ShowDrawOffer(*this, place,
                  {.text = !draws       ? Phrase::Ok
                           : draws == 1 ? Once
                                        : TenTimes,
                   .price = price,
                   .held = held(),
                   .standsOut = draws == Ten && m_result.empty()});
}

void MonopolyLotteryFrame::_refreshButtonInfo() {
    if (!IsShow()) return;
    constexpr int Whole = 100;
    const bool isSingle = m_result.size() == 1;
    // The config holds the part of the price that remains: a Discount of 90 shows "-10%", and 100
    // hides the badge.
    const int discount = Whole - StaticDB::GetMonopolyConfig().Discount;
    _offer(1, m_result.empty() ? 1 : 0);
    _offer(2, isSingle ? 1 : Ten);
    Visible({{"#TenCanvas.DisBkg", !isSingle && discount > 0}, {"#TenCanvas.DisNum", !isSingle && discount > 0}});
    Text("#TenCanvas.DisNum", "-%d%%", discount);
    Get<D_ResourceBarCanvas>("#ResourceBar")->Refresh();
}

// ---- drawing

void MonopolyLotteryFrame::_draw(int draws) {
    constexpr u16 Dumplings = 170;
    if (!HasMailRoom()) return;
    // Compared with the dumplings known here, so a draw the player can't pay for sends no request.
    if (priceOf(draws) > held()) return TellLack(Dumplings);
    m_isAsked = true;
    RequestAcMonopolyHolyGet(draws == Ten);
}

// The former result stays, and its buttons work again.
void MonopolyLotteryFrame::Server_RespRefreshHolyLotteryInfo2() {
    m_isAsked = false;
    _refreshButtonInfo();
}

void MonopolyLotteryFrame::Server_RespRefreshHolyLotteryInfo(const MSG_RESP_MONOPOLY_HOLY_GET& message) {
    // The flag is cleared even if the window is hidden, but only an answer that was awaited is
    // shown.
    const bool isDue = std::exchange(m_isAsked, false);
    if (!IsShow() || !isDue) return;
    m_result.clear();
    // Entries with ID 0 are skipped, and anything beyond ten is dropped.
    for (const MonopolyPrize prize : message.rewards())
        if (prize.id && m_result.size() < Ten) m_result.push_back({prize.kind, prize.id, prize.amount});
    // The buttons depend on the size of m_result, so they are refreshed once it is filled.
    _refreshButtonInfo();
    if (!m_result.empty()) RevealRelics(*this, m_result, g_ScreenMarks.holyLottery);
}

void MonopolyLotteryFrame::_endResult() {
    if (_isBusy()) return;
    m_result.clear();
    HideRelics(*this);
    _refreshButtonInfo();
}
