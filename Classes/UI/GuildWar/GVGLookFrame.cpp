/*
 * Lists the line-ups on the picked plot page by page and lets entitled players change its lord.
 * Look() opens the frame, _initData() asks for the first page, and Refresh() paints the lines that
 * GVGPlayer holds. The page number lives there too, while this frame remembers which row is
 * unfolded. Folding and unfolding rebuild the whole list, because an open row is copied from a
 * different pattern.
 */
#include "Classes/UI/GuildWar/GVGLookFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertPopFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/CopiedRows.h"
#include "Classes/UI/GuildWar/GVGLineHeroes.h"
#include "uitoolkit/D_ScrollViewEx.h"

constexpr const char *List = "CanvasMain.GarrisonList", *Pages = "CanvasMain.OptCanvs";

static GVGPlayer* world() { return GetGVGPlayer(); }

void GVGLookFrame::Look(bool isOurs) {
    if (!world()->GetPickedLot()) return;
    m_isOurs = isOurs;
    Show(false);
}

void GVGLookFrame::_initUI() {
    Click("CanvasMain.BtnHelp", [] {
        const GVGLot* lot = world()->GetPickedLot();
        if (lot) AlertPopFrame::m_pThis->Show(Phrase::Notice, lot->GetCity().CityDes, {});
    });
    m_pages.Bind(*this, Pages, [](int page) {
        // A tap on the current page asks for nothing. The new page is stored before the request,
        // and Refresh() reads it back for the page bar.
        if (page == world()->GetLookPage()) return;
        world()->SetLookPage(page);
        RequsetGVGLotDefendInfo(0);
    });
}

void GVGLookFrame::_initData() {
    // Until a Refresh(false) has come, calls that keep the offset are ignored, so lines left from
    // an earlier plot aren't painted.
    m_hasCome = false;
    world()->SetLookPage(0);
    if (const GVGLot* lot = world()->GetPickedLot())
        Text("CanvasMain.LabelTitle", "%s Lv%d", lot->GetCityName(), lot->GetCity().Level);
    Get<D_ScrollViewEx>(List)->RemoveAll();
    // Our own plot starts with the loading sign and waits for an answer. For another's plot the
    // notice appears at once and nothing is requested.
    Visible({{"#CanvsLoading", m_isOurs}, {"CanvasMain.NullCanvas", !m_isOurs}, {Pages, false}});
    TextId("CanvasMain.NullCanvas.Label", m_isOurs ? 133236 : 133237);
    Update();
    if (m_isOurs) RequsetGVGLotDefendInfo(0);
}

// A late answer may be about the plot that was shown before.
void GVGLookFrame::Refresh(bool keepOffset) {
    if (!IsShow() || !m_isOurs || (keepOffset && !m_hasCome)) return;
    m_hasCome = true;
    const std::vector<MsgGVGLotDefendLine>& lines = world()->GetLookLines();
    Visible({{"#CanvsLoading", false},
             {"CanvasMain.NullCanvas", lines.empty()},
             {List, !lines.empty()},
             {Pages, !lines.empty()}});
    m_pages.Show(world()->GetLookPage(), std::max(world()->GetLookPages(), 1));
    // A place is just an index into the lines. After a full refresh it could point to another
    // line-up, so the row is folded.
    if (!keepOffset) m_unfolded = -1;
    _showLines(keepOffset);
}

void GVGLookFrame::_showLines(bool keepOffset) {
    auto* view = Get<D_ScrollViewEx>(List);
    // The scroll position must be read before RemoveAll() takes away the rows it belongs to.
    const float top = keepOffset ? TopOf(*view) : 0;
    view->RemoveAll();
    for (int place = 0; const MsgGVGLotDefendLine& line : world()->GetLookLines()) {
        auto* pattern = Get<D_Canvas>(place == m_unfolded ? "#TempHero" : "#TempLine");
        _fill(AppendCopy(*view, *pattern), line, place++);
    }
    PlaceCopies(*view, top);
}

void GVGLookFrame::_unfold(int place) {
    m_unfolded = place;
    _showLines(true);
}

