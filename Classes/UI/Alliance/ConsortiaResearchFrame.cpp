/*
 * Lets the player look at the alliance's blessings, buy one for himself for a time and, with the
 * right to do so, raise its level for the alliance. _showPage switches between the page with all
 * blessings and the page of the one in m_selected, and redraws the chosen page. isLocked, canRaise
 * and _statusOf decide what is offered, and the click handlers test again before they act. Buying
 * goes through the payment dialog and s_payments, raising through a confirmation.
 */
#include "Classes/UI/Alliance/ConsortiaResearchFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Alliance/Player_Domain.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/NetCenter/DomainHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/ExitFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Payment/PayType.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/Lacking.h"

// order[0] is the blessing's id, as _buy passes it. An unknown id gives an empty text.
static std::string nameOfBuff(const T_PayOrder& order) {
    constexpr int Take = 115042;
    const T_BuffInfo* buff = StaticDB::GetBuffInfo(order[0]);
    return buff ? FormatText(GetTextInfo(Take), {GetTextInfo(buff->NameID)}) : "";
}

// _buy names this entry by PayAlert_AllianceBuff. Its two parameters are the two values that _buy
// hands over, and they go on to the server in the same order.
static const PayTypes s_payments({
    {PayAlert_AllianceBuff,
     {.message = nameOfBuff,
      .paidWith = Pay_OwnConsortiaWealth,
      .parameters = 2,
      .pay = [](auto& order) { RequestDomainBuyBuffer(order[0], order[1]); },
      .showsCaller = true}},
});

constexpr size_t Places = 2;
constexpr int NeedsLibrary = 34016;

static const MSG_RESP_CONSORTIAMYSELF& own() { return *GetMainPlayer()->GetConsortiaMySelf(); }
static const std::map<i32, float>& owned() { return my<Player_Domain>()->GetDomainBuffs(); }

constexpr int LevelName = 34071;

// Outside the alliance's domain everything is locked. Inside, the library's level must reach
// FrontID; a missing library counts as level 0, so only a blessing with FrontID 0 is then open.
static bool isLocked(const T_BuffInfo& buff) {
    constexpr u16 Library = 222;
    const Building* library = GetConsortiaPlayer()->GetBuildingByBaseId(Library);
    return GameLogic::m_pThis->GetState() != State_AllianceDomain || buff.FrontID > (library ? library->level : 0);
}

// Tests the lock of the present level only. The next level may still be locked, which _showBuff
// and _raise look at themselves.
static bool canRaise(const T_BuffInfo& buff) {
    return !isLocked(buff) && StaticDB::GetBuffInfoNextLvl(buff.ID) &&
           my<Player_Domain>()->HaveConsortiaAuthority(Alliance_UpgradeBlessing);
}

// The blessings, each with the level that the alliance has, or with the first.
static std::vector<const T_BuffInfo*> research() {
    if (!own().IsIn()) return {};
    std::map<u8, const T_BuffInfo*> kinds;
    // Tries the ids from 1 to 255. try_emplace keeps the first hit, so each group starts with its
    // lowest id. The counter is an int because a u8 could never pass 255 and end the loop.
    for (int id = 1; id <= UINT8_MAX; ++id)
        if (const T_BuffInfo* buff = StaticDB::GetBuffInfo(id)) kinds.try_emplace(buff->GroupID, buff);
    // Here the assignment overwrites: if ids 1 to 3 formed one group and the alliance had 3, the
    // list would show 3 instead of 1.
    for (int i = 0; i < std::min<int>(own().buffCount, int(own().buffs.size())); ++i)
        if (const T_BuffInfo* buff = StaticDB::GetBuffInfo(own().buffs[i])) kinds[buff->GroupID] = buff;
    std::vector<const T_BuffInfo*> all;
    for (const auto& [group, buff] : kinds) all.push_back(buff);
    return all;
}

void ConsortiaResearchFrame::_initUI() {
    constexpr int OwnWealth = 19;  // the resource that a touch explains
    Click("BackImg", [this] { _showPage(Page_All); });
    // _IconClick receives only the icon, so the tag carries which resource is meant.
    Get("CanvasMain.CanvasTop.SelfWealthCanvs.Image")->setTag(OwnWealth);
    Click("CanvasMain.CanvasTop.SelfWealthCanvs.Image", [this](D_Control* icon) { _IconClick(icon); });
    Click("CanvasBuffInfo.UpgradeCanvs", &ConsortiaResearchFrame::_raise);
    WriteTexts(*this, {{"CanvasBuffInfo.CanvsTop.LevelLabel", LevelName}, {"CanvasBuffInfo.UpgradeBtnTip", 60021}});
    m_owned.Bind(this, "CanvasMain.CanvasTop.ListBoxMagic", &ConsortiaResearchFrame::_fillOwned);
    m_buffs.Bind(this, "CanvasMain.CanvasMagic.ListBoxMagicInfo", &ConsortiaResearchFrame::_fillBuff);
    m_buffs.OnClick(this, &ConsortiaResearchFrame::_buy);
    m_buffs.SetIgnoreHighlightedClick(false);
}

