// Gifts are opened, one or several at once, and their contents reach the player.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Pet.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/Net/NetCenter/ItemGift.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/Net/NetCenter/PetHandler.h"
#include "Classes/UI/Bag/AutoOpenGiftPopFrame.h"
#include "Classes/UI/Bag/BagFrameNew.h"
#include "Classes/UI/Reward/GetRewardFrame.h"

// Open_Fine must stay zero, since the callers below treat any other value as a refusal.
enum ERROR_MULT_OPENGIFT {
    Open_Fine = 0,
    Open_None = 1,
    Open_NotSeveral = 2,
    Open_NoHeroPlace = 3,
    Open_NoSlot = 4,
    Open_StackFull = 5,
    Open_NoEggRoom = 6,
    Open_LargestBag = 7,
    Open_NoAltar = 8,
    Open_OverCapacity = 9,
    Open_Refused = 10,
    Open_NoEquipRoom = 11,
    Open_RunesFull = 12,
};

// CheckBatchOpenGift applies this limit when it proposes a number; BatchOpenGift takes the count
// it is given.
constexpr int MostAtOnce = 10;

const T_GiftInfo* CItemMgr::GetGiftInfo(u16 gift) { return StaticDB::GetGiftInfo(gift); }

// Takes an item id, while GetGiftInfo takes the gift's own id; the item's row links the two.
const T_GiftInfo* CItemMgr::GetGiftOf(u16 item) {
    const T_ItemInfo* row = GetItemDBInfo(item);
    return row ? StaticDB::GetGiftInfo(row->GiftId) : nullptr;
}

const std::map<u16, u16>& CItemMgr::GetHeroItems() { return StaticDB::GetHeroItems(); }
const T_HeroInfo* CItemMgr::GetItemMatchHeroDBInfo(u16 item) { return StaticDB::GetItemMatchHero(item); }

// Returns 0 for a hero that has no item.
u16 CItemMgr::GetHeroPropMatchItemID(u16 hero) {
    const auto found = GetHeroItems().find(hero);
    return found == GetHeroItems().end() ? u16(0) : found->second;
}

// ---- is there room for the contents?

int CItemMgr::_checkMultiOpen(const T_GiftInfo* gift, int count) const {
    // The same limit as RuneKinds in the bag checks, so the two have to change together.
    constexpr size_t MostRunes = 1000;
    if (!count) return Open_None;
    if (!gift || gift->items.empty()) return Open_NotSeveral;
    Player* player = my<Player>();
    // Multiplies in 64 bits so that a large count can't overflow. Ten gifts with 3 eggs each need
    // room for 30, so 29 places are too few; an amount of 0 lacks nothing.
    const auto lacks = [&](int each, int room) { return each > 0 && room < i64{count} * each; };
    // Comes before the hero places, so that a player without the altar hears about the altar and
    // not about missing places.
    if (gift->Herospace > 0 && !player->IsBuilt(Base_Altar)) return Open_NoAltar;
    if (lacks(gift->Herospace, int(player->GetEmptyHeroGridNum()))) return Open_NoHeroPlace;
    if (gift->Eggspace > 0 && lacks(gift->Eggspace, Player_Pet::m_pThis->GetPetEggMinRemainNum()))
        return Open_NoEggRoom;
    if (gift->EquipSpace > 0 && lacks(gift->EquipSpace, player->GetEquipmentRoom())) return Open_NoEquipRoom;

    // The first gift needs Unchanged slots and each further one adds Change: with 3 and 1, ten
    // gifts need 3 + 9 = 12.
    i64 needed = gift->Unchanged + i64{gift->Change} * (count - 1);
    int free = GetEmptyItemGridNum(), kinds = 0, heldKinds = 0;
    for (const T_GiftItem& content : gift->items) {
        const T_ItemInfo* row = content.kind == GiftKind_Item ? GetItemDBInfo(content.id) : nullptr;
        // Contents that aren't items, and skins, take no part in the slot and stack checks.
        if (!row || IsSkin(*row)) continue;
        const int held = GetItemNumByID(content.id);
        if (row->kind == ItemKind_Rune && m_runes.size() >= MostRunes && !GetRunesByID(content.id))
            return Open_RunesFull;
        const bool takesSlot = row->kind != ItemKind_Rune && row->kind != ItemKind_TowerDefence;
        // With no free slot, a single content that isn't held yet is enough to refuse, without
        // waiting for the sum at the end.
        if (takesSlot && !free && !GetItemByID(content.id)) return Open_NoSlot;
        // Assumes that all the gifts yield this content: with 90 held, ten gifts of 2 make 110,
        // too many for a stack of 100.
        if (held + i64{count} * content.count > row->StackNum) return Open_StackFull;
        if (row->kind == ItemKind_TowerDefence) {  // these gifts and their contents lie in a bag of their own
            // Zero needed lets the last comparison pass, and a free count other than 0 keeps the
            // slot test above from refusing the contents that follow.
            needed = 0;
            free = 500;
        }
        kinds += takesSlot;
        heldKinds += takesSlot && held;
    }
    // Applies only if some content takes a slot, so a gift of runes alone can be opened with an
    // overflowing bag.
    if (kinds && IsBagItemOverFlow()) return Open_OverCapacity;
    // New slots are bounded by the unheld kinds as well, as further pieces join their stack. If 12
    // are needed by the formula but 5 of 8 kinds are held, 3 free slots will do.
    if (free >= std::min<i64>(needed, kinds - heldKinds)) return Open_Fine;
    return GetCapacity() >= m_largestSlots ? Open_LargestBag : Open_NoSlot;
}

