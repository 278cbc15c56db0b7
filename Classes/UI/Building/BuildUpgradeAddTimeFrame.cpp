/*
 * Shortens the work on one building with items, credit or videos, and follows the time that is
 * left. ReflashItem builds the rows, Update keeps time, price and button states current, and
 * requests go out with the building's id. The server's answer comes back through
 * Server_RespSpeedBuildItem, which sets m_item and m_count before it rebuilds the list, as these
 * decide which row offers several items at once. The window can step to the next building at work,
 * so answers and news are matched by id before they are used.
 */
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/NodePicture.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "engine/Action.h"
#include "map/NodeManager.h"
#include "platform/Track.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

// The rows of items follow this order. Video takes the place of an item's id where a video is
// meant.
constexpr u16 SpeedItems[] = {21, 16, 17, 18, 19, 20}, Video = 0xffff;
constexpr int VideoPlacement = 8, Minute = 60, FreeSeconds = 300;
static const std::string Panel = "CanvasMain.BuildCanvs.";

void BuildUpgradeAddTimeFrame::ShowBuilding(Building* building) {
    if (!building) return;
    m_building = building;
    Show(true);
}

// A question that closes shows this window again, even if the building is gone.
void BuildUpgradeAddTimeFrame::ShowFrame() {
    if (m_building) FormBase::ShowFrame();
}

void BuildUpgradeAddTimeFrame::_initUI() {
    Click("NextCanvs", &BuildUpgradeAddTimeFrame::_showNext);
    Click("CanvasMain.BtnFormation", &BuildUpgradeAddTimeFrame::_finish);
}

void BuildUpgradeAddTimeFrame::_setText() {
    SetTitle(GetTextInfo(34833));
    TextId("CanvasMain.BtnFormation.FreeLabel", Phrase::Free);
    TextId(Panel + "TimeTitle", 60314);
    D_Control* time = Get(Panel + "TimeLabel");
    PlaceAfter(Get(Panel + "TimeTitle"), time, 5);
    // Read after PlaceAfter has moved the time, so that the floating text starts in the same
    // column.
    Get(Panel + "SpeedLabel")->setPositionX(time->getPositionX());
}

void BuildUpgradeAddTimeFrame::_initData() {
    constexpr int Done = 40097;
    // Forgets the item used on an earlier building, or its row could offer several at once here.
    m_item = 0;
    m_count = 0;
    _clearHand();
    if (!m_building || !m_building->info) return;
    Listen(SessionResumed, &BuildUpgradeAddTimeFrame::ReflashItem);  // the answer to a watched video may be lost
    const float scale = m_building->IsOf(BuildingType_Trap, Trap_Totem) ? 0.6f : 0.5f;
    ShowNode(GetControl(Panel + "BuildingImg"),
             ActionPlayer::GetNodeWithShadow(m_building->baseId, m_building->GetNodeLvl()), scale);
    TextId(Panel + "NameLabel", Phrase::NameAndLevel, GetTextInfo(m_building->info->NameId), m_building->level);
    // Ends a floating text that was still under way when the window was last filled.
    Get(Panel + "SpeedLabel")->stopAllActions();
    Visible(Panel + "SpeedLabel", false);
    ReflashItem();
    _reflashNext();
    if (m_building->idle) {
        TextId(Panel + "TimeLabel", Done);
        // Update returns at once for an idle building, so the button for finishing is set from
        // here.
        _reflashCash();
    } else {
        Update(0);
    }
    VideoLoadingFrame::Offer(VideoPlacement);
}

void BuildUpgradeAddTimeFrame::Close(bool animated) {
    // The label can only be reached once the window has a root.
    if (GetRoot()) Visible(Panel + "SpeedLabel", false);
    FormBase::Close(animated);
}

// ---- the time that is left

void BuildUpgradeAddTimeFrame::Update(float) {
    if (!IsShow() || !m_building || m_building->idle) return;
    if (m_building->spareTime <= FreeSeconds) {
        // The last 300 seconds lock the use buttons. _appendItem applies the same limit, so rows
        // built later agree.
        BuildUpGrandeBtnIsTouch(false);
        if (m_isGuided) HandToFree();
    }
    // The time can fall below 0, and a negative float must not be converted to an unsigned number.
    const u32 seconds = u32(std::max(m_building->spareTime, 0.f));
    Text(Panel + "TimeLabel", FormatTimeLeft(seconds));
    _reflashCash();
}

void BuildUpgradeAddTimeFrame::_reflashCash() {
    const bool works = m_building->spareTime > 0;
    Visible("CanvasMain.BtnFormation", works);
    // No time left means nothing to shorten, so the window closes itself. Callers must expect
    // this.
    if (!works) return Close(true);
    const int price = my<Player_Wealth>()->BuildingTimeExchange(m_building);
    // A price of 0 shows the free label in place of the number.
    Visible("CanvasMain.BtnFormation.FreeLabel", !price);
    Visible("CanvasMain.BtnFormation.CanvsCash", price);
    Text("CanvasMain.BtnFormation.CanvsCash.Num", "%d", price);
}

