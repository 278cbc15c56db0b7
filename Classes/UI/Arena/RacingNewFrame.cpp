/*
 * Runs the main screen of the Racing Ladder: the player's rank and attempts, the best three, and
 * the opponents he can challenge. DoRequest asks the server, and the answer arrives in Show, which
 * opens the screen or refreshes the open one from Player_Racing. The answer's waiting times are
 * turned into points in server time, from which _updateSecond draws the countdowns and asks again
 * when an attempt falls due. Challenges and new opponents first pass _rests, which closes the
 * screen outside racing time.
 */
#include "Classes/UI/Arena/RacingNewFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Racing.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Arena/RacingAlertReplayFrame.h"
#include "Classes/UI/Arena/RacingAlertRewardFrame.h"
#include "Classes/UI/Arena/RacingSettingNewFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/EventHelpFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Profile/RankEntranceFrame.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/Lacking.h"

constexpr u16 Pass = 49, GoldenPass = 3565;
constexpr int MostAttempts = 5;
constexpr E_AlertSimpleType Refresh{10};

static Player_Racing* racing() { return my<Player_Racing>(); }

void RacingNewFrame::DoRequest() {
    // Show compares this with the frame on top when the answer comes, so the screen doesn't open
    // over something the player has turned to meanwhile.
    m_asker = FrameManager::m_pThis->GetTopFrame();
    RequestRacingInfo(Racing_Show);
}

void RacingNewFrame::_initUI() {
    Click("ButtonClose", [this] { Close(false); });
    Click("ButtonInfo", [this] { EventHelpFrame::m_pThis->Show(this, EventHelp_Racing); });
    Click("ButtonRank", [] { RankEntranceFrame::m_pThis->Show(Rank_Racing); });
    Click("ButtonReport", &RacingNewFrame::_showReports);
    Click("#ButtonTeam", [] { RacingSettingNewFrame::m_pThis->Show(true); });
    Click("#CanvasChallenge.ButtonRefresh", &RacingNewFrame::_askForOthers);
    Click("CanvasTimes.ButtonAdd", &RacingNewFrame::_addAttempt);
    m_enemies.Bind(this, "#CanvasChallenge.ListBox", &RacingNewFrame::_fillEnemy);
}

void RacingNewFrame::_initData() {
    // The request has been served. With no asker noted, an answer that comes after the screen was
    // closed finds no match with the frame on top and doesn't open it again.
    m_asker = nullptr;
    RequestRacingInfo(Racing_Show);  // the data may be older than the tap that opened the screen
    StepManager::m_pThis->checkStep(true);
    Listen(SecondPassed, &RacingNewFrame::_updateSecond);
    Listen(ItemChanged, &RacingNewFrame::_refreshAddButton);
    Listen({DayBegun, SessionResumed}, [] { RequestRacingInfo(Racing_Show); });  // else he pays for free opponents
}

void RacingNewFrame::Close(bool animated) {
    BaseFrame::Close(animated);
    NC::Notify(BuildingButtonsChanged, false);
}

void RacingNewFrame::Show(const MSG_RESP_NEW_RACING_INFO* answer) {
    constexpr int NobodyDefends = 60325;
    const bool wasShown = IsShow();
    if (!wasShown && FrameManager::m_pThis->GetTopFrame() != m_asker) return;
    const double now = my<Player>()->GetServerTime();
    // A wait of 90 seconds at server time 1000 is kept as 1090, so the countdown needs no counter
    // that could drift. 0 means that no attempt is awaited.
    m_nextAttempt = answer->secondsToAttempt > 0 ? now + answer->secondsToAttempt : 0;
    m_payday = now + answer->secondsLeft;
    if (!wasShown) BaseFrame::Show();
    // Opening may have failed, and what follows needs the controls.
    if (!IsShow()) return;
    _refreshTops();
    _refreshSelfInfo();
    _refreshList();
    _refreshButtonRefresh();
    _refreshTeamRedTip();
    _updateSecond();
    // A reward goes first, and the warning about the defence is then left out. That warning is
    // given only on opening and reads the red dot, so _refreshTeamRedTip has to run before it.
    if (racing()->GetRewardRank()) return RacingAlertRewardFrame::m_pThis->Show(true);
    if (!wasShown) Refuse(Get("#ButtonTeam.CanvasRedTip")->isVisible(), NobodyDefends);
}

// ---- countdowns

void RacingNewFrame::_updateSecond() {
    if (!IsShow()) return;
    const double now = my<Player>()->GetServerTime();
    // Held at 0 because a negative number can't be turned into a u32.
    const auto left = [now](double time) { return u32(std::max(time - now, 0.0)); };
    const int attempts = racing()->GetRacingNum();
    Text("LabelCD", FormatTimeWith2Unit(left(m_payday), false));
    Text("CanvasTimes.Label", "%d/%d", attempts, MostAttempts);
    Visible("CanvasTimes.LabelCD", attempts < MostAttempts && m_nextAttempt >= now);
    Text("CanvasTimes.LabelCD", FormatTimeWith2Unit(left(m_nextAttempt), false));
    _refreshAddButton();
    if (attempts >= MostAttempts || !m_nextAttempt || now < m_nextAttempt) return;
    // Cleared before the request, or the next seconds would send it again until the answer sets a
    // new time.
    m_nextAttempt = 0;
    RequestRacingInfo(Racing_Show);  // another attempt is there, and the server doesn't tell by itself
}

