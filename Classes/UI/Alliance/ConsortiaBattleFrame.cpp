/*
 * Runs a window with three tabs and a help page. ChangeTab shows one of them and fills it from
 * Player_ConsortiaBattle. Requests go out on opening, on return to the window, on taps and from a
 * timer; the answers come back as events, which _initData subscribes to and which redraw the
 * current page. m_tab, m_selected and m_isLoading hold the page, the chosen opponent and whether a
 * ranking page is awaited.
 */
#include "Classes/UI/Alliance/ConsortiaBattleFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_ConsortiaBoss.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Alliance/Player_ConsortiaBattle.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Alliance/ConsortiaBattleMemberFrame.h"
#include "Classes/UI/Common/TallTab.h"
#include "engine/Action.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/Lacking.h"

// A macro, so that the compiler can join it with the literal after it: REWARD "TeamTxt" becomes
// "CanvasMain.BottomCanvas.CanvasReward.TeamTxt".
#define BOTTOM "CanvasMain.BottomCanvas."
#define REWARD BOTTOM "CanvasReward."

enum E_Text : int { Closed = 34601, TakesNoPart = 34602 };
constexpr const char* Opponents = "CanvasMain.ListBoxOpponents";
// Seconds between two requests for reports while their page is open.
constexpr float ReportPause = 5;

static Player_ConsortiaBattle* battle() { return Player_ConsortiaBattle::m_pThis; }

// ---- the window

void ConsortiaBattleFrame::_initUI() {
    constexpr int Wealth = 18;
    // From the help page this leads back to the opponents; from the other pages it closes the
    // window.
    Click("BackImg", [this] { m_tab == CiaBattle_Help ? ChangeTab(CiaBattle_Opponents) : Close(true); });
    // The tag holds the tab's number, which _tabBtnClick turns back into an E_CiaBattleTab. So the
    // values 1 to 3 of the enum have to match the names CanvasTab_1 to CanvasTab_3.
    ForEach("CanvasTab_%d", CiaBattle_Opponents, CiaBattle_Report, [this](D_Canvas& tab, int n) {
        tab.setTag(n);
        tab.OnClick([this](D_Control* tab) { _tabBtnClick(tab); });
    });
    Click(
        BOTTOM "ImgAdd", [] { battle()->Recover(); }, Audio_None);
    // The click handler is given just the icon, so the tag carries the resource number.
    Get(REWARD "ImgWealth")->setTag(Wealth);
    Click(REWARD "ImgWealth", [this](D_Control* icon) { _IconClick(icon); });
    // No range check is needed here: _requestRankPageInfo drops page -1 and a page past the end.
    Click("CanvasRank.PageCanvs.PreCanvs", [this] { _requestRankPageInfo(m_rank.alliance, m_rank.page - 1); });
    Click("CanvasRank.PageCanvs.NextCanvs", [this] { _requestRankPageInfo(m_rank.alliance, m_rank.page + 1); });
    constexpr std::pair<const char*, int> Icons[] = {{"CanvasRank.InfoCanvs.PowerCanvas.Img", 16},
                                                     {"CanvasRank.InfoCanvs.ScoreCanvas.Img", 20}};
    for (const auto& [path, resource] : Icons) {
        Get(path)->setTag(resource);
        Click(path, [this](D_Control* icon) { _IconClick(icon); });
    }
    auto* list = Get<D_ListBox>(Opponents);
    list->SetScrollEnabled(false);
    // The four cells are made once and refilled later by _showMainUI. That keeps m_selected, a
    // plain pointer to one of them, valid across redraws.
    for (int i = 0; i < 4; ++i)
        list->Append()
            ->Get<D_Canvas>("CanvasItem")
            ->OnClick([this](D_Control* item) { _opponentItemClick(item); }, Audio_None);
}

void ConsortiaBattleFrame::_setText() {
    constexpr std::pair<const char*, int> Texts[] = {
        {"CanvasTab_1.Label", 34583},
        {"CanvasTab_2.Label", 34590},
        {"CanvasTab_3.Label", 1512},
        {REWARD "TeamTitle", 34586},
        {REWARD "PersonTitle", 34587},
        {REWARD "TeamRewardTitle", 34588},
        {BOTTOM "LabelTitle", 60313},
        {"HelpCanvs.RuleCanvs.SelectNameLabel", Phrase::HowItWorks},
        {"HelpCanvs.RewardIntroCanvs.SelectNameLabel", Phrase::Rewards},
        {"CanvasRank.InfoCanvs.RankCanvas.LabelTitle", 34590},
        {"CanvasRank.InfoCanvs.PowerCanvas.LabelTitle", 34591},
        {"CanvasRank.InfoCanvs.ScoreCanvas.LabelTitle", 34592},
        {"ReportCanvs.InfoCanvs.DefSucTitle", 34104},
        {"ReportCanvs.InfoCanvs.DefFailTitle", 34105},
    };
    for (const auto& [path, text] : Texts) TextId(path, text);
    ScrollText("HelpCanvs.RuleCanvs.LabelTip", GetTextInfo(34596));
    ScrollText("HelpCanvs.RewardIntroCanvs.LabelTip", GetTextInfo(34597));
}

