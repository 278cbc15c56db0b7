/*
 * Runs the screen that raises one relic by a level or a star, with a third page for exchanging
 * materials. Show checks and stores the relic, and _initData subscribes to changes and opens the
 * page. On the first two pages Reflash redraws from the relic's present state, and _refreshCosts
 * builds the price cell by cell, noting in m_isCovered whether it can be paid and in m_material
 * what can be made. _raise relies on those notes and only sends a request; the change events lead
 * back to Reflash.
 */
#include "Classes/UI/Relics/HolyUpFrame.h"

#include <numeric>
#include <ranges>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/HolyHandler.h"
#include "Classes/UI/Common/Cells/D_CommonRewardItemCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Relics/HolyChipSelFrame.h"
#include "Classes/UI/Relics/HolyFrame.h"
#include "Classes/UI/Relics/HolyLook.h"
#include "Classes/UI/Relics/PageTabs.h"
#include "engine/Action.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/Lacking.h"
#include "uitoolkit/PartAt.h"

using namespace engine;

static const T_HeroHoly_Data* relicOf(int id) { return Player_Holy::m_pThis->GetHeroHolyData(id); }

void HolyUpFrame::Show(int relic, E_HolyUpFrame page) {
    const T_HeroHoly_Data* found = relicOf(relic);
    // An unknown relic or one at level 0 is turned away before any field changes, so a screen that
    // is already open keeps its relic and page.
    if (!found || !found->level) return;
    m_relic = relic;
    m_page = page;
    m_chosen.clear();  // the former choice was for another star
    FormBase::Show(true);
}

constexpr std::array Tabs{"#Tab_1", "#Tab_2", "#Tab_3"};

void HolyUpFrame::_initUI() {
    // A tap on a tab drops the chosen chips. _openPage alone keeps them, which matters when a
    // lacking material's cell leads to the exchange page.
    const auto openPage = [this](int page) {
        m_chosen.clear();
        _openPage(page);
    };
    // Counting from HolyUp_Level gives the three tabs the tags 1, 2 and 3, the values of
    // E_HolyUpFrame.
    BindPageTabs(*this, openPage, Tabs, HolyUp_Level);
    Click("#Next", [this] { _step(true); });
    Click("#Pre", [this] { _step(false); });
    Click("#Btn", &HolyUpFrame::_raise);
    Click(
        "Bkg", [this] { m_exchange.TakeTyped(); }, Audio_None);
    m_exchange.Bind(*this, {.page = "Main.L3", .made = "#ItemEx", .button = "#BtnEx"});
}

void HolyUpFrame::_setText() {
    WriteTexts(*this, {{"#Title_2", 113046},
                       {"#Title_3", 175103},
                       {"#MaxTip", Phrase::HighestLevel},
                       {"#Tab_1.Label", 117727},
                       {"#Tab_2.Label", 2406},
                       {"#Tab_3.Label", 160451},
                       {"#BtnEx.Label", 160451},
                       {"#Label", 175113}});
}

void HolyUpFrame::_initData() {
    Listen(ItemChanged, &HolyUpFrame::_itemChanged);
    Listen(ResourceChanged, &HolyUpFrame::Reflash);
    Listen(HolyChanged, &HolyUpFrame::_relicChanged);
    _openPage(m_page);
}

void HolyUpFrame::_doClose() {
    m_exchange.Stop();
    FormBase::_doClose();
}

void HolyUpFrame::_openPage(int page) {
    constexpr TabNames Names{{255, 255, 255}, {127, 87, 59}, true};
    m_page = E_HolyUpFrame(page);
    MarkPageTab(*this, page, {"Img", "ui/res/common/btn_sel02.png", "ui/res/common/btn_nor01.png", Names}, Tabs);
    Visible({{"Main.L", page != HolyUp_Exchange}, {"Main.L3", page == HolyUp_Exchange}});
    page == HolyUp_Exchange ? _openExchange() : Reflash();
}

