/*
 * Runs the screen where relics are drawn for credit or scrolls. m_page decides currency, price and
 * gifts, while m_result holds the prizes on show; whether it is empty decides what the two draw
 * buttons say and do. _draw checks room and price, sets m_isAsked and m_isDue and sends the
 * request. The server's answer resets both, fills m_result and starts the reveal, until _endResult
 * returns to the offers. RefreshButtonInfo brings the controls in line with this state, so it has
 * to run after m_page or m_result changes.
 */
#include "Classes/UI/Relics/HolyLotteryFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_DrawSetting.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/Player_Ads.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/HolyHandler.h"
#include "Classes/UI/Common/Cells/D_CommonRewardItemCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ResourceBarCanvas.h"
#include "Classes/UI/Relics/DrawOffer.h"
#include "Classes/UI/Relics/HolyCardFrame.h"
#include "Classes/UI/Relics/PageTabs.h"
#include "Classes/UI/Relics/RevealRelics.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "engine/Action.h"
#include "localdata/UserSettings.h"
#include "platform/Track.h"

constexpr int VideoPlacement = 7, Videos = 12, Ten = 10;

static Player_Holy* relics() { return Player_Holy::m_pThis; }

void HolyLotteryFrame::_initUI() {
    Click("#CloseImg", [this] {
        if (!_isBusy()) Close(false);
    });
    Click("#TipsImage", [this] { HolyRewardInfoFrame::m_pThis->Show(m_page); });
    Click("#Card", [this] {
        if (!_isBusy()) HolyCardFrame::m_pThis->Show(true);
    });
    // While prizes are shown, this button puts them away and the next one repeats the draw: one
    // prize offers one more, several offer ten. RefreshButtonInfo passes the same numbers to
    // _offer, so both places must change together.
    Click("#OneCanvas", [this] { m_result.empty() ? _draw(1) : _endResult(); });
    Click("#TenCanvas", [this] { _draw(m_result.size() == 1 ? 1 : Ten); });
    Click("#AdsCanvas", &HolyLotteryFrame::_watch);
    Click("#RewardCanvas", &HolyLotteryFrame::_claim);
    BindPageTabs(*this, [this](int page) {
        if (page != m_page) _openPage(E_HolyLotteryFrameType(page));
    });
    _bindCheckBoxClick(
        "#CheckboxCanvas",
        [](D_Control*, bool skips) {
            g_ScreenMarks.holyLottery = skips;
            SaveLocalFile();
        },
        g_ScreenMarks.holyLottery);
    for (const char* resting : {"#TipsImage", "#OneCanvas", "#TenCanvas", "#AdsCanvas", "#RewardCanvas", "#PageCanvs1",
                                "#PageCanvs2", "#CheckboxCanvas"})
        if (D_Control* control = GetControl(resting)) control->SetEventCheck({this, &HolyLotteryFrame::_mayTick});
}

void HolyLotteryFrame::_initData() {
    // An answer to a draw from an earlier visit is no longer due, so its prizes aren't revealed in
    // this one.
    m_isAsked = m_isDue = false;
    RefreshAdsState(true);  // the prize of the last video may have come while the screen was closed
    Listen({ItemChanged, ResourceChanged}, &HolyLotteryFrame::RefreshButtonInfo);
    _setCheckBoxSelected("#CheckboxCanvas", g_ScreenMarks.holyLottery);
    _openPage(HolyLottery_Credit);
    // m_result may still hold prizes from the last visit. This drops them and refreshes the
    // buttons a second time, now for the offers.
    _endResult();
    _hideCosts(false);  // they may have been hidden when the screen was closed
    RequestHolyDrawInfo();
    VideoLoadingFrame::Offer(VideoPlacement);
}

void HolyLotteryFrame::Close(bool animated) {
    SetEffectPlaying(false);
    // m_isDue stays set, so an answer that arrives while the screen is closed still updates the
    // smithy task, though nothing is revealed.
    m_isAsked = false;
    BaseFrame::Close(animated);
}

