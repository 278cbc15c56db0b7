/*
 * Draws the ladder of towers and the reward boxes from the state in Player_League, and sends the
 * player on to a battle, a sweep or a reset. _refresh redraws towers, boxes and buttons together;
 * it runs when the screen gets its data, when it rises to the top and when Refresh is called while
 * it is shown. The number of towers won decides nearly everything: the look of a tower, the open
 * boxes and what the buttons allow. Locked towers lie under drifting clouds, and the visibility of
 * a tower's mist tells whether its clouds are moving.
 */
#include "Classes/UI/Arena/LeagueNewFrame.h"

#include "Classes/Logic/Arena/Player_League.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/NetCenter/LocalTeamHandler.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Hero/HeroTeamSettingForm.h"
#include "Classes/UI/System/UserOptAlertFrame.h"
#include "engine/Action.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_ProgressEx.h"

using namespace engine;

constexpr u16 FreshStart = 2232;  // the item that lets the player begin the League anew
constexpr const char *Towers = "CanvasMain.CanvasTowers", *Boxes = "CanvasRewards", *Mist = "Canvas";
// In the order of m_mist and of the Ways in _playTowerEffect: one index serves all three.
constexpr const char* Clouds[] = {"Image1", "Image2", "Image3"};

static Player_League* league() { return Player_League::m_pThis; }

void LeagueNewFrame::_initUI() {
    Click("ButtonClose", [this] { Close(false); });
    Get<D_Canvas>(Boxes)->ForEach("CanvasItem%d", 1, 3, [this](D_Canvas& box, int n) {
        box.OnClick([this, n](D_Control*) { _onClickReward(n); });
    });
    Click("CanvasButtons.ButtonReset", [this] { AlertFrame::m_pThis->Show(Alert_ResetLeague, {}, this); });
    Click("CanvasButtons.ButtonSweep", &LeagueNewFrame::_sweep);
    Click("CanvasButtons.ButtonBattle", &LeagueNewFrame::_fight);
    // The clouds' resting heights are read from the first tower and used for the others too. This
    // must happen before a cloud drifts, or a height from the middle of its way would be taken for
    // the resting one.
    D_Canvas& mist = *Get<D_Canvas>(FormatText("%s.CanvasCell1.%s", {Towers, Mist}));
    for (size_t i = 0; i < m_mist.size(); ++i) m_mist[i] = mist.Get(Clouds[i])->getPositionY();
    _forEachTower([](D_Canvas& cell) { cell.Visible(Mist, false); });  // it drifts from when it's shown
}

void LeagueNewFrame::_setText() {
    constexpr int FromTower = 44221;
    int n = 0;
    for (int towers : league()->GetRewardBox()) TextId(FormatText("%s.Label%d", {Boxes, ++n}), FromTower, towers);
}

void LeagueNewFrame::_initData() {
    // The reset button shows how many of an item the player has, so a change in the bag must reach
    // it.
    Listen(ItemChanged, &LeagueNewFrame::_refreshButtons);
    RequestLocalTeam(ULD_LEAGUE_HERO);
    _refresh();
}

// After a battle the player may have won another tower.
bool LeagueNewFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame2::RiseToTop(above, popped);
    if (IsShow()) _refresh();
    return rises;
}

void LeagueNewFrame::_refresh() {
    _forEachTower([this](D_Canvas& cell) { _fillTowerInfo(cell); });
    _refreshRewards();
    _refreshButtons();
}

void LeagueNewFrame::Refresh() { IsShow() ? _refresh() : Show(); }

void LeagueNewFrame::Close(bool animated) {
    // Without a root there are no towers to go through. Stopping also hides the mist, and a hidden
    // mist is what lets _playTowerEffect start the clouds again later.
    if (GetRoot()) _forEachTower([this](D_Canvas& cell) { _stopTowerEffect(cell); });
    BaseFrame2::Close(animated);
}

// ---- towers

void LeagueNewFrame::_forEachTower(const std::function<void(D_Canvas& cell)>& act) {
    // The tag is the number of the tower; children without a positive tag are passed over.
    for (D_Canvas* tower : CanvasesIn(Get<D_Canvas>(Towers)))
        if (tower->getTag() > 0) act(*tower);
}

void LeagueNewFrame::_fillTowerInfo(D_Canvas& cell) {
    enum { Locked = 1, Current, Won };
    constexpr u16 Beacon = 706;
    // With 4 towers won, next is 5: towers 1 to 4 are Won, 5 is Current and those from 6 on are
    // Locked. The value of the state also picks the picture, so Won loads tower_3.png.
    const int tower = cell.getTag(), next = league()->GetLeagueNum() + 1;
    const int state = tower < next ? Won : tower == next ? Current : Locked;
    cell.Image("Image", "ui/res/LeagueNew/tower_%d.png", state);
    cell.Get("Image")->ResetEffectTags(state == Current ? std::vector<u16>{Beacon} : std::vector<u16>{});
    cell.Text("Label", "%d", league()->GetLeagueRewardIntegral(tower));
    state == Locked ? _playTowerEffect(cell) : _stopTowerEffect(cell);
}

