/*
 * Shows one talent with its effect, conditions and price, and asks for its next level. Show stores
 * the talent and opens the form, then _refresh finds the level and the table row and passes the
 * row to _showNeeds and _showCost. The button depends on both the conditions and the price. _raise
 * sets m_isAsked, and _refresh clears it again. The frame with all talents shares IsTalentOpen and
 * HeldForTalents.
 */
#include "Classes/UI/Journey/EndlessJourneyTalentInfoFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Journey/JourneyTalents.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

static int levelOf(int talent) { return my<Player_TowerDefence>()->GetEndlessTalentLv(talent); }

// Each entry of PreTalent pairs a talent with the level it needs. An empty list counts as met.
bool IsTalentOpen(const T_EndlessTalent& talent) {
    return std::ranges::all_of(talent.PreTalent, [](const auto& need) { return levelOf(need.first) >= need.second; });
}

// The id matters for items only; any other kind is counted from GetTDValueB.
int HeldForTalents(const TypeResInfoBig& cost) {
    return cost.kind == GoodsKind::Item ? CItemMgr::m_pThis->GetItemNumByID(cost.id)
                                        : my<Player_TowerDefence>()->GetTDValueB();
}

void EndlessJourneyTalentInfoFrame::Show(int talent) {
    m_talent = talent;
    Show(true);
}

void EndlessJourneyTalentInfoFrame::_initUI() { Click("#CanvsItems.BtnUp", &EndlessJourneyTalentInfoFrame::_raise); }

void EndlessJourneyTalentInfoFrame::_initData() {
    // The event's value arrives as isRaised and decides whether the effect plays.
    Listen(JourneyTalentRaised, &EndlessJourneyTalentInfoFrame::_refresh);
    Listen(SessionResumed, [this] { _refresh(false); });  // the answer may be lost
    _refresh(false);
}

void EndlessJourneyTalentInfoFrame::_refresh(bool isRaised) {
    constexpr int Raised = 694;
    const int level = levelOf(m_talent);
    const T_EndlessTalent* row = StaticDB::GetEndlessTalent(m_talent, level);
    // A talent without a row for its level, such as one not yet learned, is shown with the row of
    // level 1.
    if (!row) row = StaticDB::GetEndlessTalent(m_talent, 1);
    if (!row) return;
    // The table ends at the highest level, so a missing row for level + 1 means that there is
    // nothing left to buy.
    const bool hasNext = StaticDB::GetEndlessTalent(m_talent, level + 1);
    TextId("#TitleLabel", row->Name);
    Image("#IconCanvas.ImgIcon", "icon/EndlessTalent/" + row->Icon);
    // The form is reused, so an effect from an earlier upgrade may still be on the icon.
    _stopUIEffect("#IconCanvas.ImgIcon");
    if (isRaised) _playUIEffect(Raised, "#IconCanvas.ImgIcon");
    Visible({{"#IconCanvas.CanvasNext", hasNext},
             {"#IconCanvas.LabelMaxLv", !hasNext},
             {"#CanvsItems", hasNext},
             {"#CanvasMaxTip", !hasNext}});
    Text("#IconCanvas.CanvasNext.LabelCur", "Lv %d", level);
    Text("#IconCanvas.CanvasNext.LabelNext", "Lv %d", level + 1);
    Text("#IconCanvas.LabelMaxLv", "Lv %d", level);
    TextId("#CanvasDes.LabelDes", row->Describe, row->Value);
    _showNeeds(*row);
    // Called on its own line because it also paints the prices. Inside the condition below, a
    // closed talent would skip it.
    const bool canPay = _showCost(*row);
    Enable("#CanvsItems.BtnUp", IsTalentOpen(*row) && canPay);
    m_isAsked = false;
}

void EndlessJourneyTalentInfoFrame::_showNeeds(const T_EndlessTalent& talent) {
    constexpr int Needs = 60323;
    auto need = talent.PreTalent.begin();
    Visible("#CanvsItems.CanvasTip", !IsTalentOpen(talent));
    // There are two labels, so at most two conditions are shown, although IsTalentOpen checks the
    // whole list. With a single condition the second label is hidden.
    for (const char* path : {"#CanvsItems.CanvasTip.Label1", "#CanvsItems.CanvasTip.Label2"}) {
        const T_EndlessTalent* other =
            need == talent.PreTalent.end() ? nullptr : StaticDB::GetEndlessTalent(need->first, 1);
        Visible(path, other);
        if (!other) continue;
        TextId(path, Needs, GetTextInfo(other->Name), need->second);
        ShowLacking(*this, path, levelOf(need->first) < need->second);
        ++need;
    }
    Tool_forceDoLayoutCenter(Get<D_Canvas>("#CanvsItems.CanvasTip"), 0, {.column = true});
}

// The layout has the picture of the first cost.
bool EndlessJourneyTalentInfoFrame::_showCost(const T_EndlessTalent& talent) {
    // A single cost uses the first list, several use the second. While the conditions are unmet
    // both stay hidden, but the prices are still filled in and checked.
    const bool isLong = talent.CostItem.size() > 1, isOpen = IsTalentOpen(talent);
    Visible({{"#CanvsItems.ItemLIst1", isOpen && !isLong}, {"#CanvsItems.ItemLIst2", isOpen && isLong}});
    auto& list = *Get<D_Canvas>(isLong ? "#CanvsItems.ItemLIst2" : "#CanvsItems.ItemLIst1");
    bool canPay = true;
    int place = 0;
    for (const TypeResInfoBig& cost : talent.CostItem) {
        const int held = HeldForTalents(cost);
        list.Price(FormatText("Label%d", {++place}), cost.amount, held);
        // Keeps going after a cost that can't be paid, so that the remaining prices are painted as
        // well.
        canPay &= held >= cost.amount;
        const T_ItemInfo* item = place > 1 ? StaticDB::GetItemDBInfo(cost.id) : nullptr;
        if (!item) continue;
        const std::string picture = FormatText("I%d", {place});
        list.Image(picture, item->icon.data());
        list.Click(picture, [id = cost.id] { ItemInfoPopFrame::m_pThis->Show(id); });
    }
    return canPay;
}

void EndlessJourneyTalentInfoFrame::_raise() {
    // exchange returns the old value, so only the first click sends a request. Further clicks do
    // nothing until _refresh clears the flag.
    if (!std::exchange(m_isAsked, true)) RequestTalentUpgrade(m_talent);
}
