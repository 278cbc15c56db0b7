/*
 * Lets the player spend a spare piece or a bundle on the next star of the worked piece. Takes and
 * GetItems decide what is on offer, Refresh shows the chance that the first chosen material adds
 * to the progress so far, and _raise sends the request. Refuses, Refresh and _raise all lean on
 * nextStar, whose null means that there is no star left to gain.
 */
#include "Classes/UI/Smithy/ForgeStarPage.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/UI/Payment/PayType.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/Lacking.h"

static const ForgePage::For s_page(Forge_Stars, ForgeStarPage::m_pThis);

// The row depends on the quality of the piece and on the star to reach: a piece with 2 stars gets
// the row for 3.
static const T_EquipBaseStar* nextStar(const EquipmentDataInfo& piece) {
    if (piece.stars >= piece.info->StarValue) return nullptr;
    return StaticDB::GetEquipBaseStar(u8(piece.info->EquipQuality), u8(piece.stars + 1));
}

// A bundle counts as a piece of the quality that it holds.
static int qualityOf(const ForgeMaterial& material) {
    // Item qualities lie one below those of pieces, so a bundle of Quality 3 counts as 4.
    if (material.isItem) return StaticDB::GetItemDBInfo(u16(material.id))->Quality + 1;
    const EquipmentDataInfo* piece = my<Player_Equipment>()->GetEquipmentData(material.id);
    // A piece that is no longer there counts as 0.
    return piece ? piece->info->EquipQuality : 0;
}

ForgeStarPage::ForgeStarPage()
    : ForgePage(
          "UpstarSub",
          {Effect_EquipStar,
           {{"CanvasInfo.Progess", 418}, {"CanvasC", 430}, {"CanvasC.SelEquip", 436}, {"CanvasC.Material1", 506}}}) {}

void ForgeStarPage::Init() { Click("CanvasOpt.BtnUp", &ForgeStarPage::_raise); }

// ---- materials

bool ForgeStarPage::Takes(const EquipmentDataInfo& piece) const {
    return _isSpare(piece) && piece.info->EquipQuality <= GetPiece().info->EquipQuality;
}

std::vector<ForgeMaterial> ForgeStarPage::GetItems(EquipMaterialTabType) const {
    constexpr int Bundle = 124;
    std::vector<ForgeMaterial> items = ItemsOf(Bundle);
    std::erase_if(items, [](const ForgeMaterial& item) {
        const T_GiftInfo* gift = CItemMgr::GetGiftOf(u16(item.id));
        // Only bundles with a GiftNum of 1 stay, and only up to the quality of the worked piece,
        // the same limit that Takes sets for pieces.
        return !gift || gift->GiftNum != 1 || qualityOf(item) > GetPiece().info->EquipQuality;
    });
    return items;
}

int ForgeStarPage::Refuses(const ForgeMaterial&) const {
    constexpr int AllStars = 160374;
    return nextStar(GetPiece()) ? 0 : AllStars;
}

// ---- the page

void ForgeStarPage::Refresh() {
    constexpr int Hint = 160373, AllStars = 160374, NeedsLevel = 160453;
    const EquipmentDataInfo& piece = GetPiece();
    const T_EquipBaseStar* star = nextStar(piece);
    // Made even when all stars are reached, but shown only if there is both a star to gain and a
    // choice.
    EquipmentDataInfo next = piece;
    ++next.stars;
    _showPiece(star && !GetChosen().empty() ? &next : nullptr, piece.stars >= piece.info->StarValue);
    _showMaterials("CanvasC", GetChosen(), 1);
    _showPrice(star ? &star->MagicConsume : nullptr);
    if (star && IsArial())
        ShowLacking(*this, "LabelPrice", !IsPlayerTypeResEnough(&star->MagicConsume), {.enough = {152, 88, 32}});

    // The row gives the chance by the quality of the material. Progress 30 with 25 added fills the
    // bar to 55; progress 90 with 25 stops at 100, though the label still says +25%.
    const int added = star && !GetChosen().empty() ? ValueOf(star->QualityChance, qualityOf(GetChosen().front())) : 0;
    const int chance = std::min(piece.starProgress + added, 100);
    const bool isTooLow = star && star->level > piece.level;
    Text("CanvasInfo.LabelPro", "%d%%", piece.starProgress);
    Text("CanvasInfo.LabelProAdd", "+%d%%", added);
    Visible({{"CanvasInfo.LabelPro", star && !isTooLow},
             {"CanvasInfo.LabelProAdd", star && !isTooLow && !GetChosen().empty()},
             {"CanvasOpt", !isTooLow},
             {"CanvasLvTip", isTooLow}});
    // Both bars go back to 0 first, so that they fill anew at each refresh. With no star left or
    // too low a level they stay empty.
    for (const auto& [name, value] :
         {std::pair("CanvasInfo.ProgessAdd", chance), {"CanvasInfo.Progess", piece.starProgress}}) {
        auto* bar = Get<D_ProgressEx>(name);
        bar->SetContentValue(0);
        bar->RunContentToValue(star && !isTooLow ? value : 0);
    }
    TextId("CanvasC.LabelTip", star ? Hint : AllStars);
    if (isTooLow) TextId("CanvasLvTip.LabelTip", NeedsLevel, star->level);
    Enable("CanvasOpt.BtnUp", !GetChosen().empty());
}

void ForgeStarPage::_raise() {
    constexpr int NothingChosen = 160370;
    if (IsEffectPlaying() || Refuse(GetChosen().empty(), NothingChosen)) return;
    const EquipmentMaterial material = OrderOf(GetChosen()).front();
    const int piece = GetPiece().id;
    // materialOf and the handler for PayAlert_RaiseEquipStar read this by index: kind, count, id,
    // then the piece.
    const std::vector<int> order{material.kind, material.count, material.id, piece};
    const T_EquipBaseStar* star = nextStar(GetPiece());
    // With no star left, neither a payment is asked for nor a request sent.
    if (star && _canPay(star->MagicConsume, PayAlert_RaiseEquipStar, order, Phrase::TooLittleMoney))
        RequestEquipmentStarUp(material, piece, false);
}
