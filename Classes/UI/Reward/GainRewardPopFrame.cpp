/*
 * Fills a pop-up with rewards in rows of five and shows one list at a time. The other overloads
 * turn their input into TypeResInfoBig and end in the first Show, which fills the cells or, while
 * the frame is open, puts the list into m_waiting. Close hands the next waiting list back to Show,
 * so lists follow one another in order of arrival. After the last one it may bring up
 * FirstChargeFrame.
 */
#include "Classes/UI/Reward/GainRewardPopFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Payment/FirstChargeFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/Lacking.h"

namespace {

constexpr int Columns = 5;

// True just for items of type 142 whose expiry date has been reached; a date equal to the server's
// time already counts as expired. Other kinds of goods and ids without an item entry give false.
bool isExpired(const TypeResInfoBig& reward) {
    constexpr int TimeLimited = 142;
    const T_ItemInfo* info = reward.kind == GoodsKind::Item ? StaticDB::GetItemDBInfo(reward.id) : nullptr;
    return info && info->ItemType == TimeLimited && CItemMgr::m_pThis->GetExpiryDate(reward.id) <= ServerNow();
}

template <class Entry>
std::vector<TypeResInfoBig> convert(const std::vector<Entry>& rewards) {
    std::vector<TypeResInfoBig> all;
    for (const Entry& reward : rewards) all.push_back({reward.kind, reward.id, reward.amount});
    return all;
}

}  // namespace

void GainRewardPopFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);
    for (const char* closes : {"ImgBkg", "CanvasMain.CloseImg"}) Click(closes, [this] { Close(false); });
}

void GainRewardPopFrame::Show(const std::vector<TypeResInfoBig>& rewards) {
    if (StepManager::m_pThis->IsGuide()) return;
    if (IsShow()) return m_waiting.push_back(rewards);
    Show();
    setTitleText(Phrase::Received);
    auto* list = Get<D_ListBox>("CanvasMain.RewardList");
    if (!list) return;
    // Rounds up: 7 rewards give (7 + 4) / 5 = 2 rows. The loop below visits all 10 cells, so that
    // the surplus three, which may still show an earlier list, get hidden. Reward 6 lands in row
    // 1, cell Item_2.
    const int count = int(rewards.size()), rows = (count + Columns - 1) / Columns;
    list->Build(rows);
    bool hasExpired = false;
    for (int i = 0; i < rows * Columns; ++i) {
        auto* cell = list->Data(i / Columns)->Get<D_Canvas>(FormatText("Item_%d", {i % Columns + 1}));
        if (!cell) continue;
        cell->setVisible(i < count);
        if (i >= count) continue;
        cell->Get<D_ItemNewCanvas>("ItemNewCanvas")->SetTypeResInfoBig(rewards[i]);
        const bool expired = isExpired(rewards[i]);
        hasExpired |= expired;
        ShowLacking(*cell, "ItemNewCanvas.LabelNum", expired, {{255, 38, 38}});
    }
    _place(hasExpired);
}

void GainRewardPopFrame::setTitleText(int textId) { TextId("CanvasMain.Title", textId); }

// If an item has expired, a line below the list explains the red numbers.
void GainRewardPopFrame::_place(bool hasExpired) {
    Visible("CanvasMain.LabelHint", hasExpired);
    auto* list = Get<D_ListBox>("CanvasMain.RewardList");
    // Both canvases are placeholders: the list takes over the size and position of one, which
    // leaves room for the hint when it is visible.
    const D_Control* place = GetControl(hasExpired ? "CanvasMain.CanvasL" : "CanvasMain.CanvasH");
    if (!place) return;
    list->setContentSize(place->getContentSize());
    list->setPosition(place->getPosition());
}

void GainRewardPopFrame::Show(const std::vector<MSG_RESP_SHOW_GETREWARD>& messages) {
    std::vector<TypeResInfoBig> all;
    for (const MSG_RESP_SHOW_GETREWARD& message : messages)
        for (const TypeResInfoBig& reward : message.rewards()) all.push_back(reward);
    Show(all);
}

void GainRewardPopFrame::Show(const std::vector<AC_Reward_Info>& rewards) { Show(convert(rewards)); }
void GainRewardPopFrame::Show(const std::vector<RewardInfo>& rewards) { Show(convert(rewards)); }

void GainRewardPopFrame::Close(bool) {
    // Must come before the next Show, which would put the list back into the queue if the frame
    // were still open.
    if (IsShow()) BaseFrame::Close(false);
    // Without this, closing all frames at once would open this one again for a waiting list.
    if (FrameManager::m_pThis->IsClosingAll()) m_waiting.clear();
    if (!m_waiting.empty()) {
        const std::vector<TypeResInfoBig> next = std::move(m_waiting.front());
        m_waiting.pop_front();
        return Show(next);
    }
    constexpr int SecondMainTask = 2;
    if (TaskCollectionFrame::m_pThis->GetClaimedMainTask() != SecondMainTask) return;
    if (FirstChargeFrame::m_pThis->IsOpen()) FirstChargeFrame::m_pThis->Show(false);
}
