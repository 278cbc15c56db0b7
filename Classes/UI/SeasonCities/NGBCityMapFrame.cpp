/*
 * Shows the buildings of one city, own or hostile, and starts attacks on them. _loadFort clones a
 * canvas for each building from a hidden pattern and records it in m_forts; the server's answers
 * then reach _fill through RefreshMain. The same request is repeated as long as the screen is
 * open. A tap on a building passes through _fortClick, which either explains why it can't be
 * attacked or asks the server for the defender's lineup. City and side are remembered, so
 * ShowAgain can return to the same place after a battle.
 */
#include "Classes/UI/SeasonCities/NGBCityMapFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Arena/Best3TeamFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/SeasonCities/NGBBattlefieldFrame.h"
#include "Classes/UI/SeasonCities/NGBMainFrame.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_ScrollView.h"
#include "uitoolkit/D_ScrollViewEx.h"

constexpr const char *Forts = "#MapFort", *Pattern = "#CanvasFort", *Buffs = "#CanvasTip.CanvasBuff";

static Player_NGB* season() { return my<Player_NGB>(); }

void NGBCityMapFrame::_initUI() {
    constexpr int OfTheMainCity = 190124, OfTheOthers = 190123;
    // Stays hidden for good; it only serves _loadFort as the original of the clones.
    Visible(Pattern, false);
    // The layout decides between two kinds of view. m_view is null for the plain one, and the code
    // that touches the view has to handle both cases.
    m_view = dynamic_cast<D_ScrollView*>(Get("#MapView"));
    if (m_view) {
        _layGround();
    } else {
        auto* view = Get<D_ScrollViewEx>("#MapView");
        // As wide as the map but only as high as the view, so it scrolls sideways alone.
        view->setContentSize({float(view->Get("MapCanvas")->_width()), view->getViewSize().height});
    }
    Click("#BtnFormation", [] { Best3TeamFrame::m_pThis->ShowNGB(Best3Tab_Edit, nullptr, 0, Best3Save_SeasonAttack); });
    Click("#CanvasTip.BtnTip",
          [this] { AlertSimpleDescFrame::m_pThis->Show(Phrase::Notice, m_city == 1 ? OfTheMainCity : OfTheOthers); });
}

void NGBCityMapFrame::Show(int city, bool isOwn) {
    // Both are set before opening, because loading the buildings and the request depend on them.
    m_city = city;
    m_isOwn = isOwn;
    _open();
}

void NGBCityMapFrame::_open() {
    BaseFrame::Show();
    m_view ? m_view->CameraMoveTo({50, 0}) : Get<D_ScrollViewEx>("#MapView")->AdjustViewOffset({});
}

void NGBCityMapFrame::ShowAgain() {
    NGBMainFrame::m_pThis->Show();
    // If the fighting has ended in the meantime, the player stays on the main screen.
    if (!season()->GetNGBInfo().IsFighting()) return;
    NGBBattlefieldFrame::m_pThis->Show();
    StepManager::m_pThis->Pause();  // its story waits until the battlefield can be seen
    _open();
}

void NGBCityMapFrame::_beginData() {
    const std::vector<i32>& names = StaticDB::GetNGBInfo().CityNameID;
    NGBFrame::_beginData();
    if (!IsShow()) return;
    // Cities count from 1 and names from 0; a city outside the table keeps the label as it is.
    if (m_city >= 1 && size_t(m_city) <= names.size()) TextId("#TopLeft.NameLabel", names[size_t(m_city) - 1]);
    // The buildings come first: the bonus is summed from them, and the server's answer can only
    // fill buildings that exist.
    _loadFort();
    _refreshBuff();
    _request();
}

void NGBCityMapFrame::_refresh() {
    // Takes away the battlefield below and this screen along with it.
    if (season()->GetNGBInfo().secondsLeft < 0)
        return void(FrameManager::m_pThis->PopFrame(NGBBattlefieldFrame::m_pThis, true, true));
    NGBFrame::_refresh();
}

void NGBCityMapFrame::_request() {
    const MSG_RESP_NGB_SEASON_INFO& info = season()->GetNGBInfo();
    // Restarts the countdown with each request. If FightTime is 30, the 30th _update of the open
    // screen asks again.
    m_untilNext = StaticDB::GetNGBInfo().FightTime;
    RequestNGBEnterCity(m_isOwn ? info.alliance : info.opponent, m_city);
}

void NGBCityMapFrame::_update() {
    NGBFrame::_update();
    if (IsShow() && --m_untilNext <= 0) _request();
}

