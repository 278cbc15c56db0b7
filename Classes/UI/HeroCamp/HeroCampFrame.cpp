// The screen of the camps as a whole, and the view of all five. The other views have files of their own.
#include "Classes/UI/HeroCamp/HeroCampFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroCamps.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertBigDescFrame.h"
#include "Classes/UI/Common/Tabs.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/HeroCamp/HeroCampTipFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_ResImage.h"

// Camp ids run from 1 to Camps; 0 stands for no camp, as in _camp() and m_listedCamp.
constexpr int Camps = 5;

// Level 0 means that the protector is not yet activated; the code below uses the level as a truth
// value in that sense.
static int protectorOf(int camp) { return my<Player_HeroCamps>()->GetProtectorLvl(u8(camp)); }
static bool isActive() { return protectorOf(1); }  // all camps are activated together

// Ties each kind of payment to the request that follows it. The callbacks pass paid = 1, where the
// frame's own buttons pass 0. They reach the frame through m_pThis when they run, because this
// table is built during static initialization.
static const PayTypes s_payments({
    {PayAlert_UpgradeProtector,
     {.pay = [](const T_PayOrder&) { HeroCampFrame::m_pThis->DoReqUpgrade(1); }, .showsCaller = true}},
    {PayAlert_LightCampStar,
     {.pay = [](const T_PayOrder&) { HeroCampFrame::m_pThis->DoReqStarActivate(1); }, .showsCaller = true}},
});

u8 HeroCampFrame::_camp() const { return m_pCurCamp ? m_pCurCamp->TypeId : 0; }
int HeroCampFrame::_level() const { return protectorOf(_camp()); }

void HeroCampFrame::_initUI() {
    constexpr int About = 125622, Title = 125627, Activate = 117718, Upgrade = 52;
    WriteTexts(*this, {{"MainCanvs.Bottom.Label", 125509},
                       {"MainCanvs.Bottom.ActBtn.Label", Activate},
                       {"InfoCanvs.CampStarCanvs.InfoCanvas.Btn.Label", Activate},
                       {"UpGradeCanvas.BottomCanvs.UpGradeBtn.Label", Upgrade}});
    // Steps back before it closes: with InfoCanvs visible the button returns to the view of all
    // camps. That includes the upgrade view, since ChangeTab leaves InfoCanvs visible beneath it.
    Click("ButtonClose", [this] { Get("InfoCanvs")->isVisible() ? ChangeTab(CampTab_All) : Close(false); });
    Click("BtnHelp", [] { AlertBigDescFrame::m_pThis->Show(About, Title, true); });
    Click("MainCanvs.Bottom.ActBtn", RequestProtectorActivate);
    Get<D_Canvas>("MainCanvs.Canvas")->ForEach("ItemCanvs_%d", 1, Camps, [this](D_Canvas& cell, int camp) {
        cell.setTag(camp);
        cell.OnClick([this, camp](D_Control*) { SetCurHeroCampId(camp); });
    });
    // The tags of these tabs must be values of E_HeroCampFrameTab, as they are cast without a
    // check.
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) { ChangeTab(E_HeroCampFrameTab(tab->getTag())); });
    m_camps.OnClick(this, &HeroCampFrame::SetCurHeroCampId);
    m_camps.Bind(this, "#ListBox", &HeroCampFrame::_fillCamp);

    // Both ways out lead to CampTab_Info, whichever tab was open when the upgrade view was called
    // up.
    for (const char* close : {"#ButtonUpgradeClose", "UpGradeCanvas.ImageShade"})
        Click(close, [this] { ChangeTab(CampTab_Info); });
    Click("InfoCanvs.CanvasHero.LeftCanvs.GoUpgradeBtn", &HeroCampFrame::_goUpgrade);
    Click("UpGradeCanvas.BottomCanvs.UpGradeBtn", [this] {
        if (checkUpgrade()) DoReqUpgrade(0);
    });
    Get<D_Canvas>("InfoCanvs.BaseCanvs.SkillCanvs")->ForEach("Canvs_%d", 1, 3, [this](D_Canvas& tab, int n) {
        tab.setTag(n);
        // The canvas numbers 1 to 3 equal CampInfo_Attributes to CampInfo_Skill, so n can be cast
        // directly.
        tab.OnClick([this, n](D_Control*) { _setInfoTab(E_HeroCampFrame_InfoTab(n)); });
    });
    // The cast relies on the tip window's tabs having the same numbers as the info pages.
    Click("InfoCanvs.BaseCanvs.InfoCanvas.Info",
          [this] { HeroCampTipFrame::m_pThis->Show(m_pCurCamp, E_HeroCampTipFrame_Tab(m_infoTab)); });

    Get<D_Canvas>("InfoCanvs.CampStarCanvs.InfoCanvas.Canvas")->ForEach("Item_%d", 1, 7, [this](D_Canvas& star, int n) {
        // Item names count from 1, but the tag is the index from 0 that m_star, lit and attributes
        // use: Item_3 has tag 2.
        star.setTag(n - 1);
        star.OnClick([this](D_Control* star) { _starSelClick(star); }, Audio_None);
    });
    Click("InfoCanvs.CampStarCanvs.InfoCanvas.Btn", &HeroCampFrame::_activateStar);
    Click("InfoCanvs.CampStarCanvs.InfoCanvas.Info",
          [this] { HeroCampTipFrame::m_pThis->Show(m_pCurCamp, CampTip_Stars); });
}

