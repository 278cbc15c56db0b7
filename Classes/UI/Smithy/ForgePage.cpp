/*
 * Holds what the forge's pages share: finding controls within a page's panel, turning materials
 * into cells and requests, and showing the piece and the price. The chosen materials belong to
 * EquipForgeFrame; a page keeps only the ids of those lying in its places, and brings them into
 * line on each call of _showMaterials. A page has to make its panel current before it refreshes,
 * because its paths are resolved through m_panel.
 */
#include "Classes/UI/Smithy/ForgePage.h"

#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/Cells/D_EquipCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Smithy/EquipInfoFrame.h"
#include "Classes/UI/Smithy/EquipmentView.h"
#include "uitoolkit/D_ResImage.h"

// The map is local to the function so that it exists at the first call. Pages register from static
// objects in several source files, whose order of initialization isn't fixed.
std::map<EquipForgeTabType, ForgePage* (*)()>& ForgePage::All() {
    static std::map<EquipForgeTabType, ForgePage* (*)()> pages;
    return pages;
}

D_Control* ForgePage::GetControl(std::string_view path) {
    EquipForgeFrame* forge = EquipForgeFrame::m_pThis;
    // For the panel "CastSub", "Reset" becomes "#SubNode.CastSub.Reset", while a path with "#"
    // goes to the window unchanged.
    if (path.starts_with('#')) return forge->GetControl(path);
    return forge->GetControl(FormatText("#SubNode.%s.%s", {m_panel, path}));
}

// Shows this panel alone.
void ForgePage::_usePanel(const char* panel) {
    // From here on all paths without "#" lead into the new panel, so controls of the old one can't
    // be reached by them.
    m_panel = panel;
    auto* panels = EquipForgeFrame::m_pThis->Get<D_Canvas>("#SubNode");
    for (const auto& each : panels->GetControls()) each->setVisible(each->GetName() == panel);
}

void ForgePage::Open() {
    // Comes before Refresh, which would otherwise fill the controls of a panel used earlier.
    _usePanel(m_panel);
    Refresh();
}

// The numbers that have grown light up, too.
void ForgePage::Celebrate() {
    constexpr int Number = 434;
    for (const auto& [control, effect] : m_success.glows) {
        // Stopped first, so that a second success in quick succession starts the effect anew.
        Get(control)->StopUIEffect();
        Get(control)->PlayUIEffect(effect);
    }
    for (const char* name : {"LabelNum1", "LabelNum2", "LabelAdd1", "LabelAdd2"})
        if (D_Control* number = GetControl(std::string("CanvasInfo.CanvasUp.") + name)) number->PlayUIEffect(Number);
}

// ---- materials

bool ForgePage::_isSpare(const EquipmentDataInfo& piece) {
    // The piece being worked on can't be its own material, and one that was refined or cast would
    // take that work with it.
    return piece.id != GetPiece().id && !piece.refine && !piece.GetCastLvl();
}

std::vector<EquipmentMaterial> ForgePage::OrderOf(const std::vector<ForgeMaterial>& materials) {
    std::vector<EquipmentMaterial> order;
    // Ids of items and pieces share one field, so the kind has to go along to tell them apart.
    for (const ForgeMaterial& material : materials)
        order.push_back({material.id, u16(material.isItem ? EquipmentMaterial_Item : EquipmentMaterial_Piece),
                         u16(material.count)});
    return order;
}

std::vector<ForgeMaterial> ForgePage::ItemsOf(int itemType) {
    std::vector<ItemInfo> held;
    CItemMgr::m_pThis->GetItemByItemType(enumITEM_TYPE(itemType), held);
    std::vector<ForgeMaterial> items;
    for (const ItemInfo& item : held)
        if (item.count) items.push_back({item.id, true, item.count});
    return items;
}

// A piece that the player no longer has leaves the cell as it was.
static void showMaterial(D_Canvas& place, const ForgeMaterial& material) {
    if (material.isItem)
        place.Get<D_ItemNewCanvas>("ItemNode")->SetItem(u16(material.id), {.count = material.count});
    else if (const EquipmentDataInfo* piece = my<Player_Equipment>()->GetEquipmentData(material.id))
        place.Get<D_EquipCanvas>("EquipNode")->SetEquipData(*piece);
}

void FillForgeMaterial(D_Canvas& cell, const ForgeMaterial& material, const std::function<void()>& remove) {
    cell.Visible({{"EquipNode", !material.isItem}, {"ItemNode", material.isItem}});
    showMaterial(cell, material);
    cell.Click("ImgDel", remove);
}

void DescribeForgeMaterial(const ForgeMaterial& material) {
    if (EquipForgeFrame::m_pThis->IsEffectPlaying()) return;
    if (material.isItem) return ItemInfoPopFrame::m_pThis->Show(u16(material.id));
    if (const EquipmentDataInfo* piece = my<Player_Equipment>()->GetEquipmentData(material.id))
        EquipInfoFrame::m_pThis->Show(*piece, nullptr, EquipInfoFrame::Button_None);
}

