/*
 * Describes the talents of nobility ranks and plans which of them the player can buy at once.
 * PlanTalents walks the ranks from index 0 upwards, passes over learned talents and adds up costs
 * in a Sum for as long as the player can pay. The plan names the last talent that can be paid for
 * or, if there is none, the first one out of reach with its cost as lacking; SupplyTalents works
 * on such a list. The main player must exist, because most functions use it unchecked.
 */
#include "Classes/Logic/Player/NobilityTalents.h"

#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ProgressEx.h"

const PlayerResInfo* TalentInfo(T_NobilityTalentType type) {
    // Type 3 is in row 103, but type 15 is in row 114, one before its regular place.
    constexpr int First = 100, Last = 15;
    return StaticDB::GetPlayerResInfo(u16(First + (type == Last ? Last - 1 : type)));
}

std::string TalentValue(T_NobilityTalentType type, i32 value) {
    // Lower types are plain numbers, such as +50; from 8 on they are percentages, such as 50%.
    constexpr int FirstPercentage = 8;
    return FormatText(type < FirstPercentage ? "+%d" : "%d%%", {value});
}

const std::vector<T_NobilityTalentAdd>& TalentsOf(const T_NobilityInfo& rank, E_NobilityType nobility) {
    return nobility == Nobility_Ordinary ? rank.Add : rank.WarAdd;
}

int TalentLevel(E_NobilityType nobility) {
    const PlayerBase* player = GetMainPlayer();
    return nobility == Nobility_Ordinary ? player->GetNobilityLvId() : player->GetGVGNobilityLvId();
}

void ShowRankPower(D_Canvas& canvas, const T_NobilityInfo& rank) {
    const int own = GetMainPlayer()->GetNobilibyInfo()->index;
    const i32 power = i32(GetMainPlayer()->GetBattlePower());
    // Only the player's own rank shows progress: with Might 1000, 3000 for the next rank and a
    // power of 1500, the bar stands at 500 of 2000. Without a next rank the maximum is 1, and the
    // bar is full for ranks already reached and empty for higher ones.
    const T_NobilityInfo* next = rank.index == own ? StaticDB::GetNobilityInfo(own + 1) : nullptr;
    auto* bar = canvas.Get<D_ProgressEx>("Progress");
    bar->SetMaximum(next ? next->Might - rank.Might : 1);
    bar->SetContentValue(next ? power - rank.Might : rank.index <= own);
    if (next)
        canvas.Text("LabelPower", "%d/%d", power, next->Might);
    else
        canvas.Text("LabelPower", "%d", rank.index == own ? power : rank.Might);
}

// ---- what the player can pay for

namespace {

// Costs summed up by kind; items are summed up one by one.
class Sum {
  public:
    // False: the player can't pay for it, and the sum stays the same.
    bool add(const std::vector<TypeResInfoBig>& cost) {
        // Works on a copy, so a cost that fails at its second entry leaves nothing of its first in
        // the sum.
        auto sum = m_costs;
        for (const TypeResInfoBig& entry : cost) {
            TypeResInfoBig& same = sum.try_emplace(_key(entry), TypeResInfoBig{entry.kind, entry.id, 0}).first->second;
            same.amount += entry.amount;
            // Checks the total so far, not the single entry: with 100 owned, a second cost of 60
            // fails.
            if (!IsPlayerTypeResEnough(&same)) return false;
        }
        m_costs = std::move(sum);
        return true;
    }
    std::vector<TypeResInfoBig> all() const {
        std::vector<TypeResInfoBig> costs;
        for (const auto& [key, entry] : m_costs) costs.push_back(entry);
        return costs;
    }

  private:
    static std::pair<int, int> _key(const TypeResInfoBig& entry) {
        constexpr int Other = 9, AfterAll = 100000;
        // The key also sets the order of all(): by kind, with kind 9 at the end. Kinds whose id is
        // left out share one entry each.
        return {entry.kind == Other ? AfterAll : entry.kind,
                entry.kind == GoodsKind::Item || entry.kind == Other ? entry.id : 0};
    }
    std::map<std::pair<int, int>, TypeResInfoBig> m_costs;
};

}  // namespace

TalentPlan PlanTalents(E_NobilityType nobility, bool looksAhead) {
    const T_NobilityInfo* own = GetMainPlayer()->GetNobilibyInfo();
    const int level = TalentLevel(nobility);
    TalentPlan plan;
    Sum sum;
    // Without a rank of the player's own, the loop doesn't run and the plan stays empty.
    for (int i = 0; const T_NobilityInfo* rank = own ? StaticDB::GetNobilityInfo(i) : nullptr; ++i) {
        // The server would refuse talents of a higher rank, and with them the whole request.
        if (rank->index > own->index && (plan.target || !looksAhead)) break;
        const std::vector<T_NobilityTalentAdd>& talents = TalentsOf(*rank, nobility);
        // Talents must be sorted by level, since all from this one on are treated as not yet
        // learned.
        const auto next = std::ranges::find_if(talents, [=](const auto& talent) { return talent.level > level; });
        if (talents.empty()) continue;
        auto unpaid = next;
        for (; unpaid != talents.end() && sum.add(unpaid->cost); ++unpaid) plan.target = &*unpaid;
        // Not even the first open talent can be paid for, so it becomes the target and only its
        // own cost is shown.
        if (unpaid != talents.end() && !plan.target) {
            plan.target = &*unpaid;
            plan.costs = plan.lacking = unpaid->cost;
        }
        // The last rank with a talent that is learned, planned or lacking.
        if (unpaid != talents.begin() || !plan.lacking.empty()) plan.lastRank = rank;
        plan.isBeyondRank = rank->index > own->index;
        // If all talents up to the player's own rank are learned, looksAhead lets the loop go on
        // to the next rank that has talents, and it ends there.
        const bool isEnough = rank->index > own->index || (rank->index == own->index && (plan.target || !looksAhead));
        if (isEnough || unpaid != talents.end()) break;
    }
    if (plan.lacking.empty()) plan.costs = sum.all();
    return plan;
}

void SupplyTalents(const std::vector<TypeResInfoBig>& lacking, BaseFrame* owner) {
    constexpr int TooLittle = 36598;
    // Several kinds can draw on the same resource, so needs are added up by resource type before
    // they are compared with what the player has. Kinds without a resource type are left out.
    std::map<i32, i64> needs;
    for (const TypeResInfoBig& entry : lacking)
        if (const i32 type = RewardTypeChangeResType(entry.kind); type && entry.amount) needs[type] += entry.amount;
    std::vector<Player_Res::ResItem> missing;
    for (const auto& [type, amount] : needs)
        if (GetResNumByResType(u16(type), false) < amount) missing.push_back({type, i32(amount)});
    // The plain message also appears when nothing is missing by resource type, for instance if
    // only left-out kinds are lacking.
    if (missing.empty() || !Player_Res::AlertSupplyWithItem(missing, owner)) ShowMsg(TooLittle);
}
