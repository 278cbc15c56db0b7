#include "Classes/UI/Smithy/ForgeSynthesisPage.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Bag/ItemExchangeFrame.h"
#include "Classes/UI/Common/Cells/D_EquipCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/Payment/PayType.h"
#include "Classes/UI/Smithy/EquipInfoFrame.h"
#include "Classes/UI/Smithy/EquipmentView.h"

static const HostPage s_page(Forge_Synthesis, ForgeSynthesisPage::m_pThis);

// ---- essences replace pieces: one kind for slots 1 to 4, the other for slots 5 and 6, each in five strengths

static constexpr int FirstEssence = 151, Strengths = 5, Kinds = 2;

static int typeOf(int item) {
    const T_ItemInfo* row = StaticDB::GetItemDBInfo(u16(item));
    return row ? row->ItemType : 0;
}

static int strengthOf(int item) { return (typeOf(item) - FirstEssence) % Strengths; }
static bool suits(int essence, const EquipmentDataInfo& piece) {
    return typeOf(essence) == FirstEssence + piece.info->EquipLevle + (piece.GetSlot() > 4 ? Strengths : 0);
}

// The stronger essence that an exchange makes of this one; 0: none.
static int strongerOf(int essence) {
    const auto* chain = StaticDB::GetItemExChangeList(u16(essence + 1));
    const auto found =
        chain ? std::ranges::find(*chain, essence, &T_ItemExChange::id) : std::vector<T_ItemExChange>::const_iterator{};
    return chain && found != chain->end() && found + 1 != chain->end() ? found[1].id : 0;
}

// ---- the result

static const ForgeMaterial* first() {
    const auto& chosen = EquipForgeFrame::m_pThis->GetChosen();
    return chosen.empty() ? nullptr : &chosen.front();
}
static const EquipmentDataInfo* firstPiece() {
    return first() && !first()->isItem ? my<Player_Equipment>()->GetEquipmentData(first()->id) : nullptr;
}

static bool isTop(const EquipmentDataInfo& piece) { return piece.info->EquipQuality >= StaticDB::GetTopEquipQuality(); }
static bool isWhole(const EquipmentDataInfo& piece) { return !piece.refine && !piece.GetCastLvl(); }
static bool canRise(const EquipmentDataInfo& piece) {
    return isTop(piece) && piece.info->NextEquip && piece.info->EquipLevle < StaticDB::GetEquipOrangeUps();
}
static bool isFullyGrown(const EquipmentDataInfo& piece) {
    return !isTop(piece) && isWhole(piece) && piece.stars == piece.info->StarValue &&
           piece.level == piece.info->LevelValue;
}

static const T_EquipOrangeUp* raise() {
    if (first() && first()->isItem) return StaticDB::GetEquipOrangeUpInfo(u8(strengthOf(first()->id) + 1));
    const EquipmentDataInfo* piece = firstPiece();
    return piece && isTop(*piece) ? StaticDB::GetEquipOrangeUpInfo(u8(piece->info->EquipLevle + 1)) : nullptr;
}

static int places() {
    const T_EquipOrangeUp* step = raise();
    return step ? 1 + step->Quantity : 2;
}
static int countChosen() {
    int count = 0;
    for (const ForgeMaterial& material : EquipForgeFrame::m_pThis->GetChosen()) count += material.count;
    return count;
}

// ---- materials

bool ForgeSynthesisPage::Takes(const EquipmentDataInfo& piece) const {
    if (!first()) return canRise(piece) || isFullyGrown(piece);
    const EquipmentDataInfo* other = firstPiece();
    if (!other) return false;
    return isTop(*other) ? isWhole(piece) && piece.info == other->info
                         : isFullyGrown(piece) && piece.info->EquipQuality == other->info->EquipQuality;
}

std::vector<ForgeMaterial> ForgeSynthesisPage::GetItems(EquipMaterialTabType) const {
    std::vector<ForgeMaterial> essences;
    for (int type = FirstEssence; type < FirstEssence + Kinds * Strengths; ++type)
        for (const ForgeMaterial& item : ItemsOf(type)) essences.push_back(item);
    const EquipmentDataInfo* piece = firstPiece();
    std::erase_if(essences, [&](const ForgeMaterial& item) {
        if (piece) return !isTop(*piece) || !suits(item.id, *piece);
        return first() && item.id != first()->id;
    });
    return essences;
}

// The piece with which the player opened the forge is chosen from the start, if it fits. Beside essences it would only
// be in their way.
std::vector<ForgeMaterial> ForgeSynthesisPage::GetFirst() const {
    const EquipmentDataInfo& piece = GetPiece();
    const bool isWanted = EquipForgeFrame::m_pThis->GetList() == Material_Equip && !piece.hero;
    if (!isWanted || (!canRise(piece) && !isFullyGrown(piece))) return {};
    return {{piece.id}};
}

bool ForgeSynthesisPage::HasPlace() const { return countChosen() < places(); }

int ForgeSynthesisPage::Refuses(const ForgeMaterial& material) const {
    constexpr int StrongestAlready = 160430;
    return !first() && material.isItem && !strongerOf(material.id) ? StrongestAlready : 0;
}