void BuildUpgradeAddTimeFrame::Reflash(int building) {
    // News about another building is ignored.
    if (!IsShow() || !m_building || m_building->id != building) return;
    _fillAnew();
    NC::Notify(MainScreenControlsReset);
}

void BuildUpgradeAddTimeFrame::_finish() {
    const int building = m_building->id, price = my<Player_Wealth>()->BuildingTimeExchange(m_building);
    // Without the confirmation nobody else asks about the price before the request, so the credit
    // is checked here.
    if (!m_bPayConfirm && !HasCredit(price)) return;
    Close(false);
    // With the confirmation off, the work is sped up directly; otherwise the payment dialog asks
    // first and gets the building's id with the order.
    if (!m_bPayConfirm) return my<Player_Building>()->SpeedBuilding(building);
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, price, PayAlert_SpeedUpBuilding, {building}, this);
}

// ---- other buildings that are at work

static std::vector<Building*> AtWork() {
    std::vector<Building*> all;
    // A building counts if it isn't idle and has time left; obstacles and goblin huts are left
    // out.
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList())
        if (building->info && building->info->Type != BuildingType_Obstacle &&
            building->info->Type != BuildingType_GoblinHut && !building->idle && building->spareTime > 0)
            all.push_back(building);
    return all;
}

Building* BuildUpgradeAddTimeFrame::_next() const {
    std::vector<Building*> others = AtWork();
    // Without the shown building itself, a single building at work gives null and the search can't
    // return to where it began.
    std::erase(others, m_building);
    // Takes the first listed building with a higher id, or else the front of the list. With 3, 7
    // and 9 listed, 7 leads to 9 and 9 leads back to 3.
    const auto next = std::ranges::find_if(others, [this](Building* other) { return other->id > m_building->id; });
    return others.empty() ? nullptr : next == others.end() ? others.front() : *next;
}

void BuildUpgradeAddTimeFrame::_reflashNext() { Visible("NextCanvs", _next()); }

void BuildUpgradeAddTimeFrame::_showNext() {
    // Looked up anew at the click, since the work on the other building may have ended since the
    // button was shown.
    Building* building = _next();
    if (!building) return;
    m_building = building;
    _fillAnew();
    my<Player_Building>()->MoveNodeByBuilding(building);
    NC::Notify(MainScreenControlsReset);
}

// ---- items

int BuildUpgradeAddTimeFrame::GetSpeedItemNum() {
    int count = 0;
    for (u16 item : SpeedItems) count += CItemMgr::m_pThis->GetItemNumByID(item);
    return count;
}

void BuildUpgradeAddTimeFrame::ReflashItem() {
    if (!IsShow()) return;
    D_ListBox& list = *GetListBox();
    // Has to be read before the rows go.
    const engine::Point offset = list.GetViewOffset();
    list.RemoveAll();
    // The row for videos comes first; CreateHandTip counts on that to find the first item.
    if (my<Player_Building>()->IsAdsBuildNumFlag()) _appendVideo();
    for (u16 item : SpeedItems) {
        const T_ItemInfo* info = StaticDB::GetItemDBInfo(item);
        if (info && CItemMgr::m_pThis->GetItemNumByID(item) > 0) _appendItem(*info);
    }
    list.Append()->Visible("ItemCanvs", false);
    // The player keeps the place in the list while the item used last is still in stock. Once its
    // row is gone, the old offset would no longer fit the rows.
    if (m_item && m_item != Video && CItemMgr::m_pThis->GetItemNumByID(m_item) > 0) list.AdjustViewOffset(offset);
}

// A touch anywhere on it removes the guide's hand.
D_Canvas& BuildUpgradeAddTimeFrame::_appendRow() {
    auto& row = *GetListBox()->Append()->Get<D_Canvas>("ItemCanvs");
    row.SetTouchEnable(true);
    row.SetZoomEnable(false);
    row.AppendEvent(Evt_Down, {this, &BuildUpgradeAddTimeFrame::_clearHand});
    return row;
}