void HeroCampFrame::_initData() {
    m_pCurCamp = nullptr;
    m_bUpgradeSent = false;
    // ChangeTab returns at once if the tab is already current. Without this reset, a frame that
    // was closed on the view of all camps would not be filled when it opens again.
    m_curTab = CampTab_None;
    m_infoTab = CampInfo_None;
    m_star = -1;
    ChangeTab(CampTab_All);
    Listen(SessionResumed, [this] {  // the answer to an upgrade may be lost
        m_bUpgradeSent = false;
        Refresh();
    });
    Listen(ItemChanged, [this] {
        if (m_curTab == CampTab_Stars) _fillStarCosts();
    });
}

void HeroCampFrame::Close(bool animated) {
    m_bUpgradeSent = false;
    // _stopEffect looks up controls, so it must not run before the frame has its root.
    if (GetRoot()) _stopEffect();
    BaseFrame2::Close(animated);
}

// Meanwhile the player may have got missing resources, or an answer may have come.
bool HeroCampFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame2::RiseToTop(above, popped);
    if (_isTop()) Refresh();
    return rises;
}

// Show comes first because _updateUI does nothing while the frame is hidden. Choosing the camp
// then leads from the view of all camps to CampTab_Info and fills the camp list, and only after
// that the star tab is opened. If no protector has reached the required level, the frame stays on
// the view that Show opened.
void HeroCampFrame::ShowCampStar() {
    Show();
    for (int camp = 1; camp <= Camps; ++camp) {
        if (protectorOf(camp) < StaticDB::GetCampStarOpenLevel()) continue;
        SetCurHeroCampId(camp);
        return ChangeTab(CampTab_Stars);
    }
}

// ---- views

void HeroCampFrame::ChangeTab(E_HeroCampFrameTab tab) {
    if (tab == m_curTab) return;
    // Must be set before _updateUI runs, which decides by m_curTab what to fill.
    m_curTab = tab;
    Visible("UpGradeCanvas", tab == CampTab_Upgrade);
    // The upgrade view lies over another one, so the visibility of the views beneath is left as it
    // was.
    if (tab != CampTab_Upgrade)
        Visible({{"BtnHelp", tab == CampTab_All},
                 {"MainCanvs", tab == CampTab_All},
                 {"InfoCanvs", tab >= CampTab_Info},
                 {"InfoCanvs.BaseCanvs", tab == CampTab_Info},
                 {"InfoCanvs.HeroListCanvs", tab == CampTab_Heroes},
                 {"InfoCanvs.CampStarCanvs", tab == CampTab_Stars}});
    // Depends on the order of the enum: CampTab_Info and the values after it have a tab button,
    // the earlier ones have none.
    if (tab >= CampTab_Info) {
        auto* tabs = Get<D_Canvas>("#CanvasTabs");
        _doActionAsTabUI(tabs, TabFor(tabs, tab), false, {});
    }
    _updateUI();
}

// Chooses a camp from the main view or from the camp list. In the main view this also opens the
// info tab on the attributes page; in any other view the tab stays and only its content changes.
void HeroCampFrame::SetCurHeroCampId(int camp) {
    m_pCurCamp = StaticDB::GetHeroCampInfo(u16(camp));
    // With no star selected, _updateCampStar picks the first unlit one of the new camp.
    m_star = -1;
    // Forces _updateHeroList to build its rows again the next time it runs.
    m_listedCamp = 0;
    if (m_curTab != CampTab_All) return _updateUI();
    m_infoTab = CampInfo_Attributes;
    ChangeTab(CampTab_Info);
    // The camp list is built only here, on leaving the main view. Later choices come from the list
    // itself, and Refresh updates its existing cells.
    _refreshListBox();
}