void HolyLotteryFrame::_openPage(E_HolyLotteryFrameType page) {
    constexpr E_UpdatePlayerType Scrolls{25};
    m_page = page;
    constexpr TabNames Names{{255, 251, 226}, {149, 155, 179}};
    MarkPageTab(*this, page, {"BK", "ui/res/Holy/btn_flags01.png", "ui/res/Holy/btn_flags02.png", Names});
    const bool isCredit = page == HolyLottery_Credit;
    Get<D_ResourceBarCanvas>("#ResourceBar")->SetData(isCredit ? Update_Credit : Scrolls, true, this, [=](D_Control*) {
        isCredit ? my<Player_GiftTask>()->DoRequestGiftTaskInfo(1) : HolyCardFrame::m_pThis->Show(true);
    });
    RefreshButtonInfo();
}

// ---- prices

bool HolyLotteryFrame::_isFree(int draws) const {
    // Only a single draw for credit can be free, and only once the waiting time is down to 0.
    return m_page == HolyLottery_Credit && draws == 1 && !relics()->GetFreeResidueTime();
}

int HolyLotteryFrame::_price(int draws) const {
    if (m_page == HolyLottery_Scrolls) return draws;  // one scroll each
    const auto& kinds = StaticDB::GetDrawSettings().kinds;
    const auto setting = kinds.find(m_page);
    // At 30 for each draw, ten cost 300. A page without a setting costs 0, which any holding
    // covers.
    return draws * (setting == kinds.end() ? 0 : setting->second.itemThird);
}

int HolyLotteryFrame::_held() const {
    return m_page == HolyLottery_Credit ? GetMainPlayer()->GetCredit()
                                        : CItemMgr::m_pThis->GetItemNumByID(ItemId_RelicScroll);
}

// `draws` of 0 stands for the button that only confirms the result: it reads Ok, and its price
// comes out as 0 on both pages.
void HolyLotteryFrame::_offer(int place, int draws) {
    constexpr int Once = 175131, TenTimes = 175133;
    const bool isFree = _isFree(draws);
    ShowDrawOffer(*this, place,
                  {.text = !draws       ? Phrase::Ok
                           : isFree     ? Phrase::Free
                           : draws == 1 ? Once
                                        : TenTimes,
                   .icon = m_page == HolyLottery_Credit ? "ui/res/giftbag/type_10.png" : "ui/res/giftbag/type_19.png",
                   .price = isFree ? 0 : _price(draws),
                   .held = _held(),
                   .standsOut = draws == Ten && m_result.empty()});
}

void HolyLotteryFrame::RefreshButtonInfo() {
    constexpr int AboutFree = 175135, AboutGifts = 175136;
    if (!IsShow()) return;
    const bool isCredit = m_page == HolyLottery_Credit, hasResult = !m_result.empty();
    _offer(1, hasResult ? 0 : 1);
    _offer(2, m_result.size() == 1 ? 1 : Ten);
    Visible("#AdsCanvas", isCredit && !hasResult && my<Player_Ads>()->IsAdsHolyBonusFlag());
    const Player_Holy::Ladder& ladder = relics()->GetHeroHolyLoopDrawInfo();
    // Steps count from 1 and the lookup from 0. A gift that is ready goes before the one still
    // worked for: ready 0 and step 3 read index 2. If both are 0, std::max leads to index 0.
    const T_HolyExtractReward* gift =
        StaticDB::GetHolyExtractRewardByIdx(size_t(std::max(ladder.ready ? ladder.ready : ladder.step, 1) - 1));
    isCredit ? TextId("#TipsText", AboutFree) : TextId("#TipsText", AboutGifts, gift ? int(gift->draws) : 0);
    Get<D_ResourceBarCanvas>("#ResourceBar")->Refresh();
    _refreshGift();
    // Sets the waiting time at once instead of at the next tick.
    Update(0);
}

