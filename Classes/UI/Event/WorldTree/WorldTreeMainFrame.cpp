/*
 * Runs the tree's main screen: sends waterings, shows their rewards in a pop-up, and lets the
 * latest waterers pass by on the branches. _receive() takes new entries from the server's list
 * into the queue m_waterers; _scrollPlayers() takes them out one by one, fills the next branch and
 * moves the tree down if that branch is too high. Two strips of ten branches take turns, so the
 * tree has no end. m_isScrolling keeps a second movement from starting before the first has ended.
 */
#include "Classes/UI/Event/WorldTree/WorldTreeMainFrame.h"

#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Shop/TellLack.h"
#include "engine/Action.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

constexpr u16 Can = 5201, GoldenCan = 5312;
// Slots 0 to 9 belong to Strips[0] and 10 to 19 to Strips[1]; _loopCanvasMain() relies on this
// division.
constexpr int Slots = 20, InStrip = 10, FirstSlot = 2;
constexpr const char* Strips[] = {"CanvasMain.CanvasMain2", "CanvasMain.CanvasMain1"};  // the lower strip first
constexpr const char* Grounds[] = {"CanvasMainBg.CanvasMainBg2", "CanvasMainBg.CanvasMainBg1"};
constexpr const char* Branch = "#Branch%d";
constexpr const char *GoldenCans = "CanvasItemInfoEx", *Currency = "CanvasResInfo";
constexpr const char *PopUp = "#CanvasReward", *Cells = "CanvasRewardInfo.CanvasRewardItems";

static const WorldTreeBaseFrame::For s_screen(Theme_WorldTree, WorldTreeMainFrame::m_pThis);

void WorldTreeMainFrame::_initUI() {
    Click(PopUp, &WorldTreeMainFrame::_closeShowedRewards);
    Get(PopUp)->SetSwallowsTouches(false);
    // The pop-up shrinks when it closes; with its anchor in the middle it does so towards its
    // centre.
    Get(PopUp)->setAnchor({0.5f, 0.5f});
    // Kept from the layout, since _initData() may move the currency up or down and must be able to
    // restore it.
    m_currencyY = Get(Currency)->getPositionY();
    for (const char* strip : Strips)
        for (D_Canvas* branch : CanvasesIn(Get<D_Canvas>(strip))) _growBranch(branch);
}

// Golden cans have their place from the first show at which there are some.
void WorldTreeMainFrame::_initData() {
    const bool hasGolden = CItemMgr::m_pThis->GetItemNumByID(GoldenCan);
    Visible(GoldenCans, hasGolden);
    Get(Currency)->setPositionY(hasGolden ? m_currencyY : Get(GoldenCans)->getPositionY());  // leaves no gap
    _refresh();
    _settle();
}

// Movements that another screen has interrupted count as finished.
void WorldTreeMainFrame::ShowFrame() {
    // Read before the base call, which may make the screen visible. A screen that was visible all
    // along keeps its movements.
    const bool wasShown = IsShow();
    WorldTreeBaseFrame::ShowFrame();
    if (!wasShown && IsShow()) _settle();
}

// The reset must come before _receive(), because it empties the queue and sets m_last to 0. After
// that the whole server list counts as new, and the 2 newest waterers are taken to start with.
void WorldTreeMainFrame::_settle() {
    for (const char* moving : {PopUp, "CanvasMain"}) Get(moving)->stopAllActions();
    Visible(PopUp, false);
    m_isHidingRewards = false;
    _resetBranches();
    _receive(2);
    _scrollPlayers();
}

void WorldTreeMainFrame::ReflashWorldTreeInfo() {
    if (!CheckShow()) return;
    Refresh();
    _receive(_info().waterers.size());
    _scrollPlayers();
}

// Golden cans are used only if they cover the whole number: with 7 of them, one watering takes a
// golden can, but ten take ordinary ones. The row must be visible too, so golden cans won while it
// is hidden don't count yet.
u16 WorldTreeMainFrame::_itemFor(int times) {
    return Get(GoldenCans)->isVisible() && CItemMgr::m_pThis->GetItemNumByID(GoldenCan) >= times ? GoldenCan : Can;
}

