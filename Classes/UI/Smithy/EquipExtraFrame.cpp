/*
 * Runs the smithy screen where the player opens a silver or a gold chest with reels, a free draw
 * or a video. The server's answers fill m_lotteries, and until SetKnown is called no draw starts.
 * _refresh redraws the screen from m_lotteries, m_box and the bag, so handlers change the state
 * first and call it afterwards. A draw leaves through _draw or _watch and comes back in
 * Server_RespCreateEquipMent, which hands the prizes to _reveal.
 */
#include "Classes/UI/Smithy/EquipExtraFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_DrawSetting.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/Player_Ads.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerBase_Wealth.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Bag/ItemBatchBuyPopFrame.h"
#include "Classes/UI/Smithy/EquipRewardFrame.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "localdata/UserSettings.h"
#include "platform/Track.h"
#include "uitoolkit/Lacking.h"

constexpr int VideoPlacement = 6, Videos = 11, Ten = 10;
// Indexed by E_Box, so silver must stay before gold.
constexpr const char *Buttons[] = {"CanvasCommon.CanvasSilverButtons", "CanvasCommon.CanvasGoldButtons"},
                     *WatchButton = "CanvasCommon.CanvasGoldButtons.AdsBtn", *SkipMark = "CanvasCommon.Chick.ChickImg";

static const EachDay s_ask([] { RequestSyncDrawlotteryInfo(); });  // a free draw marks the smithy in the city

// ---- the chests

const T_DrawSettingInfo& EquipExtraFrame::_setting(E_Box box) {
    static const T_DrawSettingInfo none;
    const auto& kinds = StaticDB::GetDrawSettings().kinds;
    // Kinds are numbered from Silver on, boxes from 0; Server_RespDrawlotteryInfo and BuyReels
    // convert the same way. A box without an entry gets the empty setting, so callers need no null
    // test.
    const auto found = kinds.find(int(DRAWLOTTERY_INFO::Silver) + int(box));
    return found == kinds.end() ? none : found->second;
}

int EquipExtraFrame::_reels(E_Box box) { return CItemMgr::m_pThis->GetItemNumByID(u16(_setting(box).drawId)); }

// A gold draw is free once its wait is over; a silver one also needs a free draw left, so
// freeWaitSec 0 with freeNum 0 is free for gold and not for silver. Without m_isKnown, the zeroes
// left by ClearAll would pass for a free gold draw.
bool EquipExtraFrame::_isFree(E_Box box) const {
    const DRAWLOTTERY_INFO& lottery = m_lotteries[box];
    return m_isKnown && !lottery.freeWaitSec && (box == Box_Gold || lottery.freeNum);
}

bool EquipExtraFrame::GetIsFree() const { return _isFree(Box_Silver) || !m_lotteries[Box_Gold].freeWaitSec; }

int EquipExtraFrame::GetReelPrice(u16 reel) const {
    const T_DrawSettingInfo* box = StaticDB::GetDrawInfoById(reel);
    return box ? box->Value : 0;
}

// Room left on one stack: with a StackNum of 999 and 990 reels held, 9. An unknown reel gives 0.
int EquipExtraFrame::GetReelRoom() const {
    const T_ItemInfo* reel = StaticDB::GetItemDBInfo(u16(_setting(m_box).drawId));
    return reel ? reel->StackNum - _reels(m_box) : 0;
}

void EquipExtraFrame::Update(float seconds) {
    for (DRAWLOTTERY_INFO& lottery : m_lotteries)
        if (CountDown(lottery.freeWaitSec, seconds)) GetSelfScene()->UpDateSmithyTask();
    _refresh();
}

void EquipExtraFrame::ClearAll() {
    m_lotteries = {};
    m_isKnown = false;
}

void EquipExtraFrame::Server_RespDrawlotteryInfo(const DRAWLOTTERY_INFO& info) {
    // Another kind would index outside m_lotteries.
    if (info.kind != DRAWLOTTERY_INFO::Silver && info.kind != DRAWLOTTERY_INFO::Gold) return;
    m_lotteries[info.kind - DRAWLOTTERY_INFO::Silver] = info;
}

void EquipExtraFrame::SetKnown() {
    // Set first, because _isFree, and with it _refresh, reads it.
    m_isKnown = true;
    GetSelfScene()->UpDateSmithyTask();
    _refresh();
}

// ---- the screen

