/*
 * Draws one item, piece of equipment or relic. Each setter first calls _showOnly, which shows its
 * part, hides the others and switches the number off, so a cell can change from one kind to
 * another.
 */
#include "Classes/UI/Common/Cells/D_RewardItemCanvas.h"

#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Common/Cells/ItemParts.h"
#include "uitoolkit/D_CustomCache.h"

static CRegist<D_RewardItemCanvas> s_regist("RewardItemCanvas.xml", {"ItemCanvs", "Equip", "Holy", "LabelNum"});

void D_RewardItemCanvas::_showOnly(std::string_view shown) {
    for (const char* part : {"ItemCanvs", "Equip", "Holy"})
        if (D_Control* control = GetControl(part)) control->setVisible(part == shown);
    HideLeftovers({"HeroCanvs", "ResCanvs", "EggCanvs", "HeroSoulCanvas", "PetCanvas", "Ex", "Holy.C1"});
    // A setter that wants the number must show it after this call; SetEquip leaves it hidden.
    Visible("LabelNum", false);
}

void D_RewardItemCanvas::SetItemNew(u32 item, int count) {
    _showOnly("ItemCanvs");
    DrawItemParts(*Get<D_Canvas>("ItemCanvs"), CItemMgr::GetItemDBInfo(u16(item)));
    // A count below 1 hides the number, which is how SetItem draws an item alone.
    Visible("LabelNum", count >= 1);
    Text("LabelNum", "%d", count);
}

void D_RewardItemCanvas::SetEquip(const T_EquipBaseInfo& piece) {
    _showOnly("Equip");
    Image("Equip.Bkg", "ui/res/EquipBase/a_%d.png", piece.EquipQuality);
    Image("Equip.Icon", "icon/equip/%s.png", piece.EquipIcon.data());
}

void D_RewardItemCanvas::SetHoly(const T_HeroHolyInfo& relic, bool isChip, int count) {
    _showOnly("Holy");
    // Centres the relic: a cell 100 wide and a part 80 wide give 10.
    Get("Holy")->setPositionX(float(_width() - Get("Holy")->_width()) / 2);
    Image("Holy.ImageBg", Tool_GetIconBoxBKG(relic.Quality));
    Image("Holy.ImageIcon", "icon/holy/%d.png", relic.MarkId);
    Visible({{"Holy.C2", isChip}, {"LabelNum", true}});
    Text("LabelNum", "X%d", count);
}
