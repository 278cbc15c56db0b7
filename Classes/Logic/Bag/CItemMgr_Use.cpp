// Using items, one or several at once, and selling them.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Avatar.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_ST.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/MarkedItem.h"
#include "Classes/Logic/Bag/SellCurrency.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Arena/HeroChampionshipFrame.h"
#include "Classes/UI/Bag/BagFrameNew.h"
#include "Classes/UI/Bag/ItemBatchUsePopFrame.h"
#include "Classes/UI/Bag/ItemInfoAlertFrame.h"
#include "Classes/UI/Bag/ItemWay.h"
#include "Classes/UI/CityDefence/DefensiveBattleNewFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Hero/HeroNewBattleFrame.h"
#include "Classes/UI/Hero/HeroPlaces.h"
#include "Classes/UI/Hero/HeroTeamSettingForm.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsSkillFrame.h"
#include "Classes/UI/HeroTalent/HeroTalentFrame.h"
#include "Classes/UI/Payment/OpenBoxPopFrame.h"
#include "Classes/UI/Profile/PlayerAvatarFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"

namespace {

// CheckUseItemValid answers with one of these and AlertUseItemError turns it into a message or an
// offer. Zero has to stay the valid case, because callers test the code like a bool. Reasons for a
// gift travel in the same int: reason 3 from _checkMultiOpen becomes 103 and is reduced to 3 again
// for ShowMultOpenErrorTip.
enum E_UseItemError {
    Use_Valid = 0,
    Use_NotHeld = 1,
    Use_NotNow = 2,  // the item is unknown, or used up for today
    Use_NoSlot = 4,
    Use_LargestBag = 5,
    Use_NoHeroPlace = 6,
    Use_NoHeroPlaceLeft = 7,
    Use_MoneyFull = 8,
    Use_CrystalFull = 9,
    Use_HonourFull = 10,
    Use_MeritFull = 11,
    Use_ScoreFull = 12,
    Use_BlueFull = 13,
    Use_RedFull = 14,
    Use_EnergyFull = 15,
    Use_TableLevel = 16,
    Use_NoTable = 17,
    Use_NoEggRoom = 18,
    Use_NoAltar = 19,
    Use_OverCapacity = 22,
    Use_ReputationFull = 23,
    Use_BadgesFull = 24,
    Use_RuneMoneyFull = 25,
    Use_Gift = 100,  // plus the reason why the gift can't be opened
    Use_GiftEnd = 200,
};

enum {  // items whose types only this file tells apart
    Type_Table = 59,
    Type_TableExp = 62,
    Type_TableEnergy = 63,
    Type_TowerProp = 161,
    Type_PetEgg = 1001,
};

// What items of a type fill up, and how much the player can have of it; coins and crystal are limited by the stores.
struct Supply {
    // The first match in Supplies counts, so an item type may have one row at most.
    int itemType;
    u16 resource;
    i64 most;
    E_UseItemError full;
};
constexpr i64 Most = 50'000'000;
// The limit of 0 for item types 4 and 5 is never compared with anything, since roomFor asks the
// player for those two limits.
constexpr Supply Supplies[] = {{3, 4, Most, Use_HonourFull},        {4, 1, 0, Use_MoneyFull},
                               {5, 2, 0, Use_CrystalFull},          {6, 6, Most / 10, Use_MeritFull},
                               {8, 9, Most / 5, Use_ScoreFull},     {60, 7, Most, Use_BlueFull},
                               {61, 8, Most, Use_RedFull},          {89, 55, Most, Use_BadgesFull},
                               {114, 56, Most, Use_ReputationFull}, {116, 136, Most, Use_RuneMoneyFull}};

// Null means that the item type fills no limited resource; CheckUseItemValid then has nothing more
// to object to.
const Supply* supplyOf(int itemType) {
    const Supply* found = std::ranges::find(Supplies, itemType, &Supply::itemType);
    return found == std::end(Supplies) ? nullptr : found;
}

// The result is negative if the player already has more than the limit, so callers test for <= 0.
// For money and crystal the argument most is ignored.
i64 roomFor(u16 resource, i64 most) {
    if (resource == ResourceType::Money) most = GetMainPlayer()->GetMaxMoney();
    if (resource == ResourceType::Crystal) most = GetMainPlayer()->GetMaxCrystal();
    return most - GetResNumByResType(resource, false);
}

// The number of items that fills the room; the last item may give more than fits. -1: there is no room.
int fitting(i64 room, i64 worth, int held) {
    // Rounds up: with room 250, worth 100 and 5 held, (250 + 99) / 100 gives 3 items. Testing
    // worth first also keeps the division from a zero, and the minimum is taken in 64 bits before
    // the result is narrowed to int.
    return room <= 0 || worth <= 0 ? -1 : int(std::min<i64>(held, (room + worth - 1) / worth));
}

// There is no separate flag for owning a table: energy and experience both at zero count as having
// none.
bool hasTable() { return GetPuzzlePlayer()->GetSP() || GetPuzzlePlayer()->GetExp(); }

}  // namespace

