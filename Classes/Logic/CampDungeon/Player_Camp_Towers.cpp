// The Stairs, and what the camp finds each day.
#include "Classes/DBC/OldGoodsKind.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/CampDungeon/CampTeams.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/UI/CampDungeon/CampDungeonFrame.h"

constexpr size_t MostRewards = 5;

static const Building* campBuilding() { return GetMainPlayer()->GetBuildingByBaseId(Base_HeroCamp); }

static void refreshBuilding() {
    if (SelfScene* scene = SceneManager::GetInstance()->GetSelfScene()) scene->UpdateHeroCampBuilding();
}

// ---- rewards

static u16 resourceOf(u16 kind) {
    // The index is the found reward's own kind: 3 gives resource 4, 10 gives 3 and 12 gives 56. A
    // result of 0 means that the kind is no resource; kinds from 13 up give 0 too.
    constexpr u16 Resources[] = {0, 1, 2, 4, 5, 6, 7, 8, 9, 0, 3, 0, 56};
    return kind < std::size(Resources) ? Resources[kind] : 0;
}

TypeResInfoBig Player_Camp::ToReward(const RewardResInfo& found) {
    if (found.kind == OldGoodsKind_Item) return {GoodsKind::Item, found.id, found.amount};
    return {GoodsKind::Resource, resourceOf(found.kind), found.amount};
}

Player_Camp::E_Room Player_Camp::_checkGetRewardValid(const std::vector<RewardResInfo>& rewards, int times) {
    // Resources are checked one by one, and the first without room ends the method. Items are
    // collected and checked as a bunch, since each might fit alone but not all together.
    std::vector<ItemInfo> items;
    for (const RewardResInfo& reward : rewards)
        if (reward.kind == OldGoodsKind_Item)
            items.push_back({reward.id, u16(reward.amount * times)});
        else if (const u16 resource = resourceOf(reward.kind);
                 !resource || IsPlayerResFull(resource, u32(reward.amount * times)))
            return Room_ForNoResource;
    // Without items the bag isn't asked, and the default error stands for enough room.
    const ADDITEM_ERROR error = items.empty() ? ADDITEM_ERROR{} : CItemMgr::m_pThis->CheckAddBunchItemToBagValid(items);
    if (error == ADDITEM_ERROR{}) return Room_Enough;
    // A lack of room for items is reported here, a lack of room for resources by the caller, which
    // has its own text for it. Callers must not report Room_ForNoItem again.
    CItemMgr::m_pThis->ShowAddItemErrorTip(error, nullptr, false);
    return Room_ForNoItem;
}

// ---- the Stairs

int Player_Camp::GetAttackCampDungeonId(E_CampTower tower) const {
    // If the next floor is 21 and the top is 20, this gives 20, which AttackCampDungeon then
    // accepts as a repetition of the last cleared floor.
    return std::min(m_next[tower], StaticDB::GetCampDungeonTop(tower));
}

void Player_Camp::AttackCampDungeon(E_CampTower tower, int floor) const {
    constexpr int TooMuch = 125620;
    if (!campBuilding()) return;
    if (Refuse(CampTeams(tower).Current().empty(), CHeroTeamMgr::NobodyFights)) return;
    const T_CampDungeonInfo* info = StaticDB::GetCampDungeonInfo(tower, floor);
    // If the next floor is 8, then 8 is a first attack and 7 a repetition; every other floor is
    // turned away below. Floor 0 never counts as a repetition.
    const bool isFirst = IsCampDungeonFirstAttack(tower, floor), isLast = floor && floor + 1 == m_next[tower];
    if (!info || (!isFirst && !isLast)) return;
    // Room is needed for the first rewards only, so a repetition goes ahead without this check.
    if (isFirst)
        if (const E_Room room = _checkGetRewardValid(info->firstRewards, 1))
            return room == Room_ForNoResource ? ShowMsg(TooMuch) : void();
    tower == CampTower_Plain ? my<Player_ModeBattles>()->AttackCampDungeon(floor)
                             : my<Player_ModeBattles>()->AttackCampDungeonPlus(floor);
}

void Player_Camp::Server_RespUpdateCampDungeon(MSG_RESP_UPDATE_CAMPDUNGEON* message) {
    SetNextFloors(message->next, message->nextForbidden);
    m_daily.clear();
    for (const RewardResInfo& reward : message->rewards()) m_daily.push_back(reward);
    refreshBuilding();
    if (auto* frame = CampDungeonFrame::m_pThis.existing()) frame->Refresh();
    if (auto* frame = CampForbiddenAreaDungeonFrame::m_pThis.existing()) frame->Refresh();
}

// ---- what the camp finds each day

void Player_Camp::SetDailyReward(int place, const RewardResInfo& reward) {
    // Place 0 starts a new list, so it has to come first. The other places aren't used as an
    // index: rewards are appended as they come, and those beyond the limit are dropped.
    if (!place) m_daily.clear();
    if (m_daily.size() < MostRewards) m_daily.push_back(reward);
}

std::string Player_Camp::GetDailyRewardRes() const {
    if (m_daily.empty()) return "";
    // The first reward stands for all of them. An item without a table entry takes the resource's
    // way, and if that yields no picture either, the box is shown.
    const RewardResInfo& first = m_daily.front();
    const T_ItemInfo* item = first.kind == OldGoodsKind_Item ? CItemMgr::GetItemDBInfo(first.id) : nullptr;
    const std::string picture = item ? std::string(item->icon.data()) : GetResIco(resourceOf(first.kind));
    return picture.empty() ? "ui/res/bag/box.png" : picture;
}

bool Player_Camp::CheckGainDailyRewardValid(int item) const {
    constexpr int TooMuch = 34930;
    if (!campBuilding() || m_daily.empty()) return false;
    // Without a valid item the factor is 1. With an item whose Data is 3, a reward of 200 needs
    // room for 600.
    const T_ItemInfo* multiplier = item >= 1 ? CItemMgr::GetItemDBInfo(u16(item)) : nullptr;
    const E_Room room = _checkGetRewardValid(m_daily, multiplier ? multiplier->Data : 1);
    if (room == Room_ForNoResource) ShowMsg(TooMuch);
    return !room;
}

void Player_Camp::GainDailyReward(int item) {
    const Building* camp = campBuilding();
    if (!camp || camp->info->SubType != Building_HeroCamp) return;
    GetMainPlayer()->PickUpGameObject(nullptr, false);
    RequestCampDungeonDayReward(item);
    // Cleared before the server answers, so that CheckGainDailyRewardValid refuses a second claim
    // meanwhile. If the server declines, its answer leads to RequestUpdateCampDungeon, and the
    // update fills the list again.
    m_daily.clear();
    refreshBuilding();
}

void Player_Camp::Server_RespCampDungeonDayReward(MSG_RESP_CAMP_DUNGEON_DAY_REWARD* message) {
    constexpr int Taken = 34841;
    if (message->result) return RequestUpdateCampDungeon();  // the reward can still be claimed
    m_daily.clear();
    refreshBuilding();
    ShowMsg(Taken);
}

void Player_Camp::_refreshTowers() {
    m_daily.clear();
    // Gives 2 to 7 seconds, which Update counts down before it asks the server. The update that
    // comes back refills the rewards cleared above.
    m_refresh = 2 + 5 * float(rand()) / float(RAND_MAX);  // a random wait, so that not all players ask at once
}
