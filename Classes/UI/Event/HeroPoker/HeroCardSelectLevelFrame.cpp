/*
 * Shows the three bosses of a round and lets the player start the next fight or exchange the third
 * boss. Opening the window fills the cells from the game's state and finds the last beaten boss in
 * m_beaten, on which the start button and the greying rely. Both buttons stay off until
 * _refresh(), which runs at once or, when a victory is celebrated, after a second.
 */
#include "Classes/UI/Event/HeroPoker/HeroCardSelectLevelFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HeroPoker.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/My.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Event/HeroPoker/CardsRest.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_ProgressEx.h"

using namespace engine;

constexpr int Blinds = 3;
constexpr const char *Start = "CanvasMain.CanvasBtns.BtnStart", *Rethrow = "CanvasMain.CanvasBtns.BtnRefresh";

static const MsgHeroPokerGame& game() { return Player_MiniGame::m_pThis->GetHeroPokerGame(); }
static std::string cellOf(int place) { return FormatText("CanvasMain.A_%d", {place + 1}); }

void HeroCardSelectLevelFrame::Show(bool celebrates) {
    // This has to be read before Show(), after which the window would count as shown in any case.
    // m_celebrates is likewise set first, because _initData() reads it.
    const bool wasShown = IsShow();
    m_celebrates = celebrates;
    Show();
    if (wasShown) _fillAnew();  // the server may have sent other bosses
}

void HeroCardSelectLevelFrame::_initUI() {
    Click("Close", [this] { Close(false); });
    Click(Start, &HeroCardSelectLevelFrame::_start);
    Click(Rethrow, &HeroCardSelectLevelFrame::_rethrow);
}

void HeroCardSelectLevelFrame::_initData() {
    constexpr int Beaten = 760;
    Listen(SessionResumed, [] { RequestMiniGameHeroCardGameStart(Start_Resume); });
    for (const char* button : {Start, Rethrow}) Get(button)->SetTouchEnable(false);
    // Three blinds make one level, so a first blind with id 4 gives 4 / 3 + 1 = 2.
    Text("T", "L%d", game().blinds[0].id / Blinds + 1);
    // With no boss beaten it stays -1, so that m_beaten + 1 is the first place.
    m_beaten = -1;
    for (int place = 0; place < Blinds; ++place) {
        _fill(place);
        PlayBreathingAnim(Get(cellOf(place) + ".Img"));
        if (game().blinds[place].state == Blind_Beaten) m_beaten = place;
    }
    const bool isThird = game().blinds[Blinds - 1].state == Blind_Current;
    Visible({{Rethrow, isThird}, {"CanvasMain.A_3.CanvasDesc", isThird}});
    PlaceRow(Get<D_Canvas>("CanvasMain.CanvasBtns"), Gaps_Around);
    _refreshTop();

    D_Control* main = Get("CanvasMain");
    // Drops a _refresh() that still waits from an earlier celebration, which would otherwise turn
    // the buttons on too soon.
    main->stopAllActions();
    // The boss beaten last is left out: it keeps its colours during the celebration and turns grey
    // in _refresh().
    for (int place = 0; place < m_beaten; ++place) Grey(cellOf(place) + ".Img");
    if (!m_celebrates) return _refresh();
    if (m_beaten >= 0) _playUIEffect(Beaten, cellOf(m_beaten));
    main->runAction(act::sequence({act::delay(1), act::call([this] { _refresh(); })}));
}

void HeroCardSelectLevelFrame::_fill(int place) {
    constexpr const char* Units[] = {"", "M", "B", "T"};
    const HeroPokerBlind& blind = game().blinds[place];
    const T_MiniGame_HeroCard& table = StaticDB::GetMiniGameHeroCardInfo();
    const auto* level = Find(table.levels, blind.id);
    // The first two places have the fixed bosses 1 and 2; only the third comes from the server.
    const auto* boss = Find(table.bosses, place == Blinds - 1 ? blind.boss : u8(place + 1));
    // Without its table rows a cell is left as it was.
    if (!level || !boss) return;
    auto& cell = *Get<D_Canvas>(cellOf(place));
    const i64 most = i64(level->LevelBasePoint) * boss->Factor();
    const bool isBeaten = blind.state == Blind_Beaten, isLocked = blind.state == Blind_Locked;
    // Units 1 to 3 become M, B and T, and any other value gives no letter, which also keeps the
    // index inside the array.
    const char* unit = level->PointUnit > 0 && level->PointUnit < 4 ? Units[level->PointUnit] : "";
    cell.TextId("Name", boss->NameText);
    cell.Image("Img", boss->CardImg);
    // The cell may still be grey from an earlier round.
    cell.Grey("Img", false);
    cell.Get("Img")->setColor(isLocked ? Color{0, 0, 0} : Color{255, 255, 255});
    cell.Get<D_ProgressEx>("Progress")->SetMaximum(1);
    cell.Get<D_ProgressEx>("Progress")->SetContentValue(!isBeaten);
    // A boss has either all of its points or none. With 300 points and unit 1 the text is
    // 300M/300M, and 0M/300M once it is beaten.
    cell.Text("LabelProgressNum", FormatText("%d%s/%d%s", {isBeaten ? 0 : most, unit, most, unit}));
    cell.Text("LabelRewardNum", "%d", level->BossMilt);
    ScrollText(cellOf(place) + ".CanvasDesc.LabelDesc", GetTextInfo(boss->DescriptionText));
    cell.Visible("ImgLock", isLocked);
}

void HeroCardSelectLevelFrame::_refresh() {
    for (const char* button : {Start, Rethrow}) Get(button)->SetTouchEnable(true);
    if (m_beaten >= 0) Grey(cellOf(m_beaten) + ".Img");
}

void HeroCardSelectLevelFrame::_refreshTop() {
    Text("CanvasTop.CanvasItem.Label", "%d",
         my<Player_Wealth>()->GetOtherResNum(RewardTypeChangeResType(Reward_PokerRethrows)));
}

// ---- touches

void HeroCardSelectLevelFrame::_start() {
    // Once the third boss is beaten, m_beaten + 1 is 3 and there is no blind left to ask for.
    if (!DoCardsRest() && m_beaten + 1 < Blinds)
        RequestMiniGameHeroCardGameSelectBlindID(game().blinds[m_beaten + 1].id);
}

void HeroCardSelectLevelFrame::_rethrow() {
    if (DoCardsRest() || Refuse(game().stock.rethrows < 1, Phrase::NothingOfTheKind)) return;
    // Stays off until the answer comes, so that one tap can't use up two rethrows.
    Get(Rethrow)->SetTouchEnable(false);
    RequestMiniGameHeroCardBossReset();
}

void HeroCardSelectLevelFrame::Server_RespMiniGameHeroCardBossReset(u8 boss) {
    constexpr int Exchanged = 804;
    if (!IsShow()) return;
    _refreshTop();
    // Done before the test of boss, since the button must come back even when the boss stays.
    Get(Rethrow)->SetTouchEnable(true);
    if (!boss) return;
    _playUIEffect(Exchanged, cellOf(Blinds - 1));
    // The new boss is read from the game's state and not from the argument, so that state must be
    // up to date before this method is called.
    _fill(Blinds - 1);
}
