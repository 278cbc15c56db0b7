/*
 * Presents upgrade plans as tabs and sells the chosen one. Refresh hides the plans that aren't
 * offered and settles which one is chosen, then _selTab splits that plan into its heroes, shown in
 * an area of their own, and its other gifts, shown one page at a time by _selPage. The state is
 * the plan's index, the page's index and the list of pages, which _selTab rebuilds. _buy runs its
 * checks and then asks for confirmation in one of two ways.
 */
#include "Classes/UI/Shop/NewHelicopterPlanFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Mail/Player_Email.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_UpgradePlan.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/NodePicture.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Shop/NewHelicopterPlanPreviewFrame.h"
#include "engine/Log.h"
#include "map/INode.h"
#include "map/NodeManager.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/PartAt.h"

constexpr int LastPlan = 3;

void NewHelicopterPlanFrame::_initUI() {
    constexpr int Help = 1713;
    Get<D_Canvas>("#Tabs")->ForEach("T_%d", 1, LastPlan, [this](D_Canvas& tab, int n) {
        tab.OnClick([this, n](D_Control*) {
            // Reset here and not in _selTab, because Refresh also calls _selTab and should leave
            // the player on the same page.
            m_page = 0;
            _selTab(n - 1);
        });
    });
    const auto view = [this] {
        // A plan with heroes alone has no pages, and then there is nothing to view.
        if (m_page < m_pages.size()) _view(m_pages[m_page]->TypeID);
    };
    Click("#HeroView", [this] { _view(Upgrade_Heroes); });
    Click("#View", view);
    Click("#Map", view);
    // This button shows only above page 0, so the subtraction doesn't go below zero.
    Click("#Pre", [this] { _selPage(m_page - 1); });
    Click("#Next", [this] { _selPage(m_page + 1); });
    Click("#MapClose", [this] { _showMap(""); });
    Click("#Buy", &NewHelicopterPlanFrame::_buy);
    Click("#BtnHelp", [] { AlertSimpleDescFrame::m_pThis->Show(Phrase::Notice, Help); });
}

void NewHelicopterPlanFrame::_setText() {
    // Refresh moves the tabs, so their places are noted here and read again only for a new reading
    // side.
    if (!m_readingSide.IsNew()) return;
    m_tabPlaces.clear();
    Get<D_Canvas>("#Tabs")->ForEach("T_%d", 1, LastPlan,
                                    [this](D_Canvas& tab, int) { m_tabPlaces.push_back(tab.getPosition()); });
}

void NewHelicopterPlanFrame::_initData() {
    Listen({DiamondsChanged, BattlePowerChanged, UpgradePlansChanged}, &NewHelicopterPlanFrame::Refresh);
    m_plan = 0;
    m_page = 0;
    _showMap("");
    Refresh();
}

void NewHelicopterPlanFrame::Refresh() {
    const Player_UpgradePlan* offers = Player_UpgradePlan::m_pThis;
    if (!IsShow()) return;
    if (!offers->IsShowUpgrade()) return Close(false);
    // Counts visible tabs only, so they close up without gaps: if the first and third plans are
    // offered, the third tab takes the second place.
    size_t place = 0;
    Get<D_Canvas>("#Tabs")->ForEach("T_%d", 1, LastPlan, [&](D_Canvas& tab, int n) {
        const size_t plan = size_t(n - 1);
        tab.setVisible(offers->IsOffered(plan));
        if (!offers->IsOffered(plan)) return;
        tab.setPosition(m_tabPlaces[place++]);
        if (tab.GetControl("Label")) tab.TextId("Label", StaticDB::GetUpgradeInfos()[plan].Text);
    });
    // A plan still on offer stays chosen; otherwise the search starts at the first. With only plan
    // 2 on offer, an m_plan of 1 goes to 0 and then climbs to 2. The loop needs at least one
    // offered plan to end.
    if (!offers->IsOffered(size_t(m_plan))) m_plan = 0;
    while (!offers->IsOffered(size_t(m_plan))) ++m_plan;
    _selTab(m_plan);
}

