/*
 * Shows the events that can occur on one layer and the rewards of the event that is selected. A
 * tab passes its tag to _refresh as the layer, which looks the events up and binds them to the
 * first list. A click on a row leads to _refreshItem, where rewardsOf merges the event's various
 * reward sources into one list for the second binder. Both binders are tied to their controls in
 * _initUI, so that has to run before _initData.
 */
#include "Classes/UI/InfinityRealm/InfinityRealmMapManualFrame.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Tabs.h"
#include "Classes/UI/InfinityRealm/RealmParts.h"

void InfinityRealmMapManualFrame::_initUI() {
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) { _refresh(tab->getTag()); });
    Click("#BtnClose", [this] { Close(true); });
    m_events.Bind(this, "#CanvasRight.ListBox", &InfinityRealmMapManualFrame::_fillEvent);
    m_events.OnClick(this, [](auto* screen, D_Canvas&, const T_InfinityEvent* event) { screen->_refreshItem(*event); });
    // Makes both highlight handlers from one lambda: mark(true) shows ImgSel on a row and
    // mark(false) hides it.
    const auto mark = [](bool on) {
        return [on](auto*, D_Canvas& row, const T_InfinityEvent*) { row.Visible("ImgSel", on); };
    };
    m_events.OnHighlight(this, mark(true), mark(false));
    m_rewards.Bind(this, "#CanvasRight.CanvasList.ListItem", &InfinityRealmMapManualFrame::_fillReward);
}

void InfinityRealmMapManualFrame::_initData() {
    auto* tabs = Get<D_Canvas>("#CanvasTabs");
    // Puts the first tab into its selected state; the call below loads layer 1 to match it.
    _doActionAsTabUI(tabs, TabAt(tabs, 0), true, {});
    _refresh(1);
}

void InfinityRealmMapManualFrame::_refresh(int layer) {
    const int power = int(GetMainPlayer()->GetBattlePower());
    const T_InfinityRealmInfo* info = StaticDB::GetInfinityRealmInfo(power, layer);
    // Text id 0 is used when the table has no entry for this power and layer.
    TextId("#CanvasRight.LabelDes", info ? info->Description : 0);
    std::vector<const T_InfinityEvent*> events;
    StaticDB::PrepareLayerEvents(power, layer, events);
    // Drops the highlight of the former layer's list before new rows are bound.
    m_events.HighlightItemCell(-1);
    m_events.BindAndSelect(events, 0);
}

void InfinityRealmMapManualFrame::_fillEvent(D_Canvas& row, const T_InfinityEvent* event) {
    row.Visible("ImgSel", false);
    row.Image("Img", "ui/res/InfinityRealm/%s.png", event->TapPicture);
    row.TextId("Label", event->Name);
}

// Lists each reward once. The event's own rewards come before those that only may drop.
static std::vector<TypeResInfoBig> rewardsOf(const T_InfinityEvent& event) {
    // The key makes a reward unique and sorts it. Items use {true, id} and other kinds {false,
    // kind}, and false sorts before true, so item 7 follows all points and resources.
    std::map<std::pair<bool, u16>, TypeResInfoBig> all;  // items come last
    const auto keyOf = [](const TypeResInfoBig& one) {
        return std::pair(one.kind == GoodsKind::Item, one.kind == GoodsKind::Item ? one.id : one.kind);
    };
    for (const auto& [kind, points] :
         {std::pair(RealmReward_Points, event.PersonalPoints), {RealmReward_TeamPoints, event.TeamPoints}})
        if (points > 0) all[{false, kind}] = {kind, 0, points};
    // Assignment replaces an entry with the same key; amounts are not added up.
    for (const TypeResInfoBig& reward : event.Reward1) all[keyOf(reward)] = reward;
    std::vector<TypeResInfoBig> more;
    // The order of these four calls matters: when two sources name the same reward, the one
    // appended first is kept below.
    if (event.Reward2 > 0) StaticDB::PushEventReward2(event.Reward2, more);
    if (event.Reward4 > 0) StaticDB::PushEventReward2(event.Reward4, more);
    if (event.GoodsID > 0) StaticDB::PrepareEventShopInfo(event.GoodsID, more);
    if (event.Reward3 > 0) StaticDB::PushEventReward2(event.Reward3, more);
    // emplace leaves an existing entry alone. If Reward1 gives 5 of an item and another source
    // lists 1 of it, the 5 stay.
    for (const TypeResInfoBig& reward : more) all.emplace(keyOf(reward), reward);
    std::vector<TypeResInfoBig> rewards;
    for (const auto& [key, reward] : all) rewards.push_back(reward);
    return rewards;
}

void InfinityRealmMapManualFrame::_refreshItem(const T_InfinityEvent& event) {
    std::vector<TypeResInfoBig> rewards = rewardsOf(event);
    Visible({{"#CanvasRight.CanvasList", !rewards.empty()},
             {"#CanvasRight.ListBuff", event.LittleType == RealmEvent_Statue}});
    CentreRow(Get<D_Canvas>("#CanvasRight.ListBuff"), 10);
    m_rewards.HighlightItemCell(-1);
    m_rewards.BindItemDatas(rewards);
}

void InfinityRealmMapManualFrame::_fillReward(D_Canvas& cell, const TypeResInfoBig& reward) {
    cell.Get<D_ItemNewCanvas>("Item")->SetTypeResInfoBig(reward, false);
}
