/*
 * Keeps the soldiers lost in battle per kind and barracks, and works out how many of them could be
 * trained again. Battles add records; the end of a battle either removes the soldiers' nodes or
 * gives the soldiers back, and batch training takes records away. Each such change ends in
 * initCanBuildSoldierSize, which derives fitting and canBuild from the losses and the training
 * queues. The getters just hand out these stored results, so a queue changed elsewhere needs a new
 * call of it. The answers of the server bring the soldier counts, queues and frames up to date.
 */
#include "Classes/Logic/City/Player_LostSoldiers.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/Battle/BattleLosses.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/SoldierHandler.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Soldier/BarracksAllBuyAlertFrame.h"
#include "Classes/UI/Soldier/BarracksAllFrame.h"
#include "Classes/UI/Soldier/BarracksFrame.h"

template Player_LostSoldiers* my();

static struct {
    // lost has at most one record for a pair of soldier and barracks; fitting holds copies with
    // counts cut to the room there is.
    std::vector<T_BattleLostSoldierInfo> lost, fitting;
    std::map<i32, i32> canBuild;
} s_losses;

static auto recordOf(int soldier, int barracks) {
    return std::ranges::find_if(s_losses.lost, [=](const T_BattleLostSoldierInfo& lost) {
        return lost.soldier == soldier && lost.barracks == barracks;
    });
}

void Player_LostSoldiers::_recordBattleLostSoldier(int soldier, int barracks) {
    const auto record = recordOf(soldier, barracks);
    if (record != s_losses.lost.end())
        ++record->count;
    else
        s_losses.lost.push_back({soldier, 1, barracks});
    initCanBuildSoldierSize();
}

// The records stay after the nodes are gone, since they are what can be trained again. A second
// call would remove nodes for the same losses once more.
void Player_LostSoldiers::DeadBattleRecordLostSoldier() {
    for (const auto& [soldier, count, barracks] : s_losses.lost)
        my<Player_Soldier>()->_removeSoldierNode(barracks, soldier, count);
    initCanBuildSoldierSize();
}

void Player_LostSoldiers::ReviveBattleRecordLostSoldier() {
    auto& homes = GetMainPlayer()->GetCompleteSoldiers();
    // Takes the list out of s_losses, so the losses are settled once and the computation below
    // starts from none.
    for (const auto& [soldier, count, barracks] : std::exchange(s_losses.lost, {})) {
        const auto home = homes.find(barracks);
        // Counts go back only to a barracks that still has an entry for the kind; no new entries
        // are created.
        if (home != homes.end() && home->second.contains(soldier)) home->second[soldier] += count;
    }
    initCanBuildSoldierSize();
}

void Player_LostSoldiers::RemoveLostSoldierById(int barracks, int soldier, int count) {
    const auto record = recordOf(soldier, barracks);
    // The count is lowered inside the condition, and only if a record was found. A record that
    // reaches 0 or less is erased.
    if (record != s_losses.lost.end() && (record->count -= count) <= 0) s_losses.lost.erase(record);
    initCanBuildSoldierSize();
}

void Player_LostSoldiers::ClearLostSoldier() { s_losses = {}; }
const std::vector<T_BattleLostSoldierInfo>& GetSoldiersLostInBattle() { return s_losses.lost; }

// ---- which soldiers find room

void Player_LostSoldiers::initCanBuildSoldierSize() {
    // An ordered map, so the results come by ascending barracks id.
    std::map<i32, std::vector<T_BattleLostSoldierInfo>> homes;
    for (const T_BattleLostSoldierInfo& lost : s_losses.lost) homes[lost.barracks].push_back(lost);
    std::vector<T_BattleLostSoldierInfo> fitting;
    for (auto& [barracks, lost] : homes) {
        const Building* building = GetMainPlayer()->GetBuilding(barracks);
        // The results are replaced only after the loop, so leaving here keeps the former ones
        // whole.
        if (!building || !building->levelInfo) return;
        // Room is the capacity less the space of all soldiers in the queue; it can be negative if
        // the queue takes more.
        int room = building->levelInfo->Soldiers_Total_Number;
        if (const auto* queue = my<Player_Soldier>()->GetBuildSoldierList(barracks))
            for (const BuildSoldier& entry : *queue) room -= entry.count * GetSoldierSpace(entry.soldier);
        std::ranges::stable_sort(lost, std::greater(),
                                 [](const auto& entry) { return GetSoldierSpace(entry.soldier); });
        // Fills greedily, on copies, so the records keep their full counts. With room 20, two
        // soldiers of space 8 leave 4; of five with space 3 then one fits, as 4 / 3 is 1.
        for (T_BattleLostSoldierInfo entry : lost) {
            const int space = GetSoldierSpace(entry.soldier);
            // Soldiers without space are not limited, which also avoids a division by zero.
            if (space > 0) entry.count = std::min(entry.count, room / space);
            if (entry.count < 1) continue;
            room -= entry.count * space;
            fitting.push_back(entry);
        }
    }
    s_losses.fitting = fitting;
    s_losses.canBuild.clear();
    // The same kind may fit in several barracks, so the counts are summed.
    for (const T_BattleLostSoldierInfo& entry : fitting) s_losses.canBuild[entry.soldier] += entry.count;
}

