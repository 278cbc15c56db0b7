/*
 * Runs the Red Challenge screen, whose two tabs show the current boss and the choice of a hero.
 * Everything drawn is read afresh from the mode's state and settings, so a redraw after a server
 * answer is enough to bring the page up to date. _changeTab is the one way to switch or redraw a
 * tab. A fight goes from _challenge, which checks attempts and bag space, to the team tab and from
 * there to _start.
 */
#include "Classes/UI/Campaign/RedChallengeFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_RedChallenge.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_TalentCanvas.h"
#include "Classes/UI/Hero/FighterPowers.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Task/ClaimRewards.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_ProgressEx.h"

#define MAIN "MainCanvs."
#define BUTTONS MAIN "CanvasInfo.CanvasButtons."
constexpr int Complete = 115128;

static Player_GameSystem* mode() { return Player_GameSystem::m_pThis; }
static const RedChallengeState& state() { return mode()->GetRC().state; }
static const StaticDB::RedChallengeSettings& settings() { return StaticDB::GetRCSettings(); }
// Clamped because callers use the result as a condition: with BattleNum 3 and 4 used, -1 would
// count as attempts left.
static int attemptsLeft() { return std::max(settings().BattleNum - state().used, 0); }
// The price list is also the limit, one entry for each purchase: with 3 prices and 1 bought, 2
// remain. The size is cast to int so that the subtraction can go below zero before it is clamped.
static int forSale() { return std::max(int(settings().NumPrice.size()) - state().bought, 0); }
static int exchangesLeft() { return std::max(int(settings().RefreshPrice.size()) - state().refreshes, 0); }
static bool isClosed() {
    return Refuse(!mode()->IsRCActive(), Phrase::NotOpenToYou) || Refuse(mode()->IsRedChallengeComplete(), Complete);
}

// Once the list is used up the last price stays, since the button shows a price even then: for
// prices 10, 20, 30 and 5 refreshes it gives 30. The test for an empty list must come first, as
// size() - 1 would wrap around.
static int exchangePrice() {
    const std::vector<i32>& prices = settings().RefreshPrice;
    return prices.empty() ? 0 : prices[std::min<size_t>(state().refreshes, prices.size() - 1)];
}

// ---- the screen

void RedChallengeFrame::_initUI() {
    Click("HeroTeamCanvs.ButtonBack", [this] { _changeTab(RedChallenge_Main); });
    // The check stands here and not in _buyAttempt, because _challenge has already made it when it
    // calls that method.
    Click(MAIN "CanvasTimes.ImageAdd", [this] {
        if (!isClosed()) _buyAttempt();
    });
    Click(BUTTONS "ResetCanvs", &RedChallengeFrame::_renewBoss);
    Click(BUTTONS "ReduceBtn", &RedChallengeFrame::_exchangeBoss);
    Click(BUTTONS "Challenge", &RedChallengeFrame::_challenge);
    Click("HeroTeamCanvs.CanvasVS.StartBtn", &RedChallengeFrame::_start);
    m_levels.Bind(this, MAIN "CanvasInfo.LevelListBox", &RedChallengeFrame::_fillLevel);
    m_heroes.Bind(this, "HeroTeamCanvs.CanvsBottom.HeroListBox", &RedChallengeFrame::_fillHero);
    m_heroes.OnClick(this, &RedChallengeFrame::_choose);
}

void RedChallengeFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    Close(false);
}

void RedChallengeFrame::_initData() {
    // A choice from an earlier visit is dropped before the tab is drawn.
    m_hero = 0;
    _changeTab(RedChallenge_Main);
    // Fills the two countdowns at once instead of leaving them until the next tick.
    Update();
}

void RedChallengeFrame::ShowFrame() {
    FormBase::ShowFrame();
    // Must follow the base call, since Refresh does nothing while the frame is not shown.
    Refresh();
}

void RedChallengeFrame::Refresh() {
    if (IsShow()) _changeTab(m_tab);
}

// Each tab is redrawn as it is entered, so the hidden one may be out of date without harm.
void RedChallengeFrame::_changeTab(E_RedChallengeFrameTab tab) {
    m_tab = tab;
    Visible({{"MainCanvs", tab == RedChallenge_Main}, {"HeroTeamCanvs", tab == RedChallenge_Team}});
    if (tab == RedChallenge_Team) return _updateTeam();
    _updateBoss();
    _updateLevels();
    _updateBottom();
}

void RedChallengeFrame::Update() {
    Text(MAIN "CanvasTime.Label", FormatTimeWith2Unit(mode()->GetRCTime(), false));
    Text(MAIN "CanvasTimes.LabelCD", FormatTimeWith2Unit(u32(ServerDayLeft()), false));
}