// The listed offers lose their mark in any case, so 10056 and 20056 both become 56. Another number
// above 10000 loses it only if the item table has no row for it, which keeps real items with high
// numbers intact.
u16 WithoutMark(int id) {
    constexpr int Mark = 10000, Offers[] = {10056, 10057, 20056};
    const bool isMarked = std::ranges::count(Offers, id) || (id > Mark && !CItemMgr::GetItemDBInfo(u16(id)));
    return u16(isMarked ? id % Mark : id);
}

// ---- can the item be used?

bool CItemMgr::CheckItemHaveHero(u16 id) {
    constexpr int Cards[] = {101, 104, 106, 107};
    const T_ItemInfo* row = GetItemDBInfo(id);
    return row && std::ranges::count(Cards, row->ItemType);
}

// Gives the whole number held, not the uses left: with 5 held and 2 of 3 uses made, the result is
// 5. Items without an entry in m_uses have no limit.
int CItemMgr::CanUseItem(u16 id) const {
    const auto use = m_uses.find(id);
    return use == m_uses.end() || use->second.made < use->second.allowed ? GetItemNumByID(id) : 0;
}

// Overflow is tested before free slots because it has its own message. A full bag gives Use_NoSlot
// while it can still grow, which leads to an offer of more slots, and Use_LargestBag once it
// can't.
int CItemMgr::_checkBagRoom() const {
    if (IsBagItemOverFlow()) return Use_OverCapacity;
    if (GetEmptyItemGridNum()) return Use_Valid;
    return GetCapacity() >= m_largestSlots ? Use_LargestBag : Use_NoSlot;
}

// Cards need a free place for the hero, while an item of type ItemType_HeroPlace needs a place
// that can still be added. A card without a free place gets Use_NoHeroPlace if more places can be
// had, and Use_NoHeroPlaceLeft if not.
static int checkHeroPlaces(int type, bool isCard) {
    if (!isCard && type != ItemType_HeroPlace) return Use_Valid;
    if (!my<Player_Building>()->IsBuilt(Base_Altar)) return Use_NoAltar;
    if (isCard && my<Player_Hero>()->GetEmptyHeroGridNum()) return Use_Valid;
    if (HeroPlacesLeft() <= 0) return Use_NoHeroPlaceLeft;
    return isCard ? Use_NoHeroPlace : Use_Valid;
}

// Only a table that is already at its limit refuses the item: at 3999 energy one more can be used,
// however much it gives.
static int checkSandTable(int type) {
    constexpr int MostEnergy = 4000;
    if (type != Type_TableExp && type != Type_TableEnergy) return Use_Valid;
    PuzzlePlayer* table = GetPuzzlePlayer();
    if (!hasTable()) return Use_NoTable;
    if (type == Type_TableExp) return table->GetLevel() >= StaticDB_ST::GetTopLevel() ? Use_TableLevel : Use_Valid;
    return table->GetSP() >= MostEnergy ? Use_EnergyFull : Use_Valid;
}

