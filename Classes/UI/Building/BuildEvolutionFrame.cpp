/*
 * Lists the kinds a building can become, with a second page for the details of one kind. _initData
 * collects the levels by kind in m_options and makes a row for each kind it has data for; the
 * row's tag is the key that leads back to the map. A click on a row orders the change through a
 * question or the payment dialog, while a click on its info image fills the details page. Prices
 * are coloured apart from the rows, so they can be renewed alone.
 */
#include "Classes/UI/Building/BuildEvolutionFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/UI/Building/ArabicValue.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/NodePicture.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_ListBox.h"

static const std::string Details = "CanvasInfo.CanvsTop.";
static const char* Options = "CanvasMain.ItemsListBox";

void BuildEvolutionFrame::Show(Building* building) {
    // Set before the window is shown, because ShowFrame gives up without a building and _initData
    // reads it.
    m_building = building;
    Show(true);
    _showPage(false);
}

void BuildEvolutionFrame::ShowFrame() {
    if (!m_building) return;  // a question that closes shows this window again, even if the building is gone
    FormBase::ShowFrame();
    // The player's money may have changed while a question covered the window.
    _showPrices();
}

void BuildEvolutionFrame::_initUI() {
    Click("BackImg", [this] { _showPage(false); });
}

void BuildEvolutionFrame::_setText() {
    SetTitle(GetTextInfo(1302));
    TextId("CanvasMain.CanvasTip.LabelTip", 1301);
}

// The two pages exclude each other, and the way back belongs to the details alone.
void BuildEvolutionFrame::_showPage(bool details) {
    Visible({{"CanvasInfo", details}, {"CanvasMain", !details}, {"BackImg", details}});
}

// ---- the kinds that the building can become

void BuildEvolutionFrame::_initData() {
    constexpr int RowsInSight = 3;
    m_options.clear();
    auto& list = *Get<D_ListBox>(Options);
    list.RemoveAll();
    const T_BuildLvlInfo* now = StaticDB::GetBuildLvlInfo(m_building->baseId, m_building->level);
    // Without data for the present level the list stays empty, without even the filler rows.
    if (!m_building->info || !now) return;
    // The map orders the rows by kind and keeps one level for each.
    for (const auto& [id, level] : now->Building_Evolution) m_options[id] = level;
    // A basic defence isn't listed itself; it sees only what it can become.
    if (m_building->info->SubType != Defence_Basic) m_options[m_building->baseId] = m_building->level;
    for (const auto& [id, level] : m_options) _appendItem(u16(id), level);
    while (list.Count() < RowsInSight) list.Append()->Visible("CanvasItem", false);
    _showPrices();
}

void BuildEvolutionFrame::_appendItem(u16 baseId, int level) {
    const T_BuildInfo* info = StaticDB::GetBuildInfo(baseId);
    const bool isOther = baseId != m_building->baseId;
    // Checked before Append, so that a kind without data leaves no blank row.
    if (!info || !StaticDB::GetBuildLvlInfo(baseId, u8(level))) return;
    auto& item = *Get<D_ListBox>(Options)->Append()->Get<D_Canvas>("CanvasItem");
    item.setVisible(true);
    // _showPrices finds the row's level by this tag.
    item.setTag(baseId);
    item.TextId("NameLabel", info->NameId);
    item.Text("LvlLabel", "Lv %d", level);
    engine::Node* picture = ActionPlayer::GetNodeWithShadow(baseId, level);
    ShowNode(item.GetControl("BuildingImg"), picture, 0.5f);
    if (picture) picture->setPositionY(0);
    item.Click("ImgInfo", [this, baseId] { _infoClickEvt(baseId); });
    item.OnClick([this, baseId](D_Control*) { _okClickEvt(baseId); });
    // The building's own kind is there to compare: it has no price and can't be chosen.
    item.SetTouchEnable(isOther);
    item.Visible({{"ImgInfo", true}, {"ImageUp", isOther}, {"ProduceCanvs", isOther}});
    item.Grey("ImageBkg", !isOther);
}

void BuildEvolutionFrame::_showPrices() {
    for (D_Canvas* row : Get<D_ListBox>(Options)->GetItems()) {
        auto& item = *row->Get<D_Canvas>("CanvasItem");
        const auto option = m_options.find(item.getTag());
        // Filler rows have a hidden CanvasItem; they and unknown tags get no price.
        const auto* level = item.isVisible() && option != m_options.end()
                                ? StaticDB::GetBuildLvlInfo(u16(option->first), u8(option->second))
                                : nullptr;
        if (level) item.Price("ProduceCanvs.NumLabel", level->Upgrade_Gold, GetMainPlayer()->GetMoney());
    }
}

// ---- the chosen kind

void BuildEvolutionFrame::_infoClickEvt(u16 baseId) {
    constexpr int Hp = 1001, Attack = 1007, Range = 20020;
    const int level = m_options[baseId];
    const T_BuildInfo* info = StaticDB::GetBuildInfo(baseId);
    const T_BuildLvlInfo* row = StaticDB::GetBuildLvlInfo(baseId, u8(level));
    _showPage(true);
    // Emptied before the data is checked, or the properties of the kind seen before would stay.
    Get<D_ListBox>(Details + "InfoCanvs.InfoListBox")->RemoveAll();
    if (!info || !row) return;
    ShowNode(GetControl(Details + "BuildingImg"), ActionPlayer::GetNodeWithShadow(baseId, level), 0.5f);
    TextId(Details + "LabelName", info->NameId);
    Text(Details + "LabelLvl", "Lv%d", level);
    // Health and attack are left out below 1; the range has a row in any case.
    if (row->Defense_Hp >= 1) _appendProperty(Hp, row->Defense_Hp);
    if (row->Defense_Attack >= 1) _appendProperty(Attack, row->Defense_Attack);
    _appendProperty(Range, row->Defense_Range);
    TextId(Details + "InfoCanvs.ContentLabel", info->TextId);
}

void BuildEvolutionFrame::_appendProperty(int text, int value) {
    D_Canvas& row = *Get<D_ListBox>(Details + "InfoCanvs.InfoListBox")->Append();
    row.TextId("ItemTypeLabel", text);
    row.Text("ItemValueLabel", "%d", value);
    PlaceArabicValue(row, "ItemTypeLabel", 230, "ItemValueLabel", -12);
}

void BuildEvolutionFrame::_okClickEvt(u16 baseId) {
    const T_BuildLvlInfo* level = StaticDB::GetBuildLvlInfo(baseId, u8(m_options[baseId]));
    if (!level) return;
    const int price = level->Upgrade_Gold;
    // Building, new kind and price, in the same order for the question and for the payment.
    const std::vector<int> order{m_building->id, baseId, price};
    if (GetMainPlayer()->GetMoney() > price) return AlertFrame::m_pThis->Show(Alert_EvolveBuilding, order, this);
    Close(true);
    // The payment dialog opens only if AlertSupplyWithItemToType returns false, so the two don't
    // both appear.
    if (!Player_Res::AlertSupplyWithItemToType({{Pay_Money, price}}, PayAlert_EvolveBuilding, order, this))
        PayAlertFrame::m_pThis->DoPay(Pay_Money, price, PayAlert_EvolveBuilding, order, this);
}