void ConsortiaBattleFrame::Show(FormBase* parent) {
    // Without a parent, the main frame set earlier stays.
    if (parent) SetMainFrame(parent);
    FormBase::Show(true);
}

void ConsortiaBattleFrame::_initData() {
    Listen(SecondPassed, &ConsortiaBattleFrame::_updateTime);
    Listen(ConsortiaBattleChanged, &ConsortiaBattleFrame::_refresh);
    Listen(ConsortiaBattleRankCame, &ConsortiaBattleFrame::_takeRank);
    Listen(ConsortiaBattleReportsCame, &ConsortiaBattleFrame::_updateReport);
    Listen(SessionResumed, [this] { _setLoading(false); });  // the answer may be lost
    if (!battle()->IsConsortiaBattleInit()) battle()->MyRequestConsortiaBattleTime();
    if (battle()->IsConsortiaBattleStart()) battle()->MyRequestConsortiaBattleInfo();
    // Starts the pause anew with the request below, so the timer doesn't send a second one right
    // after it.
    m_untilReports = ReportPause;
    battle()->MyRequestConsortiaBattleReport();
    // Drops the choice of an earlier visit before ChangeTab draws the cells.
    _setOpponentItemSelect(nullptr);
    ChangeTab(CiaBattle_Opponents);
}

void ConsortiaBattleFrame::ShowFrame() {
    if (!GetRoot()) return;  // a member list can be opened without this screen
    if (battle()->IsConsortiaBattleStart()) battle()->MyRequestConsortiaBattleInfo();
    m_untilReports = ReportPause;
    battle()->MyRequestConsortiaBattleReport();
    FormBase::ShowFrame();
    // The other pages are redrawn when their answers arrive.
    if (m_tab != CiaBattle_Opponents) return;
    _updateSelfBaseInfo();
    _updateChallengeBtn();
}

void ConsortiaBattleFrame::_doClose() {
    _stopUIEffect(REWARD "ImgFlag");
    // If the window closes while a ranking page is awaited, a flag left set would block ranking
    // requests at the next opening.
    _setLoading(false);
    FormBase::_doClose();
}

void ConsortiaBattleFrame::_refresh() {
    if (!IsShow()) return;
    if (!battle()->IsConsortiaBattleInit()) battle()->MyRequestConsortiaBattleTime();
    // Choosing the current tab again is the way to redraw it with the new data.
    ChangeTab(m_tab);
}

void ConsortiaBattleFrame::ChangeTab(E_CiaBattleTab tab) {
    // Set first, because _updateTime and _updateTabsUI, called further down, read it.
    m_tab = tab;
    const bool isHelp = tab == CiaBattle_Help;
    Visible({{"TitleBkgCanvs", isHelp},
             {"TitleLabel", isHelp},
             {"CanvasTab_1", !isHelp},
             {"CanvasTab_2", !isHelp},
             {"CanvasTab_3", !isHelp},
             {"HelpCanvs", isHelp},
             {"CanvasMain", tab == CiaBattle_Opponents},
             {"CanvasRank", tab == CiaBattle_Rank},
             {"ReportCanvs", tab == CiaBattle_Report}});
    if (isHelp) TextId("TitleLabel", Phrase::Rules);
    if (tab == CiaBattle_Opponents) _showMainUI();
    if (tab == CiaBattle_Rank) _showRankUI();
    if (tab == CiaBattle_Report) _showReportUI();
    // Comes after the page is filled, so that the number of new reports is read once _showReportUI
    // has fetched them.
    _updateTabsUI();
}

void ConsortiaBattleFrame::_updateTabsUI() {
    static constexpr TallTab Look{80, 70};
    ForEach("CanvasTab_%d", CiaBattle_Opponents, CiaBattle_Report,
            [this](D_Canvas& tab, int n) { Look(tab, n == m_tab); });
    const int news = battle()->GetNewReports();
    Visible("CanvasTab_3.NumCanvas", news > 0);
    Text("CanvasTab_3.NumCanvas.NameLabel", "%d", news);
}

