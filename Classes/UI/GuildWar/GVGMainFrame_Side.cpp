// The panels beside the map of a war: the player's line-ups, his remembered places, and the small map.
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"
#include "Classes/UI/GuildWar/GVGAlertFrame.h"
#include "Classes/UI/GuildWar/GVGHeroTeamFrame.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"
#include "Classes/UI/GuildWar/GVGMapDots.h"
#include "Classes/UI/GuildWar/GVGThumbnailFrame.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_ProgressEx.h"

// Runs what stands beside the map: a page of line-ups or of remembered places, and the small map.
// Taps change m_unfolded or the visible page, and UpdateTeamCanvas or ReflashFavoritePosCanvas
// then draws the page again from the data of GVGPlayer and UserLocalData. The small map is one
// large picture in a list's single cell, which LoadFrame shifts under the list's edge. m_seenMarks
// remembers the marks at the last look at the large map, and RefreshMapTip compares them with the
// present ones to set the red dot.
#define TEAMS "RightCanvas.TeamSetCanvas"
#define PLACES "RightCanvas.FavoritePosCanvas"

static GVGPlayer* world() { return GetGVGPlayer(); }
static std::string textOf(WorldGrid::Cell at) { return FormatText("(%d,%d)", {at.x, at.y}); }

void GVGMainFrame::_initSide() {
    Click("RightCanvas.TabTeam", [this] { _showPage(false); });
    Click("RightCanvas.TabPos", [this] { _showPage(true); });
    Click("RightBottomCanvas.MapBtn", &GVGMainFrame::_openMap);
    Click("ThumbnailCanvas", &GVGMainFrame::_openMap);
    ForEach(TEAMS ".TeamMin%d", 1, GVGPlayer::Teams, [this](D_Canvas& row, int) {
        row.OnClick([this](D_Control* tapped) {
            const int team = tapped->getTag();  // unfolding gives the rows other tags
            _unfold(team);
            world()->LocationToLineup(u8(team));
        });
    });
    // A tap on the unfolded row folds it, as 0 stands for no line-up.
    for (const char* open : {TEAMS ".TeamMove", TEAMS ".TeamEdit"}) Click(open, [this] { _unfold(0); });
    Click(TEAMS ".TeamEdit.EditBtn", [this] {
        // The line-up is looked up at the tap, because the button serves whichever one is unfolded
        // then.
        if (const GVGLineup* lineup = world()->GetGVGLineup(u8(m_unfolded))) _act(*lineup);
    });
    m_favourites.Bind(this, PLACES ".FavoritePosListBox", &GVGMainFrame::_fillPlace);
    auto* map = Get<D_ListBox>("ThumbnailCanvas.ThumbnailListBox");  // the list cuts off what lies beyond its edge
    map->Build(1);
    map->CallOnFrame();
    map->SetScrollEnabled(false);
    // The cell may not exist, so m_thumb can be null, and whoever uses it has to check.
    m_thumb = map->Count() ? map->Data(0)->Get<D_Canvas>("ThumbCanvas.Thumb") : nullptr;
    // PosImg and GuildMark are the patterns that ShowMapDots copies for its dots and marks.
    if (m_thumb) m_thumb->GetCanvas()->HideLeftovers({"BkImg", "PosImg", "GuildMark"});
}

void GVGMainFrame::_showPage(bool isPlaces) {
    // The visibility must be set before the refreshes below, as ReflashFavoritePosCanvas skips a
    // hidden page.
    Visible({{TEAMS, !isPlaces}, {PLACES, isPlaces}});
    for (const auto& [ground, isOpen] :
         {std::pair("RightCanvas.TabTeam.bkg", !isPlaces), {"RightCanvas.TabPos.bkg", isPlaces}}) {
        Image(ground, isOpen ? "ui/res/chatnew/chat_send.png" : "ui/res/gvgnew/btn_empty.png");
        Get(ground)->setOpacity(isOpen ? 255 : 122);
    }
    UpdateTeamCanvas();
    ReflashFavoritePosCanvas();
}

// ---- line-ups: an unfolded one shows its place and its buttons

