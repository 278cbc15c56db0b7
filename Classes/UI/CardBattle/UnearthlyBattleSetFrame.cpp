/*
 * Lets the player put together the line-up for a card battle and starts it. The line-up is the
 * vector in UserLocalData that lineUp() returns; clicks change it in place, and Close saves it.
 * After each change _reflashSel_All marks the chosen cards in the collection and _reflashSel_2
 * draws the line-up again. Cells carry the card number in their tag, which the click handlers
 * read. The enemy's cards and the battle to start both come from Player_Unearthly::GetKind(), so a
 * kind must be set there before Show.
 */
#include "Classes/UI/CardBattle/UnearthlyBattleSetFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Unearthly.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/CardBattle/CardCell.h"
#include "Classes/UI/CardBattle/Moves.h"
#include "Classes/UI/CardBattle/UnearthlyInfoFrame.h"
#include "Classes/UI/CardBattle/UnearthlyMainFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_ListBox.h"

namespace act = engine::act;
using moves::appear;
using moves::play;

constexpr size_t Most = 8;
constexpr int LeftRows = 4, CellsPerRow = 3;
constexpr const char *Enemies = "Main.L.t1.List", *LineUp = "Main.L.t2.List", *Collection = "Main.R.List";
constexpr const char* Nobody = "ui/res/Unearthly/c_b.png";

static Player_Unearthly* cards() { return Player_Unearthly::m_pThis; }
static std::vector<i32>& lineUp() { return UserLocalData::s_pInstance->unearthlyHeroes.heroIds; }
static bool isChosen(i32 card) { return std::ranges::count(lineUp(), card) > 0; }

void UnearthlyBattleSetFrame::Show(const T_UnearthlyKindInfo* kind) {
    if (!kind || IsShow()) return;
    BaseFrame::Show();
    _setTab(CardTab_All);
    _reflashSel_1();
    _reflashSel_2();
    // Comes last because it walks the rows of the two left lists, which must be built by then.
    _enterAnimation();
}

void UnearthlyBattleSetFrame::Close(bool) {
    if (!IsShow()) return;
    BaseFrame::Close(false);
    // The line-up is marked as changed on every close, whether or not a card was moved, and then
    // written.
    UserLocalData::s_pInstance->bChanged[ULD_UNEARTHLY] = true;
    UserLocalData::s_pInstance->FlushData(ULD_UNEARTHLY);
    DoCheckNotify(true);
}

void UnearthlyBattleSetFrame::_initUI() {
    Click("Back", [this] {
        Close(false);
        UnearthlyMainFrame::m_pThis->Show();
    });
    Click("Main.D.Btn", &UnearthlyBattleSetFrame::_start);
    Click("Main.R.ViewBtn", [this] {
        m_views = !m_views;
        _reflashSel_All();
    });
    ForEach("#Tab_%d", CardTab_All, CardTab_Spells,
            [this](D_Canvas& tab, int n) { tab.OnClick([this, n](D_Control*) { _setTab(n); }); });
}

void UnearthlyBattleSetFrame::_setText() {
    TextId("Main.L.t1.Label", 165013);
    TextId("Main.L.t2.Label", 165012);
    TextId("Main.R.Tip", 165014);
    TextId("Main.D.Btn.Label", 34432);
}

void UnearthlyBattleSetFrame::_initData() {
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_UNEARTHLY);
    if (StepManager::m_pThis->IsGuide()) lineUp().clear();
    _keepOwned();
    // No tab button has this value, so the next _setTab sees a change and builds the list even for
    // the tab shown last.
    m_tab = CardTab_None;
    m_views = false;
    Listen(UnearthlyChanged, [this] {
        _keepOwned();
        // _setTab rebuilds the list only for a different tab. The exchange passes the old tab on
        // while m_tab becomes CardTab_None, so the same tab is built again with the new cards.
        _setTab(std::exchange(m_tab, CardTab_None));
        _reflashSel_2();
    });
}