// Layouts with a zooming map hold one picture of the ground. All pictures are as large as this one and cover it.
void NGBCityMapFrame::_layGround() {
    constexpr int Rows = 2, Columns = 4;
    auto* ground = m_view->GetContent()->Get<D_Canvas>("MapCanvas");
    const D_Control* first = ground->GetControl("map1");
    if (!first) return;
    const int width = first->_width(), height = first->_height();
    for (int row = 1; row <= Rows; ++row)
        for (int column = 1; column <= Columns; ++column) {
            auto* tile = engine::autorelease(new D_Image(width, height));
            tile->SetSizeMode(Size_Stretch);
            tile->SetImage(FormatText("ui/res/NGB/%dX%d.jpg", {row, column}));
            // The first row gets the highest y. On ground 600 high with tiles of 400 x 300, row 1,
            // column 2 lies at (400, 300) and row 2, column 1 at (0, 0).
            tile->setPosition(float((column - 1) * width), float(ground->_height() - row * height));
            tile->SetZoomEnable(false);
            ground->Append(tile, FormatText("%dX%d", {row, column}));
        }
}

// ---- the buildings

// After another screen has covered the city, its buildings look as before until the server tells their new state.
void NGBCityMapFrame::_loadFort() {
    constexpr int X = 84, Y = 100;  // the map's corner
    auto* map = m_view ? m_view->GetContent()->Get<D_Canvas>("MapFort") : Get<D_Canvas>(Forts);
    map->RemoveAll();
    // Only the states in the old map are still of use; its canvases have just been removed from
    // the screen.
    const std::map<int, NGB_Fort> before = std::exchange(m_forts, {});
    const std::vector<T_NGBFort>* forts = StaticDB::GetNGBAMapInfo(m_city);
    for (const T_NGBFort& place : forts ? *forts : std::vector<T_NGBFort>{}) {
        const T_NGBBuildInfo* info = StaticDB::GetNGBBuildInfo(place.FortID);
        if (!info) continue;
        auto* canvas = static_cast<D_Canvas*>(Get<D_Canvas>(Pattern)->Clone());
        map->Append(canvas, std::to_string(place.FortID) + "_Fort");
        canvas->setIgnoreAnchor(false);
        canvas->setPosition({GetFixedSize(place.X + X), GetFixedSize(place.Y + Y)});
        canvas->setVisible(true);
        // The tap handler keeps a reference to this entry. That works because a std::map doesn't
        // move its elements when others are added, and it lets the handler see the state that
        // _fill writes later. The entry must therefore stay in m_forts as long as its canvas can
        // be tapped.
        const auto fort = m_forts.insert_or_assign(place.FortID, NGB_Fort{canvas, info, place.Type}).first;
        canvas->Click(
            "BuildTouch",
            [this, &fort = fort->second] {
                if (!m_view || m_view->IsClicked()) _fortClick(fort);  // false if the player has moved the map
            },
            Audio_None);
        canvas->TextId("LabelName", info->BuildingNameID);
        const auto known = before.find(place.FortID);
        _fill(fort->second, known == before.end() ? NGBBuildingInfo{} : known->second.state);
    }
    if (m_view) m_view->TakeTouchesFirst();
}

// A state other than 0 decides alone: 1 is open, the rest locked. With 0 the preconditions count.
// If buildings 4 and 5 are required and only 4 has fallen, the building is locked under
// NGB_AllFallen and open under NGB_OneFallen. Without preconditions it is open.
static bool isLocked(const NGB_Fort& fort) {
    if (fort.state.state) return fort.state.state != 1;
    const auto hasFallen = [](i32 building) { return season()->CheckNGBMapBuild(building); };
    const std::vector<i32>& before = fort.info->AttackPrecondition;
    if (before.empty()) return false;
    if (fort.info->PreconditionType == NGB_AllFallen) return !std::ranges::all_of(before, hasFallen);
    return fort.info->PreconditionType == NGB_OneFallen && std::ranges::none_of(before, hasFallen);
}

