/*
 * Prices the next level of one hero's fate and starts the upgrade once that price can be met. Show
 * stores the fate's mark and the caller's HeroChooseInfo, and _fill redraws the price from them
 * whenever items or resources change. _costs turns the level's table row into entries for the
 * cells, _lacks picks out the resources that fall short, and m_canUpgrade carries the verdict from
 * _fill to _upgrade. The choice of heroes is shared with HeroChooseFrame through the same
 * HeroChooseInfo, from which _chosen counts them.
 */
#include "Classes/UI/HeroFate/HeroNewFateUpgradeFrame.h"

#include "Classes/DBC/OldGoodsKind.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HeroFate.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/HeroFate/HeroMainFateSubFrame.h"
#include "Classes/UI/Payment/PayType.h"
#include "uitoolkit/D_Canvas.h"

void HeroNewFateUpgradeFrame::Show(int mark, HeroChooseInfo* choice) {
    // Both values are stored before the base class opens the form, because Refresh writes through
    // m_choice and _fill looks up the fate by m_mark. The choice must not be null.
    m_mark = u16(mark);
    m_choice = choice;
    FormBase::Show(true);
}

void HeroNewFateUpgradeFrame::_initUI() {
    Click("#BtnUp", &HeroNewFateUpgradeFrame::_upgrade);
    HideLeftovers({"#ItemLIst", "#CanvasItems.CanvasItem4"});  // no level costs more than three things
    Get<D_Canvas>("#CanvasItems")->ForEach("CanvasItem%d", 1, 3, [](D_Canvas& place, int) {
        place.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetClickEnabled(true);
    });
}

void HeroNewFateUpgradeFrame::_initData() {
    Listen({ItemChanged, ResourceChanged}, &HeroNewFateUpgradeFrame::_fill);
    Refresh();
}

void HeroNewFateUpgradeFrame::Refresh() {
    *m_choice = {.card = 1, .itemsPerHero = 5};
    _fill();
}

int HeroNewFateUpgradeFrame::_chosen() const {
    // Items count in whole heroes: 2 cards and 12 items at 5 per hero make 2 + 12 / 5 = 4, and the
    // 2 odd items add nothing. The divisor must not be zero; Refresh sets it to 5.
    return m_choice->chosenCards + m_choice->chosenItems / m_choice->itemsPerHero;
}

static const T_HeroFateLvInfo* levelOf(u16 mark) {
    const T_HeroFateInfo* info = StaticDB::GetHeroFateInfo(mark);
    return info ? StaticDB::GetHeroFateLvInfoByType(info->Type, Player_HeroFate::m_pThis->GetHeroFateLv(mark))
                : nullptr;
}

// The button works if only resources are missing, because the player can still buy those.
void HeroNewFateUpgradeFrame::_fill() {
    const SingleHeroFateInfo* fate = Player_HeroFate::m_pThis->GetSingleHeroFateInfo(m_mark);
    if (!IsShow() || !fate) return;
    const T_HeroFateLvInfo* level = levelOf(m_mark);
    // A missing level row is treated like the highest level, so the code after the early return
    // can use level without a check.
    const bool isHighest = !level || fate->level >= Player_HeroFate::GetMaxLv(m_mark);
    Visible({{"#MaxTip", isHighest}, {"#CanvasItems", !isHighest}});
    if (GetControl("#CanvasNext")) Visible("#CanvasNext", !isHighest);
    _fillGain(fate->level, isHighest);
    m_canUpgrade = !isHighest;
    if (isHighest) return Enable("#BtnUp", false);

    const int points = Player_HeroFate::m_pThis->GetMapTotleHeroFate(fate->map);
    HeldOf("#CanvasOwn.LabelOwn", points, level->Fate);
    Text("#CanvasOwn.LabelNeed", "/%d", level->Fate);
    m_canUpgrade = points >= level->Fate;
    m_choice->needed = level->HeroNO;
    const std::vector<T_ItemCustomData> costs = _costs();
    auto* cells = Get<D_Canvas>("#CanvasItems");
    cells->ForEach("CanvasItem%d", 1, 3, [&](D_Canvas& place, int n) {
        place.setVisible(n <= int(costs.size()));
        if (!place.isVisible()) return;
        const T_ItemCustomData& cost = costs[n - 1];
        auto* cell = place.Get<D_ItemNewCanvas>("ItemNewCanvas");
        cell->SetMatchItem(cost);
        // The cells are reused at each refill and the costs can land in other places, so the
        // previous callback is cleared before the hero cost gets its own.
        cell->SetCallback(nullptr, false);
        if (cost.kind == ItemCell_Hero) cell->SetCallback([this](D_Control*) { return _chooseHeroes(), true; }, true);
        // The &= keeps an earlier shortfall, of points or of another cost, from being overwritten.
        if (cost.kind != ItemCell_Res) m_canUpgrade &= cost.ownedCount >= cost.count;
    });
    PlaceRow(cells, Gaps_Around);
    Enable("#BtnUp", m_canUpgrade);
}

