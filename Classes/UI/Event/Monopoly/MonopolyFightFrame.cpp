/*
 * Shows the player's standing in the duels, with rank, group, score and bonuses, and leads to the
 * ranking, the teams and the matching. RiseToTop asks the server for the battle information; its
 * answer marks the data as known, sets the end time, fills the screen and checks the team for lost
 * heroes. Until then the clock and the buttons do nothing. Once the duels are over, the screen
 * closes itself instead of asking again.
 */
#include "Classes/UI/Event/Monopoly/MonopolyFightFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/RankBadge.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/Monopoly/MonopolyBonuses.h"
#include "Classes/UI/Event/Monopoly/MonopolyGroupRankFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyMatchFrame.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "localdata/UserSettings.h"
#include "uitoolkit/D_Label.h"

constexpr const char *Board = "CanvasMain.CanvasRight.Canvas", *Lent = "CanvasMain.CanvasRight.Canvas1",
                     *NobodyLent = "#LabelItemDes";

static Player_Monopoly& player() { return *Player_Monopoly::m_pThis.get(); }
static const MSG_RESP_MONOPOLY_BATTLE_INFO& info() { return player().GetMonopolyBattleInfo(); }

// The duels end a day before the event: with 90000 seconds left they go on, with 86400 they are
// over, even if IsLastDay doesn't say so yet.
static bool isOver() {
    constexpr i64 Day = 86400;
    return player().IsLastDay() || TimeLeft(player().GetEndTime()) <= Day;
}

void MonopolyFightFrame::_initUI() {
    BindBonuses(*Get<D_Canvas>(Board), BoardBonuses);
    BindBonuses(*Get<D_Canvas>(Lent), HeroBonuses);
    // Wraps a click so that it works only when the battle information belongs to this player.
    const auto ifKnown = [](auto open) {
        return [open] {
            if (info().owner == GetUserId()) open();
        };
    };
    // Captures this rather than the time, so the click passes on the m_end of the latest answer.
    const auto ranks = ifKnown([this] { MonopolyGroupRankFrame::m_pThis->Show(m_end); });
    Click("#BtnRank", ranks);
    Click("CanvasMain.CanvasLeft.CanvasRank", ranks);
    Click("#BtnAttack", ifKnown([] { HeroTeamFrame::m_pThis->ShowMonopolyAttackTeam(); }));
    Click("#BtnDefend", ifKnown([] { HeroTeamFrame::m_pThis->ShowMonopolyDefendTeam(); }));
    Click("#BtnMatch", &MonopolyFightFrame::_onClickMatch);
}

void MonopolyFightFrame::_initData() {
    constexpr int Welcome = 192526;
    // Cleared at each opening, so the screen waits for a new answer and may correct the team once
    // more.
    m_isKnown = m_hasLost = false;
    Get<D_Label>(NobodyLent)->SetVerticalAlignment(Text_Top);
    ScrollText(NobodyLent, "");
    // The flag is cleared and saved, so the welcome doesn't come again.
    if (std::exchange(g_bIsMonopolyFightTip, false)) {
        SaveLocalFile();
        ShowMsg(Welcome);
    }
    Listen(FramePassed, &MonopolyFightFrame::Update);
    Listen(MonopolyChanged, [this] {
        // A hidden screen isn't ended here; RiseToTop makes the same check when it comes back.
        if (IsShow() && isOver()) FrameManager::m_pThis->EndScreen(this);
    });
    Listen({DayBegun, SessionResumed}, [] { RequestAcMonopolyBattleInfo(); });
}

// The screens above may have changed the player's results.
bool MonopolyFightFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = FormBase2::RiseToTop(above, popped);
    if (isOver())
        Close(false);
    else if (_isTop())
        RequestAcMonopolyBattleInfo();
    return rises;
}

void MonopolyFightFrame::Server_RespAcMonopolyBattleInfo() {
    if (!IsShow()) return;
    m_isKnown = true;
    // The message tells the seconds left. Kept as a point in time, they let the label count down
    // without further messages.
    m_end = ServerNow() + info().seconds;
    _refresh();
    _requestAcMonopolyUpdateHero();
}

