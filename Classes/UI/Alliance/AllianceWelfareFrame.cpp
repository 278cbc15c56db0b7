/*
 * Shows what the members of an alliance earn: one page with shared chests and the player's own
 * activity, and one with the salary. Opening the screen draws what is already known and then asks
 * the server, whose answers redraw their parts. m_chests keeps the chests still open, sorted by
 * their end, and _update drops the expired ones each second. m_page decides which waits and dots
 * are shown. When the salary is locked, the screen closes in favour of an alert, and m_isAway
 * makes ShowFrame open it afresh.
 */
#include "Classes/UI/Alliance/AllianceWelfareFrame.h"

#include <numbers>

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_ConsortiaWelfare.h"
#include "Classes/DBC/StaticDB_GuideHelp.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Alliance/Player_Welfare.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Alliance/AllianceWelfareRankFrame.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/Task/TaskPlace.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_TimerImage.h"

static const char *Activity = "CanvasMain.CanvasActivity", *Wait = "CanvasMain.CanvasCD";
static Player_Welfare& welfare() { return *Player_Welfare::m_pThis; }

void AllianceWelfareFrame::Show(int page, bool animated) {
    if (Refuse(!my<Player_Consortia>()->IsInAlliance(), Phrase::NoAlliance)) return;
    // Kept before the screen opens, because _initData picks the tab by it.
    m_page = page;
    FormBase2::Show(animated);
}

// After _choosePage has closed the screen for an alert, the whole opening runs again, with its
// check for an alliance but without animation.
void AllianceWelfareFrame::ShowFrame() { m_isAway ? Show(m_page, false) : FormBase2::ShowFrame(); }

bool AllianceWelfareFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = FormBase2::RiseToTop(above, popped);
    if (_isTop()) {
        RequestDomainWelfareInfo();
        RequestFunctionState();
    }
    return rises;
}

void AllianceWelfareFrame::_initUI() {
    constexpr int AboutActivity = 115045, AboutSalaries = 115072;
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) { _choosePage(tab->getTag()); });
    Click("CanvasMain.ButtonInfo", [this] {
        AlertSimpleDescFrame::m_pThis->Show(Phrase::Rules, m_page == Page_Activity ? AboutActivity : AboutSalaries, {},
                                            true);
    });
    Click("CanvasMain.ButtonRank", [] { AllianceWelfareRankFrame::m_pThis->Show(true); });
    Click("#ImageBox", &AllianceWelfareFrame::_openChests);
    Click("#ButtonGet", &AllianceWelfareFrame::_takeSalary);
    for (D_Canvas* record : CanvasesIn(Get<D_Canvas>("#CanvasRecords")))
        record->Click("ButtonInfo", [this](D_Control* button) { _onClickButtonInfo(button); });

    // Each box stands where the bar must reach to open it.
    auto& own = *Get<D_Canvas>("CanvasMain.CanvasActivity.CanvasProgress");
    const D_Control& bar = *own.Get("Progress");
    own.ForEach("CanvasBox%d", 1, 3, [&](D_Canvas& box, int n) {
        const DomainWelfareChestsInfo* chest = StaticDB::GetDomainWelfarePersonalChestInfo(u16(n));
        // Without an entry the box stands at the bar's start, and the 1 keeps the division below
        // from zero.
        const int needed = chest ? chest->RequiredActivity : 0,
                  most = std::max(StaticDB::GetDomainWelfareUnlimited(), 1);
        // With a bar at 100 that is 400 wide, a need of 50 out of 200 and a box 40 wide, the box
        // starts at 100 + 100 - 20 = 180, its middle on the mark.
        box.setPositionX(bar.getPositionX() + float(bar._width() * needed) / float(most) - float(box._width()) / 2);
        box.Click("Image", [this, n] { _openBox(n); });
    });
    m_sources.Bind(this, "#ListBoxActivity", &AllianceWelfareFrame::_fillSource);
}

