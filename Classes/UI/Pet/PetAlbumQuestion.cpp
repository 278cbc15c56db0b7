/*
 * Finds the album levels that the player can activate next, adds up their costs and asks for
 * confirmation. GetNextPetAlbums is the common base: the costs are worked out from it anew at each
 * refresh and again on confirmation, so they follow the player's current stars and resources.
 * Confirming sends the request, or first offers to supply resources that are lacking.
 */
#include "Classes/UI/Pet/PetAlbumQuestion.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Common/AlertSimpleItemFrame.h"
#include "Classes/UI/Hero/AddCosts.h"

int GetPetAlbumLevel() { return Player_Pet::m_pThis->GetPetGashaponInfo()->album; }

bool CanActivatePetAlbum() {
    // There is no entry after the last level, which then counts as not activatable.
    const T_PetAlbum* next = StaticDB::GetAlbumByLv(GetPetAlbumLevel() + 1);
    return next && GetMainPlayer()->GetPetStarSum() >= next->StarTotal;
}

// ---- levels to activate

// True if the player can pay a level's costs on top of what the levels before it take of the same.
static bool canPay(const T_PetAlbum& level, const std::vector<TypeResInfoBig>& sum) {
    return std::ranges::all_of(sum, [&](const TypeResInfoBig& cost) {
        // Costs that the level itself doesn't have are passed over. So a shortage left by the
        // first level, which is accepted unpaid, stops only later levels that need the same
        // resource.
        const bool isOfLevel = std::ranges::any_of(
            level.Cost, [&](const TypeResInfoBig& own) { return own.kind == cost.kind && own.id == cost.id; });
        return !isOfLevel || IsPlayerTypeResEnough(&cost);
    });
}

std::vector<const T_PetAlbum*> GetNextPetAlbums(bool all) {
    std::vector<const T_PetAlbum*> levels;
    std::vector<TypeResInfoBig> costs;
    for (int level = GetPetAlbumLevel() + 1;; ++level) {
        const T_PetAlbum* next = StaticDB::GetAlbumByLv(level);
        if (!next || (!levels.empty() && !all) || GetMainPlayer()->GetPetStarSum() < next->StarTotal) return levels;
        const bool isFirst = costs.empty();
        AddCosts(costs, next->Cost);
        // The first level with costs is accepted even if it can't be paid, so that the question
        // can show what is lacking. With 100 of a resource and levels at 60, 30 and 20, the sums
        // are 60, 90 and 110, so two levels are returned.
        if (!isFirst && !canPay(*next, costs)) return levels;
        levels.push_back(next);
    }
}

// ---- the question

std::vector<TypeResInfoBig> PetAlbumQuestion::_costs() const {
    std::vector<TypeResInfoBig> costs;
    for (const T_PetAlbum* level : GetNextPetAlbums(m_all)) AddCosts(costs, level->Cost);
    // The sums of many levels are listed by number: resources, then items.
    const auto number = [](const TypeResInfoBig& cost) { return cost.kind == GoodsKind::Item ? cost.id : cost.kind; };
    if (m_all) std::ranges::stable_sort(costs, {}, number);
    return costs;
}

// Lacking items are left out, because Refresh disables the OK button for them.
static std::vector<Player_Res::ResItem> lackingOf(const std::vector<TypeResInfoBig>& costs) {
    std::vector<Player_Res::ResItem> lacking;
    for (const TypeResInfoBig& cost : costs)
        if (cost.kind != GoodsKind::Item && !IsPlayerTypeResEnough(&cost))
            lacking.push_back({GetChangeResType(cost.kind), cost.amount});
    return lacking;
}

void PetAlbumQuestion::Ask(BaseFrame* owner, int text, bool all) {
    m_owner = owner;
    m_all = all;
    const auto levels = GetNextPetAlbums(all);
    if (levels.empty()) return;
    // The text takes the notes of the highest level to be reached: for levels 4 to 6, those of 6.
    AlertSimpleItemFrame::m_pThis->Show(Phrase::Notice, FormatText(GetTextInfo(text), {levels.back()->Notes}),
                                        [this](bool confirmed, int) {
                                            if (confirmed) _confirm();
                                            // Cleared after _confirm, which still needs the owner
                                            // for the supply dialog.
                                            m_owner = nullptr;
                                        });
    // Has to follow Show, as Refresh does nothing until the dialog is open.
    Refresh();
}

void PetAlbumQuestion::Refresh() {
    constexpr int MakeUpFor = 36646;
    AlertSimpleItemFrame* question = AlertSimpleItemFrame::m_pThis.Shown();
    // The dialog is shared, so m_owner tells whether the open one belongs to this question.
    if (!m_owner || !question) return;
    const auto costs = _costs();
    question->SetButtonOKTextId(lackingOf(costs).empty() ? Phrase::Ok : MakeUpFor);
    question->SetItems(ToItemCells(costs));
    question->SetButtonOKEnabled(std::ranges::all_of(
        costs, [](auto& cost) { return cost.kind != GoodsKind::Item || IsPlayerTypeResEnough(&cost); }));
}

void PetAlbumQuestion::_confirm() {
    constexpr int TooLittle = 36598;
    const auto lacking = lackingOf(_costs());
    if (lacking.empty()) return RequestPetAlbum(m_all);
    if (!Player_Res::AlertSupplyWithItem(lacking, m_owner)) ShowMsg(TooLittle);
}
