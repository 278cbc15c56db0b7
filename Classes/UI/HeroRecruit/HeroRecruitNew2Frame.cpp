/*
 * Runs the extraction: draws of one or ten, and boxes that are claimed once the points reach their
 * thresholds. It uses the same layout as HeroRecruitNewFrame and shares s_tab with it, so each
 * hides the other's parts, and choosing another pool's tab closes this frame and opens that one.
 * What is drawn comes from the server's info in Player_HeroPools: a change of the pools redraws
 * everything, a draw or a claim only the boxes, points and prices, and each second Update moves
 * the countdown.
 */
#include "Classes/UI/HeroRecruit/HeroRecruitNew2Frame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_HeroPools.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/HeroRecruit/HeroRecruitLimitPreviewFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/Lacking.h"

constexpr const char* Buttons = "#CenterNodes.CanvasDrawAdvancedHero.BtnList";

static const MSG_RESP_HEROEXTRACTION_INFO& info() { return my<Player_HeroPools>()->GetHeroExtraAtion(); }
// The smaller of the two numbers keeps every index within boxes, whatever count the server sends:
// a count of 6 with 4 entries gives 4.
static int countBoxes() { return std::min<int>(info().boxCount, int(info().boxes.size())); }

void HeroRecruitNew2Frame::_initUI() {
    HideLeftovers({"#CenterNodes.LabelTip", "#CenterNodes.CanvasAds", "#CenterNodes.InfiniteCanvs",
                   "#CenterNodes.RecruitCanvas"});  // the other hall's
    Visible({{"#CenterNodes.CanvasDrawAdvancedHero", true}, {"#CanvasAllBoxs", true}, {"#OptCanvas", true}});
    for (int button : {1, 2})
        Click(FormatText("%s.BtnCanvas%d", {Buttons, button}),
              [=, this] { HeroDraws::Request(s_tab, button == 1 ? 1 : 10, this); });
    // Each entry gets its handler, even one beyond countBoxes(); _onClickBox turns those away when
    // they are tapped.
    for (int box = 0; box < int(info().boxes.size()); ++box)
        Click(FormatText("#CanvasAllBoxs.CanvasBox%d.Image", {box}), [=, this] { _onClickBox(box); });
}

void HeroRecruitNew2Frame::Show(E_HeroFrameRecruitNewTab tab) {
    if (IsShow()) return;
    s_tab = tab;
    Show();
}

void HeroRecruitNew2Frame::_initData() {
    // The listeners come before the request, so that an event raised by its answer finds them in
    // place.
    Listen(SecondPassed, &HeroRecruitNew2Frame::Update);
    Listen(HeroPoolsChanged, &HeroRecruitNew2Frame::_refreshView);
    Listen({HeroPoolDrawn, HeroPoolRewarded}, &HeroRecruitNew2Frame::_refreshServerData);
    RequestHeroExtraAtion();
}

void HeroRecruitNew2Frame::_changeTab(E_HeroFrameRecruitNewTab tab) {
    // s_tab is changed first, because the tabs, the countdown and the other hall all go by it.
    s_tab = tab;
    if (tab != Recruit_Extraction) {
        BaseFrame::Close(false);  // without the hall's Close: its music plays on in the other hall
        HeroRecruitNewFrame::m_pThis->Show(tab);
        return;
    }
    _updateTab();
    _refreshView();
}

void HeroRecruitNew2Frame::_fillTab(D_Canvas& cell, E_HeroFrameRecruitNewTab pool) {
    if (pool == Recruit_Credit) HeroDraws::LightPrivilege(cell);
}

void HeroRecruitNew2Frame::_preview() { HeroRecruitLimitPreviewFrame::m_pThis->Show(Recruit_Extraction); }

void HeroRecruitNew2Frame::_refreshView() {
    _refreshServerConfig();
    _refreshServerData();
    // Fills the countdown at once instead of leaving it until the next second.
    Update(0);
}

void HeroRecruitNew2Frame::_refreshServerConfig() {
    constexpr std::pair<const char*, u16> Grounds[] = {{"5", 682}, {"5_1", 681}, {"5_2", 765}};
    // The old effect goes even if the look is unknown. A look of 3 or more keeps the present
    // picture and shows no effect.
    Get("#bk")->ResetEffectTags({});
    if (info().look < std::size(Grounds)) {
        const auto& [picture, effect] = Grounds[info().look];
        Image("#bk", "ui/res/HeroExtract/bg_%s.jpg", picture);
        Get("#bk")->ResetEffectTags({effect});
    }
    for (int box = 0; box < countBoxes(); ++box)
        Text(FormatText("#CanvasAllBoxs.CanvasBox%d.Label", {box}),
             std::to_string(info().boxes[size_t(box)].threshold));
}

// ---- the draws and their boxes

