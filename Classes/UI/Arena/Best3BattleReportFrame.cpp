/*
 * Shows how a battle ended, in one of three forms: with the rewards of the ring, with season
 * points, or as the single round of a replay. Each public way in calls _open for the layout of its
 * form, fills in numbers and round pictures, and finishes with _playEnding. On the way m_hasWon is
 * set, which must happen before the ending plays; the returning effect and the details screen read
 * it later. Leaving closes this screen and the battle screen, then goes back to where the player
 * came from.
 */
#include "Classes/UI/Arena/Best3BattleReportFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Best3.h"
#include "Classes/DBC/StaticDB_PvpKing.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Arena/Best3BattleFrame.h"
#include "Classes/UI/Battle/BattleReportDetailFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char *Curtain = "WinEffectCanvas", *Rise = "LevelUp", *Tip = "Best3Reward.LabelTip";
constexpr int ToWin = 2;
constexpr int Cheers = 80;  // an effect
constexpr const char *Won = "ui/res/best3/win.png", *Lost = "ui/res/best3/lost.png";

void Best3BattleReportFrame::_initUI() {
    // The places are read once from the untouched layout, because later calls move these controls
    // and need the first positions to work from.
    for (size_t i = 0; i < m_roundX.size(); ++i)
        m_roundX[i] = Get(FormatText("ResultRound.ImgRes%d", {int(i + 1)}))->getPositionX();
    m_roundsY = Get("ResultRound")->getPositionY();
    Click("ExitBtn", &Best3BattleReportFrame::_leave);
    Click("BtnReportDetail.ImageReportDetail", &Best3BattleReportFrame::_showDetails);
}

void Best3BattleReportFrame::_setText() { TextId("ExitBtn.Label", 67); }

void Best3BattleReportFrame::_initData() { Visible(Rise, false); }

// If there are no rewards, the rounds stand higher.
void Best3BattleReportFrame::_open(Form form) {
    const int higher = form == Form_Ring ? 0 : GetFixedPos(30);
    Show(true);
    Visible({{"Best3Reward", form == Form_Ring}, {Tip, form == Form_Ring}, {"PvpReward", form == Form_Season}});
    // Set from the stored height and not from the present one, so that repeated openings don't add
    // up.
    Get("ResultRound")->setPositionY(m_roundsY + float(higher));
}

// "12 + 3"
static void placeGain(D_Canvas* row) {
    // The plus is placed first because the gain stands after it. Both places depend on the width
    // of the text, so the labels must be filled before this is called.
    PlaceAfter(row->Get("LabelNum"), row->Get("LabelPlus"), 10);
    PlaceAfter(row->Get("LabelPlus"), row->Get("LabelDelta"), 4);
}

void Best3BattleReportFrame::Show(u32 reputation, u32 score, const MSG_RESP_BEST3_BATTLE_RESULT& result) {
    _open(Form_Ring);
    // This gives a notice and nothing more: the result isn't used, and the report goes on with a
    // gain of 0.
    Refuse(!result.reputation, Phrase::NoPoints);
    _updateReward("Best3Reward.CanvasReward_0", reputation, i32(result.reputation), 0.5f);
    _updateReward("Best3Reward.CanvasReward_1", score, result.score, 1);
    _updateScoreLevel(score, result.score);
    _updateRoundImg(result.won);
    _playEnding();
}

void Best3BattleReportFrame::ShowPvp(const MSG_RESP_SEASON_BATTLE_RESULT& result) {
    _open(Form_Season);
    _updateRoundImg(result.won);
    const T_PvpKing::Points points = StaticDB::GetPvpKing().IntegralValue;
    // Relies on m_hasWon, which _updateRoundImg has just set. If a win brings 3 points and the
    // result says 5, the row reads "3 + 2"; with no surplus the plus and the gain are hidden.
    const int usual = m_hasWon ? points.won : points.lost, more = result.points - usual;
    auto* row = Get<D_Canvas>("PvpReward");
    row->Text("LabelNum", "%d", usual);
    row->Text("LabelDelta", "%d", more);
    row->Visible({{"LabelPlus", more > 0}, {"LabelDelta", more > 0}});
    placeGain(row);
    _playEnding();
}

void Best3BattleReportFrame::ShowPvpReport(const MSG_RESP_PVP_BATTLE_REPORT& report) {
    _open(Form_Replay);
    m_hasWon = report.attackersWon;
    Visible({{"ResultRound.ImgRes1", false}, {"ResultRound.ImgRes2", true}, {"ResultRound.ImgRes3", false}});
    Image("ResultRound.ImgRes2", m_hasWon ? Won : Lost);
    const D_Control *rounds = Get("ResultRound"), *round = Get("ResultRound.ImgRes2");
    // Centres the one picture in its canvas: widths of 600 and 100 give 250. _updateRoundImg sets
    // the place anew, so this shift doesn't last into other forms.
    Get("ResultRound.ImgRes2")->setPositionX(float(rounds->_width() - round->_width()) / 2);
    _playEnding();
}