// Open_None and Open_NotSeveral have no text in this list.
void CItemMgr::ShowMultOpenErrorTip(int error) const {
    ToastFor(error, {{Open_NoHeroPlace, 34617},
                     {Open_NoSlot, Phrase::BagFull},
                     {Open_StackFull, 34624},
                     {Open_NoEggRoom, 34747},
                     {Open_LargestBag, Phrase::LargestBag},
                     {Open_NoAltar, Phrase::NoAltar},
                     {Open_OverCapacity, Phrase::BagFull},
                     {Open_Refused, 38025},
                     {Open_NoEquipRoom, Phrase::NoEquipRoom},
                     {Open_RunesFull, Phrase::RunesFull}});
}

// ---- opening

bool CItemMgr::IsBatchOpenGift(u16 id) const {
    const T_GiftInfo* gift = GetItemNumByID(id) ? GetGiftOf(id) : nullptr;
    return gift && gift->Whether && !gift->items.empty();
}

// Returns how many gifts can be opened together, or -1, and shows no message. With 25 held it
// tries 10; a single gift gives -1, as there is nothing to batch.
int CItemMgr::CheckBatchOpenGift(u16 id) const {
    const int count = std::min(GetItemNumByID(id), MostAtOnce);
    return count > 1 && IsBatchOpenGift(id) && !_checkMultiOpen(GetGiftOf(id), count) ? count : -1;
}

int CItemMgr::BatchOpenGift(u16 id, int count) {
    if (count <= 0) return Open_None;
    if (!IsBatchOpenGift(id)) return Open_NotSeveral;
    if (const int error = _checkMultiOpen(GetGiftOf(id), count)) {
        ShowMultOpenErrorTip(error);
        return error;
    }
    // The row exists, because IsBatchOpenGift has already found the gift through it.
    if (GetItemDBInfo(id)->kind == ItemKind_Pet)
        BatchUseItem(id, count);
    else
        _use(id, count, 1, ItemUse_OpenGift);
    return Open_Fine;
}

bool CItemMgr::AutoOpenGift(u16 id, int count) {
    if (BatchOpenGift(id, count)) return false;
    // Raised only after BatchOpenGift has succeeded. After a refusal, a raised m_bAutoOpenWaiting
    // would send the next ordinary gift to the automatic popup in RespGetGiftItemEx.
    m_bAutoOpenGift = m_bAutoOpenWaiting = true;
    return true;
}

// The choice counts from 0 but is passed on counting from 1, so the first option goes out as 1.
void CItemMgr::OpenOptionalGift(u16 id, int choice, int count) { _use(id, count, choice + 1, ItemUse_OptionalGift); }

// ---- the contents

void CItemMgr::RespGetGiftItem(const MSG_RESP_GETITEM_GIFT* message) {
    // Stores just the heroes before showing the rewards; the items are not added to the bag here,
    // as RespGetGiftItemEx does.
    for (const MSG_RESP_HEROINFO_TEMPEX& hero : message->heroes()) my<Player_Hero>()->SetHeroListData(hero);
    GetRewardFrame::m_pThis->GoShowItem(message);
}

