/*
 * Draws the training queue, the room gauges, the remaining time and the grid of soldiers for one
 * barracks, and turns taps into orders. Refresh redraws it all from the player's data, while
 * Update only moves the total and the bar of the first queue entry. The room counted while drawing
 * is kept in m_queuedRoom and m_finishedRoom, and a later tap on a soldier uses it to work out how
 * many fit. Training and speeding up aren't done here: both go to PayAlertFrame with the barracks
 * among the parameters.
 */
#include "Classes/UI/Soldier/BarracksFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Cells/SoldierPicture.h"
#include "Classes/UI/Hero/HeroNewTrainSoldierDetailFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/Lacking.h"

static const std::string Grid = "CanvasMain.CanvasSoldier.ListBoxSoldier";
static const std::string Queue = "CanvasMain.CanvasTop.CanvasPro.ListBoxPro";
static const std::string Total = "CanvasMain.CanvasTop.CanvasTotal";

// The data follow the player's present level of this soldier. Callers check for null before they
// read a price.
static const T_SoldierLvlInfo* LevelOf(const T_SoldierInfo& soldier) {
    return StaticDB::GetSoldierLvlInfo(soldier.Id, GetMainPlayer()->GetSoldierLevel(soldier.Id));
}

void BarracksFrame::_initUI() {
    Click(
        "#BtnNext", [this] { _turn(1); }, Audio_None);
}

void BarracksFrame::_initData() {
    Click(Total + ".CanvasSpeed", &BarracksFrame::_btnSpeedClick);
    // The price labels are given the player's crystal, so they are drawn anew when it changes.
    Listen(CrystalChanged, [this] { Refresh(false); });
    // The grid is built only while it is empty. Otherwise its cells stay in place and are just
    // filled again.
    Refresh(Get<D_ListBox>(Grid)->Count() == 0);
}

void BarracksFrame::ShowFrame() {
    BarracksBase::ShowFrame();
    Refresh(false);
}

void BarracksFrame::Refresh(bool rebuild) {
    // Callers needn't know whether the window is open: without a root there are no controls to
    // fill.
    if (!GetRoot()) return;
    Grey(Total + ".CanvasSpeed.ImgBkg", !my<Player_Soldier>()->CheckSpeedSoldier(m_barracks));
    // _showQueue has to run before _showRoom, which adds the finished soldiers to the m_queuedRoom
    // counted here.
    _showQueue();
    _showRoom();
    _showTotal();
    if (rebuild) _buildGrid();
    _forEachCell(*Get<D_ListBox>(Grid),
                 [this](D_Canvas& cell, const T_SoldierInfo& soldier) { _showCell(cell, soldier); });
}

// ---- the queue

// The bar runs half a second late, so that it is full when the soldier is ready.
static void ShowProgress(D_Canvas& cell, const BuildSoldier& entry) {
    // entry.time is what remains for the whole entry. With 3 soldiers of 20 seconds each and 50
    // seconds left, 60 - 50 = 10 seconds have passed, done is 9.5, the bar stands at 9 of 20 and
    // the label gets 10 seconds.
    const float elapsed = entry.count * entry.unitTime - entry.time;
    const float done = std::clamp(elapsed, 0.f, float(entry.unitTime)) - 0.5f;
    if (auto* bar = cell.Get<D_ProgressEx>("ProCreate")) {
        bar->SetMaximum(entry.unitTime);
        // At the very start done is -0.5, so the value is kept from falling below zero.
        bar->SetContentValue(std::max(int(done), 0));
    }
    cell.Text("ProCreateLabel", FormateTime(u32(entry.unitTime - done), Time_Seconds, true));
}

void BarracksFrame::_showQueue() {
    auto& list = *Get<D_ListBox>(Queue);
    list.RemoveAll();
    // Reset before the early return, so that a barracks without a queue counts as using no room.
    m_queuedRoom = 0;
    const auto* queue = my<Player_Soldier>()->GetBuildSoldierList(m_barracks);
    if (!queue) return;
    for (const BuildSoldier& entry : *queue) {
        const T_SoldierInfo* soldier = StaticDB::GetSoldierInfo(entry.soldier);
        if (!soldier) break;
        // Room is counted in space, not in heads: 4 soldiers with a Space of 2 add 8.
        m_queuedRoom += soldier->Space * entry.count;
        auto& cell = *list.Append()->Get<D_Canvas>("CanvasCell1");
        // Copies the id instead of holding the entry, because the handler outlives this loop and
        // the queue may have changed by the time of the tap.
        const auto cancel = [this, id = entry.soldier] { my<Player_Soldier>()->CancelSoldier(m_barracks, id); };
        cell.OnClick([cancel](D_Control*) { cancel(); });
        cell.Click("ImgCancel", cancel);
        cell.Image("ImgSoldier", SoldierPicture(*soldier));
        cell.Text("LabelNum", "%d", entry.count);
        // Addresses are compared, so only the first entry gets a bar, even if another entry has
        // the same soldier.
        if (&entry == &queue->front()) cell.Visible("ProCreate");
        ShowProgress(cell, entry);
    }
    list.AdjustViewAtIndex(0);
}

