/*
 * Shows how far a piece has been cast, what the next casting costs and what the last one gained,
 * and sends the requests to cast and to reset. Refresh redraws everything from the forge's current
 * piece, and the next level's record, or its absence, decides which parts are visible and whether
 * the button works. ShowGain stores a result and refreshes before it plays effects, since the
 * refresh both draws the number and rebuilds the list that the effects need.
 */
#include "Classes/UI/Smithy/ForgeCastPage.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/Common/Alert1Frame.h"
#include "Classes/UI/Common/Cells/D_EquipCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Payment/PayType.h"
#include "Classes/UI/Smithy/EquipmentView.h"

// Its constructor enters the page in ForgePage::All during static initialization, which is how the
// page can be found by its tab.
static const ForgePage::For s_page(Forge_Cast, ForgeCastPage::m_pThis);

// A limit of 0 means that pieces of this quality can't be cast at all.
static int limitOf(const EquipmentDataInfo& piece) { return StaticDB::GetEquipCastLimit(piece.info->EquipQuality); }

// The next casting of a piece; null: there is none.
static const T_EquipCastLvl* nextOf(const EquipmentDataInfo& piece) {
    // With a limit of 3, a piece at level 2 gets the record of level 3, and one at level 3 gets
    // null. With a limit of 0 the result is null, too.
    const int level = piece.GetCastLvl();
    return level < limitOf(piece) ? StaticDB::GetEquipCastLvl(u8(level + 1)) : nullptr;
}

static bool isHeld(const ItemInfo& item) { return CItemMgr::m_pThis->GetItemNumByID(item.id) >= item.count; }

void ForgeCastPage::Init() {
    m_casts.Bind(this, "ItemList", &ForgeCastPage::_fillCast);
    Click("CanvasOpt.BtnUp", &ForgeCastPage::_cast);
    Click("Reset", &ForgeCastPage::_reset);
}

// What a casting on an earlier visit gained isn't shown again.
void ForgeCastPage::Open() {
    m_gained = 0;
    // The gain has to be cleared first, because the base's Open calls Refresh, which would still
    // draw it.
    ForgePage::Open();
}

void ForgeCastPage::Refresh() {
    constexpr int Casts = 181102, CantBeCast = 181214, Hint = 181103, OnlyBetterOnes = 181215;
    const EquipmentDataInfo& piece = GetPiece();
    // A gain belongs to one piece. When another has taken its place, the number must not appear on
    // it.
    if (std::exchange(m_piece, piece.id) != piece.id) m_gained = 0;
    const int limit = limitOf(piece), level = piece.GetCastLvl();
    const T_EquipCastLvl* next = nextOf(piece);
    Get<D_EquipCanvas>("CanvasC.SelEquip.Equip")->SetEquipData(piece);
    TextId("CanvasC.SelEquip.Label", piece.info->EquipName);
    limit ? TextId("T.Title", Casts, level, limit) : TextId("T.Title", CantBeCast);
    // "LabelTip" is for a piece that can be cast but has no further level. At level 0 the hint
    // takes the place of the list.
    Visible(
        {{"LabelTip", limit && !next}, {"NCanvas", !level}, {"ItemList", level}, {"CanvasOpt", true}, {"Items", next}});
    TextId("NCanvas.Tip", limit ? Hint : OnlyBetterOnes);
    _showCasts();
    _showPrice(next ? &next->Resources : nullptr);
    _showCosts();
    // `next` is tested first, as there is no list of costs without it. Only the items count here;
    // a lack of the other resource is dealt with on the click.
    Enable("CanvasOpt.BtnUp", next && std::ranges::all_of(next->Item, isHeld));
    Enable("Reset", limit);
}

static const T_EquipCastEntry* entryOf(const EquipmentCast& cast) {
    return cast.entry ? StaticDB::GetEquipCastEntry(cast.entry) : nullptr;
}

static std::string pictureOf(const T_EquipCastEntry* entry) {
    return FormatText("ui/res/soldier/%s", {entry ? entry->Icon : "N.png"});
}

void ForgeCastPage::_showCasts() {
    std::vector<int> places;  // those that were cast, then the empty ones, if there is more to cast
    // If only places 1 and 3 were cast, the order becomes 1, 3, 0, 2, 4, and without a next
    // casting just 1, 3. The stable partition keeps each group in ascending order.
    for (int n = 0; n < 5; ++n) places.push_back(n);
    const auto empty = std::ranges::stable_partition(places, [](int n) { return entryOf(GetPiece().casts[n]); });
    if (!nextOf(GetPiece())) places.erase(empty.begin(), empty.end());
    m_casts.BindItemDatas(std::move(places));
    ForEach("CanvasC.Item_%d", 1, 5, [this](D_Canvas& place, int n) {
        const T_EquipCastEntry* entry = entryOf(GetPiece().casts[n - 1]);
        const bool hasGained = entry && GetPiece().casts[n - 1].entry == m_gained;
        place.Image("Img", pictureOf(entry));
        place.Grey("Img", !limitOf(GetPiece()));
        if (D_Control* ground = place.GetControl("b")) ground->SetGray(!limitOf(GetPiece()));
        place.Visible("Num", hasGained);
        if (hasGained) place.Text("Num", EquipmentView::CastText(*entry, m_gain));
    });
}

