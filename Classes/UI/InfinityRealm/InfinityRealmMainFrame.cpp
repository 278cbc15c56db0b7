/*
 * Shows the realm's three layers as entrances and leads from them, and from the buttons around
 * them, to the other screens. What is drawn comes from the season data: _initEntrace() redraws the
 * entrances when the realm changes, _update() the remaining times each second, and _refreshReds()
 * the red dots. Entering a layer or the team screen needs a line-up, and entering a layer also
 * needs a team; a player who lacks one is asked to get it. The frame's own state is just the
 * resting heights, which _initUI() must record before _float() moves the entrances.
 */
#include "Classes/UI/InfinityRealm/InfinityRealmMainFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Common/AlertSimpRewardFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonGiftFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonTabTasksFrame.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmAllTeamFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmExploreFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmMapManualFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmRankFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmTeamInfoFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmUnlockLayerFrame.h"
#include "Classes/UI/InfinityRealm/RealmParts.h"
#include "engine/Action.h"

using namespace engine;

// Layers must agree with the size of m_heights and with the table in _unlock(). LacksTeam is the
// text of both questions, the one for a line-up and the one for a team.
constexpr int Layers = 3, LacksTeam = 195003, NotNow = 195093, LastDay = 175075;

static Player_InfinityRealm* realm() { return Player_InfinityRealm::m_pThis; }
static const MSG_RESP_IR_SEASON_INFO& season() { return realm()->GetSeason(); }
static bool isSettling() { return season().phase == Player_InfinityRealm::Phase_Settling; }

void InfinityRealmMainFrame::_initUI() {
    Click("#TopLeft.BtnClose", [this] { Close(false); });
    Click("#BtnHelp", LongHelp(195002, Phrase::Rules));
    ForEach("#CanvasEntrace.Canvas%d", 0, Layers - 1, [this](D_Canvas& entrance, int n) {
        // Taken here, before anything floats; later the position may be anywhere along the
        // movement and no longer tells the resting height.
        m_heights[size_t(n)] = entrance.getPositionY();
        entrance.OnClick([this, n](D_Control*) { _btnClickItem(n + 1); });
    });
    Click("#CanvasBottom.BtnTeam", &InfinityRealmMainFrame::_openTeam);
    Click("#CanvasBottom.BtnFormation", [] { HeroTeamFrame::m_pThis->ShowTeam(TabIRFormation); });
    Click("#CanvasCenter.BtnMaual", [] { InfinityRealmMapManualFrame::m_pThis->Show(true); });
    Click("#CanvasCenter.BtnTask", [] { MiniGameCommonTabTasksFrame::m_pThis->Show(Activity_InfinityRealm, true); });
    Click("#CanvasCenter.BtnRank", [] { InfinityRealmRankFrame::m_pThis->Show(Activity_InfinityRealm, true); });
    Click("#BtnGift", [] { MiniGameCommonGiftFrame::m_pThis->Show(Activity_InfinityRealm); });
    Click("#CanvasCenter.BtnBp", [] { MiniGameCommonBPFrame::m_pThis->Show(Activity_InfinityRealm); });
    Click("#TopRight.CanvasPhysical.CanvasAdd", [] {
        if (!Refuse(isSettling(), LastDay)) AddRealmStamina(false);
    });
    Click("#CanvasHelp", &InfinityRealmMainFrame::_takeHelpRewards);
    // Stays visible until the player has a line-up; a click on it puts the question again.
    Click("#CheckCanvas", [this] {
        if (!Refuse(isSettling(), LastDay)) _checkFormation();
    });
}

void InfinityRealmMainFrame::_initData() {
    Listen(SecondPassed, &InfinityRealmMainFrame::_update);
    Listen(RealmChanged, &InfinityRealmMainFrame::_initEntrace);
    Listen(MiniGameChanged, &InfinityRealmMainFrame::_refreshReds);
    Listen(MiniGameGiftBought, &InfinityRealmMainFrame::_refreshReds);
    Listen(MiniGamePassChanged, &InfinityRealmMainFrame::_refreshReds);
    Visible("#CheckCanvas");
    RequestPvpSeasonInfo(1);
    if (season().hasTasks) RequestMiniGameCommonTaskInfo(Activity_InfinityRealm);
    // The team question waits until there is a line-up. Both use the same alert, so asking both at
    // once would put one in place of the other.
    if (_checkFormation()) _checkJoinTeam();
    if (!season().event) TellRealmNotice();
    _initEntrace();
    _refreshReds(Activity_InfinityRealm);
    // Fills in the times now, instead of leaving them empty until the first second has passed. It
    // comes last because it closes the screen if the season is over.
    _update(0);
}

