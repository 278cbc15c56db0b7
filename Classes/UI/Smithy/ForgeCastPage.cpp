#include "Classes/UI/Smithy/ForgeCastPage.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/UI/Common/Alert1Frame.h"
#include "Classes/UI/Common/Cells/D_EquipCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/Payment/PayType.h"
#include "Classes/UI/Smithy/EquipmentView.h"

static const HostPage s_page(Forge_Cast, ForgeCastPage::m_pThis);

static int limitOf(const EquipmentDataInfo& piece) { return StaticDB::GetEquipCastLimit(piece.info->EquipQuality); }

// The next casting of a piece; null: there is none.
static const T_EquipCastLvl* nextOf(const EquipmentDataInfo& piece) {
    const int level = piece.GetCastLvl();
    return level < limitOf(piece) ? StaticDB::GetEquipCastLvl(u8(level + 1)) : nullptr;
}

void ForgeCastPage::_initUI() {
    Click("BtnUp", &ForgeCastPage::_cast);
    Click("Reset", &ForgeCastPage::_reset);
}

// What a casting on an earlier visit gained isn't shown again.
void ForgeCastPage::_initData() {
    m_gained = 0;
    ForgePage::_initData();
}

void ForgeCastPage::Refresh(bool) {
    constexpr int Casts = 181102, CantBeCast = 181214, LimitReached = 933230, Hint = 181103, OnlyBetterOnes = 181215;
    if (!IsShow()) return;
    const EquipmentDataInfo& piece = GetPiece();
    if (std::exchange(m_piece, piece.id) != piece.id) m_gained = 0;
    const int limit = limitOf(piece);
    const T_EquipCastLvl* next = nextOf(piece);
    Get<D_EquipCanvas>("SelEquip")->SetEquipData(piece);
    TextId("LabelSelName", piece.info->EquipName);
    limit ? TextId("Title", Casts, piece.GetCastLvl(), limit) : TextId("Title", CantBeCast);
    TextId("LabelTip", !limit ? OnlyBetterOnes : next ? Hint : LimitReached);
    _showCasts();
    _showPrice(next ? &next->Resources : nullptr);
    const bool hasItems = _showCosts();
    Enable("BtnUp", next && hasItems);
    Enable("Reset", piece.GetCastLvl());
}

void ForgeCastPage::_showCasts() {
    constexpr int NothingYet = 181201;
    ForEach("Item_%d", 1, 5, [this](D_Canvas& row, int n) {
        const EquipmentCast cast = GetPiece().casts[n - 1];
        const T_EquipCastEntry* entry = cast.entry ? StaticDB::GetEquipCastEntry(cast.entry) : nullptr;
        const bool hasGained = entry && cast.entry == m_gained;
        row.Get<D_PropertyCanvas>("P")->SetPropertyIconTip(
            FormatText("ui/res/soldier/%s", {entry ? entry->Icon : "N.png"}), entry ? entry->TextID : NothingYet);
        row.TextId("Name", entry ? entry->TextID : NothingYet);
        row.Text("L_Num", entry ? EquipmentView::CastText(*entry, cast.value) : "");
        row.Visible("Num", hasGained);
        if (hasGained) row.Text("Num", EquipmentView::CastText(*entry, m_gain));
    });
}

bool ForgeCastPage::_showCosts() {
    const T_EquipCastLvl* next = nextOf(GetPiece());
    bool hasAll = true;
    auto* row = Get<D_Canvas>("Costs");
    row->ForEach("Consume%d", 1, 5, [&](D_Canvas& cell, int n) {
        const ItemInfo* item = next && size_t(n) <= next->Item.size() ? &next->Item[n - 1] : nullptr;
        cell.setVisible(item);
        if (!item) return;
        const int held = CItemMgr::m_pThis->GetItemNumByID(item->id);
        static_cast<D_ItemNewCanvas&>(cell).SetItem(item->id, {.count = item->count, .ownedCount = held});
        hasAll = hasAll && held >= item->count;
    });
    CentreRow(row, 0);
    return hasAll;
}

void ForgeCastPage::ShowGain(int entry, int gain) {
    constexpr u16 OnPiece = 503, OnRow = 427;
    if (!IsShow()) return;
    m_gained = entry;
    m_gain = gain;
    Refresh(true);
    _playUIEffect(OnPiece, "SelEquip");
    for (int i = 0; i < 5; ++i)
        if (GetPiece().casts[i].entry == entry) _playUIEffect(OnRow, FormatText("Item_%d", {i + 1}));
}

// ---- work

void ForgeCastPage::_cast() {
    const T_EquipCastLvl* next = nextOf(GetPiece());
    const int piece = GetPiece().id;
    if (next && _canPay(next->Resources, PayAlert_CastEquip, {piece}, Phrase::TooLittle))
        RequestEquipmentCast(piece, false);
}

void ForgeCastPage::_reset() {
    constexpr int Ask = 181105, NotCast = 181106;
    if (Refuse(!GetPiece().GetCastLvl(), NotCast)) return;
    Alert1Frame::m_pThis->Show(
        Phrase::Notice, "", Ask,
        [](bool confirmed) {
            const EquipmentDataInfo* piece = confirmed ? EquipForgeFrame::m_pThis->GetPiece() : nullptr;
            const T_EquipCastLvl* now = piece ? StaticDB::GetEquipCastLvl(u8(piece->GetCastLvl())) : nullptr;
            if (now && !CItemMgr::m_pThis->CheckBunchItemsIsFull(now->Return)) RequestEquipmentCastReset(piece->id);
        },
        true);
}
