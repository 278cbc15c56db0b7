// Items that members hand in for a task, one by one or all at once.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_GuildTask.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/EquipmentRules.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewTaskAutoFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewTaskFrame.h"
#include "Classes/UI/Common/AlertSimpleItemChooseFrame.h"

constexpr int TooFew = 116810;

// Runes of low levels come first, and among them those that could be merged into a better one.
static ItemCells runesFor(const T_ConsortiaTaskInfo& task) {
    constexpr u8 High = 10;
    const bool isRune = task.TaskType == ConsortiaTask_Rune;
    const auto [level, count] = task.TaskConsume;
    std::vector<ItemInfo> runes;
    CItemMgr::m_pThis->GetRunes(runes, isRune, 0);
    // Sorts by a score from 3 to 0, negated so that the highest comes first. A low level counts 2
    // and a stack big enough to merge counts 1: a rune of level 4 with 5 pieces, where RuneNum is
    // 3, scores 3, while one of level 12 with the same numbers scores 1. Equal scores go by id.
    std::ranges::sort(runes, {}, [](const ItemInfo& rune) {
        const T_EquipmentLvlInfo* row = StaticDB::GetRunesLvlInfoById(rune.id);
        const int worth = 2 * (row && row->level < High) + (rune.count >= (row ? row->RuneNum : 0));
        return std::pair(-worth, rune.id);
    });
    ItemCells candidates;
    for (const ItemInfo& rune : runes) {
        const T_EquipmentLvlInfo* row = StaticDB::GetRunesLvlInfoById(rune.id);
        // The level is a minimum, and a single stack must hold the whole count: for a count of 5,
        // two different runes with 4 pieces each don't qualify. Runes without a table row, which
        // the sorting tolerates, drop out here.
        if (row && row->level >= level && rune.count >= count)
            candidates.push_back({.id = rune.id, .count = rune.count, .kind = isRune ? ItemCell_Rune : ItemCell_Posy});
    }
    return candidates;
}

// The plainest pieces come first. Pieces that a hero wears, or that were improved, can't be given.
static ItemCells equipmentFor(const T_ConsortiaTaskInfo& task) {
    enum { Weapons = 1, Jewels = 2 };
    const auto [shape, quality] = task.TaskConsume;
    std::vector<const EquipmentDataInfo*> pieces;
    for (const auto& [id, piece] : my<Player_Equipment>()->GetEquipments()) {
        const bool isWeapon = !EquipmentRules::IsJewel(piece.info->EquipId);
        // Any shape other than 1 or 2 accepts both weapons and jewels.
        const bool fits = shape == Weapons ? isWeapon : shape == Jewels ? !isWeapon : true;
        const bool isWorkedOn = piece.level || piece.stars || piece.refine || piece.GetCastLvl();
        if (fits && piece.hero <= 0 && !isWorkedOn && piece.info->EquipQuality >= quality) pieces.push_back(&piece);
    }
    std::ranges::sort(pieces, {}, [](const EquipmentDataInfo* piece) {
        // False sorts before true, so pieces with a negative hero, which pass the filter above,
        // are offered after those with 0. Within each group lower quality comes first.
        return std::tuple(piece->hero < 0, piece->info->EquipQuality, piece->info->EquipId);
    });
    ItemCells candidates;
    // Several pieces can share an EquipId, so the negated id of the piece itself travels along in
    // topNum to tell them apart.
    for (const EquipmentDataInfo* piece : pieces)
        candidates.push_back(
            {.id = u32(piece->info->EquipId), .count = 1, .topNum = -i32(piece->id), .kind = ItemCell_Equip});
    return candidates;
}

// False for rune and equipment tasks whatever the player owns. That keeps them out of the
// automatic mode, which can't make the choice they need.
bool ConsortiaNewTaskFrame::_hasItems(Task task) {
    const auto [item, count] = task->TaskConsume;
    return task->TaskType == ConsortiaTask_Item && CItemMgr::m_pThis->GetItemNumByID(u16(item)) >= count;
}

void ConsortiaNewTaskFrame::_requestDonate(Task task) {
    if (!_mayDoTask()) return;
    if (task->TaskType != ConsortiaTask_Item)
        _choose(task, task->TaskType == ConsortiaTask_Equip ? equipmentFor(*task) : runesFor(*task));
    else if (!Refuse(!_hasItems(task), TooFew))
        _hand(task, task->TaskConsume[0]);
}

