/*
 * Shows one camp at a time and lets a player with the right to do so ask for it. A tab click runs
 * _showCamp, which keeps the camp in m_camp, and _join sends that number. The season is read
 * afresh at each use, so what is shown follows the latest data when a tab is clicked.
 */
#include "Classes/UI/GuildWar/GVGThornsCampChooseFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

#define BODY "CanvasBody."
constexpr int Kingdom = 1;

static const GVGSeason& season() { return Player_GVG::m_pThis->GetSeason(GVG_Nations); }
static bool isClosed(int camp) { return camp == Kingdom && !season().isKingdomOpen; }
static bool mayChoose() { return GetGVGPlayer()->HaveOptAuthority(GVGOpt_Camp); }

void GVGThornsCampChooseFrame::_initUI() {
    Click("ButtonClose", [this] { Close(false); });
    Click(BODY "ButtonJoin", &GVGThornsCampChooseFrame::_join);
    _bindTabClick("CanvasTabs", [this](D_Control* tab) { _showCamp(tab->getTag()); });
}

void GVGThornsCampChooseFrame::_initData() {
    // Opens on the season's own camp. A value other than Kingdom, even one that stands for no
    // camp, leads to the second tab.
    _triggerTabClick(season().camp == Kingdom ? "CanvasTabs.Tab1" : "CanvasTabs.Tab2");
}

void GVGThornsCampChooseFrame::_showCamp(int camp) {
    namespace act = engine::act;
    constexpr int IsThere = 192008, Join = 133281;
    m_camp = camp;
    const bool isKingdom = camp == Kingdom, isOwn = camp == season().camp;
    for (const auto& [picture, isShown] : {std::pair("CanvasBg.Image1", isKingdom), {"CanvasBg.Image2", !isKingdom}})
        if (D_Control* ground = GetControl(picture)) {
            // The fade repeats forever, so it must be stopped before another is started or the
            // picture is hidden. It may stop halfway, hence the full opacity after it.
            ground->stopAllActions();
            ground->setOpacity(255);
            ground->setVisible(isShown);
            if (isShown) ground->runAction(act::forever(act::sequence({act::fadeOut(1), act::fadeIn(1)})));
        }
    Image(BODY "Image", isKingdom ? "ui/res/gvgnew/wangguo_3.png" : "ui/res/gvgnew/gongguo_3.png");
    TextId(BODY "Label", isKingdom ? 133280 : 133279);
    ScrollText(BODY "LabelDesc", GetTextInfo(isKingdom ? 133290 : 133291));
    Text(BODY "CanvasNum.Label", "%d", season().camps[isKingdom ? 0 : 1]);
    CentreRow(Get<D_Canvas>(BODY "CanvasNum"), 0);
    TextId(BODY "ButtonJoin.Label", isOwn ? IsThere : Join);
    Enable(BODY "ButtonJoin", !isOwn);
    // Another camp that cannot be chosen is only greyed, not disabled as the own camp is, and
    // _join gives the reason.
    if (!isOwn) Grey(BODY "ButtonJoin", !mayChoose() || isClosed(camp));
}

void GVGThornsCampChooseFrame::_join() {
    constexpr int NoRight = 101018, IsClosed = 133319;
    if (!Refuse(!mayChoose(), NoRight) && !Refuse(isClosed(m_camp), IsClosed)) RequestThornsSetCamp(m_camp);
}
