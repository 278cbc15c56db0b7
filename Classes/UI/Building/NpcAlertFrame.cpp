/*
 * Runs one window with two pages: one offers the buildings that idle goblins could make, the other
 * hands out the yield of a finished hut. Show notes the page and the hut, and _initData then fills
 * the page that was noted. On the first page a tap stores the goblin's id, which DoBuild uses to
 * place the building. On the second, _receive takes the yield once for free or twice for credit.
 * Goblins are looked up again at each action, because they can change while the window is open.
 */
#include "Classes/UI/Building/NpcAlertFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_GoblinEvent.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/City/Goblin.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/City/Player_Npc.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Cells/D_ItemCanvas.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

// The number of offer cells in the layout, and so also the most goblins that are listed.
constexpr int Offers = 5;

void NpcAlertFrame::Show(E_NpcAlertFrame page, Goblin* goblin) {
    if (page == NpcAlert_Receive && !goblin) return;
    // Keeps the number of the hut rather than the goblin, so that later steps can notice if the
    // yield is gone. The building page may come without a goblin and gets -1.
    m_hut = goblin ? goblin->building : -1;
    m_page = page;
    Show();
}

void NpcAlertFrame::_initUI() {
    // One handler serves all cells. It reads the tag at the time of the tap, so it follows
    // whichever goblin the cell shows then.
    for (int i = 1; i <= Offers; ++i)
        Click(FormatText("CanvasBuild.ItemCanvs%d", {i}), [this](D_Control* offer) { _select(offer->getTag()); });
    if (GetControl("CanvasFrame"))
        Click(
            "CanvasFrame", [this] { Close(true); }, Audio_None);
    Click("CanvasBuild.CreateBuildBtn", [this] {
        Close(true);
        DoBuild();
    });
    Click("CanvasReceive.NormalBtn", [this] { _receive(1); });
    Click("CanvasReceive.MulripleBtn", [this] { _receive(2); });
    // Notes the places given by the layout before initGoblinBuildInfo moves anything. Read later,
    // they could be places already shifted, and the cells would drift with each filling.
    auto& slot = *Get<D_Canvas>("CanvasBuild.ItemCanvs1.RewardCanvs1");
    m_upperSlot = slot.getPositionY();
    m_amountRow = slot.Get("NumLabel")->getPositionY();
    m_bonusRow = slot.Get("AddNumLabel")->getPositionY();
}

void NpcAlertFrame::_setText() {
    constexpr std::pair<const char*, int> texts[] = {
        {"CanvasReceive.TitleLabel", 125001},  {"CanvasReceive.MulripleBtn.Label", 125002},
        {"CanvasReceive.NormalBtn.Label", 54}, {"CanvasBuild.CreateBuildBtn.Label", Phrase::GoThere},
        {"TipLabel", Phrase::TapBeside},       {"CanvasBuild.LabelContent", 125000},
        {"CanvasReceive.LabelContent", 125003}};
    for (const auto& [label, text] : texts) TextId(label, text);
}

void NpcAlertFrame::_initData() {
    Visible({{"CanvasBuild", m_page == NpcAlert_Build}, {"CanvasReceive", m_page == NpcAlert_Receive}});
    m_page == NpcAlert_Build ? initGoblinBuildInfo() : initGoblinReceiveInfo();
}

// ---- rewards: those of the table, and the bonus of the player's rank

static void ShowSlot(D_Canvas* slot, const std::string& icon, int amount, int granted, u16 item = 0) {
    // The bonus is what the player gets beyond the table: 120 granted for a base of 100 shows 100
    // and "+20".
    const int bonus = granted - amount;
    auto* framed = dynamic_cast<D_ItemCanvas*>(slot->GetControl("CanvasItem"));  // not every layout has it
    slot->setVisible(true);
    // Clears what an earlier reward left in the slot, since only one of the two pictures is shown
    // next.
    slot->HideLeftovers({"CanvasItem", "ProduceImage"});
    if (item && framed) {
        framed->setVisible(true);
        framed->SetItem(item, 7);
    } else {
        slot->Visible("ProduceImage");
        slot->Image("ProduceImage", icon);
    }
    slot->Text("NumLabel", "%d", amount);
    // The empty text is also a signal: initGoblinBuildInfo reads it to centre an amount that has
    // no bonus.
    slot->Text("AddNumLabel", bonus < 1 ? "" : FormatText(IsArial() ? "%d+" : "+%d", {bonus}));
}

// Fills either the one resource slot or up to two item slots, depending on the kind of event.
static void ShowReward(const T_GoblinEvent& event, D_Canvas* resource, const std::array<D_Canvas*, 2>& items) {
    const T_GoblinEvent granted = Player_Npc::GetMyGoblinEventReceive(event, 1);
    // Hiding has to come first. The building page passes the same canvas as resource and as first
    // item, so hiding it after ShowSlot would wipe out the reward.
    resource->setVisible(false);
    for (D_Canvas* slot : items) slot->setVisible(false);
    if (!event.IsItems())
        return ShowSlot(resource, GetResIco(Player_Npc::GetGoblinRewardRestype(event.Type)), event.BaseYield,
                        granted.BaseYield);
    // Stops at the shorter of slots and items; an unknown item leaves its slot hidden.
    for (size_t i = 0; i < std::min(items.size(), event.Item.size()); ++i)
        if (const T_ItemInfo* item = StaticDB::GetItemDBInfo(event.Item[i].id))
            ShowSlot(items[i], item->icon.data(), event.Item[i].count, granted.Item[i].count, event.Item[i].id);
}