void UnearthlyBattleSetFrame::_keepOwned() {
    // Lost cards go before the cut to Most, so they don't take a place from owned ones: of nine
    // saved cards with one lost, all eight others stay.
    std::erase_if(lineUp(), [](i32 card) { return !cards()->GetCard(u16(card)); });
    if (lineUp().size() > Most) lineUp().resize(Most);
}

// ---- filling the screen

static void fill(D_Canvas& cell, const T_Unearthly_CardData& card) {
    CardCell::Fill(cell, *card.card);
    CardCell::ShowLevel(cell, card);
}

static void popIn(D_Canvas& cell) {
    cell.stopAllActions();
    cell.setScale(0);
    cell.runAction(act::scaleTo(0.2f, 1));
}

void UnearthlyBattleSetFrame::_setTab(int tab) {
    if (tab != m_tab) {
        m_tab = tab;
        CardCell::ShowTabs(*this, tab);
        const std::vector<T_Unearthly_CardData> own = CardCell::CardsOf(tab);
        m_shown.clear();
        for (const T_Unearthly_CardData& card : own) m_shown.push_back(card.card);
        auto* list = Get<D_ListBox>(Collection);
        // Rounds up to whole rows: 7 cards give (7 + 2) / 3 = 3 rows, and the last two cells are
        // hidden below.
        list->Build(int(own.size() + CellsPerRow - 1) / CellsPerRow);
        list->AdjustViewAtIndex(0);
        CardCell::EachCell(*list, [&](D_Canvas& cell, size_t n) {
            cell.setVisible(n < own.size());
            if (n >= own.size()) return;
            cell.setTag(own[n].info.card);
            cell.OnClick([this](D_Control* cell) { _itemClick(cell); });
            fill(cell, own[n]);
            popIn(cell);
        });
    }
    // Runs for an unchanged tab too, so the marks are always brought up to date.
    _reflashSel_All();
}

void UnearthlyBattleSetFrame::_reflashSel_All() {
    Image("Main.R.ViewBtn", m_views ? "ui/res/Unearthly/bs_vm2.png" : "ui/res/Unearthly/bs_vm1.png");
    CardCell::EachCell(*Get<D_ListBox>(Collection), [this](D_Canvas& cell, size_t) {
        if (!cell.isVisible()) return;
        const bool isIn = isChosen(cell.getTag());
        cell.Visible({{"SImg", m_views}, {"Sel", isIn}});
        CardCell::SetGrey(cell, isIn);
    });
}

void UnearthlyBattleSetFrame::_reflashSel_1() {
    const std::vector<const T_UnearthlyCard*>& theirs = cards()->GetKind()->Cards;
    auto* list = Get<D_ListBox>(Enemies);
    list->Build(LeftRows);
    CardCell::EachCell(*list, [&](D_Canvas& cell, size_t n) {
        const bool isThere = n < theirs.size();
        // The signs are hidden before Fill runs, because Fill turns the right one on again through
        // ShowSign; an empty place keeps both hidden.
        cell.Visible({{"Icon", isThere}, {"C1", false}, {"C2", false}});
        for (const char* price : {"AImg", "Num"})  // not all layouts tell it here
            if (cell.GetControl(price)) cell.Visible(price, isThere);
        isThere ? CardCell::Fill(cell, *theirs[n]) : cell.Image("Bkg", Nobody);
    });
}