// The golden pass can always be used, other passes only a few times a day.
static u16 usablePass() {
    const CItemMgr* items = CItemMgr::m_pThis;
    // With all attempts in hand no pass is of use. Otherwise the ordinary one comes first, so the
    // golden one is saved until the other is used up for the day or can't be used.
    if (racing()->GetRacingNum() >= MostAttempts) return 0;
    if (racing()->GetRacingInfo().itemAdditions && items->CanUseItem(Pass)) return Pass;
    return items->CanUseItem(GoldenPass) ? GoldenPass : 0;
}

void RacingNewFrame::_refreshAddButton() {
    // The button is seen just when usablePass finds a pass, and _addAttempt asks the same
    // function, so both agree on which one is meant.
    if (IsShow()) Visible("CanvasTimes.ButtonAdd", usablePass());
}

void RacingNewFrame::_addAttempt() {
    if (const u16 pass = usablePass()) FunctionHelp::WantToDo(Help_Item, pass, this);
}

// ---- ranks

void RacingNewFrame::_refreshTops() {
    const auto best = racing()->GetFrontRank(FrontRank_Racing).entries();
    Get<D_Canvas>("#CanvasTops")->ForEach("CanvasTop%d", 1, 3, [&](D_Canvas& cell, int place) {
        // There may be fewer than three entries; the places left over get an unknown face and the
        // label for nobody.
        const bool isTaken = place <= int(best.size());
        auto* avatar = cell.Get<D_AvatarCanvas>("AvatarCanvas");
        cell.Visible({{"LabelName", isTaken}, {"LabelNone", !isTaken}});
        if (!isTaken) return avatar->SetUnknow();
        avatar->SetAvatar(best[place - 1].head);
        avatar->SetTouchUserId(best[place - 1].user);
        avatar->SetTouchEnable(best[place - 1].user > 0);
        cell.Text("LabelName", best[place - 1].Name());
    });
}

void RacingNewFrame::_refreshSelfInfo() {
    constexpr int Highest = 38051, ToClimb = 38050;
    auto& self = *Get<D_Canvas>("CanvasMain.CanvasSelf");
    const int rank = racing()->GetRacingRank();
    self.Text("CanvasRank.Label", "%d", rank);
    self.Text("CanvasPower.Label", "%d", GetMainPlayer()->GetBattlePower());
    const RacingEachPrize *prize = StaticDB::GetRacingEachPrize(rank, false),
                          *next = StaticDB::GetRacingEachPrize(rank, true);
    // The rank and power above are shown even if the table has no prize for this rank; the rest
    // then stays as it was.
    if (!prize || !next) return;
    self.Text("CanvasReward.Label", "%d-%d", prize->EachPrize.lost, prize->EachPrize.won);
    if (rank == 1)
        self.TextId("LabelDesc", Highest);
    else
        self.TextId("LabelDesc", ToClimb, rank - prize->EachId + 1);
    self.Visible("CanvasNext", rank != 1);
    self.Text("CanvasNext.Label", "%d-%d", next->EachPrize.lost, next->EachPrize.won);
    // Comes after the text is set, so that the row is centred with its new contents.
    CentreRow(self.Get<D_Canvas>("CanvasNext"), 0);
}

// ---- opponents

void RacingNewFrame::_refreshList() {
    std::vector<NewRacingEnemyInfo> enemies;
    for (const NewRacingEnemyInfo& enemy : racing()->GetRacingInfo().enemies()) enemies.push_back(enemy);
    // The best rank comes first, and opponents with equal ranks keep the order in which the server
    // sent them.
    std::ranges::stable_sort(enemies, {}, [](const NewRacingEnemyInfo& enemy) { return u32(enemy.rank); });
    m_enemies.BindItemDatas(std::move(enemies));
}

void RacingNewFrame::_fillEnemy(D_Canvas& cell, const NewRacingEnemyInfo& enemy, int index) {
    const PlayerHeadInfo* known = my<Player>()->GetPlayerHeadInfo(enemy.user);
    auto* avatar = cell.Get<D_AvatarCanvas>("AvatarCanvas");
    // An opponent whose head isn't known gets a default one, so a cell that is used again doesn't
    // keep the face of another player.
    avatar->SetAvatar(known ? known->head : HeadInfo{});
    avatar->SetTouchUserId(enemy.user);
    avatar->SetTouchEnable(enemy.user > 0);
    cell.Text("LabelRank", "%d", enemy.rank);
    cell.Text("LabelName", enemy.Name());
    cell.Text("LabelPower", "%d", enemy.power);
    cell.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetHero(enemy.shownHero);
    // The line parts two rows, so the last has none: of 5 opponents, index 4 goes without.
    cell.Visible("ImageLine", index + 1 < int(racing()->GetRacingInfo().enemies().size()));
    // The user is copied into the handler, since the tap comes long after the reference to enemy
    // has ended.
    cell.Click("ButtonChallenge", [this, user = enemy.user] { _challenge(user); });
}