// The bar starts again after the last box, but stays full until the next draw.
static u32 pointsOfCycle() {
    // With a last threshold of 100, 250 points give 50 and 200 give 100. The test for points keeps
    // 0 from reading as a full bar, since 0 % 100 is 0 as well. Without boxes there is no cycle,
    // and the points are returned as they are.
    const u32 points = info().points, cycle = countBoxes() ? info().boxes[size_t(countBoxes() - 1)].threshold : 0;
    if (!cycle) return points;
    return points && points % cycle == 0 ? cycle : points % cycle;
}

enum E_Box { Box_Closed, Box_Waits, Box_Open };

// The order of the tests matters: a claimable box waits even if the bar has started again since.
// With thresholds 20, 50 and 100 and 130 points, the cycle stands at 30. A box of 100 that is
// still claimable waits; if nothing is claimable, the box of 20 is open and that of 50 is closed
// again.
static E_Box stateOf(const ExtractionBox& box) {
    if (info().points < box.threshold) return Box_Closed;
    if (box.claimable) return Box_Waits;
    return pointsOfCycle() < box.threshold ? Box_Closed : Box_Open;
}

void HeroRecruitNew2Frame::_refreshServerData() {
    constexpr float Marks[] = {0.2f, 0.45f, 0.75f, 1};  // the boxes' places on the bar, whatever their points
    constexpr u16 Glow = 310;
    auto* bar = Get<D_ProgressEx>("#CanvasAllBoxs.Progress");
    if (!bar) return;
    bar->setRotationY(IsArial() ? 180 : 0);  // it begins at the side of the first box
    const int cycle = countBoxes() ? info().boxes[size_t(countBoxes() - 1)].threshold : 0;
    bar->SetMaximum(cycle);
    bar->SetContentValue(0);
    for (int i = 0; i < countBoxes(); ++i) {
        const ExtractionBox box = info().boxes[size_t(i)];
        // The bar moves in steps, from one reached box to the next, and the last one reached
        // decides, so thresholds must rise with the index. With thresholds 20, 50, 80 and 100, 60
        // points set it to 20 and then to 45, the second box's place.
        if (pointsOfCycle() >= box.threshold) bar->SetContentValue(int(float(cycle) * Marks[i]));
        const std::string picture = FormatText("#CanvasAllBoxs.CanvasBox%d.Image", {i});
        const E_Box state = stateOf(box);
        Image(picture, state == Box_Open ? "ui/res/Truntable/item5000_1.png" : "icon/bag/item5000.png");
        // Stopped in every state, so a claimed box loses its glow and a waiting one doesn't get a
        // second.
        _stopUIEffect(picture);
        if (state == Box_Waits) _playUIEffect(Glow, picture);
    }
    // The sum of all points, not those of the cycle that the bar shows.
    Text("#ProgressCanvas.ProgressValue", "%d", info().points);
    HeroDraws::ShowHeld(*Get<D_Canvas>("MainCanvas.TopNodes"), Recruit_Extraction);
    auto* buttons = Get<D_Canvas>(Buttons);
    buttons->ForEach("BtnCanvas%d", 1, 2, [](D_Canvas& button, int n) {
        const int heroes = n == 1 ? 1 : 10;
        HeroDraws::FillButton(button, Recruit_Extraction, heroes);
        ShowLacking(button, "CanvasRes.LabelCount", !HeroDraws::PriceOf(Recruit_Extraction, heroes).CanPay(),
                    {.enough = {245, 249, 255}});
    });
    CentreRow(buttons, Gaps_Between);
}

// A tap does what the box's state allows: an open one only gives a message, a waiting one is
// claimed, and a closed one shows its content. Places count from 0 but the claim from 1, so the
// first box is requested as 1.
void HeroRecruitNew2Frame::_onClickBox(int place) {
    if (place >= countBoxes()) return;
    const ExtractionBox box = info().boxes[size_t(place)];
    const E_Box state = stateOf(box);
    if (state == Box_Open) return ShowMsg(Phrase::AlreadyTaken);
    if (state == Box_Waits) return RequestHeroExtraAtionClaim(place + 1);
    GainRewardPopFrame::m_pThis->Show(box.all());
    GainRewardPopFrame::m_pThis->setTitleText(Phrase::Rewards);
}

void HeroRecruitNew2Frame::Update(float) {
    if (!IsShow() || s_tab != Recruit_Extraction) return;
    const float left = my<Player_HeroPools>()->GetHeroExtraTime();
    // Read before the next line changes it. The label's visibility is the only record that the
    // pool was running: no time left with a visible label means that it has just closed, while a
    // hidden one means that no time has come yet.
    const bool wasOpen = Get("#CanvasTime")->isVisible();
    Visible("#CanvasTime", left > 0);
    if (left > 0) return Text("#CanvasTime.LabelTime", FormatTimeLeft(u32(left)));
    if (!wasOpen) return;  // the server hasn't told the pool's time yet
    _leaveClosedPool();
    // Goes by s_tab as _leaveClosedPool has left it, and so may open the other hall.
    _changeTab(s_tab);
}
