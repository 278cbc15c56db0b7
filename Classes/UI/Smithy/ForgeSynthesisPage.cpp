/*
 * Handles three kinds of making: two fully grown pieces become one of the next quality, a piece of
 * the top quality rises a step by means of others like it or essences, and equal essences become a
 * stronger one. The first chosen material decides which, and with it what else is offered, how
 * many places there are and which panel is used. Refresh keeps the outcome in m_raises, m_used and
 * m_lacking. Celebrate and _make read the last two later, so Refresh has to follow each change of
 * the choice.
 */
#include "Classes/UI/Smithy/ForgeSynthesisPage.h"

#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/EquipmentRules.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Bag/ItemExchangeFrame.h"
#include "Classes/UI/Common/Cells/D_EquipCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Payment/PayType.h"
#include "Classes/UI/Smithy/EquipInfoFrame.h"
#include "Classes/UI/Smithy/EquipmentView.h"
#include "uitoolkit/D_UI.h"

static const ForgePage::For s_page(Forge_Synthesis, ForgeSynthesisPage::m_pThis);

// ---- essences

using EquipmentRules::FirstEssence, EquipmentRules::Strengths, EquipmentRules::Kinds;

static int typeOf(int item) {
    const T_ItemInfo* row = StaticDB::GetItemDBInfo(u16(item));
    return row ? row->ItemType : 0;
}

// The types run on without gaps, Strengths of them for each kind, so the remainder is the
// strength, counted from 0. If there were 5 strengths, the type at offset 7 would have strength 2.
static int strengthOf(int item) { return (typeOf(item) - FirstEssence) % Strengths; }
static bool suits(int essence, const EquipmentDataInfo& piece) {
    return typeOf(essence) == EquipmentRules::EssenceFor(piece.info->EquipId, piece.info->EquipLevle);
}

// The stronger essence that an exchange makes of this one; 0: none.
static int strongerOf(int essence) {
    // The list is looked up under the id after this one, so neighbouring strengths need
    // neighbouring ids. If the list for 71 holds 70 and then 71, essence 70 gives 71.
    const auto* chain = StaticDB::GetItemExChangeList(u16(essence + 1));
    const auto found =
        chain ? std::ranges::find(*chain, essence, &T_ItemExChange::id) : std::vector<T_ItemExChange>::const_iterator{};
    // The chain is tested first, because without one found is an empty iterator that must not be
    // compared.
    return chain && found != chain->end() && found + 1 != chain->end() ? found[1].id : 0;
}

// ---- the result

static const ForgeMaterial* first() {
    const auto& chosen = EquipForgeFrame::m_pThis->GetChosen();
    return chosen.empty() ? nullptr : &chosen.front();
}
static const EquipmentDataInfo* firstPiece() {
    // Null in three cases: nothing is chosen, an essence comes first, or the piece is gone.
    return first() && !first()->isItem ? my<Player_Equipment>()->GetEquipmentData(first()->id) : nullptr;
}

static bool isTop(const EquipmentDataInfo& piece) { return piece.info->EquipQuality >= StaticDB::GetTopEquipQuality(); }
// Neither refined nor cast. Takes asks this of what gets used up, but not of the top piece that is
// to be raised.
static bool isWhole(const EquipmentDataInfo& piece) { return !piece.refine && !piece.GetCastLvl(); }
static bool canRise(const EquipmentDataInfo& piece) {
    return isTop(piece) && StaticDB::GetEquipBaseInfo(piece.info->NextEquip) &&
           piece.info->EquipLevle < StaticDB::GetEquipOrangeUps();
}
static bool isFullyGrown(const EquipmentDataInfo& piece) {
    return !isTop(piece) && isWhole(piece) && piece.stars == piece.info->StarValue &&
           piece.level == piece.info->LevelValue;
}

// The step that the first material leads to. An essence of strength 0 takes step 1; a top piece
// takes the step after its EquipLevle. Null means that two pieces are joined, or that nothing is
// chosen or no such step exists.
static const T_EquipOrangeUp* raise() {
    if (first() && first()->isItem) return StaticDB::GetEquipOrangeUpInfo(u8(strengthOf(first()->id) + 1));
    const EquipmentDataInfo* piece = firstPiece();
    return piece && isTop(*piece) ? StaticDB::GetEquipOrangeUpInfo(u8(piece->info->EquipLevle + 1)) : nullptr;
}