// The first failing check decides the message. All lookups use the number without its mark, since
// the bag and the item table know the item only by that one.
int CItemMgr::CheckUseItemValid(u16 marked) const {
    const u16 id = WithoutMark(marked);
    const T_ItemInfo* row = GetItemDBInfo(id);
    if (!row) return Use_NotNow;
    // Must come before CanUseItem, which also gives 0 for an item that isn't held; the two cases
    // have different codes.
    if (!GetItemNumByID(id)) return Use_NotHeld;
    if (!CanUseItem(id)) return Use_NotNow;
    // A gift is checked as if one were opened, and its own rules replace the plain test for bag
    // room.
    if (row->kind == ItemKind_Gift) {
        if (const int error = _checkMultiOpen(GetGiftInfo(row->GiftId), 1)) return Use_Gift + error;
    } else if (row->kind == ItemKind_Posy || row->ItemType == Type_Table) {
        if (const int error = _checkBagRoom()) return error;
    }
    if (const int error = checkHeroPlaces(row->ItemType, CheckItemHaveHero(id))) return error;
    if (const int error = checkSandTable(row->ItemType)) return error;
    if (row->ItemType == Type_PetEgg)
        return Player_Pet::m_pThis->GetPetEggRemainNum(row->Quality) ? Use_Valid : Use_NoEggRoom;
    const Supply* supply = supplyOf(row->ItemType);
    // Refuses only when there is no room at all; an item that gives more than fits passes.
    return supply && roomFor(supply->resource, supply->most) <= 0 ? supply->full : Use_Valid;
}

// True means that the heroes don't fit and the player has been told, so the caller should stop.
// With 2 free places for 5 heroes the message names both numbers; with none free it is the shorter
// text.
bool CItemMgr::judgeHeroIsFull(int heroes, BaseFrame* frame) {
    constexpr int NoPlaces = 34617, TooFewPlaces = 924661;
    const int free = int(my<Player_Hero>()->GetEmptyHeroGridNum());
    if (free >= heroes) return false;
    if (HeroPlacesLeft() <= 0) {
        AlertFrame::m_pThis->Show(Alert_HeroesFull, {}, frame);
    } else {
        // explains the offer of more places that follows
        MsgInfoFrame::m_pThis->ShowMsg(free ? FormatText(GetTextInfo(TooFewPlaces), {heroes, free})
                                            : GetTextInfo(NoPlaces));
        AddHeroPlaces();
    }
    return true;
}

// Errors that the player can act on open a frame or an offer and return early; the rest become a
// toast. Use_NotHeld and Use_NotNow have no row in the list, so their outcome is up to ToastFor.
void CItemMgr::AlertUseItemError(int error, BaseFrame* frame) {
    if (error == Use_NoSlot) return OpenBoxPopFrame::m_pThis->DoShow(OpenPop_ItemGrids);
    if (error == Use_NoHeroPlace) return void(judgeHeroIsFull(1, frame));
    if (error == Use_NoHeroPlaceLeft) return AlertFrame::m_pThis->Show(Alert_HeroesFull, {}, frame);
    if (error > Use_Gift && error < Use_GiftEnd) return ShowMultOpenErrorTip(error - Use_Gift);
    constexpr int Full = 1680;
    ToastFor(error, {{Use_LargestBag, Phrase::LargestBag},
                     {Use_MoneyFull, Full},
                     {Use_CrystalFull, Full},
                     {Use_HonourFull, 42089},
                     {Use_MeritFull, Full},
                     {Use_ScoreFull, Full},
                     {Use_BlueFull, Full},
                     {Use_RedFull, Full},
                     {Use_EnergyFull, 34354},
                     {Use_TableLevel, 34148},
                     {Use_NoTable, 34369},
                     {Use_NoEggRoom, 34748},
                     {Use_NoAltar, Phrase::NoAltar},
                     {Use_OverCapacity, Phrase::BagFull},
                     {Use_ReputationFull, Full},
                     {Use_BadgesFull, Full},
                     {Use_RuneMoneyFull, 2092}});
}