static const T_GuideHelpInfo* helpOf(const DomainWelfareSourceInfo& source) {
    constexpr int Diamonds = 15;
    // Must outlive the call, since m_sources is bound to pointers.
    static const T_GuideHelpInfo s_diamonds = [] {
        T_GuideHelpInfo help;
        help.CommentID = 116151;
        help.CommentID1 = 116152;
        help.ImageIcon = "icon/Assemble/credit.png";
        return help;
    }();
    return source.Skip[0] == Diamonds ? &s_diamonds : StaticDB::GetGuideHelpInfo(source.Skip[0], source.Skip[1]);
}

void AllianceWelfareFrame::_initData() {
    m_isAway = false;
    Listen(SecondPassed, &AllianceWelfareFrame::_update);
    Listen({DayBegun, SessionResumed}, &AllianceWelfareFrame::_beginDay);  // answers may be lost
    // Until RespFunctionState answers, _leadsOn goes by the table alone.
    m_states.clear();
    // The chest may still be disabled from a request whose answer never came.
    Enable("#ImageBox");
    Enable("#ButtonGet");
    std::vector<const T_GuideHelpInfo*> sources;
    // Sources without a help entry are left out, so _fillSource gets no null from here.
    for (const auto& [order, source] : StaticDB::GetDomainWelfareSources())
        if (const T_GuideHelpInfo* help = helpOf(source)) sources.push_back(help);
    m_sources.BindItemDatas(sources);
    RespDomainGuildSalaryInfo();
    Visible({{"#ButtonGet", false}, {"CanvasMain.CanvasSalary.CanvasCD", false}});     // until it is told again
    std::erase_if(m_chests, [](const Chest& chest) { return !TimeLeft(chest.end); });  // newer ones may wait
    // A level of 0 means that no activity is known yet; the page then starts empty at level 1.
    if (m_level) {
        _refreshChests();
    } else {
        _refreshPersonalActivity(0);
        _refreshActivity(1, 0, 0);
    }
    _triggerTabClick(m_page == Page_Salary ? "#Tab2" : "#Tab1");
    // The tab's click may have closed the screen again through _choosePage.
    if (!IsShow()) return;
    RequestDomainWelfareInfo();
    RequestDomainGuildSalaryInfo();
    RequestFunctionState();
}

void AllianceWelfareFrame::_beginDay() {
    RequestDomainWelfareInfo();
    RequestFunctionState();
    RequestDomainGuildSalaryInfo();
}

// Closes the screen when the salary is locked and says so by true. Unlike _choosePage it names no
// caller for the alert.
bool AllianceWelfareFrame::_isLocked() {
    const u32 seconds = welfare().GetSalaryLock();
    if (!seconds) return false;
    Close(false);
    AlertFrame::m_pThis->Show(Alert_AllianceSalary, {int(seconds)});
    return true;
}

void AllianceWelfareFrame::_choosePage(int page) {
    const MSG_RESP_GUILD_SALARY_INFO& salary = welfare().GetSalary();
    // The salary page needs an active salary with either an amount to take or a wait that still
    // runs. Otherwise a lock leads to the alert, and without a lock the page opens while the
    // salary is asked for.
    if (page == Page_Salary && (!salary.isActive || (!salary.amount && !welfare().GetSalaryWait()))) {
        if (const u32 seconds = welfare().GetSalaryLock()) {
            // First back to the activity tab, so that m_page doesn't lead ShowFrame straight to
            // the locked salary again.
            _triggerTabClick("#Tab1");
            Close(false);
            m_isAway = true;
            return AlertFrame::m_pThis->Show(Alert_AllianceSalary, {int(seconds)}, this);
        }
        RequestDomainGuildSalaryInfo();
    }
    m_page = page;
    const bool isActivity = page == Page_Activity;
    Visible({{Activity, isActivity}, {"CanvasMain.ButtonRank", isActivity}, {"CanvasMain.CanvasSalary", !isActivity}});
    _refreshDots();
    _refreshWait();
    _update();
}