void NGBCityMapFrame::_fill(NGB_Fort& fort, const NGBBuildingInfo& state) {
    constexpr u16 Marked = 553, Engaged = 555;
    // The state is stored first, since both isLocked and Stands judge by the fort.
    fort.state = state;
    fort.isLocked = isLocked(fort);
    const bool stands = fort.Stands();
    // With 10 points and a damage of 3, 7 are left; a fallen building shows 0 whatever its damage
    // says.
    const int left = stands ? fort.info->BuildingHP - state.damage : 0;
    D_Canvas& canvas = *fort.canvas;
    canvas.Image("BuildTouch.ImgBuild", !stands                  ? "ui/res/NGB/tower0.png"
                                        : fort.type == NGB_Tower ? "ui/res/NGB/tower1.png"
                                        : m_isOwn                ? "ui/res/NGB/tower2_2.png"
                                        : fort.type == NGB_Gate  ? "ui/res/NGB/tower3_2.png"
                                                                 : "ui/res/NGB/tower3_1.png");
    canvas.Text("LabelDurable", "%d/%d", left, fort.info->BuildingHP);
    auto* bar = canvas.Get<D_ProgressEx>("Progess");
    bar->SetMaximum(fort.info->BuildingHP);
    bar->SetContentValue(left);
    canvas.Visible("CanvasDef", stands && state.defender > 0);
    canvas.Get("CanvasDef")->SetTouchEnable(false);
    if (state.defender > 0) canvas.Get<D_AvatarCanvas>("CanvasDef.Avatar")->SetAvatar(state.head);
    std::vector<u16> effects;
    if (!m_isOwn && state.isMarked) effects.push_back(Marked);
    if (!m_isOwn && state.isEngaged) effects.push_back(Engaged);
    // Sets the whole list anew, so effects that no longer apply disappear. Own buildings end up
    // with none.
    canvas.ResetEffectTags(effects);
    // A locked building still takes taps, so that _fortClick can say why it is locked. A fallen
    // one doesn't.
    canvas.Get("BuildTouch")->SetTouchEnable(stands);
    canvas.Visible("ImgLock", stands && fort.isLocked);
    canvas.Grey("BuildTouch", fort.isLocked);
}

void NGBCityMapFrame::RefreshMain(const MSG_RESP_NGB_ENTER_CITY& city) {
    const MSG_RESP_NGB_SEASON_INFO& info = season()->GetNGBInfo();
    // An answer may arrive after the player has gone to another city or to the other side's city
    // of the same number. Without this check it would be drawn over the wrong buildings.
    if (!GetRoot() || city.city != m_city || (city.alliance == info.alliance) != m_isOwn) return;
    for (const NGBBuildingInfo building : city.buildings())
        if (const auto fort = m_forts.find(building.building); fort != m_forts.end()) _fill(fort->second, building);
    _refreshBuff();
}

// Shows the bonus that the standing gates give the defenders.
void NGBCityMapFrame::_refreshBuff() {
    constexpr int Most = 100, First = 190130, Second = 190131;
    int first = 0, second = 0;
    for (const auto& [building, fort] : m_forts) {
        if (fort.type != NGB_Gate || !fort.Stands()) continue;
        // Each sum is capped as it grows: gates with 60 and 60 give 100 percent.
        first = std::min(first + fort.info->BuildingBufferNum, Most);
        second = std::min(second + fort.info->SpecialBuffer, Most);
    }
    Visible("#CanvasTip", first || second);
    auto* buffs = Get<D_Canvas>(Buffs);
    for (const auto& [row, text, percent] : {std::tuple("Tip1", First, first), {"Tip2", Second, second}}) {
        buffs->Visible(row, percent);
        buffs->TextId(std::string(row) + ".Label1", text);
        buffs->Text(std::string(row) + ".Label2", "%d%%", percent);
        // The rows are placed after their texts are set, because the new texts can change their
        // widths; the column is laid out last.
        PlaceRow(buffs->Get<D_Canvas>(row), 0);
    }
    Tool_forceDoLayout(buffs, 0, {.column = true});
}

void NGBCityMapFrame::_fortClick(const NGB_Fort& fort) {
    constexpr int IsEngaged = 190144, TowersFirst = 190126, OthersFirst = 190125;
    constexpr int CitiesFirst[] = {190127, 190128, 190129};  // texts by gate: another city has to fall before it
    if (m_isOwn) return;
    // The touch area itself was given Audio_None, so moving the map stays silent and only a tap
    // that counts is heard.
    PlayClickSound();
    const int building = fort.info->BuildingID;
    // The reason depends on the type. A locked gate 2 shows 190128, the second entry; a gate
    // numbered above 3 falls back to the general text.
    if (fort.isLocked)
        return ShowMsg(fort.type == NGB_Keep                                              ? TowersFirst
                       : fort.type == NGB_Gate && building <= int(std::size(CitiesFirst)) ? CitiesFirst[building - 1]
                                                                                          : OthersFirst);
    // A building already under attack is refused with a message. Otherwise the request names the
    // building and its defender.
    if (!Refuse(fort.state.isEngaged, IsEngaged)) RequestNGBLinrUp(building, fort.state.defender);
}
