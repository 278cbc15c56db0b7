#include "Classes/UI/Reward/GainRewardPopFrame.h"

#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/CItemMgr.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/StepManager.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Payment/FirstChargeFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

namespace {

constexpr int Columns = 5, RewardsGained = 44212;

bool isExpired(const TypeResInfoBig& reward) {
    constexpr int TimeLimited = 142, Item = 5;
    const T_ItemInfo* info = reward.kind == Item ? StaticDB::GetItemDBInfo(reward.id) : nullptr;
    return info && info->ItemType == TimeLimited &&
           CItemMgr::m_pThis->GetExpiryDate(reward.id) <= u32(GetMainPlayer()->GetServerTime());
}

template <class Entry>
std::vector<TypeResInfoBig> convert(const std::vector<Entry>& rewards) {
    std::vector<TypeResInfoBig> all;
    for (const Entry& reward : rewards) all.push_back({reward.kind, reward.id, reward.amount});
    return all;
}

}  // namespace

void GainRewardPopFrame::_initUI() {
    BaseFrame::_initUI();
    if (!GetRoot()) return;
    GetRoot()->SetEvtPriority(-3);
    for (const char* closes : {"ImgBkg", "CanvasMain.CloseImg"}) Click(closes, [this] { Close(false); });
}

void GainRewardPopFrame::Show(const std::vector<TypeResInfoBig>& rewards) {
    if (StepManager::m_pThis->IsGuide()) return;
    Show();
    setTitleText(RewardsGained);
    auto* list = Get<D_ListBox>("CanvasMain.RewardList");
    if (!list) return;
    const int count = int(rewards.size()), rows = (count + Columns - 1) / Columns;
    list->Build(rows);
    bool hasExpired = false;
    for (int i = 0; i < rows * Columns; ++i) {
        auto* cell = list->Data(i / Columns)->Get<D_Canvas>(FormatText("Item_%d", {i % Columns + 1}));
        if (!cell) continue;
        cell->setVisible(i < count);
        if (i >= count) continue;
        if (auto* item = cell->Get<D_ItemNewCanvas>("ItemNewCanvas")) item->SetTypeResInfoBig(rewards[i]);
        const bool expired = isExpired(rewards[i]);
        hasExpired |= expired;
        if (auto* number = dynamic_cast<D_Label*>(cell->GetControl("LabelNum")))
            number->SetColor(expired ? engine::Color(255, 38, 38) : engine::Color(255, 255, 255));
    }
    _place(hasExpired);
}

// A line under the list explains the red numbers.
void GainRewardPopFrame::_place(bool hasExpired) {
    Visible("CanvasMain.LabelHint", hasExpired);
    const D_Control* place = GetControl(hasExpired ? "CanvasMain.CanvasL" : "CanvasMain.CanvasH");
    if (!place) return;
    auto* list = Get<D_ListBox>("CanvasMain.RewardList");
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
    if (IsShow()) BaseFrame::Close(false);
    constexpr int SecondMainTask = 2;
    if (TaskCollectionFrame::m_pThis->GetClaimedMainTask() != SecondMainTask) return;
    if (FirstChargeFrame::m_pThis->IsOpen()) FirstChargeFrame::m_pThis->Show(false);
}
