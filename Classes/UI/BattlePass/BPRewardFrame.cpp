/*
 * Lists the rewards of the season pass, one column for each level and a last one for the loop
 * after them, and claims what is waiting. Refresh rebuilds the columns from the player's pass
 * data, and _fillLevel fills each from the present level, the levels already claimed and the
 * tracks owned. Update follows the scrolling and keeps a preview of the next great level beside
 * the list. Taps on glowing rewards and the buttons end in _claimAll or _claimDay, which test
 * again whether there is something to claim.
 */
#include "Classes/UI/BattlePass/BPRewardFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/UI/BattlePass/BPAlertFrame.h"
#include "Classes/UI/BattlePass/BPInfoFrame2.h"
#include "Classes/UI/BattlePass/BPTop.h"
#include "Classes/UI/BattlePass/PassClaim.h"
#include "Classes/UI/BattlePass/PassColumn.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Reward/TipInfoPopFrame.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_TimerImage.h"

constexpr int Loop = INT_MAX;  // Loop: the column after the last level
constexpr int Glow = 442, GoldGlow = 440, DiamondGlow = 441;

static Player_BattlePass& pass() { return *Player_BattlePass::m_pThis.get(); }
static int lastListed() { return int(pass().GetVecDBLvInfo().size()); }

// A level's first reward is for all players, the second for owners of the gold track, the others for owners of the
// diamond track.
static bool isOwned(size_t place) {
    return place == 0 || (place == 1 ? pass().HasBattlePass() : pass().HasSuperBattlePass());
}

// A track stores only the highest level claimed, so that level and those below it count as
// claimed.
static int claimedOn(size_t place) {
    const auto& info = pass().GetBPInfo();
    return place == 0 ? info.freeLevel : place == 1 ? info.goldLevel : info.diamondLevel;
}

static bool isClaimable(int level, size_t place) {
    // At level 12 with 10 claimed, levels 11 and 12 can be claimed, provided that the track is
    // owned.
    return level <= pass().GetBPProgress().level && level > claimedOn(place) && isOwned(place);
}

// Covers the listed levels only. Boxes of the loop are not in the result, so an empty one doesn't
// mean that nothing waits.
static std::vector<TypeResInfoBig> waiting() {
    std::vector<TypeResInfoBig> rewards;
    for (const T_BPLvInfo& level : pass().GetVecDBLvInfo())
        for (size_t place = 0; place < level.rewards.size(); ++place)
            if (isClaimable(level.Level, place)) rewards.push_back(level.rewards[place]);
    return rewards;
}
static bool hasLoopWaiting() {
    // With 60 levels listed, level 62 and 61 claimed, a box waits. At level 58 none does, however
    // little has been claimed, because the loop starts after the list.
    return pass().GetBPProgress().level > std::max<int>(pass().GetBPInfo().freeLevel, lastListed());
}

void BPRewardFrame::_initUI() {
    constexpr int FreeTrack = 127046, FreeTrackInfo = 127047;
    BindPassTop(*this, true);
    // a badge or its picture takes the taps, as the layout likes
    for (const char* badge : {"#CanvasBadge0", "#CanvasBadge0.ImageItem"})
        Click(badge, [] {
            TipInfoPopFrame::m_pThis->Show(TipInfo_Icon, GetTextInfo(FreeTrack), GetTextInfo(FreeTrackInfo),
                                           "ui/res/BattlePass/badge.png");
        });
    for (const char* offer :
         {"#CanvasBadge1", "#CanvasBadge1.ImageItem", "#CanvasBadge2", "#CanvasBadge2.ImageItem", "#BtnAdv"})
        Click(offer, [] { BPInfoFrame2::m_pThis->Show(true); });
    Click("#BtnBox", &BPRewardFrame::_claimDay);
    Click("#BtnGetAll", &BPRewardFrame::_claimAll);
    Get<D_ListBox>("#ListViewItems")->SetUseLazyMode(true);
    m_levels.Bind(this, "#ListViewItems", &BPRewardFrame::_fillLevel);
    RaisePreview(*this);
    ReachLoop(*this, 152);
}

void BPRewardFrame::_initData() {
    // The layout may lack either label.
    if (GetControl("#BtnGetAll.Label")) TextId("#BtnGetAll.Label", Phrase::Claim);
    if (GetControl("#BtnAdv.Label")) TextId("#BtnAdv.Label", 931014);
}