void GVGMainFrame::_unfold(int team) {
    if (IsShowOperatorBtn()) _hidePanel();
    m_unfolded = team;
    UpdateTeamCanvas();
}

void GVGMainFrame::UpdateTeamCanvas() {
    if (!IsShow()) return;
    auto* page = Get<D_Canvas>(TEAMS);
    // This relies on number 0 yielding no line-up: both large rows are then hidden and the third
    // small one is needed.
    const GVGLineup* open = world()->GetGVGLineup(u8(m_unfolded));
    page->Visible({{"TeamMove", open && open->IsMoving()},
                   {"TeamEdit", open && !open->IsMoving()},
                   {"TeamMin1", true},
                   {"TeamMin2", true},
                   {"TeamMin3", !open}});
    float top = float(page->_height());
    int folded = 0;
    // Rows are stacked from the top edge downwards. In a page 400 high with gaps of 8 and rows of
    // 60, the first lands at 332 and the second at 264; a large row pushes the later ones further
    // down.
    for (int team = 1; team <= GVGPlayer::Teams; ++team) {
        const GVGLineup* lineup = world()->GetGVGLineup(u8(team));
        if (!lineup) return;
        // Small rows are used in turn, not by line-up number. With line-up 2 unfolded, 1 takes
        // TeamMin1, 2 takes TeamEdit or TeamMove, and 3 takes TeamMin2. The tag set below thus
        // gives TeamMin2 the number 3, which the tap reads.
        auto* row = page->Get<D_Canvas>(lineup != open     ? FormatText("TeamMin%d", {++folded})
                                        : open->IsMoving() ? "TeamMove"
                                                           : "TeamEdit");
        top = float(int(top - GetFixedSize(8)) - row->_height());
        row->setPositionY(top);
        row->setTag(team);
        _fillTeam(*row, *lineup);
    }
}

void GVGMainFrame::_fillTeam(D_Canvas& row, const GVGLineup& lineup) {
    Player_GVG::UpdateStatusImg(row.Get<D_Image>("State"), lineup);
    row.Text("Name", lineup.GetName());
    row.Visible("Entrust", lineup.isEntrusted);
    GVGPlayer::UpdateLineUpStrength(row.Get<D_ProgressEx>("ProPower"), lineup);
    const int left = lineup.IsMoving() ? int(std::ceil(lineup.GetMoveTime())) : 0;
    // Not every kind of row has a Time label, so it is looked for first.
    if (row.GetControl("Time")) row.Text("Time", left > 0 ? FormateTime(u32(left), Time_Seconds, true) : "");
    // What follows exists only in the large rows: TeamEdit for a line-up that stands, TeamMove for
    // one on the march.
    if (lineup.GetTeam() != m_unfolded) return;
    if (!lineup.IsMoving()) return _fillAction(row, lineup);
    const auto& march = lineup.GetMarch();
    row.Text("SrcPos", march ? textOf(GVGRegion::GetMapXY(march->from)) : "");
    row.Text("DesPos", march ? textOf(GVGRegion::GetMapXY(march->to)) : "");
}

void GVGMainFrame::_fillAction(D_Canvas& row, const GVGLineup& lineup) {
    constexpr int Return = 133008, Fights = 34307, TakeBack = 143004;
    const E_LineupStatus status = lineup.GetStatus();
    row.Text("Pos", textOf(GVGRegion::GetMapXY(lineup.GetLotId())));
    // Being entrusted outranks the status, and _act asks in the same order; the two must agree, or
    // the button would do something other than its label says.
    row.TextId("EditBtn.Label", lineup.isEntrusted          ? TakeBack
                                : status == Lineup_Home     ? Phrase::Teams
                                : status == Lineup_Fighting ? Fights
                                                            : Return);
    row.Image("EditBtn.Bkg", lineup.isEntrusted ? "ui/res/btn/btn_red.png" : "ui/res/btn/btn_blue.png");
    // A fighting line-up cannot be called back, but an entrusted one can be taken back even then.
    row.Enable("EditBtn", lineup.isEntrusted || status != Lineup_Fighting);
}