// A cloud starts somewhere on its way up or down, and then drifts back and forth at the same speed.
static void drift(D_Control& cloud, float rest, float seconds, float height) {
    // The three moves end where they began, so the loop repeats without a jump. With height 8 in 3
    // seconds, a cloud that starts 2 above rest and rises first takes 2.25 seconds up, 3 down and
    // 0.75 back to its start: 6 in all, twice the time given.
    const float x = cloud.getPositionX(), speed = height / seconds;
    const float start = rest + float(randomBetweenInt(int(height * 10), 0)) / 10;
    const bool risesFirst = randomBetweenInt(100, 0) > 50;
    const float first = risesFirst ? rest + height : rest, second = risesFirst ? rest : rest + height;
    const auto move = [&](float from, float to) { return act::moveTo(std::abs(to - from) / speed, {x, to}); };
    // An earlier loop would otherwise go on and pull the cloud about along with the new one.
    cloud.stopAllActions();
    cloud.setPositionY(start);
    cloud.runAction(act::forever(act::sequence({move(start, first), move(first, second), move(second, start)})));
}

void LeagueNewFrame::_playTowerEffect(D_Canvas& cell) {
    constexpr std::pair<float, float> Ways[] = {{3, 8}, {3, 5}, {2, 6}};  // seconds, height
    auto& mist = *cell.Get<D_Canvas>(Mist);
    // A visible mist is already drifting. Starting it again at each refresh would make the clouds
    // jump to new random heights.
    if (mist.isVisible()) return;
    mist.setVisible(true);
    for (size_t i = 0; i < m_mist.size(); ++i) drift(*mist.Get(Clouds[i]), m_mist[i], Ways[i].first, Ways[i].second);
}

void LeagueNewFrame::_stopTowerEffect(D_Canvas& cell) {
    auto& mist = *cell.Get<D_Canvas>(Mist);
    if (!mist.isVisible()) return;
    for (const char* cloud : Clouds) mist.Get(cloud)->stopAllActions();
    mist.setVisible(false);
}

// ---- boxes

void LeagueNewFrame::_refreshRewards() {
    constexpr u16 Glow = 310;
    auto& boxes = *Get<D_Canvas>(Boxes);
    auto& bar = *boxes.Get<D_ProgressEx>("Progress");
    bar.setRotationY(IsArial() ? 180 : 0);  // it begins at the side of the first box
    bar.SetContentValue(league()->GetLeagueNum());
    int n = 0;
    for (int towers : league()->GetRewardBox()) {
        auto& box = *boxes.Get<D_Canvas>(FormatText("CanvasItem%d", {++n}));
        // Boxes are taken in order, so a count is enough: with 1 taken, box 1 is ticked, and box 2
        // glows once its number of towers is won.
        const bool isTaken = league()->GetBoxesTaken() >= n, isOpen = !isTaken && league()->GetLeagueNum() >= towers;
        box.Visible("ImageOK", isTaken);
        box.Get("Image")->ResetEffectTags(isOpen ? std::vector<u16>{Glow} : std::vector<u16>{});
    }
}

// The highest open box also brings the contents of the boxes below it.
void LeagueNewFrame::_onClickReward(int box) {
    const std::vector<i32>& boxes = league()->GetRewardBox();
    // The layout has three boxes, but the list of rewards may be shorter.
    if (box > int(boxes.size())) return;
    const int towers = boxes[box - 1];
    // An open box is claimed through GetCanRewardBoxIndex, not by the number tapped. A box that is
    // taken or still out of reach shows its contents instead.
    if (league()->GetBoxesTaken() < box && league()->GetLeagueNum() >= towers)
        return RequestLeagueReward(league()->GetCanRewardBoxIndex());
    const std::vector<TypeResInfoBig> content{{GoodsKind::Reputation, 0, league()->GetRewardBoxIntegral(towers)}};
    ItemInfoPopFrame::m_pThis->Show(content, ItemInfoPop_Rewards, 0);
}

// ---- buttons

void LeagueNewFrame::_refreshButtons() {
    auto& buttons = *Get<D_Canvas>("CanvasButtons");
    const int resets = CItemMgr::m_pThis->GetItemNumByID(FreshStart);
    buttons.Text("ButtonReset.Label", "%d", resets);
    buttons.Enable("ButtonReset", resets);
    // The same two conditions make _sweep refuse, so change them together.
    buttons.Grey("ButtonSweep", league()->HasSwept() || league()->GetLeagueNum() >= league()->GetAutoAtk());
}

void LeagueNewFrame::_sweep() {
    constexpr int SweptToday = 44224, TooHigh = 44223;
    // The second condition is tested only if the first doesn't refuse, so the player gets one
    // reason at a time.
    if (!Refuse(league()->HasSwept(), SweptToday) &&
        !Refuse(league()->GetLeagueNum() >= league()->GetAutoAtk(), TooHigh))
        UserOptAlertFrame::m_pThis->SecondCheckByUserOpt(UserOpt_LeagueSweep, {});
}

void LeagueNewFrame::_fight() {
    constexpr int AllWon = 44217;
    // The line-up opened here is the one that _initData asked for, so the request has a head start
    // on the tap.
    if (!Refuse(league()->GetLeagueNum() >= Rules::LeagueTowers, AllWon))
        HeroTeamSettingForm::m_pThis->Show(ULD_LEAGUE_HERO, -1, true);
}