// ---- using one item

void CItemMgr::AlertUseItem(const std::vector<int>& values, BaseFrame* frame) {
    // values holds the target, then the item number, which may carry a mark, and optionally a 1
    // that skips the question to the player.
    if (values.size() < 2) return;
    // Checked before the alert opens, so the player isn't asked about an item that can't be used.
    if (const int error = CheckUseItemValid(u16(values[1]))) return AlertUseItemError(error, frame);
    const bool isConfirmed = values.size() > 2 && values[2] == 1;
    if (isConfirmed)
        ConfirmUseFromAlert(values);
    else
        AlertFrame::m_pThis->Show(Alert_UseItem, values, frame);
}

void CItemMgr::_use(u16 id, int count, int target, int use) {
    // The count is cut to 16 bits here, so callers must stay within that range.
    const ItemInfo item{id, u16(count)};
    m_bAutoOpenGift = m_bAutoOpenWaiting = false;  // the answer to an earlier use may be lost
    RequestUseItem(target, use, &item, 1);
}

void CItemMgr::UseOneItem(int target, u16 id) { _use(id, 1, target, ItemUse_Plain); }

// What the client does after a request to use these items, before the server's answer.
struct AfterUse {
    // Compared with the number as the alert passed it, mark included. That is why 56 and 10056 can
    // have different rows: the first returns to its screen, the second starts an instance.
    int id;
    bool comesBack;  // true: the screen where the item was used opens again
    // true: the bag's count drops by one at once, and RespUseItemInfo adds it again if the server
    // refuses.
    bool isTaken = false;
    void (*then)() = nullptr;
};
// A refused use sets this flag to true again in RespUseItemInfo.
static void forgetTalentRefresh() { my<Player_HeroTalent>()->SetRefreshHeroTalent(false); }
static void awaitSoulArmsSkill() {
    if (HeroSoulArmsSkillFrame* screen = HeroSoulArmsSkillFrame::m_pThis.Shown()) screen->AwaitDraw();
}
static const AfterUse s_afterUses[] = {
    {45, true},
    {46, true},
    {47, true},
    {49, true},
    {52, true},
    {53, true},
    {55, true},
    {56, true},
    {57, true},
    {67, true},
    {92, true},
    {2216, true},
    {2222, true},
    {2275, true},
    {3565, true},
    {51, true, true, forgetTalentRefresh},
    {91, true, true, forgetTalentRefresh},
    {2029, true, true, awaitSoulArmsSkill},
    {2201, true, true, awaitSoulArmsSkill},
    {3376, false, true},
    {41, false, false,
     [] {
         HeroChampionshipFrame::m_pThis->Close(false);
         HeroChampionshipFrame::m_pThis->Show(true);
     }},
    {10056, false, false, [] { DefensiveBattleNewFrame::m_pThis->DoRequestInstanceStart(); }},
    {10057, false, false, [] { HeroNewBattleFrame::m_pThis->DoStartFight(); }},
    {20056, false, false, [] { HeroTeamSettingForm::m_pThis->DoRequestInstanceClean(); }},
};
static u16 s_taken;  // the item that was counted as used before the server's answer; 0: none
// Without this, a refusal in the next session could add an item that was taken in the last one.
static const AtLogin s_forget([] { s_taken = 0; });