// Heroes can only be given up once all other costs are covered.
void HeroNewFateUpgradeFrame::_chooseHeroes() {
    HeroChooseFrame::m_pThis->Show(m_choice, int(m_mark), true);
    HeroChooseFrame::m_pThis->SetCallback([this] {
        _fill();
        // _fill has just set m_canUpgrade without regard to resources, so this stricter check has
        // to come after it.
        m_canUpgrade &= _lacks().empty();
        Enable("#BtnUp", m_canUpgrade);
    });
}

// Shows the attribute that the next level raises, or at the highest level the one that it has raised.
void HeroNewFateUpgradeFrame::_fillGain(int level, bool isHighest) {
    std::array<u32, 8> now, next;
    Player_HeroFate::GetHeroFateAttr(now.data(), m_mark, u8(level));
    // Level 4 is compared with level 5, but a highest level 10 with level 9, as nothing lies above
    // it.
    Player_HeroFate::GetHeroFateAttr(next.data(), m_mark, u8(isHighest ? level - 1 : level + 1));
    u8 raised = 0;
    // If several attributes differ, the last one in this order wins; if none does, raised stays 0.
    for (u8 place : {0, 1, 2, 4, 5, 6, 7})  // no fate gives hit damage
        if (next[place] != now[place]) raised = place;
    Text("#LabelLvNum", "%d", level);
    Text("#LabelLvAddNum", "+1");
    Text("#LabeLPropertyNum", "+%d", now[raised]);
    Text("#LabelPropertyAddNum", "+%d", next[raised]);
    Get<D_PropertyCanvas>("#PropertyIcon")->SetPropertyTip(Hero::ConvertToHeroAttr(raised));
}

std::vector<T_ItemCustomData> HeroNewFateUpgradeFrame::_costs() const {
    std::vector<T_ItemCustomData> costs;
    const T_HeroFateLvInfo* level = levelOf(m_mark);
    if (!level) return costs;
    for (const TypeResInfoBig& cost : level->costs) {
        const bool isItem = cost.kind == OldGoodsKind_Item;
        // A resource is named by its kind, not by its id. The converted type is also the key by
        // which _lacks groups the shortfalls.
        costs.push_back({.id = isItem ? cost.id : Player_Res::ConvertResourcesItem2PlayerResType(cost.kind),
                         .count = cost.amount,
                         .ownedCount = i32(Player_HeroFate::GetHeld(cost)),
                         .kind = isItem ? ItemCell_Item : ItemCell_Res});
    }
    if (level->HeroNO)
        costs.push_back({.id = Player_HeroFate::m_pThis->GetSingleHeroFateInfo(m_mark)->hero,
                         .count = level->HeroNO,
                         .ownedCount = _chosen(),
                         .kind = ItemCell_Hero});
    // Cells are filled by position, so this order decides what stands where. Entries with the same
    // id keep the table's order.
    std::ranges::stable_sort(costs, {}, &T_ItemCustomData::id);
    return costs;
}

std::vector<Player_Res::ResItem> HeroNewFateUpgradeFrame::_lacks() const {
    std::map<i32, i32> lacks;  // what the costs take, by resource that falls short
    // The whole cost is added, not the difference: a cost of 100 with 30 held adds 100, not 70.
    for (const T_ItemCustomData& cost : _costs())
        if (cost.kind == ItemCell_Res && cost.ownedCount < cost.count) lacks[i32(cost.id)] += cost.count;
    std::vector<Player_Res::ResItem> all;
    for (const auto& [type, amount] : lacks) all.push_back({type, amount});
    return all;
}

void HeroNewFateUpgradeFrame::_upgrade() {
    constexpr int SomethingMissing = 119024;
    if (!m_canUpgrade) return ShowMsg(SomethingMissing);
    const std::vector<Player_Res::ResItem> lacks = _lacks();
    // Resources are looked up afresh at the press, since m_canUpgrade can be true while some are
    // short.
    if (lacks.empty()) return HeroMainFateSubFrame::m_pThis->FataLvUpgrade(0);
    if (!Player_Res::AlertSupplyWithItemToType(lacks, PayAlert_RaiseFate, {})) ShowMsg(Phrase::NoSubstitute);
}
