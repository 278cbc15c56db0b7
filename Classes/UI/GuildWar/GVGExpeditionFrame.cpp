/*
 * Prepares the march of one team to a plot: it shows the way, its cost and the heroes' strength,
 * and sends the order. Show stores team and target, _initData binds the heroes, and
 * UpdateTopCanvas adds up the route and leaves its duration in m_seconds for _showArrival. Update
 * renews strength, arrival and the price of recovery while the frame is open. _needed supplies
 * both that price and the request of _recover, so the two agree. m_waitsUntil holds back a second
 * order of the same team for a moment.
 */
#include "Classes/UI/GuildWar/GVGExpeditionFrame.h"

#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/GuildWar/CityPicture.h"
#include "Classes/UI/GuildWar/GVGHeroRecoveryFrame.h"
#include "Classes/UI/GuildWar/GVGLineHeroes.h"
#include "Classes/UI/GuildWar/GVGSavings.h"
#include "Classes/UI/GuildWar/GVGTeamSelectFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/Lacking.h"

#define TOP "MainCanvas.CanvsTop."
#define CONTENT TOP "ContentCanvs."
#define POP "MainCanvas.CanvasPop"
constexpr float Gap = 5;

static GVGPlayer* world() { return GetGVGPlayer(); }
static StaticDB_GVG* tables() { return Player_GVG::m_pThis->GetDB(GVG_Present); }

void GVGExpeditionFrame::Show(u8 team, i32 target) {
    // Both are set before the frame opens, because _initData reads the team and, through
    // UpdateTopCanvas, the target.
    m_team = team;
    m_target = target;
    Show(true);
}

void GVGExpeditionFrame::_initUI() {
    Click(TOP "CertainBtn", &GVGExpeditionFrame::_march);
    if (D_Control* close = GetControl("MainCanvas.ButtonClose")) close->OnClick([this](D_Control*) { Close(true); });
    Click(
        "CanvasCloseTip", [this] { Visible(POP, false); }, Audio_None);
    // The height and the button's position are remembered before a long text can change them.
    // _offerRecovery measures from these values.
    m_popHeight = float(Get(POP ".Imgbk")->_height());
    m_popButton = Get(POP ".HPBtn")->getPositionY();
    for (const char* leads : {POP ".HPBtn", "#BottomCanvas.ButtonMore"})
        Click(leads, &GVGExpeditionFrame::_openRecovery);
    Click("#BottomCanvas.ButtonOneKey", &GVGExpeditionFrame::_recover);
    m_heroes.OnUpdate(this, &GVGExpeditionFrame::_updateHero);
    m_heroes.OnClick(this, &GVGExpeditionFrame::_offerRecovery);
    m_heroes.Bind(this, "#ListBoxHero", &GVGExpeditionFrame::_fillHero);
}

void GVGExpeditionFrame::_initData() {
    constexpr int Hand = 143003, March = 133005;
    const GVGLineup* lineup = world()->GetGVGLineup(m_team);
    std::vector<GVGClientHero*> heroes;
    if (lineup) heroes = lineup->heroes;
    Visible(POP, false);
    // Bound even when the team has no lineup, so that an empty list replaces the heroes of the
    // last team. _refreshBottom reads the heroes from this list and must come after it.
    m_heroes.BindItemDatas(heroes);
    const GVGLot* picked = world()->GetPickedLot();
    TextId(TOP "CertainBtn.Label", picked && picked->entrusts ? Hand : March);
    UpdateTopCanvas();
    _refreshBottom();
}

void GVGExpeditionFrame::Update() {
    if (!IsShow()) return;
    for (int i = 0; i < m_heroes.Count(); ++i) m_heroes.UpdateItemCell(m_heroes.GetCellByIndex(i));
    _showArrival();
    _refreshBottom();
}

// ---- the way