void BarracksFrame::_showRoom() {
    const Building* building = _barracks();
    if (!building || !building->levelInfo) return;
    const int room = building->levelInfo->Soldiers_Total_Number;
    m_finishedRoom = 0;
    if (const auto* finished = my<Player_Soldier>()->GetCompleteSoldier(m_barracks))
        for (const auto& [soldier, count] : *finished) m_finishedRoom += count * GetSoldierSpace(soldier);
    // Both gauges have the same limit. With 30 finished, 8 queued and room for 40, Canvas1 shows
    // 38/40 and Canvas2 shows 8/40.
    const std::pair<const char*, int> gauges[] = {{"Canvas1", m_queuedRoom + m_finishedRoom},
                                                  {"Canvas2", m_queuedRoom}};
    for (const auto& [name, used] : gauges) {
        auto& gauge = *Get<D_Canvas>(std::string("CanvasMain.CanvasTop.") + name);
        gauge.Text("Label1", "%d", used);
        gauge.Text("Label2", "/%d", room);
        if (auto* bar = gauge.Get<D_ProgressEx>("Progress")) {
            bar->SetMaximum(room);
            // The bar stops at its maximum, but the label above still tells the real number.
            bar->SetContentValue(std::min(used, room));
        }
    }
    // A barracks that is exactly full isn't marked, only one above its room.
    ShowLacking(*this, "CanvasMain.CanvasTop.Canvas1.Label1", m_queuedRoom + m_finishedRoom > room, {{254, 38, 38}});
}

// The rounding is added before the fraction is cut off. For 12.6 seconds, Update passes 0.5 and
// gets 13, while Refresh passes nothing and gets 12. The price always uses the seconds without it.
void BarracksFrame::_showTotal(float rounding) {
    const auto* queue = my<Player_Soldier>()->GetBuildSoldierList(m_barracks);
    const bool trains = queue && !queue->empty();
    // Either the total and the queue are visible or the tip is, never both.
    Visible({{Total.c_str(), trains}, {Queue.c_str(), trains}, {"#LabelTip", !trains}});
    if (!trains) return;
    float seconds = 0;
    for (const BuildSoldier& entry : *queue) seconds += entry.time;
    Text(Total + ".CanvasSpeed.Canvas.NumLabel", "%d", my<Player_Wealth>()->SoldierTimeExchange(int(seconds)));
    Text(Total + ".CanvasCD.LabelTotalNum", FormateTime(u32(seconds + rounding), Time_Seconds, true));
    // Centred after the texts are set, since a new number can change the width of the row.
    CentreRow(Get<D_Canvas>(Total + ".CanvasSpeed.Canvas"), 5);
    CentreRow(Get<D_Canvas>(Total + ".CanvasCD"), 0);
}

void BarracksFrame::Update(float) {
    _showTotal(0.5f);
    const auto* queue = my<Player_Soldier>()->GetBuildSoldierList(m_barracks);
    const auto& list = *Get<D_ListBox>(Queue);
    // The list is checked as well as the queue, because its cells are made in _showQueue and may
    // not exist yet when the queue already has entries.
    if (queue && !queue->empty() && list.Count())
        ShowProgress(*list.Data(0)->Get<D_Canvas>("CanvasCell1"), queue->front());
}

// Finishes all soldiers in training.
void BarracksFrame::_btnSpeedClick() {
    constexpr int NoRoom = 60020;
    // Checked again here, because Refresh only greys the background and the click still arrives.
    if (!my<Player_Soldier>()->CheckSpeedSoldier(m_barracks)) return ShowMsg(NoRoom);
    int seconds = 0;
    if (const auto* queue = my<Player_Soldier>()->GetBuildSoldierList(m_barracks))
        for (const BuildSoldier& entry : *queue) seconds = int(seconds + entry.time);
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, my<Player_Wealth>()->SoldierTimeExchange(seconds),
                                  PayAlert_SpeedUpSoldier, {m_barracks}, this);
}

// ---- kinds of soldiers