void BPRewardFrame::Refresh() {
    if (!IsShow()) return;
    std::vector<int> levels;
    for (const T_BPLvInfo& level : pass().GetVecDBLvInfo()) levels.push_back(level.Level);
    levels.push_back(Loop);
    m_levels.BindItemDatas(std::move(levels));
    // Index 0 is level 1, so level 12 centres index 11. With 60 levels listed, anything above
    // level 60 ends at index 60, the loop column.
    Get<D_ListBox>("#ListViewItems")
        ->AdjustViewAtIndex(std::clamp(pass().GetBPProgress().level - 1, 0, lastListed()), false, Adjust_Center);

    ShowPassTop(*this);
    // The track numbers are also the places that isOwned expects: 1 for gold, 2 for diamond.
    for (int track : {1, 2}) {
        const std::string badge = FormatText("#CanvasBadge%d", {track});
        Visible(badge + ".ImageLock", !isOwned(track));
        Grey(badge + ".ImageItem", !isOwned(track));
        isOwned(track) ? void(_playUIEffect(track == 1 ? GoldGlow : DiamondGlow, badge)) : _stopUIEffect(badge);
    }
    _showPreview();
    RefreshDayReward();
}

// ---- a level

void BPRewardFrame::_fillLevel(D_Canvas& column, int level) {
    const int now = pass().GetBPProgress().level;
    // The loop column leaves here, so the value of Loop never reaches the level label or the
    // search for level data.
    if (D_Canvas* loop = ShowLoop(*this, column, level == Loop)) return _fillLoop(*loop);
    column.TextId("LabelLv", Phrase::Level, level);
    column.Visible({{"ImageSelect", level == now}, {"ImageShare", level > now}});
    const T_BPLvInfo* info = pass().GetBPLvInfo(level);
    if (!info) return;
    _fillRewards(column, info->rewards, level);
    _placeThird(column, info->rewards.size() == 3);
}

// A third reward without a fourth lies in the middle of their two places.
void BPRewardFrame::_placeThird(D_Canvas& column, bool isLast) {
    D_Control* third = column.Get("CanvasItem2");
    // If the list is 420 high and GetFixedPos(20) gives 20, the third cell lies at 100. Without a
    // fourth, a cell 80 high moves down by half its height to 60.
    const float overFourth = float(m_levels.GetListBox()->_height() - GetFixedPos(20)) / 4;
    third->setPositionY(overFourth - (isLast ? float(third->_height()) / 2 : 0));
}

// A reward that can be claimed glows, and a tap claims it. Level 0 only shows the rewards.
void BPRewardFrame::_fillRewards(D_Canvas& cells, const std::vector<TypeResInfoBig>& rewards, int level) {
    cells.ForEach("CanvasItem%d", 0, 3, [&](D_Canvas& cell, int i) {
        const auto place = size_t(i);
        cell.setVisible(place < rewards.size());
        // Cells beyond the rewards are hidden, and must leave before rewards is read at their
        // place.
        if (place >= rewards.size()) return;
        auto* item = cell.Get<D_ItemNewCanvas>("ItemCanvas");
        const bool glows = level && isClaimable(level, place);
        item->SetTypeResInfoBig(rewards[place]);
        item->SetClickEnabled(true);
        // A tap on one glowing reward claims all that wait, not just this one. On others the
        // callback does nothing and returns false.
        item->SetCallback([this, glows](D_Control*) { return glows && (_claimAll(), true); }, true);
        cell.Visible("ImageOk", level && level <= claimedOn(place));
        // A cell may have glowed at an earlier filling, so the effect is stopped expressly. The
        // cast to void gives both branches the same type.
        glows ? void(_playUIEffect(Glow, &cell)) : _stopUIEffect(&cell);
    });
}

void BPRewardFrame::_fillLoop(D_Canvas& loop) {
    const T_BPSettings& settings = StaticDB::GetBPSettings();
    const auto& [level, exp, span] = pass().GetBPProgress();
    // Say 60 levels are listed, the last level is 100 and a box needs 500 exp. At level 70 with
    // 200 exp this shows 200/500, at level 100 it is full at 500/500, and below level 60 it is 0.
    const int listed = lastListed(), done = level >= settings.LastLevel ? settings.LoopExp : level >= listed ? exp : 0;
    loop.Visible({{"ImageSelect", level > listed}, {"ImageShare", level < listed}});
    loop.Click("BtnLoop", [] { BPAlertFrame::m_pThis->Show(BPAlert_Loop, nullptr); });
    const auto& info = pass().GetBPInfo();
    // The second box serves both paid tracks, so the further of the two counts as claimed.
    const int claimed[] = {info.freeLevel, std::max(info.goldLevel, info.diamondLevel)};
    for (size_t box = 0; box < std::min<size_t>(settings.loopRewards.size(), 2); ++box) {
        // With 60 levels listed, level 65 and 62 claimed, 3 boxes wait. With only 40 claimed it is
        // 5, since the listed levels don't count here.
        const int waiting = std::max(level - std::max(claimed[box], listed), 0);
        auto& canvas = *loop.Get<D_Canvas>(box ? "CanvasVip" : "CanvasNormal");
        canvas.Text("LabelPross", "%d/%d", done, settings.LoopExp);
        // LoopExp is the divisor and must not be 0.
        canvas.Get<D_TimerImage>(box ? "BarVip" : "BarNormal")->SetProgressValue(100 * done / settings.LoopExp, 0);
        canvas.Visible("CanvasRed", waiting);
        canvas.Text("CanvasRed.Label", "%d", waiting);
        // The lambda keeps its own copy of the reward, so the pointer handed to Show is valid at
        // the time of the tap.
        canvas.Click("ImageBox",
                     [reward = settings.loopRewards[box]] { BPAlertFrame::m_pThis->Show(BPAlert_LoopBox, &reward); });
    }
}