void ConsortiaNewTaskFrame::_choose(Task task, ItemCells candidates) {
    constexpr int Choose = 36024;
    if (Refuse(candidates.empty(), TooFew)) return;
    auto* dialog = AlertSimpleItemChooseFrame::m_pThis.get();
    // The choice is read when the dialog calls back, not now. The qualified name selects the Show
    // of the base class, and the candidates are set afterwards.
    dialog->AlertSimpleFrame::Show(Choose, task->TaskTips,
                                   [this, task, dialog] { _hand(task, dialog->GetReturnValue()); });
    dialog->SetItems(candidates);
}

// The value is the item id for item tasks and the dialog's return value for the others. Only
// automatic hand-ins are remembered in handedIn, so tasks done by hand stay out of the sums.
void ConsortiaNewTaskFrame::_hand(Task task, int value) {
    RequestConsortiaDoTask(task->TaskOrder, value);
    m_lastTask = ServerNow();
    if (m_auto.runs) m_auto.handedIn = task;
}

// ---- the automatic mode

void ConsortiaNewTaskFrame::_refreshButtonAuto() {
    const auto& tasks = m_tasks.GetItems();
    Visible({{"#CanvasDonate.ButtonAuto", !m_auto.runs}, {"#CanvasDonate.ButtonCancel", m_auto.runs}});
    Enable("#CanvasDonate.ButtonAuto", std::ranges::any_of(tasks, _hasItems));
}

void ConsortiaNewTaskFrame::_startAuto() {
    if (!_mayDoTask()) return;
    // Drops the sums of an earlier run, which are kept until then for answers that come late.
    m_auto = {};
    m_auto.runs = true;
    // Needs the flag set above to draw the rows and buttons for the automatic mode. It also
    // schedules a delayed hand-in, which would come on top of the immediate one below if it
    // weren't stopped.
    Refresh();
    Get("#CanvasDonate.ButtonCancel")->stopAllActions();  // only the next tasks wait for a breath
    _autoRequestTaskReward();
}

// Chooses the easiest task for which the player has the items.
void ConsortiaNewTaskFrame::_autoRequestTaskReward() {
    constexpr int TooHard = 99;
    if (!m_auto.runs) return;
    Task easiest = nullptr;
    // The strict comparison keeps the first of equal tasks: of levels 3, 1 and 1 the second task
    // wins. Tasks of level 99 or more are never chosen.
    for (Task task : m_tasks.GetItems())
        if (_hasItems(task) && task->TaskLevel < (easiest ? easiest->TaskLevel : TooHard)) easiest = task;
    const bool isDone =
        GetMainPlayer()->GetConsortiaMySelf()->tech.tasksToday >= StaticDB::GetConsortiaTaskPersonLimit();
    // Whatever stands in the way, be it no fitting task, the wrong state or the daily limit, ends
    // the run and shows the sum.
    if (easiest && _checkValidTime() && !isDone)
        _hand(easiest, easiest->TaskConsume[0]);
    else
        _showAutoReward();
}

// Counts only items that were really taken, and rewards that were really given.
void ConsortiaNewTaskFrame::OnTaskAnswered(bool done) {
    // Cleared before Refresh runs, which schedules the next hand-in only when no answer is
    // outstanding. Null means a task done by hand, for which a plain refresh is enough.
    const Task task = std::exchange(m_auto.handedIn, nullptr);
    if (task && done) {
        ++m_auto.count;
        // Adds up by item: two tasks that take 5 and 3 of the same item end as one entry of 8.
        m_auto.spent[u16(task->TaskConsume[0])] += task->TaskConsume[1];
        for (const TypeResInfoBig& reward : task->Reward) m_auto.won[{reward.kind, reward.id}] += reward.amount;
    }
    // A player who has stopped meanwhile already reads the sum: the last task is added to it.
    const bool tells = m_auto.runs ? !done : done && ConsortiaNewTaskAutoFrame::m_pThis.Shown();
    if (task && tells) return _showAutoReward();
    Refresh();
}

void ConsortiaNewTaskFrame::_showAutoReward() {
    constexpr int TasksDone = 115158, Won = 115156, Spent = 115157;
    // Must precede Refresh, which would otherwise schedule another hand-in and keep the cancel
    // button. handedIn is left alone, so that OnTaskAnswered can still count a late answer.
    m_auto.runs = false;
    Refresh();
    std::vector<TypeResInfoBig> won, spent;
    for (const auto& [what, amount] : m_auto.won) won.push_back({what.first, what.second, amount});
    for (const auto& [item, count] : m_auto.spent) spent.push_back({GoodsKind::Item, item, count});
    ConsortiaNewTaskAutoFrame::m_pThis->Show(FormatText(GetTextInfo(TasksDone), {m_auto.count}), Won, won, Spent,
                                             spent);
}
