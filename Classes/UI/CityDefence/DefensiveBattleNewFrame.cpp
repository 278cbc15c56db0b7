/*
 * Lets the player choose a level of City Defence and fight or sweep it. What is open, held or
 * swept follows from the progress and the attempts in Player_Defence, while m_selected holds the
 * first battle of the chosen level. _select redraws the cells, the rewards and the buttons that
 * depend on it. _fight goes through the checks of _mayFight and, when no attempt is left, through
 * the item that gives more. m_reached remembers the level at the last look, so that a return to
 * the window can tell whether the player has got further.
 */
#include "Classes/UI/CityDefence/DefensiveBattleNewFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_DefensiveBattle.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/CityDefence/Player_Defence.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Payment/Player_Fund.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/DefensiveBattleHandler.h"
#include "Classes/Net/NetCenter/LocalTeamHandler.h"
#include "Classes/UI/CityDefence/DefenceTexts.h"
#include "Classes/UI/CityDefence/DefensiveBattleRankFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/EventHelpFrame.h"
#include "Classes/UI/Common/RewardList.h"
#include "Classes/UI/Hero/HeroTeamSettingForm.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/CanvasesIn.h"

constexpr const char *Sweep = "#ButtonSweep", *Fight = "#CanvasInfo.CanvasButtons.ButtonBattle";
constexpr int Battles = 5, LastLevel = 171;  // battles of a level; the first battle of the last possible level
constexpr u16 MoreBattles = 56;

static Player_Defence* mode() { return Player_Defence::m_pThis; }
static const StaticDB::DefensiveBattleSettings& settings() { return StaticDB::GetDefensiveBattleSettings(); }
// Battles count from 1, hence the - 1: battles 1 to 5 give 0, and 6 gives 1.
static int levelOf(int battle) { return (battle - 1) / Battles; }  // from 0
// First battle of the level to be played next. Progress 7 gives 7 / 5 * 5 + 1 = 6, and progress 10
// gives 11. LastLevel caps it when everything is held.
static int nextLevel() { return std::min(mode()->GetProgress() / Battles * Battles + 1, LastLevel); }
// The battle right after the last one won is open as well: progress 7 opens battle 8.
static bool isOpen(int battle) { return battle <= mode()->GetProgress() + 1; }
static bool hasAll() { return mode()->GetAttempts() >= settings().DungenNum; }

void DefensiveBattleNewFrame::_initUI() {
    Click("ButtonClose", [this] { Close(false); });
    Click("ButtonInfo", [this] { EventHelpFrame::m_pThis->Show(this, EventHelp_DefensiveBattle); });
    Click("ButtonRank", [] { DefensiveBattleRankFrame::m_pThis->Show(true); });
    Click("CanvasTimes.ButtonAdd", &DefensiveBattleNewFrame::_addAttempt);
    Click("Button", [] { my<Player_GiftTask>()->DoRequestGiftTaskInfo(0); });
    Click(Sweep, &DefensiveBattleNewFrame::_sweep);
    Click(Fight, &DefensiveBattleNewFrame::_fight);
    m_levels.Bind(this, "#CanvasInfo.ListBox", &DefensiveBattleNewFrame::_fillLevel);
}

void DefensiveBattleNewFrame::_initData() {
    constexpr int SweepTeam = 6;
    RequestLocalTeam(SweepTeam);
    // Must be set before the list is filled, because the cells and the scrolling read m_selected.
    m_selected = m_reached = nextLevel();
    Listen(SecondPassed, &DefensiveBattleNewFrame::_updateSecond);
    // Empties the three places, so that no old names stand there while the ranks are requested.
    RefreshTops(nullptr);
    RequestInstanceRank(Instance_All, 0, 0);
    TurnList(*m_levels.GetListBox());
    _showLevels();
    _select(m_selected);
    _refreshTitle();
    _refreshTimes();
    _refreshFund();
}

void DefensiveBattleNewFrame::Show() {
    BaseFrame2::Show();
    StepManager::m_pThis->checkStep(true);
}

void DefensiveBattleNewFrame::ShowFrame() {
    BaseFrame2::ShowFrame();
    if (!IsShow()) return;
    Listen(SecondPassed, &DefensiveBattleNewFrame::_updateSecond);
    // Moves the selection just when a new level has been reached; otherwise the player's own
    // choice stays.
    if (m_reached != nextLevel()) {
        m_reached = nextLevel();
        _showLevels();
        _select(m_reached);
    }
    _refreshTitle();
    _refreshTimes();
    _refreshFund();
}

void DefensiveBattleNewFrame::_refreshFund() { Visible("Button", my<Player_Fund>()->HasFund(4)); }

// ---- levels

