/*
 * Runs a screen with two views, the three heroes and the levels of one of them. The tab sets
 * m_isElite, which picks the set of heroes and the range of levels; a tap on a hero stores m_hero
 * and opens his levels, and the highlighted level is the one that is fought. The state of the
 * trial lives in Player_HeroTrial: its changes arrive as HeroTrialChanged and redraw the screen
 * through _refresh, while SecondPassed keeps the countdowns moving.
 */
#include "Classes/UI/Hero/HeroNewBattleFrame.h"

#include "Classes/DBC/StaticDB_DefensiveBattle.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroTrial.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Player_HeroTrial.h"
#include "Classes/Logic/Payment/Player_Fund.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/DeviceClock.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/DefensiveBattleHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/EventHelpFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Hero/HeroBattleShowHeroFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

constexpr const char *Three = "CanvasHeroes", *One = "CanvasHero", *Plain = "#CanvasTabs.ButtonNormal",
                     *Elite = "#CanvasTabs.ButtonElite";
constexpr u16 MoreAttempts = 57;
constexpr int LastPlain = Player_HeroTrial::LastPlain;

static Player_HeroTrial* trial() { return Player_HeroTrial::m_pThis; }
static const StaticDB::HeroTrialSettings& settings() { return StaticDB::GetHeroTrialSettings(); }
// An attempt can be added only below DungenNum, even if the item is at hand.
static bool canAddAttempt() {
    return CItemMgr::m_pThis->CanUseItem(MoreAttempts) && trial()->GetAttempts() < settings().DungenNum;
}

// A second tap soon after the last one would pay or fight twice.
static bool isSoonAgain(engine::TimeStamp& last, int milliseconds) {
    // A refused tap doesn't move the time: with 300 ms, taps at 0, 200 and 350 let the third
    // through, as it is measured from the first. An accepted tap plays the sound here, since these
    // buttons are bound without one.
    if (!HasPassed(milliseconds, last)) return true;
    last = engine::Director::instance()->now();
    PlayClickSound();
    return false;
}

void HeroNewBattleFrame::_initUI() {
    Click("ButtonClose", &HeroNewBattleFrame::_back);
    Click("CanvasHeroes.ButtonInfo", [this] { EventHelpFrame::m_pThis->Show(this, EventHelp_HeroTrial); });
    Click("CanvasHeroes.ButtonHeroes", [this] { HeroBattleShowHeroFrame::m_pThis->Show(this, m_isElite); });
    Click("#Button", [] { my<Player_GiftTask>()->DoRequestGiftTaskInfo(0); });
    Click("CanvasTimes.ImageAdd", [this] {
        if (canAddAttempt()) FunctionHelp::WantToDo(Help_Item, MoreAttempts, this);
    });
    Click("#ButtonRefresh", &HeroNewBattleFrame::_exchangeHeroes, Audio_None);
    Click("#ButtonFight", &HeroNewBattleFrame::_fight, Audio_None);
    _bindTabClick("#CanvasTabs", &HeroNewBattleFrame::_clickTab);
    // The tag holds the hero's id, which _refreshHeroes puts there, so one handler serves the
    // three cells.
    ForEach("#CanvasCells.CanvasCell%d", 1, 3,
            [this](D_Canvas& cell, int) { cell.OnClick([this](D_Control* cell) { _chooseHero(cell->getTag()); }); });
    m_levels.Bind(this, "CanvasHero.ListBoxLvs", &HeroNewBattleFrame::_fillLevel);
    m_levels.OnClick(this, &HeroNewBattleFrame::_showLevel);
    const auto look = [](bool isOn) {
        return [isOn](HeroNewBattleFrame*, D_Canvas& cell, int) {
            cell.Visible({{"ImageN", !isOn}, {"LabelN", !isOn}, {"ImageS", isOn}, {"LabelS", isOn}});
        };
    };
    m_levels.OnHighlight(this, look(true), look(false));
}

void HeroNewBattleFrame::_initData() {
    Listen(HeroTrialChanged, &HeroNewBattleFrame::_refresh);
    Listen(SecondPassed, &HeroNewBattleFrame::_updateSecond);
    _showView(false);
    // Asks the server when the local data can't settle things: there are no attempts, or a refresh
    // is neither free nor counting down.
    if (!trial()->GetAttempts() || (!trial()->IsRefreshFree() && !trial()->GetRefreshTime())) RequestHeroBattleInfo();
    // Uses the same limit as _clickTab, so the elite tab is opened only when it won't be refused.
    _triggerTabClick(trial()->GetPassed() >= LastPlain ? Elite : Plain);
    _refreshAttempts();
    _refreshRefresh();
    _refreshFund();
}