void WorldTreeMainFrame::_refresh() {
    constexpr int UntilBonus = 175005;
    // At least 1, as the remainder below divides by it. With a bonus every 50 and 120 waterings,
    // 50 - 20 = 30 are left; at 100 the full 50 are shown again.
    const int bonus = std::max(StaticDB::GetThemeActivity(m_mode).bonus, 1);
    TextId("#LabelTip", UntilBonus, bonus - _info().waterings % bonus);
    Text("#LabelItemCountEx", "%d", CItemMgr::m_pThis->GetItemNumByID(GoldenCan));
    for (int times : {1, 10})
        if (const T_ItemInfo* item = CItemMgr::GetItemDBInfo(_itemFor(times)))
            Image(FormatText("#ImageRes%d", {times}), item->icon.data());
}

void WorldTreeMainFrame::_water(int times) {
    constexpr int WithGolden = 10;
    if (!_mayWater()) return;
    const u16 id = _itemFor(times);
    // A free watering (times 0) needs no can, but like the others it needs an empty bag slot for
    // what it may bring.
    if (times && CItemMgr::m_pThis->GetItemNumByID(id) < times) return TellLack({GoodsKind::Item, id, 1});
    if (!CItemMgr::m_pThis->GetEmptyItemGridNum())
        return CItemMgr::m_pThis->ShowAddItemErrorTip(AddItem_NoSlot, this, false);
    // The request's kinds are 0 for free, 1 for one and 2 for ten waterings; golden cans add 10,
    // which gives 11 and 12. A free watering stays 0 even if _itemFor() names the golden can.
    const int kind = times == 10 ? 2 : times;
    RequestWorldTreePour(u8(kind + (times && id == GoldenCan ? WithGolden : 0)), m_mode, 0);
}

void WorldTreeMainFrame::Server_RespWorldTreePour(const MSG_RESP_WORLDTREE_POUR* message) {
    if (!CheckShow() || message->isShown != 1) return;
    _receive(_info().waterers.size());
    // Must be set before _scrollPlayers(), which may fill the player's cell at once. If the tree
    // is still moving, the flag waits until his entry has its turn.
    m_hasWatered = true;
    Refresh();
    _scrollPlayers();
    _showRewards(*message);
}

// Some layouts lack a part. Without a movement it is just there.
static void appear(D_Canvas& place, const char* part, Point scale, u8 opacity, IntervalAction* movement) {
    D_Control* control = place.GetControl(part);
    if (!control) return;
    // Cells are used again and again, so whatever an earlier movement left behind is stopped and
    // overwritten first.
    control->stopAllActions();
    control->setAnchor({0.5f, 0.5f});
    control->setScaleX(movement ? scale.x : 1);
    control->setScaleY(movement ? scale.y : 1);
    control->setOpacity(movement ? opacity : 255);
    if (movement) control->runAction(movement);
}

// ---- rewards

void WorldTreeMainFrame::_showRewards(const MSG_RESP_WORLDTREE_POUR& pour) {
    constexpr size_t Most = 5;
    // When the server sends more rewards than this, the pop-up shows the first five.
    m_isHidingRewards = false;
    auto& rewards = *Get<D_Canvas>(PopUp);
    // A new result may come while the pop-up is still shrinking from the last one. Stopping that
    // and restoring the scale keeps the old hide() from ending the new show.
    rewards.stopAllActions();
    rewards.setScale(1);
    rewards.setVisible(true);
    rewards.Rewards(Cells, FirstRewards(pour.rewards, std::min<size_t>(pour.rewardCount, Most)),
                    {.gap = 30, .centred = true});
    for (D_Control* cell : rewards.Get<D_Canvas>(Cells)->GetControls()) {
        cell->stopAllActions();
        cell->setAnchor({0.5f, 0.5f});
        cell->setScale(0);
        cell->runAction(act::sequence({act::delay(0.1f), act::scaleTo(0.2f, 1)}));
    }
    auto& panel = *rewards.Get<D_Canvas>("CanvasRewardInfo");
    // Starts at full width and no height, so the ground unfolds vertically.
    appear(panel, "Ground", {1, 0}, 255, act::scaleTo(0.2f, 1));
    appear(panel, "Image", {1, 1}, 0, act::sequence({act::delay(0.1f), act::fadeIn(0.2f)}));
    appear(panel, "Label", {}, 255, act::sequence({act::delay(0.1f), act::scaleTo(0.2f, 1)}));
    rewards.runAction(act::sequence({act::delay(2), act::call([this] { _closeShowedRewards(); })}));
}

