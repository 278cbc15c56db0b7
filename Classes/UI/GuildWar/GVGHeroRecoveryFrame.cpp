/*
 * Lets the player buy strength with food for the heroes of one line-up. Opening or refreshing
 * binds the line-up's heroes to the list and empties m_added, the shared plan of points to buy.
 * Taps on a hero or on the fill button only enlarge that plan; the cells, the price and the
 * remaining budget are then worked out from it again. Nothing is ordered until _confirm sends the
 * plan as one request.
 */
#include "Classes/UI/GuildWar/GVGHeroRecoveryFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/GuildWar/GVGExpeditionFrame.h"
#include "Classes/UI/GuildWar/GVGSavings.h"
#include "Classes/UI/Shop/TellLack.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ProgressEx.h"

#define BOTTOM "CanvasMain.BottomCanvs."
constexpr int IsTired = 133092, IsFull = 34354;

static StaticDB_GVG* tables() { return Player_GVG::m_pThis->GetDB(GVG_Present); }
static int food() { return GetGVGPlayer()->GetResNum(GVGRes_Food); }

static void sayTooLittle() {
    constexpr int Food = 133501;
    TellLackOf(GetTextInfo(Food));
}

void GVGHeroRecoveryFrame::Show(u8 team) {
    m_team = team;
    Show(true);
}

void GVGHeroRecoveryFrame::_initUI() {
    Click(BOTTOM "FillAddCanvs", &GVGHeroRecoveryFrame::_fillAll);
    Click(BOTTOM "ConfirmCanvs", &GVGHeroRecoveryFrame::_confirm);
    m_heroes.OnUpdate(this, &GVGHeroRecoveryFrame::_updateHero);
    m_heroes.Bind(this, "CanvasMain.HeroHpList", &GVGHeroRecoveryFrame::_fillHero);
}

void GVGHeroRecoveryFrame::_initData() { Refresh(); }

// Starts the plan anew. The old points have to go before the list and the price are drawn, since
// both read m_added. A closed window or an unknown line-up leaves everything untouched.
void GVGHeroRecoveryFrame::Refresh() {
    const GVGLineup* lineup = IsShow() ? GetGVGPlayer()->GetGVGLineup(m_team) : nullptr;
    if (!lineup) return;
    m_added.clear();
    m_heroes.BindItemDatas(std::vector(lineup->heroes), true);
    _updateBottom();
}

void GVGHeroRecoveryFrame::Update() {
    if (IsShow()) _updateCells();
}

void GVGHeroRecoveryFrame::_updateCells() {
    for (int i = 0; i < m_heroes.Count(); ++i) m_heroes.UpdateItemCell(m_heroes.GetCellByIndex(i));
}

void GVGHeroRecoveryFrame::_doClose() {
    FormBase::_doClose();
    if (auto* march = GVGExpeditionFrame::m_pThis.Shown()) march->UpdateTopCanvas();
}

// ---- the heroes

void GVGHeroRecoveryFrame::_fillHero(D_Canvas& cell, GVGClientHero* hero) {
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    if (Hero* own = GetMainPlayer()->GetHeroById(hero->id)) head->SetHero(own);
    head->ShowCamp(true);
    head->ShowTalent(true);
    cell.Click("AddCanvs", [this, hero] { _add(hero); });
}

void GVGHeroRecoveryFrame::_updateHero(D_Canvas& cell, GVGClientHero* hero) {
    const int most = tables()->GetStrength(), added = ValueOf(m_added, hero->id);
    cell.Text("OldPower", "%d/%d", hero->strength, most);
    cell.Text("NewPower", added ? FormatText("+%d", {added}) : "");
    // The first bar includes the planned points and the second shows the present strength alone:
    // with 40 of 100 and 10 planned, they stand at 50 and 40.
    for (const auto& [bar, value] :
         {std::pair("ProNewPower", int(hero->strength) + added), {"ProOldPower", int(hero->strength)}}) {
        cell.Get<D_ProgressEx>(bar)->SetMaximum(most);
        cell.Get<D_ProgressEx>(bar)->SetContentValue(value);
    }
    cell.Visible({{"TiredCanvas", hero->IsTired()}, {"OldPower", !hero->IsTired()}, {"NewPower", !hero->IsTired()}});
    cell.Text("TiredCanvas.TiredCD", FormateDateTimeWithOutHour(int(hero->rest)));
}

