/*
 * Shows the outcome of a battle, with panels chosen by its kind, and leaves the battle through the
 * exit button. Each of the public show methods works out whether the battle was won and hands that
 * to _open, together with the panels it needs. _open must run before heroes are added, because it
 * empties both lists. The outcome it stores is read later, when the button for the detailed report
 * is clicked.
 */
#include "Classes/UI/CampDungeon/CampBattleReportFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/CampBossHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetCenter/RedChallengeHandler.h"
#include "Classes/Net/NetCenter/WorldBossHandler.h"
#include "Classes/UI/Battle/BattleReportDetailFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/CampDungeon/CampBattleFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char *Own = "CanvasLeft.ListBoxBattle", *Others = "CanvasRight.ListBoxBattle",
                     *Effect = "WinEffectCanvas", *Times = "#LabelKillNum";

void CampBattleReportFrame::_initUI() {
    Click("ExitBtn", [this] {
        Close(true);
        // The report can be open without a battle screen, so the status is set only if one exists.
        if (auto* battle = CampBattleFrame::m_pThis.existing()) battle->SetStatus(Sending_Ended);
        BattleScreen::Leave();
    });
    Click("BtnReportDetail.ImageReportDetail", [this] {
        // Built at the click, so it holds the outcome of the report that is open now.
        const BattleReportDetailFrame::Sides sides{m_isWon, GetMainPlayer()->GetName(),
                                                   my<Player_Profile>()->GetHeadInfo()};
        BattleReportDetailFrame::m_pThis->Show(sides, false, false);
    });
    for (const char* list : {Own, Others}) Get<D_ListBox>(list)->GetTemplate()->HideLeftovers({Times});
}

void CampBattleReportFrame::_setText() {
    TextId("CanvasLeft.LabelTitle", 1505);
    TextId("CanvasRight.LabelTitle", 1506);
    TextId("CanvasWin.LabelTitle", 31225);
    TextId("ExitBtn.Label", Phrase::Leave);
}

// Panels that aren't named are hidden, which removes what an earlier report left visible. An empty
// name matches no panel; callers pass it when a defeat has no panel of its own.
void CampBattleReportFrame::_open(bool isWon, std::initializer_list<std::string_view> panels) {
    constexpr int Won = 80;
    BaseFrame::Show();
    // If the screen didn't open, the panels, the lists and the stored outcome stay as they were.
    if (!IsShow()) return;
    for (const char* panel : {"CanvasLeft", "CanvasRight", "CanvasWin", "CanvasBossWin", "CanvasRedChallengeWin",
                              "CanvasUnDeadWin", "CanvasEMSBossWin"})
        Visible(panel, std::ranges::count(panels, panel));
    for (const char* list : {Own, Others}) Get<D_ListBox>(list)->RemoveAll();
    m_isWon = isWon;
    BattleScreen::PlayEnding(*Get(Effect), m_isWon, Won);
}

// The number of cells comes from the layout: TypeResInfo0, TypeResInfo1 and so on, until a name is
// missing. Five rewards on a panel with four cells show the first four; two rewards hide the other
// two cells.
void CampBattleReportFrame::_fillRewards(const char* panel, const std::vector<TypeResInfoBig>& rewards, float gap) {
    auto* canvas = Get<D_Canvas>(panel);
    std::vector<D_Control*> cells;
    for (size_t i = 0; auto* place = dynamic_cast<D_Canvas*>(canvas->GetControl(FormatText("TypeResInfo%d", {i})));
         ++i) {
        place->setVisible(i < rewards.size());
        if (i >= rewards.size()) continue;
        ItemIn(*place).SetTypeResInfoBig(rewards[i]);
        // Only filled cells are collected, so the hidden ones take no part in the layout.
        cells.push_back(place);
    }
    // A negative gap selects the plain layout; zero or more, such as the 40 of the red challenge,
    // selects the centred one.
    const auto place = gap < 0 ? Tool_forceDoLayout : Tool_forceDoLayoutCenter;
    place(canvas, gap, {.fromFarEnd = IsArial(), .controls = &cells});
}

// ---- towers, and the boss of emergencies

void CampBattleReportFrame::Show(MSG_RESP_FINISHBATTLE* message) {
    constexpr int All = 100, Saved = 631, Damage = 115137;
    constexpr const char *Emergency = "CanvasEMSBossWin", *Sign = "CanvasEMSBossWin.Img";
    // Only full destruction is a victory here: 99 percent counts as a defeat.
    const bool isWon = Player_Attack::GetWinFlag(message->result).percent == All;
    // The emergency boss uses one panel for both outcomes: the sign appears after a victory, the
    // damage done after a defeat. It has no hero lists or rewards, so the method ends inside this
    // branch.
    if (GameLogic::m_pThis->GetState() == State_EmergencyBoss) {
        _open(isWon, {Emergency});
        Text("CanvasEMSBossWin.LabelTitle", "%s", GetDungePlayer()->GetName());
        Visible(Sign, isWon);
        // The label may be absent from the layout, so its text is set only when it is found.
        if (D_Control* damage = GetControl("CanvasEMSBossWin.LabelDamage")) {
            damage->setVisible(!isWon);
            Text("CanvasEMSBossWin.LabelDamage", "%s: %d", GetTextInfo(Damage), GetDungePlayer()->GetBossAttackHP());
        }
        // A defeat stops the effect that an earlier victory may have left on the sign, since Close
        // stops only the one on WinEffectCanvas. The cast gives both branches the type void.
        isWon ? void(_playUIEffect(Saved, Sign)) : _stopUIEffect(Sign);
        return;
    }
    _open(isWon, {"CanvasLeft", "CanvasRight", isWon ? "CanvasWin" : ""});
    BattleScreen::FillLosses(*Get<D_ListBox>(Own), *Get<D_ListBox>(Others), message->battleInfo());
    if (isWon) _updateReward(*message);
}

