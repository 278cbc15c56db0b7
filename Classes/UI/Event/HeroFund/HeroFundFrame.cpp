/*
 * Shows one button per hero fund and, for the chosen fund, the hero, the gift's price and the task
 * list. m_fund keeps only the chosen id; methods look the fund up again through fundOf and give up
 * when it is gone. A tap runs _select, which starts the change of pictures and then refreshes,
 * while fund news refresh with the list left where it is. m_places is set only while the pictures
 * move. As long as it is set, _refreshHero does nothing, so _settleHeroes has to clear it first.
 */
#include "Classes/UI/Event/HeroFund/HeroFundFrame.h"

#include <numeric>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroFund.h"
#include "Classes/Logic/Payment/OfferEvents.h"
#include "Classes/Logic/Payment/Player_HeroFund.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Task/ClaimRewards.h"
#include "engine/Action.h"

namespace act = engine::act;
using HeroFund = Player_HeroFund::HeroFund;

// Cars is the number of fund buttons walked in the layout. Gifts is the number of cells in
// GiftReward: Reward0 to Reward2 show rewards[1] to rewards[3], since rewards[0] is the normal
// reward.
constexpr int Cars = 2, Gifts = 3;

static const HeroFund* fundOf(int id) { return Player_HeroFund::m_pThis->GetHeroFundInfo(id); }
// A missing fund gives a null hero. _refreshHero depends on this: it tests only the hero before it
// reads the fund.
static const T_HeroInfo* heroOf(const HeroFund* fund) {
    return fund ? StaticDB::GetHeroInfoByMark(fund->hero) : nullptr;
}

void HeroFundFrame::_initUI() {
    enum { Rules = 2252 };
    Click("#TopLeft.BtnClose", [this] { Close(false); });
    Click("#TopRight.BtnAdd", [] { my<Player_GiftTask>()->DoRequestGiftTaskInfo(2); });
    Click("#BtnRecevie", &HeroFundFrame::_claim);
    Click("#BtnTip", [] { AlertSimpleDescFrame::m_pThis->Show(Phrase::Notice, Rules); });
    Click("#BtnGift", &HeroFundFrame::_buyGift);
    Click("#CanvasHeroInfo.BtnGo", [this] {
        if (const T_HeroInfo* hero = heroOf(fundOf(m_fund))) HeroMainFrame::m_pThis->ShowFromManualHero(hero, {});
    });
    // The buttons carry no fund of their own. _refreshCars writes a fund's id into the tag, and
    // the click reads whatever id stands there by then.
    Get<D_Canvas>("#CanvasCar")->ForEach("Car%d", 1, Cars, [this](D_Canvas& car, int) {
        car.OnClick([this](D_Control* chosen) { _select(chosen->getTag()); });
    });
    m_tasks.Bind(this, "#ListTask", &HeroFundFrame::_fillTask);
}

void HeroFundFrame::_initData() {
    Listen(DiamondsChanged, &HeroFundFrame::_showDiamonds);
    Listen(HeroFundChanged, &HeroFundFrame::_update);
    Listen(FundNewsChanged, [this] { _refresh(true); });
    const auto& funds = Player_HeroFund::m_pThis->GetFunds();
    // Without the zero, reopening on the fund that was chosen last would make _select return
    // early, and nothing would be drawn.
    m_fund = 0;
    _settleHeroes();
    // With no funds this passes 0, which _select lets through even though m_fund is 0 too, so that
    // the empty screen is still drawn.
    _select(funds.empty() ? 0 : funds.begin()->first);
    _update();
}

bool HeroFundFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool goesOn = BaseFrame2::RiseToTop(above, popped);
    // _update does not close the window while another lies over it. If the fund ended in that
    // time, this call closes it now.
    _update();
    return goesOn;
}

// While a question lay over the screen, the server may have answered a claim.
void HeroFundFrame::ShowFrame() {
    BaseFrame2::ShowFrame();
    // Has to come before the refresh: a change of heroes that was broken off would leave m_places
    // set, and _refreshHero would skip the hero.
    _settleHeroes();
    _refresh(true);
}

// The window closes when the fund ends, but never before a window that lies over it.
void HeroFundFrame::_update() {
    if (!IsShow()) return;
    const u32 left = u32(Player_HeroFund::m_pThis->GetHeroFundTime());
    if (left) return Text("#CanvasTime.LabelTime", FormatTimeLeft(left));
    if (_isTop()) Close(false);
}

