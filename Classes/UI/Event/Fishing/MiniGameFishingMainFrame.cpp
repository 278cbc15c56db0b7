/*
 * Runs the screen where a dive is prepared, from choosing items and a multiplier to sending the
 * request. Its state comes from the player's fishing info, which the server fills; _refreshTop
 * shows it and picks between the parts for preparing, for a dive under way and for a season that
 * is over. Taps change m_selected, m_horn and m_multiplier, and _refreshItems then checks them
 * against what the player holds before it enables the start buttons. m_isWaiting holds back a
 * second request until ResetRequest is called or the screen is set up again. _updateCD watches the
 * clock for the next play and the end of the season.
 */
#include "Classes/UI/Event/Fishing/MiniGameFishingMainFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Fishing.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/Fishing/FishCard.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingHornFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingKindFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingResFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingTruntableFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingUpFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonTasksForm.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_UI.h"
#include "uitoolkit/Lacking.h"

using namespace engine;

// The order matters: it gives the cells #UseItems.A_1 to A_4, and the first three are also the
// places in the request's items.
constexpr E_FishingReward Items[] = {Fishing_Guard, Fishing_Scout, Fishing_Light, Fishing_Horn};

static Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }
static const MSG_RESP_AC_TAG_DIVE_FISH_INFO& info() { return player().GetFishInfo(); }
static const T_MiniGame_Fishing& table() { return StaticDB::GetMiniGameFishingInfo(); }

// Free items count like those held, so both the numbers shown and the checks go through here.
static int available(E_FishingReward item) {
    return FishingHeld(item) + player().GetFishFreeNum(RewardTypeChangeResType(item));
}

void MiniGameFishingMainFrame::_initUI() {
    // The argument is the way of the dive: 0 is paid with Fishing_Play and 1 with
    // Fishing_PremiumPlay, as _refreshItems checks for the two buttons.
    Click("#Btn_1", [this] { _start(0); });
    Click("#Btn_2", [this] { _start(1); });
    // Goes on with a dive under way. The other fields stay zero, since items and multiplier are
    // sent when a dive starts.
    Click("#Btn_3", [this] {
        MSG_REQUEST_AC_DIVE_FISH_OPERATE request{};
        request.goesOn = 1;
        _send(request);
    });
    Click("CanvasTop.CanvasRevival.ImageAdd", [this] { _onClickButtonGift(); });
    Click("#ButtonBook", [] { MiniGameFishingKindFrame::m_pThis->Show(true); });
    Click("#Info", [] { MiniGameFishingResFrame::m_pThis->Show(true); });
    Click("#Btn_T", &MiniGameFishingMainFrame::_multiply);
    for (int i = 0; i < 4; ++i) {
        const std::string cell = FormatText("#UseItems.A_%d", {i + 1});
        auto* item = Get<D_ItemNewCanvas>(cell + ".Item");
        item->SetRes(RewardTypeChangeResType(Items[i]));
        // The tap is meant for the whole cell, which selects the item.
        item->SetClickEnabled(false);
        Click(cell, [this, i] { _choose(i); });
    }
    for (int gear = Gear_Hook; gear <= Gear_Weight; ++gear) {
        const std::string cell = FormatText("#Item_%d", {gear});
        // The resting heights are kept before any movement starts. Later a cell may be read in the
        // middle of a move, and its height would be wrong as a starting point.
        m_gearHeights.push_back(Get(cell)->getPositionY());
        Click(cell, [] { MiniGameFishingUpFrame::m_pThis->Show(true); });
    }
}

void MiniGameFishingMainFrame::_initData() {
    // A request left open from an earlier showing must not block the buttons now.
    m_isWaiting = false;
    Listen(SessionResumed, [this] { _requestGameInfo(false); });  // an answer may be lost
    _showSeason();
    _requestGameInfo(true);
    _refresh();
    _playActions();
}

// Each season has a sea of its own.
void MiniGameFishingMainFrame::_showSeason() {
    constexpr int Title = 195376, Maps = 195496;  // plus the map's number
    // With map 2 the name is text 195498 and the pictures are fishmap_2_star.jpg and
    // fishmap_2_role.png.
    TextId("LabelTitle", Title, GetTextInfo(Maps + info().map));
    Image("CanvasBg.ImageBg", "ui/res/fishing/fishmap_%d_star.jpg", info().map);
    Image("Main.Canvas.CanvasCat.Image", "ui/res/fishing/fishmap_%d_role.png", info().map);
    // Takes back what _updateCD did at the end of the season; the remaining parts are set by
    // _refreshTop.
    Visible({{"CanvasTop", true}, {"#Main_3", false}});
}

