/*
 * Offers the refining steps open to the worked piece as materials, previews the chosen one, and
 * sends the request to take it or to undo the present one. EquipForgeFrame keeps the choice;
 * chosen() turns it back into a step by item id whenever the page draws or acts, so no step is
 * stored here. _refine and _reset check everything again before they send.
 */
#include "Classes/UI/Smithy/ForgeRefinePage.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/UI/Common/Alert1Frame.h"
#include "Classes/UI/Common/Cells/D_EquipCanvas.h"
#include "Classes/UI/Payment/PayType.h"
#include "Classes/UI/Smithy/EquipRefineTipFrame.h"
#include "Classes/UI/Smithy/EquipmentView.h"
#include "uitoolkit/D_Label.h"

static const ForgePage::For s_page(Forge_Refine, ForgeRefinePage::m_pThis);

// The next ordinary step and all special ones. After a special step only the other special ones, until it is taken
// back.
static std::vector<const T_EquipRefine*> offeredFor(const EquipmentDataInfo& piece) {
    // Null while the piece is unrefined, which counts as Lv 0 below.
    const T_EquipRefine* now = piece.GetEquipRefine();
    std::vector<const T_EquipRefine*> offered;
    for (const auto& [id, refine] : StaticDB::GetEquipRefines()) {
        // At Lv 3 the ordinary step on offer is Lv 4, and an unrefined piece gets Lv 1. A special
        // step in place turns this off, whatever its Lv.
        const bool isNext = refine.Lv == (now ? now->Lv : 0) + 1 && !(now && now->IsSpecial());
        // The present step is recognised by its address, so GetEquipRefine has to point into the
        // same table that this loop walks.
        if (&refine != now && (refine.IsSpecial() || isNext)) offered.push_back(&refine);
    }
    return offered;
}

// The step that the chosen item brings.
static const T_EquipRefine* chosen() {
    const auto& materials = EquipForgeFrame::m_pThis->GetChosen();
    if (materials.empty()) return nullptr;
    // Only steps still open to the piece are searched, so an item whose step is no longer on offer
    // gives null. A worked piece must exist here.
    for (const T_EquipRefine* refine : offeredFor(*EquipForgeFrame::m_pThis->GetPiece()))
        if (refine->Item.id == materials.front().id) return refine;
    return nullptr;
}

std::vector<ForgeMaterial> ForgeRefinePage::GetItems(EquipMaterialTabType) const {
    std::vector<ForgeMaterial> items;
    // A step is listed even if the player holds none of its item; the held number goes next to the
    // number it takes.
    for (const T_EquipRefine* refine : offeredFor(GetPiece()))
        items.push_back(
            {refine->Item.id, true, CItemMgr::m_pThis->GetItemNumByID(refine->Item.id), refine->Item.count});
    return items;
}

// ---- the page

ForgeRefinePage::ForgeRefinePage()
    : ForgePage("RefineSub",
                {Effect_EquipRefined, {{"CanvasC", 504}, {"CanvasC.SelEquip", 506}, {"CanvasC.NewEquip", 503}}, 0.8f}) {
}

void ForgeRefinePage::Init() {
    HideLeftovers({"CanvasLvTip"});
    Click("CanvasOpt.BtnUp", &ForgeRefinePage::_refine);
    Click("Reset", &ForgeRefinePage::_reset);
    Click("#Refine", [] {
        if (IsEffectPlaying()) return;
        Hero* hero = EquipForgeFrame::m_pThis->GetHero();
        // A missing hero or a missing bonus is shown as level 0.
        const T_EquipRefineSame* same = hero ? hero->GetEquipRefineSame() : nullptr;
        EquipRefineTipFrame::m_pThis->Show(same ? same->Lv : u8(0));
    });
}

void ForgeRefinePage::Refresh() {
    constexpr engine::Color Now{255, 255, 255}, Then{118, 235, 47};
    const T_EquipRefine *refine = chosen(), *now = GetPiece().GetEquipRefine();
    // The preview lives in a copy, so the real piece stays as it is. Without a choice the copy
    // equals the piece.
    EquipmentDataInfo next = GetPiece();
    if (refine) next.refine = u8(refine->ID);
    _showPieces(next, refine);
    _showMaterials("CanvasC", GetChosen(), 1);
    _showPrice(refine ? &refine->Resources : nullptr);
    // The text describes the chosen step, or else the one in place; the colour below tells which
    // of the two it is.
    const T_EquipRefine* told = refine ? refine : now;
    const bool isSpecial = told && told->IsSpecial();
    Visible("CanvasInfo.RefineTip", isSpecial);
    if (isSpecial) TextId("CanvasInfo.RefineTip", told->TextID);
    Get<D_Label>("CanvasInfo.RefineTip")->SetColor(refine ? Then : Now);
    Visible({{"CanvasOpt", true}, {"CanvasOpt.BtnUp", refine}});
    Enable("CanvasOpt.BtnUp", refine);
    _showSame(refine);
}