// A page gets its dot only while the other page is open.
void AllianceWelfareFrame::_refreshDots() {
    const bool hasChest = welfare().HasChests() || welfare().HasDailyActivityReward();
    _refreshRedTip("#Tab1", m_page != Page_Activity && hasChest);
    _refreshRedTip("#Tab2", m_page != Page_Salary && welfare().HasSalary());
}

// Runs once a second.
void AllianceWelfareFrame::_update() {
    if (!IsShow()) return;
    const size_t before = m_chests.size();
    std::erase_if(m_chests, [](const Chest& chest) { return !TimeLeft(chest.end); });
    if (m_chests.size() != before) {
        // Without this the tab's dot could outlive the last chest.
        if (m_chests.empty()) welfare().SetHasChests(false);
        _refreshChests();
    }
    // _refreshChests has sorted the list, so the first chest is the next to end.
    const u32 left = m_chests.empty() ? 0 : u32(TimeLeft(m_chests.front().end));
    Text("CanvasMain.CanvasActivity.LabelTime", left ? FormatTimeWith2Unit(left, true) : "");

    const u32 wait = welfare().GetChestWait();
    if (m_page == Page_Activity && Get(Wait)->isVisible()) {
        Text("CanvasMain.CanvasCD.Canvas.LabelCD", wait ? FormatTimeWith2Unit(wait, true) : "");
        if (!wait) _refreshWait();
    }
    const u32 salary = welfare().GetSalaryWait();
    D_Control* countdown = Get("CanvasMain.CanvasSalary.CanvasCD");
    if (!countdown->isVisible()) return;
    Text("CanvasMain.CanvasSalary.CanvasCD.LabelCD", FormatTimeWith2Unit(salary, true));
    // _isLocked may close the screen, so it is asked only on the salary page and once the wait is
    // over. If nothing is locked, the countdown goes and the salary is asked for again.
    if (salary || (m_page == Page_Salary && _isLocked())) return;
    countdown->setVisible(false);
    RequestDomainGuildSalaryInfo();
}

// Covers chests and salaries that the player can't have yet, and shows the reason.
void AllianceWelfareFrame::_refreshWait() {
    const bool isActivity = m_page == Page_Activity, chestsWait = welfare().GetChestWait();
    const bool isNew = welfare().GetSalary().isNew;
    Enable("CanvasMain.CanvasActivity.CanvasProgress", !chestsWait);
    Enable("#ImageBox", !chestsWait);
    Enable("#ButtonGet", !isNew);
    Enable("CanvasMain.CanvasSalary.ResImage", !isNew);
    Visible(Wait, isActivity ? chestsWait : isNew);
    constexpr int AgainIn = 115053, PaidTomorrow = 115068;
    TextId("CanvasMain.CanvasCD.Canvas.Label", isActivity ? AgainIn : PaidTomorrow);
    Visible("CanvasMain.CanvasCD.Canvas.LabelCD", isActivity);
    if (chestsWait) Text("CanvasMain.CanvasCD.Canvas.LabelCD", FormatTimeWith2Unit(welfare().GetChestWait(), true));
    // Comes last, because the texts and the hidden label can change the row's width.
    CentreRow(Get<D_Canvas>("CanvasMain.CanvasCD.Canvas"), 10);
}

// ---- the chests that all earn

void AllianceWelfareFrame::RespDomainGuildChest(MSG_RESP_DOMAIN_GUILDCHEST* message) {
    // The answer replaces the whole list. Seconds left become a moment in server time, such as
    // 1,000 + 60 = 1,060, which stays right while the screen is closed.
    m_chests.clear();
    for (const GuildChest& chest : message->chests())
        m_chests.push_back({ServerNow() + chest.seconds, chest.id, chest.level});
    _refreshPersonalActivity(message->ownActivity);
    _refreshActivity(message->level, message->activity, message->percent);
    _refreshChests();
    _refreshWait();
    _update();
}