void HeroFundFrame::_refresh(bool keepOffset) {
    if (!IsShow()) return;
    _refreshCars();
    _refreshHero();
    _showDiamonds();
    const HeroFund* fund = fundOf(m_fund);
    // The rows hold places, not tasks: a fund of four tasks binds 0, 1, 2, 3. _fillTask fetches
    // the task itself, so a row never keeps a pointer into a fund that news may replace.
    std::vector<int> places(fund ? fund->tasks.size() : 0);
    std::iota(places.begin(), places.end(), 0);
    m_tasks.BindItemDatas(std::move(places), keepOffset);
}

void HeroFundFrame::_showDiamonds() {
    constexpr int Unknown = 37055;
    const int held = GetMainPlayer()->GetDiamond();
    Text("#TopRight.LabelCount", held < 0 ? GetTextInfo(Unknown) : FormatThousandsSeparator(held));
}

// ---- the funds

void HeroFundFrame::_select(int fund) {
    // A tap on the fund already shown does nothing. Fund 0 is excepted, for the sake of _initData.
    if (fund && fund == m_fund) return;
    // The exchange stores the new id and hands back the old one in a single step. _changeHero
    // therefore already finds the new fund in m_fund and needs only the old picture as an
    // argument. It runs before Refresh, so the name, price and buttons wait until the pictures
    // have come to rest.
    const T_HeroInfo* before = heroOf(fundOf(std::exchange(m_fund, fund)));
    if (before) _changeHero(GetHeroPicture(*before));
    Refresh();
}

// The hero leaves at one side, and the next one comes from the other.
void HeroFundFrame::_changeHero(const std::string& before) {
    constexpr float Seconds = 0.3f;
    const T_HeroInfo* hero = heroOf(fundOf(m_fund));
    // Breaks off a change that is still running and puts both pictures back. Otherwise the
    // positions read below would be taken in mid-flight and kept as the resting places.
    _settleHeroes();
    if (!hero) return;
    D_Control *leaves = Get("#ImgHero1"), *comes = Get("#ImgHero2");
    const engine::Point place = leaves->getPosition();
    m_places = std::array{place, comes->getPosition()};
    Image("#ImgHero1", before);
    Image("#ImgHero2", GetHeroPicture(*hero));
    comes->setVisible(true);
    comes->setOpacity(0);
    // #ImgHero0 serves only as the place to which the old picture moves while it fades.
    leaves->runAction(act::together({act::fadeOut(Seconds), act::moveTo(Seconds, Get("#ImgHero0")->getPosition())}));
    comes->runAction(
        act::sequence({act::together({act::fadeIn(Seconds), act::moveTo(Seconds, place)}), act::call([this] {
                           // The order matters. Settling clears m_places and brings #ImgHero1 back
                           // to its place, fully opaque, with #ImgHero2 hidden; only then does
                           // _refreshHero agree to give #ImgHero1 the new hero's picture. Both
                           // pictures are thus ready for the next change.
                           _settleHeroes();
                           _refreshHero();
                       })}));
}

// A closed screen breaks the change off.
void HeroFundFrame::_settleHeroes() {
    const std::array pictures{Get("#ImgHero1"), Get("#ImgHero2")};
    for (size_t i = 0; i < pictures.size(); ++i) {
        pictures[i]->stopAllActions();
        // Positions are restored only if a change had saved them, so calling this at rest is
        // harmless and keeps the places from the layout.
        if (m_places) pictures[i]->setPosition((*m_places)[i]);
    }
    m_places.reset();
    pictures[0]->setOpacity(255);
    pictures[1]->setVisible(false);
}

void HeroFundFrame::_refreshCars() {
    constexpr float Gap = 12;
    auto fund = Player_HeroFund::m_pThis->GetFunds().begin();
    const auto end = Player_HeroFund::m_pThis->GetFunds().end();
    Get<D_Canvas>("#CanvasCar")->ForEach("Car%d", 1, Cars, [&](D_Canvas& car, int) {
        const T_HeroInfo* hero = fund == end ? nullptr : heroOf(&fund->second);
        car.setVisible(hero);
        if (!hero) return;
        car.setTag(fund->first);
        car.Image("IconHero", GetHeroCardIcon(*hero));
        car.Visible({{"HeroSel", fund->first == m_fund},
                     {"ImgRed", Player_HeroFund::m_pThis->IsRecevieFundReward(fund->first)}});
        ++fund;
    });
    CentreRow(Get<D_Canvas>("#CanvasCar"), Gap);
    // A second pass, because it needs the tags set above; it lifts the chosen fund's button by 10.
    Get<D_Canvas>("#CanvasCar")->ForEach("Car%d", 1, Cars, [this](D_Canvas& car, int) {
        car.setPositionY(car.getTag() == m_fund ? 10 : 0);
    });
}