void HeroCampFrame::Refresh() {
    if (!IsShow()) return;
    _updateUI();
    for (int i = 0; i < m_camps.Count(); ++i) m_camps.UpdateItemCell(m_camps.GetCellByIndex(i));
}

void HeroCampFrame::_updateUI() {
    if (!IsShow()) return;
    if (m_curTab == CampTab_All) return _updateMain();
    if (!m_pCurCamp) return;
    // The left side is also filled for the upgrade view, because it stays visible beneath it.
    _updateInfo_Left();
    // May switch m_curTab to CampTab_Info when there is no next level, so the tests below read the
    // field afresh.
    if (m_curTab == CampTab_Upgrade) _updateUpGrade();
    if (m_curTab == CampTab_Info) _updateInfo();
    if (m_curTab == CampTab_Heroes) _updateHeroList();
    if (m_curTab == CampTab_Stars) _updateCampStar();
}

// ---- all camps

void HeroCampFrame::_updateMain() {
    Get<D_Canvas>("MainCanvs.Canvas")->ForEach("ItemCanvs_%d", 1, Camps, [](D_Canvas& cell, int camp) {
        const T_HeroCamp* info = StaticDB::GetHeroCampInfo(u16(camp));
        // A camp without table data is hidden, and the rest of its cell is left alone.
        cell.setVisible(info);
        if (!info) return;
        cell.Text("Lvl", "%d", protectorOf(camp));
        cell.Image("Img", info->Icon_s);
        cell.TextId("Name", info->NameID);
        cell.Get<D_ResImage>("Icon")->SetResID(Player_Camp::GetImgResByTypeId(u8(camp)));
        cell.SetGray(!isActive());
    });
    for (int lamp = 1; lamp <= 6; ++lamp) Grey(FormatText("MainCanvs.Canvas._a%d", {lamp}), !isActive());
    Visible({{"MainCanvs.Bottom.Label", isActive()}, {"MainCanvs.Bottom.ActBtn", !isActive()}});
}

void HeroCampFrame::_refreshListBox() {
    std::vector<int> camps;
    for (int camp = 1; camp <= Camps; ++camp)
        if (StaticDB::GetHeroCampInfo(u16(camp))) camps.push_back(camp);
    // Position in the list, not the camp id: with camps 1 to 5 listed, camp 3 gives 2. If the camp
    // isn't listed, the result is the size of the list.
    const int chosen = int(std::ranges::find(camps, _camp()) - camps.begin());
    // Clears the old highlight before the cells get new data.
    m_camps.HighlightItemCell(-1);
    m_camps.BindItemDatas(camps);
    // Runs the list's frame step at once instead of waiting for the next frame, before the new
    // items are highlighted and scrolled to.
    m_camps.GetListBox()->CallOnFrame();
    m_camps.HighlightItemCell(chosen);
    m_camps.GetListBox()->AdjustViewAtIndex(chosen);
}

void HeroCampFrame::_fillCamp(D_Canvas& cell, int camp) {
    // Needs no null check, because _refreshListBox lists only camps that have table data.
    cell.Image("Image", StaticDB::GetHeroCampInfo(u16(camp))->Icon_s);
    cell.Get<D_ResImage>("ImageCamp")->SetResID(Player_Camp::GetImgResByTypeId(u8(camp)));
    cell.TextId("Lvl", Phrase::ShortLevel, protectorOf(camp));
    cell.SetGray(!isActive());
    // Must follow SetGray, so that the selection mark keeps its colour even when the rest of the
    // cell is grey.
    cell.Grey("CanvasSelected", false);
}

// ---- the camp on the left

void HeroCampFrame::_updateInfo_Left() {
    // Needs a chosen camp; _updateUI returns earlier if there is none.
    auto* left = Get<D_Canvas>("InfoCanvs.CanvasHero.LeftCanvs");
    // The number of table rows is the highest level: with 10 rows, level 10 can't be raised.
    const bool isHighest = _level() >= int(m_pCurCamp->levels.size());
    left->Image("Img", m_pCurCamp->Icon_a);
    left->TextId("NameCanvs.Name", m_pCurCamp->NameID);
    left->Get<D_ResImage>("NameCanvs.ImgCamp")->SetResID(Player_Camp::GetImgResByTypeId(_camp()));
    left->Text("NameCanvs.LvlCanvs.Lvl", "%d", _level());
    Image("#Tab0.CanvasNormal.Image_2", "ui/res/Protector/icon_camp_%d.png", _camp());
    Image("#Tab0.CanvasSelected.Image_2", "ui/res/Protector/icon_camp_light_%d.png", _camp());
    Image("#HeroBg", "ui/res/HeroNew/bg_%s.png", Hero::GetHeroCampBg(_camp()));
    left->TextId("GoUpgradeBtn.Label", _level() ? Phrase::Upgrade : Phrase::Activate);
    // Only the background turns grey. The button still takes taps, and _goUpgrade then tells that
    // the highest level is reached.
    left->Grey("GoUpgradeBtn.BkgImg", isHighest);
    left->Grey("Img", !_level());
    D_Control* picture = left->Get("Img");
    // Each refresh passes here, so the running animation is stopped and the scale it left behind
    // is reset before a new one may start.
    picture->stopAllActions();
    picture->setScale(1);
    if (_level()) PlayBreathingAnim(picture);
}

