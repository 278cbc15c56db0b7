// The plots of an alliance, by kind.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/CentreParts.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/TabPictures.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/GuildWar/CityPicture.h"
#include "Classes/UI/GuildWar/GVGAlertFrame.h"
#include "Classes/UI/GuildWar/GVGCityLevelUpFrame.h"
#include "Classes/UI/GuildWar/GVGConsortiaFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

#define LOTS "CanvasMain.CanvasRight.CanvsLot."

static GVGPlayer* world() { return GetGVGPlayer(); }

// Fields that are under attack aren't listed.
static std::vector<GVGLot*> lotsOf(int kind) {
    // Anything but a field counts as normal, so cities and camps stay listed whatever their state
    // is.
    const auto state = [](const GVGLot* lot) {
        return lot->GetCityType() != City_Field ? LotState_Normal : lot->GetState();
    };
    std::vector<GVGLot*> lots = world()->GetGuildLotInfoByType(kind);
    std::erase_if(lots, [&](const GVGLot* lot) { return state(lot) > LotState_Protected; });
    // Fields are grouped by state. A stable sort keeps plots of the same state in the order in
    // which they came, so rows don't jump about between two fillings.
    std::ranges::stable_sort(lots, {}, state);
    return lots;
}

// A list that hardly changes stays where the player has scrolled it.
void GVGConsortiaFrame::_selectLotType(int kind) {
    constexpr int Few = 8;
    std::vector<GVGLot*> lots = lotsOf(kind);
    // Must be worked out before m_kind and the list change, as it compares the new choice with
    // what is on the screen.
    const int difference = std::abs(int(lots.size()) - m_lots.Count());
    // With the same kind, going from 20 plots to 25 is a difference of 5 and keeps the place,
    // while 20 to 12 is 8 and starts from the top. Another kind keeps it just when both lists are
    // equally long.
    const bool keepOffset = difference < (kind == m_kind ? Few : 1);
    m_kind = kind;
    Visible(LOTS "LabelLoading", world()->MyRequestGVGGuildLotInfo(kind));
    // Needs the new m_kind, because it highlights the row of that kind.
    _updateCounts();
    Visible({{LOTS "NullInfoCanvs", lots.empty()}, {"#LotListBox", !lots.empty()}});
    m_lots.BindItemDatas(lots, keepOffset);
}

void GVGConsortiaFrame::Update() {
    if (!IsShow() || m_tab != Tab_Lots) return;
    // A plot changes hands only when the map has shown the battle, which is later than its news.
    const bool isOther = int(lotsOf(m_kind).size()) != m_lots.Count();
    // The flag is taken first, so it is cleared even when the number differs too. In the other
    // order it would survive and cause a second refill a second later.
    if (std::exchange(m_isChanged, false) || isOther) return _selectLotType(m_kind);
    // With the same plots it is enough to renew the states and times in the rows, without binding
    // the list again.
    for (int i = 0; i < m_lots.Count(); ++i) m_lots.UpdateItemCell(m_lots.GetCellByIndex(i));
}

void GVGConsortiaFrame::_updateCounts() {
    Text(LOTS "CanvasLeft.Num", "%d", world()->GetResNum(GVGRes_Area));
    std::vector<int> kinds;
    // Cities come first and kind 1 last, so a kind stands in row Cities - kind. The highlight
    // below relies on this order.
    for (int kind = GVGPlayer::Cities; kind >= 1; --kind) kinds.push_back(kind);
    m_kinds.BindItemDatas(kinds, true);
    m_kinds.HighlightItemCell(GVGPlayer::Cities - m_kind);
}

// Sets font and colour together for a text that lies on either a dark or a light ground. The kinds
// and the states of the plots both use it.
static void write(D_Label& label, bool isOnDark, engine::Color onDark, engine::Color onLight) {
    label.SetBmpFont(isOnDark ? "font_1.fnt" : "font_2.fnt");
    label.SetColor(isOnDark ? onDark : onLight);
}

void GVGConsortiaFrame::_fillKind(D_Canvas& cell, int kind) {
    const auto choose = [this, kind](D_Control*) {
        // A click on the chosen kind does nothing, so it neither asks for the plots again nor
        // moves the list.
        if (kind != m_kind) _selectLotType(kind);
    };
    cell.SetTouchEnable(true);
    cell.OnClick(choose, Audio_None);
    constexpr TabPictures Look{"Img", "ui/res/SevenDay/tipbk_select.png", "ui/res/SevenDay/tipbk.png"};
    Look(&cell, kind == m_kind);
    for (const char* label : {"Name", "Num"})
        write(*cell.Get<D_Label>(label), kind == m_kind, {255, 255, 255}, {92, 54, 23});
    const bool isCity = kind == GVGPlayer::Cities;
    cell.Image("ImgLot", isCity ? "ui/res/gvgnew/i_town.png" : "ui/res/gvg/i_area.png");
    // The row of the cities has no name. Its icon and number are centred together at the end of
    // this method instead.
    cell.Text("Name", isCity ? "" : FormatText(GetTextInfo(Phrase::ShortLevel), {kind}));
    cell.Text("Num", "(%d)", ValueOf(world()->GetGuildLotNum(), kind));
    if (!isCity) return;
    cell.Get<D_Label>("Num")->SetHorizontalAlignment(IsArial() ? Text_Right : Text_Left);
    CentreParts(cell, 5, "ImgLot", "Num");
}

void GVGConsortiaFrame::RespGVGGuildLotInfo() {
    // Selecting the same kind again fills in the plots that have come, and the player's place is
    // kept if the number differs by less than 8.
    if (IsShow() && m_tab == Tab_Lots) _selectLotType(m_kind);
}