void CampBattleReportFrame::_updateReward(const MSG_RESP_FINISHBATTLE& message) {
    // The panel has three cells, so a fourth reward wouldn't be shown.
    constexpr size_t Room = 3;
    Text("CanvasWin.LabelContent", "%s", GetDungePlayer()->GetName());
    const auto rewards = message.rewards();
    auto* cells = Get<D_Canvas>("CanvasWin.Canvas");
    cells->ForEach("RewardCanvs%d", 1, Room, [&](D_Canvas& cell, int n) {
        cell.setVisible(n <= int(rewards.size()));
        // Hidden cells must be skipped, because they have no matching entry in the rewards.
        if (!cell.isVisible()) return;
        const TypeResInfoBig reward = rewards[n - 1];
        cell.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetRewardResInfo({reward.kind, reward.id, reward.amount});
    });
    PlaceRow(cells, Gaps_Between);
}

// ---- bosses

void CampBattleReportFrame::ShowBossBattleResult(const MSG_RESP_CAMP_BOSS_BATTLE_RESULT* message) {
    const bool isWon = message->isWon == 1;
    _open(isWon, {isWon ? "CanvasBossWin" : ""});
    std::vector<TypeResInfoBig> rewards;
    // The message holds another reward type than _fillRewards takes, so each entry is converted
    // first.
    for (const TypeResInfo reward : message->rewards())
        rewards.push_back({u16(reward.kind), u16(reward.id), u16(reward.amount)});
    if (isWon) _fillRewards("CanvasBossWin", rewards, Gaps_Between);
}

void CampBattleReportFrame::ShowRedChallengeBattleResult(const MSG_RESP_RED_CHALLENGE_BATTLE_RESULT* message) {
    const bool isWon = message->isWon == 1;
    _open(isWon, {isWon ? "CanvasRedChallengeWin" : ""});
    // The message brings only the level, and the rewards are looked up by it.
    if (isWon) _fillRewards("CanvasRedChallengeWin", Player_GameSystem::m_pThis->GetRCReward(message->level), 40);
}

// The row is marked as dead without condition, so this suits only fallen heroes. The hero must not
// be null, which the callers check. The returned cell lets the caller add the number of falls.
D_Canvas* CampBattleReportFrame::_addHero(const char* list, Hero* hero) {
    D_Canvas* cell = Get<D_ListBox>(list)->Append();
    auto* head = cell->Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(hero);
    head->ShowTalent(true);
    cell->Visible({{"ImgMagic", false}, {"MagicBG", false}, {"ImgDead", true}});
    return cell;
}

static void showFallen(D_Canvas& boss, int times) {
    if (!boss.GetControl(Times)) return;
    boss.Text(Times, "x %d", times);
    boss.Visible(Times);
}

void CampBattleReportFrame::ShowUnDeadBattleResult(const MSG_RESP_WORLDBOSS_LEGIONATTACKRESULT* message, Hero* boss,
                                                   Hero* own) {
    const bool hasFallen = message->revivals > 0;
    // Any revival, kill or point makes it a victory; only a battle with all three at zero is lost.
    // The panel with kills and score is opened in both cases.
    const bool isWon = hasFallen || message->kills || message->score;  // each wound brings points
    _open(isWon, {"CanvasLeft", "CanvasRight", "CanvasUnDeadWin"});
    Text("CanvasUnDeadWin.LabelNum", "%d", int(message->kills));
    Text("CanvasUnDeadWin.LabelScore", "%d", message->score);
    if (boss) Text("CanvasUnDeadWin.LabelTitle", "%s Lv.%d", GetTextInfo(boss->info->NameID), boss->level);
    // A boss appears in the list only if it fell at least once; three revivals show as "x 3".
    // Either hero may be null, and its part is then left out.
    if (boss && hasFallen) showFallen(*_addHero(Others, boss), message->revivals);
    if (own && message->isHeroDead) _addHero(Own, own);
}

void CampBattleReportFrame::Close(bool animated) {
    // Closing a hidden report does nothing, so the battle statistics are cleared only when a
    // visible one closes.
    if (!IsShow()) return;
    BaseFrame::Close(animated);
    _stopUIEffect(Effect);
    Player_BattleStatic::m_pThis->Clear();
}