// Kinds that can't be trained yet come last.
void BarracksFrame::_buildGrid() {
    auto& list = *Get<D_ListBox>(Grid);
    list.RemoveAll();
    std::vector<const T_SoldierInfo*> kinds;
    for (const auto& [id, soldier] : StaticDB::GetSoldierInfos())
        if (soldier.Show) kinds.push_back(&soldier);
    // Null from CheckSoldierDepend means that nothing is missing. The partition is stable, so both
    // groups keep the order of the table: if only the second of kinds 1, 2, 3, 4 is locked, the
    // grid shows 1, 3, 4, 2.
    std::ranges::stable_partition(
        kinds, [](const T_SoldierInfo* soldier) { return !my<Player_Soldier>()->CheckSoldierDepend(soldier); });
    int index = 0;
    for (const T_SoldierInfo* soldier : kinds) {
        D_Canvas& cell = *_nextCell(list, index++);
        _dressCell(cell, *soldier);
        // Only what stays the same is set while building. Level, price and lock change during play
        // and belong to _showCell.
        cell.Text("LabelSpace", "%d", soldier->Space);
        cell.Click("ImgInfoCanvas", [id = soldier->Id] {
            if (!StepManager::m_pThis->IsGuide()) HeroNewTrainSoldierDetailFrame::m_pThis->Show(id, true, true);
        });
    }
}

void BarracksFrame::_showCell(D_Canvas& cell, const T_SoldierInfo& soldier) {
    constexpr int Needs = 60504;
    const SoldierDepend* missing = my<Player_Soldier>()->CheckSoldierDepend(&soldier);
    const T_SoldierInfo* needed = missing ? StaticDB::GetSoldierInfo(u16(missing->id)) : nullptr;
    const T_SoldierLvlInfo* level = LevelOf(soldier);
    // Some layouts have the price on the button that tells about the soldier.
    D_Canvas& price = cell.GetControl("LabelCrys") ? cell : *cell.Get<D_Canvas>("ImgInfoCanvas");
    cell.Visible({{"LabelTip", missing}, {"LabelNum", !missing}});
    price.Visible({{"ImageCrys", !missing}, {"LabelCrys", !missing}});
    if (missing) cell.TextId("LabelTip", Needs, needed ? GetTextInfo(needed->NameId) : "", missing->level);
    cell.TextId("LabelNum", Phrase::ShortLevel, GetMainPlayer()->GetSoldierLevel(soldier.Id));
    if (level) price.Price("LabelCrys", level->BuildCrystal, GetMainPlayer()->GetCrystal());
    // Locked for either reason: something is missing, or the barracks can't take one more of this
    // kind.
    _lockSoldier(cell, missing || !my<Player_Soldier>()->CheckCreateSoldierNum(m_barracks, soldier.Id));
}

bool BarracksFrame::_checkCreateSoldier(const T_SoldierInfo& soldier) {
    constexpr int NoRoom = 60019;
    // Comes first, and has already told the player the reason when it fails, so no second message
    // follows.
    if (!_hasDepends(soldier)) return false;
    const bool fits = my<Player_Soldier>()->CheckCreateSoldierNum(m_barracks, soldier.Id);
    if (!fits) ShowMsg(NoRoom);
    return fits;
}

// While the guide leads the player, one tap fills the barracks.
void BarracksFrame::_createSoldierClick(int id) {
    const T_SoldierInfo* soldier = StaticDB::GetSoldierInfo(u16(id));
    const T_SoldierLvlInfo* level = soldier ? LevelOf(*soldier) : nullptr;
    const Building* building = _barracks();
    if (!level || !building || !building->levelInfo || !_checkCreateSoldier(*soldier)) return;
    const bool isGuided = StepManager::m_pThis->IsGuide();
    // Uses the sums left by the last _showQueue and _showRoom, so both must have run for this
    // barracks.
    const int room = building->levelInfo->Soldiers_Total_Number - m_queuedRoom - m_finishedRoom;
    // With room for 40 and a Space of 3, a guided tap orders 13. The check of Space prevents a
    // division by zero, and the count is at least 1.
    const int count = isGuided && soldier->Space ? std::max(room / soldier->Space, 1) : 1;
    // The payment reads these by position: barracks, soldier, count.
    const std::vector<int> order{m_barracks, id, count};
    const int price = level->BuildCrystal * count;
    // A guided order skips the supply check and goes straight to payment. Otherwise a true result
    // ends the tap here.
    if (isGuided || !Player_Res::AlertSupplyWithItemToType({{Pay_Crystal, price}}, PayAlert_TrainSoldier, order))
        PayAlertFrame::m_pThis->DoPay(Pay_Crystal, price, PayAlert_TrainSoldier, order, this);
}
