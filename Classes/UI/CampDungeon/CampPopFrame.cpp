/*
 * Lets the player buy a spell for the fight with the camps' boss or sell the one held, and shows
 * the season's rewards in a separate dialog. Show sets m_tab, which picks the panel, and m_buff,
 * which is the chosen offer when buying and the held spell when selling. A sale is requested
 * directly, while a purchase goes through PayAlertFrame first.
 */
#include "Classes/UI/CampDungeon/CampPopFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_CampBoss.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/CampDungeon/CampBossFrame.h"
#include "Classes/UI/Common/AlertSimpleItemFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"

#define OFFER "MainFrame.CanvasBuyBuff"
#define HELD "MainFrame.CanvasSoldBuff"
constexpr int LookCloser = 51;

// The level is that of the skill behind the spell's first magic level, or 1 if one of the two rows
// is missing.
static int levelOf(int buff) {
    const T_MagicLvlInfo* magic = StaticDB::GetMagicLvlInfo(u16(buff), 1);
    const T_SkillInfo* skill = magic ? StaticDB::GetSkillInfo(u16(magic->SkillID)) : nullptr;
    return skill ? skill->Lvl : 1;
}

static void showRewards() {
    constexpr int ForRank = 125654;
    const auto& season = Player_Camp::m_pThis->GetBossSeason();
    std::vector<TypeResInfo> rewards;
    for (const TypeResInfo reward : season.rewards()) rewards.push_back(reward);
    auto* dialog = AlertSimpleItemFrame::m_pThis.get();
    // The dialog grants nothing itself: its callback asks the server for the reward.
    dialog->Show(LookCloser, FormatText(GetTextInfo(ForRank), {season.rewardRank}),
                 [] { Player_Camp::m_pThis->RequestGetCampBossReward(); });
    dialog->SetButtonOKTextId(Phrase::Claim);
    dialog->SetItems(rewards);
}

void CampPopFrame::Show(E_CampPopFrameTab tab, int buff) {
    // Returns before m_tab is set, so _initData has only the buying and selling panels to tell
    // apart.
    if (tab == CampPop_Reward) return showRewards();
    m_tab = tab;
    m_buff = buff;
    BaseFrame::Show();
}

void CampPopFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);  // gets touches before the screen below
    Click("MainFrame.CloseImg", [this] { Close(false); });
    ForEach(OFFER ".ItemCanvas%d", 1, 3, [this](D_Canvas& cell, int n) {
        cell.OnClick([this, n](D_Control*) {
            // The index isn't tested here: it relies on _fillOffers hiding the cells that have no
            // offer.
            m_buff = StaticDB::GetCampBossSettings().MagicId[size_t(n) - 1].magic;
            _fillOffers();
        });
    });
    Click(OFFER ".BtnBuy", &CampPopFrame::_buy);
    Click(HELD ".BtnSold", [this] {
        RequestCampBossBuyInfo(m_buff, Trade_SellBuff);
        Close(false);
    });
    HideLeftovers({"MainFrame.CanvasReward"});  // rewards have a dialog of their own
}

void CampPopFrame::_setText() {
    TextId(HELD ".TipLabel", 125655);
    TextId(HELD ".BtnSold.Label", 15);
}

void CampPopFrame::_initData() {
    constexpr int Spells = 125656;
    Visible({{OFFER, m_tab == CampPop_Buy}, {HELD, m_tab == CampPop_Sell}});
    TextId("MainFrame.TitleLabel", m_tab == CampPop_Buy ? Spells : LookCloser);
    m_tab == CampPop_Buy ? _fillOffers() : _fillHeld();
}

// ---- spells for sale

void CampPopFrame::_fillOffers() {
    const std::vector<T_CampBossBuff>& offers = StaticDB::GetCampBossSettings().MagicId;
    // CampBossFrame passes 0 when the player has no spell. The first offer is then chosen, so that
    // a text and a price can be shown at once; later calls keep the player's choice.
    if (!m_buff && !offers.empty()) m_buff = offers[0].magic;
    ForEach(OFFER ".ItemCanvas%d", 1, 3, [&](D_Canvas& cell, int n) {
        // With 2 offers the third cell is hidden and left before offers[2] would be read.
        cell.setVisible(n <= int(offers.size()));
        if (!cell.isVisible()) return;
        const int buff = offers[size_t(n) - 1].magic;
        if (cell.GetControl("Img")) cell.Image("Img", Player_Camp::GetBuffUIRes(buff));
        cell.TextId("Lv", Phrase::Lv, levelOf(buff));
        cell.Visible("select", buff == m_buff);
    });
    const T_MagicLvlInfo* magic = StaticDB::GetMagicLvlInfo(u16(m_buff), 1);
    const T_CampBossBuff* chosen = StaticDB::GetCampBossBuffPrice(m_buff);
    // If either row is missing, the former text and price stay.
    if (!magic || !chosen) return;
    TextId(OFFER ".ContentLabel", magic->TextId);
    Text(OFFER ".BtnBuy.Canvas.Label", "%d", chosen->price);
    CentreRow(Get<D_Canvas>(OFFER ".BtnBuy.Canvas"), 4);
}

void CampPopFrame::_buy() {
    const T_CampBossBuff* chosen = StaticDB::GetCampBossBuffPrice(m_buff);
    Close(false);
    if (!chosen) return;
    // The spell travels with the order as its first value, from which the payment for
    // PayAlert_AddCampBossEntries sends the purchase. The boss window is given as the caller,
    // because this one is already closed.
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, chosen->price, PayAlert_AddCampBossEntries, {m_buff},
                                  CampBossFrame::m_pThis);
}

// ---- the player's spells

void CampPopFrame::_fillHeld() {
    const T_MagicLvlInfo* magic = StaticDB::GetMagicLvlInfo(u16(m_buff), 1);
    // An unknown spell leaves the panel as it was.
    if (!magic) return;
    Image(HELD ".ItemCanvas.Img", Player_Camp::GetBuffUIRes(m_buff));
    TextId(HELD ".ItemCanvas.Lv", Phrase::Lv, levelOf(m_buff));
    // The control may be absent from the layout, hence the test for null.
    if (D_Control* ground = GetControl(HELD ".ItemCanvas.ImageNumBg")) ground->setVisible(IsArial());
    TextId(HELD ".ContentLabel", magic->TextId);
}