bool InfinityRealmMainFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    // Whether the screen was shown must be read first, since the call to the base class can change
    // it.
    const bool wasShown = IsShow(), rises = BaseFrame2::RiseToTop(above, popped);
    if (!IsShow()) return rises;
    if (!wasShown) _initEntrace();  // while a full screen covers this one, it misses all changes
    // The player may be coming back from setting his line-up. If the screen stayed shown below the
    // other one, _initEntrace() was not called above, so this is done here too.
    if (realm()->HasLineUp()) Visible("#CheckCanvas", false);
    if (season().hasTasks) RequestMiniGameCommonTaskInfo(Activity_InfinityRealm);
    return rises;
}

// ---- conditions: a line-up and a team

bool InfinityRealmMainFrame::_checkFormation() {
    if (realm()->HasLineUp()) {
        Visible("#CheckCanvas", false);
        return true;
    }
    // During settling no question is put, but the result is still false, so the callers stop all
    // the same.
    if (!isSettling())
        AlertSimpleFrame::m_pThis->Show(Phrase::Notice, LacksTeam,
                                        [] { HeroTeamFrame::m_pThis->ShowTeam(TabIRFormation); });
    return false;
}

bool InfinityRealmMainFrame::_checkJoinTeam() {
    constexpr int FindTeam = 195006;
    if (realm()->HasTeam()) return true;
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, LacksTeam, [] { InfinityRealmAllTeamFrame::m_pThis->Show(true); });
    AlertSimpleFrame::m_pThis->SetButtonOKTextId(FindTeam);
    return false;
}

void InfinityRealmMainFrame::_openTeam() {
    // The line-up comes first here too: without one, neither the own team nor the list of teams
    // opens.
    if (!_checkFormation()) return;
    realm()->HasTeam() ? InfinityRealmTeamInfoFrame::m_pThis->Show() : InfinityRealmAllTeamFrame::m_pThis->Show(true);
}

void InfinityRealmMainFrame::_btnClickItem(int layer) {
    enum { Left = 195004, TooFar = 195100, FirstThis = 195133 };
    const int current = season().layer;
    // The tests stop at the first that fails, so the player gets one message or question at a
    // time. Settling is tested first, as nobody should be asked for a team that can't be used any
    // more.
    if (Refuse(isSettling(), NotNow) || !_checkFormation() || !_checkJoinTeam()) return;
    if (Refuse(season().phase != Player_InfinityRealm::Phase_Exploring, NotNow)) return;
    // Only the current layer and the one after it get past this line. On layer 1, a click on layer
    // 3 is too far, as 3 > 2; on layer 2, a click on layer 1 is refused as left behind.
    if (Refuse(layer < current, Left) || Refuse(layer > current + 1, TooFar)) return;
    if (layer == current) return InfinityRealmExploreFrame::m_pThis->Show(layer);
    // The way to the next layer stays closed while the current event isn't dealt with.
    if (!Refuse(season().event != 0, FirstThis)) InfinityRealmUnlockLayerFrame::m_pThis->Open();
}