// ---- the next great level

void BPRewardFrame::Update(float) {
    if (!IsShow()) return;
    auto* list = Get<D_ListBox>("#ListViewItems");
    const float offset = std::abs(list->GetViewOffset().x);
    // Nothing is worked out while the list stands still.
    if (std::exchange(m_offset, offset) == offset) return;
    const float columns = (offset + list->getContentSize().width) / float(list->GetTemplate()->_width());
    // The next multiple of five at or after the right edge: an offset of 300, a width of 800 and
    // columns of 100 give 11 columns, so level 15 is shown.
    const int preview = 5 * int(std::ceil(columns / 5));
    if (std::exchange(m_preview, preview) != preview) _showPreview();
}

void BPRewardFrame::_showPreview() {
    constexpr int Last = 60;
    auto& preview = *Get<D_Canvas>("#CanvasReward");
    preview.setVisible(m_preview <= Last);
    // Past the listed levels the preview shows the loop's rewards under the number after the last
    // listed level. Level 0 in the call below keeps them from glowing or being claimed.
    const bool isListed = m_preview <= lastListed();
    const T_BPLvInfo* level = isListed ? pass().GetBPLvInfo(m_preview) : nullptr;
    preview.TextId("LabelLv", Phrase::Level, isListed ? m_preview : lastListed() + 1);
    _fillRewards(preview, level ? level->rewards : StaticDB::GetBPSettings().loopRewards, 0);
}

// ---- claims

void BPRewardFrame::RefreshDayReward() {
    if (!IsShow()) return;
    // Either paid track is enough for the daily gift.
    const bool isPaid = isOwned(1) || isOwned(2), isTaken = pass().GetBPInfo().isDailyTaken == 1;
    const bool glows = !isTaken && isPaid;
    if (D_Control* lock = GetControl("#BtnBox.Lock")) lock->setVisible(!isPaid);
    const auto& gift = StaticDB::GetBPSettings().dailyGift;
    Get<D_Canvas>("#CanvasDay")->ForEach("CanvasItem%d", 0, 1, [&](D_Canvas& cell, int i) {
        cell.setVisible(size_t(i) < gift.size());
        if (size_t(i) >= gift.size()) return;
        auto* item = cell.Get<D_ItemNewCanvas>("ItemCanvas");
        item->SetTypeResInfoBig(gift[i]);
        item->SetClickEnabled(true);
        // The state is captured when the cell is filled, so this method has to run again once the
        // gift is taken.
        item->SetCallback([this, glows](D_Control*) { return glows && (_claimDay(), true); }, true);
        cell.Visible("ImageOk", isTaken);
        glows ? void(_playUIEffect(Glow, &cell)) : _stopUIEffect(&cell);
    });
}

void BPRewardFrame::_claimDay() {
    constexpr int NeedsTrack = 128057;
    // The missing track is reported first. The second test keeps a gift from being asked for
    // twice, as the button can be tapped at any time.
    if (Refuse(!isOwned(1) && !isOwned(2), NeedsTrack) ||
        Refuse(pass().GetBPInfo().isDailyTaken == 1, Phrase::AlreadyCollected))
        return;
    ClaimPass(StaticDB::GetBPSettings().dailyGift, [] { RequestBPStarReward(1, 0); });
}

void BPRewardFrame::_claimAll() {
    constexpr int Nothing = 127029;
    const std::vector<TypeResInfoBig> rewards = waiting();
    // Boxes of the loop can wait while the list is empty, so the claim is refused only when both
    // are missing. The first argument of the request is 0 for levels and 1 for the daily gift.
    if (!Refuse(rewards.empty() && !hasLoopWaiting(), Nothing)) ClaimPass(rewards, [] { RequestBPStarReward(0, 0); });
}