void UnearthlyBattleSetFrame::_reflashSel_2() {
    auto* list = Get<D_ListBox>(LineUp);
    list->Build(LeftRows);
    CardCell::EachCell(*list, [&](D_Canvas& cell, size_t n) {
        const T_Unearthly_CardData* card = n < lineUp().size() ? cards()->GetCard(u16(lineUp()[n])) : nullptr;
        auto& item = *cell.Get<D_Canvas>("Item");
        // An empty place takes no touches, so a handler left from an earlier card can't run.
        cell.SetTouchEnable(card);
        cell.Visible({{"Add", !card}, {"Item", card}});
        cell.Image("Bkg", card ? FormatText("ui/res/Unearthly/c_b%d.png", {card->card->Quality}) : Nobody);
        // A popIn that was cut short would leave the cell too small, so its scale is restored even
        // for an empty place.
        cell.stopAllActions();
        cell.setScale(1);
        if (!card) return;
        fill(item, *card);
        // The tag still names the card drawn here before, so only changed places pop in. Taking B
        // out of A B C leaves A still, while C pops in at the second place.
        if (cell.getTag() != card->info.card) popIn(cell);
        cell.setTag(card->info.card);
        cell.OnClick([this](D_Control* cell) {
            std::erase(lineUp(), cell->getTag());
            _reflashSel_All();
            _reflashSel_2();
        });
    });
}

// The bar above a list of cards; its tag keeps its resting place.
void UnearthlyBattleSetFrame::_slideIn(const std::string& block, float from) {
    D_Control* bar = Get(block + ".t");
    // The place is read only while the tag is -1, since a later call may find the bar still
    // moving.
    if (bar->getTag() == -1) bar->setTag(int(bar->getPositionX()));
    const float x = float(bar->getTag());
    bar->setOpacity(0);
    // The sign of from gives the side: a bar resting at 200 and 150 wide starts at 50 for -1 and
    // at 350 for 1.
    bar->setPositionX(x + from * bar->getContentSize().width);
    play(bar, {act::delay(0.2f), act::together({act::fadeIn(0.3f), act::moveTo(0.3f, {x, bar->getPositionY()})})});
    appear(Get(block + ".Label"), 0.5f);
}

void UnearthlyBattleSetFrame::_enterAnimation() {
    D_Control* emblem = Get("Main.L.vs");
    emblem->stopAllActions();
    emblem->setOpacity(0);
    emblem->setScale(1.5f);
    emblem->runAction(act::together({act::fadeIn(0.5f), act::scaleTo(0.5f, 1)}));
    D_Control* ground = Get("Main.L.vsbg");
    ground->setVisible(true);
    ground->setOpacity(0);
    ground->setScale(0);
    play(ground, {act::delay(0.3f), act::together({act::fadeIn(0.3f), act::scaleTo(0.3f, 1)})});
    _slideIn("Main.L.t1", -1);
    _slideIn("Main.L.t2", 1);
    for (const char* path : {Enemies, LineUp}) {
        auto* list = Get<D_ListBox>(path);
        for (int row = 0; row < list->Count(); ++row) {
            D_Canvas* cells = list->Data(row);
            cells->stopAllActions();
            cells->setScale(0);
            // The rows open one after another: row 0 at once, row 3 after 0.24 seconds.
            cells->runAction(act::sequence({act::delay(0.08f * float(row)), act::scaleTo(0.3f, 1)}));
        }
    }
}

// ---- clicks

void UnearthlyBattleSetFrame::_itemClick(D_Control* cell) {
    const int card = cell->getTag();
    // In view mode a click opens the card's details and leaves the line-up alone.
    if (m_views) {
        SetPopFrame(UnearthlyInfoFrame::m_pThis);
        return UnearthlyInfoFrame::m_pThis->Show(u16(card));
    }
    // A click takes a chosen card out and puts another in at the end. With Most cards chosen, a
    // further one is ignored without a message.
    if (isChosen(card))
        std::erase(lineUp(), card);
    else if (lineUp().size() < Most)
        lineUp().push_back(card);
    _reflashSel_All();
    _reflashSel_2();
}

void UnearthlyBattleSetFrame::_start() {
    constexpr int TooFew = 165022;
    const u8 least = StaticDB::GetUnearthlyRules().CardLimit;
    // The battle doesn't start with fewer cards than the rules ask for; the message names that
    // number and the screen stays open.
    if (lineUp().size() < least) return MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(TooFew), {least}));
    cards()->UnearthlyBattle(u32(cards()->GetKind()->KindId), lineUp());
}