static int places() {
    const T_EquipOrangeUp* step = raise();
    // The first material and those that the step uses up: a Quantity of 3 makes 4 places.
    return step ? 1 + step->Quantity : 2;
}
static int countChosen() {
    int count = 0;
    // Units are summed, not entries, since one entry of 3 essences fills three places.
    for (const ForgeMaterial& material : EquipForgeFrame::m_pThis->GetChosen()) count += material.count;
    return count;
}

// ---- materials

bool ForgeSynthesisPage::Takes(const EquipmentDataInfo& piece) const {
    // The first piece may be one to raise or one to join. After it, a top piece takes whole ones
    // of its very kind, and a lesser one takes other fully grown pieces. An essence in first place
    // keeps pieces out.
    if (!first()) return canRise(piece) || isFullyGrown(piece);
    const EquipmentDataInfo* other = firstPiece();
    if (!other) return false;
    return isTop(*other) ? isWhole(piece) && piece.info == other->info : isFullyGrown(piece);
}

std::vector<ForgeMaterial> ForgeSynthesisPage::GetItems(EquipMaterialTabType) const {
    std::vector<ForgeMaterial> essences;
    for (int type = FirstEssence; type < FirstEssence + Kinds * Strengths; ++type)
        for (const ForgeMaterial& item : ItemsOf(type)) essences.push_back(item);
    const EquipmentDataInfo* piece = firstPiece();
    std::erase_if(essences, [&](const ForgeMaterial& item) {
        // Beside a top piece only the essences that suit it stay, and beside a lesser piece none.
        // If an essence comes first, only its own kind can follow; with nothing chosen all are
        // offered.
        if (piece) return !isTop(*piece) || !suits(item.id, *piece);
        return first() && item.id != first()->id;
    });
    return essences;
}

// A piece of the highest quality with which the player opened the forge is the one to raise.
std::vector<ForgeMaterial> ForgeSynthesisPage::GetFirst() const {
    const EquipmentDataInfo& piece = GetPiece();
    // A worn piece is not put in by itself.
    if (piece.hero || !canRise(piece)) return {};
    return {{piece.id}};
}

bool ForgeSynthesisPage::HasPlace() const { return countChosen() < places(); }

int ForgeSynthesisPage::Refuses(const ForgeMaterial& material) const {
    constexpr int StrongestAlready = 160430, OtherQuality = 160381;
    // The strongest essence cannot become a stronger one, so it is refused in first place, but it
    // may still serve to raise a piece.
    if (material.isItem) return !first() && !strongerOf(material.id) ? StrongestAlready : 0;
    const EquipmentDataInfo *other = firstPiece(), *piece = my<Player_Equipment>()->GetEquipmentData(material.id);
    // Takes lets fully grown pieces of another quality through, so that they are seen; here they
    // are turned down with a hint.
    return other && piece && piece->info->EquipQuality != other->info->EquipQuality ? OtherQuality : 0;
}

// The levels and stars of a material are lost.
std::vector<int> ForgeSynthesisPage::Warns(const ForgeMaterial& material) const {
    constexpr int Upgraded = 4;
    const EquipmentDataInfo* piece = material.isItem ? nullptr : my<Player_Equipment>()->GetEquipmentData(material.id);
    // The first piece is the one that is raised, so it brings no warning; only those added to it
    // do.
    if (!first() || !piece || !isTop(*piece) || (!piece->level && !piece->stars)) return {};
    return {Upgraded};
}

bool ForgeSynthesisPage::RaisesBest() const { return firstPiece() && isTop(*firstPiece()); }

// ---- the page. Two pieces lie in a panel of their own; what is raised, and what that takes, in another.

constexpr const char *Pair = "SyntheticSub", *Raise = "SyntheticSub2";

ForgeSynthesisPage::ForgeSynthesisPage() : ForgePage(Pair, {Effect_EquipMade, {}, 1.7f}) {}