void WorldTreeMainFrame::_closeShowedRewards() {
    // Both a touch and the two-second timer end up here, and the first one wins. The flag stays
    // set until the next rewards or _settle(), so further touches don't start the shrinking again.
    if (std::exchange(m_isHidingRewards, true)) return;
    Get(PopUp)->stopAllActions();
    Get(PopUp)->runAction(act::sequence({act::scaleTo(0.1f, 1.1f), act::scaleTo(0.2f, 0), act::hide()}));
}

// ---- the branches

// The layout marks each branch with its number, and has a place for a player on either side.
void WorldTreeMainFrame::_growBranch(D_Canvas* branch) {
    if (branch->getTag() < 0) return;
    // Odd tags are branches on the left, even ones on the right. Controls with a negative tag are
    // no branches and were skipped above.
    const bool isLeft = branch->getTag() % 2;
    if (branch->GetControls().empty())
        branch->Append(Get(isLeft ? "CanvasMain.CanvasTempLeft" : "CanvasMain.CanvasTempRight")->Clone(),
                       "CanvasPlayer");
    // Cached under its number, so that _branch() finds the cell by slot without knowing the strip
    // it hangs on.
    AddCacheControl(FormatText(Branch, {branch->getTag()}), branch->GetControl("CanvasPlayer"));
}

D_Canvas& WorldTreeMainFrame::_branch(int slot) { return *Get<D_Canvas>(FormatText(Branch, {slot})); }

void WorldTreeMainFrame::_resetBranches() {
    for (auto [lower, upper] : {std::pair(Strips[0], Strips[1]), std::pair(Grounds[0], Grounds[1])}) {
        Get(lower)->stopAllActions();
        Get(upper)->stopAllActions();
        Get(lower)->setPositionY(0);
        // The upper part begins where the lower one ends, for the strips and their backgrounds
        // alike.
        Get(upper)->setPositionY(float(Get(lower)->_height()));
    }
    Get(Strips[0])->setZ(0);
    Get(Strips[1])->setZ(1);
    for (int slot = 0; slot < Slots; ++slot) _branch(slot).setVisible(false);
    m_waterers.clear();
    m_last = 0;
    m_slot = FirstSlot;
    m_isScrolling = m_hasWatered = false;
}

// Takes the entries with a number above m_last, in rising order. With m_last = 4, the numbers 7,
// 5, 6 and most = 2, the queue gets 6 and 7 and m_last becomes 7; number 5 is passed over for
// good.
void WorldTreeMainFrame::_receive(size_t most) {
    const MSG_RESP_AC_WORLDTREE_INFO& info = _info();
    std::vector<WORLDTREE_USERINFO> told(
        info.waterers.begin(), info.waterers.begin() + std::min<i64>(info.watererCount, i64(info.waterers.size())));
    std::ranges::sort(told, {}, [](const WORLDTREE_USERINFO& one) { return u32(one.number); });
    std::erase_if(told, [this](const WORLDTREE_USERINFO& one) { return one.number <= m_last; });
    if (told.empty()) return;
    m_last = told.back().number;
    m_waterers.insert(m_waterers.end(), told.end() - i64(std::min(most, told.size())), told.end());
}

// The next player comes into sight. If there is no branch for him, the tree moves down.
void WorldTreeMainFrame::_scrollPlayers() {
    constexpr float Speed = 1000;
    if (m_isScrolling || m_waterers.empty()) return;
    m_isScrolling = true;
    D_Canvas& cell = _branch(m_slot);
    _fillPlayerInfo(cell, m_waterers.front());
    m_waterers.pop_front();
    const float at = cell.toWorld({}).y;
    // Space left between the cell and the top of the view, less a margin. A positive value means
    // the cell is already low enough and can appear without any movement; otherwise it is the way
    // down, as a negative number.
    const float room = float(Get("CanvasMain")->_height() - cell._height()) - GetFixedSize(50) - at;
    if (room > 0) return _showPlayerCell();
    // For 400 units the tree takes 0.4 seconds, or 0.2 if more players are waiting.
    const float seconds = -room / Speed / (m_waterers.empty() ? 1 : 2);
    std::vector<std::pair<D_Control*, float>> ends;
    const auto move = [&](const char* path, float way) {
        D_Control* part = Get(path);
        ends.push_back({part, part->getPositionY() + way});
        part->runAction(act::easeOut(act::moveBy(seconds, {0, way}), 1));
    };
    for (const char* strip : Strips) move(strip, room);
    // The background moves only 0.3 of the way, 120 units for 400, which makes it look farther
    // off.
    for (const char* ground : Grounds) move(ground, 0.3f * room);
    Get("CanvasMain")->stopAllActions();
    // The end positions are set before _loopCanvasMain(), which decides by position whether a
    // strip has left the view.
    Get("CanvasMain")->runAction(act::sequence({act::delay(seconds), act::call([this, ends] {
                                                    for (const auto& [part, end] : ends) {  // some lack their last step
                                                        part->stopAllActions();
                                                        part->setPositionY(end);
                                                    }
                                                    _loopCanvasMain();
                                                    _showPlayerCell();
                                                })}));
}

