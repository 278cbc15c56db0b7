#include "Classes/UI/Smithy/EquipExtraFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_DrawSetting.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Game/Player_Ads.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase_Wealth.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Bag/ItemBatchBuyPopFrame.h"
#include "Classes/UI/Common/Cells/D_ResourceBarCanvas.h"
#include "Classes/UI/Smithy/EquipRewardFrame.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "localdata/UserSettings.h"
#include "platform/Track.h"

constexpr int VideoPlacement = 6, Videos = 11, Ten = 10;
constexpr const char* DrawButton = "CanvasCommon.Buttons.BtnOpen%d";

static const EachDay s_ask([] { RequestSyncDrawlotteryInfo(); });  // a free draw marks the smithy in the city

// ---- the chests

const T_DrawSettingInfo& EquipExtraFrame::_setting(E_Box box) {
    static const T_DrawSettingInfo none;
    const auto& kinds = StaticDB::GetDrawSettings().kinds;
    const auto found = kinds.find(int(DRAWLOTTERY_INFO::Silver) + int(box));
    return found == kinds.end() ? none : found->second;
}

int EquipExtraFrame::_reels(E_Box box) { return CItemMgr::m_pThis->GetItemNumByID(u16(_setting(box).drawId)); }

bool EquipExtraFrame::_isFree(E_Box box) const {
    const DRAWLOTTERY_INFO& lottery = m_lotteries[box];
    return lottery.kind && !lottery.freeWaitSec && (box == Box_Gold || lottery.freeNum);
}

bool EquipExtraFrame::GetIsFree() const { return _isFree(Box_Silver) || _isFree(Box_Gold); }

int EquipExtraFrame::GetReelPrice(u16 reel) const {
    const T_DrawSettingInfo* box = StaticDB::GetDrawInfoById(reel);
    return box ? box->Value : 0;
}

int EquipExtraFrame::GetReelRoom() const {
    const T_ItemInfo* reel = StaticDB::GetItemDBInfo(u16(_setting(m_box).drawId));
    return reel ? reel->StackNum - _reels(m_box) : 0;
}

void EquipExtraFrame::Update(float seconds) {
    for (DRAWLOTTERY_INFO& lottery : m_lotteries)
        if (CountDown(lottery.freeWaitSec, seconds)) GetSelfScene()->UpDateSmithyTask();
    _refresh();
}

void EquipExtraFrame::Server_RespDrawlotteryInfo(const DRAWLOTTERY_INFO& info) {
    if (info.kind != DRAWLOTTERY_INFO::Silver && info.kind != DRAWLOTTERY_INFO::Gold) return;
    m_lotteries[info.kind - DRAWLOTTERY_INFO::Silver] = info;
    GetSelfScene()->UpDateSmithyTask();
    _refresh();
}

// ---- the screen

void EquipExtraFrame::_initUI() {
    Click("CloseBtn", [this] { Close(true); });
    Click("CanvasGet.CloseBtn", [this] { Visible({{"CanvasGet", false}, {"CanvasCommon", true}}); });
    Click("#TipsImage", [this] { EquipRewardFrame::m_pThis->Show(m_box == Box_Gold); });
    Click("#Reels", [this] { _buyReels(1); });
    Click("CanvasCommon.Buttons.BtnOpen1", [this] { _draw(1); });
    Click("CanvasCommon.Buttons.BtnOpen2", [this] { _draw(Ten); });
    Click("CanvasCommon.AdsBtn", &EquipExtraFrame::_watch);
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) {
        m_box = E_Box(tab->getTag());
        _refresh();
    });
    _bindCheckBoxClick(
        "CanvasCommon.Skip.CheckBox",
        [](D_Control*, bool skips) {
            g_bIsSkipEquipAnimation = !skips;
            SaveLocalFile();
        },
        _skipsAnimation());
}