std::vector<int> ForgeSynthesisPage::Warns(const ForgeMaterial& material) const {
    constexpr int Upgraded = 4;
    const EquipmentDataInfo* piece = material.isItem ? nullptr : my<Player_Equipment>()->GetEquipmentData(material.id);
    if (!first() || !piece || !isTop(*piece) || (!piece->level && !piece->stars)) return {};
    return {Upgraded};
}

// Pieces of the highest quality are raised with both pieces and essences, so the choice in the other list stays.
bool ForgeSynthesisPage::KeepsChosen() const { return firstPiece() && isTop(*firstPiece()); }

// ---- the page

void ForgeSynthesisPage::_initUI() { Click("BtnSynthetic", &ForgeSynthesisPage::_make); }

void ForgeSynthesisPage::Refresh(bool) {
    constexpr int Slots = 4, Choose = 933210, TwoPieces = 933211, Raise = 933212, Essences = 933213;
    if (!IsShow()) return;
    ForEach("Material%d", 1, Slots, [](D_Canvas& slot, int n) { slot.setVisible(n <= places()); });
    _showMaterials(Slots);
    _showResult();
    const T_EquipOrangeUp* step = raise();
    const EquipmentDataInfo* piece = firstPiece();
    const T_EquipBaseQuality* better =
        piece && !step ? StaticDB::GetEquipBaseQuality(u8(piece->info->EquipQuality + 1)) : nullptr;
    _showPrice(better ? &better->GoldConsume : nullptr);
    const bool hasItems = _showCosts(step);
    TextId("LabelTip", !first() ? Choose : !step ? TwoPieces : piece ? Raise : Essences);
    Enable("BtnSynthetic", (step ? hasItems : better != nullptr) && countChosen() == places());
}

void ForgeSynthesisPage::_showResult() {
    constexpr int AnyShape = 1;
    const EquipmentDataInfo* piece = firstPiece();
    const bool isRaised = piece && isTop(*piece);
    EquipmentDataInfo next = piece ? *piece : EquipmentDataInfo{};
    if (isRaised && piece->info->NextEquip) next.info = StaticDB::GetEquipBaseInfo(piece->info->NextEquip);
    Visible({{"NewEquip", isRaised}, {"NewItem", first() && !isRaised}, {"Attributes", isRaised}});
    if (isRaised) {
        Get<D_EquipCanvas>("NewEquip")->SetEquipData(next);
        Click("NewEquip", [this, next] {
            if (!IsEffectPlaying()) EquipInfoFrame::m_pThis->Show(next, nullptr, EquipInfoFrame::Button_None);
        });
        Get<D_HeroPropertyListBox>("Attributes")
            ->SetDatas(EquipmentView::Attributes(*piece, &next), {.stripeParity = 1});
    } else if (piece) {
        Get<D_ItemNewCanvas>("NewItem")->SetUnknowEquip(AnyShape, piece->info->EquipQuality + 1, -1);
    } else if (first() && first()->isItem) {
        Get<D_ItemNewCanvas>("NewItem")->SetItem(u16(strongerOf(first()->id)));
    }
}

void ForgeSynthesisPage::ShowMade(const EquipmentDataInfo& piece) {
    if (!IsShow()) return;
    Visible({{"NewEquip", true}, {"NewItem", false}, {"Attributes", false}});
    Get<D_EquipCanvas>("NewEquip")->SetEquipData(piece);
}

bool ForgeSynthesisPage::_showCosts(const T_EquipOrangeUp* step) {
    bool hasAll = true;
    ForEach("Consume%d", 1, 2, [&](D_Canvas& place, int n) {
        const ItemInfo* item = step && size_t(n) <= step->Item.size() ? &step->Item[n - 1] : nullptr;
        place.setVisible(item);
        if (!item) return;
        const int held = CItemMgr::m_pThis->GetItemNumByID(item->id);
        hasAll = hasAll && held >= item->count;
        auto& cell = static_cast<D_ItemNewCanvas&>(place);
        cell.SetItem(item->id, {.count = item->count, .ownedCount = held});
        cell.SetCallback(
            [id = item->id](D_Control*) {
                if (!StaticDB::GetItemExChangeList(id)) return false;
                ItemExchangeFrame::m_pThis->Show(id);
                return true;
            },
            false);
    });
    return hasAll;
}

void ForgeSynthesisPage::_make() {
    if (IsEffectPlaying() || countChosen() != places()) return;
    if (first()->isItem) return RequestItemExchange(strongerOf(first()->id), 1);
    const auto& chosen = GetChosen();
    if (!raise()) {
        const EquipmentDataInfo* piece = firstPiece();
        const auto* better = piece ? StaticDB::GetEquipBaseQuality(u8(piece->info->EquipQuality + 1)) : nullptr;
        if (!better) return;
        const std::vector<int> order{1, 1, chosen[0].id, chosen[1].id};
        if (_canPay(better->GoldConsume, PayAlert_MakeEquip, order, Phrase::TooLittleMoney))
            RequestEquipmentSynthesis(OrderOf(chosen).front(), chosen[1].id, false);
        return;
    }
    std::vector<int> pieces;
    std::vector<ItemInfo> essences;
    for (size_t i = 1; i < chosen.size(); ++i) {
        if (chosen[i].isItem)
            essences.insert(essences.end(), size_t(chosen[i].count), {u16(chosen[i].id), 1});  // an entry a place
        else
            pieces.push_back(chosen[i].id);
    }
    RequestEquipmentOrangeSynthesis(u16(chosen.front().id), pieces, essences);
}
