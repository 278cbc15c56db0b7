/*
 * Shows a pass as a list with a column for each level and, if the table has one, a loop column for
 * the levels after it. Show picks the activity, _beginData starts listening, and each event of
 * that activity leads to _refresh, which rebuilds the list and frees the lock on claims. The
 * drawing takes the player's state from _progress, which a derived pass can override. _update runs
 * each second and chooses the great level previewed beside the list from how far it is scrolled.
 */
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Event/Dragons/DragonFunctions.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/UI/BattlePass/PassColumn.h"
#include "Classes/UI/Common/AlertSimpRewardFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/TimeLabel.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPBuyFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGamePassTexts.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ResImage.h"

// Being larger than any listed level, it also hides the preview when m_preview holds it.
constexpr int Loop = INT_MAX;  // the column after the last level
// One cell for the free track and two for the paid one.
constexpr size_t Cells = 3;

// Some layouts have the cells of the paid track in a canvas of their own.
static D_Canvas* cellIn(D_Canvas& level, size_t number) {
    return dynamic_cast<D_Canvas*>(level.FindControl(FormatText("CanvasItem%d", {number})));
}

static Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }

void MiniGameCommonBPFrame::Show(E_ACTIVITY_TYPEID activity) {
    m_functions = StaticDB::GetMiniGameCommonFunctions(activity);
    // Later methods dereference both without a check, so the window must not open without them.
    if (!m_functions || !player().GetBPData(activity)) return;
    if (Refuse(!TimeLeft(player().GetActivityEndTime(activity)), Phrase::HasEnded)) return;
    m_activity = activity;
    FormBase2::Show(true);
}

void MiniGameCommonBPFrame::_initUI() {
    Click("#BtnGetAll", &MiniGameCommonBPFrame::_claimAll);
    for (const char* offer : {"#BtnAdv", "#CanvasBadge1"}) Click(offer, &MiniGameCommonBPFrame::_offer);
    m_levels.Bind(this, "#ListViewItems", &MiniGameCommonBPFrame::_fillColumn);
    m_levels.GetListBox()->SetUseLazyMode(true);
    RaisePreview(*this);
}

void MiniGameCommonBPFrame::_beginData() {
    FormBase2::_beginData();
    // A changed pass scrolls the list to the reached level; a changed record leaves it where the
    // player has scrolled.
    Listen(MiniGamePassChanged, [this](E_ACTIVITY_TYPEID activity) { _refresh(activity, false); });
    // the record also tells of claims without an answer
    Listen(MiniGameChanged, [this](E_ACTIVITY_TYPEID activity) { _refresh(activity, true); });
    Listen(SecondPassed, &MiniGameCommonBPFrame::_update);
    ShowPassBadge(*this, "#CanvasBadge1.ImageItem", m_activity);
    if (const MiniGamePassTexts* texts = TextsOfPass(m_activity)) {
        if (texts->icon) Get<D_ResImage>("#CanvasBadge0.ImageItem")->SetResID(texts->icon);
        if (const char* title = GetTextInfo(u32(texts->title)); *title) SetTitle(title);
        WriteTexts(*this, {{"#LabelCanvas.Label", texts->points}, {"#BtnAdv.Label", texts->offer}});
    }
    // _update compares absolute offsets, so -1 matches none and the first call chooses a preview.
    m_offset = -1;
    _refresh(m_activity, false);
    ShowTimeLeft(Get<D_Label>("#CanvasTime.LabelTime"), _progress().end, [this] { Close(false); });
}

void MiniGameCommonBPFrame::_refresh(E_ACTIVITY_TYPEID activity, bool keepOffset) {
    if (!IsShow() || activity != m_activity) return;
    // Any refresh for this activity ends the wait for an answer, so the player can claim again.
    EndClaim();
    std::vector<int> levels;
    for (const auto& level : m_functions->levels) levels.push_back(level.ID);
    // Must be last: the list's index _listed() stands for the loop.
    if (_hasLoop()) levels.push_back(Loop);
    ReachLoop(*this, _hasLoop() ? 115 : 0);
    m_levels.BindItemDatas(std::move(levels), keepOffset);
    if (!keepOffset) _showReached();
    Visible("#CanvasBadge1.ImageLock", !_owns(Track_Paid));
    Grey("#CanvasBadge1.ImageItem", !_owns(Track_Paid));
    Text("#LabelCanvas.LabelCount", "%d", _progress().points);
    auto* points = Get<D_Canvas>("#LabelCanvas");  // only the dragons' layout has them side by side
    m_activity == Activity_Dragons ? CentreRow(points, 0) : void(Tool_forceDoLayoutCenter(points, 0, {.column = true}));
    // Chooses the preview now instead of at the next second.
    _update(0);
}