void BuildUpgradeAddTimeFrame::_appendVideo() {
    constexpr int WatchVideo = 38887;
    D_Canvas& row = _appendRow();
    row.Visible(
        {{"BtnUse.Label", false}, {"BtnUse.AdsLabel", true}, {"BtnUse.AdsImg", true}, {"MultipleCanvas", false}});
    row.TextId("BtnUse.AdsLabel", Phrase::Free);
    row.TextId("Label", WatchVideo);
    // The video borrows the icon of the first speed item.
    if (const T_ItemInfo* item = StaticDB::GetItemDBInfo(SpeedItems[0])) row.Image("IconCanvs.Img", item->icon.data());
    row.Text("IconCanvs.Label", "%d", my<Player_Building>()->GetSpeedUpVideoNum());
    row.Enable("BtnUse");
    row.Click(
        "BtnUse",
        [this, &row] {
            // Stays disabled until the list is rebuilt, so that a second click can't start another
            // video meanwhile.
            row.Enable("BtnUse", false);
            _clearHand();
            VideoLoadingFrame::m_pThis->showAdsLoadFrame(VideoPlacement, [this] { refreshAdsState(); });
        },
        Audio_None);
}

void BuildUpgradeAddTimeFrame::_appendItem(const T_ItemInfo& item) {
    D_Canvas& row = _appendRow();
    // Only the item used last offers several at once, and only if at least two fit.
    const bool isOffered = item.Id == m_item && m_count >= 2;
    row.Visible(
        {{"BtnUse.Label", true}, {"BtnUse.AdsLabel", false}, {"BtnUse.AdsImg", false}, {"MultipleCanvas", isOffered}});
    row.TextId("BtnUse.Label", Phrase::Use);
    row.TextId("Label", item.TextId);
    row.Image("IconCanvs.Img", item.icon.data());
    row.Text("IconCanvs.Label", "%d", CItemMgr::m_pThis->GetItemNumByID(item.Id));
    row.Enable("BtnUse", !m_building->idle && m_building->spareTime > FreeSeconds);
    row.Click(
        "BtnUse", [this, id = item.Id] { _useOne(id); }, Audio_None);
    row.Text("MultipleCanvas.BtnUseMultiple.Label", "X%d", m_count);
    row.Get<D_Label>("MultipleCanvas.BtnUseMultiple.Label")->SetColor({255, 255, 255});
    row.Click(
        "MultipleCanvas.BtnUseMultiple", [this, id = item.Id] { _useMany(id); }, Audio_None);
}

int BuildUpgradeAddTimeFrame::_most(const T_ItemInfo& item) const {
    // Rounds down, so the items together don't save more than is left. With 3900 seconds, or 65
    // minutes, four items of 15 minutes fit; a player with three gets 3. If fewer than two fit,
    // the result is 0.
    const int fit = item.Data > 0 ? int(m_building->spareTime / Minute / item.Data) : 0;
    return fit < 2 ? 0 : std::min(fit, CItemMgr::m_pThis->GetItemNumByID(item.Id));
}

// Warns the player if the item would save more time than is left; a few minutes don't count.
void BuildUpgradeAddTimeFrame::_useOne(u16 id) {
    constexpr int WorthAsking = 5;
    _clearHand();
    m_item = id;
    m_count = 1;
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(id);
    if (!item) return;
    // An item of 60 minutes with 50 left wastes 10, so the player is asked. With 57 left it wastes
    // 3 and is used at once.
    const int tooMuch = int(item->Data - m_building->spareTime / Minute);
    tooMuch >= WorthAsking ? _ask(tooMuch) : UseMultipleItem(m_item, m_count);
}

void BuildUpgradeAddTimeFrame::_useMany(u16 id) {
    m_item = id;
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(id);
    if (!item) return;
    // Counted again, because time has passed since the button was drawn. The count never drops
    // below 1, as a request for none would do nothing useful.
    m_count = std::max(_most(*item), 1);
    // Several items fit by the way _most rounds, so only a single one can save too much: 15
    // minutes with 10 left wastes 5. A waste below one minute is told as 1.
    const float tooMuch = m_count * item->Data - m_building->spareTime / Minute;
    tooMuch > 0 ? _ask(std::max(int(tooMuch), 1)) : UseMultipleItem(m_item, m_count);
}

void BuildUpgradeAddTimeFrame::_ask(int tooMuch) {
    constexpr int Wasted = 38044;
    // The item and its number go along as parameters, so the order is complete in the question
    // itself.
    AlertFrame::m_pThis->Show(Alert_SpeedUpBuilding, {m_item, m_count}, this,
                              FormatText(GetTextInfo(Wasted), {tooMuch}));
}

void BuildUpgradeAddTimeFrame::UseMultipleItem(u16 item, int count) {
    // The building may be gone by the time a question is answered.
    if (!m_building) return;
    PlayClickSound();
    RequestSpeedBuildItem(m_building->id, item, count);
    // The answer doesn't say through this window's state what was asked for, so the flag tells the
    // reward of a video from the use of an item.
    m_watched = false;
}

// ---- videos

void BuildUpgradeAddTimeFrame::Server_RequestAdsUpGradeBuild() {
    if (!m_building) return;
    // A video has no number of its own: the marker fills the places of both item and count.
    RequestSpeedBuildItem(m_building->id, Video, Video);
    m_watched = true;
}