void RedChallengeFrame::RespRedChallengeRefresh(const MSG_RESP_RED_CHALLENGE_REFRESH* message) {
    constexpr int Turns = 736;
    // The new boss is drawn before the effect plays over its skills.
    Refresh();
    // A bought attempt leaves the boss as he was, so nothing turns; on the team tab the skills of
    // the main page are hidden.
    if (message->operation == RedDeal_Attempt || m_tab != RedChallenge_Main) return;
    for (D_Control* skill : _skillsOf(*Get<D_Canvas>(MAIN "BossCanvs"))->GetControls()) _playUIEffect(Turns, skill);
}

// ---- the boss

void RedChallenge::ShowFighter(D_Canvas& panel, const T_HeroInfo& info, int level) {
    panel.Image("ImageHero", GetHeroPicture(info));
    PlayBreathingAnim(panel.Get("ImageHero"));
    panel.TextId("LabelName", info.NameID);
    SetHeroCamp(panel.Get<D_Image>("ImageCamp"), &info);
    panel.Image("CanvasStar.ImageStar", GetHeroNewAwakeResources(info.Awake));
    panel.Text("CanvasStar.LabelStar", "%d", info.Star);
    panel.TextId("CanvasStar.LabelLv", Phrase::ShortLevel, level);
}

static void showHealth(D_Canvas& panel) {
    // A boss nobody has fought counts as 100 of 100, whatever hp the state holds. For a fought one
    // the maximum is at least 1, which keeps the division for the percentage valid.
    const i64 most = state().boss.isFought ? std::max<i64>(state().maxHP, 1) : 100,
              now = state().boss.isFought ? state().hp : 100;
    // Both values are halved together, so the proportion stays: 3,000,000,000 becomes
    // 1,500,000,000, which fits. This is enough up to twice INT_MAX.
    const int unit = most > INT_MAX ? 2 : 1;  // the bar counts in int
    auto* bar = panel.Get<D_ProgressEx>("Pro");
    bar->SetMaximum(int(most / unit));
    bar->SetContentValue(int(now / unit));
    // Uses the undivided values and cuts off the fraction: 999 of 1000 shows 99%, so 100% means
    // full health.
    panel.Text("LabelPro", "(%d%%)", int(float(now) / float(most) * 100));
}

static void showSkills(D_Canvas& row) {
    const RedChallengeBoss boss = state().boss;
    ShowPowers({.talent = row.Get<D_TalentCanvas>("TalentCanvs.TalentCanvas"),
                .soulArms = row.Get<D_TalentCanvas>("SoulArmsSkillCanvs.TalentCanvas"),
                .runes = {row.Get<D_ItemNewCanvas>("PosyCanvs.ItemNewCanvas"),
                          row.Get<D_ItemNewCanvas>("RunesCanvs.ItemNewCanvas")}},
               BossPowers{.talent = boss.talent, .runes = {boss.posy, boss.rune}, .soulArmsSkill = boss.soulArmsSkill});
}

void RedChallengeFrame::_fillBoss(D_Canvas& panel) {
    const T_HeroInfo* info = StaticDB::GetHeroInfo(state().boss.hero);
    // For an unknown hero the panel keeps what it showed before.
    if (!info) return;
    RedChallenge::ShowFighter(panel, *info, state().boss.level);
    showHealth(panel);
    if (StaticDB::GetTalentInfo(state().boss.talent)) showSkills(*_skillsOf(panel));
}

// A layout has them on the panel, or beside it.
D_Canvas* RedChallengeFrame::_skillsOf(D_Canvas& panel) {
    return panel.GetControl("CanvasSkills") ? panel.Get<D_Canvas>("CanvasSkills")
                                            : Get<D_Canvas>(MAIN "CanvasInfo.CanvasSkills");
}

void RedChallengeFrame::_updateBoss() {
    _fillBoss(*Get<D_Canvas>(MAIN "BossCanvs"));
    const bool isFought = state().boss.isFought;
    // A fought boss who survived can be renewed, one not yet fought can be exchanged; both draw on
    // the same count of exchanges. _renewBoss repeats this condition, so change the two together.
    Visible(BUTTONS "ResetCanvs", isFought && state().hp && exchangesLeft());
    Price(BUTTONS "ReduceBtn.label", exchangePrice(), GetMainPlayer()->GetCredit());
    Text(BUTTONS "ReduceBtn.times", "(%d/%d)", exchangesLeft(), int(settings().RefreshPrice.size()));
    // Greyed for the same reasons for which _exchangeBoss refuses, apart from the mode being
    // closed.
    Grey(BUTTONS "ReduceBtn.Image", isFought || !attemptsLeft() || !exchangesLeft());
}