// An entry goes as a whole and isn't reduced: with 3 chosen and 2 left, all 3 are dropped. A piece
// also goes once a hero wears it.
void DropLostMaterials(std::vector<ForgeMaterial>& chosen) {
    std::erase_if(chosen, [](const ForgeMaterial& material) {
        if (material.isItem) return CItemMgr::m_pThis->GetItemNumByID(u16(material.id)) < material.count;
        const EquipmentDataInfo* piece = my<Player_Equipment>()->GetEquipmentData(material.id);
        return !piece || piece->hero;
    });
}

static int nameOf(const ForgeMaterial& material) {
    if (material.isItem) return StaticDB::GetItemDBInfo(u16(material.id))->NameId;
    const EquipmentDataInfo* piece = my<Player_Equipment>()->GetEquipmentData(material.id);
    return piece ? piece->info->EquipName : 0;
}

static void fillPlace(D_Canvas& place, const ForgeMaterial* material, const std::function<void()>& remove) {
    // A place may have one of the two canvases or both. The one that doesn't fit the material is
    // hidden, and an empty place hides both.
    for (const auto& [name, isItem] : {std::pair("CanvasEquip", false), {"CanvasItem", true}}) {
        auto* canvas = dynamic_cast<D_Canvas*>(place.GetControl(name));
        if (!canvas) continue;
        canvas->setVisible(material && material->isItem == isItem);
        if (!canvas->isVisible()) continue;
        showMaterial(*canvas, *material);
        canvas->SetTouchEnable(true);
        // The handler holds a copy, since the pointer leads into the caller's list, which may have
        // changed by the time of the click.
        canvas->OnClick([material = *material](D_Control*) { DescribeForgeMaterial(material); });
        canvas->Click("ImgDel", remove);
    }
    if (place.GetControl("LabelAdd"))
        material ? place.TextId("LabelAdd", nameOf(*material)) : place.Text("LabelAdd", "");
}

// What is still chosen stays where it lies, and what is new takes the first empty place.
static void settle(std::vector<int>& places, const std::vector<ForgeMaterial>& materials) {
    std::vector<int> fresh;
    for (const ForgeMaterial& material : materials) fresh.push_back(material.id);
    // Places 7, 9, 0 with materials 9 and 4 become 0, 9, 0, and then 4, 9, 0. A found id is struck
    // from `fresh`, so what remains there is new. An id repeated in the materials can fill as many
    // places.
    for (int& place : places)
        if (const auto found = std::ranges::find(fresh, place); found != fresh.end())
            fresh.erase(found);
        else
            place = 0;
    // New materials beyond the empty places are left out.
    for (int id : fresh)
        if (const auto empty = std::ranges::find(places, 0); empty != places.end()) *empty = id;
}

void ForgePage::_showMaterials(const char* canvas, const std::vector<ForgeMaterial>& materials, int places) {
    // Places that are added start at 0, which is empty; ids in places cut off are forgotten, and
    // settle treats those materials as new.
    m_places.resize(size_t(places));
    settle(m_places, materials);
    Get<D_Canvas>(canvas)->ForEach("Material%d", 1, places, [&](D_Canvas& place, int n) {
        const auto material = std::ranges::find(materials, m_places[n - 1], &ForgeMaterial::id);
        fillPlace(place, material == materials.end() ? nullptr : &*material, [this, n] {
            // The place is emptied before Remove gets the old id, so a redraw from within Remove
            // already finds it free. Clicks during an effect do nothing.
            if (!IsEffectPlaying()) EquipForgeFrame::m_pThis->Remove(std::exchange(m_places[n - 1], 0));
        });
    });
}

// ---- the piece, and the price of the work

void ForgePage::_showPiece(const EquipmentDataInfo* next, bool isHighest) {
    const EquipmentDataInfo& piece = GetPiece();
    Get<D_EquipCanvas>("CanvasC.SelEquip")->SetEquipData(piece);
    TextId("CanvasC.LabelSelName", piece.info->EquipName);
    Visible({{"CanvasInfo.CanvasMax", isHighest}, {"CanvasInfo.CanvasUp", !isHighest}});
    // Both canvases use the same names for their controls, so only the visible one is filled.
    EquipmentView::ShowAttributes(*Get<D_Canvas>(isHighest ? "CanvasInfo.CanvasMax" : "CanvasInfo.CanvasUp"), piece,
                                  next);
}

void ForgePage::_showPrice(const TypeResInfoBig* price) {
    Visible({{"ResImg", price}, {"LabelPrice", price}});
    // Hiding is all that's needed without a price, and the lines below would dereference null.
    if (!price) return;
    Get<D_ResImage>("ResImg")->SetResID(RewardTypeChangeResType(price->kind));
    Get("ResImg")->SetTouchEnable(true);
    Price("LabelPrice", price->amount, GetResNumByRewardType(*price));
}

bool ForgePage::_canPay(const TypeResInfoBig& price, E_PayAlertType type, const std::vector<int>& order,
                        int tooLittle) {
    if (IsPlayerTypeResEnough(&price)) return true;
    // Carries the full price, not the shortfall: for a price of 500 with 300 held, the amount is
    // 500. `order` goes along with the alert unchanged.
    const Player_Res::ResItem missing{RewardTypeChangeResType(price.kind), price.amount};
    // The message is only for the case that no offer was made; otherwise the player would get
    // both.
    if (!Player_Res::AlertSupplyWithItemToType({missing}, type, order)) ShowMsg(tooLittle);
    return false;
}
