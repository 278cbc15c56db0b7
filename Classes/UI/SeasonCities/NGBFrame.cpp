/*
 * Draws the controls that the season battle's screens share: attacks left, a marker for each of
 * the four days, and the buttons that buy or exchange attacks. _beginData ties _update to the
 * clock and _refresh to changes of the season, then refreshes once by hand, so that the screen
 * doesn't wait for the first event. Those methods are virtual, so a derived screen's version runs
 * from the same events. The values are read from Player_NGB on each call, and the frame keeps no
 * copy.
 */
#include "Classes/UI/SeasonCities/NGBFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_NGB.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertSimpleBuyTipFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ProgressEx.h"

static void exchange() {
    constexpr int ForWhat = 190114;
    AlertSimpleBuyTipFrame* question = AlertSimpleBuyTipFrame::m_pThis;
    question->Show(Phrase::Notice, ForWhat, [] { RequestNGBAttExchange(); });
    // There is no price here, so the plain OK button replaces the icon button, which _buy switches
    // on in this same shared dialog.
    question->SetBuyTip("");
    question->SetButtonOKVisible(true);
    question->SetButtonIconVisible(false);
}

void NGBFrame::_beginUI() {
    constexpr int All = 190136;
    BaseFrame::_beginUI();
    Click("#TopCenter.BtnTip", [] { AlertSimpleDescFrame::m_pThis->Show(Phrase::Rules, All); });
    Click("#TopLeft.BtnClose", [this] { Close(false); });
    Click("#TopRight.BtnAdd", &NGBFrame::_buy);
    Click("#TopRight.BtnChange", exchange);
}

void NGBFrame::_beginData() {
    BaseFrame::_beginData();
    Listen(SecondPassed, &NGBFrame::_update);
    Listen(NGBChanged, &NGBFrame::_refresh);
    _refresh();
}

bool NGBFrame::_mayExchange() const { return my<Player_NGB>()->GetNGBInfo().opponent < 1; }

// The player can buy attacks while there is a target.
void NGBFrame::_refresh() {
    constexpr int Days = 4;
    const MSG_RESP_NGB_SEASON_INFO& info = my<Player_NGB>()->GetNGBInfo();
    Text("#TopRight.LabelCount", "%d", info.attacks);
    const bool canBuy = info.HasTarget() && info.purchases < StaticDB::GetNGBInfo().NumPurchases;
    Visible({{"#TopRight.BtnAdd", info.CanAttack() && canBuy},
             {"#TopRight.BtnChange", info.CanAttack() && _mayExchange() && info.attacks}});
    auto* days = Get<D_ProgressEx>("#TopCenter.Progress");
    // Four markers have three gaps, so day 1 gives 0 and day 4 the full 3; before the first day,
    // max keeps the value at 0.
    days->SetMaximum(Days - 1);
    days->SetContentValue(std::max(info.day - 1, 0));
    _showDays();
}

void NGBFrame::_showDays() {
    constexpr int Settling = 190117, Matching = 133119;
    const MSG_RESP_NGB_SEASON_INFO& info = my<Player_NGB>()->GetNGBInfo();
    const int left = info.secondsLeft;
    // Negative seconds are codes: -2 is matching, -1 and -3 are settling. Another negative value
    // counts as 0, since the cast to u32 would turn it into a huge time.
    const std::string time = left == -2                 ? GetTextInfo(Matching)
                             : left == -1 || left == -3 ? GetTextInfo(Settling)
                                                        : FormatTimeWith2Unit(u32(std::max(left, 0)), false);
    // On day 3 the first two markers show a result, the third the time, and the fourth is hidden.
    ForEach("#TopCenter.CanvasDay%d", 0, 3, [&](D_Canvas& marker, int n) {
        const int day = n + 1;
        marker.setVisible(day <= info.day);
        marker.Image("ImgVD", info.HasWon(day) ? "ui/res/btn/checkbox_02.png" : "ui/res/friend/Refused.png");
        marker.Visible({{"ImgVD", day < info.day}, {"LabelTime", day == info.day}});
        marker.Text("LabelTime", std::string_view(time));
    });
}

void NGBFrame::_buy() {
    constexpr int Question = 190134, InCredit = 2;
    constexpr T_ItemCustomData Starlight{.id = 3, .kind = ItemCell_Res};
    const int price = StaticDB::GetNGBInfo().PurchasesCost;
    const int left = StaticDB::GetNGBInfo().NumPurchases - my<Player_NGB>()->GetNGBInfo().purchases;
    AlertSimpleBuyTipFrame* question = AlertSimpleBuyTipFrame::m_pThis;
    question->Show(
        Phrase::Notice, FormatText(GetTextInfo(Question), {price}),
        FormatText(GetTextInfo(Phrase::LeftToday), {left}).c_str(), [] { RequestNGBBuyCount(1); }, true);
    question->SetButtonIconVisible(true);
    question->SetButtonIconImage(InCredit);
    question->SetButtonIconText(std::to_string(price), &Starlight);
    // Credit equal to the price is enough; with no purchase left the button is off whatever the
    // credit.
    question->SetButtonIconEnabled(left > 0 && GetMainPlayer()->GetCredit() >= price);
}