// Earlier rewards may still be to claim. At the end the loop, which may be wider than a column, shows whole.
void MiniGameCommonBPFrame::_showReached() {
    D_ListBox* list = m_levels.GetListBox();
    // Indexes count from 0, so a listed level is one less: of 10 levels, level 3 gives index 2.
    // Level 12 isn't reduced and is clamped to 10, the loop's index; level 0 gives -1 and is
    // clamped to 0.
    list->AdjustViewAtIndex(std::clamp(_level() - (_level() <= _listed()), 0, _listed()), false, Adjust_Center);
    const D_TableView* table = list->GetTableView();
    const bool isAtEnd = table->GetLastInSight() >= _listed() && table->GetTableViewHFillOrder() == Fill_FromLeft;
    if (isAtEnd) list->AdjustViewOffset(table->minContainerOffset());
}

// ---- texts of the pass

MiniGameCommonBPFrame::Progress MiniGameCommonBPFrame::_progress() const {
    const ActivityBattlePass& pass = *player().GetBPData(m_activity);
    const Player_MiniGame::PassLevel reached = player().CalcBPLvAndExp(m_activity);
    return {.points = pass.points,
            .level = reached.level,
            .rest = reached.exp,
            .claimed = {pass.level, pass.vipLevel},
            .isOwned = player().IsBpVip(m_activity),
            .end = player().GetActivityEndTime(m_activity)};
}

int MiniGameCommonBPFrame::_level() const {
    // With a loop the level may pass the listed ones, up to Target[1]: if that is 60, a player at
    // 63 counts as 60. Without one it ends at the last row, or at 0 for an empty table.
    const int most = _hasLoop()                    ? u16(m_functions->nextLevel.Target[1])
                     : m_functions->levels.empty() ? 0
                                                   : m_functions->levels.back().ID;
    return std::min(_progress().level, most);
}

std::vector<TypeResInfoBig> MiniGameCommonBPFrame::_loopRewards(E_Track track) const {
    const auto& rewards = m_functions->nextLevel.rewards;
    // The table holds one loop reward for each track, in the order of E_Track; a missing one gives
    // an empty list.
    return size_t(track) < rewards.size() ? std::vector{rewards[track]} : std::vector<TypeResInfoBig>();
}

// ---- a level

// Where no canvas spreads the paid rewards, a single one stands in the middle of their room.
static void placePaid(D_Canvas& column, D_Canvas& drawn, const std::vector<TypeResInfoBig>& rewards) {
    D_Canvas *first = cellIn(column, 1), *before = cellIn(drawn, 1);
    // Layouts with "CanvasItems" are left out, because _fillRewards spreads that canvas itself.
    if (!first || !before || column.FindControl("CanvasItems")) return;
    const bool isAlone = rewards.size() < Cells || !rewards.back().amount;
    // With a column of 320, a gap of 20 and a cell of 80 this is 300 / 3 - 40 = 60.
    const float middle = float(column._height() - GetFixedPos(20)) / 3 - float(first->_height()) / 2;
    // Columns are used again for other levels, so the template's position has to be restored when
    // there are two rewards.
    first->setPositionY(isAlone ? middle : before->getPositionY());
}

void MiniGameCommonBPFrame::_fillColumn(D_Canvas& column, int level) {
    if (D_Canvas* loop = ShowLoop(*this, column, level == Loop)) return _fillLoop(*loop);
    column.HideLeftovers({"LineEnd"});
    // Dereferenced unchecked: apart from Loop, the list holds only IDs taken from this table.
    const auto& row = *First(m_functions->levels, &T_MiniGame_CommonFunctionsData::ID, u8(level));
    const bool isReached = level <= _level();
    column.Text("LabelLv", "%d", row.Accumulate);
    const bool isFirst = level == 1, hasNext = level < _listed();
    // The line runs up to the reached level. At level 4 of 10, column 3 has both halves, column 4
    // only Line1, and column 5 neither.
    column.Visible({{"ImgHook", isReached},
                    {"ImageShare", !isReached},
                    {"LineBegin", isReached && isFirst},
                    {"Line1", isReached && !isFirst},
                    {"I2", hasNext},
                    {"Line2", hasNext && level < _level()}});
    _fillRewards(column, row.rewards, level);
    placePaid(column, *m_levels.GetListBox()->GetTemplate(), row.rewards);
}

// Fills a level's rewards: the first is for all players, the others for owners of the paid track. A reward that can be
// claimed glows, and a tap claims it. Level 0 only shows the rewards. An empty reward leaves its place empty.
void MiniGameCommonBPFrame::_fillRewards(D_Canvas& cells, const std::vector<TypeResInfoBig>& rewards, int level) {
    constexpr u16 Glow = 442;
    for (size_t i = 0; i < Cells; ++i) {
        D_Canvas* cell = cellIn(cells, i);
        if (!cell) continue;
        const E_Track track = i ? Track_Paid : Track_Free;
        const bool isThere = i < rewards.size() && rewards[i].amount;
        // Claims are stored as the highest level of each track, so all levels up to it count as
        // claimed.
        const bool isClaimed = level && level <= _claimed(track);
        const bool glows = level && !isClaimed && level <= _level() && _owns(track) && isThere;
        cell->setVisible(isThere);
        cell->Visible("ImageOk", isClaimed);
        // Set in both cases, since a reused cell may still glow from another level.
        cell->ResetEffectTags(glows ? std::vector{Glow} : std::vector<u16>());
        if (!isThere) continue;
        auto* item = cell->Get<D_ItemNewCanvas>("ItemCanvas");
        item->SetTypeResInfoBig(rewards[i]);
        item->SetClickEnabled(true);
        // Returns true only if the tap went to a claim. The claim is for the whole pass, not just
        // for this level.
        item->SetCallback([this, glows](D_Control*) { return glows && (_claimAll(), true); }, true);
    }
    if (auto* paid = dynamic_cast<D_Canvas*>(cells.GetControl("CanvasItems")))
        Tool_forceDoLayout(paid, Gaps_Between, {.column = true});
}