// True if a request was sent.
static bool useAvatarFrame(u16 id) {
    constexpr int OwnedForGood = 170008;
    const T_AvatarFrameInfo* frame = StaticDB::GetAvatarFrameInfo(id);
    // An EffectiveTime of 0 marks a frame without an end, and owning one already makes another
    // useless. Frames with a time limit pass even when owned, since a second one prolongs the
    // first.
    if (!frame || Refuse(!frame->EffectiveTime && my<Player_Profile>()->IsAvalidAvatarFrame(id), OwnedForGood))
        return false;
    my<Player_Profile>()->DoRequestBuyAvatarFrame(id);
    return true;
}

void CItemMgr::ResponseBuyAvatarFrame(u16 id, u8 result) {
    constexpr int Prolonged = 170009, Tolerance = 10;
    const T_AvatarFrameInfo* frame = StaticDB::GetAvatarFrameInfo(id);
    // The exchange stands first so that the flag is cleared by a failed answer too. Purchases that
    // didn't start from an item find it false and stop here.
    if (!std::exchange(m_buysAvatarFrame, false) || result || !frame) return;
    const HeadFrameInfo* owned = my<Player_Profile>()->GetAvatarFrameInfo(id);
    // EffectiveTime is in hours. For 24 hours a new frame ends about 86400 seconds from now; an
    // end more than 10 seconds beyond that shows that time was left over from before, so the frame
    // was prolonged.
    const double once = my<Player>()->GetServerTime() + frame->EffectiveTime * 3600 + Tolerance;
    if (frame->EffectiveTime && owned && owned->endTime > once) return ShowMsg(Prolonged);
    PlayerAvatarFrame::m_pThis->Show(Avatar_Frames, true);
}

// Returns whether the screen where the item was used should open again. AlertUseItem ignores the
// answer, as no alert was open in that case.
bool CItemMgr::ConfirmUseFromAlert(const std::vector<int>& values) {
    if (values.size() < 2) return true;
    const u16 id = WithoutMark(values[1]);
    UseOneItem(values[0], id);
    // This call gets the number with its mark, unlike the request above.
    SetItemUseLimit(u16(values[1]), true);
    m_alertItem = 0;

    const auto* after = std::ranges::find(s_afterUses, values[1], &AfterUse::id);
    const bool isKnown = after != std::end(s_afterUses);
    if (isKnown && after->then) after->then();
    // Cleared for every use, so that a refusal of this item can't give back one taken earlier.
    s_taken = 0;
    // The count is lowered only if it is above zero, and s_taken is set only together with it;
    // otherwise a refusal would add an item that was never taken off.
    if (const auto held = m_bag.find(id); isKnown && after->isTaken && held != m_bag.end() && held->second.count) {
        --held->second.count;
        s_taken = id;
    }

    const T_ItemInfo* row = GetItemDBInfo(id);
    // The flag remembers whether a purchase was really sent, for ResponseBuyAvatarFrame. The comma
    // then makes the result false, whatever the flag is.
    if (row && row->ItemType == ItemType_AvatarFrame) return m_buysAvatarFrame = useAvatarFrame(u16(row->Data)), false;
    if (row && row->ItemType == ItemType_SoulArms) return ShowSoulArmsSkills(), false;
    return isKnown && after->comesBack;
}

bool CItemMgr::CloseUseItemAlertFrame(u16 id) {
    if (!m_alertItem) return true;
    const bool isShown = AlertFrame::m_pThis->IsShown(Alert_UseItem);
    // An alert for a different item stays open, and false tells the caller so. An id of 0 closes
    // the alert whichever item it is for.
    if (isShown && id && id != m_alertItem) return false;
    if (isShown) AlertFrame::m_pThis->Close(false);
    m_alertItem = 0;
    return true;
}

// ---- using several items

