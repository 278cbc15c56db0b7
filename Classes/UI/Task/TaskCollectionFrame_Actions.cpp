// The buttons of a bounty: going to its place, paying for it, claiming it, or finishing it at once.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_RewardTask.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Task/BountyRewards.h"
#include "Classes/UI/Task/ClaimRewards.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "Classes/UI/Task/TaskPlace.h"

// ---- going to the bounty's place

void TaskCollectionFrame::_doGoUp() {
    enum { ResourceDonation = 110, ManyKinds = 120, ShardDonation = 10902 };
    const auto found = m_board.tasks.find(m_board.selected);
    const T_RewardTaskInfo* info = StaticDB::GetRewardTaskInfo(m_board.selected);
    // An unknown bounty, one no longer on the board, one already done, or a tap outside the home
    // city ends here without a message.
    if (!info || found == m_board.tasks.end() || found->second.done || GameLogic::m_pThis->GetState() != State_HomeCity)
        return;
    if (info->MakeId == ResourceDonation) return _donateResource(*info);
    if (info->TaskId == ShardDonation) return _donateShards(*info);
    // For ManyKinds the place number also carries the kind of task: a TaskType of 7 gives 120 *
    // 100 + 7 = 12007. Other bounties pass their MakeId as it is.
    const int place = info->MakeId == ManyKinds ? ManyKinds * 100 + info->TaskType : info->MakeId;
    GoToPlace(place, {.first = info->TaskId, .caller = this, .table = Table_Bounties});
}

void TaskCollectionFrame::_donateResource(const T_RewardTaskInfo& info) {
    enum { Money = 20, Crystal = 21 };
    // GetNeedNum gives -1 for a formula it can't read, and then nothing is asked of the player.
    const int needed = GetNeedNum(info.Condition_Rate, info.GSLimit, false, false);
    if (needed < 0 || (info.TaskType != Money && info.TaskType != Crystal)) return;
    // Both dialogs get the same three values in this order; only the payment dialog gets a fourth.
    std::vector<int> arguments{info.TaskId, needed, info.TextId};
    const bool isMoney = info.TaskType == Money;
    const int held = isMoney ? GetMainPlayer()->GetMoney() : GetMainPlayer()->GetCrystal();
    Close(false);
    // Holding exactly the needed amount is enough, so the payment dialog opens only for a real
    // shortage.
    if (held >= needed) return AlertFrame::m_pThis->Show(Alert_DonateForTask, arguments, this);
    arguments.push_back(3);
    PayAlertFrame::m_pThis->DoPay(isMoney ? Pay_Money : Pay_Crystal, needed, PayAlert_DonateResource, arguments, this,
                                  true);
}

void TaskCollectionFrame::_donateShards(const T_RewardTaskInfo& info) {
    if (Refuse(!my<Player_Building>()->IsBuilt(Base_AllianceHall), Phrase::NoAllianceHall)) return;
    if (Refuse(!GetConsortiaPlayer()->IsMember(), Phrase::NoAlliance)) return;
    // Without a formula this takes Condition_Num directly, while _goalOf would prefer Client_Num.
    const int goal = info.Condition_Rate.empty() ? info.Condition_Num : _goalOf(info);
    // A goal of -1 from an unreadable formula counts as 0. With a goal of 50 and a progress of 20,
    // 30 shards are left, and a player with 30 or more is asked to give them.
    const int left = std::max(goal, 0) - m_board.tasks.at(info.TaskId).progress;
    const bool hasEnough = GetMainPlayer()->GetHeroClip() >= left;
    AlertFrame::m_pThis->Show(hasEnough ? Alert_GiveHeroShards : Alert_GetHeroShards, {info.TaskId, left, info.TextId},
                              this);
}

// Shows the screen again after the request, because _donateResource closed it before asking. Ids
// below 1 are dropped before the cast to u16 could turn them into another id.
void TaskCollectionFrame::DoDonateResource(int task) {
    if (task < 1) return;
    RequestDonateresourcetask(u16(task));
    Show(true);
}

// ---- claims

static bool lacksHeroPlaces(const std::vector<TypeResInfoBig>& rewards) {
    constexpr int TooFewPlaces = 91003;
    int heroes = 0;
    // Amounts are added up, not entries: one reward of three heroes needs three places.
    for (const TypeResInfoBig& reward : rewards)
        if (reward.kind == GoodsKind::Hero) heroes += reward.amount;
    return Refuse(heroes > int(my<Player_Hero>()->GetEmptyHeroGridNum()), TooFewPlaces);
}