void GVGMainFrame::_act(const GVGLineup& lineup) {
    constexpr u8 TakesBack = 2;
    if (lineup.isEntrusted) return RequestGVGOperateLine(lineup.GetTeam(), GVGOrder_Hold, 0, TakesBack);
    if (lineup.GetStatus() == Lineup_Home) return GVGHeroTeamFrame::m_pThis->ShowTeam(lineup.GetTeam());
    if (lineup.GetStatus() == Lineup_Field) lineup.ReturnHome();
}

// ---- remembered places

void GVGMainFrame::ReflashFavoritePosCanvas() {
    // A hidden page is not filled; _showPage calls this again when it opens.
    if (!IsShow() || !Get(PLACES)->isVisible()) return;
    const UserLocalData* data = UserLocalData::s_pInstance;
    const bool isNations = Player_GVG::m_pThis->IsGVGThorns();
    std::vector<i32> lots;
    for (const auto& entry : (isNations ? data->thornsPositions : data->guildWarPositions).entries)
        lots.push_back(entry.position);
    if (D_Control* none = GetControl(PLACES ".LabelNone")) none->setVisible(lots.empty());
    m_favourites.BindItemDatas(lots, true);
}

void GVGMainFrame::_fillPlace(D_Canvas& cell, i32 id) {
    const GVGLot* lot = world()->GetLot(id);
    // The name needs the plot, but the coordinates follow from the id alone, so an unknown plot
    // still shows where it lies.
    cell.Text("PosNameLabel", lot ? lot->GetName() : "");
    cell.Text("PosXYLabel", textOf(GVGRegion::GetMapXY(id)));
    cell.OnClick([this, id](D_Control*) {
        if (IsShowOperatorBtn()) _hidePanel();
        if (auto* scene = world()->GetWorldScene()) scene->LocationFloorId(id, true);
    });
    cell.Click("DeleteImg", [id] { GVGAlertFrame::m_pThis->Show(GVGAlert_Forget, id); });
}

// ---- the small map: the middle of the view stays in its middle

void GVGMainFrame::LoadFrame() {
    const BattlePalacesBaseScene* scene = world()->GetWorldScene();
    if (!scene || !m_thumb || !scene->GetMapLayer()) return;
    // The picture is shifted so that the view's middle comes to the middle of the window: for a
    // point at (300,200) and a window of 160 by 120 it moves to (-220,-140).
    const engine::Point centre = PointOnMap(*m_thumb, scene->GetCentreFloor());
    const engine::Size seen = Get("ThumbnailCanvas.Thumbnail_bkCanvas")->getContentSize();
    m_thumb->setPosition({seen.width / 2 - centre.x, seen.height / 2 - centre.y});
}

void GVGMainFrame::_openMap() {
    const BattlePalacesBaseScene* scene = world()->GetWorldScene();
    // Opening the large map counts as seeing the marks, so the red dot goes out with it.
    m_seenMarks = world()->GetLabels();
    Visible("RightBottomCanvas.MapBtn.RedIocn", false);
    if (scene) GVGThumbnailFrame::m_pThis->SetTouchId(scene->GetCentreFloor());
    GVGThumbnailFrame::m_pThis->Show(true);
}

void GVGMainFrame::_showDots() {
    if (m_thumb) ShowMapDots(*m_thumb, *m_thumb->GetCanvas(), world()->GetAllCityLot());
}

void GVGMainFrame::RefreshMapTip(bool force) {
    if (!IsShow()) return;
    const auto& marks = world()->GetLabels();
    if (GVGThumbnailFrame::m_pThis.Shown()) m_seenMarks = marks;
    // A mark is new if its plot had none or if its text has changed: a seen "A" that now reads "B"
    // counts, a removed mark does not. With force the dot lights without a new mark, though not
    // while the large map is open.
    const bool isNew = std::ranges::any_of(marks, [this](const auto& mark) {
        const std::string* seen = Find(m_seenMarks, mark.first);
        return !seen || *seen != mark.second;
    });
    Visible("RightBottomCanvas.MapBtn.RedIocn", isNew || (force && !GVGThumbnailFrame::m_pThis.Shown()));
    _showDots();
    GVGThumbnailFrame::m_pThis->ReflashThumbnail();
}