void HeroFundFrame::_refreshHero() {
    const HeroFund* fund = fundOf(m_fund);
    const T_HeroInfo* hero = heroOf(fund);
    if (!hero || m_places) return;
    Image("#ImgHero1", GetHeroPicture(*hero));
    TextId("#CanvasHeroInfo.LabelName", hero->NameID);
    Enable("#BtnGift", !fund->hasGift);
    Text("#BtnGift.LabelCount", "%d", i64(fund->price));
    Enable("#BtnRecevie", Player_HeroFund::m_pThis->IsRecevieFundReward(m_fund));
}

void HeroFundFrame::_fillTask(D_Canvas& row, int place) {
    constexpr int Glow = 442;
    const HeroFund* fund = fundOf(m_fund);
    // The row may be filled after the fund has changed, so its place is checked against the
    // present tasks.
    if (!fund || size_t(place) >= fund->tasks.size()) return;
    const HeroFundTask task = fund->tasks[size_t(place)];
    const T_HeroFund* what = StaticDB::GetHeroFundTask(task.id);
    const T_HeroInfo* hero = heroOf(fund);
    if (!what || !hero) return;
    const char* name = GetTextInfo(hero->NameID);
    const int progress = task.progress, goal = what->Parameter;
    // The two kinds of text take their arguments in different orders. With progress 3 and goal 5,
    // the first gets name, 3, 5 and the other name, 5, 3, 5.
    row.Text("Label", what->Label >= 1 ? FormatText(GetTextInfo(what->Text), {name, progress, goal})
                                       : FormatText(GetTextInfo(what->Text), {name, goal, progress, goal}));
    const u8 due = Player_HeroFund::GetDue(*fund, task);
    const auto show = [&](D_Canvas& cell, const LargeReward& reward, E_FundReward kind) {
        cell.Get<D_ItemNewCanvas>("ItemCanvas")->SetTypeResInfoBig(reward.Reward());
        cell.Visible("ImageOk", task.taken & kind);
        // Rows are filled again for other tasks, so a reward that is not due has to clear the glow
        // with an empty list.
        cell.ResetEffectTags(due & kind ? std::vector<u16>{Glow} : std::vector<u16>());
    };
    show(*row.Get<D_Canvas>("NormalReward"), task.rewards[0], FundReward_First);
    row.Get<D_Canvas>("GiftReward")->ForEach("Reward%d", 0, Gifts - 1, [&](D_Canvas& cell, int n) {
        // With giftCount 2, Reward0 and Reward1 show rewards[1] and rewards[2], and Reward2 is
        // hidden.
        cell.setVisible(n < task.giftCount);
        if (n < task.giftCount) show(cell, task.rewards[size_t(n + 1)], FundReward_Second);
    });
    CentreRow(row.Get<D_Canvas>("GiftReward"), 10);
}

// ---- rewards

void HeroFundFrame::_claim() {
    constexpr int Nothing = 127029;
    const HeroFund* fund = fundOf(m_fund);
    if (!fund) return;
    std::vector<TypeResInfoBig> rewards;
    for (const HeroFundTask& task : fund->tasks) {
        const u8 due = Player_HeroFund::GetDue(*fund, task);
        if (due & FundReward_First) rewards.push_back(task.rewards[0].Reward());
        // The bit test binds tighter than &&, so the loop does not run at all unless the second
        // reward is due. It starts at 1 because rewards[0] was dealt with above, and it stops at
        // Gifts even if giftCount is larger.
        for (int i = 1; due & FundReward_Second && i <= std::min<int>(task.giftCount, Gifts); ++i)
            rewards.push_back(task.rewards[size_t(i)].Reward());
    }
    if (Refuse(rewards.empty(), Nothing)) return;
    // The id is copied, so the request names the fund whose rewards were gathered here, whatever
    // m_fund holds when the request is sent.
    ClaimRewards(
        ThatNeedRoom(std::move(rewards)), this, [id = m_fund] { RequestFundGain(id); }, Question_Over);
}

void HeroFundFrame::_buyGift() {
    constexpr int HeroGift = 29;
    const HeroFund* fund = fundOf(m_fund);
    if (fund && !fund->hasGift)
        PayAlertFrame::m_pThis->DoPay(Pay_Diamond, int(fund->price), PayAlert_BuyWithDiamonds,
                                      {int(fund->price), HeroGift, m_fund, -1});
}
