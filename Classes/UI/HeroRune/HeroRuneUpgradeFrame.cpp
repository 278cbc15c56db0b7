/*
 * Raises a hero's inscription by one level or, with the box ticked, as far as the held resources
 * and the items in the bag reach. _refresh rebuilds the window from the hero: _plan sets the goal,
 * its costs and whether they are covered, and then _showGain and _showCosts draw that, so the plan
 * must come first. It runs again when the box is clicked or when the hero, items or resources
 * change. A click on the button relies on the last plan for many levels, while RequestNextLevel
 * checks a single level anew and also serves the rune page.
 */
#include "Classes/UI/HeroRune/HeroRuneUpgradeFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/ItemSupplies.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_HeroRune.h"
#include "Classes/Logic/Payment/Player_TriggerGift.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/RuneHandler.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Hero/AddCosts.h"
#include "Classes/UI/HeroRune/HeroRuneSmithingFrame.h"
#include "Classes/UI/Payment/PayType.h"
#include "uitoolkit/D_Label.h"

constexpr int TooLittle = 34330;

void HeroRuneUpgradeFrame::_initUI() {
    Get<D_PropertyCanvas>("CanvasMain.PropertyAttack")->SetPropertyTip(Attr_Attack);
    Get<D_PropertyCanvas>("CanvasMain.PropertyHP")->SetPropertyTip(Attr_HP);
    Click("#CanvasButtons.ButtonUpgrade", &HeroRuneUpgradeFrame::_onClickButtonUpgrade);
    Click("#CanvasButtons.ButtonGet", [] {
        if (Player_Power::m_pThis->CheckFeatureOpen(Feature_Runes)) HeroRuneSmithingFrame::m_pThis->ShowDecompose(true);
    });
    _bindCheckBoxClick(
        "#CanvasCheckBox.CheckBox", [this](D_Control*, bool) { _refresh(); }, false);
    m_list.Bind(this, "#CanvasItems.ListBox", &HeroRuneUpgradeFrame::_fillCost);
}

void HeroRuneUpgradeFrame::Show(Hero* hero, bool animated) {
    // The hero must be set first, because the refresh in _initData returns early without one.
    m_hero = hero;
    AlertSimpleFrame::Show(animated);
}

void HeroRuneUpgradeFrame::_initData() {
    SetButtonOKVisible(false);
    // Unticked before the refresh, so a fresh opening plans a single level.
    _setCheckBoxSelected("#CanvasCheckBox.CheckBox", false);
    _refresh();
    Listen({HeroChanged, ItemChanged, ResourceChanged}, &HeroRuneUpgradeFrame::_refresh);
}

void HeroRuneUpgradeFrame::_setText() {
    // m_listX keeps the list's place in the layout. _placeList moves the list, so reading the
    // position on later calls would let the shifts add up.
    if (m_readingSide.IsNew()) m_listX = m_list.GetListBox()->getPositionX();
}

void HeroRuneUpgradeFrame::Close(bool animated) {
    if (GetRoot()) _stopUIEffect("CanvasMain.ImageFire");
    AlertSimpleFrame::Close(animated);
}

bool HeroRuneUpgradeFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = AlertSimpleFrame::RiseToTop(above, popped);
    // A window above may have changed what the player holds, so its closing renews the plan. The
    // item popup is the one exception.
    if (popped != ItemInfoPopFrame::m_pThis) _refresh();
    return rises;
}

// ---- the reachable level