void ForgeSynthesisPage::Init() {
    for (const char* panel : {Raise, Pair}) {
        // Each panel has a button under this same name, so the click is bound once with each panel
        // in use.
        _usePanel(panel);
        Click("CanvasOpt.BtnSynthetic", &ForgeSynthesisPage::_make);
    }
    for (const char* before : {"#CanvasParentEquipBefore", "#SyntheticSub2.CanvasBefore.CanvasItem"}) {
        Click(before, [] { DescribeForgeMaterial(*first()); });
        // The other materials were let in to suit the first one, so they leave together with it.
        Click(std::string(before) + ".ImgDel", [] { EquipForgeFrame::m_pThis->RemoveAll(); });
    }
}

void ForgeSynthesisPage::Open() {
    ChoosePanel();
    Refresh();
}

// Judged by the worked piece, for as long as nothing is chosen. Once something is, Refresh decides
// by raise().
void ForgeSynthesisPage::ChoosePanel() { m_raises = isTop(GetPiece()); }

// While it glows, what went in stays in sight.
void ForgeSynthesisPage::Refresh() {
    if (IsEffectPlaying()) return;
    const T_EquipOrangeUp* step = raise();
    // Not touched while the effect plays, so that Celebrate still finds the number of others used
    // for the piece just made.
    m_used = step ? step->Quantity : 0;
    // With the choice empty the panel stays as it was, instead of jumping back to the pair.
    if (first()) m_raises = step;
    _usePanel(m_raises ? Raise : Pair);
    m_raises ? _showRaise(step) : _showPair();
}

void ForgeSynthesisPage::Celebrate() {
    constexpr int OnPair = 446, OnRaise[] = {634, 634, 635, 636};  // by the number of others
    D_Control* place = Get(m_used ? "#SyntheticSub2" : "#SyntheticSub.CanvasC");
    place->StopUIEffect();
    // One other plays 634, two play 635 and three play 636. A number beyond the table falls back
    // to its first entry, and 0 means that a pair was joined.
    place->PlayUIEffect(m_used ? OnRaise[m_used < int(std::size(OnRaise)) ? m_used : 0] : OnPair);
}

void ForgeSynthesisPage::_showPair() {
    constexpr int AnyShape = 1;
    constexpr TypeResInfoBig Nothing{GoodsKind::Money};
    const EquipmentDataInfo* piece = firstPiece();
    // Null without a piece or without a row for the next quality; then there is no result to show
    // and the button stays off.
    const T_EquipBaseQuality* better =
        piece ? StaticDB::GetEquipBaseQuality(u8(piece->info->EquipQuality + 1)) : nullptr;
    _showMaterials("CanvasC", GetChosen(), 2);
    // Takes back what ShowMade did, so the unknown result replaces the piece last made.
    Visible({{"#CanvasResults", true}, {"#ResultsEquip", false}});
    if (auto* item = dynamic_cast<D_ItemNewCanvas*>(GetControl("#CanvasResults.NewItem"))) {
        item->setVisible(better);
        if (better) item->SetUnknowEquip(AnyShape, piece->info->EquipQuality + 1, -1);
    }
    _showPrice(better ? &better->GoldConsume : &Nothing);
    Enable("CanvasOpt.BtnSynthetic", better && countChosen() == places());
}

void ForgeSynthesisPage::ShowMade(const EquipmentDataInfo& piece) {
    Visible({{"#CanvasResults", false}, {"#ResultsEquip", true}});
    Get<D_EquipCanvas>("#ResultsEquip")->SetEquipData(piece);
}

// ---- raising

static void placeOthers(D_Canvas& row, int count) {
    constexpr int Narrow = 350, Wide = 470, Gap = 8;
    const float width = float(count > 2 ? Wide : Narrow) * D_UI::m_pThis->GetFixedScale(Screen_1334x750);
    row.setContentSize({width, row.getContentSize().height});
    // Centres the row in its parent: at a scale of 1, three places are 470 wide and start at 65 in
    // a parent of 600.
    row.setPositionX((float(row.GetCanvas()->_width()) - width) / 2);
    CentreRow(&row, Gap);
}