void InfinityRealmMainFrame::_takeHelpRewards() {
    constexpr int TooLate = 195145, Thanks = 195132;
    if (Refuse(isSettling(), TooLate)) return;
    const T_InfinityRealmConfig& rules = StaticDB::GetInfinityRealmConfig();
    // One count multiplies every reward: with 3 helps and 10 HelpPoints the list shows 30 points.
    // The sums are for display; the request sent on confirming carries no amounts.
    const int count = season().helpRewards;
    std::vector<TypeResInfoBig> rewards;
    // Without this test, a configuration that gives no points would show an entry of zero.
    if (rules.HelpPoints > 0) rewards.push_back({RealmReward_Points, 0, count * rules.HelpPoints});
    for (const TypeResInfoBig& each : rules.HelpReward) rewards.push_back({each.kind, each.id, count * each.amount});
    AlertSimpRewardFrame* alert = AlertSimpRewardFrame::m_pThis;
    alert->Show(Phrase::Notice, FormatText(GetTextInfo(Thanks), {count}),
                [] { RequestInfinityRealmOperate({.operation = Realm_TakeHelpReward}); });
    alert->SetItems(rewards);
}

// ---- the entrances

void InfinityRealmMainFrame::_initEntrace() {
    enum { UntilItBegins = 195095, UntilItEnds = 195096, UntilTheNext = 195097 };
    // Changes that arrive while the screen is covered are skipped; RiseToTop() makes up for them
    // with a full redraw.
    if (!IsShow()) return;
    ForEach("#CanvasEntrace.Canvas%d", 0, Layers - 1,
            [this](D_Canvas& entrance, int n) { _fillEntrance(entrance, n + 1); });
    const int phase = season().phase;
    ShowRealmStamina(*this, "#TopRight.CanvasPhysical.LabelCount");
    Text("#TopRight.CanvasCount.LabelCount", "%d", i64(season().points));
    Enable("#TopRight.CanvasPhysical.CanvasAdd", phase == Player_InfinityRealm::Phase_Exploring);
    // Any phase other than gathering and exploring, settling included, counts down to the next
    // season.
    TextId("#CanvasTime.Label", phase == Player_InfinityRealm::Phase_Gathering   ? UntilItBegins
                                : phase == Player_InfinityRealm::Phase_Exploring ? UntilItEnds
                                                                                 : UntilTheNext);
    Visible("#CanvasHelp", season().helpRewards > 0);
    _refreshRedTip("#CanvasBottom.BtnTeam", realm()->HasApplicants() && !isSettling());
    if (realm()->HasLineUp()) Visible("#CheckCanvas", false);
}

void InfinityRealmMainFrame::_fillEntrance(D_Canvas& entrance, int layer) {
    constexpr float Gap = 20;
    const bool isCurrent = layer == season().layer;
    D_Control* picture = entrance.Get("Image");
    // The entrances are filled again at each change, so the old effect has to go before a new one
    // starts or the layer loses its place as the current one.
    _stopUIEffect(picture);
    // The lock's picture is shown again explicitly, because _unlock() hides it and the same
    // entrance may be drawn locked later.
    entrance.Visible({{"CanvasLock", !isCurrent}, {"CanvasUnlock", isCurrent}, {"CanvasLock.CanvasImage.Image", true}});
    // The number of the effect is the tag that the layout gives the picture.
    if (isCurrent) _playUIEffect(picture->getTag(), picture);
    _float(entrance, layer, isCurrent);
    entrance.Visible("AvatNodeList", realm()->HasTeam());
    entrance.ForEach("AvatNodeList.Avatar%d", 0, 3, [&](D_Canvas& head, int n) {
        const MSG_IR_TEAM_MEMBER& member = season().team.members[size_t(n)];
        // A seat is taken if its user is above zero. Each head appears at the entrance of the
        // layer its member is on, so a member on layer 2 shows at the second entrance and is
        // hidden at the other two.
        head.setVisible(member.user > 0 && member.layer == layer);
        auto* avatar = dynamic_cast<D_AvatarCanvas*>(&head);
        if (!head.isVisible() || !avatar) return;
        avatar->SetAvatar(HeadInfo(member.head));
        avatar->SetTouchUserId(member.user);
    });
    CentreRow(entrance.Get<D_Canvas>("AvatNodeList"), Gap);
    const T_InfinityRealmInfo* next = realm()->GetLayer(1);
    // Opens just the layer after the current one, once enough bosses are beaten: a Requirement of
    // 3 is met by exactly 3. If there is no such layer, next is null and nothing opens.
    if (next && layer == season().layer + 1 && season().bosses >= next->Requirement) _unlock(entrance, layer);
}