void HeroRuneUpgradeFrame::_plan(const Inscription& inscription) {
    constexpr int HighestAtOnce = 200;
    const bool all = _isMaxSelected();
    const int level = m_hero->inscriptionLevel, breach = StaticDB::GetInscriptionBreachLvl();
    // With the box ticked, the plan goes up to the breach level, or up to 200 from there on. If
    // the breach lies at 50, a hero of level 12 plans up to 50. The cap must fit into u8, since
    // next is cast to it below.
    const int last = !all ? level + 1 : level < breach ? breach : HighestAtOnce;
    const auto canPay = [all](const TypeResInfoBig& cost) {
        const i64 held = Inscription::HeldOf(cost);
        // Bag items count when the box is ticked, and just for resources, which have kind 0. A
        // cost of 500 with 300 held and 250 in supplies is payable then, but not for a single
        // level.
        return held >= cost.amount || (all && !cost.kind && held + ItemSupplies(cost.id).GetTotal() >= cost.amount);
    };
    // The next level is the fallback, so its gain and price are shown even when it can't be paid.
    // m_isCovered tells the two cases apart. inscription.next must be set here.
    m_goal = inscription.next;
    m_costs = Inscription::CostsOf(*m_goal);
    m_isCovered = false;
    std::vector<TypeResInfoBig> sum;
    for (int next = level + 1; next <= last; ++next) {
        const T_InscriptionLvlInfo* row = StaticDB::GetInscriptionLvlInfo(u8(next));
        if (!row || m_hero->info->Star < row->StarNeed) break;
        AddCosts(sum, Inscription::CostsOf(*row));
        // The levels are paid together, so the sum is tested and not the single row. With 300 held
        // and levels costing 100, 150 and 200, the sums are 100, 250 and 450: the goal is two
        // levels up, for 250.
        if (!std::ranges::all_of(sum, canPay)) break;
        m_goal = row;
        m_costs = sum;
        m_isCovered = true;
    }
    if (all && m_isCovered) _prepareAutoFillItems();
}

// Items from the bag replace missing resources.
void HeroRuneUpgradeFrame::_prepareAutoFillItems() {
    // The items are gathered apart, because adding to m_costs inside the loop over it would
    // invalidate the iteration.
    std::vector<ItemInfo> items;
    for (TypeResInfoBig& cost : m_costs) {
        const i64 held = Inscription::HeldOf(cost);
        if (cost.kind || held >= cost.amount) continue;
        ItemSupplies supplies(cost.id, ItemSupplies::HighestNumber);
        const i64 left = supplies.UseMore(supplies.UseWhole(cost.amount - held));
        // A negative rest is what the items give beyond the need, and it spares held resources.
        // For a cost of 500 with 300 held, items worth 250 leave -50, so 250 of the resource
        // remain as the cost. A cost that drops to 0 is removed below.
        cost.amount = i32(std::max<i64>(held + std::min<i64>(left, 0), 0));
        for (const ItemInfo& item : supplies.GetUsed()) items.push_back(item);
    }
    std::erase_if(m_costs, [](const TypeResInfoBig& cost) { return !cost.amount; });
    for (const ItemInfo& item : items) m_costs.push_back({GoodsKind::Item, item.id, item.count});
}

static void show(D_ItemNewCanvas& cell, const TypeResInfoBig& cost) {
    // Holdings are i64 but the cell takes i32, so larger ones are capped instead of wrapping
    // around.
    const ItemAmounts amounts{.count = cost.amount,
                              .ownedCount = i32(std::min<i64>(Inscription::HeldOf(cost), INT32_MAX))};
    cost.kind ? cell.SetItem(cost.id, amounts) : cell.SetRes(cost.id, amounts);
}