void ConsortiaResearchFrame::_initData() {
    _showPage(Page_All);
    StepManager::m_pThis->CheckGuideByFormShow(Guide_ConsortiaBuff);
}

void ConsortiaResearchFrame::_showPage(E_Page page) {
    constexpr int Blessings = 115021;
    // _showBuff uses the entry without a test, so an unknown id must be stopped here.
    if (page == Page_Buff && !StaticDB::GetBuffInfo(m_selected)) return;
    m_page = page;
    Visible({{"CanvasMain", page == Page_All}, {"CanvasBuffInfo", page == Page_Buff}, {"BackImg", page == Page_Buff}});
    if (page == Page_Buff) return _showBuff();
    SetTitle(GetTextInfo(Blessings));
    Text("CanvasMain.CanvasTop.SelfWealthCanvs.Label", "%d", my<Player_Wealth>()->GetConsortiaWealth());
    std::vector<int> places;
    for (const auto& [buff, seconds] : owned())
        if (places.size() < Places) places.push_back(buff);
    // Fills up with zeros, which _fillOwned shows as free places: one active blessing gives its id
    // and a 0.
    places.resize(Places);
    m_owned.BindItemDatas(places);
    m_buffs.BindItemDatas(research(), true);
}

void ConsortiaResearchFrame::Update(float) {
    if (m_page != Page_All) return;
    // Fills the cells again so that their remaining time counts down. A place without a cell at
    // the moment is skipped.
    for (int i = 0; i < m_owned.Count(); ++i)
        if (D_Canvas* cell = m_owned.GetCellByIndex(i)) m_owned.UpdateItemCell(cell);
}

void ConsortiaResearchFrame::RespDomainBuffUpgrade(int buff) {
    // The selection moves to the reported blessing, so an open detail page shows that one. An
    // unknown id leaves the selection alone, but the page is still redrawn.
    if (StaticDB::GetBuffInfo(buff)) m_selected = buff;
    _showPage(m_page);
}

void ConsortiaResearchFrame::_fillOwned(D_Canvas& cell, int id) {
    const T_BuffInfo* buff = StaticDB::GetBuffInfo(id);
    cell.Visible({{"IconImg", buff}, {"ImgCancel", buff}});
    if (D_Control* none = cell.GetControl("LabelNone")) none->setVisible(!buff);
    const int left = int(my<Player_Domain>()->GetDomainBuffSurplusTime(id));
    // The text is also set when no time is left, which clears what the cell showed before.
    cell.Text("LabelTime", left > 0 ? FormateTimeTrim(left, 3) : "");
    if (!buff) return;
    cell.Image("IconImg", buff->ImageIcon);
    cell.Click("ImgCancel", [id, this] { AlertFrame::m_pThis->Show(Alert_CancelResearchBuff, {id, 1}, this); });
}

// ---- all kinds

ConsortiaResearchFrame::E_Status ConsortiaResearchFrame::_statusOf(const T_BuffInfo& buff) const {
    // The first reason that applies wins: a blessing that is already active is reported as such
    // even if the player could no longer pay for it.
    if (isLocked(buff)) return Buff_Locked;
    if (owned().contains(buff.ID)) return Buff_Owned;
    if (my<Player_Wealth>()->GetConsortiaWealth() < buff.CostMoney) return Buff_TooDear;
    // With both places taken nothing more can be bought, however rich the player is.
    return owned().size() >= Places ? Buff_NoPlace : Buff_ForSale;
}

void ConsortiaResearchFrame::_fillBuff(D_Canvas& cell, const T_BuffInfo* buff) {
    const bool locked = isLocked(*buff);
    cell.Image("IconImg", buff->ImageIcon);
    cell.Image("InfoImg", canRaise(*buff) ? "ui/res/btn_upgrade.png" : "ui/res/btn_info.png");
    for (const char* part : {"IconImg", "InfoImg", "BkgImg", "LockImg"}) cell.Grey(part, locked);
    cell.TextId("NameLabel", buff->NameID);
    cell.Visible({{"LabelLockTip", locked}, {"LockImg", locked}, {"InfoCanvas", !locked}});
    cell.TextId("LabelLockTip", NeedsLibrary, buff->FrontID);
    WriteTexts(cell, {{"InfoCanvas.LevelLabel", LevelName}});
    cell.Text("InfoCanvas.LevelNumLabel", "%d", buff->Level);
    // The last value is 0 only if the wealth is what stands in the way; otherwise it equals the
    // cost. A locked or active blessing is therefore not shown as too dear.
    cell.Price("InfoCanvas.PayNumLabel", buff->CostMoney, _statusOf(*buff) == Buff_TooDear ? 0 : buff->CostMoney);
    cell.Click("InfoImg", [this, id = buff->ID] {
        m_selected = id;
        _showPage(Page_Buff);
    });
}