void EquipExtraFrame::_initUI() {
    Click("ExtraCanvas.CloseBtn", [this] { Close(true); });
    Click("CanvasGet.CloseBtn", [this] { Visible({{"CanvasGet", false}, {"CanvasCommon", true}}); });
    Click("#TipsImage", [this] { EquipRewardFrame::m_pThis->Show(m_box == Box_Gold); });
    for (const char* reels : {"#Top_0.BtnImg", "#Top_1.BtnImg"}) Click(reels, [this] { _buyReels(1); });
    Click("#Top_2.BtnImg", [] { my<Player_GiftTask>()->DoRequestGiftTaskInfo(1); });
    for (const char* buttons : Buttons) {
        // Silent here, because _draw plays the sound itself once it knows that the click counts.
        Click(
            std::string(buttons) + ".OneOpenBtn", [this] { _draw(1); }, Audio_None);
        Click(
            std::string(buttons) + ".TenOpenBtn", [this] { _draw(Ten); }, Audio_None);
    }
    Click(WatchButton, &EquipExtraFrame::_watch, Audio_None);
    // Tab tags start at 1, boxes at 0: tag 2 opens box 1.
    _bindTabClick("ExtraCanvas.CanvasTabs", [this](D_Control* tab) { _openTab(E_Box(tab->getTag() - 1)); });
    Click("CanvasCommon.Chick.ChickBtn", [this] {
        g_bIsSkipEquipAnimation = !g_bIsSkipEquipAnimation;
        SaveLocalFile();
        Visible(SkipMark, _skipsAnimation());
    });
    m_results.Bind(this, "#ListBoxGet", &EquipExtraFrame::_fillResult);
    m_results.GetListBox()->GetTableView()->setClipping(false);  // lanterns hang above the prizes' places
}

void EquipExtraFrame::_initData() {
    RefreshAdsState(true);  // the prize of the last video may have come while the screen was closed
    Listen({ItemChanged, ResourceChanged}, &EquipExtraFrame::_refresh);
    RequestSyncDrawlotteryInfo();
    VideoLoadingFrame::Offer(VideoPlacement);
    Visible("CanvasGet", false);
    _showStage(true);  // the player may have left meanwhile
    _showLine();
    Visible(SkipMark, _skipsAnimation());
    // Gold is opened unless it has to wait while silver is free. If gold waits 3600 seconds and
    // silver is free, silver opens; if neither is free, gold does.
    const bool goldWaits = m_lotteries[Box_Gold].freeWaitSec > 0;
    _triggerTabClick("ExtraCanvas.CanvasTabs", goldWaits && _isFree(Box_Silver) ? Box_Silver : Box_Gold);
}

void EquipExtraFrame::_openTab(E_Box box) {
    constexpr u16 Silver = 684, Gold = 685;
    const bool isGold = box == Box_Gold;
    m_box = box;
    _refresh();
    Get("ExtraCanvas.SilverBox")->ResetEffectTags(isGold ? std::vector<u16>{} : std::vector{Silver});
    Get("ExtraCanvas.GoldBox")->ResetEffectTags(isGold ? std::vector{Gold} : std::vector<u16>{});
    PlaceRow(Get<D_Canvas>("CanvasCommon.CanvasTop"), 25);
}

// All that is hidden while a chest opens.
void EquipExtraFrame::_showStage(bool visible) {
    for (const char* name :
         {"ExtraCanvas.CloseBtn", "ExtraCanvas.TipsLabel", "CanvasGet.CloseBtn", "CanvasCommon", "#TipsImage"})
        if (D_Control* control = GetControl(name)) control->setVisible(visible);
}

void EquipExtraFrame::Close(bool animated) {
    if (GetRoot()) Get("CanvasGet")->stopAllActions();  // the rest would be heard on the next visit
    _stopLights();
    // _draw and _watch refuse while an effect plays, so leaving in the middle of one must clear
    // the mark, or the next visit couldn't draw.
    SetEffectPlaying(false);
    BaseFrame::Close(animated);
}

void EquipExtraFrame::SetTopLabel() { _refresh(); }