void HeroRuneUpgradeFrame::_refresh() {
    constexpr int FirstPhase = 44369, SecondPhase = 2081, AllDone = 125726, BreachHint = 2089;
    if (!IsShow() || !m_hero || !m_hero->info) return;
    const Inscription inscription(*m_hero);
    const bool rises = inscription.phase == Inscription::First || inscription.phase == Inscription::Second;
    const bool isFirst = inscription.phase == Inscription::First;
    SetTitleId(isFirst ? FirstPhase : SecondPhase);
    TextId("#CanvasButtons.ButtonUpgrade.Label", inscription.phase == Inscription::Breach ? Phrase::Breach
                                                 : isFirst                                ? FirstPhase
                                                                                          : SecondPhase);
    Image("CanvasMain.ImageFire", isFirst ? "ui/res/HeroNew/spar_04.png" : "ui/res/HeroNew/spar_05.png");
    Visible({{"CanvasMain.LabelAttackNext", rises},
             {"CanvasMain.LabelHPNext", rises},
             {"CanvasMain.CanvasLevels", rises},
             {"CanvasMain.LabelHint", !rises},
             {"#CanvasCheckBox", rises},
             {"#CanvasButtons.ButtonGet", !isFirst && inscription.phase != Inscription::Breach}});
    if (!rises) TextId("CanvasMain.LabelHint", inscription.next ? BreachHint : AllDone);
    Enable("#CanvasButtons.ButtonUpgrade", inscription.next);
    CentreRow(Get<D_Canvas>("#CanvasCheckBox"), 0);
    PlaceRow(Get<D_Canvas>("#CanvasButtons"), Gaps_Between);
    // Phases that plan nothing must end up with no costs. _showGain takes the empty list as a sign
    // that there is no goal, so an old m_goal isn't read.
    m_costs.clear();
    if (rises) _plan(inscription);
    _showGain(inscription);
    _showCosts(rises);
}

// Some layouts have a row of places for a few costs beside the list.
void HeroRuneUpgradeFrame::_showCosts(bool rises) {
    constexpr size_t Places = 3;
    constexpr const char* Row = "CanvasMain.CanvasItems1";
    auto* row = dynamic_cast<D_Canvas*>(GetControl(Row));
    // areFew includes that the row exists, so the return below also guards the use of row. Without
    // a row the list shows even a single cost.
    const bool areFew = row && m_costs.size() <= Places;
    Visible("#CanvasItems", rises && !areFew);
    m_list.BindItemDatas(std::vector<TypeResInfoBig>(m_costs));
    _placeList();
    if (row) row->setVisible(rises && areFew);
    if (!areFew) return;
    for (size_t i = 0; i < Places; ++i) {
        auto* cell = row->Get<D_ItemNewCanvas>(FormatText("ItemNewCanvas%d", {i + 1}));
        cell->setVisible(i < m_costs.size());
        if (i < m_costs.size()) show(*cell, m_costs[i]);
    }
    PlaceRow(row, Gaps_Around);
}

// Up to four costs stand in the middle.
void HeroRuneUpgradeFrame::_placeList() {
    constexpr size_t InSight = 4;
    constexpr int Each = 111;
    D_ListBox* list = m_list.GetListBox();
    const float free = float(list->_width()) - float(m_costs.size()) * GetFixedSize(Each);
    // Half of the free width is the shift: at a scale of 1, three costs of 111 in a list 555 wide
    // leave 222, so they move by 111. Five costs or more stay at the layout's place. IsArial()
    // turns the direction.
    const float aside = m_costs.size() > InSight ? 0 : free / 2;
    list->setPositionX(m_listX + (IsArial() ? -aside : aside));
}

void HeroRuneUpgradeFrame::_showGain(const Inscription& inscription) {
    const int attack = inscription.now ? inscription.now->Attack : 0, hp = inscription.now ? inscription.now->Hp : 0;
    auto& main = *Get<D_Canvas>("CanvasMain");
    main.Text("LabelAttack", "+%d", attack);
    main.Text("LabelHP", "+%d", hp);
    if (m_costs.empty()) return;
    // The label shows the difference to the goal and not its total: 120 now and 150 at the goal
    // give +30, over several levels too.
    main.Text("LabelAttackNext", "+%d", m_goal->Attack - attack);
    main.Text("LabelHPNext", "+%d", m_goal->Hp - hp);
    main.TextId("CanvasLevels.LabelLevel", Phrase::Level, Inscription::Shown(m_hero->inscriptionLevel));
    main.TextId("CanvasLevels.LabelLevelNext", Phrase::Level, Inscription::Shown(m_goal->Lvl));
}

