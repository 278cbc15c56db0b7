/*
 * Runs the alliance battle's main window from the state kept in Player_ConsortiaBattle. _initData
 * registers the listeners, asks the server for data and draws once from what is already there;
 * ConsortiaBattleChanged then redraws through _refresh, while SecondPassed renews just the
 * countdown. A tap on an opponent goes through _goToOpponentMember, which checks season,
 * qualification, troops and remaining challenges before it opens the member window. The link
 * between drawing and tapping is the control's tag: _updateOpponentListUI stores the alliance's id
 * there and the click handler reads it back.
 */
#include "Classes/UI/Alliance/ConsortiaBattleMainFrame.h"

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
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Alliance/ConsortiaBattleMemberNewFrame.h"
#include "Classes/UI/Alliance/ConsortiaBattleRankFrame.h"
#include "Classes/UI/Alliance/ConsortiaBattleReportListFrame.h"
#include "Classes/UI/Common/Cells/D_AllianceFlagCanvas.h"
#include "Classes/UI/Common/EventHelpFrame.h"

enum E_Text : int { Closed = 34601, TakesNoPart = 34602, BeginsIn = 34585 };

static Player_ConsortiaBattle* battle() { return Player_ConsortiaBattle::m_pThis; }

// Between two battles the player can still look at the last one.
static bool isBarred() {
    // True means barred, and callers must stop. The bar holds just while a battle is running and
    // the player lacks the qualification; with no battle running this returns false.
    return Refuse(battle()->IsConsortiaBattleStart() && !battle()->IsHaveCBQualification(), TakesNoPart);
}

void ConsortiaBattleMainFrame::_initUI() {
    HideLeftovers({"#CanvaInfo.Canvas3.LabelAdd"});
    ForEach("#CanvasMain.Canvas%d", 0, 3, [this](D_Canvas& item, int) {
        // The tag is read at the time of the tap, so the handler set here once stays right when a
        // later refresh puts another alliance in this place.
        item.OnClick([this](D_Control* item) { _goToOpponentMember(u32(item->getTag())); });
    });
    Click("#TopRight.CanvasAdd", [] { battle()->Recover(); });
    Click("#BtnHelp", [this] { EventHelpFrame::m_pThis->Show(this, EventHelp_AllianceBattle); });
    Click("#BtnRank", [] {
        if (!isBarred()) ConsortiaBattleRankFrame::m_pThis->Show(true);
    });
    Click("#BtnReport", [] {
        if (!isBarred()) ConsortiaBattleReportListFrame::m_pThis->Show(true);
    });
    Click("#TopLeft.BtnClose", [this] { Close(false); });
}

void ConsortiaBattleMainFrame::_initData() {
    Listen(SecondPassed, &ConsortiaBattleMainFrame::_updateTime);
    Listen(ConsortiaBattleChanged, &ConsortiaBattleMainFrame::_refresh);
    // Battle info is requested just while a battle runs, but the reports are requested in either
    // case, as BtnReport stays usable between battles.
    if (battle()->IsConsortiaBattleStart()) battle()->MyRequestConsortiaBattleInfo();
    battle()->MyRequestConsortiaBattleReport();
    _refresh();
}

bool ConsortiaBattleMainFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame2::RiseToTop(above, popped);
    // Tested after the base call, which may change what is on top. The request brings points and
    // opponents up to date after another window, such as the member list, has covered this one.
    if (_isTop()) battle()->MyRequestConsortiaBattleInfo();
    return rises;
}

void ConsortiaBattleMainFrame::_refresh() {
    // Without the battle's times no countdown can be shown. As this runs on every
    // ConsortiaBattleChanged, the request is repeated until the times are there.
    if (!battle()->IsConsortiaBattleInit()) battle()->MyRequestConsortiaBattleTime();
    _updateSelfBaseInfo();
    _updateOpponentListUI();
    _updateChallengeBtn();
    _updateTime();
}

