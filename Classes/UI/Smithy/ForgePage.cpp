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

void ForgePage::_initData() { Refresh(false); }

void ForgePage::Celebrate() {
    for (const auto& [control, effect] : m_success.glows) {
        _stopUIEffect(control);
        _playUIEffect(effect, control);
    }
}

// ---- materials

bool ForgePage::_isSpare(const EquipmentDataInfo& piece) {
    return piece.id != GetPiece().id && !piece.refine && !piece.GetCastLvl();
}

std::vector<EquipmentMaterial> ForgePage::OrderOf(const std::vector<ForgeMaterial>& materials) {
    std::vector<EquipmentMaterial> order;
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

void FillForgeMaterial(D_Paths*, D_Canvas& cell, const ForgeMaterial& material) {
    cell.Visible({{"EquipNode", !material.isItem}, {"ItemNode", material.isItem}});
    const EquipmentDataInfo* piece = material.isItem ? nullptr : my<Player_Equipment>()->GetEquipmentData(material.id);
    if (piece) cell.Get<D_EquipCanvas>("EquipNode")->SetEquipData(*piece);
    if (material.isItem) cell.Get<D_ItemNewCanvas>("ItemNode")->SetItem(u16(material.id), {.count = material.count});
}

void ForgePage::_showMaterials(int places) {
    ForEach("Material%d", 1, places, [this](D_Canvas& place, int n) {
        const ForgeMaterial* material = size_t(n) <= GetChosen().size() ? &GetChosen()[n - 1] : nullptr;
        place.Visible({{"EquipNode", false}, {"ItemNode", false}, {"ImgDel", material}, {"ImgAdd", !material}});
        if (!material) return place.OnClick({}, Audio_None);
        FillForgeMaterial(this, place, *material);
        place.Click("ImgDel", [id = material->id] { EquipForgeFrame::m_pThis->Remove(id); });
        place.OnClick([id = material->id, isItem = material->isItem](D_Control*) {
            if (isItem) return ItemInfoPopFrame::m_pThis->Show(u16(id));
            if (const EquipmentDataInfo* piece = my<Player_Equipment>()->GetEquipmentData(id))
                EquipInfoFrame::m_pThis->Show(*piece, nullptr, EquipInfoFrame::Button_None);
        });
    });
}

// ---- the piece, and the price of the work

void ForgePage::_showPiece(const EquipmentDataInfo* next) {
    const EquipmentDataInfo& piece = GetPiece();
    Get<D_EquipCanvas>("SelEquip")->SetEquipData(piece);
    TextId("LabelSelName", piece.info->EquipName);
    Get<D_HeroPropertyListBox>("Attributes")->SetDatas(EquipmentView::Attributes(piece, next), {.stripeParity = 1});
}

void ForgePage::_showPrice(const TypeResInfoBig* price) {
    Visible({{"ResImg", price}, {"LabelPrice", price}});
    if (!price) return;
    Get<D_ResImage>("ResImg")->SetResID(RewardTypeChangeResType(price->kind));
    Price("LabelPrice", price->amount, GetResNumByRewardType(*price));
}

bool ForgePage::_canPay(const TypeResInfoBig& price, E_PayAlertType type, const std::vector<int>& order,
                        int tooLittle) {
    if (IsPlayerTypeResEnough(&price)) return true;
    const Player_Res::ResItem missing{RewardTypeChangeResType(price.kind), price.amount};
    if (!Player_Res::AlertSupplyWithItemToType({missing}, type, order)) ShowMsg(tooLittle);
    return false;
}