void DefensiveBattleNewFrame::_showLevels() {
    m_levels.BindItemDatas(StaticDB::GetBattleLevelVec());
    m_levels.GetListBox()->CallOnFrame();
    constexpr int NearStart = 19, NearEnd = 155;
    D_ListBox* list = m_levels.GetListBox();
    // Near either end the list rests against its edge, since a cell there cannot be centred.
    // Battle 19 still lies in level (19 - 1) / 5 = 3, and battle 155 in level 30.
    if (m_selected <= NearStart) return list->AdjustViewAtIndex(0);
    if (m_selected >= NearEnd) return list->AdjustViewAtIndex(list->Count() - 1, false, Adjust_End);
    list->AdjustViewAtIndex(levelOf(m_selected), false, Adjust_Center);
}

// The levels hang on a line, by turns above and below it.
void DefensiveBattleNewFrame::_fillLevel(D_Canvas& cell, u16 level, int index) {
    constexpr u8 Faint = 51, Full = 255;
    const T_DefensiveBattleInfo& info = *StaticDB::GetDefensiveBattleInfoByLevel(level);
    // A level is reached when its first battle is open and held when its last is won. With
    // progress 7, the level of battles 6 to 10 is reached but not held, and that of 1 to 5 is
    // both.
    const bool isBelow = index % 2, isReached = isOpen(info.BeginID), isHeld = info.EndID <= mode()->GetProgress(),
               isSelected = levelOf(m_selected) == levelOf(info.BeginID);
    // The first cell has no predecessor, so it goes without ImageBg and ImageLight.
    cell.Visible({{"ButtonUp", !isBelow},
                  {"ButtonDown", isBelow},
                  {"ImageBg", index > 0},
                  {"ImageLight", index > 0 && isReached && info.BeginID <= LastLevel}});
    cell.Image("ImageStatus", isHeld      ? "ui/res/DefensiveBattleNew/Bottom_level_01.png"
                              : isReached ? "ui/res/DefensiveBattleNew/Bottom_level_05.png"
                                          : "ui/res/DefensiveBattleNew/Bottom_level_02.png");
    const char* button = isBelow ? "ButtonDown" : "ButtonUp";
    auto& sign = *cell.Get<D_Canvas>(button);
    sign.Visible({{"ImageSelected", isSelected}, {"Image", !isSelected}});
    sign.Text("Label", info.LevelName);
    sign.Get("Label")->setOpacity(isReached ? Full : Faint);
    cell.Click(button, [this, first = info.BeginID] { _select(first); });
    // The lock lies here: _select itself does not ask whether a level is open.
    cell.Enable(button, isReached);
}

void DefensiveBattleNewFrame::_select(int battle) {
    const int last = settings().MaxBattleID;
    // A number at or past the end becomes the first battle of the last level. If the last battle
    // were 50, this would give 9 * 5 + 1 = 46.
    if (battle >= last) battle = levelOf(last) * Battles + 1;
    // The old value is kept so that both cells can be redrawn. The new one must be in place by
    // then, because _fillLevel compares with it to mark the selected cell.
    const int before = std::exchange(m_selected, std::min(battle, LastLevel));
    if (before != m_selected)
        for (int changed : {before, m_selected}) m_levels.UpdateItemCell(m_levels.GetCellByIndex(levelOf(changed)));
    _refreshRewards();
    _refreshButtons();
}

void DefensiveBattleNewFrame::_refreshTitle() {
    constexpr int Held = 34169;
    const int progress = mode()->GetProgress();
    const std::string name = BattleName(progress);
    // If the progress matches no battle, BattleName gives "" and the bare number is shown.
    Text("#CanvasInfo.LabelTitle",
         name.empty() ? FormatText("%d", {progress}) : FormatText("%s %s", {GetTextInfo(Held), name}));
}

void DefensiveBattleNewFrame::_refreshRewards() {
    constexpr float Gap = 38;
    const std::vector<DefenceReward> rewards = StaticDB::GetDefensiveBattleRewards(m_selected);
    auto* row = Get<D_Canvas>("#CanvasItems");
    row->setVisible(!rewards.empty());
    // Cells left over are hidden, and rewards beyond the last cell are not shown.
    for (size_t i = 0; D_Canvas * cell : CanvasesIn(row)) {
        cell->setVisible(i < rewards.size());
        if (i < rewards.size())
            ItemIn(*cell, true)
                .SetMatchItem({.id = rewards[i].id,
                               .count = rewards[i].count,
                               .kind = rewards[i].isItem ? ItemCell_Item : ItemCell_Res});
        ++i;
    }
    CentreRow(row, Gap);
}

// ---- attempts

void DefensiveBattleNewFrame::RefreshTimes() {
    // The tip in the city is kept up to date even while this window is closed. There may be no
    // city scene, hence the check.
    if (auto* city = SceneManager::GetInstance()->GetSelfScene()) city->UpdateDefensiveBattleTip();
    if (IsShow()) _refreshTimes();
}