// Many plots may change at once, so the list is filled a little later.
void GVGConsortiaFrame::RespGVGSyncGuildData(const GVGLot& changed) {
    if (!IsShow() || m_tab != Tab_Lots) return;
    // True when the changed plot belongs to the sort of list on the screen: a city while cities
    // are shown, or a field of whatever level while fields are shown. In the other cases just the
    // numbers on the left can differ.
    if ((m_kind == GVGPlayer::Cities) != (changed.GetCityType() == City_Field))
        m_isChanged = true;
    else
        _updateCounts();
}

// ---- a plot

void GVGConsortiaFrame::_fillLot(D_Canvas& cell, GVGLot* lot, int index) {
    const i32 id = lot->GetId();
    const i64 lord = world()->GetCityLordUserId(id);
    const BattlePalacesMapCity& city = lot->GetCity();
    const bool isNamed = lot->GetCityType() <= City_Imperial;  // by the map; towns are named with their level
    const std::string name = isNamed ? lot->GetCityName() : lot->GetName();
    ShowCity(cell, "Image", city);
    // A field of level 1 is shown without a picture.
    cell.Visible("Image", lot->GetCityType() != City_Field || city.Level != 1);
    if (D_Control* background = cell.GetControl("ImageBg")) background->setVisible(index % 2 == 0);
    // A plot with a lord has two lines, its name and the lord's. Without one a single label takes
    // their place, so the name is written to both labels.
    cell.Visible({{"Name", lord != 0}, {"LabelLeader", lord != 0}, {"LabelName", !lord}});
    for (const char* label : {"Name", "LabelName"}) cell.Text(label, name);
    cell.Text("LabelLeader", lord ? world()->GetGuildMemberName(lord) : "");
    constexpr int GivingUp = 34160;
    WriteTexts(cell, {{"StatusCanvas.Label", GivingUp}});
    cell.TextId("LabelLv", Phrase::ShortLevel, lot->GetLotInfo().level);
    cell.Text("Pos", "(%d,%d)", lot->GetXY().x, lot->GetXY().y);
    // A lord can be removed just where there is one, and by players with the right to manage the
    // defence.
    cell.Visible({{"Upgrade", lot->GetCityType() == City_Camp || lot->IsCityType(City_Town, City_Capital)},
                  {"Reset", lord && world()->HaveOptAuthority(GVGOpt_Defence)}});
    cell.Click("Goto", [id] { GVGAlertFrame::m_pThis->Show(GVGAlert_GoTo, id); });
    cell.Click("Upgrade", [lot] {
        // The plot's details are requested before the frame that shows them opens.
        RequestGVGLotInfo(lot->GetId(), 0, Player_GVG::m_pThis->GetGVGType());
        GVGCityLevelUpFrame::m_pThis->Show(*lot);
    });
    cell.Click("Reset", [this, id] { _resetLord(id); });
    cell.Click("GiveUpCanvas", [this, lot] { _giveUp(*lot, false); });
    // The status can be clicked just while the plot is being given up, and the click then ends
    // that.
    cell.Click("StatusCanvas", [this, lot] { _giveUp(*lot, true); });
}

// Sets the parts of a row that change with time, so Update can call it every second. A normal
// field shows the button to give it up, a normal city a plain text. A protected plot or a field
// being given up shows its state with the time left.
void GVGConsortiaFrame::_updateLot(D_Canvas& cell, GVGLot* lot) {
    constexpr int GivenUp = 133071, Safe = 133070, Normal = 133160;
    const bool isField = lot->GetCityType() == City_Field, isGivenUp = lot->GetState() == LotState_GivenUp;
    const bool isSafe = lot->GetState() == LotState_Protected;
    cell.Visible({{"GiveUpCanvas", isField && lot->GetState() == LotState_Normal},
                  {"StatusCanvas", isSafe || (isField && isGivenUp)},
                  {"StatusCanvas.bkg", isGivenUp},
                  {"Normal", !isField && lot->GetState() == LotState_Normal}});
    cell.TextId("Normal", Normal);
    // A protected plot uses the same canvas, but a click on it must not send a request.
    cell.Get("StatusCanvas")->SetTouchEnable(isGivenUp);
    cell.TextId("StatusCanvas.Status", isGivenUp ? GivenUp : Safe);
    cell.Text("StatusCanvas.Time", FormateTime(u32(lot->GetTimeLeft()), Time_Seconds, true));
    for (const char* label : {"StatusCanvas.Status", "StatusCanvas.Time"})
        write(*cell.Get<D_Label>(label), isGivenUp, {255, 255, 255}, {104, 140, 25});
}

void GVGConsortiaFrame::_giveUp(GVGLot& lot, bool ends) {
    constexpr int NoRight = 133099;
    // The right is needed both for giving up and for taking that back.
    if (Refuse(!world()->HaveOptAuthority(GVGOpt_GiveUp), NoRight)) return;
    // Taking it back is sent at once, while giving up a plot goes through a question first.
    if (ends)
        RequestGVGGiveUpLot(lot.GetId(), 1, Player_GVG::m_pThis->GetGVGType());
    else
        GVGAlertFrame::m_pThis->Show(GVGAlert_GiveUp, lot.GetId());
}

void GVGConsortiaFrame::_resetLord(i32 lot) {
    constexpr int Sure = 143026;
    // User 0 is sent along with the dismissal, since nobody follows the old lord here. The lambda
    // keeps the id alone and so doesn't depend on this screen.
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Sure, [lot] { RequsetGVGChatelainSet(lot, 0, Chatelain_Dismiss); });
}