void HeroNewBattleFrame::Show() {
    BaseFrame2::Show();
    StepManager::m_pThis->checkStep(true);
}

bool HeroNewBattleFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame2::RiseToTop(above, popped);
    if (FrameManager::m_pThis->GetTopFrame() == this) _refresh();
    return rises;
}

void HeroNewBattleFrame::_showView(bool levels) { Visible({{Three, !levels}, {One, levels}}); }

void HeroNewBattleFrame::_back() {
    if (Get(Three)->isVisible()) return Close(false);
    _showView(false);
    _refreshHeroes();
}

void HeroNewBattleFrame::_refreshFund() {
    Visible("#Button", my<Player_Fund>()->HasFund(5) || my<Player_Fund>()->HasFund(6));
}

// The hero whose levels are shown may be beaten or gone.
void HeroNewBattleFrame::_refresh() {
    if (!IsShow()) return;
    const HeroInvadeData* invaders = _invaders();
    bool waits = false;
    // The level view stays only if m_hero is still among the three and unbeaten. After an exchange
    // that removes him, or without data from the server, nothing matches and the screen falls back
    // to the heroes. The levels are never opened from here.
    for (size_t i = 0; invaders && i < 3; ++i) waits |= invaders->heroes[i] == m_hero && invaders->beaten[i] != 1;
    if (!waits) _showView(false);
    _refreshAttempts();
    _refreshHeroes();
    _refreshRefresh();
    _refreshFund();
}

// ---- the three

void HeroNewBattleFrame::_clickTab(D_Control* tab) {
    constexpr int ForElite = 2, Closed = 34524;
    // A refused player is sent to the plain tab by a nested click, which ends there as long as
    // that tab's tag isn't 2.
    if (tab->getTag() == ForElite && Refuse(trial()->GetPassed() < LastPlain, Closed)) return _triggerTabClick(Plain);
    m_isElite = tab->getTag() == ForElite;
    _refreshHeroes();
}

const HeroInvadeData* HeroNewBattleFrame::_invaders() {
    const std::vector<HeroInvadeData>& all = trial()->GetInvaders();
    // The flag serves as an index, 0 for plain and 1 for elite. If the list has one entry, elite
    // gives null instead of reading past the end.
    return m_isElite < all.size() ? &all[m_isElite] : nullptr;
}

void HeroNewBattleFrame::_refreshHeroes() {
    const HeroInvadeData* invaders = IsShow() ? _invaders() : nullptr;
    if (!invaders) return;
    ForEach("#CanvasCells.CanvasCell%d", 1, 3, [&](D_Canvas& cell, int n) {
        const int id = invaders->heroes[size_t(n) - 1];
        // _chooseHero gets this tag as the hero's id. n counts from 1 and the arrays from 0, so
        // cell 1 shows heroes[0].
        cell.setTag(id);
        const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(id));
        if (!hero) return;
        cell.Image("ImageHero", GetHeroPicture(*hero));
        cell.Grey("ImageHero", invaders->beaten[size_t(n) - 1]);
        cell.TextId("LabelName", hero->NameID);
        cell.Image("ImageFrame", m_isElite ? "ui/res/HeroBattle/trial_bg_1.png" : "ui/res/HeroBattle/trial_bg_3.png");
        cell.Visible({{"ImageElite", m_isElite}, {"ImageNormal", !m_isElite}});
    });
}

void HeroNewBattleFrame::_chooseHero(int hero) {
    constexpr int IsBeaten = 36528, OfElite = 36527, OfPlain = 129007;
    const HeroInvadeData* invaders = _invaders();
    if (!invaders) return;
    for (size_t i = 0; i < 3; ++i)
        if (invaders->heroes[i] == hero && Refuse(invaders->beaten[i] == 1, IsBeaten)) return;
    // Must be set before _showLevels, which selects a level and so leads to _showLevel, where
    // m_hero is read.
    m_hero = hero;
    _showView(true);
    TextId("CanvasHero.LabelTitle", m_isElite ? OfElite : OfPlain);
    _showLevels();
}

// ---- levels of a hero

