/*
 * Turns pieces and items into experience for the worked piece. ExpOf sums what the materials are
 * worth, and GetProgress turns a total into a level and a place within it; the preview, the
 * refusals and the bars all rest on these two. EquipForgeFrame keeps the chosen materials, and
 * Refresh binds them anew to the list. One button sends what is chosen; the other passes what is
 * offered to EquipIntensifyTipFrame, without the best pieces while the tick is off.
 */
#include "Classes/UI/Smithy/ForgeStrengthenPage.h"

#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/UI/Smithy/EquipIntensifyTipFrame.h"
#include "uitoolkit/D_ProgressEx.h"

static const ForgePage::For s_page(Forge_Strengthen, ForgeStrengthenPage::m_pThis);

constexpr const char* UsesBest = "CanvasOpt.BtnCheck.ImgSel";  // the tick

ForgeStrengthenPage::ForgeStrengthenPage()
    : ForgePage("IntensifySub", {Effect_EquipLevel, {{"CanvasInfo.Progess", 418}, {"CanvasC.SelEquip", 422}}}) {}

void ForgeStrengthenPage::Init() {
    m_chosen.OnClick(this, [](ForgeStrengthenPage*, const ForgeMaterial& material) {
        DescribeForgeMaterial(material);
        return false;
    });
    m_chosen.Bind(this, "CanvasC.ListMaterial", [](ForgeStrengthenPage*, D_Canvas& cell, ForgeMaterial& material) {
        // The handler gets a copy of the id, so it does not depend on the material's place in the
        // list.
        FillForgeMaterial(cell, material, [id = material.id] { EquipForgeFrame::m_pThis->Remove(id); });
    });
    Get<D_Canvas>("CanvasC")->HideLeftovers({"Material1", "Material2", "Material3", "Material4", "MaterialBg1",
                                             "MaterialBg2", "MaterialBg3", "MaterialBg4"});
    Click("CanvasOpt.BtnIntensify", &ForgeStrengthenPage::_strengthen);
    Click("CanvasOpt.BtnContinuous", &ForgeStrengthenPage::_strengthenFar);
    TextId("CanvasOpt.BtnContinuous.LabelTip", 160362);
    // The visibility of the tick is the setting itself: the click below flips it and
    // _strengthenFar reads it.
    Visible(UsesBest, false);
    Click("CanvasOpt.BtnCheck", [this] {
        if (!IsEffectPlaying()) Visible(UsesBest, !Get(UsesBest)->isVisible());
    });
}

// ---- experience

static u32 expOf(const ForgeMaterial& material) {
    if (material.isItem) {
        const T_ItemInfo* item = StaticDB::GetItemDBInfo(u16(material.id));
        // A stack counts in full: Data 50 with a count of 3 gives 150. An unknown item gives 0.
        return item ? u32(item->Data) * u32(material.count) : 0;
    }
    const EquipmentDataInfo* piece = my<Player_Equipment>()->GetEquipmentData(material.id);
    // A piece is worth the exp it has gathered plus the EquipExp of its kind, and nothing once it
    // is gone.
    return piece ? piece->exp + u32(piece->info->EquipExp) : 0;
}

u32 ForgeStrengthenPage::ExpOf(const std::vector<ForgeMaterial>& materials) {
    u32 sum = 0;
    for (const ForgeMaterial& material : materials) sum += expOf(material);
    return sum;
}

// At the highest level the bar is full, and shows the exp of the last step.
ForgeStrengthenPage::Progress ForgeStrengthenPage::GetProgress(const EquipmentDataInfo& piece, u32 exp) {
    const T_EquipBaseLvl* reached = StaticDB::GetEquipBaseLvlByExp(piece.info, exp);
    const int level = reached ? reached->level : 0, highest = piece.info->LevelValue;
    // Level n runs from the total at n - 1 to the total at n. If the highest level is 10, a piece
    // at 10 falls back to step 9.
    const int step = std::min(level, highest - 1);
    const u32 from = StaticDB::GetEquipBaseExp(piece.info, step - 1), to = StaticDB::GetEquipBaseExp(piece.info, step);
    // Clipping both terms keeps the unsigned difference from wrapping. With from 200 and to 300,
    // exp 250 gives 50 of 100, exp 400 gives 100 of 100, and exp 150 gives 0.
    return {level, std::min(exp, to) - std::min(exp, from), to - from};
}

// ---- materials

std::vector<ForgeMaterial> ForgeStrengthenPage::GetItems(EquipMaterialTabType list) const {
    constexpr int Whetstone = 126, Bundle = 124;
    return ItemsOf(list == Material_GiftItem ? Bundle : Whetstone);
}

bool ForgeStrengthenPage::HasPlace() const {
    // Limits the entries, not the units: a stack takes one place whatever its count.
    constexpr size_t InOneRequest = 100;
    return GetChosen().size() < InOneRequest;
}

int ForgeStrengthenPage::Refuses(const ForgeMaterial&) const {
    constexpr int HighestLevel = 160365, EnoughAlready = 160409;
    const EquipmentDataInfo& piece = GetPiece();
    if (piece.level >= piece.info->LevelValue) return HighestLevel;
    // Judged by what is chosen so far, without the new material. So the one that crosses into the
    // highest level is still accepted, and the next one is refused.
    return GetProgress(piece, piece.exp + ExpOf(GetChosen())).level >= piece.info->LevelValue ? EnoughAlready : 0;
}