bool RacingNewFrame::_rests() {
    // True means that the player has been sent away and the caller must stop. The screen closes
    // before the alert opens.
    if (racing()->CheckRacingTime(false)) return false;
    Close(false);
    AlertFrame::m_pThis->Show(Alert_RacingTip, true);
    return true;
}

static const LocalData_Racing& lineUps() {
    // Loaded at each call, so the line-up is read as last saved. The result refers to the stored
    // data and isn't a copy.
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_RACING);
    return UserLocalData::s_pInstance->GetRacingHeroInfo();
}

void RacingNewFrame::_challenge(i64 enemy) {
    constexpr int NobodyAttacks = 60326;
    // The checks stop at the first that fails, so there is one message at most, and none of them
    // uses up the pause below.
    if (_rests() || Refuse(!racing()->CanRace(), Phrase::NoAttempts) ||
        Refuse(lineUps().firstLineup.empty(), NobodyAttacks))
        return;
    constexpr i64 Pause = 1;
    // A new opponent starts at 0 and passes at once. After a challenge at second 100, a tap at 101
    // is ignored and one at 102 goes through. Other opponents have pauses of their own.
    i64& last = m_challenged[enemy];
    if (ServerNow() - last <= Pause) return;
    last = ServerNow();
    racing()->RacingBattle(enemy);
}

void RacingNewFrame::_refreshButtonRefresh() {
    const bool isFree = racing()->GetFreeRefreshRacing();
    // Either the word for a free refresh or the price is visible; the price is filled in both
    // cases.
    Visible({{"#CanvasChallenge.ButtonRefresh.Label", isFree}, {"#CanvasChallenge.ButtonRefresh.Canvas", !isFree}});
    ShowPrice(*this, "#CanvasChallenge.ButtonRefresh.Canvas.LabelNum", StaticDB::GetRacingConfig().PayRefreshPrice,
              GetMainPlayer()->GetCredit(), {{254, 38, 38}, {245, 250, 255}});
}

void RacingNewFrame::_askForOthers() {
    constexpr int Question = 34202, InCredit = 2;
    const int price = StaticDB::GetRacingConfig().PayRefreshPrice;
    AlertSimpleFrame* dialog = AlertSimpleFrame::m_pThis;
    if (_rests()) return;
    // Free opponents need neither credit nor a question. Paid ones skip the question only if the
    // player has ticked it away and has enough credit; if he hasn't, he gets the alert below.
    if (racing()->GetFreeRefreshRacing() || (GetMainPlayer()->GetCredit() >= price && dialog->IsIgnorCheck(Refresh)))
        return RefreshEnemy();
    if (GetMainPlayer()->GetCredit() < price) return AlertFrame::m_pThis->Show(Alert_NoCredit, true);
    // RefreshEnemy looks again whether a refresh is free, so one that became free while the dialog
    // was open isn't paid for.
    dialog->Show(Phrase::Notice, FormatText(GetTextInfo(Question), {price}), [this] { RefreshEnemy(); });
    dialog->SetButtonOKVisible(false);
    dialog->SetButtonIconVisible(true);
    dialog->SetButtonIconImage(InCredit);
    dialog->SetButtonIconText(std::to_string(price));
    dialog->UseIgnorCheckBox(true, Refresh);
}

void RacingNewFrame::RefreshEnemy() {
    // Kept in a variable because UseFreeRefresh may change the answer, and the request must still
    // go out as the free one.
    const bool isFree = racing()->GetFreeRefreshRacing();
    if (isFree) racing()->UseFreeRefresh();
    RequestRacingInfo(isFree ? Racing_OtherOpponents : Racing_PaidOpponents);
}

// ---- past duels, and the heroes who fight

void RacingNewFrame::_showReports() {
    constexpr int NoReports = 133095;
    std::vector<NewRacingReportInfo> reports;
    // Copied into a list that the replay screen takes over, so a later answer from the server
    // can't change the duels it is showing.
    for (const NewRacingReportInfo& report : racing()->GetRacingInfo().reports()) reports.push_back(report);
    if (!Refuse(reports.empty(), NoReports)) RacingAlertReplayFrame::m_pThis->Show(std::move(reports), true);
}

// Shows a red dot if no attacking hero defends, too.
void RacingNewFrame::_refreshTeamRedTip() {
    // The attackers come from the local line-up, the defenders from Player_Racing. An empty
    // line-up, or ids of heroes the player no longer has, count as nobody, and the dot shows.
    const bool defends = std::ranges::any_of(lineUps().firstLineup, [](i32 id) {
        const Hero* hero = GetMainPlayer()->GetHeroById(id);
        return hero && racing()->GetRacingHeroPetInfo(hero->info->Mark);
    });
    _refreshRedTip("#ButtonTeam", !defends);
}