// Without a step nothing is chosen yet: the places are those that the worked piece would take.
void ForgeSynthesisPage::_showRaise(const T_EquipOrangeUp* step) {
    const EquipmentDataInfo* piece = firstPiece();
    const ForgeMaterial* essence = piece ? nullptr : first();
    // The worked piece stands in for a missing step, and one place is shown if it has no next step
    // either.
    const T_EquipOrangeUp* like = step ? step : StaticDB::GetEquipOrangeUpInfo(u8(GetPiece().info->EquipLevle + 1));
    const int count = like ? like->Quantity : 1;
    Visible({{"#CanvasParentEquipBefore", piece},
             {"#CanvasEquipAfter", piece},
             {"CanvasBefore.CanvasItem", essence},
             {"#CanvasItemAfter", essence},
             {"Text_123", !piece}});
    // Hidden first, because _showRaisedPiece shows only as many rows as there are attributes.
    ForEach("#CanvasProperty%d", 1, 2, [](D_Canvas& row, int) { row.setVisible(false); });
    if (piece) _showRaisedPiece(*piece);
    if (essence) _showRaisedEssence(essence->id);

    std::vector<ForgeMaterial> others;  // an entry a place, which shows no number
    // Stacks are spread out so that each unit gets a place. An essence with a count of 3 becomes
    // three entries; the first is the one being raised and is dropped, which leaves two.
    for (const ForgeMaterial& material : GetChosen())
        others.insert(others.end(), size_t(material.count), {material.id, material.isItem, -1});
    if (!others.empty()) others.erase(others.begin());
    auto* row = Get<D_Canvas>("CanvasLayout.CanvasC");
    // The row may still show more places from an earlier step, so all are hidden before the first
    // ones return.
    for (D_Control* place : row->GetControls()) place->setVisible(false);
    row->ForEach("Material%d", 1, count, [](D_Canvas& place, int) { place.setVisible(true); });
    _showMaterials("CanvasLayout.CanvasC", others, count);
    placeOthers(*row, count);
    const bool hasItems = _showCosts(step ? step->Item : std::vector<ItemInfo>{});
    // _showCosts has to run before this, as it sets m_lacking. A lacking item that can be
    // exchanged keeps the button on, since _make then opens the exchange; the places must be full
    // either way.
    Enable("CanvasOpt.BtnSynthetic", step && (hasItems || m_lacking) && countChosen() == places());
}

void ForgeSynthesisPage::_showRaisedPiece(const EquipmentDataInfo& piece) {
    EquipmentDataInfo next = piece;
    // Only info changes, so the preview keeps the piece's level, stars and refinement. Without a
    // NextEquip it shows the same piece.
    if (piece.info->NextEquip) next.info = StaticDB::GetEquipBaseInfo(piece.info->NextEquip);
    Get<D_EquipCanvas>("#CanvasEquipBefore")->SetEquipData(piece);
    Get<D_EquipCanvas>("#CanvasEquipAfter")->SetEquipData(next);
    Get("#CanvasEquipAfter")->SetTouchEnable(true);
    // The click comes after this method has ended, so it holds its own copy of next.
    Click("#CanvasEquipAfter", [next] {
        if (!IsEffectPlaying()) EquipInfoFrame::m_pThis->Show(next, nullptr, EquipInfoFrame::Button_None);
    });
    const std::vector<T_HeroProperty> rows = EquipmentView::Attributes(piece, &next);
    ForEach("#CanvasProperty%d", 1, 2, [&](D_Canvas& row, int n) {
        if (size_t(n) > rows.size()) return;
        row.setVisible(true);
        row.Get<D_PropertyCanvas>("Img1")->SetPropertyTip(rows[n - 1].attr);
        row.Text("LabelBefore", "%d", rows[n - 1].value);
        row.Text("LabelAfter", "%d", rows[n - 1].next);
    });
}

void ForgeSynthesisPage::_showRaisedEssence(int essence) {
    Get<D_ItemNewCanvas>("CanvasBefore.CanvasItem.ItemNode")->SetItem(u16(essence));
    Get("CanvasBefore.CanvasItem")->SetTouchEnable(true);
    const int stronger = strongerOf(essence);
    auto* after = Get<D_ItemNewCanvas>("#CanvasItemAfter");
    // The strongest essence has no result, so the cell is hidden.
    after->setVisible(stronger);
    after->SetTouchEnable(true);
    after->SetCallback([](D_Control*) { return IsEffectPlaying(); }, true);
    if (stronger) after->SetItem(u16(stronger));
}

