/*
 * Turns the result message of either of two battle modes into one Result and shows it: title,
 * points, reputation, ending effect and losses. Both public methods go through _report, which
 * first has the battle's own screen finish and then calls _show. The click on the details reads
 * the outcome that _show stored. Leaving by the button closes this frame, which stops its effects
 * and clears the battle statistics, and then leaves the battle screen.
 */
#include "Classes/UI/Alliance/ConsortiaBattleReportFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Battle/BattleLosses.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/Game/ResultMusic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Net/NetCenter/AllianceBattleHandler.h"
#include "Classes/Net/NetCenter/PowerWarHandler.h"
#include "Classes/UI/Alliance/ConsortiaBattleWatchFrame.h"
#include "Classes/UI/Battle/BattleReportDetailFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Battle/Outcome.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ResImage.h"

#define CENTER "CanvasCenter."
constexpr const char *Winner = "CanvasWinFlag.CanvasPlay", *Loser = "CanvasWinFlag.ImageWinBkg";

void ConsortiaBattleReportFrame::ShowConsortiaBattleResult(const MSG_RESP_CONSORTIA_BATTLE_RESULT& result) {
    constexpr int Points = 53;
    // Reputation isn't set here, so it stays at -1 and _show keeps its canvas hidden.
    _report({.stars = result.stars, .counts = result.counts != 0, .points = result.points, .pointsKind = Points});
}

void ConsortiaBattleReportFrame::ShowPWBattleResult(const MSG_RESP_POWERWAR_BATTLE_RESULT& result) {
    constexpr int Points = 168;
    // The outcome goes in as the number of stars: 0 plays the defeat, and 1 plays a victory with
    // one star.
    _report({.stars = result.won,
             .counts = result.counts != 0,
             .points = result.points,
             .reputation = result.reputation,
             .pointsKind = Points,
             .reputationKind = ResourceType::Reputation});
}

// If the battle's screen has closed, the result isn't shown any more.
void ConsortiaBattleReportFrame::_report(const Result& result) {
    ConsortiaBattleWatchFrame* watch = ConsortiaBattleWatchFrame::m_pThis.Shown();
    if (!watch) return;
    // Finish comes before _show, so that the fight is ended and its screen closed when the result
    // opens.
    watch->Finish();
    _show(result);
}

void ConsortiaBattleReportFrame::_initUI() {
    constexpr int OutOfTime = 34600;
    TextId("ExitBtn.Label", Phrase::Leave);
    TextId(CENTER "LabelOutTime", OutOfTime);
    Click("ExitBtn", &ConsortiaBattleReportFrame::_leave);
    Click("BtnReportDetail.ImageReportDetail", [this] {
        // The lambda reads m_isWon when it's clicked, not when it's made, so the details agree
        // with the result shown last.
        BattleReportDetailFrame::m_pThis->Show(
            {m_isWon, GetMainPlayer()->GetName(), my<Player_Profile>()->GetHeadInfo(), GetChoosePlayer()->GetName(),
             GetChoosePlayer()->GetHeadInfo()},
            false, false);
    });
}

void ConsortiaBattleReportFrame::_show(const Result& result) {
    BaseFrame::Show();
    if (!IsShow()) return;
    // Any number of stars but 0 is a victory.
    m_isWon = result.stars;
    const bool hasReputation = result.reputation >= 0;
    Get<D_ResImage>(CENTER "CanvasIntegra.Res")->SetResID(result.pointsKind);
    Text(CENTER "CanvasIntegra.LabelNum", "+%d", result.points);
    if (hasReputation) Get<D_ResImage>(CENTER "CanvasRepu.Res")->SetResID(result.reputationKind);
    // For a mode without reputation this writes "+-1", which nobody sees, because the canvas is
    // hidden below.
    Text(CENTER "CanvasRepu.LabelNum", "+%d", result.reputation);
    TextId(CENTER "LabelTitle", m_isWon ? Phrase::Victory : Phrase::Defeat);
    // A result that doesn't count shows only the out-of-time label in place of the title, the
    // points and the reputation.
    Visible({{CENTER "LabelTitle", result.counts},
             {CENTER "CanvasIntegra", result.counts},
             {CENTER "CanvasRepu", result.counts && hasReputation},
             {CENTER "LabelOutTime", !result.counts}});
    // Losses are listed only for a victory that counts; otherwise the list ends up empty and its
    // canvas hidden.
    _updateLostCanvas(m_isWon && result.counts);
    _playEnding(result.stars);
}

void ConsortiaBattleReportFrame::_playEnding(int stars) {
    constexpr int Defeat = 12;
    // The effects of an earlier result are stopped first, or they could go on beside the new one.
    _stopEffects();
    Visible({{Winner, stars > 0}, {Loser, !stars}});
    PlayResultMusic(stars);
    // The effect of a victory gets at most 3 stars, whatever the message holds.
    stars ? PlayVictory(*Get(Winner), std::min(stars, 3)) : _playUIEffect(Loser, {Defeat});
}

void ConsortiaBattleReportFrame::_stopEffects() {
    for (const char* canvas : {Winner, Loser}) _stopUIEffect(canvas);
}

void ConsortiaBattleReportFrame::_updateLostCanvas(bool isWon) {
    auto* list = Get<D_ListBox>("CanvasLeft.ListBoxBattle");
    list->RemoveAll();
    const auto add = [&] { return list->Append()->Get<D_HeroNewCanvas>("HeroNewCanvas"); };
    for (u16 id : GetHeroesLostInBattle()) {
        // Without a victory each hero is null here, so the loop adds no cell. An id that the
        // player has no hero for is passed over in the same way.
        const Hero* hero = isWon ? GetMainPlayer()->GetHeroById(id) : nullptr;
        if (!hero || !hero->info) continue;
        D_HeroNewCanvas* cell = add();
        cell->SetHeroInfo(hero->info);
        cell->SetLabelBottom(FormatText(GetTextInfo(Phrase::ShortLevel), {int(hero->level)}).c_str());
    }
    // Entries of the same kind are added up first: losses of 3 and 5 for one kind give one cell
    // with 8. The map also puts the cells in the order of the kinds.
    std::map<int, int> soldiers;
    for (const T_BattleLostSoldierInfo& lost : GetSoldiersLostInBattle()) soldiers[lost.soldier] += lost.count;
    for (const auto& [kind, count] : soldiers)
        if (const T_SoldierInfo* info = isWon ? StaticDB::GetSoldierInfo(u16(kind)) : nullptr)
            add()->SetSoldier(info, count);
    Visible("CanvasLeft", list->Count());
}

void ConsortiaBattleReportFrame::_leave() {
    Close(false);
    BattleScreen::Leave();
}

// The argument is ignored: the frame closes without animation. The check at the top matters, since
// a Close while the frame is hidden would otherwise clear the statistics of a battle that it isn't
// showing.
void ConsortiaBattleReportFrame::Close(bool) {
    if (!IsShow()) return;
    _stopEffects();
    Player_BattleStatic::m_pThis->Clear();
    BaseFrame::Close(false);
}