void HeroNewBattleFrame::_showLevels() {
    // Say LastPlain is 10 and Levels 15: the elite tab lists 11 to 15. With 12 passed, next is 2,
    // the index of level 13; with all 15 passed the clamp keeps it at 4, the last one.
    const int before = m_isElite ? LastPlain : 0, count = m_isElite ? Player_HeroTrial::Levels - LastPlain : LastPlain;
    std::vector<int> levels;
    for (int level = before + 1; level <= before + count; ++level) levels.push_back(level);
    const int next = std::clamp(trial()->GetPassed() - before, 0, count - 1);
    m_levels.HighlightItemCell(-1);
    m_levels.BindAndSelect(levels, next);
    D_ListBox* list = m_levels.GetListBox();
    // The view is moved by rows: index 7 with 5 cells a row is in row 1, the second.
    list->AdjustViewAtIndex(next / list->CellsPerRow(), false, Adjust_Center);
}

void HeroNewBattleFrame::_fillLevel(D_Canvas& cell, int level) {
    const bool isOpen = trial()->IsOpen(level);
    cell.Visible({{"ImageN", true}, {"LabelN", true}, {"ImageS", false}, {"LabelS", false}});
    // Both labels get the text, because the highlight swaps which one is visible. Elite levels are
    // numbered from 1 again: with LastPlain 10, level 12 reads L2.
    for (const char* label : {"LabelN", "LabelS"})
        cell.Text(label, "L%d", level > LastPlain ? level - LastPlain : level);
    cell.SetTouchEnable(isOpen);
    cell.Image("ImageN", isOpen ? "ui/res/HeroBattle/btn_trial_02.png" : "ui/res/HeroBattle/btn_trial_03.png");
}

void HeroNewBattleFrame::_showLevel(int level) {
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(m_hero));
    if (!hero) return;
    Image("#CanvasInfo.ImageHero", GetHeroPicture(*hero));
    Visible("#CanvasInfo.ImageHero");
    TextId("#CanvasInfo.LabelName", hero->NameID);
    Text("#CanvasInfo.LabelCount", "%d", StaticDB::GetHeroBattleHeroNumByHero(m_hero, level));
    _showRewards(level);
    _refreshAttempts();
}

static T_ItemCustomData cellOf(const T_HeroBattleRewardInfo& reward) {
    // A soul is shown by its hero, so its id comes from another field. A kind without a case of
    // its own is taken as a resource and translated to the id of its cell.
    switch (reward.kind) {
        case T_HeroBattleRewardInfo::Hero:
            return {.id = u32(reward.value), .kind = ItemCell_Hero};
        case T_HeroBattleRewardInfo::Item:
            return {.id = u32(reward.value), .kind = ItemCell_Item};
        case T_HeroBattleRewardInfo::Soul:
            return {.id = u32(reward.hero), .kind = ItemCell_HeroSoul};
        default:
            return {.id = StaticDB::GetDefenceResource(reward.kind), .kind = ItemCell_Res};
    }
}

// Shows a cell for each resource, with the lowest and the highest amount, and a cell for each item.
void HeroNewBattleFrame::_showRewards(int level) {
    constexpr float Gap = 33;
    auto* row = Get<D_Canvas>("#CanvasInfo.CanvasItems");
    // Hidden first, since the row may still show more rewards from the previous level.
    for (D_Control* cell : row->GetControls()) cell->setVisible(false);
    int next = 1;
    const auto fill = [&](const T_HeroBattleRewardInfo& reward, const std::string& amount) {
        // If the layout has fewer cells than there are rewards, the surplus is left out.
        auto* cell = dynamic_cast<D_Canvas*>(row->GetControl(FormatText("CanvasItem%d", {next++})));
        if (!cell) return;
        cell->setVisible(true);
        cell->Get<D_ItemNewCanvas>("ItemNewCanvas")->SetMatchItem(cellOf(reward));
        cell->Text("Label", amount);
    };
    for (const auto& [kind, all] : StaticDB::GetHeroBattleHeroRewardByHero(m_hero, level)) {
        if (kind == T_HeroBattleRewardInfo::Item) {
            std::map<int, T_HeroBattleRewardInfo> items;
            // The same item may be listed more than once; emplace keeps the first entry for each
            // value, so it gets one cell.
            for (const T_HeroBattleRewardInfo& reward : all) items.emplace(reward.value, reward);
            for (const auto& [item, reward] : items) fill(reward, "1");
        } else {
            const bool isHero = kind == T_HeroBattleRewardInfo::Hero;
            // Takes the first and last entries as the lowest and highest amounts, so the list must
            // be sorted and not empty: 100, 200, 500 reads 100-500.
            fill(all[0], isHero ? "1" : FormatText("%d-%d", {all.front().value, all.back().value}));
        }
    }
    CentreRow(row, Gap);
}

// ---- attempts