void ConsortiaResearchFrame::_buy(const T_BuffInfo* buff) {
    // The status is the index, so the order here must follow E_Status, and a new status needs an
    // entry.
    constexpr std::array Refusals{0, 36143, 34274, 36121, 115052};  // by status
    const E_Status status = _statusOf(*buff);
    if (Refuse(status != Buff_ForSale, Refusals[status])) return;
    // The price comes from the player's own share of wealth, not from the alliance's.
    PayAlertFrame::m_pThis->DoPay(Pay_OwnConsortiaWealth, buff->CostMoney, PayAlert_AllianceBuff, {buff->ID, 0}, this);
}

// ---- the chosen blessing

void ConsortiaResearchFrame::_showBuff() {
    constexpr int LessDamage = 36117, MoreLoot = 36116;
    const T_BuffInfo& buff = *StaticDB::GetBuffInfo(m_selected);
    const T_BuffInfo* next = StaticDB::GetBuffInfoNextLvl(buff.ID);
    const std::string name = GetTextInfo(buff.NameID);
    SetTitle(next ? FormatText("%s (Lv%d - %d)", {name, buff.Level, next->Level})
                  : FormatText("%s Lv %d", {name, buff.Level}));
    D_Canvas& page = *Get<D_Canvas>("CanvasBuffInfo");
    page.Image("CanvsTop.CanvasItem.IconImg", buff.ImageIcon);
    page.Text("CanvsTop.LabelName", name);
    page.Text("CanvsTop.LevelNumLabel", "%d", buff.Level);
    page.TextId("ContentCanvs.ContentLabel", buff.TextId);

    // Only one effect is shown: lower damage if LowerHurt is above 0, otherwise the addition to
    // resources.
    const bool protects = buff.LowerHurt > 0;
    const auto effect = [protects](const T_BuffInfo& of) { return protects ? of.LowerHurt : of.ResourcesAddition; };
    // Some layouts have a list for this one line.
    D_Canvas* line = page.Get<D_Canvas>("CanvsTop");
    // Without such a list, or with a control of another type, the line is written straight into
    // CanvsTop.
    if (auto* list = dynamic_cast<D_ListBox*>(line->GetControl("InfoListBox"))) {
        // The page is drawn again after each upgrade, and old rows would otherwise pile up.
        list->RemoveAll();
        if (D_Canvas* row = list->Append()) line = row;
    }
    line->TextId("ItemTypeLabel", protects ? LessDamage : MoreLoot);
    // Shows the gain, not the next value: 5 now and 8 at the next level read 5% + 3%.
    if (next)
        line->Text("ItemValueLabel", "%d%% + %d%%", effect(buff), effect(*next) - effect(buff));
    else
        line->Text("ItemValueLabel", "%d%%", effect(buff));
    if (!IsArial()) {  // there the layout says where and how they stand
        line->Get<D_Label>("ItemTypeLabel")->SetColor({142, 219, 255});
        PlaceAfter(line->Get("ItemTypeLabel"), line->Get("ItemValueLabel"), 10);
    }

    const bool raises = canRaise(buff);
    page.Visible({{"UpgradeCanvs", raises}, {"UpgradeBtnTip", raises}});
    // From here on next is not null, because canRaise requires a further level.
    if (!raises) return;
    constexpr LackingColors Locked{{166, 166, 166}, {166, 166, 166}};
    // If the library is too low for the next level, the button stays visible but grey, and the
    // price loses its usual colours. _raise then explains which library level is needed.
    page.Grey("UpgradeCanvs.ImgBkg", isLocked(*next));
    // Raising is paid from the alliance's wealth, unlike buying.
    ShowPrice(page, "UpgradeCanvs.NumLabel", buff.UpgradeMoney, own().wealth,
              isLocked(*next) ? Locked : LackingColors());
}

void ConsortiaResearchFrame::_raise() {
    const T_BuffInfo* buff = StaticDB::GetBuffInfo(m_selected);
    const T_BuffInfo* next = StaticDB::GetBuffInfoNextLvl(m_selected);
    // At the highest level there is nothing to raise.
    if (!next) return;
    // The lock is tested before the wealth, so the player first learns about the library, even if
    // the alliance is also too poor.
    if (isLocked(*next)) return MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(NeedsLibrary), {next->FrontID}));
    if (Refuse(own().wealth < u32(buff->UpgradeMoney), Phrase::AllianceTooPoor)) return;
    // Only asks for confirmation; no request to the server is sent from here.
    ExitFrame::m_pThis->Show(Exit_UpgradeBuff, {m_selected}, this);
}