// ---- after the last level, each further level gives the same

void MiniGameCommonBPFrame::_fillLoop(D_Canvas& loop) {
    const int level = _level(), step = m_functions->nextLevel.Accumulate;
    // Until the last listed level is reached, the loop shows no progress.
    const int points = level < _listed() ? 0 : _progress().rest;
    if (const MiniGamePassTexts* texts = TextsOfPass(m_activity)) WriteTexts(loop, {{"LabelLv", texts->loopLevel}});
    loop.HideLeftovers({"ImageShare"});  // the shade of levels that aren't reached
    loop.Click("BtnLoop", [this] {
        if (const MiniGamePassTexts* texts = TextsOfPass(m_activity))
            AlertSimpleDescFrame::m_pThis->Show(Phrase::GoodToKnow, texts->loopInfo);
    });
    for (E_Track track : {Track_Free, Track_Paid}) {
        auto& box = *loop.Get<D_Canvas>(track == Track_Free ? "CanvasNormal" : "CanvasVip");
        // Counts only levels after the listed ones. With 20 listed, level 23 and 21 claimed, 2
        // wait; with 15 claimed, 3 wait; at level 12 the result is negative and becomes 0.
        const int waiting = std::max(level - std::max(_claimed(track), _listed()), 0);
        box.Text("LabelPross", "%d/%d", points, step);
        box.Visible("CanvasRed", waiting > 0);
        box.Text("CanvasRed.Label", "%d", waiting);
        box.Click("ImageBox", [this, track] { _tellLoop(track); });
    }
}

void MiniGameCommonBPFrame::_tellLoop(E_Track track) {
    constexpr int WhatIsInside = 38006;
    AlertSimpRewardFrame::m_pThis->Show(Phrase::GoodToKnow, WhatIsInside);
    AlertSimpRewardFrame::m_pThis->SetItems(_loopRewards(track));
}

// ---- the next great level, beside the list

void MiniGameCommonBPFrame::_update(float) {
    constexpr int Great = 5;  // every fifth level has a great reward
    // Repeated each second, since the time's text can change its width.
    CentreRow(Get<D_Canvas>("#CanvasTime"), 5);
    D_ListBox* list = m_levels.GetListBox();
    const float offset = std::abs(list->GetViewOffset().x);
    // Stores the new offset and compares the old one, so the preview is redrawn only after the
    // list has moved.
    if (!IsShow() || std::exchange(m_offset, offset) == offset) return;
    const float column = list->GetTemplate()->getContentSize().width, end = offset + list->getContentSize().width;
    // At the list's end the preview would cover the last column.
    const bool isAtEnd = end > column * (float(m_levels.GetItems().size()) - 1);
    // The next fifth level at or after the right edge: with columns of 100, an offset of 250 and a
    // width of 500, the edge is at 7.5 columns, which gives level 10.
    m_preview = isAtEnd ? Loop : Great * int(std::ceil(end / column / Great));
    _showPreview();
}

void MiniGameCommonBPFrame::_showPreview() {
    auto& preview = *Get<D_Canvas>("#CanvasReward");
    // Also false when the next fifth level is beyond the table, such as 20 of 18.
    const bool isListed = m_preview <= _listed();
    preview.setVisible(isListed);
    if (!isListed) return;
    // Relies on the table's IDs running from 1 without gaps.
    const auto& row = m_functions->levels[size_t(m_preview) - 1];
    preview.Text("LabelLv", "%d", row.Accumulate);
    _fillRewards(preview, row.rewards, 0);
}

// ---- claims, and the paid track

void MiniGameCommonBPFrame::_offer() { MiniGameCommonBPBuyFrame::m_pThis->Show(m_activity); }

void MiniGameCommonBPFrame::_claimAll() {
    // Owners are judged by the paid track, others by the free one.
    const bool isNews = _claimed(_owns(Track_Paid) ? Track_Paid : Track_Free) < _level();
    if (!HasMailRoom() || Refuse(m_isClaiming || !isNews, Phrase::NothingToClaim)) return;
    // Set before the request, so that further taps are refused until a refresh or EndClaim clears
    // it.
    m_isClaiming = true;
    RequestMiniGameCommonBPReward(m_activity);
}
