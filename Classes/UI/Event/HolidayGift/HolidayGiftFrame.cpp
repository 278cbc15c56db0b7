#include "Classes/UI/Event/HolidayGift/HolidayGiftFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/HolidayGift/Player_HolidayGift.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "Classes/UI/Common/RewardList.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char* List = "FormCanvas.ListBox";

static Player_HolidayGift& gifts() { return *Player_HolidayGift::m_pThis.get(); }

static const HomeNotice s_notice{HomeNotice::HolidayGift, [] {
                                     constexpr GameFeatureUIType Holidays{0};
                                     if (!Player_Power::m_pThis->CheckFeatureUIOpen(Holidays, false)) return false;
                                     if (!gifts().TakeNotice()) return false;
                                     HolidayGiftFrame::m_pThis->Show();
                                     return true;
                                 }};

void HolidayGiftFrame::Show() {
    if (gifts().GetCurHolidayGiftInfo()) Show(true);
}

void HolidayGiftFrame::_initUI() {
    Click("CloseImg", [this] {
        gifts().NextHolidayGiftInfo(m_holiday);
        Close(true);
    });
    Click("FormCanvas.GoBtn", [this] {
        if (!std::exchange(m_isClaiming, true)) RequestHolidayGiftGet(m_holiday);
    });
    HideLeftovers({"#CanvasModel"});
}

void HolidayGiftFrame::_setText() {
    WriteTexts(*this, {{"FormCanvas.TipLabel", 121010}, {"FormCanvas.GoBtn.Label", Phrase::Claim}});
}

void HolidayGiftFrame::_initData() {
    Listen(SecondPassed, &HolidayGiftFrame::_update);
    m_isClaiming = false;
    _goOn();
}

void HolidayGiftFrame::_goOn() {
    const Player_HolidayGift::Holiday* holiday = gifts().GetCurHolidayGiftInfo();
    if (!holiday) return Close(false);
    const MSG_RESP_HOLIDAYGIFT_INFO& info = holiday->info;
    std::vector<TypeResInfoBig> rewards;
    for (const LargeReward reward : info.rewards()) rewards.push_back(reward.Reward());
    m_holiday = info.holiday;
    Text("FormCanvas.TitleLabel", PlainText(info.title()));
    Text("FormCanvas.ContentLabel", PlainText(info.text()));
    Image("FormCanvas.ThemeImg", "ui/res/HolidayGift/%d.png", int(info.picture));
    GetControl(List) ? ShowRewardList(*this, List, rewards)
                     : Rewards("FormCanvas.Rewards", rewards, {.gap = 10, .centred = true});
    _update(0);
}

void HolidayGiftFrame::_update(float) {
    constexpr int TimeLeft = 1906;
    if (!IsShow()) return;
    const Player_HolidayGift::Holiday* holiday = gifts().GetCurHolidayGiftInfo();
    if (holiday && holiday->info.holiday != m_holiday) return _goOn();
    const u32 left = u32(gifts().GetCurHolidayGiftTime());
    Text("FormCanvas.TimeLabel", "%s %s", GetTextInfo(TimeLeft), FormatTimeLeft(left));
}

void HolidayGiftFrame::RespHolidayGiftGet(const MSG_RESP_HOLIDAYGIFT_GET* message) {
    enum { Taken, Over, NoRoom };
    m_isClaiming = false;
    ToastFor(message->result, {{Over, Phrase::HasEnded}, {NoRoom, Phrase::MailboxFull}});
    if (message->result > Over) return;
    const Player_HolidayGift::Holiday* holiday = gifts().GetCurHolidayGiftInfo();
    if (IsShow() && !message->result && holiday && holiday->info.holiday == message->holiday)
        for (const LargeReward reward : holiday->info.rewards())
            FlyToMail(Get("FormCanvas"), Get(GetControl(List) ? List : "FormCanvas.Rewards"), reward.Reward());
    gifts().Remove(message->holiday);
    if (IsShow()) _goOn();
}