void ConsortiaBattleFrame::_tabBtnClick(D_Control* tab) {
    const auto chosen = E_CiaBattleTab(tab->getTag());
    if (chosen == CiaBattle_Rank && !_checkGoToRankPageValid()) return;
    // Bars the reports just while a battle runs. Between battles a player who takes no part can
    // still open them.
    const bool isBarred = battle()->IsConsortiaBattleStart() && !battle()->IsHaveCBQualification();
    if (chosen == CiaBattle_Report && Refuse(isBarred, TakesNoPart)) return;
    // Sent before ChangeTab, so that the page is drawn with the ranking already emptied or
    // replaced. If a page is still awaited, the tab changes without a new request.
    if (chosen == CiaBattle_Rank && !m_isLoading) _requestAllMyRankInfo();
    ChangeTab(chosen);
}

// During a battle the player has to be qualified. Before one, the last result decides: no user or
// status 4 gives Closed, another nonzero status gives TakesNoPart, and 0 lets him in. Status 4 has
// to be tested first, or the second test would catch it. In any other phase the answer is no,
// without a message.
bool ConsortiaBattleFrame::_checkGoToRankPageValid() {
    constexpr u8 NoRanking = 4;
    if (battle()->IsConsortiaBattleStart()) return !Refuse(!battle()->IsHaveCBQualification(), TakesNoPart);
    const auto& last = battle()->GetLastInfo();
    return battle()->IsConsortiaBattleNotStart() && !Refuse(!last.user || last.status == NoRanking, Closed) &&
           !Refuse(last.status, TakesNoPart);
}

void ConsortiaBattleFrame::_updateTime(float seconds) {
    constexpr int BeginsIn = 34585;
    // The pause runs down only on the report page, since && skips the subtraction elsewhere.
    // Because the test is below 0, ticks of one second take 5 down to 0 in five steps and the
    // sixth sends the request.
    if (m_tab == CiaBattle_Report && (m_untilReports -= seconds) < 0) {
        m_untilReports = ReportPause;
        battle()->MyRequestConsortiaBattleReport();
    }
    if (m_tab != CiaBattle_Opponents) return;
    const float left = battle()->GetCountdown();
    // Once the countdown has run out, the waiting dots take the place of a time.
    if (left <= 0) return Text(BOTTOM "BattleTime", battle()->GetWaitingDots());
    const std::string time = FormatTimeLeft(u32(left));
    Text(BOTTOM "BattleTime", "%s %s", GetTextInfo(battle()->IsConsortiaBattleStart() ? Phrase::EndsIn : BeginsIn),
         time);
}

// ---- the opponents

void ConsortiaBattleFrame::_showMainUI() {
    const bool isValid = battle()->IsConsortiaBattleValid();
    // Has to precede the loop, as _updateOpponentItem compares each cell with m_selected.
    if (!isValid) _setOpponentItemSelect(nullptr);
    const auto foes = battle()->GetInfo().opponents();
    auto* list = Get<D_ListBox>(Opponents);
    for (int i = 0; i < list->Count(); ++i) {
        // A copy that lasts for one round of the loop. The pointer passed on is good for that call
        // alone and mustn't be kept.
        const ConsortiaBattleOpponentConsortia foe = foes[size_t(i)];
        _updateOpponentItem(*list->Data(i)->Get<D_Canvas>("CanvasItem"), isValid && foe.id ? &foe : nullptr);
    }
    _updateSelfBaseInfo();
    _updateTime(0);
    _updateChallengeBtn();
}

// A null foe empties the cell: blank texts and tag 0, which _opponentItemClick takes as nothing to
// choose.
void ConsortiaBattleFrame::_updateOpponentItem(D_Canvas& item, const ConsortiaBattleOpponentConsortia* foe) {
    constexpr u8 Opaque = 255;
    const bool isSelected = foe && &item == m_selected;
    for (const char* flag : {"NormalFlag", "SelectFlag"}) {
        // A redraw can fall into the middle of the door's animation. Stopping it and restoring the
        // opacity puts the cell straight into its final look.
        item.Get(flag)->stopAllActions();
        item.Get(flag)->setOpacity(Opaque);
    }
    item.Visible({{"NormalFlag", !isSelected},
                  {"SelectFlag", isSelected},
                  {"DoorFrame_S_L", isSelected},
                  {"DoorFrame_S_R", isSelected}});
    item.setTag(foe ? int(foe->id) : 0);
    item.Text("LabelName", foe ? PlainText(TextOf(foe->name)) : "");
    item.Text("LabelPower", foe ? std::to_string(u32(foe->power)) : "");
    // Without a known banner the flag keeps its last picture.
    if (const T_CorpsBannerInfo* banner = foe ? StaticDB::GetCorpsBannerInfo(foe->banner) : nullptr)
        item.Image("SelectFlag", banner->ImageIcon);
}