void EquipExtraFrame::_refresh() {
    constexpr int Open = 160419, FreeLeft = 160418, Brings = 160426;
    if (!IsShow()) return;
    const DRAWLOTTERY_INFO& lottery = m_lotteries[m_box];
    const T_DrawSettingInfo& setting = _setting(m_box);
    const bool isGold = m_box == Box_Gold, isFree = _isFree(m_box);
    Visible({{"ExtraCanvas.SilverBox", !isGold},
             {"ExtraCanvas.GoldBox", isGold},
             {Buttons[Box_Silver], !isGold},
             {Buttons[Box_Gold], isGold},
             {"#Top_0", !isGold},
             {"#Top_0.BtnImg", _setting(Box_Silver).Value},
             {"#Top_1", isGold},
             {"#Top_2", isGold}});
    Text("#Top_0.Label", "%d", _reels(Box_Silver));
    Text("#Top_1.Label", "%d", _reels(Box_Gold));
    Text("#Top_2.Label", "%d", GetMainPlayer()->GetCredit());
    Text("#Top_3.Label", "%d", my<Player_Wealth>()->GetReputation());
    TextId("ExtraCanvas.SilverBox.BuyInfo", Brings, 1, 1);  // fame for one opening
    TextId("ExtraCanvas.GoldBox.BuyInfo", Brings, 3, 1);
    constexpr LackingColors Colors{{255, 38, 38}, {245, 249, 255}};
    auto* buttons = Get<D_Canvas>(Buttons[m_box]);
    buttons->Visible({{"OneOpenBtn.Canvas", !isFree}, {"OneOpenBtn.BtnLabel", isFree}});
    buttons->TextId("OneOpenBtn.Canvas.BtnLabel", Open);
    ShowPrice(*buttons, "OneOpenBtn.Canvas.ReelLabel", 1, _reels(m_box), Colors);
    buttons->TextId("TenOpenBtn.BtnLabel", Open);
    ShowPrice(*buttons, "TenOpenBtn.ReelLabelTen", Ten, _reels(m_box), Colors);
    // Silver shows its wait while free draws are left: with 300 seconds and freeNum 2 the time,
    // with freeNum 0 the count, such as 0/5. extractSecond serves as the total there, whatever its
    // name says. Gold has no count, so its label goes once the wait is over.
    const bool waits = lottery.freeWaitSec > 0 && (isGold || lottery.freeNum);
    if (waits)
        buttons->TextId("TimesLabel", Phrase::FreeIn, FormateDateTime(lottery.freeWaitSec, false));
    else if (!isGold)
        buttons->Text("TimesLabel", "%s %d/%d", GetTextInfo(FreeLeft), int(lottery.freeNum), setting.extractSecond);
    buttons->Visible("TimesLabel", !isGold || waits);
    buttons->Get<D_Label>("TimesLabel")->SetColor(waits ? engine::Color{250, 67, 25} : engine::Color{245, 249, 255});
    Visible(WatchButton, my<Player_Ads>()->IsAdsEquipAdsFlag());
}

// ---- drawing

static bool hasEquipmentRoom(int count) {
    return !Refuse(my<Player_Equipment>()->GetEquipmentRoom() < count, Phrase::NoEquipRoom);
}

// Makes its checks before it marks the button and asks the server: a running effect, unknown data,
// a repeated click, room in the bag, reels, room for equipment.
void EquipExtraFrame::_draw(int count) {
    constexpr int TooFewReels = 160422;
    constexpr float SameSecond = 0;  // seconds; without the animation, the next draw can follow at once
    D_Control* button = Get(std::string(Buttons[m_box]) + (count == 1 ? ".OneOpenBtn" : ".TenOpenBtn"));
    if (IsEffectPlaying() || !m_isKnown) return;
    PlayClickSound();
    if (_isButtonClicked(button, SameSecond) || !_hasRoom(count)) return;
    // Ten openings are paid in full even if a free draw is due.
    const bool isFree = count == 1 && _isFree(m_box);
    // Ten openings with 7 reels lack 3, and _buyReels is asked for those 3.
    const int lacking = isFree ? 0 : count - _reels(m_box);
    if (lacking > 0 && m_box == Box_Silver && !m_lotteries[m_box].buyLeft) ShowMsg(TooFewReels);
    if (lacking > 0 && _setting(m_box).Value) return _buyReels(lacking);  // without a price, the server decides
    if (!hasEquipmentRoom(count)) return;
    // Marked this late so that a refused click doesn't hold up the next one.
    _setButtonClicked(button);
    m_drawsOne = count == 1;
    const int free = m_box == Box_Gold ? EquipDraw_GoldFree : EquipDraw_SilverFree;
    // The paid type is the free one plus 1, so the enum has to keep each pair side by side.
    RequestCreateEquipMent(isFree ? free : free + 1, count == 1);
}