// An item's cell and its number take just the room they need.
static void fitToCost(D_Canvas& entry) {
    constexpr float Gap = 6;
    entry.setContentSize({Tool_forceDoLayout(&entry, Gap), entry.getContentSize().height});
    PlaceRow(&entry, Gap);
}

// False: the player lacks something. If that is the first of several things, the button leads to its exchange.
bool ForgeSynthesisPage::_showCosts(const std::vector<ItemInfo>& items) {
    bool hasAll = true;
    // Reset on each run, or an item lacking in an earlier step would still send the player to the
    // exchange.
    m_lacking = 0;
    for (size_t n = 1; n <= 2; ++n) {
        const std::string place = FormatText("CanvasConsume.CanvasConsume%d", {n});
        const ItemInfo* item = n <= items.size() ? &items[n - 1] : nullptr;
        Visible(place, item);
        if (!item) continue;
        const int held = CItemMgr::m_pThis->GetItemNumByID(item->id);
        const bool lacks = held < item->count, exchanges = lacks && StaticDB::GetItemExChangeList(item->id);
        hasAll = hasAll && !lacks;
        // Held 2 of 5, for example, the first of two items sets this if it has an exchange list. A
        // single item, or the second one, only shows its number as too low.
        if (exchanges && n == 1 && items.size() > 1) m_lacking = item->id;
        auto* cell = Get<D_ItemNewCanvas>(place + FormatText(".ItemNewCanvas%d", {n}));
        const bool leadsThere = m_lacking == item->id;
        cell->SetTouchEnable(true);
        cell->SetItem(item->id);
        cell->SetQualityVisible(false);
        cell->SetCallback(
            [id = item->id, leadsThere](D_Control*) {
                if (leadsThere) ItemExchangeFrame::m_pThis->Show(id);
                return true;
            },
            true);
        cell->SetPlusVisible(leadsThere);
        Visible(place + FormatText(".LabelPrice%d", {n}));
        Price(place + FormatText(".LabelPrice%d", {n}), item->count, held);
        // Needs the number already set, as the width of the entry depends on it; the row as a
        // whole is centred only after its entries have their widths.
        fitToCost(*Get<D_Canvas>(place));
    }
    CentreRow(Get<D_Canvas>("CanvasConsume"), 40);
    return hasAll;
}

// ---- the work

void ForgeSynthesisPage::_make() {
    constexpr int TooLittle = 160452;
    // Full places also mean that something is chosen, so first() can be used below without a test.
    if (IsEffectPlaying() || countChosen() != places()) return;
    // Comes before the essence case, so a lacking cost opens the exchange for essences as well as
    // for pieces.
    if (m_used && m_lacking) return ItemExchangeFrame::m_pThis->Show(m_lacking);
    // Refuses keeps the strongest essence out of first place, so there is a result to ask for.
    // Only that result and the number 1 are sent, not the chosen entries.
    if (first()->isItem) return RequestItemExchange(strongerOf(first()->id), 1);
    const auto& chosen = GetChosen();
    if (!raise()) {
        const EquipmentDataInfo* piece = firstPiece();
        const auto* better = piece ? StaticDB::GetEquipBaseQuality(u8(piece->info->EquipQuality + 1)) : nullptr;
        if (!better) return;
        // Kind and count, then the two pieces. The handler for PayAlert_MakeEquip rebuilds the
        // material from this, so it has to describe the same one as OrderOf(chosen).front().
        const std::vector<int> order{1, 1, chosen[0].id, chosen[1].id};
        if (_canPay(better->GoldConsume, PayAlert_MakeEquip, order, TooLittle))
            RequestEquipmentSynthesis(OrderOf(chosen).front(), chosen[1].id, false);
        return;
    }
    std::vector<int> pieces;
    std::vector<ItemInfo> essences;
    // Starts at 1, because the front entry is the piece to raise and is sent by itself.
    for (size_t i = 1; i < chosen.size(); ++i) {
        if (chosen[i].isItem)
            essences.insert(essences.end(), size_t(chosen[i].count), {u16(chosen[i].id), 1});  // an entry a place
        else
            pieces.push_back(chosen[i].id);
    }
    RequestEquipmentOrangeSynthesis(u16(chosen.front().id), pieces, essences);
}