// ---- goblins who could build

void NpcAlertFrame::initGoblinBuildInfo() {
    auto& page = *Get<D_Canvas>("CanvasBuild");
    std::vector<const Goblin*> idle;
    // Takes goblins that are offering and have an event, and stops adding once the cells are used
    // up.
    for (const auto& [slot, goblin] : GetMainPlayer()->GetGoblins())
        if (goblin->building == Goblin::Offering && goblin->event && int(idle.size()) < Offers)
            idle.push_back(goblin.get());
    std::vector<D_Control*> cells;
    page.ForEach("ItemCanvs%d", 1, Offers, [&](D_Canvas& cell, int n) {
        cells.push_back(&cell);
        // Cells count from 1 and the list from 0, so with 3 goblins cells 1 to 3 show entries 0 to
        // 2, and cells 4 and 5 are hidden.
        cell.setVisible(n <= int(idle.size()));
        if (!cell.isVisible()) return;
        const Goblin& goblin = *idle[n - 1];
        cell.setTag(goblin.id);
        auto *first = cell.Get<D_Canvas>("RewardCanvs1"), *second = cell.Get<D_Canvas>("RewardCanvs2");
        ShowReward(*goblin.event, first, {first, second});
        const bool isAlone = !second->isVisible();
        // A single reward stands halfway between both places: 100 and 40 give 70. The second slot
        // is never moved, so it stays a fixed measure, and a pair puts the first one back to its
        // noted place.
        first->setPositionY(isAlone ? (m_upperSlot + second->getPositionY()) / 2 : m_upperSlot);
        if (D_Control* item = first->GetControl("CanvasItem")) item->setScale(isAlone ? 1.5f : 1);
        for (D_Canvas* slot : {first, second}) {
            const bool hasBonus = !slot->Get<D_Label>("AddNumLabel")->GetText().empty();
            slot->Get("NumLabel")->setPositionY(hasBonus ? m_amountRow : (m_amountRow + m_bonusRow) / 2);
        }
        cell.Text("TimeLabel", FormateTime(u32(goblin.event->ProductionTime), Time_Minutes, true));
    });
    // Lines up the cells after their visibility is settled, from the far end for Arabic.
    Tool_forceDoLayoutCenter(&page, 0, {.fromFarEnd = IsArial(), .controls = &cells});
    // Preselects the first offer, or -1 if no goblin is idle.
    _select(idle.empty() ? -1 : idle.front()->id);
}

void NpcAlertFrame::_select(int slot) {
    m_selected = slot;
    Get<D_Canvas>("CanvasBuild")->ForEach("ItemCanvs%d", 1, Offers, [&](D_Canvas& cell, int) {
        cell.Visible("select", cell.getTag() == slot);
    });
}

// Checks the chosen goblin again, as its state may have changed since the page was filled.
void NpcAlertFrame::DoBuild() {
    if (!Player_Npc::m_pThis->CheckCreateBuilding()) return;
    const Goblin* goblin = GetMainPlayer()->GetGoblinFromIndex(m_selected);
    if (!goblin || goblin->building != Goblin::Offering || !goblin->event) return;
    // The builder is set before the placing starts, so that the new hut can be matched to this
    // goblin.
    Player_Npc::m_pThis->SetBuilder(*goblin);
    my<Player_Building>()->CreateBuilding(goblin->event->BuildingId);
}

// ---- the yield of a hut

// Null if the player has taken the yield meanwhile.
const Goblin* NpcAlertFrame::_goblin() const { return GetMainPlayer()->GetGoblinFromBuilding(m_hut); }

void NpcAlertFrame::initGoblinReceiveInfo() {
    auto& page = *Get<D_Canvas>("CanvasReceive");
    const Goblin* goblin = _goblin();
    // Without a goblin or event the page keeps what it showed before.
    if (!goblin || !goblin->event) return;
    const std::array items = {page.Get<D_Canvas>("ItemCanvs1"), page.Get<D_Canvas>("ItemCanvs2")};
    ShowReward(*goblin->event, page.Get<D_Canvas>("ResCanvs"), items);
    page.Text("MulripleBtn.CostCanvas.NumLabel", "%d", goblin->event->DoubleCash);
}

// Closes the window first, whatever the outcome. The yield must still be there and fit into the
// stores; taking it once is then free, while twice goes through the payment window at the price
// shown on the button.
void NpcAlertFrame::_receive(u8 times) {
    Close(true);
    const Goblin* goblin = _goblin();
    if (!goblin || !Player_Npc::CheckRewardFits(*goblin, times)) return;
    if (times == 1) return Player_Npc::m_pThis->GainResBuilding(m_hut, times);
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, goblin->event->DoubleCash, PayAlert_DoubleGoblinHut, {m_hut, times},
                                  this);
}