void EquipExtraFrame::_watch() {
    if (IsEffectPlaying() || !m_isKnown) return;
    PlayClickSound();
    if (!_hasRoom(1) || !hasEquipmentRoom(1)) return;
    m_drawsOne = true;
    // Off until the video window calls back, the server answers a draw or the screen is opened
    // again; each of these turns it on.
    RefreshAdsState(false);
    VideoLoadingFrame::m_pThis->showAdsLoadFrame(VideoPlacement,
                                                 [] { m_pThis->RefreshAdsState(true); });  // also if no video was there
}

void EquipExtraFrame::RefreshAdsState(bool canWatch) {
    if (IsShow()) Enable(WatchButton, canWatch);
}

// True if the bag has room for whatever the draws may bring.
bool EquipExtraFrame::_hasRoom(int count) {
    const CItemMgr* bag = CItemMgr::m_pThis;
    // Counts the prizes that need a new place, which are those the bag has none of; one already
    // held must fit on its stack instead.
    int places = 0;
    for (i32 item : _setting(m_box).ItemId) {
        if (!bag->GetItemNumByID(u16(item)))
            ++places;
        else if (bag->CheckItemIsFull(u16(item), 1, this))
            return false;
    }
    // One draw is counted as one place at most: with 4 prizes not yet in the bag, one draw needs 1
    // place and ten need 4.
    if (count == 1) places = std::min(places, 1);
    return places <= bag->GetEmptyItemGridNum() || !bag->CheckBagGridIsFull(places, this);
}

void EquipExtraFrame::_buyReels(int count) {
    const T_DrawSettingInfo& setting = _setting(m_box);
    const DRAWLOTTERY_INFO& lottery = m_lotteries[m_box];
    // A price of 0 means that this box's reels aren't sold.
    if (Refuse(!setting.Value, Phrase::NoneLeft)) return;
    if (CItemMgr::m_pThis->CheckItemIsFull(u16(setting.drawId), 1, this)) return;
    SetPopFrame(ItemBatchBuyPopFrame::m_pThis);
    ItemBatchBuyPopFrame::m_pThis->BuyItem(PropsShop_Reels, u16(setting.drawId), u16(count), false, lottery.buyLeft);
}

void EquipExtraFrame::BuyReels(int count) { RequestBuyDrawNum(count, int(DRAWLOTTERY_INFO::Silver) + int(m_box)); }

void EquipExtraFrame::Server_RespBuyDrawNum(MSG_RESP_BUY_DRAW_NUM* message) {
    constexpr int Bought = 115125;
    const int box = message->kind - DRAWLOTTERY_INFO::Silver;
    // A result other than 0 is a refusal, and a kind without a box would index outside
    // m_lotteries.
    if (message->result || box < 0 || box >= Boxes) return;
    m_lotteries[box].buyLeft = message->buyLeft;
    ShowMsg(Bought);
    _refresh();
}

void EquipExtraFrame::Server_RespCreateEquipMent(MSG_RESP_CREATE_EQUIPMENT* message) {
    // Comes before the test of result, so that a failed draw doesn't leave the video button off.
    RefreshAdsState(true);
    if (message->result) return;
    const int type = message->drawType;
    if (type == EquipDraw_Video) {
        my<Player_Ads>()->UpdateAdsNum(Videos, message->adLeft);
        NC::Notify(Track::VideoStep, VideoPlacement, std::string("reward"));
    }
    // Paid and video draws leave the waits as they are; a free one takes over the server's new
    // numbers.
    if (type == EquipDraw_SilverFree || type == EquipDraw_GoldFree) {
        DRAWLOTTERY_INFO& lottery = m_lotteries[type == EquipDraw_GoldFree ? Box_Gold : Box_Silver];
        lottery.freeNum = message->freeNum;
        lottery.freeWaitSec = message->freeWaitSec;
    }
    GetSelfScene()->UpDateSmithyTask();
    std::vector<TypeResInfoBig> rewards;
    for (const DrawnFromChest& reward : message->rewards()) rewards.push_back({reward.kind, reward.id, reward.amount});
    // If the player has left, the counts above are kept and the prizes aren't shown.
    if (IsShow()) _reveal(rewards);
}