void GVGExpeditionFrame::UpdateTopCanvas() {
    const GVGLineup* lineup = world()->GetGVGLineup(m_team);
    if (!IsShow() || !lineup) return;
    const GVGLot *from = world()->GetLot(lineup->GetLotId()), *to = world()->GetLot(m_target);
    if (!from || !to) return;
    for (const auto& [place, lot] : {std::pair{"Canvas1", from}, std::pair{"Canvas2", to}}) {
        auto* canvas = Get<D_Canvas>(std::string(TOP "ExpeditionCanvs.") + place);
        canvas->Text("LabelName", lot->GetCityName());
        canvas->Text("Label", "(%d,%d)", lot->GetXY().x, lot->GetXY().y);
        ShowCity(*canvas, "Image", lot->GetCity());
    }
    CentreRow(Get<D_Canvas>(TOP "ExpeditionCanvs"), Gaps_Between);
    Get(TOP "ExpeditionCanvs.ImageArrow")->setRotationY(IsArial() ? 180 : 0);

    const std::vector<i32> route = world()->GetShortestRoute(from->GetId(), to->GetId());
    const float rate = world()->ExRealityMoveTime(from->GetId(), to->GetId());
    double distance = 0;
    // The share of time that is saved. A rate of 0.8 and a nobility rate of 1 leave 0.2, shown as
    // (-20%); with 1 and 1 nothing is saved and the label is hidden.
    const float less = 1 - rate * tables()->GetNobilityRate();
    i32 plain = 0, strength = 0;
    m_seconds = 0;
    // Adds up the steps between neighbouring plots, so a route of four plots has three. Writing i
    // + 1 on the left keeps an empty route from wrapping below zero; it then adds nothing.
    for (size_t i = 0; i + 1 < route.size(); ++i) {
        distance += tables()->GetMoveDist(route[i], route[i + 1]);
        m_seconds += tables()->GetRealityMoveTime(route[i], route[i + 1], true, rate);
        // The time without the rate is kept apart because the water is reckoned from it. A faster
        // march doesn't need less water.
        plain += tables()->GetMoveTime(route[i], route[i + 1], true);
        strength += tables()->GetMoveStrength(route[i], route[i + 1]);
    }
    const i32 limit = tables()->GetCitySettings().DistanceLimit;
    constexpr int UpTo = 36023;
    Text(CONTENT "CanvasDis.DistanceContentLab", "%0.1f", distance);
    // A distance equal to the limit is still allowed.
    ShowLacking(*this, CONTENT "CanvasDis.DistanceContentLab", distance > limit,
                {.enough = IsArial() ? engine::Color(152, 88, 32) : engine::Color()});
    TextId(CONTENT "CanvasDis.DistanceMaxLab", UpTo, limit);
    Text(CONTENT "CanvasTime.TimeContentLab", FormateDateTime(m_seconds, false));
    Visible(CONTENT "CanvasTime.TimeEXLab", less > 0);
    Text(CONTENT "CanvasTime.TimeEXLab", "(-%d%%)", int(std::lround(less * 100)));
    for (const char* row : {CONTENT "CanvasDis", CONTENT "CanvasTime"}) PlaceRow(Get<D_Canvas>(row), Gap);
    _showArrival();
    const i32 water = tables()->GetMoveNeedWell(plain, i32(lineup->heroes.size()));
    constexpr u16 Water = 124, Strength = 33;  // as item cells know them
    auto* thirst = Get<D_ItemNewCanvas>(CONTENT "CanvasResource.ItemNewCanvas1");
    thirst->SetRes(Water, {.count = water, .ownedCount = world()->GetResNum(GVGRes_Water)});
    const int saving = SavingOf(Saving_Water);
    thirst->SetTopLabel(saving > 0 ? FormatText("-%d%%", {saving}).c_str() : "");
    // A hero must have more strength than the way costs: at a cost of 10, a hero with 10 is too
    // weak and one with 11 is not. One such hero turns the number red.
    const bool isAnyTooWeak =
        std::ranges::any_of(lineup->heroes, [=](const GVGClientHero* hero) { return i32(hero->strength) <= strength; });
    auto* effort = Get<D_ItemNewCanvas>(CONTENT "CanvasResource.ItemNewCanvas2");
    effort->SetRes(Strength, {.count = strength});
    effort->Visible({{"LabelNum", !isAnyTooWeak}, {"LabelNum2", isAnyTooWeak}});  // the second one is red
    effort->Text("LabelNum2", "%d", strength);
    effort->Get<D_Label>("LabelNum2")->SetHorizontalAlignment(Text_Right);
    effort->setVisible(strength > 0);
    PlaceRow(Get<D_Canvas>(CONTENT "CanvasResource"), Gaps_Between);
}