void HolyLotteryFrame::Update(float) {
    if (!IsShow()) return;
    const int wait = relics()->GetFreeResidueTime();
    // Read before Visible changes it: when the wait falls to 0, the buttons are refreshed to offer
    // the free draw. That refresh calls Update again, which finds the text hidden and so goes no
    // deeper.
    const bool wasWaiting = Get("#TimeText")->isVisible();
    // After a draw of ten neither button draws once, so there is nothing the waiting time could
    // belong to.
    const bool offersOne = m_page == HolyLottery_Credit && m_result.size() <= 1;
    Visible({{"#Card.Red", relics()->IsHolyCardRebate()}, {"#TimeText", offersOne && wait}});
    Text("#TimeText", FormateTime(u32(wait), Time_Seconds, false));
    // Beside the buttons, the time stands at the one that draws once.
    const D_Control* once = Get(m_result.size() == 1 ? "#TenCanvas" : "#OneCanvas");
    // Positions are comparable only within the same canvas; in other layouts the time stays where
    // it is.
    if (Get("#TimeText")->GetCanvas() == once->GetCanvas()) Get("#TimeText")->setPositionX(once->getPositionX());
    if (wasWaiting && !wait) RefreshButtonInfo();
}

// ---- drawing

// True if there is room for whatever the draw may bring.
bool HolyLotteryFrame::_hasRoom() {
    const auto& kinds = StaticDB::GetDrawSettings().kinds;
    const auto setting = kinds.find(m_page);
    return setting == kinds.end() || std::ranges::none_of(setting->second.ItemId, [this](i32 item) {
               return CItemMgr::m_pThis->CheckItemIsFull(u16(item), 1, this);
           });
}

void HolyLotteryFrame::_draw(int draws) {
    if (_isBusy()) return;
    // Whether the prizes of other draws fit the server decides.
    if (m_page == HolyLottery_Scrolls && draws == Ten && m_result.empty() && !_hasRoom()) return;
    // A free draw skips the price, so it works even with no credit at all.
    if (!_isFree(draws) && _held() < _price(draws))
        return ShowMsg(m_page == HolyLottery_Credit ? Phrase::TooLittleCredit : Phrase::SomethingIsMissing);
    // Set before the request goes out. m_isDue tells the answer's handler that prizes are expected
    // here; without it they would be ignored.
    m_isAsked = m_isDue = true;
    RequestHolyDrawLottery(u8(m_page), u8(draws), 0, 0);
}

// Draws only if it costs nothing; on the scroll page, or before the wait is over, the call has no
// effect.
void HolyLotteryFrame::GuideLotteryFree() {
    if (IsShow() && _isFree(1)) _draw(1);
}

void HolyLotteryFrame::_watch() {
    if (_isBusy()) return;
    // The button stays disabled until the callback or an answer from the server enables it, so a
    // second click can't ask for another video meanwhile.
    RefreshAdsState(false);
    VideoLoadingFrame::m_pThis->showAdsLoadFrame(VideoPlacement, [] { m_pThis->RefreshAdsState(true); });
}

void HolyLotteryFrame::RefreshAdsState(bool canWatch) {
    if (IsShow()) Enable("#AdsCanvas", canWatch);
}

// ---- the gifts for draws with scrolls

void HolyLotteryFrame::_refreshGift() {
    constexpr int Shine = 318;
    const Player_Holy::Ladder& ladder = relics()->GetHeroHolyLoopDrawInfo();
    const int step = ladder.ready ? ladder.ready : ladder.step;
    const T_HolyExtractReward* gift = step ? StaticDB::GetHolyExtractRewardByIdx(size_t(step - 1)) : nullptr;
    const bool isShown = gift && m_page == HolyLottery_Scrolls;
    Visible({{"#RewardCanvas", isShown}, {"#RewardNum", isShown}});
    // This method runs on each refresh, so the old effect is stopped first and started again below
    // only for a gift that is ready.
    _stopUIEffect("#RewardCanvas");
    if (!isShown) return;
    const TypeResInfoBig reward{gift->kind, gift->id, gift->count};
    if (auto* place = dynamic_cast<D_CommonRewardItemCanvas*>(GetControl("#RewardCanvas"))) {
        place->SetItem(reward);
        place->HideLeftovers({"CanvasItem.CanvasHoly.C1"});
    } else {
        auto* cell = Get<D_ItemNewCanvas>("#RewardCanvas.Item");
        cell->SetTypeResInfoBig(reward);
        if (gift->kind == GoodsKind::Relic) cell->SetBottomLabel(std::to_string(gift->count).c_str());
        // Clicks go to one of two places: to the cell until the gift is ready, then to
        // "#RewardCanvas" around it, whose click runs _claim.
        cell->SetClickEnabled(!ladder.ready);
    }
    // A ready gift shows the full number, such as 50/50, whatever ladder.draws holds.
    Text("#RewardNum", "%d/%d", ladder.ready ? int(gift->draws) : ladder.draws, int(gift->draws));
    Get("#RewardCanvas")->SetTouchEnable(ladder.ready);
    if (ladder.ready) _playUIEffect(Shine, "#RewardCanvas");
}