void WorldTreeMainFrame::_showPlayerCell() {
    _branch(m_slot).setVisible(true);
    m_slot = (m_slot + 1) % Slots;
    m_isScrolling = false;
    // Goes on with the next player. The calls nest only until the queue is empty or the tree has
    // to move, since each takes one entry out.
    _scrollPlayers();
}

// The strip that has left the view at the bottom goes on at the top.
void WorldTreeMainFrame::_loopCanvasMain() {
    for (const auto& pair : {Strips, Grounds})
        for (int i = 0; i < 2; ++i) {
            D_Control *gone = Get(pair[i]), *other = Get(pair[1 - i]);
            // A part counts as gone when its top edge is at 0 or below: with a height of 1000, at
            // -1000. It then goes right on top of the other part.
            if (gone->getPositionY() + float(gone->_height()) > 0) continue;
            gone->setPositionY(other->getPositionY() + float(other->_height()));
            if (pair != Strips) continue;
            gone->setZ(1);  // its branches reach over the edge of the strip below
            other->setZ(0);
            // The strip comes back with the players of its last round on it, so its ten branches
            // are hidden until they are filled again.
            for (int slot = i * InStrip; slot < (i + 1) * InStrip; ++slot) _branch(slot).setVisible(false);
        }
}

void WorldTreeMainFrame::_fillPlayerInfo(D_Canvas& cell, const WORLDTREE_USERINFO& waterer) {
    auto* avatar = cell.Get<D_AvatarCanvas>("Canvas.CanvasAvatar");
    avatar->SetAvatar(waterer.head);
    avatar->SetTouchUserId(waterer.user);
    cell.Text("Canvas.LabelName", waterer.Name());
    cell.Text("Canvas.LabelNo", "No.%d", i64(waterer.number));
    cell.Image("ImageApple", waterer.apple == 1 ? "ui/res/WorldTree/apple01.png" : "ui/res/WorldTree/apple02.png");
    // The order of the operands matters: the flag is used up only by the player's own entry, so
    // other players who come before him leave it set.
    _arrive(cell, waterer.user == GetUserId() && std::exchange(m_hasWatered, false));
}

// The player's own new watering comes in part by part; all others are just there.
void WorldTreeMainFrame::_arrive(D_Canvas& cell, bool isNew) {
    const auto begin = [&](const char* part, float scale, u8 opacity, IntervalAction* movement) {
        appear(cell, part, {scale, scale}, opacity, isNew ? movement : nullptr);
    };
    // Grows a little beyond full size and then settles at 1.
    const auto grow = [](float seconds) {
        return act::sequence({act::scaleTo(seconds, 1.1f), act::scaleTo(0.05f, 1)});
    };
    begin("ImageApple", 0, 0, act::together({grow(0.25f), act::fadeIn(0.25f)}));
    begin("Canvas.ImageCloud", 0.5f, 0, act::together({act::scaleTo(0.3f, 1), act::fadeIn(0.3f)}));
    for (const char* words : {"Canvas.LabelNo", "Canvas.LabelName"})
        begin(words, 0, 255, act::sequence({act::delay(0.15f), grow(0.1f)}));
    for (const char* picture : {"Canvas.CanvasAvatar.Image", "Canvas.CanvasAvatar.ImageFrame", "Canvas.ImageNameBg"})
        begin(picture, 1, 0, act::fadeIn(0.3f));
}
