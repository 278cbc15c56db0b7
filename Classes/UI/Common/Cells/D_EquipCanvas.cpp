/*
 * Shows a piece of equipment, or the placeholder of an empty slot; the other setters for a piece
 * or a slot end in SetEquipData. That method first settles which parts are visible, so that marks
 * of the former piece don't linger, and then draws the ground, icon and numbers.
 */
#include "Classes/UI/Common/Cells/D_EquipCanvas.h"

#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "Classes/Logic/Bag/EquipmentDataInfo.h"
#include "Classes/Logic/Hero/Hero.h"
#include "uitoolkit/D_CustomCache.h"

static CRegist<D_EquipCanvas> s_regist("EquipCanvas.xml",
                                       {"ImgEquipOrange", "ImgSel", "CanvasStar", "Refine", "LabelLv", "ImgHook"});

void D_EquipCanvas::SetEquipData(int slot, const EquipmentDataInfo* piece) {
    Visible({{"ImgSel", false}, {"ImgHook", false}, {"ImgEquipOrange", false}});
    Visible({{"EquipDefault", !piece},
             {"EquipIcon", piece},
             {"CanvasStar", piece && piece->stars},
             {"LabelLv", piece && piece->level}});
    Get("EquipIcon")->SetTouchEnable(false);  // a tap is meant for the piece
    SetEquipRefine(piece ? piece->GetEquipRefine() : nullptr);
    if (!piece) {
        Image("EquipBg", "ui/res/common/a.png");
        // Slot 3 shows d3.png. Slot 0 stands for no particular slot, so the placeholder made
        // visible above is hidden again.
        if (slot) Image("EquipDefault", "ui/res/common/d%d.png", slot);
        return Visible("EquipDefault", slot);
    }
    _draw(*piece->info);
    Text("CanvasStar.LabelStar", "%d", piece->stars);
    Text("LabelLv", "Lv%d", piece->level);
}

void D_EquipCanvas::SetHeroEquipData(int slot, Hero* hero) { SetEquipData(slot, hero->GetEquipmentData(slot)); }

void D_EquipCanvas::SetEquipBaseInfo(int id) {
    const T_EquipBaseInfo* info = StaticDB::GetEquipBaseInfo(id);
    if (!info) return;
    // A local piece is enough, because the cell only reads it while drawing and keeps no pointer
    // to it.
    EquipmentDataInfo piece;
    piece.info = info;
    SetEquipData(piece);
}

void D_EquipCanvas::SetEquipRefine(const T_EquipRefine* refine) {
    Visible("Refine", refine);
    if (!refine) return;
    Text("Refine.Num", "%d", refine->Lv);
    // Ordinary refinements share g_1.png, while special ones have a picture named after their ID.
    Image("Refine.Img", "ui/res/EquipBase/g_%d.png", refine->IsSpecial() ? refine->ID : 1);
}

void D_EquipCanvas::_draw(const T_EquipBaseInfo& info) {
    constexpr const char* Frames[] = {"white", "green", "blue", "purple", "orange"};
    // Qualities count from 1, so 1 is white and 5 is orange. A quality of 0 wraps to a huge size_t
    // and, like 6, gets box_empty.png.
    const size_t quality = size_t(info.EquipQuality - 1);
    Image("EquipBg", "ui/res/common/box_%s.png", quality < std::size(Frames) ? Frames[quality] : "empty");
    Image("EquipIcon", "icon/equip/%s.png", info.EquipIcon.data());
    Visible("ImgEquipOrange", info.EquipLevle);
    if (info.EquipLevle) Image("ImgEquipOrange", "ui/res/EquipBase/equip_orange_0%d.png", info.EquipLevle);
}