void HolyUpFrame::_openExchange() {
    constexpr int Common = 3389, Title = 175127;
    _setTitle(Title);
    // m_material is left from the last Reflash of a price page. It is 0 if no cost there could be
    // made or the relic was at its maximum, and then the common item is opened.
    m_exchange.Open(m_material ? m_material : Common);
}

void HolyUpFrame::_setTitle(int text) {
    SetTitle(GetTextInfo(text));
    if (GetControl("#Title_1")) TextId("#Title_1", text);
}

// HolyFrame moves its own selection and returns the new relic. The choice is cleared because it
// was made for the former relic's star.
void HolyUpFrame::_step(bool next) {
    const int relic = HolyFrame::m_pThis->SelNext(next);
    if (!relicOf(relic)) return;
    m_relic = relic;
    m_chosen.clear();
    Reflash();
}

void HolyUpFrame::_itemChanged(u16 item) { m_page == HolyUp_Exchange ? m_exchange.ItemChanged(item) : Reflash(); }

void HolyUpFrame::_relicChanged(u16 id) {
    // A change to the raised relic itself makes the choice outdated, as its next star may have
    // another price.
    if (id == m_relic) m_chosen.clear();
    // Another relic may now have fewer chips to spare than were chosen from it, so the choice is
    // capped: 5 chosen with 3 left becomes 3. It is never raised again by itself.
    for (auto& [quality, chosen] : m_chosen)
        if (const auto found = chosen.find(id); found != chosen.end())
            found->second = std::min(found->second, relicOf(id)->GetSpareChips(relicOf(m_relic)));
    Reflash();
}

// ---- after an upgrade

void HolyUpFrame::Reflash() {
    // Events can arrive while the screen is hidden or on the exchange page, which m_exchange
    // draws; neither case needs a redraw here.
    const T_HeroHoly_Data* relic = IsShow() ? relicOf(m_relic) : nullptr;
    if (!relic || m_page == HolyUp_Exchange) return;
    const bool isStar = m_page == HolyUp_Star;
    const bool isDone = isStar ? relic->IsAtLastStar() : relic->level >= relic->info->MaxLv;
    _setTitle(relic->info->NameID);
    const bool hasOthers = HolyFrame::m_pThis->CountActive() > 1;
    Visible({{"#Next", hasOthers}, {"#Pre", hasOthers}, {"#MaxTip", isDone}, {"#Items", !isDone}});
    auto* cell = Get<D_CommonRewardItemCanvas>("#Item.Item");
    cell->SetItem({GoodsKind::Relic, relic->id, 0});
    cell->Visible({{"CanvasItem.CanvasHoly.C1", false}, {"CanvasItem.CanvasHoly.C2", false}});
    cell->Text("CanvasItem.LabelNum", "Lv%d", int(relic->level));
    ShowHolyStars(*Get<D_Canvas>("#Item.Star_1"), *relic);
    ShowHolyAttributes(*this, "#A_%d", "Num_1", *relic->info, relic->star, relic->level);
    _showNext(*relic, isDone);
    // Must be reset before _refreshCosts, which sets it anew; otherwise a material from another
    // relic or page would stay behind.
    m_material = 0;
    if (!isDone) _refreshCosts(*relic);
    // At the maximum no costs are counted, so m_isCovered still holds an older result; the
    // disabled button keeps _raise from using it.
    Enable("#Btn", !isDone);
}

// Shows the relic's stars, over which the next star fades in and out; if it awakens the relic, all stars do.
static void blinkNext(D_Canvas& row, const T_HeroHoly_Data& relic) {
    constexpr float Seconds = 1.2f;
    ShowHolyStars(row, relic, 1);
    const std::string won = FormatText("a%d", {int(relic.GetStar(1).Star)});
    for (const auto& star : row.GetControls()) {
        // Only the star to be won is visible, found by its name, such as "a3" for Star 3. When the
        // step awakens the relic, the whole row blinks instead.
        star->setVisible(relic.IsAwakened(1) || star->GetName() == won);
        if (relic.IsAwakened(1)) row.Image(star->GetName(), "ui/res/Holy/star01.png");
        // Reflash comes here repeatedly. Without the stop, endless fades would pile up on a star,
        // and a fade cut short would leave it half transparent.
        star->stopAllActions();
        star->setOpacity(255);
        star->runAction(act::forever(act::sequence({act::fadeOut(Seconds), act::fadeIn(Seconds)})));
    }
}