void DefensiveBattleNewFrame::_refreshTimes() {
    const bool canAdd = CItemMgr::m_pThis->CanUseItem(MoreBattles) && !hasAll();
    Visible("CanvasTimes.ButtonAdd", canAdd);
    // An open prompt for the item is closed once the item can no longer be used or the attempts
    // are full.
    if (!canAdd) CItemMgr::m_pThis->CloseUseItemAlertFrame(MoreBattles);
    Text("CanvasTimes.Label", "%d/%d", mode()->GetAttempts(), settings().DungenNum);
    // Fills the countdown at once instead of leaving an old time until the next second passes.
    _updateSecond();
    _refreshButtons();
}

void DefensiveBattleNewFrame::_updateSecond() {
    // With all attempts there, nothing is left to wait for.
    Visible("CanvasTimes.LabelCD", !hasAll());
    Text("CanvasTimes.LabelCD", FormatTimeWith2Unit(mode()->GetTimeLeft(), false));
}

void DefensiveBattleNewFrame::_addAttempt() {
    if (!hasAll()) FunctionHelp::WantToDo(Help_Item, MoreBattles, this);
}

// ---- buttons

void DefensiveBattleNewFrame::_refreshButtons() {
    // An item that gives attempts is as good as an attempt here, because _fight offers it when
    // none is left.
    const bool canTry = mode()->GetAttempts() > 0 || CItemMgr::m_pThis->CanUseItem(MoreBattles);
    // Sweeping needs the whole level: for battle 6 the progress must be at least 6 + 5 - 1 = 10.
    Visible(Sweep, m_selected + Battles - 1 <= mode()->GetProgress());
    Enable(Sweep, canTry);
    Enable(Fight, canTry);
    // Comes after Sweep has been shown or hidden, so that the row is laid out for the buttons now
    // on view.
    PlaceRow(Get<D_Canvas>("#CanvasInfo.CanvasButtons"), Gaps_Between);
}

// m_asks holds back a second tap while a start is under way.
bool DefensiveBattleNewFrame::_mayFight() const {
    return !m_asks && GameLogic::m_pThis->GetState() == State_HomeCity && isOpen(m_selected) &&
           m_selected <= settings().MaxBattleID;
}

void DefensiveBattleNewFrame::_fight() {
    constexpr int UseAndFight = 10056;
    if (!_mayFight()) return;
    // Noted before the battle, so that ShowFrame sees a difference if the player returns with a
    // new level.
    m_reached = nextLevel();
    // Without attempts the battle is not started here; the use of the item is proposed first.
    if (!mode()->GetAttempts() && CItemMgr::m_pThis->CanUseItem(MoreBattles))
        return FunctionHelp::WantToDo(Help_Item, UseAndFight, this);
    DoRequestInstanceStart();
}

void DefensiveBattleNewFrame::DoRequestInstanceStart() {
    if (!IsShow()) return;
    // Set before the request, so that a second start is held back. If the attack mode then shows
    // that this battle is not the pending one, the flag is cleared again, or the button would stay
    // without effect.
    m_asks = true;
    my<Player_ModeBattles>()->AttackDefensiveBattle(u16(m_selected));
    if (my<Player_Attack>()->GetAttackMode() != Pending_DefensiveBattle) m_asks = false;  // another battle is awaited
}

void DefensiveBattleNewFrame::_sweep() {
    // The number joins the battle and a final 1: battle 6 gives 61.
    if (_mayFight()) HeroTeamSettingForm::m_pThis->Show(ULD_CLEAN_HERO, m_selected * 10 + 1, true);
}

// ---- the best three

void DefensiveBattleNewFrame::RefreshTops(const MSG_RESP_INSTANCE_RANK* page) {
    if (!IsShow()) return;
    const std::vector<Ranked> best = page ? RanksOf(*page) : std::vector<Ranked>{};
    ForEach("#CanvasTops.CanvasTop%d", 1, 3, [&](D_Canvas& place, int n) {
        const bool isTaken = size_t(n) <= best.size();
        place.Visible({{"LabelName", isTaken}, {"CanvasInfo", isTaken}, {"LabelNone", !isTaken}});
        auto* avatar = place.Get<D_AvatarCanvas>("AvatarCanvas");
        if (!isTaken) return avatar->SetUnknow();
        const Ranked& entry = best[size_t(n) - 1];
        avatar->SetAvatar(entry.head);
        avatar->SetTouchUserId(entry.user);
        // An entry without a user id has nobody to open.
        avatar->SetTouchEnable(entry.user > 0);
        place.Text("LabelName", entry.name);
        place.Text("CanvasInfo.LabelLv", BattleName(entry.value));
        // Uses the default hasEnd, so a time of 20 minutes or more leaves the label empty.
        place.Text("CanvasInfo.LabelTime", BattleTime(u32(entry.secondValue)));
    });
}
