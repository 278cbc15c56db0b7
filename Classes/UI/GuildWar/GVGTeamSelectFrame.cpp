/*
 * Lets the player pick a line-up for the lot chosen on the world map and passes both on to
 * GVGExpeditionFrame. _initData proposes a team, _choose replaces it, and RefreshTeamState draws
 * everything from m_team. The lot is not kept here: each step asks GetPickedLot again and must
 * cope with null. _confirm sends an unfilled team to GVGHeroTeamFrame instead, and an extra button
 * leads city lords to the legion.
 */
#include "Classes/UI/GuildWar/GVGTeamSelectFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/GuildWar/GVGExpeditionFrame.h"
#include "Classes/UI/GuildWar/GVGHeroTeamFrame.h"
#include "Classes/UI/GuildWar/GVGLegionFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_ProgressEx.h"

static GVGPlayer* world() { return GetGVGPlayer(); }

void GVGTeamSelectFrame::_initUI() {
    Click("CanvasShade.ShadeBg", &GVGTeamSelectFrame::_cancel);
    if (GetControl("ButtonClose")) Click("ButtonClose", &GVGTeamSelectFrame::_cancel);
    Click("CertainBtn", &GVGTeamSelectFrame::_confirm);
    ForEach("TeamCanvs.Heroteam_%d", 1, GVGPlayer::Teams,
            [this](D_Canvas& button, int team) { button.OnClick([this, team](D_Control*) { _choose(u8(team)); }); });
    Click("TeamCanvs.Heroteam_4", [this] {
        constexpr int IsEngaged = 143019;
        const GVGLot *lot = world()->GetPickedLot(), *city = world()->GetLot(world()->GetCityLordLotId(GetUserId()));
        // The check concerns the player's own city lord lot, not the picked one. Without such a
        // lot nothing is refused.
        if (city && Refuse(city->GetLotInfo().engaged, IsEngaged)) return;
        Close(false);
        if (lot) GVGLegionFrame::m_pThis->Show(lot->GetId());
    });
}

void GVGTeamSelectFrame::_setText() {
    m_places.clear();  // another language may have its own
    if (GetControl("TipLabel")) TextId("TipLabel", Phrase::TapBeside);
}

// TeamLimit heroes make a line-up filled. The floor of 1 matters when the limit is 0, as an empty
// line-up would otherwise count as filled.
bool GVGTeamSelectFrame::_isFilled(u8 team) const {
    const GVGLineup* lineup = world()->GetGVGLineup(team);
    return lineup && lineup->heroes.size() >= std::max<size_t>(StaticDB::GetCorpsWarInfo().TeamLimit, 1);
}

void GVGTeamSelectFrame::_initData() {
    m_team = 1;
    // Counting down lets the lowest number win, since each match overwrites the one before: with
    // teams 2 and 3 ready, m_team ends as 2. If none is ready, team 1 stays. _isFilled comes first
    // because it also rules out a null line-up.
    for (u8 team = GVGPlayer::Teams; team >= 1; --team)
        if (_isFilled(team) && world()->GetGVGLineup(team)->GetStatus() == Lineup_Home) m_team = team;
    RefreshTeamState();
}

void GVGTeamSelectFrame::_choose(u8 team) {
    m_team = team;
    RefreshTeamState();
}

void GVGTeamSelectFrame::RefreshTeamState() {
    constexpr int Certain = 1, TooFew = 34611, Choose = 133020;
    if (!IsShow()) return;
    ForEach("TeamCanvs.Heroteam_%d", 1, GVGPlayer::Teams, [this](D_Canvas& button, int team) {
        const GVGLineup* lineup = world()->GetGVGLineup(u8(team));
        if (!lineup) return;
        button.setScale(team == m_team ? 1.2f : 1);
        button.Visible({{"TeamselectImg", team == m_team},
                        {"LabelEntrust", lineup->isEntrusted},
                        {"ItemNewCanvas", !lineup->heroes.empty()}});
        Player_GVG::UpdateStatusImg(button.Get<D_Image>("TeamkindImg"), *lineup);
        button.Text("TeamNameLabel", lineup->GetName());
        Hero* first = lineup->heroes.empty() ? nullptr : GetMainPlayer()->GetHeroById(lineup->heroes.front()->id);
        if (first) button.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetHero(first->baseId);
        GVGPlayer::UpdateLineUpStrength(button.Get<D_ProgressEx>("ProgressHp"), *lineup);
    });
    // The label follows what _confirm will do, which for an unfilled team is to open the team
    // frame.
    TextId("CertainBtn.Label", _isFilled(m_team) ? Certain : Phrase::Teams);
    TextId("TeamCanvs.TeamNameLabel", _isFilled(m_team) ? Choose : TooFew);
    const GVGLot* lot = world()->GetPickedLot();
    const bool isForeign = lot && !lot->entrusts && !lot->IsSelfFlot(false) && !lot->IsFriendFlot(false) &&
                           !(Player_GVG::m_pThis->IsGVGThorns() && lot->IsFriendlyForcesFlot());
    // The legion's button is for city lords, and only for a lot that is neither entrusted nor held
    // by their own side. _placeButtons reads this visibility, so it has to run afterwards.
    Visible("TeamCanvs.Heroteam_4", isForeign && world()->IsCityLord(GetUserId()));
    _placeButtons();
}

// The line-ups stand where the layout has them, unless the legion's button needs room beside them.
void GVGTeamSelectFrame::_placeButtons() {
    const D_Canvas* row = Get<D_Canvas>("TeamCanvs");
    const bool hasLegion = Get("TeamCanvs.Heroteam_4")->isVisible();
    ForEach("TeamCanvs.Heroteam_%d", 1, GVGPlayer::Teams + 1, [&](D_Canvas& button, int n) {
        // try_emplace stores a position only the first time, before the button has been moved, so
        // later calls still find the layout's place.
        const float home = m_places.try_emplace(n, button.getPositionX()).first->second;
        // In a row 600 wide, button 1 stands at 100 and button 4 at 400. In Arabic the row is
        // mirrored: with buttons 80 wide, button 1 stands at 600 - 80 - 100 = 420.
        const float x = float(row->_width() * n) / 6;
        button.setPositionX(!hasLegion ? home : IsArial() ? float(row->_width() - button._width()) - x : x);
    });
}

void GVGTeamSelectFrame::_cancel() {
    // RefreshTeamState reads this flag from the lot, so giving up the choice has to clear it.
    // _confirm leaves it as it is.
    if (GVGLot* lot = world()->GetPickedLot()) lot->entrusts = false;
    Close(false);
}

void GVGTeamSelectFrame::_confirm() {
    const GVGLineup* lineup = world()->GetGVGLineup(m_team);
    const GVGLot* lot = world()->GetPickedLot();
    if (!lineup || !lot) return;
    // The route is tested before the heroes, so an unfilled team opens its frame only for a lot
    // that it could reach.
    if (Refuse(world()->GetShortestRoute(lineup->GetLotId(), lot->GetId()).empty(), 133320)) return;
    if (!_isFilled(m_team)) return GVGHeroTeamFrame::m_pThis->ShowTeam(m_team);
    ToastFor(
        lineup->GetStatus(),
        {{Lineup_Field, 133101}, {Lineup_Marching, 133102}, {Lineup_Returning, 133102}, {Lineup_Fighting, 133103}});
    // Each status other than Lineup_Home stops here, whether or not the list above has a message
    // for it.
    if (lineup->GetStatus() != Lineup_Home || Refuse(lineup->isEntrusted, 143018)) return;
    GVGExpeditionFrame::m_pThis->Show(m_team, lot->GetId());
}
