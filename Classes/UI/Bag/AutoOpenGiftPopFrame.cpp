/*
 * Keeps gifts opening in batches and lists their contents as the answers come in. GoShowItem
 * queues the contents of an answer in m_vecGiftItems and has _showRewardItems append rows;
 * m_showIndex divides that queue into shown and still to show. Meanwhile a timer started by
 * _initData asks CItemMgr for the next batch, unless one is still awaited. CItemMgr holds the
 * state of the run, and this frame reads it to decide whether to go on and what the button says.
 */
#include "Classes/UI/Bag/AutoOpenGiftPopFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Net/NetCenter/ItemGift.h"
#include "Classes/UI/Reward/GiftContents.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "uitoolkit/D_ListBox.h"

using engine::Director;
namespace act = engine::act;

constexpr int MostRows = 40, Columns = 5, MostAtOnce = 10;
constexpr const char *List = "PopFrame.ListBoxItem", *Stop = "PopFrame.StopBtn";

void AutoOpenGiftPopFrame::_initUI() {
    _stayOpen();
    Click(Stop, &AutoOpenGiftPopFrame::_stopClicked);
}

void AutoOpenGiftPopFrame::_setText() { TextId("PopFrame.TitleLabel", 36522); }

void AutoOpenGiftPopFrame::_initData() {
    // GoShowItem fills m_vecGiftItems before the frame is shown, so the queue must not be cleared
    // here; counting from 0 again makes those contents appear.
    m_showIndex = 0;
    if (auto* list = Get<D_ListBox>(List)) {
        list->RemoveAll();
        list->SetScrollEnabled(false);
    }
    _startTimer();
    _enableStop();
}

void AutoOpenGiftPopFrame::Close(bool) {
    if (!IsShow()) return;
    m_showIndex = 0;
    m_vecGiftItems.clear();
    CItemMgr::m_pThis->StopAutoOpening();
    _stopTimer();
    BaseFrame::Close(false);
}

// ---- contents of the gifts

void AutoOpenGiftPopFrame::GoShowItem(const MSG_RESP_GETITEM_GIFT* answer) {
    if (!answer) return;
    for (const T_ItemCustomData& item : GiftContents(*answer)) m_vecGiftItems.push_back(item);
    // Set before the frame is shown, because the timer's checks ask for the next batch with these
    // two values.
    m_giftItemId = answer->gift;
    m_giftLeftNum = answer->left;
    _showRewardItems();
}

void AutoOpenGiftPopFrame::_showRewardItems() {
    if (!IsShow()) Show();
    if (!GetRoot() || m_vecGiftItems.empty()) return;
    // At most two rows, thus ten contents, are added for an answer; what goes beyond that stays
    // queued behind m_showIndex.
    _appendRow();
    if (m_showIndex < m_vecGiftItems.size()) _appendRow();
    _updateInfo();
    _enableStop();
}

void AutoOpenGiftPopFrame::_appendRow() {
    auto* list = Get<D_ListBox>(List);
    if (!list) return;
    // The oldest row makes way, which keeps the list at 40 rows however long the run lasts.
    if (list->Count() >= MostRows) list->Remove(0);
    D_Canvas* row = list->Append();
    // The loop goes on after the contents run out, to hide the places left over: of 7 contents,
    // the second row shows 2 and hides 3.
    for (int place = 1; row && place <= Columns; ++place) {
        auto* cell = row->Get<D_ItemNewCanvas>(FormatText("ItemCanvas%d.Item", {place}));
        const bool isFilled = m_showIndex < m_vecGiftItems.size();
        row->Visible(FormatText("ItemCanvas%d", {place}), isFilled);
        if (D_Control* ground = row->GetControl(FormatText("ItemCanvas%d.Bkg", {place}))) ground->setVisible(isFilled);
        if (!cell || !isFilled) continue;
        cell->SetMatchItem(m_vecGiftItems[m_showIndex++]);
        cell->setScale(0);
        cell->runAction(act::scaleTo(0.018f, 1));
    }
    list->AdjustViewAtIndex(list->Count(), false, Adjust_End);
}

// ---- batch after batch

void AutoOpenGiftPopFrame::_startTimer() {
    constexpr float Pace = 0.6f;
    _stopTimer();
    // With ticks of 0.6 seconds, the first leaves 0.4 and the second -0.2, so a batch follows
    // after about 1.2 seconds.
    m_fWaitTime = 1;
    Director::instance()->scheduler().schedule(this, {this, &AutoOpenGiftPopFrame::_updateTimer}, Pace);
}

void AutoOpenGiftPopFrame::_stopTimer() {
    m_fWaitTime = 0;
    Director::instance()->scheduler().unschedule(this, {this, &AutoOpenGiftPopFrame::_updateTimer});
}

void AutoOpenGiftPopFrame::_updateTimer(float seconds) {
    if (!IsShow() || !CItemMgr::m_pThis->IsAutoOpening()) return _stopAutoOpenGift();
    m_fWaitTime -= seconds;
    if (m_fWaitTime < 0) _checkAutoOpenGift();
}

void AutoOpenGiftPopFrame::_checkAutoOpenGift() {
    CItemMgr* items = CItemMgr::m_pThis;
    // The wait time stays below zero here, so each later tick checks again until the answer is in.
    if (items->IsAutoOpenWaiting()) return;
    // With 23 gifts left, this asks for 10; answers that leave 13 and then 3 lead to batches of 10
    // and 3.
    if (!items->IsBatchOpenGift(m_giftItemId) ||
        !items->AutoOpenGift(m_giftItemId, std::min(m_giftLeftNum, MostAtOnce)))
        return _stopAutoOpenGift();
    m_fWaitTime = 1;
}

void AutoOpenGiftPopFrame::_stopAutoOpenGift() {
    CItemMgr::m_pThis->StopAutoOpening();
    _stopTimer();
    // The button's text depends on IsAutoOpening, so this has to follow StopAutoOpening.
    _updateInfo();
    if (auto* list = Get<D_ListBox>(List)) list->SetScrollEnabled(true);
}

// A batch that is on its way is still shown.
void AutoOpenGiftPopFrame::_stopClicked() {
    constexpr float LongestAnswer = 2;
    if (!CItemMgr::m_pThis->IsAutoOpening()) return Close(true);
    // Asked before the run is stopped below. The button is locked until _showRewardItems enables
    // it for the awaited answer, or for two seconds if none comes.
    if (CItemMgr::m_pThis->IsAutoOpenWaiting()) {
        D_Control* button = Get(Stop);
        Enable(Stop, false);
        button->stopAllActions();
        button->runAction(
            act::sequence({act::delay(LongestAnswer), act::call(this, &AutoOpenGiftPopFrame::_enableStop)}));
    }
    _stopAutoOpenGift();
}

void AutoOpenGiftPopFrame::_updateInfo() {
    constexpr int StopIt = 36523, Done = 1707, Left = 36141;
    if (!IsShow()) return;
    TextId("PopFrame.StopBtn.Label", CItemMgr::m_pThis->IsAutoOpening() ? StopIt : Done);
    Text("PopFrame.TipLabel", "%s%d", GetTextInfo(Left), m_giftLeftNum);
}