void EquipExtraFrame::_initData() {
    RefreshAdsState(true);  // the prize of the last video may have come while the screen was closed
    Listen({ItemChanged, ResourceChanged}, &EquipExtraFrame::_refresh);
    Get<D_ResourceBarCanvas>("#Fame")->SetData(Update_Reputation, false, this);
    Get<D_ResourceBarCanvas>("#Credit")->SetData(Update_Credit, true, this,
                                                 [](D_Control*) { my<Player_GiftTask>()->DoRequestGiftTaskInfo(1); });
    RequestSyncDrawlotteryInfo();
    VideoLoadingFrame::Offer(VideoPlacement);
    Visible({{"CanvasGet", false}, {"CanvasCommon", true}, {"CloseBtn", true}});  // the player may have left meanwhile
    _setCheckBoxSelected("CanvasCommon.Skip.CheckBox", _skipsAnimation());
    _triggerTabClick("#CanvasTabs", _isFree(Box_Silver) && !_isFree(Box_Gold) ? Box_Silver : Box_Gold);
}

void EquipExtraFrame::Close(bool animated) {
    if (GetRoot()) Get("CanvasGet")->stopAllActions();  // the rest would be heard on the next visit
    SetEffectPlaying(false);
    BaseFrame::Close(animated);
}

void EquipExtraFrame::SetTopLabel() { _refresh(); }

void EquipExtraFrame::_refresh() {
    constexpr int Once = 160419, FreeLeft = 160418, Brings = 160426;
    if (!IsShow()) return;
    const DRAWLOTTERY_INFO& lottery = m_lotteries[m_box];
    const T_DrawSettingInfo& setting = _setting(m_box);
    const bool isGold = m_box == Box_Gold, isFree = _isFree(m_box);
    const std::string reel = CItemMgr::GetItemDBInfo(u16(setting.drawId))->icon.data();
    Visible({{"CanvasCommon.SilverBox", !isGold}, {"CanvasCommon.GoldBox", isGold}});
    Image("#Reels.Image", reel);
    Text("#Reels.Label", "%d", _reels(m_box));
    Visible("#Reels.BtnImg", setting.Value);
    Visible("#Credit", isGold);
    for (const char* bar : {"#Fame", "#Credit"}) Get<D_ResourceBarCanvas>(bar)->Refresh();
    TextId("CanvasCommon.BuyInfo", Brings, isGold ? 3 : 1, 1);  // fame for one opening
    for (int button : {1, 2}) {
        const int count = button == 1 ? 1 : Ten;
        auto* canvas = Get<D_Canvas>(FormatText(DrawButton, {button}));
        const bool costsNothing = isFree && button == 1;
        canvas->TextId("Label", Once, count);
        canvas->Image("CanvasRes.ImageIcon", reel);
        canvas->Visible({{"CanvasRes", !costsNothing}, {"LabelFree", costsNothing}});
        canvas->Price("CanvasRes.LabelCount", count, _reels(m_box));
    }
    const bool waits = lottery.freeWaitSec > 0 && (isGold || lottery.freeNum);
    if (waits)
        TextId("CanvasCommon.TimesLabel", Phrase::FreeIn, FormateDateTime(lottery.freeWaitSec, false));
    else if (isGold)
        Text("CanvasCommon.TimesLabel", "");
    else
        Text("CanvasCommon.TimesLabel", "%s %d/%d", GetTextInfo(FreeLeft), int(lottery.freeNum), setting.extractSecond);
    Visible("CanvasCommon.AdsBtn", isGold && my<Player_Ads>()->IsAdsEquipAdsFlag());
}

// ---- drawing

