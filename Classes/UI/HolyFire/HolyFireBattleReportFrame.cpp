/*
 * Shows how a Holy Fire battle ended, with both sides' losses and what was gained or lost. Show
 * takes a battle just fought and ShowVideo a recorded one; both keep the opponent's name and head
 * for the detail screen and share _open for the lists and the ending. Leaving goes back by the
 * game state: out of the video to the list of reports, otherwise through
 * HolyFireBattleFrame::Return. Close then puts the prizes back in their places and clears the
 * battle statistics.
 */
#include "Classes/UI/HolyFire/HolyFireBattleReportFrame.h"

#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/BattleReportDetailFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/HolyFire/HolyFireBattleFrame.h"
#include "Classes/UI/HolyFire/HolyFireReportFrame.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char *Own = "CanvasLeft.ListBoxBattle", *Others = "CanvasRight.ListBoxBattle",
                     *Effect = "WinEffectCanvas", *Points = "CanvasWin.Canvas2", *Prizes = "CanvasWin.Canvas1";

void HolyFireBattleReportFrame::_initUI() {
    WriteTexts(*this, {{"CanvasLeft.LabelTitle", 1505}, {"CanvasRight.LabelTitle", 1506}, {"ExitBtn.Label", 67}});
    Click("ExitBtn", &HolyFireBattleReportFrame::_leave);
    Click("BtnReportDetail.ImageReportDetail", &HolyFireBattleReportFrame::_showDetail);
}

// Places count from 0, the layout's controls from 1: place 0 is Reward1.
D_Control* HolyFireBattleReportFrame::_prize(size_t place) {
    return Get(FormatText("CanvasWin.Canvas1.Reward%d", {place + 1}));
}

void HolyFireBattleReportFrame::_setText() {
    // These must be the layout's own positions, read while no prize is moved; _placePrizes reckons
    // from them.
    for (size_t i = 0; i < m_places.size(); ++i) m_places[i] = _prize(i)->getPositionX();
}

// One or two prizes stand in the middle of the three places.
void HolyFireBattleReportFrame::_placePrizes(size_t count) {
    if (count > m_places.size()) return;
    const size_t left = m_places.size() - count;
    // Each prize goes midway between two places. With places at 0, 100 and 200, one prize has left
    // = 2 and lands on 100; two have left = 1 and land on 50 and 150. Three have left = 0 and keep
    // their places, which is how Close restores the layout.
    for (size_t i = 0; i < count; ++i)
        _prize(i)->setPositionX((m_places[i + left / 2] + m_places[i + (left + 1) / 2]) / 2);
}

void HolyFireBattleReportFrame::_open(bool isWon, const std::string& losses) {
    constexpr int Won = 80;
    BaseFrame::Show();
    // The frame may not have opened; its controls are touched only if it has.
    if (!IsShow()) return;
    Visible({{"CanvasLeft", true}, {"CanvasRight", true}});
    // Rows of the last battle would otherwise stay above the new ones.
    for (const char* list : {Own, Others}) Get<D_ListBox>(list)->RemoveAll();
    BattleScreen::PlayEnding(*Get(Effect), isWon, Won);
    BattleScreen::FillLosses(*Get<D_ListBox>(Own), *Get<D_ListBox>(Others), losses);
}

// In this mode only all three stars count as a victory.
void HolyFireBattleReportFrame::Show(const MSG_RESP_FINISHBATTLE* message) {
    constexpr int All = 3;
    m_isWon = Player_Attack::GetWinFlag(message->result).stars == All;
    const auto* battle = HolyFireBattleFrame::m_pThis.existing();
    // Without a battle frame, or with a target that isn't in the member list, the name and head
    // stay empty.
    const MsgFlameGuildMemberInfo* other =
        battle ? Player_HolyFire::m_pThis->GetUserInfo(battle->getOtherUserId()) : nullptr;
    m_other = other ? PlainText(TextOf(other->name)) : "";
    m_otherHead = other ? other->head : HeadInfo{};
    _open(m_isWon, message->battleInfo());
    std::vector<TypeResInfoBig> rewards;
    for (const TypeResInfoBig reward : message->rewards())
        rewards.push_back(Player_Camp::ToReward({reward.kind, reward.id, i32(reward.amount)}));
    // A defeat hides the whole canvas, whatever money or rewards the message carries.
    Visible({{"CanvasWin", m_isWon}, {Points, message->money > 0}, {Prizes, !rewards.empty()}});
    Text("CanvasWin.Canvas2.Num", "%d", i32(message->money));
    Rewards("CanvasWin.Canvas1.Reward%d", rewards);
    _placePrizes(rewards.size());
    constexpr int Glow = 310;
    if (m_isWon && message->money > 0) _playUIEffect(Glow, Points);
}

void HolyFireBattleReportFrame::ShowVideo(const MSG_GVG_FLAME_REPORT_TEMP& report) {
    // Result 1 means that the defence held, which is a win for a defender; an attacker wins with
    // result 0.
    const bool isHeld = report.result == 1;
    m_isWon = report.isDefence ? isHeld : report.result == 0;
    m_other = PlainText(TextOf(report.name));
    m_otherHead = report.head;
    _open(isHeld, TextOf(report.battle));
    Visible({{"CanvasWin", !isHeld}, {Points, true}, {Prizes, false}});
    // The cast comes before the minus, so the sign is right even for an unsigned field: a loss of
    // 30 shows as -30.
    Text("CanvasWin.Canvas2.Num", "%d", -int(report.lost));
}

void HolyFireBattleReportFrame::_showDetail() {
    const BattleReportDetailFrame::Sides sides{m_isWon, GetMainPlayer()->GetName(), my<Player_Profile>()->GetHeadInfo(),
                                               m_other, m_otherHead};
    if (GameLogic::m_pThis->GetState() == State_BattleVideo) BattleReportDetailFrame::m_pThis->SetSelfSizeType(0);
    BattleReportDetailFrame::m_pThis->Show(sides, false, false);
}

void HolyFireBattleReportFrame::_leave() {
    // The state at the click decides the way back, so it is read before anything closes. The video
    // state is popped before the list of reports opens.
    const bool wasVideo = GameLogic::m_pThis->GetState() == State_BattleVideo;
    Close(true);
    if (!wasVideo) return HolyFireBattleFrame::Return();
    GameStateMgr::m_pThis->PopGameState(State_BattleVideo);
    HolyFireReportFrame::m_pThis->Show(false);
}

void HolyFireBattleReportFrame::Close(bool animated) {
    // Closing a frame that isn't shown must not clear the statistics of a battle, nor move prizes
    // whose places were never read.
    if (!IsShow()) return;
    _placePrizes(m_places.size());  // another language reads their places again
    BaseFrame::Close(animated);
    for (const char* canvas : {Effect, Points}) _stopUIEffect(canvas);
    Player_BattleStatic::m_pThis->Clear();
}