void HeroCampFrame::_goUpgrade() {
    // At level 0 the same button asks for activation, matching the label set in _updateInfo_Left.
    if (!_level()) return RequestProtectorActivate();
    if (_level() >= int(m_pCurCamp->levels.size())) return ShowMsg(Phrase::HighestLevel);
    ChangeTab(CampTab_Upgrade);
}

// ---- prices

// A player with too little merit pays with reputation instead: 1 for 50.
TypeResInfoBig HeroCampFrame::PayableCost(TypeResInfoBig cost) {
    // The whole price is converted, not just the missing part: a player with 90 merit who owes 100
    // pays for all 100 in reputation.
    if (cost.kind != GoodsKind::Merit || IsPlayerTypeResEnough(&cost)) return cost;
    return {GoodsKind::Reputation, 1, Rules::InReputation(cost.amount)};
}

// Money and crystal are the two kinds that can be bought on the spot, so a shortage of just one of
// them gets a status of its own. Any other shortage, or both at once, gives CampCost_Short. An
// empty list counts as covered. Each of the two kinds should be listed at most once, since a later
// entry overwrites the result of an earlier one.
ERROR_CAMP_UPGRADE HeroCampFrame::getUpgradeCostStatus(const std::vector<TypeResInfoBig>& costs) {
    bool hasMoney = true, hasCrystal = true;
    for (const TypeResInfoBig& listed : costs) {
        const TypeResInfoBig cost = PayableCost(listed);
        const bool isCovered = IsPlayerTypeResEnough(&cost);
        if (cost.kind == Pay_Money)
            hasMoney = isCovered;
        else if (cost.kind == Pay_Crystal)
            hasCrystal = isCovered;
        else if (!isCovered)
            return CampCost_Short;
    }
    // Money short and crystal covered gives CampCost_MoneyShort; both short gives CampCost_Short,
    // as _canPay offers only one kind per payment.
    if (!hasMoney) return hasCrystal ? CampCost_MoneyShort : CampCost_Short;
    return hasCrystal ? CampCost_Covered : CampCost_CrystalShort;
}

// Takes the first entry of that kind. A kind that isn't listed gives 0, and so does a negative
// amount.
int HeroCampFrame::getCostResNum(const std::vector<TypeResInfoBig>& costs, int kind) {
    const auto cost = std::ranges::find(costs, kind, &TypeResInfoBig::kind);
    return cost == costs.end() ? 0 : std::max(cost->amount, 0);
}

// On false the caller just stops. If a payment was offered, the action goes on later through the
// callback in s_payments, not through the caller.
bool HeroCampFrame::_canPay(const std::vector<TypeResInfoBig>& costs, E_PayAlertType payment, int refusal) {
    const ERROR_CAMP_UPGRADE status = getUpgradeCostStatus(costs);
    if (status == CampCost_Covered) return true;
    if (status == CampCost_Short) {
        ShowMsg(refusal);
        return false;
    }
    // Only the two single shortages are left here.
    const E_PayInfoType missing = status == CampCost_MoneyShort ? Pay_Money : Pay_Crystal;
    // Passes the full price in the missing kind, not the difference from what the player owns.
    PayAlertFrame::m_pThis->DoPay(missing, getCostResNum(costs, missing), payment, {}, this, true);
    return false;
}

// The button is grey if the player can't pay, not even with starlight for the missing part.
void HeroCampFrame::_enableBtn(const std::string& button, ERROR_CAMP_UPGRADE status) {
    // This changes only the look; taps are governed by SetTouchEnable. Callers also pass
    // CampCost_Short to grey the button for other reasons, such as a request under way or a star
    // that can't be lit.
    Grey(button + ".BkgImg", status == CampCost_Short);
}