int CItemMgr::CheckBatchUseItem(u16 id) const {
    constexpr int Free[] = {2, 7, 28, 77};
    const T_ItemInfo* row = GetItemDBInfo(id);
    const int held = GetItemNumByID(id);
    // An item whose Data is 0 gives nothing to count with, and Data is the divisor in fitting.
    if (!held || !row || !row->Data || row->shop_unsing_limit != UseMode_InBag) return -1;
    // Type_TowerProp is left out here because the room for spells limits it further down.
    const bool isTowers = row->kind == ItemKind_TowerDefence && row->ItemType != Type_TowerProp;
    if (isTowers || std::ranges::count(Free, row->ItemType)) return held;
    if (const Supply* supply = supplyOf(row->ItemType))
        return fitting(roomFor(supply->resource, supply->most), row->Data, held);
    switch (row->ItemType) {
        case ItemType_HeroPlace:
            return std::min(held, HeroPlacesLeft());
        case Type_TableExp: {
            const u8 top = StaticDB_ST::GetTopLevel();
            if (!hasTable() || GetPuzzlePlayer()->GetLevel() >= top) return -1;
            // The room is the experience still missing to the top level: with 1000 needed, 850
            // reached and 100 per item, 150 are missing and 2 items are offered.
            return fitting(i64(StaticDB_ST::GetSTLExpByLvl(top)) - GetPuzzlePlayer()->GetExp(), row->Data, held);
        }
        case Type_TowerProp:
            return std::min(held, my<Player_Journey>()->GetSpellRoom(row->Data));
        case Type_PetEgg:
            return std::min(held, Player_Pet::m_pThis->GetPetEggRemainNum(row->Quality));
        default:
            return -1;
    }
}

void CItemMgr::BatchUseItem(u16 id, int count) {
    const T_ItemInfo* row = GetItemDBInfo(id);
    if (row && row->kind == ItemKind_Pet) {
        const bool isEgg = row->ItemType == Type_PetEgg;
        // For pets the target tells the kinds apart: 0 for an egg, 1 for anything else. The
        // buttons of the bag stay enabled on this path.
        return _use(id, count, !isEgg, isEgg ? ItemUse_PetEgg : ItemUse_Pet);
    }
    _use(id, count, count, ItemUse_Batch);
    // Stops a second request before the first is answered; RespUseItemInfo enables the buttons
    // again.
    BagFrameNew::m_pThis->SetBtnIsAble(false);
}

// ---- selling

const SellCurrency* GetSellCurrency(u8 sellType) {
    // The fourth row has no limit, so CheckBatchSoldItem never needs its name, which is 0.
    static constexpr SellCurrency Currencies[] = {
        {1, 1, "ui/res/money.png.pvr.ccz", 1643}, {2, 2, "ui/res/crystal.png.pvr.ccz", 1642},
        {3, 4, "ui/res/main/main_honor.png", 23}, {4, 5, "ui/res/hero_clip.png.pvr.ccz", 0, false},
        {5, 8, "ui/res/redCrystal.png", 34357},   {6, 7, "ui/res/blueCrystal.png", 34345}};
    const SellCurrency* found = std::ranges::find(Currencies, sellType, &SellCurrency::sellType);
    return found == std::end(Currencies) ? nullptr : found;
}

int CItemMgr::CheckBatchSoldItem(u16 id, bool show) const {
    constexpr int StoreFull = 34568;
    const T_ItemInfo* row = GetItemDBInfo(id);
    const int held = GetItemNumByID(id);
    const SellCurrency* currency = row ? GetSellCurrency(row->SellType) : nullptr;
    if (!held || !currency || !row->SellValue) return -1;
    // Without a limit the whole stack can go, so the room isn't asked for.
    if (!currency->hasLimit) return held;
    // The last piece sold may bring more than fits: with room 100, price 30 and 10 held, 4 can be
    // sold.
    const int count = fitting(roomFor(currency->resource, Most), row->SellValue, held);
    if (count < 0 && show)
        MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(StoreFull), {GetTextInfo(currency->name)}));
    return count;
}