// Hides the countdown once no time is left, and does nothing while the frame is hidden or no plot
// is picked.
void GVGLookFrame::Update() {
    const GVGLot* lot = IsShow() ? world()->GetPickedLot() : nullptr;
    if (!lot) return;
    const int left = int(lot->GetTimeLeft());
    Visible("CanvasMain.CanvasTime", left > 0);
    if (left > 0) Text("CanvasMain.CanvasTime.Label", FormateTime(u32(left), Time_Seconds, true));
}

void GVGLookFrame::_fill(D_Canvas& row, const MsgGVGLotDefendLine& line, int place) {
    constexpr int Entrusted = 143003, Holds = 133006, Appoint = 143006, Dismiss = 143005, Replace = 143007,
                  HasNobody = 133555;
    const GVGLot* lot = world()->GetPickedLot();
    if (!lot) return;
    D_Canvas& cell = *row.Get<D_Canvas>("CanvasLine");
    const bool isUnfolded = place == m_unfolded, isEmpty = HeroesOf(line).empty();
    // Nobody marches from here, so the strength to compare with is 0.
    if (isUnfolded) ShowLineHeroes(*row.Get<D_Canvas>("HeroCanvas"), line, 0);
    cell.HideLeftovers({"LabelNULL"});
    cell.Visible({{"ButtonUp", !isUnfolded}, {"ButtonDown", isUnfolded}});
    cell.Grey("ButtonUp", isEmpty);
    // The grey button still takes clicks, so that an empty line-up gets a refusal with a reason
    // instead of unfolding.
    cell.Click("ButtonUp", [this, place, isEmpty] {
        if (!Refuse(isEmpty, HasNobody)) _unfold(place);
    });
    cell.Click("ButtonDown", [this] { _unfold(-1); });
    const i64 lord = lot->GetLotInfo().lord;
    const i32 lordOf = world()->GetCityLordLotId(line.user);
    cell.Get<D_AvatarCanvas>("CanvasAvatar")->SetAvatar(line.head);
    cell.Get<D_AvatarCanvas>("CanvasAvatar")->SetTouchUserId(line.user);
    // Grey means that no hero has strength left. An empty line-up turns grey too, since none_of
    // holds for an empty range.
    cell.Get<D_AvatarCanvas>("CanvasAvatar")->SetGray(std::ranges::none_of(HeroesOf(line), [](const auto& hero) {
        return hero.strength > 0;
    }));
    cell.Text("LabelName", PlainText(TextOf(line.name)));
    cell.Text("CanvasTeam.LabelNum", "%d", line.team);
    PlaceRow(cell.Get<D_Canvas>("CanvasTeam"), 8);
    cell.Image("CanvasStatus.Image", line.isEntrusted ? "ui/res/gvgnew/entrust.png" : "ui/res/gvgnew/stationed.png");
    cell.TextId("CanvasStatus.Label", line.isEntrusted ? Entrusted : Holds);
    cell.Visible(
        {{"ImageLeader", lord == line.user},
         {"ButtonOpt", world()->HaveOptAuthority(GVGOpt_Defence) && !lot->IsCityType(City_Kingdom, City_Gate2)}});
    // A lord of 0 means the plot has none. With lord 7, the row of user 7 offers Dismiss and the
    // other rows offer Replace.
    cell.TextId("ButtonOpt.Label", !lord ? Appoint : lord == line.user ? Dismiss : Replace);
    cell.Grey("ButtonOpt", lordOf && lordOf != lot->GetId());
    cell.Click("ButtonOpt", [this, line] { _setLord(line); });
}

// Looks up the plot and its lord again, as both may have changed since the row was painted.
void GVGLookFrame::_setLord(const MsgGVGLotDefendLine& line) {
    constexpr int IsLordElsewhere = 143017;
    const GVGLot* lot = world()->GetPickedLot();
    if (!lot) return;
    const i32 lordOf = world()->GetCityLordLotId(line.user);
    const i64 lord = lot->GetLotInfo().lord;
    // Being lord of this same plot is no obstacle, otherwise he couldn't be dismissed. An id of 0
    // means he is lord nowhere.
    if (Refuse(lordOf && lordOf != lot->GetId(), IsLordElsewhere)) return;
    if (lord == line.user)
        RequsetGVGChatelainSet(lot->GetId(), 0, Chatelain_Dismiss);
    else
        RequsetGVGChatelainSet(lot->GetId(), line.user, lord ? Chatelain_Replace : Chatelain_Appoint);
}