void TaskCollectionFrame::_doGetUp() {
    // Counted before the claim, while the chosen bounty is still among the claimable ones. If it
    // is the only one, the claim that follows is the last.
    m_board.claimsLast =
        std::ranges::count_if(m_board.tasks, [](const auto& task) { return task.second.IsClaimable(); }) == 1;
    const auto found = m_board.tasks.find(m_board.selected);
    const T_RewardTaskInfo* info = StaticDB::GetRewardTaskInfo(m_board.selected);
    if (!info || found == m_board.tasks.end() || !found->second.IsClaimable()) return;
    const std::vector<TypeResInfoBig> rewards = RewardsOf(*info);
    if (lacksHeroPlaces(rewards)) return;
    // A bounty without an ItemID skips the bag check, as there is nothing to find room for.
    if (Refuse(info->ItemID && CItemMgr::m_pThis->CheckBagLatticeIsSatisfy(info->ItemID, info->ItemNum, this),
               Phrase::NoRoomForThis))
        return;
    // The request runs from a callback, so it keeps the id by value and doesn't depend on the
    // selection or on the info pointer at that moment.
    ClaimUnlessStacksAreFull(rewards, this, [this, task = info->TaskId] {
        // With this mark cleared, UpdateBattleTaskInfo treats the answer as news of one bounty and
        // doesn't pass it to _claimedAll.
        m_board.claimsAll = false;
        RequestGainbattletaskaward(task, false);
    });
}

// Claims all claimable bounties with one request. The ids gathered in m_board.claimed are what
// _claimedAll later compares the answer with, and the rewards are pooled so that room is checked
// for all of them together.
void TaskCollectionFrame::GetAllDayReward() {
    m_board.claimed.clear();
    std::vector<TypeResInfoBig> rewards;
    for (const auto& [id, task] : m_board.tasks) {
        const T_RewardTaskInfo* info = task.IsClaimable() ? StaticDB::GetRewardTaskInfo(id) : nullptr;
        if (!info) continue;
        m_board.claimed.push_back(id);
        for (const TypeResInfoBig& reward : RewardsOf(*info)) rewards.push_back(reward);
    }
    // The checks stop at the first that fails, so the player gets one refusal at a time, and
    // nothing is sent.
    if (m_board.claimed.empty() || lacksHeroPlaces(rewards) ||
        Refuse(IsBagTooFullFor(rewards, this), Phrase::NoRoomForThis))
        return;
    m_board.claimsAll = true;
    // A single claim sends its id and false; this one names no bounty of the board and sends true.
    RequestGainbattletaskaward(UINT16_MAX, true);
}

// Claims the chests that are full but not yet opened. With one taken and three done, the room
// check covers the rewards of the second and third.
void TaskCollectionFrame::_doFinishComplete() {
    const T_RewardTaskCompleteInfo* info = StaticDB::GetRewardTaskCompleteInfo(m_board.chests.id);
    if (!info) return;
    if (Refuse(IsBagTooFullFor(RewardsOf(*info, m_board.chests.taken, m_board.chests.done), this),
               Phrase::NoRoomForThis))
        return;
    // The answer will replace m_board.chests, so the old count has to be kept before the request.
    m_board.chestsBefore = m_board.chests.taken;
    RequestGainbattletaskaward(m_board.chests.id, false);
    Close(false);  // what he has got shows over the city
}

// ---- finishing at once

void TaskCollectionFrame::_doNeedUp() {
    constexpr int CantBeHastened = 40099, NoneLeft = 40085;
    const T_RewardTaskInfo* info = StaticDB::GetRewardTaskInfo(m_board.selected);
    if (!info || Refuse(!info->UseCash, CantBeHastened)) return;
    // The price depends on which finish this is: after two finishes, next is 3 and the cost of the
    // third is looked up. The lower bound of 1 keeps the lookup valid for a negative count.
    const int most = StaticDB::GetRTQuickFinishNum(), next = std::max(m_board.finishedNow + 1, 1);
    // Once the finishes are used up, a task card is offered if the player can use one; otherwise a
    // message tells how many were used.
    if (next > most) {
        if (CItemMgr::m_pThis->CanUseItem(ItemId_TaskCard))
            return FunctionHelp::WantToDo(Help_Item, ItemId_TaskCard, this);
        return MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(NoneLeft), {m_board.finishedNow}));
    }
    auto* privileges = Player_GameSystem::m_pThis.get();
    // A battle pass VIP pays one fixed price however many finishes came before, though the limit
    // above holds for him too.
    const int price =
        privileges->IsBattlePassVIP() ? privileges->GetBPVIPPrivilegeData(1) : StaticDB::GetRTQuickFinishCost(next);
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, price, PayAlert_FinishTask, {info->TaskId, m_board.finishedNow, most},
                                  this, true);
}

void TaskCollectionFrame::DoQuickFinishTask(int task) {
    if (task < 1) return;
    // SetExtBattletaskInfo reads and clears this mark when the next open board arrives, and then
    // refreshes the page of bounties.
    m_board.finishesNow = true;
    RequestSpeedbattletask(u16(task));
}

void TaskCollectionFrame::DoQuickFinishTaskByAds() { RequestSpeedBattlTaskByAds(m_board.selected); }
void TaskCollectionFrame::DoRefreshbattletask() { RequestRefreshbattletask(); }

void TaskCollectionFrame::DoGoOpenRewardTask() {
    RequestBattletaskguide();
    RequestRefreshbattletask();
}