void MonopolyFightFrame::Update(float) {
    // Runs each frame, also before the first answer, when m_end isn't valid for this opening yet.
    if (!IsShow() || !m_isKnown) return;
    player().IsLastDay() ? TextId("#LabelTime", Phrase::HasEnded)
                         : Text("#LabelTime", FormatTimeWith2Unit(u32(TimeLeft(m_end)), false));
}

void MonopolyFightFrame::_refresh() {
    enum { Group = 192517, Nobody = 192543 };
    auto& left = *Get<D_Canvas>("CanvasMain.CanvasLeft");
    left.Get<D_AvatarCanvas>("CanvasHand")->SetAvatar(nullptr);
    left.Text("LabelName", GetMainPlayer()->GetName());
    ShowRankBadge(left, info().rank, "ImgRankNumBg", "LabelRank");
    // Rank 0 means unranked. Comes after ShowRankBadge, which is given the same label.
    if (!info().rank) left.TextId("LabelRank", Phrase::Unranked);
    left.TextId("LabelGroupName", Group, info().group);

    BonusValues own, lent;
    // Set rather than added, unlike in AddBonuses: if an attribute came twice, the last value
    // would stay.
    for (const MonopolyBonus bonus : info().bonuses()) own[bonus.attribute] = bonus.value;
    for (const MonopolyBonus bonus : info().heroBonuses()) lent[bonus.attribute] = bonus.value;
    const bool lends = !StaticDB::GetMonopolyConfig().Hero.empty();
    ShowBonuses(*Get<D_Canvas>(Board), BoardBonuses, own);
    // Without lent heroes an empty map is passed, so the cells are rewritten and don't keep
    // earlier values.
    ShowBonuses(*Get<D_Canvas>(Lent), HeroBonuses, lends ? lent : BonusValues());
    ScrollText(NobodyLent, GetTextInfo(Nobody));
    Visible(NobodyLent, !lends);
    Text("CanvasMain.CanvasRight.LabelScroe", "%d", int(info().score));
    Text("CanvasMain.CanvasRight.LabelWin", "%d", int(info().wins));
    Update(0);
}

void MonopolyFightFrame::_onClickMatch() {
    enum { NoTeam = 192539, NoChallenges = 192542 };
    // Stops at the first obstacle, so no more than one message appears: silently without an
    // answer, then for an empty team, then for missing challenges.
    if (!m_isKnown || Refuse(!info().count, NoTeam) || Refuse(!player().GetMonopolyInfo().challenges, NoChallenges))
        return;
    RequestAcMonopolyMatch();
    MonopolyMatchFrame::m_pThis->Show(true);
}

// Heroes whom the player doesn't have any more can't fight for him. If the server keeps them all the same, asking again
// would go on without end, as each answer brings the team anew.
void MonopolyFightFrame::_requestAcMonopolyUpdateHero() {
    // Cell masks the lowest four bits of the place: 35 becomes 3.
    constexpr u8 Attackers = 1, Cell = 15;
    MSG_REQUEST_MONOPOLY_UPDATE_HERO request{};
    bool hasLost = false;
    for (const MSG_BATTLE_HERO_INFO& hero : info().heroes()) {
        if (!hero.id) continue;
        // Guests are accepted by their id, without a look among the player's own heroes.
        if (hero.id == HeroTeamMode::Guest || GetMainPlayer()->GetHeroById(hero.id))
            request.heroes[request.count++] = {hero.id, u8(hero.place & Cell), 0};
        else
            hasLost = true;
    }
    // The state is kept even if nothing is sent. A first answer with a lost hero sends the
    // shortened team, a second one doesn't, and a complete team in between allows it again. A team
    // with nobody left isn't sent.
    const bool wasTold = std::exchange(m_hasLost, hasLost);
    if (!hasLost || wasTold || !request.count) return;
    request.team = Attackers;
    // Set before the request, so that it already holds when the answer comes.
    player().SetMonopolyRqauestIsNeedTip(false);
    RequestAcMonopolyUpdateHero(&request);
}