void HeroNewBattleFrame::_refreshAttempts() {
    if (!IsShow()) return;
    constexpr int Most = 6;  // settings().DungenNum only says below which number attempts come back
    Text("CanvasTimes.Label", "%d/%d", trial()->GetAttempts(), Most);
    Visible("CanvasTimes.ImageAdd", canAddAttempt());
    // Closes a question about using the item once the answer could no longer add an attempt.
    if (!canAddAttempt()) CItemMgr::m_pThis->CloseUseItemAlertFrame(MoreAttempts);
    const bool canFight = trial()->GetAttempts() > 0;
    Grey("#ButtonFight.Image", !canFight);
    ShowLacking(*this, "#ButtonFight.Label", !canFight);
    Get("#ButtonFight")->SetTouchEnable(canFight);
    _updateSecond();
}

void HeroNewBattleFrame::_updateSecond() {
    Visible("#LabelCD", trial()->GetAttempts() < settings().DungenNum);
    Text("#LabelCD", FormatTimeWith2Unit(trial()->GetAttemptTime(), false));
    // Compares the label's state from the last update with the new one to catch the moment the
    // countdown runs out. The old state must be read before the label is changed; on the next
    // update it is false, so the request goes out once for each countdown. Other code that hid or
    // showed this label would upset that.
    const bool waited = Get("#LabelFreeCD")->isVisible(),
               waits = !trial()->IsRefreshFree() && trial()->GetRefreshTime();
    Visible("#LabelFreeCD", waits);
    Text("#LabelFreeCD", FormatTimeWith2Unit(trial()->GetRefreshTime(), false));
    if (waited && !waits && !trial()->IsRefreshFree()) RequestHeroBattleInfo();  // the server counts what is free
}

// ---- three other ones

void HeroNewBattleFrame::_refreshRefresh() {
    if (!IsShow()) return;
    const bool isFree = trial()->IsRefreshFree();
    Visible(
        {{"#ButtonRefresh.Label", !isFree}, {"#ButtonRefresh.Canvas", !isFree}, {"#ButtonRefresh.LabelFree", isFree}});
    ShowPrice(*this, "#ButtonRefresh.Canvas.Label", settings().Refresh);
    CentreRow(Get<D_Canvas>("#ButtonRefresh.Canvas"), 4);
}

void HeroNewBattleFrame::_exchangeHeroes() {
    if (isSoonAgain(m_exchanged, 300)) return;
    if (trial()->IsRefreshFree()) return RequestHeroInvadeRefresh(false, m_isElite);
    PayAlertFrame* dialog = PayAlertFrame::m_pThis;
    const int price = settings().Refresh;
    const bool canPay = GetMainPlayer()->GetCredit() >= price;
    // Paying without the question needs enough credit as well as the player's earlier choice. If
    // he is short, the dialog comes up, and without the box that skips it in future.
    if (canPay && dialog->IsIgnorCheck(PayAlert_RefreshTrial)) return RequestHeroInvadeRefresh(true, m_isElite);
    dialog->DoPay(Pay_Credit, price, PayAlert_RefreshTrial, {1, m_isElite, price}, this);
    if (canPay) dialog->UseIgnorCheckBox(true);
    dialog->setCallBack([this] {
        if (PayAlertFrame::m_pThis->GetReturnValue() >= 1) RequestHeroInvadeRefresh(true, m_isElite);
    });
}

// ---- the battle

void HeroNewBattleFrame::_fight() {
    constexpr int UseAndFight = 10057;
    const int chosen = m_levels.GetHighlighted();
    // A missing level is tested first, so such a tap doesn't start the wait of 1.5 seconds.
    if (chosen < 0 || isSoonAgain(m_fought, 1500)) return;
    const int needed = StaticDB::GetHeroBattleNeedPower(m_levels.GetItemCellData(chosen));
    if (int(GetMainPlayer()->GetBattlePower()) < needed)
        return AlertFrame::m_pThis->Show(Alert_HeroTrial, {needed}, this);
    if (!trial()->GetAttempts() && CItemMgr::m_pThis->CanUseItem(MoreAttempts))
        return FunctionHelp::WantToDo(Help_Item, UseAndFight, this);
    DoStartFight();
}

// Can be called from outside, so it reads the highlight and checks the level anew instead of
// relying on _fight. Power and attempts are checked there and not here.
void HeroNewBattleFrame::DoStartFight() {
    const int chosen = m_levels.GetHighlighted();
    if (chosen < 0) return;
    const int level = m_levels.GetItemCellData(chosen);
    if (trial()->IsOpen(level)) RequestStartHeroBattle(level, m_hero);
}
