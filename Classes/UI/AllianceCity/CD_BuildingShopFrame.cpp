/*
 * Lists the buildings that the alliance can put up in its Domain, on two tabs, and starts their
 * construction. changeTab stores the tab and has updateList build the cards from ShopConfig.
 * Whether a kind can be built follows from three numbers, those built, allowed now and allowed at
 * most, and from a missing requirement; the number on the main window, the cards and the click all
 * use them. Refresh updates that number even while the shop is closed.
 */
#include "Classes/UI/AllianceCity/CD_BuildingShopFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/City/Player_BuildingRules.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Payment/PayInfo.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/AllianceCity/CD_MainFrame.h"
#include "Classes/UI/AllianceCity/CardFlip.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/TallTab.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Shop/ShopConfig.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/Lacking.h"

constexpr u16 Hall = 221;
constexpr int NeedsLevel = 1675, Needs = 1609, AtLimit = 1652;
constexpr const char* List = "CanvasMain.SubListBox";

static ConsortiaPlayer* city() { return GetConsortiaPlayer(); }

static std::string nameOf(u16 building) {
    const T_BuildInfo* info = StaticDB::GetBuildInfo(building);
    return info ? GetTextInfo(info->NameId) : "";
}

namespace {
struct Numbers {  // of a kind of building
    int built, allowed, limit;
};
}  // namespace

static Numbers count(u16 building) {
    return {city()->GetBuildingNumByID(building), city()->GetBuildingMaxNumByID(building),
            city()->GetBuildingLimitNumByID(building)};
}

// Null means that nothing is missing or that the table has no first level for the kind.
static const BuildingLevel* missingFor(u16 building) {
    const T_BuildLvlInfo* first = StaticDB::GetBuildLvlInfo(building, 1);
    return first ? city()->CheckBuildingDepend(first) : nullptr;
}

static bool isBuildable(u16 building) {
    const Numbers numbers = count(building);
    return numbers.built < numbers.allowed && !missingFor(building);
}

// In the order of the table
static std::vector<u16> buildingsOf(const T_ShopData& type) {
    std::vector<u16> buildings;
    for (i32 id : type.IdList) buildings.push_back(u16(id + MSG_RESP_DOMAIN_BUILDINFO_TEMP::FirstKind));
    return buildings;
}

void CD_BuildingShopFrame::RefreshBuildNum() {
    // Counts kinds, not buildings: a kind with room for three more adds 1.
    int kinds = 0;
    for (int tab : {Tab_Attack, Tab_City})
        if (const auto type = ShopConfig::Get().types.find(tab); type != ShopConfig::Get().types.end())
            kinds += int(std::ranges::count_if(buildingsOf(type->second), isBuildable));
    CD_MainFrame::m_pThis->SetShopNum(kinds);
}

void CD_BuildingShopFrame::Refresh() {
    RefreshBuildNum();
    if (IsShow()) changeTab(m_tab);
}

void CD_BuildingShopFrame::_initUI() {
    // The tags turn tab 1 into Tab_Attack and tab 2 into the value after it. Clicks cast them back
    // to E_Tab, so the enum must keep this order.
    ForEach("CanvasTab.CanvasTab_%d", 1, 2, [](D_Canvas& tab, int n) { tab.setTag(Tab_Attack + n - 1); });
    WriteTexts(*this, {{"CanvasTab.CanvasTab_1.Label", 1207}, {"CanvasTab.CanvasTab_2.Label", 1606}});
    _bindTabClick(
        "CanvasTab", [this](D_Control* tab) { changeTab(E_Tab(tab->getTag())); }, true);
}

void CD_BuildingShopFrame::_initData() { changeTab(m_tab); }

void CD_BuildingShopFrame::changeTab(E_Tab tab) {
    static constexpr TallTab Look{80, 70};
    m_tab = tab;
    ForEach("CanvasTab.CanvasTab_%d", 1, 2, [=](D_Canvas& each, int) { Look(each, each.getTag() == tab); });
    updateList();
    Text("CanvasMain.ButtomCanvas.CMoneyCanvas.Label", "%d", i64{city()->GetConsortiaMySelf()->wealth});
}

// Sorts the buildings: first those that can be built, then those that need a higher hall, last those of which there are
// enough.
void CD_BuildingShopFrame::updateList() {
    const auto type = ShopConfig::Get().types.find(m_tab);
    if (type == ShopConfig::Get().types.end()) return;
    std::vector<Goods> goods;
    const std::vector<u16> buildings = buildingsOf(type->second);
    // IdList and PayList run in parallel, so they are paired before the sort; PayList needs an
    // entry for each id. The pointer goes into ShopConfig's own table.
    for (size_t i = 0; i < buildings.size(); ++i) goods.push_back({buildings[i], &type->second.PayList[i]});
    // false sorts before true, and the id settles ties. With 1 built, 2 allowed and a limit of 5
    // the key starts (false, false); with 2 built it starts (false, true); with 5 built (true,
    // false). A missing requirement plays no part here, so the first row isn't sure to be
    // buildable.
    std::ranges::sort(goods, {}, [](const Goods& one) {
        const Numbers numbers = count(one.building);
        const bool isFull = numbers.built >= numbers.limit;
        return std::tuple(isFull, !isFull && numbers.built >= numbers.allowed, one.building);
    });
    auto* list = Get<D_ListBox>(List);
    const int rows = int(goods.size());
    list->Build(rows);
    for (int i = 0; i < rows; ++i) updateListItem(*list->Data(i)->Get<D_Canvas>("ItemCanvas"), goods[i]);
    const auto first = std::ranges::find_if(goods, [](const Goods& one) { return isBuildable(one.building); });
    const int row = first == goods.end() ? 0 : int(first - goods.begin());
    // Near the end the view stops at the third row from the last: of 10 rows, row 7 is used as it
    // is, and 8 and 9 give 7. The max keeps a list of fewer than three rows at 0.
    if (row) list->AdjustViewAtIndex(row < rows - 2 ? row : std::max(rows - 3, 0));
}