// Beside a plus the amounts are smaller. The labels' tags keep the layout's size.
void HeroRuneUpgradeFrame::_fillCost(D_Canvas& cell, const TypeResInfoBig& cost) {
    constexpr int Small = 20;
    auto& item = *cell.Get<D_ItemNewCanvas>("ItemNewCanvas");
    show(item, cost);
    for (const char* name : {"LabelNum", "LabelNum2"}) {
        auto* label = item.Get<D_Label>(name);
        // The tag takes the font size before the first change. A cell may be filled again, and
        // without the tag a label once set to 20 couldn't return to its own size.
        if (label->getTag() <= 0) label->setTag(int(label->GetFontSize()));
        label->SetFontSize(float(item.IsPlusEnabled() ? Small : label->getTag()));
    }
    item.Refresh(true);
}

// ---- raising the inscription

static void offerPack(const Hero& hero) {
    if (Inscription(hero).phase == Inscription::Second)
        Player_TriggerGift::m_pThis->AskAgainst(Lack_Inscription, hero.id);
}

static bool hasStars(const Hero& hero, const T_InscriptionLvlInfo& next) {
    constexpr int NeedsStars = 44372;
    if (hero.info->Star >= next.StarNeed) return true;
    MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(NeedsStars), {next.StarNeed}));
    return false;
}

// Ties the upgrade to a payment of this type. order[0] is the hero's id from the list that
// RequestNextLevel hands over, so that list and the number of parameters must agree.
static const PayTypes s_payments({
    {PayAlert_Inscribe,
     {.parameters = 1,
      .pay = [](auto& order) { RequestUpgradePosy(order[0], 1, false, nullptr); },
      .showsCaller = true}},
});

// True means that the request has gone out. The upgrade button plays its glow just in that case.
bool HeroRuneUpgradeFrame::RequestNextLevel(const Hero& hero, BaseFrame* from) {
    const T_InscriptionLvlInfo* next = Inscription(hero).next;
    if (!next) return false;
    const auto canPay = [](const TypeResInfoBig& cost) { return Inscription::HeldOf(cost) >= cost.amount; };
    if (std::ranges::all_of(Inscription::CostsOf(*next), canPay)) {
        if (!hasStars(hero, *next)) return false;
        Player_HeroRune::m_pThis->DoRequestUpgradePosy(hero.id, false);
        return true;
    }
    // Supply is offered for these two resources, without those that the level doesn't cost. If
    // AlertSupplyWithItemToType returns true, the pack and the message are skipped, but the result
    // is still false.
    std::vector<Player_Res::ResItem> missing{{ResourceType::Crystal, next->Crystal},
                                             {ResourceType::BlueEssence, next->Essence}};
    std::erase_if(missing, [](const Player_Res::ResItem& need) { return !need.amount; });
    if (Player_Res::AlertSupplyWithItemToType(missing, PayAlert_Inscribe, {hero.id}, from)) return false;
    offerPack(hero);
    ShowMsg(TooLittle);
    return false;
}

void HeroRuneUpgradeFrame::_onClickButtonUpgrade() {
    constexpr u16 Glow = 424;
    const Inscription inscription(*m_hero);
    if (!inscription.next || !hasStars(*m_hero, *inscription.next)) return;
    // A breach is a single step, whatever the box says.
    const bool all = _isMaxSelected() && inscription.phase != Inscription::Breach;
    if (!all) {
        if (!RequestNextLevel(*m_hero, this)) return;
    } else {
        // This comes from the last _refresh, which listens to changes of the hero, items and
        // resources.
        if (!m_isCovered) {
            offerPack(*m_hero);
            return ShowMsg(TooLittle);
        }
        Player_HeroRune::m_pThis->DoRequestUpgradePosy(m_hero->id, true);
    }
    _stopUIEffect("CanvasMain.ImageFire");
    _playUIEffect(Glow, "CanvasMain.ImageFire");
}