void HolyUpFrame::_showNext(const T_HeroHoly_Data& relic, bool isDone) {
    constexpr int LevelUp = 117727, StarUp = 2406, Awaken = 34546;
    const bool isStar = m_page == HolyUp_Star, awakens = isStar && !isDone && relic.IsAwakened(1);
    if (isDone)
        for (const char* next : {"#A_1.Num_2", "#A_2.Num_2"}) TextId(next, Phrase::Maximum);
    else
        ShowHolyAttributes(*this, "#A_%d", "Num_2", *relic.info, size_t(relic.star + isStar), relic.level + !isStar);
    const bool hasNextStar = isStar && !isDone;
    Visible({{"#C_1", !hasNextStar},
             {"#C_2", hasNextStar},
             {"#Item.Star_1", isStar},
             {"#Item.Star_2", hasNextStar},
             {"#Item.LvlUp", !isStar}});
    Text("#C_1.Label", relic.DescribePassive());
    TextId("#Btn.Label", awakens ? Awaken : isStar ? StarUp : LevelUp);
    if (!isStar) {
        Text("#Item.LvlUp.L_1", "Lv.%d", int(relic.level));
        isDone ? TextId("#Item.LvlUp.L_2", Phrase::Maximum) : Text("#Item.LvlUp.L_2", "Lv.%d", relic.level + 1);
    }
    // What follows describes the next star, which doesn't exist on the level page or after the
    // last star.
    if (!hasNextStar) return;
    blinkNext(*Get<D_Canvas>("#Item.Star_2"), relic);
    TextId("#Title_4", awakens ? 175120 : 175118);
    TextId("#Title_5", awakens ? 175119 : 175117);
    Text("#C_2.C_21.Label", relic.DescribePassive(1));
    Text("#C_2.C_22.Label", relic.DescribePassive());
}

// ---- prices

// What holds the prices: in some layouts they scroll.
static D_Canvas* contentOf(D_Canvas* items) {
    auto* view = dynamic_cast<D_ScrollViewEx*>(items);
    return view ? view->GetContent() : items;
}

static void placeCosts(D_Canvas* items, int count) {
    // Fewer costs stand further apart: two get a gap of 80, three 40 and four 0.
    const float gap = 40 * float(4 - count);
    D_Canvas* row = contentOf(items);
    // Cells beyond the count are left from a longer price and are hidden, not removed, so that
    // _nextCell can use them again.
    for (size_t i = size_t(count); i < row->GetControls().size(); ++i) row->GetControls()[i]->setVisible(false);
    if (auto* view = dynamic_cast<D_ScrollViewEx*>(items)) {
        const Size seen = view->getViewSize();
        // The content is at least as wide as the view: a row of 300 in a view of 500 gets 500,
        // while a longer one keeps its width and scrolls.
        view->setContentSize({std::max(Tool_forceDoLayout(row, gap), seen.width), seen.height});
    }
    PlaceRow(row, gap);
}

void HolyUpFrame::_refreshCosts(const T_HeroHoly_Data& relic) {
    m_costs = 0;
    // Starts as true because each cost can only turn it to false; a single lacking cost is enough
    // to block _raise.
    m_isCovered = true;
    if (m_page == HolyUp_Level) {
        if (const T_HeroHolyLvl* step = StaticDB::GetHeroHolyLvl(relic.info->Quality, relic.level))
            for (const TypeResInfoBig& cost : step->OrdinaryCost) _addCost(cost);
    } else if (const T_HeroHolyStar* step = StaticDB::GetHeroHolyStar(relic.info->Quality, relic.star)) {
        for (const TypeResInfoBig& cost : step->OrdinaryCost) _addCost(cost);
        if (step->HolyChip) _addCost({GoodsKind::RelicChip, relic.id, step->HolyChip});
        for (const auto& [quality, count] : step->GeneralChip)
            if (count) _addChips(relic, quality, count);
    }
    placeCosts(Get<D_Canvas>("#Items"), m_costs);
}