// No value means that the kind can be built. An empty text is still a refusal, one without a level
// to name, and greys the card all the same.
std::optional<std::string> CD_BuildingShopFrame::_refusal(u16 building) const {
    const Numbers numbers = count(building);
    const auto needs = [](u16 what, int level) {
        return level ? FormatText(GetTextInfo(NeedsLevel), {nameOf(what), level}) : "";
    };
    if (numbers.allowed < 1) return needs(Hall, city()->GetLimitLvl(building));
    if (numbers.built < numbers.allowed) {
        const BuildingLevel* missing = missingFor(building);
        return missing ? std::optional(needs(u16(missing->id), missing->level)) : std::nullopt;
    }
    // Here the present allowance is used up but the limit isn't reached, so the text names the
    // hall level that brings the next one.
    if (numbers.built < numbers.limit) return needs(Hall, city()->GetBuildingNextLevelByID(building, numbers.built));
    return GetTextInfo(AtLimit);
}

void CD_BuildingShopFrame::updateListItem(D_Canvas& card, const Goods& goods) {
    const u16 id = goods.building;
    const T_BuildInfo* info = StaticDB::GetBuildInfo(id);
    if (!info || !StaticDB::GetBuildLvlInfo(id, 1)) return;
    card.setVisible(true);
    auto &front = *card.Get<D_Canvas>("ItemCreateCanvas"), &back = *card.Get<D_Canvas>("ItemInfoCanvas");
    for (D_Canvas* side : {&front, &back}) {  // the card may have been turning when the shop closed
        side->stopAllActions();
        side->setScale(1);
    }
    front.setVisible(true);
    back.setVisible(false);
    front.setTag(id);
    for (D_Canvas* side : {&front, &back}) side->TextId("NameLabel", info->NameId);
    back.TextId("ContentLabel", info->TextId);
    card.Click("ItemCreateCanvas", [this, id] { _subListClick(id); });
    front.Click("InfoImage", [&] { FlipCard(&front, &back); });
    card.Click("ItemInfoCanvas", [&] { FlipCard(&back, &front); });

    const Numbers numbers = count(id);
    const std::optional<std::string> refusal = _refusal(id);
    const PayInfo price = my<Player_BuildingRules>()->GetPayInfoBuilding(id, 1);
    front.Image("ItemImage", goods.data->Icon);
    front.Visible({{"TipLabel", refusal.has_value()}, {"NumLabel", numbers.allowed > 0}});
    front.Text("TipLabel", refusal.value_or(""));
    front.Text("NumLabel", "%d/%d", numbers.built, numbers.allowed);
    for (const char* part : {"ItemImage", "InfoImage", "Line"}) front.Grey(part, refusal.has_value());
    front.Text("ProduceCanvs.ProduceLabel", "%d", price.amount);
    // The price is marked as lacking just where money is the sole obstacle; a refused card already
    // shows its reason.
    ShowLacking(front, "ProduceCanvs.ProduceLabel", !refusal && price.remain < 0, {.enough = {230, 230, 230}});
}

void CD_BuildingShopFrame::_subListClick(u16 building) {
    if (!Get<D_ListBox>(List)->IsClicked()) return;
    const auto say = [](const std::string& text) { MsgInfoFrame::m_pThis->ShowMsg(text); };
    const auto sayNeeds = [&](u16 what, int level) {
        // The German and Russian texts take the name before the level, the others the level before
        // the name.
        const bool nameFirst = g_Lang == Lang_German || g_Lang == Lang_Russian;
        const std::string text = GetTextInfo(Needs), name = nameOf(what);
        say(nameFirst ? FormatText(text, {name, level}) : FormatText(text, {level, name}));
    };
    const Numbers numbers = count(building);
    const Building* hall = city()->GetBuildingByBaseId(Hall);
    // The hall's level is checked ahead of the numbers, so a hall that is too low is named before
    // another missing building. Without a hall the test is skipped and the numbers decide.
    if (const int level = city()->GetLimitLvl(building); hall && hall->level < level) return sayNeeds(Hall, level);
    if (numbers.built < numbers.allowed) {
        if (const BuildingLevel* missing = missingFor(building)) return sayNeeds(u16(missing->id), missing->level);
        city()->CreateBuilding(building);
        return Close(true);
    }
    if (numbers.built >= numbers.limit) return say(GetTextInfo(AtLimit));
    // A level of 0 gives no message.
    if (const int level = city()->GetBuildingNextLevelByID(building, numbers.allowed))
        say(FormatText(GetTextInfo(NeedsLevel), {nameOf(Hall), level}));
}