// The dive that covered this screen has ended its movements.
void MiniGameFishingMainFrame::ShowFrame() {
    MiniGameMainBaseFrame::ShowFrame();
    if (IsShow()) _playActions();
}

void MiniGameFishingMainFrame::Close(bool animated) {
    MiniGameMainBaseFrame::Close(animated);
    // The choice of items ends with the screen. The multiplier isn't touched here; _refreshItems
    // puts it back to 1 if the turntable isn't open.
    m_selected.clear();
    m_horn = 0;
}

bool MiniGameFishingMainFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = MiniGameMainBaseFrame::RiseToTop(above, popped);
    if (!_isTop()) return rises;
    // Back from the dive's screen, so its request is settled and a new one may go out. The test of
    // popped for null comes first, so that null can't match a dive screen that doesn't exist.
    if (popped && popped == MiniGameFishingFrame::m_pThis.existing()) ResetRequest();
    _refresh();
    return rises;
}

void MiniGameFishingMainFrame::_requestGameInfo(bool isFirst) {
    // Asks only while the screen is among the manager's frames, as timers and session events may
    // call this at other moments.
    if (FrameManager::m_pThis->GetFrameIndex(this) >= 0) RequestAcTag(info().hubKind, info().hub, !isFirst);
}

// ---- a dive

void MiniGameFishingMainFrame::_start(u8 way) {
    MSG_REQUEST_AC_DIVE_FISH_OPERATE request{};
    request.way = way;
    // Guard, Scout and Light go as flags, while the horn goes as the fish it calls. Guard and a
    // horn for fish 12 at multiplier 5 give items 1, 0, 0, horn 12 and multiplier 5.
    for (int i = 0; i < 3; ++i) request.items[i] = m_selected.contains(Items[i]);
    if (m_selected.contains(Fishing_Horn)) request.horn = u16(m_horn);
    request.multiplier = u8(m_multiplier);
    _send(request);
}

void MiniGameFishingMainFrame::_send(MSG_REQUEST_AC_DIVE_FISH_OPERATE& request) {
    // The season is checked first, so a refused dive doesn't leave the flag set. The exchange sets
    // the flag and yields its old value in one step, which stops a second tap before the answer.
    if (_isActivityOver(Phrase::LastDay) || std::exchange(m_isWaiting, true)) return;
    RequestMiniGameFishOperate(request);
}

void MiniGameFishingMainFrame::_choose(int item) {
    enum { None = 34560, TooShallow = 195471 };
    const E_FishingReward chosen = Items[item];
    // A second tap takes the item out again; erase returns 0 if it wasn't selected.
    if (m_selected.erase(chosen)) return _refreshItems();
    // The horn counts as selected once a fish is picked, so leaving that form without a choice
    // changes nothing. The check for held items below is skipped, but _refreshItems drops a horn
    // of which none is left.
    if (chosen == Fishing_Horn)
        return MiniGameFishingHornFrame::m_pThis->Show([this](int fish) {
            m_horn = fish;
            m_selected.insert(Fishing_Horn);
            _refreshItems();
        });
    // One piece is enough to select. If the multiplier asks for more, _refreshItems disables the
    // start buttons instead.
    if (Refuse(available(chosen) < 1, None)) return;
    const auto* line = table().GearAt(Gear_Line, u8(player().GetFishGearLevel(Gear_Line)));
    const auto sea = table().levels.find(1);
    // The light makes sense if the line reaches the depth where level 1 turns dark. Without a
    // table row for the line or the level, the light is refused.
    const bool isDark = line && sea != table().levels.end() && line->Params >= sea->second.LightStart;
    if (Refuse(chosen == Fishing_Light && !isDark, TooShallow)) return;
    m_selected.insert(chosen);
    _refreshItems();
}

bool MiniGameFishingMainFrame::_isTurntableOpen() const {
    // The three gear levels count together: with a WheelCond of 10, levels 3, 4 and 3 open it. The
    // multiplier depends on the same condition.
    return info().hookLevel + info().lineLevel + info().weightLevel >= table().WheelCond;
}

void MiniGameFishingMainFrame::_multiply() {
    constexpr int NotYet = 195469;
    if (Refuse(!_isTurntableOpen(), NotYet)) return;
    // Goes round from 1 to 5 to 10 and back to 1.
    m_multiplier = m_multiplier == 1 ? 5 : m_multiplier == 5 ? 10 : 1;
    _refreshItems();
}

void MiniGameFishingMainFrame::_onClickButtonModule() {
    constexpr int NotYet = 195469;
    if (!Refuse(!_isTurntableOpen(), NotYet)) MiniGameFishingTruntableFrame::m_pThis->Show();
}