// The entrance of the layer that the player explores floats; the others return to their places.
void InfinityRealmMainFrame::_float(D_Canvas& entrance, int layer, bool floats) {
    constexpr float Reach = 5;
    const float rest = m_heights[size_t(layer) - 1], away = std::abs(entrance.getPositionY() - rest);
    const float x = entrance.getPositionX();
    // Without this, each redraw would add another endless movement to the one already running.
    entrance.stopAllActions();
    if (!floats) {
        // Half a second per unit is the pace of the floating itself, 5 units in 2.5 s. An entrance
        // 4 units off its place takes 2 s to return, and one already there isn't moved.
        if (away > 0) entrance.runAction(act::moveTo(away * 0.5f, {x, rest}));
        return;
    }
    // The moves below are relative and add up to zero (5 - 10 + 5), so the entrance keeps floating
    // around whatever height it starts from. That must be the resting height, or it would shift
    // with every redraw.
    entrance.setPositionY(rest);
    entrance.runAction(act::forever(act::sequence(
        {act::moveBy(2.5f, {0, Reach}), act::moveBy(5, {0, -2 * Reach}), act::moveBy(2.5f, {0, Reach})})));
}

void InfinityRealmMainFrame::_unlock(D_Canvas& entrance, int layer) {
    constexpr int Opening = 755;
    static constexpr u16 Opened[] = {745, 743, 745};
    D_Canvas* lock = entrance.Get<D_Canvas>("CanvasLock");
    entrance.Visible("CanvasLock.CanvasImage.Image", false);
    _playUIEffect(Opening, entrance.Get("CanvasLock.CanvasImage"));
    // Drops an opening still pending from an earlier redraw, so that only the latest one finishes.
    lock->stopAllActions();
    // The lock gives way after 0.9 s, while the opening effect plays. The action holds entrance by
    // reference and so has to run on a control inside it. Only the look changes: _btnClickItem()
    // still goes by the season's layer.
    lock->runAction(
        act::sequence({act::delay(0.9f), act::call([this, &entrance, layer] {
                           D_Control* picture = entrance.Get("Image");
                           entrance.Visible({{"CanvasLock", false}, {"CanvasUnlock", true}});
                           // Layer 2, for example, plays the effect of the picture's tag together
                           // with 743. The index is layer - 1, so layer must be 1 to 3.
                           _playUIEffect(At(picture), std::vector<u16>{u16(picture->getTag()), Opened[layer - 1]});
                       })}));
}

// The activity that comes with the event is ignored: the dots are worked out for the realm
// whichever activity changed.
void InfinityRealmMainFrame::_refreshReds(E_ACTIVITY_TYPEID) {
    const auto isRed = [](E_ACTIVITY_REWARD_FLAG flag) {
        return Player_MiniGame::m_pThis->IsCommonRedTip(Activity_InfinityRealm, flag);
    };
    const int phase = season().phase;
    // From settling through the end of the season the gift button gets no dot, even if a gift is
    // flagged.
    const bool sells = phase < Player_InfinityRealm::Phase_Settling || phase > Player_InfinityRealm::Phase_Over;
    _refreshRedTip("#CanvasCenter.BtnBp", isRed(Reward_Pass));
    _refreshRedTip("#BtnGift", isRed(Reward_Gift) && sells);
    _refreshRedTip("#CanvasCenter.BtnTask", isRed(Reward_Task));
}

void InfinityRealmMainFrame::_update(float) {
    if (!IsShow()) return;
    // Returns at once, as the screen is being ended and its labels need no more updates.
    if (season().phase == Player_InfinityRealm::Phase_Over) return FrameManager::m_pThis->EndScreen(this);
    const u32 stamina = season().staminaSeconds;
    // Zero seconds means that there is nothing to count down, so the label is hidden, as it is
    // throughout settling.
    Visible("#TopRight.CanvasPhysical.LabelTime", stamina && !isSettling());
    Text("#TopRight.CanvasPhysical.LabelTime", FormatTimeWith2Unit(stamina, false));
    Text("#CanvasTime.LabelTime", FormatTimeWith2Unit(season().phaseSeconds, false));
}