void EquipExtraFrame::_draw(int count) {
    constexpr float SameSecond = 0;  // seconds; without the animation, the next draw can follow at once
    D_Control* button = GetControl(FormatText(DrawButton, {count == 1 ? 1 : 2}));
    if (IsEffectPlaying() || !m_lotteries[m_box].kind || _isButtonClicked(button, SameSecond) || !_hasRoom(count))
        return;
    const bool isFree = count == 1 && _isFree(m_box);
    if (!isFree && _reels(m_box) < count) return _buyReels(count - _reels(m_box));
    _setButtonClicked(button);
    const int free = m_box == Box_Gold ? EquipDraw_GoldFree : EquipDraw_SilverFree;
    RequestCreateEquipMent(isFree ? free : free + 1, count == 1);
}

void EquipExtraFrame::_watch() {
    if (IsEffectPlaying() || !_hasRoom(1)) return;
    RefreshAdsState(false);
    VideoLoadingFrame::m_pThis->showAdsLoadFrame(VideoPlacement,
                                                 [] { m_pThis->RefreshAdsState(true); });  // also if no video was there
}

void EquipExtraFrame::RefreshAdsState(bool canWatch) {
    if (IsShow()) Enable("CanvasCommon.AdsBtn", canWatch);
}

// True if there is room for whatever the draws may bring.
bool EquipExtraFrame::_hasRoom(int count) {
    const CItemMgr* bag = CItemMgr::m_pThis;
    int places = 0;
    for (i32 item : _setting(m_box).ItemId) {
        if (!bag->GetItemNumByID(u16(item)))
            ++places;
        else if (bag->CheckItemIsFull(u16(item), 1, this))
            return false;
    }
    places = std::min(places, count);
    if (places > bag->GetEmptyItemGridNum() && bag->CheckBagGridIsFull(places, this)) return false;
    return !Refuse(my<Player_Equipment>()->GetEquipmentRoom() < count, Phrase::NoEquipRoom);
}

void EquipExtraFrame::_buyReels(int count) {
    const T_DrawSettingInfo& setting = _setting(m_box);
    const DRAWLOTTERY_INFO& lottery = m_lotteries[m_box];
    if (Refuse(!setting.Value || !lottery.buyLeft, Phrase::NoneLeft)) return;
    if (CItemMgr::m_pThis->CheckItemIsFull(u16(setting.drawId), 1, this)) return;
    SetPopFrame(ItemBatchBuyPopFrame::m_pThis);
    ItemBatchBuyPopFrame::m_pThis->BuyItem(PropsShop_Reels, u16(setting.drawId), u16(count), false, lottery.buyLeft);
}

void EquipExtraFrame::BuyReels(int count) { RequestBuyDrawNum(count, int(DRAWLOTTERY_INFO::Silver) + int(m_box)); }

void EquipExtraFrame::Server_RespBuyDrawNum(MSG_RESP_BUY_DRAW_NUM* message) {
    constexpr int Bought = 115125;
    const int box = message->kind - DRAWLOTTERY_INFO::Silver;
    if (message->result || box < 0 || box >= Boxes) return;
    m_lotteries[box].buyLeft = message->buyLeft;
    ShowMsg(Bought);
    _refresh();
}

void EquipExtraFrame::Server_RespCreateEquipMent(MSG_RESP_CREATE_EQUIPMENT* message) {
    RefreshAdsState(true);
    if (message->result) return;
    const int type = message->drawType;
    if (type == EquipDraw_Video) {
        my<Player_Ads>()->UpdateAdsNum(Videos, message->adLeft);
        NC::Notify(Track::VideoStep, VideoPlacement, std::string("reward"));
    }
    if (type == EquipDraw_SilverFree || type == EquipDraw_GoldFree) {
        DRAWLOTTERY_INFO& lottery = m_lotteries[type == EquipDraw_GoldFree ? Box_Gold : Box_Silver];
        lottery.freeNum = message->freeNum;
        lottery.freeWaitSec = message->freeWaitSec;
    }
    GetSelfScene()->UpDateSmithyTask();
    std::vector<TypeResInfoBig> rewards;
    for (const DrawnFromChest& reward : message->rewards()) rewards.push_back({reward.kind, reward.id, reward.amount});
    if (IsShow()) _reveal(rewards);
}