void AllianceWelfareFrame::RespDomainBroadcast(MSG_RESP_DOMAIN_BROADCAST* message) {
    constexpr u8 NewChest = 1;
    if (message->kind != NewChest) return;
    const GuildChest chest = message->chest;
    // The full list may already have brought this chest.
    if (!std::ranges::count(m_chests, chest.id, &Chest::id))
        m_chests.push_back({ServerNow() + chest.seconds, chest.id, chest.level});
    _refreshActivity(message->level, message->activity, message->percent);
    _refreshChests();
    _update();
}

void AllianceWelfareFrame::_refreshChests() {
    std::ranges::stable_sort(m_chests, {}, &Chest::end);
    _refreshRedTip(Activity, int(m_chests.size()), 99);
    // The picture shows the chest that ends first, or m_level when there is none.
    const int level = m_chests.empty() ? m_level : m_chests.front().level;
    Image("#ImageBox", "ui/res/domain/box%d.png", level);
    Tool_PlayBoxShakeAnim(Get("#ImageBox"), !m_chests.empty());
    _refreshDots();
}

// The ring fills clockwise from the top to the bottom, and a light runs before it.
void AllianceWelfareFrame::_refreshActivity(int level, int activity, int percent) {
    constexpr int FirstHalf = 51;
    m_level = level;
    const DomainWelfareChestsInfo* chest = StaticDB::GetDomainWelfareChestsInfo(u16(level));
    Text("CanvasMain.CanvasActivity.LabelProgress", "%d/%d", activity, chest ? chest->RequiredActivity : 0);
    // Only half a circle is used, so the percent is halved: 100 gives 50, and 20 gives 10 + 1 =
    // 11. The extra one falls away from 51 on.
    Get<D_TimerImage>("CanvasMain.CanvasActivity.Canvas.Progress")
        ->setPercentage(std::floor(float(percent) / 2 + (percent < FirstHalf ? 1 : 0)));
    auto& ring = *Get("CanvasMain.CanvasActivity.Canvas");
    auto& light = *Get("CanvasMain.CanvasActivity.Canvas.ImageLight");
    // 0 percent gives 90 degrees, the top; 50 gives 0, the right side; 100 gives -90, the bottom.
    const double angle = (90 - 1.8 * percent) * std::numbers::pi / 180;
    const double x = std::cos(angle), y = std::sin(angle), width = ring._width(), half = ring._height() / 2;
    // The distance from the middle of the left edge to an ellipse around it: at 0 percent it is
    // half the ring's height, at 50 its whole width, as the ring is only a right half.
    const double reach = width * half / std::hypot(half * x, width * y);
    light.setPosition({float(reach * x - light._width() / 2), float(half + reach * y - light._height() / 2)});
    _refreshChests();
}

void AllianceWelfareFrame::_openChests() {
    // With nothing to open, a touch shows the rewards listed for the current level.
    if (m_chests.empty()) {
        if (const auto* chest = StaticDB::GetDomainWelfareChestsInfo(u16(m_level)))
            ItemInfoPopFrame::m_pThis->Show(chest->rewards, ItemInfoPop_Rewards, chest->rewards.size() > 1);
        return;
    }
    if (CItemMgr::m_pThis->CheckBagGridIsFull(1)) return;
    // Stays off until RespDomainGainWelfare, so that a second touch sends no second request.
    Enable("#ImageBox", false);
    RequestDomainGainWelfare(0, 0);
}

void AllianceWelfareFrame::RespDomainGainWelfare() {
    Enable("#ImageBox");
    RequestDomainWelfareInfo();
    RequestFunctionState();
}

// ---- the player's activity