void ConsortiaBattleMainFrame::_updateTime() {
    const float left = battle()->GetCountdown();
    // With no time left the dots replace the number and the tip keeps its last text. A rest below
    // one second, such as 0.4, still passes this test and is formatted as 0.
    if (left <= 0) return Text("#Time", battle()->GetWaitingDots());
    Text("#Time", FormatTimeWith2Unit(u32(left), false));
    TextId("#LabelTimeTip", battle()->IsConsortiaBattleStart() ? Phrase::EndsIn : BeginsIn);
}

void ConsortiaBattleMainFrame::_updateSelfBaseInfo() {
    const auto* own = GetMainPlayer()->GetConsortiaMySelf();
    // A player without an alliance gives null here, as does a banner id with no entry. A banner
    // that isn't null therefore implies that own isn't null either, which the SetFlag line below
    // relies on.
    const T_CorpsBannerInfo* banner = own ? StaticDB::GetCorpsBannerInfo(own->bannerId) : nullptr;
    Visible("#CanvaInfo.CanvasFlag", banner);
    if (banner) Get<D_AllianceFlagCanvas>("#CanvaInfo.CanvasFlag")->SetFlag(own->bannerId);
    const auto& info = battle()->GetInfo();
    // The order must match Canvas1 to Canvas3 in the layout: the cell numbered 2 reads counts[1],
    // the player's own points.
    const int counts[] = {info.alliancePoints, info.ownPoints, info.reward};
    ForEach("#CanvaInfo.Canvas%d", 1, 3, [&](D_Canvas& cell, int n) {
        cell.Text("LabelCount", "%d", battle()->IsConsortiaBattleValid() ? counts[n - 1] : 0);
        PlaceRow(&cell, 6);
    });
}

void ConsortiaBattleMainFrame::_updateOpponentListUI() {
    const bool isValid = battle()->IsConsortiaBattleValid();
    const auto opponents = battle()->GetInfo().opponents();
    ForEach("#CanvasMain.Canvas%d", 0, 3, [&](D_Canvas& item, int n) {
        const ConsortiaBattleOpponentConsortia foe = opponents[size_t(n)];
        const bool isThere = isValid && foe.id;
        item.Visible({{"CanvasFlag", isThere}, {"CanvasName", isThere}, {"CanvasPower", isThere}});
        // An empty place keeps its canvas but loses flag, name, power and touch. Its tag goes back
        // to 0, which _goToOpponentMember ignores, so an id from an earlier season can't be
        // opened.
        item.SetTouchEnable(isThere);
        item.setTag(isThere ? int(foe.id) : 0);
        if (!isThere) return;
        item.Text("CanvasName.Label", PlainText(TextOf(foe.name)));
        item.Text("CanvasPower.Label", "%d", foe.power);
        item.Get<D_AllianceFlagCanvas>("CanvasFlag")->SetFlag(foe.banner);
    });
    Visible("#CanvasEnd", !isValid);
    // The label is set even while CanvasEnd is hidden. If it shows during a running battle, the
    // reason given is that the player takes no part; otherwise it is that the battle is closed.
    TextId("#CanvasEnd.Label", battle()->IsConsortiaBattleStart() ? TakesNoPart : Closed);
}

void ConsortiaBattleMainFrame::_updateChallengeBtn() {
    Visible({{"#TopRight", battle()->IsConsortiaBattleValid()}, {"#TopRight.CanvasAdd", battle()->CanRecover()}});
    Text("#TopRight.LabelCount", "%d/%d", battle()->GetChallengesLeft(), StaticDB::GetConsortiaBattleNumberMax());
}

void ConsortiaBattleMainFrame::_goToOpponentMember(u32 alliance) {
    // The checks stop at the first that fails, so the player gets one message at most. An alliance
    // of 0 ends the call without any message.
    if (Refuse(!battle()->IsConsortiaBattleStart(), Closed) || isBarred() || !alliance) return;
    // Dead heroes count as troops here, because the member window offers to revive them before the
    // attack. Refusing them at this point would keep the player from ever reaching that question.
    const bool hasTroops = my<Player_Battle>()->CheckBattle() || my<Player_Hero>()->GetHeroDeathNum();
    if (Refuse(!hasTroops, Phrase::NoTroops) || Refuse(!battle()->GetChallengesLeft(), Phrase::ThatWasAll)) return;
    ConsortiaBattleMemberNewFrame::m_pThis->Show(alliance);
}
