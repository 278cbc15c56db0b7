/*
 * Opens several gifts of one kind with the same chosen reward. ShowPop stores the gift and the
 * choice, refuses if not even one can be opened, and then offers the count to the editor. Each
 * change of the count redraws both cells, and the button sends gift, choice and count to the item
 * manager.
 */
#include "Classes/UI/Bag/OpGiftPopFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_Canvas.h"

void OpGiftPopFrame::_initUI() {
    constexpr int Title = 42716;
    _stayOpen();
    _closeBy("ItemInfoAlert.CanvasFrame.CloseImg");
    TextId("ItemInfoAlert.CanvasFrame.Optional.TitleLabel", Title);
    TextId("ItemInfoAlert.CanvasFrame.Optional.RequBtn.Label", Phrase::Ok);
    Click("ItemInfoAlert.CanvasFrame.Optional.RequBtn", [this] {
        // Read before the screen closes, so that closing can't affect the count.
        const int count = m_count.Get();
        Close(false);
        CItemMgr::m_pThis->OpenOptionalGift(m_gift, m_choice, count);
    });
    // The names are those of this layout's own controls. Each change of the count calls _refresh.
    m_count.Bind(*Get<D_Canvas>("ItemInfoAlert.CanvasFrame.Optional.OptCanvas"), [this] { _refresh(); },
                 {.minus = "jian", .plus = "jia", .most = "max", .box = "Num.NumLab", .clicks = false});
}

// Limited by the number that the player has, and by the room for the rewards.
int OpGiftPopFrame::_most() const {
    constexpr int MostOfItem = 65000, MostPieces = 10;
    const int held = CItemMgr::m_pThis->GetItemNumByID(m_gift);
    // Only a reward of items has a row to look up; without a row, MostOfItem alone limits the
    // stack.
    const T_ItemInfo* item = m_reward.kind == GiftKind_Item ? CItemMgr::GetItemDBInfo(m_reward.id) : nullptr;
    const int stack = item ? std::min<int>(item->StackNum, MostOfItem) : MostOfItem;
    switch (m_reward.kind) {
        case GiftKind_Item:
            if (!m_reward.count) return 0;
            // With a stack of 999, 990 owned and 2 per gift, 9 / 2 = 4 gifts fit. A player who
            // owns more than the stack gets 0 or less, which ShowPop refuses. The check above
            // prevents a division by 0.
            return std::min(held, (stack - CItemMgr::m_pThis->GetItemNumByID(m_reward.id)) / m_reward.count);
        case GiftKind_Equip:
            return std::min({held, MostPieces, my<Player_Equipment>()->GetEquipmentRoom()});
        case GiftKind_HeroSoul:
        case GiftKind_HolyChip:
        case GiftKind_Holy:
            return held;
        default:
            return 0;
    }
}

void OpGiftPopFrame::ShowPop(int count, int choice, u16 gift, const T_GiftItem& reward) {
    constexpr int CantBeOpened = 38025;
    m_choice = choice;
    m_gift = gift;
    // All three are set before _most runs, because it reads the gift and the reward from them.
    m_reward = reward;
    if (Refuse(_most() < 1, CantBeOpened)) return;
    Show();
    // The editor is bound in _initUI, so it gets its limit only once the screen has its controls.
    if (GetRoot()) m_count.Offer({.most = _most()}, count);
}

void OpGiftPopFrame::_refresh() {
    if (auto* cell = Get<D_ItemNewCanvas>("#ItemNewCanvasLeft")) cell->SetItem(m_gift, {.count = m_count.Get()});
    auto* cell = Get<D_ItemNewCanvas>("#ItemNewCanvasRight");
    if (!cell) return;
    cell->SetGiftItem(m_reward, false);
    // Replaces the amount of a single gift with the total: 3 gifts of 5 pieces show 15.
    cell->Refresh(m_count.Get() * m_reward.count, -1, true);
}