void ForgeRefinePage::_showPieces(const EquipmentDataInfo& next, bool isChosen) {
    const EquipmentDataInfo& piece = GetPiece();
    Get<D_EquipCanvas>("CanvasC.SelEquip.Equip")->SetEquipData(piece);
    Get<D_EquipCanvas>("CanvasC.NewEquip")->SetEquipData(next);
    for (const char* name : {"CanvasC.SelEquip.Label", "CanvasC.LabelSelName"}) TextId(name, piece.info->EquipName);
    Visible({{"CanvasC.NewEquip", isChosen}, {"CanvasC.LabelSelName", isChosen}});
    EquipmentView::ShowAttributes(*Get<D_Canvas>("CanvasInfo.CanvasUp"), piece, isChosen ? &next : nullptr);
}

// Six refined pieces also strengthen the hero who wears them.
void ForgeRefinePage::_showSame(const T_EquipRefine* next) {
    Hero* hero = EquipForgeFrame::m_pThis->GetHero();
    Visible("#Refine", hero);
    if (!hero) return;
    const T_EquipRefineSame* same = hero->GetEquipRefineSame();
    // Starts at the top of the range, so that the slots can only pull it down. One empty or
    // unrefined slot makes it 0.
    int lowest = UINT8_MAX;
    for (int slot = 1; slot <= 6; ++slot) {
        const EquipmentDataInfo* worn = hero->GetEquipmentData(slot);
        // If the worked piece is among those worn, it counts with the chosen step. With five
        // pieces at Lv 3 and this one going from 2 to 3, lowest becomes 3.
        const T_EquipRefine* refine = worn && worn->id == GetPiece().id && next ? next
                                      : worn                                    ? worn->GetEquipRefine()
                                                                                : nullptr;
        lowest = std::min<int>(lowest, refine ? refine->Lv : 0);
    }
    const T_EquipRefineSame* then = StaticDB::GetEquipRefineSame(u8(lowest));
    // A choice with a lower Lv can make gain negative; only a positive one is shown.
    const int level = same ? same->Lv : 0, gain = then ? then->Lv - level : 0;
    Grey("#Refine.Img", !same);
    Text("#Refine.Num", "%d", level);
    Visible("#Refine.NumAdd", gain > 0);
    Text("#Refine.NumAdd", "+%d", gain);
}

void ForgeRefinePage::_refine() {
    constexpr int NothingChosen = 160370;
    const T_EquipRefine* refine = chosen();
    if (IsEffectPlaying() || Refuse(!refine, NothingChosen)) return;
    const T_EquipRefine* now = GetPiece().GetEquipRefine();
    // A special step over a present one needs bag room for the items in now->Return; an ordinary
    // step skips this check.
    if (refine->IsSpecial() && now && CItemMgr::m_pThis->CheckBunchItemsIsFull(now->Return)) return;
    const int piece = GetPiece().id;
    // The order holds the piece and then the step, as the handler for PayAlert_RefineEquip reads
    // them.
    if (_canPay(refine->Resources, PayAlert_RefineEquip, {piece, refine->ID}, Phrase::TooLittle))
        RequestEquipmentRefine(piece, refine->ID, false);
}

void ForgeRefinePage::_reset() {
    constexpr int Ask = 180605, NotRefined = 180606;
    if (IsEffectPlaying() || Refuse(!GetPiece().refine, NotRefined)) return;
    Alert1Frame::m_pThis->Show(
        Phrase::Notice, "", Ask,
        [](bool confirmed) {
            // The answer comes later, when the piece may have changed or gone, so piece, step and
            // bag room are looked up only now.
            const EquipmentDataInfo* piece = confirmed ? EquipForgeFrame::m_pThis->GetPiece() : nullptr;
            const T_EquipRefine* now = piece ? piece->GetEquipRefine() : nullptr;
            if (now && !CItemMgr::m_pThis->CheckBunchItemsIsFull(now->Return)) RequestEquipmentRefineReset(piece->id);
        },
        true);
}