void GVGExpeditionFrame::_showArrival() {
    // Counts from the present moment, so the arrival moves on while the player hesitates. Update
    // therefore writes it again.
    Text(CONTENT "EstimateContentLab", FormatTimeToDate(u32(ServerNow() + m_seconds), "%Y/%-m/%-d %H:%M"));
}

void GVGExpeditionFrame::_march() {
    constexpr i64 Patience = 2;
    GVGLot* target = world()->GetLot(m_target);
    const GVGLineup* lineup = world()->GetGVGLineup(m_team);
    if (!target || !lineup) return;
    const OptLineUp_Code code = world()->GetGotoLotCode(m_team, m_target);
    // A team that is already there may still go on if the plot is to be handed over to it. Other
    // codes show their message and leave the frame open.
    if (code != Opt_Fine && !(code == Opt_IsThere && target->entrusts))
        return GVGPlayer::ShowOptLineUpErrorCodeMsg(code);
    FrameManager::m_pThis->PopFrame(GVGTeamSelectFrame::m_pThis, false, true);  // it would come back from below
    Close(true);
    // Teams count from 1, so team 1 uses entry 0. The frame has closed by now, even if the order
    // is held back.
    i64& waitsUntil = m_waitsUntil[m_team - 1u];
    if (waitsUntil > ServerNow()) return;
    // After an order at second 100, another by the same team is dropped until second 102.
    waitsUntil = ServerNow() + Patience;
    const bool isNational = target->IsCityType(City_Kingdom, City_Gate2);
    // Own plots are held rather than attacked, and so are those of friends if they belong to the
    // national types.
    const bool holds = target->IsSelfFlot(false) || (isNational && target->IsFriendFlot(false));
    // The mark is cleared as it is sent, so the next march to this plot is an ordinary one.
    RequestGVGOperateLine(m_team, holds ? GVGOrder_Hold : GVGOrder_Attack, m_target,
                          std::exchange(target->entrusts, false));
}

// Starts or ends the wait for one team, or for all of them with -1. Ending it sets 0, which lets
// the next order through at once.
void GVGExpeditionFrame::SetTeamWaitingReply(int team, bool waits) {
    constexpr i64 Patience = 2;
    for (int each = 1; each <= GVGPlayer::Teams; ++each)
        if (team == -1 || team == each) m_waitsUntil[size_t(each) - 1] = waits ? ServerNow() + Patience : 0;
}

// ---- the heroes

void GVGExpeditionFrame::_fillHero(D_Canvas& cell, GVGClientHero* hero) {
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    if (Hero* own = GetMainPlayer()->GetHeroById(hero->id)) head->SetHero(own);
    head->ShowTalent(true);
    // Starts hidden, so that _updateHero sees a change for a weak hero and begins the blinking.
    cell.Visible("ImageWarning", false);
}

void GVGExpeditionFrame::_updateHero(D_Canvas& cell, GVGClientHero* hero) {
    constexpr u32 Weak = 50;
    const int most = tables()->GetStrength();
    const bool isWeak = hero->strength < Weak;
    // Acts on a change alone, or the blinking would be started anew at each update. Strength 49 is
    // weak, 50 is not.
    if (D_Control* warning = cell.Get("ImageWarning"); warning->isVisible() != isWeak) BlinkWarning(*warning, isWeak);
    cell.Get<D_HeroNewCanvas>("HeroNewCanvas")->ShowCamp(!isWeak);  // the camp's icon has the place of "IconNotify"
    cell.Visible({{"IconNotify", isWeak}, {"PowerCanvas", !hero->IsTired()}, {"TiredCanvas", hero->IsTired()}});
    cell.Get<D_ProgressEx>("PowerCanvas.ProPower")->SetMaximum(most);
    cell.Get<D_ProgressEx>("PowerCanvas.ProPower")->SetContentValue(int(hero->strength));
    cell.Text("PowerCanvas.Power", "%d/%d", hero->strength, most);
    cell.Text("TiredCanvas.TiredCD", FormateDateTimeWithOutHour(int(hero->rest)));
}