void Best3BattleReportFrame::_updateReward(const char* row, u32 before, i32 change, float wait) {
    auto* canvas = Get<D_Canvas>(row);
    canvas->Text("LabelNum", "%d", int(before));
    canvas->Text("LabelDelta", "%d", change);
    placeGain(canvas);
    D_Control* delta = canvas->Get("LabelDelta");
    using namespace engine::act;
    // A pulse that was cut short would leave the label enlarged, so the scale goes back to 1
    // before the next one.
    delta->stopAllActions();
    delta->setScale(1);
    delta->runAction(sequence({delay(wait), scaleBy(0.1f, 1.06f), scaleBy(0.1f, 1 / 1.06f)}));
}

void Best3BattleReportFrame::_updateScoreLevel(u32 before, i32 change) {
    constexpr int UntilNext = 34478, Highest = 34479;
    // The sum is formed with signs because the change may be a loss: 100 and -30 give 70.
    const int from = StaticDB::GetBest3Level(before), to = StaticDB::GetBest3Level(u32(i32(before) + change));
    const T_Best3_Level* level = StaticDB::GetBest3LvlInfo(u8(to));
    if (!level) return;
    // A MaxScore of 0 marks the highest level, which has no next score to name.
    level->MaxScore ? TextId(Tip, UntilNext, level->MaxScore) : TextId(Tip, Highest);
    // The scene shows one step from a level to the next, so a fall or a jump over several levels
    // plays nothing.
    if (to == from + 1) _playUpScoreLevel(from, to);
}

// If one side has won two rounds, the third wasn't fought, and the two stand in the middle.
void Best3BattleReportFrame::_updateRoundImg(const std::array<u8, 3>& won) {
    const auto home = [this](size_t i) { return m_roundX[IsArial() ? m_roundX.size() - 1 - i : i]; };
    // Different winners in the first two rounds mean 1:1, so a third round was fought.
    const bool isFull = won[0] != won[1];
    m_hasWon = std::ranges::count(won, 1) >= ToWin;
    for (size_t i = 0; i < won.size(); ++i) {
        const std::string path = FormatText("ResultRound.ImgRes%d", {int(i + 1)});
        Image(path, won[i] ? Won : Lost);
        Visible(path, isFull || i < 2);
        // With places 0, 100 and 200, two rounds stand at 50 and 150. The hidden third keeps its
        // own place, which also keeps home(i + 1) within the array.
        Get(path)->setPositionX(isFull || i == 2 ? home(i) : (home(i) + home(i + 1)) / 2);
    }
}

void Best3BattleReportFrame::_playUpScoreLevel(int from, int to) {
    constexpr int Shine = 13;
    using namespace engine::act;
    Visible(Rise);
    for (const auto& [picture, level] :
         {std::pair("LevelUp.CanvasPop.ImgLvl1", from), {"LevelUp.CanvasPop.ImgLvl2", to}}) {
        if (const T_Best3_Level* info = StaticDB::GetBest3LvlInfo(u8(level))) Image(picture, info->Icon);
        _playUIEffect(Shine, picture);
    }
    D_Control* pop = Get("LevelUp.CanvasPop");
    pop->stopAllActions();
    pop->setScale(0.6f);
    // The picture pops up, stays for 3 s and shrinks, 3.3 s together, before the last step hides
    // it.
    pop->runAction(sequence({scaleTo(0.1f, 1.06f), scaleTo(0.1f, 1), delay(3), scaleBy(0.1f, 0.6f),
                             call([this] { Visible(Rise, false); })}));
}

void Best3BattleReportFrame::_playEnding() { BattleScreen::PlayEnding(*Get(Curtain), m_hasWon, Cheers); }

// The effect stops when another screen covers this one, the music doesn't.
void Best3BattleReportFrame::ShowFrame() {
    constexpr int Defeat = 57;
    FormBase::ShowFrame();
    _playUIEffect(m_hasWon ? Cheers : Defeat, Curtain);
}

void Best3BattleReportFrame::_showDetails() {
    const DungePlayer* opponent = GetDungePlayer();
    BattleReportDetailFrame::Sides sides{m_hasWon, GetMainPlayer()->GetName(), my<Player_Profile>()->GetHeadInfo(),
                                         opponent->GetName(), opponent->GetHeadInfo()};
    // In a replay the names and pictures come from the two reports, with the attackers on the
    // player's side.
    if (GameLogic::m_pThis->GetState() == State_PvpReport) {
        const auto &own = Best3BattleFrame::m_pThis->GetReport(Camp_Attacker),
                   &other = Best3BattleFrame::m_pThis->GetReport(Camp_Defender);
        sides = {m_hasWon, own.Name(), own.avatar, other.Name(), other.avatar};
    }
    BattleReportDetailFrame::m_pThis->Show(sides, false, false);
}

// Goes back to where the battle was entered.
void Best3BattleReportFrame::_leave() {
    Close(false);
    Best3BattleFrame::m_pThis->Close(true);
    BattleScreen::Leave();
}

void Best3BattleReportFrame::_doClose() {
    _stopUIEffect(Curtain);
    // Stopping the scene also drops its last step, which would have hidden it, so it is hidden by
    // hand in the next line.
    Get("LevelUp.CanvasPop")->stopAllActions();
    Visible(Rise, false);
    Player_BattleStatic::m_pThis->Clear();
    FormBase::_doClose();
}