void NewHelicopterPlanFrame::_selTab(int plan) {
    m_plan = plan;
    Get<D_Canvas>("#Tabs")->ForEach("T_%d", 1, LastPlan, [&](D_Canvas& tab, int n) {
        tab.Visible({{"S", n - 1 == plan}, {"N", n - 1 != plan}});
    });
    TextId("#T", _plan().Text);
    // The pages point into the plan's own sections and keep their order; the heroes' section is
    // left out, so page numbers don't count it.
    const T_UpgradeType* heroes = nullptr;
    m_pages.clear();
    for (const T_UpgradeType& section : _plan().types)
        section.TypeID == Upgrade_Heroes ? void(heroes = &section) : m_pages.push_back(&section);
    _showHeroes(heroes);
    // The page is kept if the new list still has it. With no pages this passes 0, which _selPage
    // accepts.
    _selPage(m_page < m_pages.size() ? m_page : 0);
    _showPrice();
}

void NewHelicopterPlanFrame::_showHeroes(const T_UpgradeType* heroes) {
    Visible("#HeroCanvas", heroes);
    if (!heroes) return engine::log("NewHelicopterPlanFrame: plan %d has no heroes", _plan().Type);
    Image("#Hero", heroes->Icon);
    PlayBreathingAnim(Get("#Hero"));
    if (GetControl("#HeroTitle")) TextId("#HeroTitle", heroes->Text1);
    ScrollText("#HeroTxt", GetTextInfo(heroes->Text2));
}

void NewHelicopterPlanFrame::_showPrice() {
    const int price = _plan().Price;
    // A price of 0 switches the button to its other picture and text and hides the amount.
    Visible({{"#Buy.Img_1", !price}, {"#Buy.Txt", !price}, {"#Buy.Img_2", price > 0}, {"#Buy.A", price > 0}});
    Price("#Buy.A.Num", price, GetMainPlayer()->GetDiamond());
}

// ---- gifts other than heroes

void NewHelicopterPlanFrame::_selPage(size_t page) {
    constexpr float Gap = 8;
    m_page = page;
    // False when the plan has no pages, even for page 0.
    const bool isThere = page < m_pages.size();
    Visible({{"#Next", page + 1 < m_pages.size()}, {"#Pre", page > 0}});
    if (D_Control* ground = GetControl("#Page")) ground->setVisible(isThere);
    auto* dots = Get<D_Canvas>("#Pages");
    // Dots are added but never removed: going from two dots to four pages clones the first dot as
    // P2 and P3. A later plan with three pages hides the last one. The layout must supply at least
    // one dot to clone.
    for (size_t i = dots->GetControls().size(); i < m_pages.size(); ++i)
        dots->Append(PartAt(dots, 0)->Clone(), FormatText("P%d", {i}));
    for (size_t i = 0; i < dots->GetControls().size(); ++i) {
        auto* dot = PartAt<D_Canvas>(dots, i);
        dot->setVisible(i < m_pages.size());
        dot->Image("a",
                   i == page ? "ui/res/NewHelicopterPlan/circle_light.png" : "ui/res/NewHelicopterPlan/circle.png");
    }
    // Done after the loop, when it is settled which dots are visible.
    CentreRow(dots, Gap);
    if (!isThere) return Visible({{"#View", false}, {"#Map", false}, {"#Info", false}});
    const T_UpgradeType& section = *m_pages[page];
    const bool isMap = section.TypeID == Upgrade_Map;
    TextId("#T_1", section.Text1);
    Visible({{"#View", isMap || section.HasEntries()}, {"#Map", isMap}, {"#Info", !isMap}});
    isMap ? Image("#Map", section.Icon) : _showInfo(section);
}