int GVGHeroRecoveryFrame::_lacks(const GVGClientHero& hero) const {
    return tables()->GetStrength() - int(hero.strength) - ValueOf(m_added, hero.id);
}

// Points that the food left after the plan still buys, rounded down: with 100 food, a price of 3
// and 20 points planned, (100 - 60) / 3 gives 13. The food may have fallen below the plan's cost
// meanwhile, hence the floor of 0. A price of 0 also yields 0, which avoids the division.
int GVGHeroRecoveryFrame::_affordable() const {
    const int price = tables()->GetCitySettings().StrengtRec;
    return price ? std::max((food() - _cost()) / price, 0) : 0;
}

void GVGHeroRecoveryFrame::_add(GVGClientHero* hero) {
    constexpr int Step = 10;
    // One tap gives at most Step points, and less near the top: a hero who lacks 4 gets 4, even if
    // 7 are affordable.
    const int lacks = _lacks(*hero), points = std::min({Step, lacks, _affordable()});
    // Tested before the points, as a full hero also comes out at 0 points and would otherwise be
    // reported as a lack of food.
    if (Refuse(hero->IsTired(), IsTired) || Refuse(lacks <= 0, IsFull)) return;
    if (points <= 0) return sayTooLittle();
    m_added[hero->id] += points;
    _updateCells();
    _updateBottom();
}

void GVGHeroRecoveryFrame::_fillAll() {
    bool isAnyTired = false, isAnyWeak = false;
    int points = 0;
    std::vector<GVGClientHero*> heroes = m_heroes.GetItems();
    std::ranges::sort(heroes, {}, &GVGClientHero::id);  // the last ones go short
    for (const GVGClientHero* hero : heroes) {
        isAnyTired |= hero->IsTired();
        // _affordable counts the points given so far, so it shrinks from hero to hero. At a price
        // of 2 with 30 food, heroes who lack 10 and 20 get 10 and 5, and then the loop ends.
        const int lacks = hero->IsTired() ? 0 : _lacks(*hero), added = std::min(lacks, _affordable());
        if (lacks <= 0) continue;
        isAnyWeak = true;
        points += added;
        if (added > 0) m_added[hero->id] += added;
        if (!_affordable()) break;
    }
    if (!Refuse(isAnyTired, IsTired) && !Refuse(!isAnyWeak, IsFull) && !points) sayTooLittle();
    _updateCells();
    _updateBottom();
}

// ---- the price

int GVGHeroRecoveryFrame::_cost() const {
    int cost = 0;
    for (const auto& [hero, points] : m_added) cost += points * tables()->GetCitySettings().StrengtRec;
    return cost;
}

void GVGHeroRecoveryFrame::_updateBottom() {
    constexpr float Gap = 5;
    const int cost = _cost();
    Text(BOTTOM "CostCanvs.NumLabel", "%d/%d", cost, food());
    ShowSaving(*this, BOTTOM "CostCanvs.NumEXLabel", Saving_Food);
    CentreRow(Get<D_Canvas>(BOTTOM "CostCanvs"), Gap);
    Enable(BOTTOM "ConfirmCanvs", cost > 0);
    Enable(BOTTOM "FillAddCanvs", food() > 0);
}

void GVGHeroRecoveryFrame::_confirm() {
    constexpr int LedByLord = 143027;
    const GVGLineup* lineup = GetGVGPlayer()->GetGVGLineup(m_team);
    if (!lineup || Refuse(lineup->isEntrusted, LedByLord)) return;
    std::vector<MsgGVGHeroRecover> heroes;
    // Each entry is above zero, because _add and _fillAll skip empty additions. The plan isn't
    // cleared here; that is left to Refresh.
    for (const auto& [hero, points] : m_added) heroes.push_back({hero, u16(points)});
    if (heroes.empty()) return;
    RequestGVGHeroRecover(heroes, Player_GVG::m_pThis->GetGVGType());
}