// Puts the count into an update message so that it takes the same way through UpdateOneItem as
// gift contents do. The count is the new total, not a difference.
void CItemMgr::SetGiftsLeft(u16 gift, u16 count) {
    MSG_RESP_UPDATE_ITEM update{};
    update.head = {update.kLength, 2501};
    update.item = gift;
    update.count = count;
    UpdateOneItem(&update, false);
}

static void addPet(const ItemInfo& entry) {
    const MSG_RESP_PETINFO_TEMP* held = GetMainPlayer()->GetPetInfoById(entry.id);
    MSG_RESP_UPDATE_PETINFO message{};
    message.head = {message.kLength, 3406};
    if (held) {
        message.pet = *held;  // with the pet's present id, which may be a later form's
    } else {
        message.pet.id = entry.id;
        message.pet.level = 1;
    }
    // The first card of a pet not yet held becomes the pet itself: 3 cards give a level 1 pet with
    // 2 cards left. For a held pet with 10 cards, the same 3 make 13.
    message.pet.cards = u16(message.pet.cards + entry.count - !held);
    GetMainPlayer()->Server_RespUpdatePetInfo(&message);
}

static void addHeroChips(const ItemInfo& entry) {
    MSG_RESP_UPDATE_HEROMANUAL message{};
    message.id = entry.id;
    // The message carries the new total, so the gained chips are added to those held.
    message.count = u16(my<Player_HeroChips>()->GetHeroManualChip(entry.id) + entry.count);
    my<Player_HeroChips>()->Server_RespUpdateHeroManual(&message);
}

// Books the contents first and then chooses the frame that shows them. The message lists what was
// gained, while UpdateOneItem is given totals, so what is held is added to each item's count.
void CItemMgr::RespGetGiftItemEx(const MSG_RESP_GETITEM_GIFT* message) {
    // These values go into update.kind, so their order matters.
    enum { Bag, Runes, Skins, TowerItems };
    const T_ItemInfo* opened = GetItemDBInfo(message->gift);
    // The server sends the number of choice gifts separately.
    const bool isChoice = opened && opened->ItemType == ItemType_ChoiceGift;
    for (const ItemInfo& entry : message->items()) {
        const T_ItemInfo* row = GetItemDBInfo(entry.id);
        if (!row) continue;
        MSG_RESP_UPDATE_ITEM update{};
        update.head = {update.kLength, 2501};
        update.item = entry.id;
        // Skins are tested first, so a skin goes to Skins whatever its kind is.
        update.kind = IsSkin(*row)                         ? Skins
                      : row->kind == ItemKind_TowerDefence ? TowerItems
                      : row->kind == ItemKind_Rune         ? Runes
                                                           : Bag;
        // Adding a choice gift's bag items here as well would count them twice. Its runes, skins
        // and tower items are still added.
        const int gained = isChoice && update.kind == Bag ? 0 : entry.count;
        update.count = u16(std::min(GetItemNumByID(entry.id) + gained, int{UINT16_MAX}));
        UpdateOneItem(&update, false);
    }
    for (const ItemInfo& egg : message->eggs()) Player_Pet::m_pThis->AddPetEggs(egg.id, egg.count);
    for (const ItemInfo& chips : message->souls()) addHeroChips(chips);
    for (const ItemInfo& pet : message->pets()) addPet(pet);
    for (const MSG_RESP_HEROINFO_TEMPEX& hero : message->heroes()) my<Player_Hero>()->SetHeroListData(hero);

    // Reads the flag and lowers it in one step, so that one automatic opening claims one answer
    // and the next gift uses the reward frame again.
    if (!std::exchange(m_bAutoOpenWaiting, false)) return GetRewardFrame::m_pThis->GoShowItem(message);
    SetGiftsLeft(message->gift, message->left);
    AutoOpenGiftPopFrame* opening = AutoOpenGiftPopFrame::m_pThis;
    // If neither the bag nor the popup is open any more, just the display is dropped; the contents
    // are already booked.
    if (!BagFrameNew::m_pThis->IsShow() && !opening->IsShow()) return;
    BagFrameNew::m_pThis->SetPopFrame(opening);
    opening->GoShowItem(message);
}