// Shows a moving figure, the badge of a rank, or a picture. There is a place for each kind of gift, by its tag, and for
// figures, with the tag 0.
void NewHelicopterPlanFrame::_showInfo(const T_UpgradeType& section) {
    constexpr float Size = 0.4f;
    auto& info = *Get<D_Canvas>("#Info");
    const bool isRank = section.TypeID == Upgrade_Nobility;
    // The same field holds a rank's id for nobility and a map node's id for other gifts, so the
    // kind of gift is tested before either lookup.
    const T_NobilityInfo* rank = isRank ? StaticDB::GetNobilityInfo(section.node.id) : nullptr;
    INode* figure = !isRank && section.node.id
                        ? NodeManager::GetInstance()->GetNode(section.node.id, section.node.amount)
                        : nullptr;
    info.Visible("Pw", rank);
    ScrollText("#Txt", GetTextInfo(section.Text2));
    if (rank) info.Text("Pw.N", FormatThousandsSeparator(rank->Might));
    if (figure) {
        figure->PlayWithoutMap();
        figure->Play(0);
    }
    for (D_Control* place : info.Get<D_Canvas>("Imgs")->GetControls()) {
        // A figure takes the place tagged 0 whatever the gift's kind; without one, the kind itself
        // is the tag. A gift whose kind has no place shows no picture.
        place->setVisible(place->getTag() == (figure ? 0 : section.TypeID));
        if (!place->isVisible()) continue;
        // A place may be something other than an image; it is then shown just as the layout has
        // it.
        auto* picture = dynamic_cast<D_Image*>(place);
        if (figure)
            ShowNode(place, figure, Size);
        else if (picture)
            picture->SetImage(rank ? rank->Icon : section.Icon);
    }
}

void NewHelicopterPlanFrame::_showMap(const std::string& picture) {
    Visible("#MapTip", !picture.empty());
    if (!picture.empty()) Image("#MapImg", picture);
}

void NewHelicopterPlanFrame::_view(int section) {
    // The map's picture comes from the current page, so this branch needs a valid m_page; the
    // callers check it before passing a page's section.
    section == Upgrade_Map ? _showMap(m_pages[m_page]->Icon)
                           : NewHelicopterPlanPreviewFrame::m_pThis->Show(_plan(), section);
}

// ---- buying

void NewHelicopterPlanFrame::_buy() {
    constexpr int Strong = 1734, NoPlaces = 34617, Question = 1728;
    const T_UpgradeInfo& plan = _plan();
    Player* player = my<Player>();
    if (player->GetDiamond() < plan.Price) return AlertFrame::m_pThis->Show(Alert_NoDiamond, true);
    // The plan is for weaker players: battle power equal to PowerMiss is already too much.
    if (Refuse(player->GetBattlePower() >= u32(plan.PowerMiss), Strong)) return;
    if (!Player_Email::m_pThis->ChecktGoodsEmailCount(plan.Mail, Phrase::NoRoom)) return;
    // Counts the hero places there would be after the purchase. With a maximum of 300, 290
    // unlocked and a HeroSpace of 20, only 10 more can open; with 5 empty places that makes 15,
    // enough for a HeroLimit of 15 but not 16. The clamp keeps a player beyond the maximum from
    // losing places in this sum.
    const int lockable = StaticDB::GetHeroSettings().MaxChargeHeroNum - int(player->GetUnlockedHeroGridNum());
    const int places = int(player->GetEmptyHeroGridNum()) + std::clamp(lockable, 0, plan.HeroSpace);
    if (Refuse(places < plan.HeroLimit, NoPlaces)) return;
    // The last plan is confirmed in the payment alert, the others by a plain question.
    if (plan.Type == LastPlan)
        return PayAlertFrame::m_pThis->DoPay(Pay_Diamond, plan.Price, PayAlert_BuyUpgradePlan, {plan.Type});
    AlertFrame* question = AlertFrame::m_pThis;
    question->setAlertType(Alert_Own);
    // Only the plan's type is captured, by value, since the answer comes after this method may
    // have returned.
    question->setAlertBoolCallBack([type = plan.Type](bool confirmed) {
        if (confirmed) RequestUpgradeStart(type);
    });
    question->SetTipsInfo(Phrase::Notice, Question, Phrase::Ok, true);
}

// Number 0 of the order is the plan's type that _buy passed to DoPay.
static const PayTypes s_payments({{PayAlert_BuyUpgradePlan,
                                   {.parameters = 1, .pay = [](auto& order) { RequestUpgradeStart(order[0]); }}}});