void CItemMgr::SellItem(u16 id, int count) {
    RequestSellItem(id, u16(count));
    BagFrameNew::m_pThis->SetBtnIsAble(false);
}

// ---- answers

void CItemMgr::RespUseItemInfo(const MSG_RESP_USE_ITEM_INFO* message) {
    enum { Used = 0, Sold = 1, UsedToo = 3 };
    constexpr int Worked = 9601, Silent[] = {ItemId_DungenTicket, 2222, 3376}, SilentTypes[] = {28, 87};
    // Comes before every return, otherwise a refusal or a silent item would leave the bag's
    // buttons disabled.
    BagFrameNew::m_pThis->SetBtnIsAble(true);
    ItemInfoAlertFrame* alert = ItemInfoAlertFrame::m_pThis;
    // A sale leaves before s_taken is read, so the answer to a use that is still pending finds it
    // unchanged.
    if (message->result == Sold) return alert->RespUseItemInfo(message);
    const bool wasTaken = message->item == std::exchange(s_taken, u16(0));
    // A refusal takes back what was done ahead of the answer: the use that was counted, the item
    // taken from the bag and the suppressed talent refresh.
    if (message->result != Used && message->result != UsedToo) {
        alert->Close(false);  // the alert may still offer another use
        m_bAutoOpenGift = m_bAutoOpenWaiting = false;
        const auto limit = m_uses.find(u16(message->item));
        if (limit != m_uses.end() && limit->second.made) --limit->second.made;
        if (const auto held = m_bag.find(u16(message->item)); wasTaken && held != m_bag.end()) ++held->second.count;
        my<Player_HeroTalent>()->SetRefreshHeroTalent(true);
        NC::Notify(HeroAnswered);
        return ShowMsg(Phrase::CantBeDone);
    }
    const u16 id = message->item;
    const T_ItemInfo* row = GetItemDBInfo(id);
    // These items succeed without any message from here.
    if (!row || std::ranges::count(Silent, id) || std::ranges::count(SilentTypes, row->ItemType)) return;
    const auto tell = [&] { MsgInfoFrame::m_pThis->ShowMsg(GetItemDesc(id, message->count)); };
    if (id == ItemId_TaskPotion) return TaskCollectionFrame::m_pThis->RefreshRewardTask();
    if (id == ItemId_HeroPlace) return tell();
    if (row->ItemType == ItemType_SoulArms) return HeroSoulArmsSkillFrame::m_pThis->GoTab(HeroRerollFrame::Tab_Once);
    if (row->ItemType == ItemType_TalentBook) {
        tell();
        // If the player has opened something else meanwhile, that stays.
        if (BagFrameNew::m_pThis->IsShow() || HeroTalentFrame::m_pThis.Shown()) ShowHeroTalents();
        return;
    }
    constexpr int Events[] = {Type_TowerProp, 163};
    if (std::ranges::count(Events, row->ItemType)) return ShowMsg(Worked);
    // If another popup is open and the alert isn't, a short message is enough and the popup isn't
    // disturbed.
    if (alert->IsShow() || !FrameManager::m_pThis->IsShowPop()) return alert->RespUseItemInfo(message);
    tell();
}

void CItemMgr::RespItemExchange(const MSG_RESP_ITEM_EXCHANGE* message) {
    enum { Done = 0, NoRoom = 4 };
    if (message->result == Done) NC::Notify(ItemsExchanged);
    ToastFor(message->result, {{Done, 175126}, {NoRoom, Phrase::BagFull}});
}

// Of the use counts only the one for ItemId_TaskPotion starts again; the other entries of m_uses
// keep theirs.
void CItemMgr::RespDailyRefresh() {
    m_uses[ItemId_TaskPotion].made = 0;
    m_refreshes.clear();
    m_cashPurchases.clear();
    if (ShopFrame* shop = ShopFrame::m_pThis.Shown()) shop->RespBuyShopItemEx({});
}
