// Gifts on the screen of rewards: their content, the choice that some offer, and the number left.
#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Net/NetCenter/ItemGift.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Bag/OpGiftPopFrame.h"
#include "Classes/UI/Reward/GetRewardFrame.h"
#include "Classes/UI/Reward/GiftContents.h"

void GetRewardFrame::GoShowItem(const MSG_RESP_GETITEM_GIFT* message) {
    if (!message) return;
    // A gift with a choice can't be opened again without one, even if the player has left the screen before the answer.
    const T_ItemInfo* opened = CItemMgr::GetItemDBInfo(message->gift);
    const bool isChoice = opened && opened->ItemType == ItemType_ChoiceGift;
    // At once: the batch may have to wait, and until then the number may change again.
    if (message->gift && !isChoice) CItemMgr::m_pThis->SetGiftsLeft(message->gift, message->left);
    // While he chooses, the content of any gift shows at once.
    const bool isAtOnce = isChoice || m_batch.source == Source_ChoiceOfGift;
    ShowRewardItems(
        {.source = isAtOnce ? Source_ChosenGift : Source_Gift, .items = GiftContents(*message), .gift = message->gift});
}

// Lets the player open another one.
void GetRewardFrame::_countGifts() {
    if (m_batch.source != Source_Gift || !m_batch.gift) return;
    if (CItemMgr::m_pThis->CheckBatchOpenGift(m_batch.gift) >= 1) m_batch.source = Source_GiftAgain;
}

// ---- gifts with a choice

void GetRewardFrame::GoShowOptionalGiftItem(u16 item) {
    const T_GiftInfo* gift = CItemMgr::GetGiftOf(item);
    if (!gift) return;
    RewardItems batch{.source = Source_ChoiceOfGift, .gift = item};
    for (const T_GiftItem& content : gift->items) batch.items.push_back(GiftCell(content));
    batch.chosen = [this, item, gift](size_t choice) {
        const T_GiftItem& chosen = gift->items.at(choice);
        std::vector<ItemInfo> items;
        if (chosen.kind == GiftKind_Item) items.push_back({chosen.id, chosen.count});
        if (const ADDITEM_ERROR error = CItemMgr::m_pThis->CheckAddBunchItemToBagValid(items))
            return CItemMgr::m_pThis->ShowAddItemErrorTip(error, nullptr, false);
        SetPopFrame(OpGiftPopFrame::m_pThis);
        OpGiftPopFrame::m_pThis->ShowPop(1, int(choice), item, chosen);
    };
    ShowRewardItems(std::move(batch));
}