void MiniGameFishingMainFrame::_onClickButtonTask() {
    MiniGameCommonTasksForm::m_pThis->Show(Activity_Fishing, info().map, true);
}

void MiniGameFishingMainFrame::_onClickButtonRank() {
    constexpr int Ranking = 48;
    _showPoints(Ranking);
}

// ---- filling the screen

void MiniGameFishingMainFrame::_refreshTop() {
    if (!IsShow()) return;
    _refreshRewardRed();
    _refreshItemLvl();
    // _showSeason hides #Main_3, so the test in the next line lets the rest of the refresh run.
    if (Get("#Main_3")->isVisible() && !_isActivityOver(0)) _showSeason();  // the next one has begun meanwhile
    if (Get("#Main_3")->isVisible()) return;
    Text("CanvasTop.CanvasTimes.Label", "%d/%d", info().stock.amounts[0], table().MaxCount);
    Text("CanvasTop.CanvasRevival.Label", "%d", info().stock.amounts[1]);
    const bool goesOn = info().isUnderWay == 1;
    Visible(
        {{"#Main_2", goesOn}, {"#Btn_3", goesOn}, {"#Main_1", !goesOn}, {"#Bottom", !goesOn}, {"#UseItems", !goesOn}});
    // After the visibility is set, because _refreshItems does nothing while #Main_1 is hidden.
    if (!goesOn) _refreshItems();
}

void MiniGameFishingMainFrame::_updateCD() {
    constexpr const char* Countdown = "CanvasTop.CanvasTimes.LabelCD";
    const bool isOver = _isActivityOver(0);
    // The countdown is for the next play, so it isn't needed with a full stock.
    const bool waits = !isOver && info().stock.amounts[0] < table().MaxCount;
    Visible(Countdown, waits);
    // Switches to the view of the ended season once; afterwards #Main_3 is visible and the block
    // is skipped.
    if (isOver && !Get("#Main_3")->isVisible())
        Visible({{"#Main_3", true},
                 {"#Main_1", true},
                 {"#UseItems", false},
                 {"#Main_2", false},
                 {"CanvasTop", false},
                 {"#Bottom", false},
                 {"#Btn_3", false}});
    if (!waits) return;
    Text(Countdown, FormatTimeWith2Unit(u32(TimeLeft(info().nextPlayTime)), false));
    const i64 now = ServerNow();
    // The play is due but the info is still old. m_playAsked takes the current second, so several
    // updates within it send one request, and the next second may ask again. It ends when an
    // answer moves nextPlayTime ahead.
    if (info().nextPlayTime < now && std::exchange(m_playAsked, now) != now) _requestGameInfo(false);
}

void MiniGameFishingMainFrame::_refreshItemLvl() {
    for (int gear = Gear_Hook; gear <= Gear_Weight; ++gear) {
        auto& cell = *Get<D_Canvas>(FormatText("#Item_%d", {gear}));
        const int level = player().GetFishGearLevel(E_FishingGear(gear));
        const auto *now = table().GearAt(u8(gear), u8(level)), *next = table().GearAt(u8(gear), u8(level + 1));
        cell.Text("LabelLv", GearLevelText(gear, level));
        // Without a table row for this level, only the level's text is refreshed.
        if (!now) continue;
        // PrevRod 0 means no condition. Otherwise the gear it names must have reached UnlockLvl.
        const bool isOpen = !now->PrevRod || player().GetFishGearLevel(E_FishingGear(now->PrevRod)) >= now->UnlockLvl;
        cell.Image("Image", "ui/res/fishing/A_%d_%d.png", gear, now->RodImage);
        // The mark needs a next level, an open gear and enough currency. The price stands in the
        // row of the current level, not of the next.
        cell.Visible("ImageUp", next && isOpen && FishingHeld(Fishing_Currency) >= now->Quantity);
        cell.Text("B.Num", "%d", GearEffect(gear, now->Params));
    }
}

// The two labels read as one text at the right, of which only the first part may be red.
static void showCount(D_Canvas& item, int held, int needed) {
    auto *first = item.Get<D_Label>("LabelNum2"), *second = item.Get<D_Label>("LabelNum");
    item.Visible({{"LabelNum", true}, {"LabelNum2", true}});
    // Both texts must be set before they are measured below.
    first->SetText(FormatNumUnit(held), true);
    second->SetText(FormatText("/%d", {needed}), true);
    const float text = first->getFontContentSize().width + second->getFontContentSize().width;
    // The first label starts where both texts together end 3 scaled units before the right edge: a
    // cell of 100 with texts of 30 and 20 at scale 1 gives 47.
    first->setPositionX(float(item._width()) - text - 3 * D_UI::m_pThis->GetFixedScale());
    ShowLacking(*first, held < needed);
}