void BuildUpgradeAddTimeFrame::refreshAdsState() {
    if (IsShow() && my<Player_Building>()->IsAdsBuildNumFlag()) ReflashItem();
}

// ---- the answer

void BuildUpgradeAddTimeFrame::Server_RespSpeedBuildItem(MSG_RESP_SPEEDBUILDING_ITEM* message, int minutes) {
    // Kept even if the window is closed by now, since the number belongs to the player and not to
    // the window.
    if (!message->result) my<Player_Building>()->SetSpeedUpVideoNum(message->videos);
    if (!IsShow()) return;
    NC::Notify(MainScreenControlsReset);
    if (message->result) return ReflashItem();  // the button for videos waits for this answer
    // The player may have stepped to another building while the request was under way.
    if (!m_building || int(message->id) != m_building->id) return;
    m_item = message->item;
    m_count = 0;
    if (m_watched) NC::Notify(Track::VideoStep, VideoPlacement, std::string("reward"));
    // With neither items nor videos left, the window has nothing more to offer.
    if (!GetSpeedItemNum() && !message->videos) return Close(true);
    // Must come before ReflashItem, which reads the count for the button that uses several. An
    // item without data keeps 0 and gets no such button.
    if (const T_ItemInfo* item = StaticDB::GetItemDBInfo(m_item)) m_count = _most(*item);
    ReflashItem();
    _floatSaved(minutes);
    // Comes after the list is rebuilt, so that the new rows are locked too if little time is left.
    // It may also close the window.
    Update(0);
}

void BuildUpgradeAddTimeFrame::_floatSaved(int minutes) {
    std::string saved = "-";
    // Parts that are 0 are left out: 1500 minutes become 1 day and 1 hour, "-1d1h".
    const std::pair<int, const char*> parts[] = {
        {minutes / 1440, "%dd"}, {minutes / 60 % 24, "%dh"}, {minutes % 60, "%dm"}};
    for (const auto& [count, format] : parts)
        if (count) saved += FormatText(format, {count});
    auto *label = Get<D_Label>(Panel + "SpeedLabel"), *time = Get<D_Label>(Panel + "TimeLabel");
    if (!label || !time) return;
    // The last run may have left the label faded and moved up, so action, opacity and position are
    // all set back before it floats again.
    label->stopAllActions();
    label->setVisible(true);
    label->setOpacity(255);
    label->SetText(saved);
    label->setPosition(label->getPosition().x, time->getPosition().y - time->_height());
    using namespace engine;
    label->runAction(act::together({act::moveBy(1, {0, float(label->_height())}), act::fadeOut(1)}));
}

// ---- the guide's hand

D_ListBox* BuildUpgradeAddTimeFrame::GetListBox() { return Get<D_ListBox>("CanvasMain.BoxListBox"); }

void BuildUpgradeAddTimeFrame::BuildUpGrandeBtnIsTouch(bool touchable) {
    if (!IsShow()) return;
    for (D_Canvas* row : GetListBox()->GetItems()) row->Enable("ItemCanvs.BtnUse", touchable);
}

void BuildUpgradeAddTimeFrame::HandToFree() { _placeHand(GetControl("CanvasMain.BtnFormation")); }

void BuildUpgradeAddTimeFrame::CreateHandTip() {
    m_isGuided = true;
    // The flag is used as an index: 1 skips the row for videos, 0 takes the first row.
    const int first = my<Player_Building>()->IsAdsBuildNumFlag();
    if (GetListBox()->Count() > first) _placeHand(GetListBox()->Data(first)->GetControl("ItemCanvs.BtnUse"));
}

void BuildUpgradeAddTimeFrame::_placeHand(D_Control* target) {
    constexpr int Hand = 20103;
    auto* main = Get<D_Canvas>("CanvasMain");
    if (!target || !main) return;
    // One hand serves all targets; later calls only move it.
    if (!m_hand) {
        INode* hand = NodeManager::GetInstance()->GetNode(Hand, 1);
        if (!hand) return;
        hand->PlayWithoutMap();
        hand->Play(0);
        hand->setAnchor({});
        main->addChild(m_hand = hand);
    }
    const engine::Point centre(target->_width() / 2, target->_height() / 2);
    // The target can sit deep inside a list, so its centre goes through world coordinates into
    // those of the panel that holds the hand.
    m_hand->setPosition(main->toNode(target->toWorld(centre)));
}

void BuildUpgradeAddTimeFrame::_clearHand(D_Control*) {
    if (m_hand) m_hand->removeFromParent();
    // Cleared along with the node, so that _placeHand makes a new hand instead of moving a removed
    // one.
    m_hand = nullptr;
}