void AllianceWelfareFrame::_refreshPersonalActivity(int activity) {
    constexpr int Today = 115018;
    auto& own = *Get<D_Canvas>("CanvasMain.CanvasActivity.CanvasProgress");
    const int most = StaticDB::GetDomainWelfareUnlimited();
    own.TextId("Label", Today, activity, most);
    own.Get<D_ProgressEx>("Progress")->SetMaximum(most);
    // The bar stops at its end, while the label still gets the true number.
    own.Get<D_ProgressEx>("Progress")->SetContentValue(std::min(activity, most));
    own.ForEach("CanvasBox%d", 1, 3, [](D_Canvas& box, int n) {
        const DomainWelfareChestsInfo* chest = StaticDB::GetDomainWelfarePersonalChestInfo(u16(n));
        const u8 state = welfare().GetBox(n);
        box.Text("Label", "%d", chest ? chest->RequiredActivity : 0);
        box.Visible("ImageOK", state == Box_Taken);
        box.Enable("Image", state != Box_Taken);
        Tool_PlayBoxShakeAnim(box.Get("Image"), state == Box_Ready);
    });
}

void AllianceWelfareFrame::_openBox(int number) {
    constexpr int WithItems = 3;
    // A locked box shows its rewards, a ready one is asked for and a taken one does nothing. Only
    // the third needs room in the bag.
    const u8 state = welfare().GetBox(number);
    const DomainWelfareChestsInfo* chest = StaticDB::GetDomainWelfarePersonalChestInfo(u16(number));
    if (state == Box_Locked && chest)
        ItemInfoPopFrame::m_pThis->Show(chest->rewards, ItemInfoPop_Rewards, chest->rewards.size() > 1);
    if (state != Box_Ready || (number == WithItems && CItemMgr::m_pThis->CheckBagGridIsFull(1))) return;
    RequestDomainPersonalReward(u8(number));
}

void AllianceWelfareFrame::RespDomainPersonalReward() { RequestDomainWelfareInfo(); }

// ---- the deeds that count as activity

void AllianceWelfareFrame::RespFunctionState(const char* message) {
    if (!IsShow()) return;
    for (const MsgFunctionState& state : reinterpret_cast<const MSG_RESP_FUNCTION_STATE*>(message)->states())
        m_states[state.type] = state;
    m_sources.RefreshByBindedDatas(true);
}

// Decides whether a row offers its go button, which it does in the home city only. Without a known
// state, events get none and the others go by State. A closed function leaves just the sources of
// type GuideHelp_Together. Such a source with State 0 thus has the button when open is 0 or 2, but
// not when it is 1.
bool AllianceWelfareFrame::_leadsOn(const T_GuideHelpInfo& source) const {
    enum { Closed, Running };
    if (!source.Level || GameLogic::m_pThis->GetState() != State_HomeCity) return false;
    const int type = source.type ? source.type->ID : 0;
    const auto state = m_states.find(source.Function);
    const bool isForAll = type == GuideHelp_Together, isUsual = source.State == 1;
    if (state == m_states.end()) return type != GuideHelp_Events && isUsual;
    if (state->second.open == Closed) return isForAll;
    return (isForAll && state->second.open != Running) || isUsual;
}

void AllianceWelfareFrame::_fillSource(D_Canvas& cell, const T_GuideHelpInfo* source) {
    cell.Image("ImageIcon", source->ImageIcon);
    cell.TextId("Label", source->CommentID);
    cell.Click("ButtonInfo",
               [=] { AlertSimpleDescFrame::m_pThis->Show(Phrase::Notice, int(source->CommentID1), {}, true); });
    cell.Visible("ButtonGo", _leadsOn(*source));
    // The test for more than zero comes first, because a negative Ability would turn huge as u32.
    const bool isTooWeak = source->Ability > 0 && GetMainPlayer()->GetBattlePower() < u32(source->Ability);
    // Grey but still clickable, so that a touch can tell the reason.
    cell.Grey("ButtonGo.Image", isTooWeak);
    cell.Click("ButtonGo", [=, this] {
        if (!Refuse(isTooWeak, Phrase::NotOpenToYou))
            GoToPlace(source->Function, {.caller = this, .table = Table_Guide});
    });
}