// Hands out the row's cells in order, with m_costs as the index of the next. When the row has run
// out, its first cell is cloned: with four cells in use, the fifth is appended as "Item5".
D_ItemNewCanvas* HolyUpFrame::_nextCell() {
    D_Canvas* row = contentOf(Get<D_Canvas>("#Items"));
    if (size_t(m_costs) == row->GetControls().size())
        row->Append(PartAt(row, 0)->Clone(), FormatText("Item%d", {m_costs + 1}));
    auto* place = PartAt<D_Canvas>(row, size_t(m_costs++));
    place->setVisible(true);
    place->HideLeftovers({"Add"});
    D_ItemNewCanvas& cell = ItemIn(*place, true);
    cell.SetClickEnabled(true);
    // A reused cell may still carry the action of the cost it showed before, so that is cleared
    // first.
    cell.SetCallback({}, false);
    return &cell;
}

// Adds a price in goods the player holds. If an item is lacking but can be made from others, its
// cell gets a plus and opens the exchange page.
void HolyUpFrame::_addCost(const TypeResInfoBig& cost) {
    D_ItemNewCanvas* cell = _nextCell();
    const bool isEnough = IsPlayerTypeResEnough(&cost);
    m_isCovered &= isEnough;
    const bool isMade = cost.kind == GoodsKind::Item && StaticDB::GetItemExChangeList(cost.id);
    // Noted even if the player has enough, so that the exchange tab opens on this material too.
    // With several such costs, the last one counts.
    if (isMade) m_material = cost.id;
    if (isMade && !isEnough)
        cell->SetCallback(
            [this](D_Control*) {
                _openPage(HolyUp_Exchange);
                return true;
            },
            true);
    cell->SetTypeResInfoBig(cost);
    ShowLacking(*cell, "LabelNum", !isEnough);
    cell->SetPlusVisible(isMade && !isEnough);
}

// Adds a price in chips of any relics of one quality. What counts is the number chosen, not the
// number held: with 4 and 3 chosen from two relics, a price of 10 is still uncovered.
void HolyUpFrame::_addChips(const T_HeroHoly_Data& relic, u8 quality, int count) {
    D_ItemNewCanvas* cell = _nextCell();
    const auto counts = std::views::values(m_chosen[quality]);
    const int chosen = std::accumulate(counts.begin(), counts.end(), 0);
    m_isCovered &= chosen >= count;
    cell->SetNone(count, -1);
    ShowLacking(*cell, "LabelNum", chosen < count);
    cell->SetCallback(
        [this, quality, count, raised = &relic](D_Control*) {
            HolyChipSelFrame::m_pThis->Show(quality, count, raised, [this, quality](const Chosen& chips) {
                // Replaces the choice for this quality alone; Reflash then counts all costs again
                // and so updates m_isCovered.
                m_chosen[quality] = chips;
                Reflash();
            });
            return true;
        },
        true);
    cell->Visible({{"ImageQuality", true}, {"ImageIcon", true}});
    cell->Image("ImageQuality", GetHeroHolyBkg(quality));
    cell->Image("ImageIcon", "ui/res/Holy/holy_%d.png", int(quality));
    cell->SetPlusVisible(true);
}

void HolyUpFrame::_raise() {
    if (!m_isCovered) return ShowMsg(Phrase::TooLittle);
    std::vector<HolyChips> chips;
    if (m_page == HolyUp_Star)
        for (const auto& [quality, chosen] : m_chosen)
            for (const auto& [relic, count] : chosen)
                if (count) chips.push_back({u32(relic), count});
    RequestHolyUpGrade(m_relic, m_page == HolyUp_Star, chips);
}