// `place` is the index into the piece's casts, while `index` is the row's position in the list and
// only sets the stripes.
void ForgeCastPage::_fillCast(D_Canvas& row, int place, int index) {
    constexpr int NothingYet = 181201;
    const EquipmentCast& cast = GetPiece().casts[place];
    const T_EquipCastEntry* entry = entryOf(cast);
    row.Visible("B", index % 2 == 0);
    row.Get<D_PropertyCanvas>("P")->SetPropertyIconTip(pictureOf(entry), entry ? entry->TextID : NothingYet);
    row.Text("L_Num", entry ? EquipmentView::CastText(*entry, cast.value) : "+0");
    if (row.GetControl("Name")) row.TextId("Name", entry ? entry->TextID : NothingYet);
}

void ForgeCastPage::_showCosts() {
    const T_EquipCastLvl* next = nextOf(GetPiece());
    const size_t count = next ? next->Item.size() : 0;
    auto* row = Get<D_Canvas>("Items");
    // Clones the first cell until there is one for each cost: two cells and four costs add A_3 and
    // A_4. Starting from 0 would mean cloning the front of an empty list, so the loop doesn't run
    // then.
    for (size_t i = row->GetControls().size(); i > 0 && i < count; ++i)  // a layout may have no place at all
        row->Append(row->GetControls().front()->Clone(), FormatText("A_%d", {i + 1}));
    for (size_t i = 0; i < row->GetControls().size(); ++i) {
        D_Control* cell = row->GetControls()[i];
        // Surplus cells are hidden and not removed, so that a later piece with more costs can use
        // them again.
        cell->setVisible(i < count);
        if (i >= count) continue;
        cell->SetTouchEnable(true);
        const ItemInfo& item = next->Item[i];
        const int held = CItemMgr::m_pThis->GetItemNumByID(item.id);
        auto* place = row->Get<D_ItemNewCanvas>(cell->GetName());
        // The lack is captured as it is now; the handler is right only as long as a change in the
        // player's items leads to another refresh.
        place->SetCallback(
            [lacks = held < item.count](D_Control*) {
                if (lacks) ItemEntranceFrame::m_pThis->Show(ItemEntrance_Shop, false);
                return true;
            },
            true);
        place->SetItem(item.id, {.count = item.count, .ownedCount = held});
    }
    // The number passed shrinks as the row fills: 60 for two costs, 40 for three.
    CentreRow(row, float(100 - 20 * int(count)));
}

void ForgeCastPage::ShowGain(int entry, int gain) {
    constexpr int OnPiece = 503, OnFirst = 507, OnRow = 427;
    m_gained = gain > 0 ? entry : 0;
    m_gain = gain;
    Refresh();
    // Tested after Refresh and not before, since Refresh clears m_gained if the forge now holds
    // another piece. A gain of 0 or less ends here as well.
    if (!m_gained) return;
    Get("CanvasC.SelEquip")->PlayUIEffect(OnPiece);
    for (int n = 0; n < 5; ++n) {
        if (GetPiece().casts[n].entry != entry) continue;
        Get(FormatText("CanvasC.Item_%d", {n + 1}))->PlayUIEffect(OnFirst + n);
        // The list is ordered by _showCasts, so the row of attribute n has to be looked up. There
        // may be no cell for it.
        const auto& places = m_casts.GetItems();
        D_Canvas* row = m_casts.GetCellByIndex(int(std::ranges::find(places, n) - places.begin()));
        if (row) row->PlayUIEffect(OnRow);
    }
}

// ---- work

void ForgeCastPage::_cast() {
    const T_EquipCastLvl* next = nextOf(GetPiece());
    const int piece = GetPiece().id;
    // _canPay comes second because it may open an offer to the player, which makes no sense
    // without a next casting.
    if (next && _canPay(next->Resources, PayAlert_CastEquip, {piece}, Phrase::TooLittle))
        RequestEquipmentCast(piece, false);
}

void ForgeCastPage::_reset() {
    constexpr int Ask = 181105, NotCast = 181106;
    if (Refuse(!GetPiece().GetCastLvl(), NotCast)) return;
    Alert1Frame::m_pThis->Show(
        Phrase::Notice, "", Ask,
        [](bool confirmed) {
            // The piece is fetched again once the player has answered, as the forge may hold
            // another or none by then. That is why the handler captures nothing.
            const EquipmentDataInfo* piece = confirmed ? EquipForgeFrame::m_pThis->GetPiece() : nullptr;
            const T_EquipCastLvl* now = piece ? StaticDB::GetEquipCastLvl(u8(piece->GetCastLvl())) : nullptr;
            // The current level's record lists what a reset returns. No request goes out if the
            // check finds the bag too full for it.
            if (now && !CItemMgr::m_pThis->CheckBunchItemsIsFull(now->Return)) RequestEquipmentCastReset(piece->id);
        },
        true);
}
