/*
 * Runs the page of gifts for watched videos. The server's list arrives through SetAllAdsListInfo;
 * a click then passes from _click through the video to RefreshAdsState, which requests the reward,
 * and RefreshAdsItemState stores the answer. m_isClaiming is set during this whole round and locks
 * all cells, so each way out has to clear it. m_clicked carries the cell's index across the video,
 * as RefreshAdsState isn't told which gift it was for.
 */
#include "Classes/UI/Payment/GiftVideoPage.h"

#include <cmath>

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"
#include "Classes/UI/Payment/GiftBagFrame.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "platform/Track.h"
#include "uitoolkit/D_Canvas.h"

static const GiftPage::For s_page(GiftTab_Videos, GiftVideoPage::m_pThis);
static const AtResume s_resume([] {  // the answer to a watched video may have been lost
    if (GiftVideoPage::m_pThis->IsOffered()) RequestGiftAdsListInfo();
});

constexpr int Scene = 4;  // the videos' placement

// The list's own count is capped by the size of its array, so loops and checks that use it stay
// within the rewards.
static int countOf(const MSG_RESP_VDTASKINFO& list) { return std::min<int>(list.count, int(list.rewards.size())); }

bool GiftVideoPage::IsOffered() const { return m_list.count && IsAdsGameIDFlag(); }

bool GiftVideoPage::HasNews() const {
    for (int i = 0; i < countOf(m_list); ++i)
        if (!m_list.rewards[size_t(i)].isClaimed) return true;
    return false;
}

void GiftVideoPage::Fill() {
    VideoLoadingFrame::Offer(Scene);
    Text("AdsTopTitle", GetTitle());
    _refreshAdsItems();
}

void GiftVideoPage::_refreshAdsItems() {
    for (int i = 0; i < Cells; ++i) _refreshAdsItem(i);
}

void GiftVideoPage::_refreshAdsItem(int index) {
    constexpr int Claim = 31500;
    auto& cell = *Get<D_Canvas>(FormatText("AdsItem%d", {index + 1}));
    // The index is checked first, as the reward may be read only within the list. A gift whose
    // item isn't in the database hides its cell, which also protects the icon's lookup below.
    const bool isUsed = index < countOf(m_list) && StaticDB::GetItemDBInfo(m_list.rewards[size_t(index)].item);
    cell.setVisible(isUsed);
    if (!isUsed) return;
    const VD_Reward_Info gift = m_list.rewards[size_t(index)];
    // A pending claim greys all cells, not just the clicked one.
    const bool canHave = !gift.isClaimed && !m_isClaiming;
    cell.Image("AdsItemRes.AdsItemIcon", StaticDB::GetItemDBInfo(gift.item)->icon.data());
    cell.Text("AdsItemRes.AdsItemNum", "%d", int(gift.Reward().amount));
    // The first cell gets no "AdsBtnImg2" whatever its level; its gift comes without a video.
    cell.Visible({{"AdsBtnCanvas.AdsBtnImg2", gift.level && index > 0}, {"AdsItemRes.AdsItemEf", gift.level > 1}});
    cell.Grey("AdsItemRes", !canHave);
    cell.Get("AdsItemRes.AdsItemEf")->setOpacity(150);
    for (const char* ground : {"AdsItemBkg", "AdsItemImg"})
        if (D_Control* picture = cell.GetControl(ground)) picture->SetGray(!canHave);
    cell.TextId("AdsBtnCanvas.AdsBtnLab", gift.isClaimed ? Phrase::AlreadyTaken : Claim);
    cell.Enable("AdsBtnCanvas", canHave);
    cell.Click("AdsBtnCanvas", [this, index] { _click(index); });
    cell.Get("AdsItemRes")->SetTouchEnable(canHave);
    cell.Click("AdsItemRes", [reward = gift.Reward()] { ShowRewardPopInfo(reward, GiftBagFrame::m_pThis, 1); });
}

void GiftVideoPage::_click(int index) {
    constexpr int TooLateToWatch = 120, DayEnds = 139;
    // The bag is checked before the video, so that nobody watches one for an item that doesn't
    // fit.
    if (m_isClaiming ||
        CItemMgr::m_pThis->CheckItemIsFull(m_list.rewards[size_t(index)].item, 1, GiftBagFrame::m_pThis))
        return;
    const int left = ServerDayLeft();
    // With 120 seconds or less until the server's day ends, no claim starts; at 121 it still does.
    if (Refuse(left <= TooLateToWatch, DayEnds)) return;
    m_clicked = index;
    m_isClaiming = true;
    // Shows the lock at once, before any answer arrives.
    _refreshAdsItems();
    // The first gift is requested directly, the others only after their video.
    if (index == 0) return RequestGiftAdsItem(0);
    // The callback reports an unwatched video, which frees the cells for another try.
    VideoLoadingFrame::m_pThis->showAdsLoadFrame(Scene, [this] { RefreshAdsState(false); });
}

void GiftVideoPage::SetAllAdsListInfo(const MSG_RESP_VDTASKINFO* list) {
    // Null empties the list, after which IsOffered and HasNews are false.
    m_list = list ? *list : MSG_RESP_VDTASKINFO{};
    m_isClaiming = false;
    GiftBagFrame::m_pThis->Refresh();
}

void GiftVideoPage::RefreshAdsItemState(const MSG_RESP_VDTASKREWARD_GAIN& answer) {
    // Cleared before the index is checked, so that an answer out of range can't leave the cells
    // locked.
    m_isClaiming = false;
    if (answer.index >= Cells) return;
    m_list.rewards[answer.index] = answer.reward;
    if (!GiftBagFrame::m_pThis->IsShow()) return;
    NC::Notify(Track::VideoStep, Scene, std::string("reward"));
    _refreshAdsItems();
    GiftBagFrame::m_pThis->RefreshNews();
}

void GiftVideoPage::RefreshAdsState(bool watched) {
    // The lock stays on here until the reward's answer or a new list clears it.
    if (watched) return RequestGiftAdsItem(m_clicked);
    m_isClaiming = false;
    if (IsShown()) _refreshAdsItems();
}