const std::map<i32, i32>& Player_LostSoldiers::GetCanBuildSoldiers() { return s_losses.canBuild; }
int Player_LostSoldiers::GetCanBuildSoldierSize() { return int(s_losses.canBuild.size()); }
const std::vector<T_BattleLostSoldierInfo>& Player_LostSoldiers::GetFittingLostSoldiers() { return s_losses.fitting; }

// ---- answers

void Player_LostSoldiers::Server_RespBattleSoldierInfo(MSG_RESP_BATTLESOLDIERINFO* message) {
    bool changed = false;
    for (const SoldierCount& entry : message->soldiers()) {
        int& held = GetMainPlayer()->GetCompleteSoldiers()[message->barracks][entry.soldier];
        // Stores the server's count and yields the difference to the former one: 5 held and 8
        // reported give 3 nodes to add. A kind not held before starts at 0.
        const int more = entry.count - std::exchange(held, entry.count);
        if (more > 0) my<Player_Soldier>()->_addSoldierNode(message->barracks, entry.soldier, more);
        if (more < 0) my<Player_Soldier>()->_removeSoldierNode(message->barracks, entry.soldier, -more);
        changed |= more != 0;
    }
    if (Building* barracks = changed ? GetMainPlayer()->GetBuilding(message->barracks) : nullptr)
        GetSelfScene()->UpdateBarrackSpace(barracks);
}

void Player_LostSoldiers::Server_RespCreateSoldierBatch(MSG_RESP_CREATESOLDIER_BATCH* message) {
    enum { Queue, AtOnce };
    constexpr int Refused = 60538, Finished = 63, FinishedFor = 60535;
    if (message->failed) {
        ShowMsg(Refused);
        return BarracksAllFrame::m_pThis->RefreshShow();
    }
    Player* player = my<Player>();
    for (const BatchGroup& group : message->groups()) {
        // The group's count is bounded by the size of its item array, so a larger number cannot
        // read past the end.
        for (size_t i = 0; i < std::min<size_t>(group.count, group.items.size()); ++i) {
            const auto [soldier, count, seconds] = group.items[i];
            if (message->mode == Queue) {
                RemoveLostSoldierById(group.barracks, soldier, count);
                player->_addToQueue(group.barracks, soldier, count, seconds);
            } else if (message->mode == AtOnce) {
                player->_completeSoldiers(group.barracks, soldier, count);
            }
        }
        player->RestNotifiBarracks(group.barracks);
    }
    auto& offer = *BarracksAllBuyAlertFrame::m_pThis;
    const bool isHome = GameLogic::m_pThis->GetState() == State_HomeCity;
    if (message->mode == Queue && isHome && offer.isCanShow()) offer.Show(true);
    // The price is named only if it differs from the one the offer showed.
    if (message->mode == AtOnce)
        MsgInfoFrame::m_pThis->ShowMsg(message->price == offer.GetPrice()
                                           ? GetTextInfo(Finished)
                                           : FormatText(GetTextInfo(FinishedFor), {message->price}));
    if (auto* frame = BarracksFrame::m_pThis.Shown()) frame->Refresh(false);
    // RemoveLostSoldierById has computed the room before its soldiers joined the queue, so it is
    // computed again with the queue complete.
    initCanBuildSoldierSize();
    player->UpdateBarrackSpace();
}