std::vector<int> ForgeStrengthenPage::Warns(const ForgeMaterial& material) const {
    enum { GoodPiece = 1, LevelledPiece, RareItem };
    constexpr int Purple = 4, RareQuality = 3;
    // At most one of item and piece is set. A piece can earn two warnings, such as one of quality
    // 4 that also has a level.
    const T_ItemInfo* item = material.isItem ? StaticDB::GetItemDBInfo(u16(material.id)) : nullptr;
    const EquipmentDataInfo* piece = material.isItem ? nullptr : my<Player_Equipment>()->GetEquipmentData(material.id);
    std::vector<int> kinds;
    if (piece && piece->info->EquipQuality >= Purple) kinds.push_back(GoodPiece);
    if (piece && piece->level) kinds.push_back(LevelledPiece);
    if (item && item->GiftId && item->Quality >= RareQuality) kinds.push_back(RareItem);
    return kinds;
}

// ---- the page

void ForgeStrengthenPage::Refresh() {
    const EquipmentDataInfo& piece = GetPiece();
    const u32 added = ExpOf(GetChosen());
    EquipmentDataInfo next = piece;
    next.level = u8(GetProgress(piece, piece.exp + added).level);
    const bool isHighest = piece.level >= piece.info->LevelValue;
    const bool usesPieces = EquipForgeFrame::m_pThis->GetList() == Material_Equip;
    _showPiece(added ? &next : nullptr, isHighest);
    _showProgress(piece, added);
    Visible({{"CanvasOpt", !isHighest},
             {"LableMax", isHighest},
             {"CanvasC.LabelTipIntensify", GetChosen().empty()},
             {"CanvasOpt.BtnCheck", usesPieces},
             {"CanvasOpt.LabelTip", usesPieces}});
    // Stays enabled without a choice, because _strengthen then tells the player what is missing.
    Enable("CanvasOpt.BtnIntensify");
    // Reversed, so that the last entry of the choice heads the list.
    m_chosen.BindItemDatas({GetChosen().rbegin(), GetChosen().rend()});
}

// What leads to the highest level is counted from the level before the last.
static ForgeStrengthenPage::Progress previewOf(const EquipmentDataInfo& piece, u32 exp) {
    const ForgeStrengthenPage::Progress reached = ForgeStrengthenPage::GetProgress(piece, exp);
    const int highest = piece.info->LevelValue;
    const u32 from = StaticDB::GetEquipBaseExp(piece.info, highest - 2),
              to = StaticDB::GetEquipBaseExp(piece.info, highest);  // 0: the table ends before
    // Below the highest level, or without a later total in the table, the plain progress stands.
    // Otherwise, with totals of 800 at highest - 2 and 1300 at highest, exp 1050 shows 250 of 500.
    if (reached.level < highest || to <= from) return reached;
    return {highest, exp - from, to - from};
}

void ForgeStrengthenPage::_showProgress(const EquipmentDataInfo& piece, u32 added) {
    const Progress now = GetProgress(piece, piece.exp);
    // With nothing added both bars show the same progress, and the rear one is hidden.
    const Progress then = added ? previewOf(piece, piece.exp + added) : now;
    Text("CanvasInfo.LabelCurLv", "Lv%d", now.level);
    Text("CanvasInfo.LabelNextLv", "Lv%d", then.level);
    Visible({{"CanvasInfo.LabelNextLv", added}, {"CanvasInfo.ProgessAdd", added}});
    Text("CanvasInfo.LabelExp", "%u/%u", then.done, then.needed);
    // With another level ahead, the bar behind the present progress is full.
    for (const auto& [name, part, done] :
         {std::tuple("CanvasInfo.Progess", now, now.done),
          {"CanvasInfo.ProgessAdd", then, then.level > now.level ? then.needed : then.done}}) {
        auto* bar = Get<D_ProgressEx>(name);
        // At least 1, for a span that is empty. Going from level 4 with 30 of 100 to level 6 with
        // 20 of 150, the front bar stands at 30 of 100 and the rear one at 150 of 150.
        bar->SetMaximum(int(std::max(part.needed, 1u)));
        bar->RunContentToValue(int(done));
    }
}

void ForgeStrengthenPage::_strengthen() {
    constexpr int NoPiece = 160370, NoItem = 160424, NothingThere = 44416;
    const EquipForgeFrame* forge = EquipForgeFrame::m_pThis;
    // An empty offer has a hint of its own; otherwise the hint names what the open list holds.
    const int hint = forge->GetOffered().empty() ? NothingThere : forge->GetList() == Material_Equip ? NoPiece : NoItem;
    if (IsEffectPlaying() || Refuse(GetChosen().empty(), hint)) return;
    RequestEquipmentStrengthen(OrderOf(GetChosen()), GetPiece().id);
}

// The best pieces are used only if the player has ticked the box for that.
void ForgeStrengthenPage::_strengthenFar() {
    constexpr int Nothing = 44416, Best = 5;
    // A copy, so that the filter below leaves the frame's own list as it is.
    std::vector<ForgeMaterial> offered = EquipForgeFrame::m_pThis->GetOffered();
    if (IsEffectPlaying() || Refuse(offered.empty(), Nothing)) return;
    if (!Get(UsesBest)->isVisible())
        std::erase_if(offered, [](const ForgeMaterial& material) {
            const EquipmentDataInfo* piece =
                material.isItem ? nullptr : my<Player_Equipment>()->GetEquipmentData(material.id);
            // Items pass whatever their quality; the tick concerns pieces alone.
            return piece && piece->info->EquipQuality >= Best;
        });
    EquipIntensifyTipFrame::m_pThis->Show(offered);
}