void MiniGameFishingMainFrame::_refreshItems() {
    if (!Get("#Main_1")->isVisible()) return;
    const bool canMultiply = _isTurntableOpen();
    // A multiplier chosen earlier must not stay if the turntable isn't open, for instance in a new
    // season with lower gear.
    if (!canMultiply) m_multiplier = 1;
    Grey("#Btn_T", !canMultiply);
    Text("#Btn_T.Label", "X%d", m_multiplier);
    bool isReady = true;
    for (int i = 0; i < 4; ++i) {
        auto& cell = *Get<D_Canvas>(FormatText("#UseItems.A_%d", {i + 1}));
        const int count = available(Items[i]);
        // An item that has run out leaves the selection before the mark and the readiness are
        // worked out from it.
        if (!count) m_selected.erase(Items[i]);
        showCount(*cell.Get<D_Canvas>("Item"), count, m_multiplier);
        cell.Visible("S", m_selected.contains(Items[i]));
        // Only selected items count. At multiplier 5, three selected Guards block both start
        // buttons, while three that aren't selected don't matter.
        isReady &= count >= m_multiplier || !m_selected.contains(Items[i]);
    }
    for (const auto& [button, play] : {std::pair("#Btn_1", Fishing_Play), std::pair("#Btn_2", Fishing_PremiumPlay)}) {
        const bool isEnough = FishingHeld(play) >= m_multiplier;
        auto& canvas = *Get<D_Canvas>(button);
        canvas.Text("LabelNum", "%d", m_multiplier);
        ShowLacking(canvas, "LabelNum", !isEnough);
        // Each button needs enough of its own kind of play, besides the readiness of the items
        // that both share.
        Enable(button, isEnough && isReady);
    }
}

// Shows a red dot if the book has a reward to claim.
void MiniGameFishingMainFrame::_refreshRewardRed() {
    const auto& stars = player().GetFishStarReward();
    const auto& kinds = player().GetFishKindData();
    // Both begin as "reward not taken yet", and a single missing kind of the type turns its flag
    // off. What remains true is a complete page with its reward waiting, the same rule as in the
    // book.
    bool hasFish = !stars.hasAllFish, hasSundries = !stars.hasAllSundries;
    for (const auto& [id, element] : table().elements) {
        if (kinds.contains(id)) continue;
        (element->FishType == Fish_Fish ? hasFish : hasSundries) = false;
    }
    // A value of false marks a caught kind whose reward hasn't been claimed.
    const bool isNews = std::ranges::any_of(kinds, [](const auto& kind) { return !kind.second; });
    _refreshRedTip("#ButtonBook", stars.level > stars.claimed || isNews || hasFish || hasSundries);
}

// ---- movements

void MiniGameFishingMainFrame::_playActions() {
    for (size_t gear = 0; gear < m_gearHeights.size(); ++gear) _playFishingGearAction(gear);
    D_Control* light = Get("CanvasBg.Canvas.ImageLight");
    // This method runs at each opening and return, so old actions are stopped and the start value
    // is set again; otherwise they would pile up.
    light->stopAllActions();
    light->setOpacity(200);
    light->runAction(
        act::forever(act::sequence({act::fadeTo(3, 80), act::delay(1), act::fadeTo(3, 200), act::delay(1)})));
    D_Control* cat = Get("Main.Canvas.CanvasCat");
    cat->stopAllActions();
    cat->setRotation(0);
    cat->runAction(act::forever(act::sequence({act::rotateTo(3, 7), act::rotateTo(3, 0)})));
}

void MiniGameFishingMainFrame::_playFishingGearAction(size_t gear) {
    // The arguments are tenths of a second, the larger first: 16 and 10 give 1.0 to 1.6 seconds.
    const auto seconds = [](int most, int least) { return float(randomBetweenInt(most, least)) * 0.1f; };
    D_Control* cell = Get(FormatText("#Item_%d", {gear + 1}));
    // Sideways the cell never moves, so its current x is right, while the height must be the
    // stored one.
    const Point home(cell->getPositionX(), m_gearHeights[gear]);
    const float by = float(randomBetweenInt(10, 5)) * (randomBetweenInt(100, 0) > 50 ? 1.f : -1.f);
    cell->stopAllActions();
    cell->setPosition(home);
    // With by at 8 the cell goes to 8 above home, then 8 below, then home. The middle way is twice
    // as long and gets twice the time. The last step names the place itself, so rounding can't add
    // up over the rounds. Times and distance are drawn once and repeat until the next call.
    cell->runAction(
        act::forever(act::sequence({act::moveBy(seconds(16, 10), {0, by}), act::moveBy(seconds(32, 20), {0, -2 * by}),
                                    act::moveTo(seconds(16, 10), home)})));
}