void HolyLotteryFrame::_claim() {
    const int ready = relics()->GetHeroHolyLoopDrawInfo().ready;
    // std::max keeps the index from falling below 0 when nothing is ready; the check of `ready`
    // then leaves.
    const T_HolyExtractReward* gift = StaticDB::GetHolyExtractRewardByIdx(size_t(std::max(ready, 1) - 1));
    if (_isBusy() || !ready || !gift) return;
    if (Refuse(gift->kind == GoodsKind::Item && CItemMgr::m_pThis->CheckItemIsFull(gift->id, gift->count, this),
               Phrase::NoRoomForThis))
        return;
    // Unlike _draw, this sets neither m_isAsked nor m_isDue, so a claim alone doesn't make the
    // screen expect prizes to reveal.
    RequestHolyDrawLottery(u8(m_page), 0, 1, 0);
}

// ---- results

void HolyLotteryFrame::Server_RespRefreshHolyLotteryInfo2(MSG_RESP_DRAW_LOTTERY* message) {
    m_isAsked = false;
    if (!message->isSilent) m_isDue = false;  // a gift is told silently, perhaps while a draw is on its way
    RefreshAdsState(true);
}

void HolyLotteryFrame::Server_RespRefreshHolyLotteryInfo(MSG_RESP_DRAW_LOTTERY* message) {
    std::vector<TypeResInfoBig> rewards;
    // Entries with id 0 are left out, as the number of prizes matters later: exactly one makes the
    // buttons offer another single draw.
    for (const TypeResInfoBig& reward : message->rewards())
        if (reward.id) rewards.push_back(reward);
    m_isAsked = false;
    // Prizes that this screen didn't ask for are ignored. Those of a video pass, because _watch
    // doesn't set m_isDue.
    if (!std::exchange(m_isDue, false) && !message->withAds) return;
    if (message->withAds) {
        my<Player_Ads>()->UpdateAdsNum(Videos, message->adLeft);
        NC::Notify(Track::VideoStep, VideoPlacement, std::string("reward"));
    }
    // The task and the video count are updated before the check of IsShow, because they matter
    // even if the screen was closed meanwhile.
    GetSelfScene()->UpDateSmithyTask();
    if (!IsShow()) return;
    RefreshAdsState(true);
    m_result = std::move(rewards);
    if (m_result.empty()) return;
    // Has to follow the assignment of m_result, from which the buttons take their texts and
    // numbers.
    RefreshButtonInfo();
    _hideCosts(!g_ScreenMarks.holyLottery);
    RevealRelics(*this, m_result, g_ScreenMarks.holyLottery);
}

// The prizes have the screen to themselves at first.
void HolyLotteryFrame::_hideCosts(bool hide) {
    D_Control* costs = Get("#CostCanvas");
    // A delayed show left from an earlier draw would bring the costs back too soon: if the next
    // prizes came after 1 second, half a second later.
    costs->stopAllActions();
    costs->setVisible(!hide);
    if (hide) costs->runAction(engine::act::sequence({engine::act::delay(1.5f), engine::act::show()}));
}

void HolyLotteryFrame::_endResult() {
    if (_isBusy()) return;
    // Emptied before RefreshButtonInfo, which would otherwise still offer to confirm the result.
    m_result.clear();
    HideRelics(*this);
    RefreshButtonInfo();
}
