/*
 * Draws seven days and a bonus, and shows their rewards in a pop-up. The ticks, today's light and
 * the next bonus are all worked out from two values of m_days, the day and whether it is signed.
 * The server's answer sets both before Refresh, then closes the pop-up and, if the page is shown,
 * lets the pictures fly to the mail.
 */
#include "Classes/UI/Event/OpTag/ActivityExOpTagSignInSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "Classes/UI/Common/GameFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

static const ActivityExBaseSubFrame::For s_page(118, ActivityExOpTagSignInSubFrame::m_pThis);

constexpr int Days = 7;  // the days' items are 0 to 6; item 7 shows the bonus
constexpr int DaysOfBonuses[] = {3, 5, Days};
constexpr const char* Items = "CanvasMain.CanvasItems.CanvasItem%d";

void ActivityExOpTagSignInSubFrame::_initUI() {
    for (int n = 0; n <= Days; ++n) Click(FormatText(Items, {n}), [this, n] { _show(n); });
}

int ActivityExOpTagSignInSubFrame::_day() const { return std::min<int>(m_days.day, Days); }

size_t ActivityExOpTagSignInSubFrame::_bonus() const {
    // A signed day counts as past: day 3 unsigned gives 3 and the first bonus, day 3 signed gives
    // 4 and the second. Day 7 signed gives 8, which stays with the last.
    const int next = _day() + _isSigned();
    return next <= DaysOfBonuses[0] ? 0 : next <= DaysOfBonuses[1] ? 1 : 2;
}

std::vector<TypeResInfoBig> ActivityExOpTagSignInSubFrame::_bonusRewards(size_t bonus) const {
    return FirstRewards(m_days.bonuses[bonus], m_days.bonusCounts[bonus]);
}

std::vector<TypeResInfoBig> ActivityExOpTagSignInSubFrame::_rewards(int day) const {
    const OP_SignDay& rewards = m_days.days[size_t(day - 1)];
    return FirstRewards(rewards.rewards, rewards.rewardCount);
}

void ActivityExOpTagSignInSubFrame::_draw() {
    enum { DaysOfBonus = 1967 };
    constexpr float SecondsOfTurn = 8;
    ActivityExOpTagBaseSubFrame::_draw();
    for (int n = 0; n <= Days; ++n) {
        auto& item = *Get<D_Canvas>(FormatText(Items, {n}));
        const bool isBonus = n == Days, isToday = !isBonus && n + 1 == _day() && !_isSigned();
        // Today counts only once signed: day 4 gives 3 ticks before signing and 4 after. Day 0
        // unsigned gives -1, hence no tick.
        const int done = _day() - !_isSigned();  // number of days
        item.Visible({{"ImageOK", isBonus ? done == Days : n < done}, {"ImageLight", isToday}});
        isBonus ? item.TextId("Label", DaysOfBonus, DaysOfBonuses[_bonus()]) : item.TextId("Label", Phrase::Day, n + 1);
        D_Control* light = item.Get("ImageLight");
        // Without this, each drawing would add another turn to the one still running.
        light->stopAllActions();
        if (isToday) light->runAction(engine::act::forever(engine::act::rotateBy(SecondsOfTurn, 360)));
    }
}

void ActivityExOpTagSignInSubFrame::_show(int n) {
    // _day() is at most 7, so the bonus, where n + 1 is 8, is never today and passes no activity.
    const bool isToday = n + 1 == _day() && !_isSigned();
    SetPopFrame(ItemInfoPopFrame::m_pThis);
    ItemInfoPopFrame::m_pThis->Show(n == Days ? _bonusRewards(_bonus()) : _rewards(n + 1), ItemInfoPop_SignIn,
                                    isToday ? std::vector{m_activity} : std::vector<int>{});
}

void ActivityExOpTagSignInSubFrame::Server_RespOpTagSignIn(const MSG_RESP_OP_SIGN* message) {
    if (!_isGranted(message->result)) return;
    ShowMsg(Phrase::EnjoyIt);
    m_days.day = message->day;
    m_days.isSigned = 1;
    NC::Notify(EventNewsTold, message->activity, message->isSeen);
    Refresh(true);
    ItemInfoPopFrame::m_pThis->Close(false);
    // On day 0 the item _day() - 1 below would be -1.
    if (!IsShow() || !_day()) return;
    // On day 5 the bonus, item 7, flies together with the day's own item 4.
    if (std::ranges::count(DaysOfBonuses, _day())) _flyPicture(Days);
    _flyPicture(_day() - 1);
    LightMail(Get("CanvasMain"));
}

void ActivityExOpTagSignInSubFrame::_flyPicture(int n) {
    D_Control *picture = Get(FormatText(Items, {n}) + ".Image"), *mail = GameFrame::m_pThis->GetEmailCanvas();
    if (mail) Fly(picture->Clone(), Get("CanvasMain"), picture, mail);
}