void RedChallengeFrame::_updateLevels() {
    constexpr int Level = 165017;
    TextId(MAIN "CanvasInfo.LabelTitle", Level, state().level + 1);
    const T_RedChallengeTheme* theme = StaticDB::GetRCTheme(mode()->GetRC().theme);
    if (!theme) return;
    std::vector<int> levels(theme->BOSS.size());
    // The cells need only their index; _fillLevel compares it with the state.
    for (size_t i = 0; i < levels.size(); ++i) levels[i] = int(i);
    m_levels.BindItemDatas(std::move(levels), true);
}

void RedChallengeFrame::_fillLevel(D_Canvas& cell, int level) {
    // Levels count from 0. With state level 2, cells 0 to 2 are open, 2 is highlighted and 3 is
    // locked. After the last victory no cell is highlighted.
    const bool isOpen = level <= state().level, isCurrent = level == state().level && !mode()->IsRedChallengeComplete();
    cell.Visible({{"ImageLock", !isOpen}, {"label", isOpen}});
    cell.Text("label", "%d", level + 1);
    cell.Image("BkImg", isCurrent ? "ui/res/Red/Bottom_level_02.png" : "ui/res/Red/Bottom_level_01.png");
    for (const char* picture : {"BkImg", "ImageLock"}) cell.Grey(picture, !isOpen);
}

void RedChallengeFrame::_updateBottom() {
    constexpr int EndsIn = 917630, BeginsIn = 101008;
    if (D_Control* caption = GetControl(MAIN "CanvasTime.Caption")) {
        TextId(MAIN "CanvasTime.Caption", mode()->IsRCActive() ? EndsIn : BeginsIn);
        // Placed after the text is set, because the width of the caption depends on it.
        PlaceAfter(caption, Get(MAIN "CanvasTime.Label"), 16);
    }
    // GetRCReward counts levels from 1, the state from 0.
    const std::vector<TypeResInfoBig> rewards = mode()->GetRCReward(state().level + 1);
    // Shows four rewards at most; the minimum keeps the range inside a shorter list.
    Rewards("#CanvasItems", {rewards.begin(), rewards.begin() + std::min<ptrdiff_t>(ssize(rewards), 4)},
            {.gap = 38, .centred = true});
    Text(MAIN "CanvasTimes.Label", "%d/%d", attemptsLeft(), settings().BattleNum);
    Visible(MAIN "CanvasTimes.ImageAdd", !attemptsLeft() && forSale());
    // Stays lit without attempts as long as one can be bought, because the click then leads to the
    // purchase.
    Grey(BUTTONS "Challenge.Image",
         !mode()->IsRCActive() || mode()->IsRedChallengeComplete() || (!attemptsLeft() && !forSale()));
}

// ---- buttons

void RedChallengeFrame::_buyAttempt() {
    // Also guards the index below: something is for sale only while bought is less than the number
    // of prices.
    if (Refuse(!forSale(), Phrase::NoMoreTries)) return;
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, settings().NumPrice[state().bought], PayAlert_AddRedChallenge, {}, this);
}

void RedChallengeFrame::_exchangeBoss() {
    constexpr int IsFought = 140005, NoMore = 140006;
    // The first reason that applies ends the chain, so the order decides which one the player is
    // told.
    if (isClosed() || Refuse(state().boss.isFought, IsFought) || Refuse(!exchangesLeft(), NoMore) ||
        Refuse(!attemptsLeft(), Phrase::NoAttempts))
        return;
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, exchangePrice(), PayAlert_RefreshRedChallenge, {}, this);
}

void RedChallengeFrame::_renewBoss() {
    if (Refuse(!mode()->IsRCActive(), Phrase::NotOpenToYou)) return;
    // Silent otherwise, since _updateBoss hides the button in those cases.
    if (state().boss.isFought && state().hp && exchangesLeft())
        AlertFrame::m_pThis->Show(Alert_RefreshChallenge, {}, this);
}

void RedChallengeFrame::_challenge() {
    if (isClosed()) return;
    // Buying ends this click; the player has to press again to go on to the team.
    if (!attemptsLeft()) return _buyAttempt();
    // Items need room; of other rewards the player gets as much as fits.
    const std::vector<TypeResInfoBig> rewards = mode()->GetRCReward(state().level + 1);
    std::vector<ItemInfo> items;
    for (const TypeResInfoBig& reward : rewards)
        if (reward.kind == GoodsKind::Item) items.push_back({reward.id, u16(reward.amount)});
    // A full bag stops the player here, before he picks a hero for a fight whose items he could
    // not take.
    if (const ADDITEM_ERROR error = CItemMgr::m_pThis->CheckAddItemToBagIsSatisfy(items))
        return CItemMgr::m_pThis->ShowAddItemErrorTip(error, nullptr, false);
    // The tab opens from the callback, so a question about full stacks can come first. The battle
    // itself begins only in _start.
    ClaimUnlessStacksAreFull(
        rewards, this, [this] { _changeTab(RedChallenge_Team); }, Question_Shrinking);
}