// The small window below a hero who lacks strength. A long text makes it grow downwards.
void GVGExpeditionFrame::_offerRecovery(D_Canvas& cell, GVGClientHero* hero) {
    constexpr int Lacks = 133036;
    const i32 lacks = tables()->GetStrength() - i32(hero->strength);
    Visible(POP, lacks > 0);
    if (lacks <= 0) return;
    auto* pop = Get<D_Canvas>(POP);
    const D_Control* head = cell.Get("HeroNewCanvas");
    // The hero's cell lies in a list with its own coordinates, so the place is converted through
    // those of the world.
    const engine::Point at = Get("MainCanvas")->toNode(head->toWorld({}));
    // Centred on the head: with a head 100 wide and a window 300 wide it starts 100 further left.
    // Its own height puts it below.
    pop->setPosition(at.x + float((head->_width() - pop->_width()) / 2), at.y - float(pop->_height()));
    pop->TextId("Tip", Lacks, lacks);
    auto* tip = pop->Get<D_Label>("Tip");
    // A text 60 high in a label of 40 gives 20. A shorter text gives 0, so the window never gets
    // smaller than it was.
    const float grown = std::max(std::floor(tip->getFontContentSize().height - float(tip->_height())), 0.f);
    D_Control* ground = pop->Get("Imgbk");
    // Reckoned from the remembered height, so repeated openings don't add up. The ground moves
    // down by what it grows, and the button goes with it.
    ground->setContentSize({float(ground->_width()), m_popHeight + grown});
    ground->setPositionY(-grown);
    pop->Get("HPBtn")->setPositionY(m_popButton - grown);
}

void GVGExpeditionFrame::_openRecovery() {
    Visible(POP, false);
    GVGHeroRecoveryFrame::m_pThis->Show(m_team);
}

// Lists what each hero lacks to full strength and leaves out those who lack nothing. With a
// maximum of 100, heroes at 100 and 70 give one entry of 30.
std::vector<MsgGVGHeroRecover> GVGExpeditionFrame::_needed() const {
    std::vector<MsgGVGHeroRecover> needed;
    for (const GVGClientHero* hero : m_heroes.GetItems()) {
        const i32 lacks = tables()->GetStrength() - i32(hero->strength);
        // One tired hero empties the whole list, so the team can't be recovered at all until he
        // has rested.
        if (hero->IsTired()) return {};
        if (lacks > 0) needed.push_back({hero->id, u16(lacks)});
    }
    return needed;
}

void GVGExpeditionFrame::_refreshBottom() {
    i32 cost = 0;
    // Heroes who lack 30 and 20 cost 200 food at a price of 4 for each point.
    for (const MsgGVGHeroRecover& hero : _needed()) cost += hero.strength * tables()->GetCitySettings().StrengtRec;
    const i32 food = world()->GetResNum(GVGRes_Food);
    const auto& heroes = m_heroes.GetItems();
    // none_of is true for an empty list, so that case needs its own check.
    Visible("#BottomCanvas.CanvasCost", !heroes.empty() && std::ranges::none_of(heroes, &GVGClientHero::IsTired));
    Text("#BottomCanvas.CanvasCost.NumLabel", "%d/%d", cost, food);
    ShowSaving(*this, "#BottomCanvas.CanvasCost.NumEXLabel", Saving_Food);
    CentreRow(Get<D_Canvas>("#BottomCanvas.CanvasCost"), Gap);
    // A price of 0 means that nobody needs strength or that someone is tired, and the button stays
    // off in both cases.
    Enable("#BottomCanvas.ButtonOneKey", cost > 0 && food >= cost);
}

void GVGExpeditionFrame::_recover() {
    std::vector<MsgGVGHeroRecover> needed = _needed();
    // The order goes by the low 16 bits of the id, so hero 65537 counts as 1 and comes before hero
    // 2.
    std::ranges::sort(needed, {}, [](const MsgGVGHeroRecover& hero) { return u16(hero.hero); });
    if (!needed.empty()) RequestGVGHeroRecover(needed, Player_GVG::m_pThis->GetGVGType());
}