void ConsortiaBattleFrame::_opponentItemClick(D_Control* item) {
    if (Refuse(!battle()->IsConsortiaBattleStart(), Closed)) return;
    if (Refuse(!battle()->IsHaveCBQualification(), TakesNoPart) || !item->getTag()) return;
    // The first tap selects an opponent, the second on the same cell opens its member list.
    if (item == m_selected) return _goToOpponentMember();
    _setOpponentItemSelect(static_cast<D_Canvas*>(item));
}

// A door opens, and the opponent's flag appears in it.
void ConsortiaBattleFrame::_setOpponentItemSelect(D_Canvas* item) {
    namespace act = engine::act;
    constexpr int Light = 93, Sparks = 92;
    constexpr float Opens = 0.7f, Appears = 0.3f;
    // Both the old and the new cell are reset below, so an animation cut short leaves nothing half
    // faded.
    D_Canvas* before = std::exchange(m_selected, item);
    for (D_Canvas* one : {before, item}) {
        if (!one) continue;
        for (const char* flag : {"NormalFlag", "SelectFlag"}) {
            one->Get(flag)->stopAllActions();
            one->Get(flag)->setOpacity(255);
        }
        // The new cell's door is visible too at this point, because it has to be seen fading.
        one->Visible({{"NormalFlag", true},
                      {"SelectFlag", one == item},
                      {"DoorFrame_S_L", one == item},
                      {"DoorFrame_S_R", one == item}});
        _stopUIEffect(one->Get("EffectPlay"));
    }
    if (!item) return;
    _playUIEffect(item->Get("EffectPlay"), {Light, Sparks});
    D_Control *door = item->Get("NormalFlag"), *flag = item->Get("SelectFlag");
    // The door fades for 0.7 seconds and is then hidden. The flag waits those 0.7 seconds and
    // appears in 0.3, so the whole takes one second.
    door->runAction(act::sequence({act::fadeTo(Opens, 0), act::call([door] { door->setVisible(false); })}));
    // Without this the flag would show at full strength during the delay.
    flag->setOpacity(0);
    flag->runAction(act::sequence({act::delay(Opens), act::fadeTo(Appears, 255)}));
}

void ConsortiaBattleFrame::_goToOpponentMember() {
    const bool hasTroops = my<Player_Battle>()->CheckBattle() || my<Player_Hero>()->GetHeroDeathNum();
    // The troops are checked first, so a player who lacks both is told about them.
    if (Refuse(!hasTroops, Phrase::NoTroops) || Refuse(!battle()->GetChallengesLeft(), Phrase::ThatWasAll)) return;
    // m_selected can't be null here: the one caller has just compared it with the tapped cell.
    ConsortiaBattleMemberFrame::m_pThis->Show(u32(m_selected->getTag()));
}

void ConsortiaBattleFrame::_updateSelfBaseInfo() {
    constexpr u16 Gleam = 22, Glitter = 23;
    constexpr const char* Flag = REWARD "ImgFlag";
    const auto* own = GetMainPlayer()->GetConsortiaMySelf();
    const T_CorpsBannerInfo* banner = own ? StaticDB::GetCorpsBannerInfo(own->bannerId) : nullptr;
    // This runs on every redraw of the page, so the old effect is stopped before another may
    // start.
    _stopUIEffect(Flag);
    Visible({{Flag, banner != nullptr}, {REWARD "ExRewardTxt", false}});
    if (banner) Image(Flag, banner->ImageIcon);
    if (banner && banner->Cash >= 1) _playUIEffect(Flag, {Gleam, Glitter});
    const auto& info = battle()->GetInfo();
    // While the battle's data isn't valid the fields stay blank rather than showing 0.
    const auto shown = [](int count) { return battle()->IsConsortiaBattleValid() ? std::to_string(count) : ""; };
    Text(REWARD "TeamTxt", shown(info.alliancePoints));
    Text(REWARD "PersonTxt", shown(info.ownPoints));
    Text(REWARD "RewardTxt", shown(info.reward));
}

void ConsortiaBattleFrame::_updateChallengeBtn() {
    const bool isValid = battle()->IsConsortiaBattleValid();
    // With 2 of 5 left the label reads "2/5". It is marked as lacking when none is left, and green
    // otherwise.
    const int left = battle()->GetChallengesLeft(), most = StaticDB::GetConsortiaBattleNumberMax();
    Visible({{BOTTOM "ImgAdd", battle()->CanRecover()}, {BOTTOM "LabelTitle", isValid}});
    Text(BOTTOM "LabelTimes", isValid ? std::to_string(left) + "/" + std::to_string(most) : "");
    ShowLacking(*this, BOTTOM "LabelTimes", !left, {.enough = {0, 255, 0}});
}
