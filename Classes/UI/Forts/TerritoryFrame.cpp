/*
 * Draws the map of the fort war from the data of ConsortiaTerritoryMgr and keeps forts, lines,
 * troops, round time and scores up to date. _initUI connects the controls, while _initData fills
 * them from the manager's present state and has _buildMap redraw the map only when its number has
 * changed. After that the Resp methods refresh the part that a change concerns, _animate runs the
 * motion each frame and Update does the slower work. m_region mirrors which lines are open, so
 * _updateRegionLineInfo has to run after a fort changes and before the menu looks for a route.
 */
#include "Classes/UI/Forts/TerritoryFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Territory.h"
#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/AllianceCity/CD_MainFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Forts/TerritoryHelpFrame.h"
#include "Classes/UI/Forts/TerritoryRankNewFrame.h"
#include "Classes/UI/Forts/Ty_UI_Fort.h"
#include "Classes/UI/Forts/Ty_UI_FortLine.h"
#include "Classes/UI/Forts/Ty_UI_Troop.h"
#include "Classes/UI/Friends/InviteFriendFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "engine/Director.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_ScrollView.h"
#include "uitoolkit/D_UI.h"

constexpr const char* MainButtons[] = {"HelpCanvas", "HomeCanvas", "TeamCanvas", "RankCanvas", "FortCheckCanvas"};

static ConsortiaTerritoryMgr* war() { return ConsortiaTerritoryMgr::m_pThis; }

TerritoryFrame::TerritoryFrame() : BaseFrameTip("territory.xml") {}
// Defined here because the unique_ptr members need the complete types of forts, lines and troops,
// which the header only declares.
TerritoryFrame::~TerritoryFrame() = default;

// look indexes the four names below, so it has to be 0 to 3.
D_Canvas* TerritoryFrame::GetTemplate(size_t look) {
    constexpr const char* Looks[] = {"CanvasFortCamp", "CanvasFort10", "CanvasFort30", "CanvasFort100"};
    return m_pThis->Get<D_Canvas>(std::string("NodeCanvas.") + Looks[look]);
}
D_Canvas* TerritoryFrame::GetTroopTemplate() { return m_pThis->Get<D_Canvas>("NodeCanvas.CanvasTroop"); }
D_Image* TerritoryFrame::GetPointTemplate() { return m_pThis->Get<D_Image>("NodeCanvas.ImageLineNode"); }

// ---- the map

void TerritoryFrame::_initUI() {
    // The order is that of the button numbers _optClick gets: 0 to 2 are line-ups, 3 is
    // Operator_Rally and 4 is Operator_Watch.
    constexpr const char* Buttons[] = {"TeamCanvs1", "TeamCanvs2", "TeamCanvs3", "RallyCanvs", "WatchCanvs"};
    m_view = Get<D_ScrollView>("MapCanvas");
    m_menu = m_view->GetContent()->Get<D_Canvas>("CanvasOperate");
    m_menu->setIgnoreAnchor(false);
    m_menu->setAnchor({0.5f, 0.5f});
    for (size_t i = 0; i < m_buttons.size(); ++i) {
        D_Canvas* button = m_buttons[i] = m_menu->Get<D_Canvas>(Buttons[i]);
        // The centres have to be worked out before the anchor moves to the middle, while the
        // position still means a corner. A button of 80 by 60 at (40, 20) gets the place (80, 50).
        const engine::Point corner = button->getPosition();
        m_places[i] = {corner.x + float(button->_width() / 2), corner.y + float(button->_height() / 2)};
        button->setIgnoreAnchor(false);
        button->setAnchor({0.5f, 0.5f});
        button->OnClick([this, i](D_Control*) { _optClick(int(i)); });
    }
    if (D_Control* ground = m_view->GetControl("MapFrame"))
        ground->AppendEvent(Evt_Down, {this, &TerritoryFrame::_mapClickDown});
    Click("HelpCanvas", [] { TerritoryHelpFrame::m_pThis->Show(nullptr); });
    Click("HomeCanvas", [this] {
        Close(false);
        war()->ExitTerritory();
    });
    Click("TeamCanvas", [] { war()->GotoTerritoryFormation(); });
    Click("RankCanvas", [] { TerritoryRankNewFrame::m_pThis->Show(true); });
    Click("FortCheckCanvas", &TerritoryFrame::_checkForts);
    // The schedule isn't tied to the frame being open, so _animate checks IsShow itself.
    engine::Director::instance()->scheduler().schedule(this, {this, &TerritoryFrame::_animate});
}

// Relies on _initData having checked that the map has a width, since the tile width is divided by
// it. Reopening the same map keeps the forts, lines and troops already drawn, and _initData then
// refreshes their state.
void TerritoryFrame::_buildMap() {
    const Stronghold& map = war()->GetMap();
    const int number = war()->GetEntered().map;
    if (m_mapNumber == number) return;
    m_mapNumber = number;
    const engine::Size window = D_UI::GetScreenSize(), size = m_view->getViewContentSize();
    // The larger of the two ratios keeps the map covering the window both ways when zoomed out,
    // and 0.7 is the floor. A window of 1600 by 900 over a map of 2000 by 1500 gives 0.8 and 0.6,
    // so 0.8 is the limit.
    m_view->SetMinScale(std::max({window.width / size.width, window.height / size.height, 0.7f}));
    for (const char* canvas : {"BkMap", "CanvasLine", "CanvasFort"})
        m_view->GetContent()->Get<D_Canvas>(canvas)->RemoveAll();
    m_forts.clear();
    m_lines.clear();
    m_troops.clear();
    auto* ground = m_view->GetContent()->Get<D_Canvas>("BkMap");
    const int width = ground->_width() / map.width, height = ground->_height() / map.height;
    for (int row = 0; row < map.height; ++row)
        for (int column = 0; column < map.width; ++column) {
            auto* tile = engine::autorelease(new D_Image(width, height));
            tile->SetSizeMode(Size_Stretch);
            tile->SetImage(FormatText(map.tiles, {row, column}));
            tile->setPosition(float(column * width), float(row * height));
            tile->SetZoomEnable(false);
            ground->Append(tile, FormatText("MapBlock%d_%d", {row, column}));
        }
    auto* forts = m_view->GetContent()->Get<D_Canvas>("CanvasFort");
    for (const T_Ty_FortData& fort : map.forts) {
        auto& shown = m_forts[fort.id] = std::make_unique<Ty_UI_Fort>(*forts, fort);
        // The picture follows the number: show 3 on map 2 loads fort30_2.png, on another map
        // fort30.png. With show 1 it is left as Ty_UI_Fort made it.
        if (fort.show > 1)
            shown->GetWidget()->Image("ImageFort", "ui/res/territory/fort%d%s.png",
                                      fort.show == 2   ? 10
                                      : fort.show == 3 ? 30
                                                       : 100,
                                      number == 2 ? "_2" : "");
        // Pressing a fort closes an open menu at once, as the ground does; the click that may
        // follow opens the new one.
        shown->GetWidget()->AppendEvent(Evt_Down, {this, &TerritoryFrame::_mapClickDown});
        shown->GetWidget()->OnClick([this, id = fort.id](D_Control*) {
            if (m_view->IsClicked()) _fortClick(id);  // false if the player has moved the map
        });
    }
    for (const T_Ty_FortLineData& line : map.lines)
        m_lines.push_back(std::make_unique<Ty_UI_FortLine>(*m_view->GetContent()->Get<D_Canvas>("CanvasLine"), line));
    for (int i = 0; i < TerritoryLineups + 1; ++i) m_troops.push_back(std::make_unique<Ty_UI_Troop>(*forts, i));
    m_region.InitRegionInfo(map);
    m_view->TakeTouchesFirst();
}

void TerritoryFrame::_setText() {
    for (int i = 0; i < TerritoryLineups; ++i) m_buttons[size_t(i)]->Text("Label", "%d", i + 1);
}

void TerritoryFrame::_initData() {
    if (!war()->GetMap().width) return;
    _buildMap();
    _hideOperatorBtn();
    for (const auto& [id, fort] : m_forts) fort->SetRally(war()->GetEntered().rally == id);
    _updateRegionLineInfo();
    for (int i = 0; i < TerritoryLineups + 1; ++i) {
        _updateOneTroopInfo(i);
        SyncUIReservePath(i);
    }
    m_checkTime = 0;
    m_untilInfo = 10;
    // Zero tells RefreshScoreProgress that no earlier score is known, so opening the map doesn't
    // announce marks that were passed before.
    m_topScore = 0;
    _showTime();
    _showCheckTime();
    RefreshScoreProgress();
    RequestTerritoryInfo();
}

void TerritoryFrame::Show() {
    if (auto* main = GameFrame::m_pThis.existing()) main->Close(true);
    if (auto* city = CD_MainFrame::m_pThis.Shown()) city->Close(true);
    BaseFrameTip::Show();
    _showMainBtns(true);
}

void TerritoryFrame::ShowFrame() {
    BaseFrameTip::ShowFrame();
    _showMainBtns(true);
}

// The argument is ignored, and closing a frame that isn't shown does nothing. The game state
// decides which frame comes next; in a state other than the two below, none is opened here.
void TerritoryFrame::Close(bool) {
    if (!IsShow()) return;
    ChatFrame::m_pThis->Close(true);
    FrameManager::m_pThis->PopFrame(ChatFrame::m_pThis, false, true);
    BaseFrameTip::Close(false);
    if (auto* friends = InviteFriendFrame::m_pThis.existing()) friends->ReSetAll();
    if (GameLogic::m_pThis->GetState() == State_AllianceDomain) {
        CD_MainFrame::m_pThis->Show();
    } else if (GameLogic::m_pThis->GetState() == State_HomeCity) {
        GameFrame::m_pThis->Show();
        NC::Notify(BuildingButtonsChanged, false);
    }
}

// Whoever only closed the map would still be in the war.
bool TerritoryFrame::KeyBackClick() {
    if (GameLogic::m_pThis->GetState() != State_HomeCity) return false;
    Get("HomeCanvas")->TriggerClick();
    return true;
}

void TerritoryFrame::_showMainBtns(bool show) {
    for (const char* button : MainButtons) Visible(button, show);
    ChatFrame* chat = ChatFrame::m_pThis;
    if (!show && chat->IsShow()) {
        chat->Close(true);
        FrameManager::m_pThis->PopFrame(chat, false, true);
    } else if (show) {
        FrameManager::m_pThis->PopFrame(chat, false, false);
        chat->Show();
    }
}

Ty_UI_Fort* TerritoryFrame::GetFort(int fort) const {
    // find, not operator[], which would add a null entry that the loops over m_forts would then
    // dereference.
    const auto found = m_forts.find(fort);
    return found == m_forts.end() ? nullptr : found->second.get();
}

Ty_UI_FortLine* TerritoryFrame::GetFortLine(int a, int b) const {
    const auto found = std::ranges::find_if(m_lines, [=](const auto& line) { return line->GetData().Joins(a, b); });
    return found == m_lines.end() ? nullptr : found->get();
}

Ty_UI_Troop* TerritoryFrame::GetTroop(int lineup) const {
    // A negative number becomes a huge size_t and fails the test as well. Before the map is built
    // the list is empty and the answer is null.
    return size_t(lineup) < m_troops.size() ? m_troops[size_t(lineup)].get() : nullptr;
}

void TerritoryFrame::CameraMoveToMyCamp() {
    constexpr float Seconds = 0.5f;
    const auto own = war()->GetTyConsortiaByID(war()->GetConsortiaID());
    if (Ty_UI_Fort* camp = own ? GetFort(own->camp) : nullptr)
        m_view->CameraMoveTo(camp->GetWidget()->getPosition(), Seconds);
}

// ---- changes on the map

void TerritoryFrame::_updateOneTroopInfo(int lineup) {
    Ty_UI_Troop* troop = GetTroop(lineup);
    const TerritoryLineup* known = war()->GetTerritoryLineup(lineup);
    if (!troop) return;
    if (!known) return troop->SetFortPos(0);
    if (war()->IsTerritoryLineupMoving(lineup))
        troop->MoveToFort(known->fort, known->target, war()->GetTeamMoveTime(lineup));
    else if (war()->GetLineupStatus(lineup) != war()->Lineup_Idle)
        troop->SetFortPos(known->fort);
}

void TerritoryFrame::SyncUIReservePath(int lineup) {
    for (const auto& line : m_lines) line->TroopUnreserve(lineup);
    const std::vector<u8>& path = war()->GetReservePath(lineup);
    for (size_t i = 1; i < path.size(); ++i)
        if (Ty_UI_FortLine* line = GetFortLine(path[i - 1], path[i])) line->TroopReserve(lineup, path[i - 1]);
}

void TerritoryFrame::RespTerritoryRally(int fort, bool on) {
    constexpr int Sound = 1049;
    if (Ty_UI_Fort* shown = GetFort(fort)) shown->SetRally(on);
    if (on) AudioManager::m_pThis->PlayEffect(Sound);
}

void TerritoryFrame::RespTerritoryUpdateFort(u8 fort) {
    if (Ty_UI_Fort* shown = GetFort(fort)) shown->Touch();
    // A new owner or countdown can open or block lines, and an open menu of this fort would show
    // orders worked out from the old state.
    _updateRegionLineInfo();
    if (fort == m_selected) _hideOperatorBtn();
}

void TerritoryFrame::RespFortInfoChange(u8 fort) {
    if (Ty_UI_Fort* shown = GetFort(fort)) shown->ShowInfo();
}

// Line-ups can only pass through the alliance's own forts that aren't under attack.
void TerritoryFrame::_updateRegionLineInfo() {
    // A fort the manager doesn't know counts as unsafe. Both ends have to be safe for a line to be
    // open, so one attacked fort blocks all its lines until a later call finds its countdown at
    // zero.
    const auto isSafe = [](u8 id) {
        const MsgTerritoryFort* fort = war()->GetTerritoryFort(id);
        return fort && fort->owner == war()->GetConsortiaID() && !fort->countdown;
    };
    for (const T_Ty_FortLineData& line : war()->GetMap().lines)
        isSafe(line.first) && isSafe(line.second) ? m_region.DredgeLine(line.first, line.second)
                                                  : m_region.BlockLine(line.first, line.second);
}

void TerritoryFrame::_animate(float seconds) {
    if (!IsShow()) return;
    for (const auto& [id, fort] : m_forts) fort->Update();
    for (const auto& line : m_lines) line->Update(seconds);
    for (const auto& troop : m_troops) troop->Update(seconds);
}

void TerritoryFrame::Update(float seconds) {
    _showTime();
    m_checkTime -= seconds;
    _showCheckTime();
    // The counter isn't set back here but in RefreshScoreProgress, so once it has run out, a
    // request goes out with each call until the scores are refreshed.
    if (m_untilInfo-- <= 0) RequestTerritoryInfo();
    for (const auto& [id, fort] : m_forts) fort->ShowOccupy();
}

void TerritoryFrame::_showTime() {
    const int left = std::max(int(war()->GetRoundTime()), 0);
    Text("TimeCanvas.CanvasTime.LabelTime", FormateDateTimeWithOutHour(left));
    Tool_forceDoLayoutCenter(Get<D_Canvas>("TimeCanvas.CanvasTime"), 0);
}

// The button rests for five seconds after a request, so it can't be pressed repeatedly. Update
// counts down, and reopening the map ends the rest early because _initData sets the time to zero.
void TerritoryFrame::_checkForts() {
    RequestTerritoryFortInfo();
    m_checkTime = 5;
    _showCheckTime();
}

void TerritoryFrame::_showCheckTime() {
    const bool rests = m_checkTime > 0;
    Visible("FortCheckCanvas.TimeLabel", rests);
    // Rounding up keeps the label from reading 0s while it is visible: 0.3 seconds left still
    // reads 1s.
    Text("FortCheckCanvas.TimeLabel", "%ds", int(std::ceil(std::max(m_checkTime, 0.f))));
    Grey("FortCheckCanvas.Img", rests);
    Get("FortCheckCanvas")->SetTouchEnable(!rests);
}

// ---- the score

void TerritoryFrame::RefreshScoreProgress() {
    constexpr int Reached = 101032;
    if (!IsShow()) return;
    std::vector<ConsortiaBattlefieldInfo> scores;
    for (const ConsortiaBattlefieldInfo score : war()->GetScores().scores())
        if (score.alliance) scores.push_back(score);
    // Highest score first. Equal scores are ordered by the larger alliance number, so tied flags
    // don't change places between refreshes.
    std::ranges::sort(scores, std::greater(), [](const ConsortiaBattlefieldInfo& score) {
        return std::pair(u32(score.score), u32(score.alliance));
    });
    // At least 1, because the scores are divided by it to place the flags.
    const int victory = std::max(StaticDB::GetTerritoryVictoryScore(), 1),
              top = scores.empty() ? 0 : int(scores[0].score);
    // Announces a mark that the leading score has reached since the last refresh. With a victory
    // score of 1000, going from 350 to 420 passes 400 and is announced; going on to 450 isn't,
    // since 420 was past that mark already. One call announces one mark at the most.
    for (float part : {0.4f, 0.6f, 0.8f, 0.9f, 0.95f}) {
        const float mark = float(victory) * part;
        if (!m_topScore || float(m_topScore) >= mark || mark > float(top)) continue;
        if (const auto leader = war()->GetTyConsortiaByID(scores[0].alliance))
            ChatFrame::m_pThis->ConsortiaTerritoryBro(FormatText(GetTextInfo(Reached), {leader->Name(), int(mark)}));
        break;
    }
    Text("#LabelFort2", "%d", victory);
    m_untilInfo = war()->GetEntered().interval;
    m_topScore = top;
    auto* bar = Get<D_ProgressEx>("#Progess");
    bar->SetMaximum(victory);
    bar->SetContentValue(top);
    const float length = float(Get("#Schedule")->_width());
    for (size_t i = 0; i < 4; ++i) {
        auto* flag = Get<D_Canvas>(FormatText("#FlagCanvas%d", {i}));
        flag->setVisible(i < scores.size());
        if (i >= scores.size()) continue;
        flag->Image("ImgFlag", war()->GetTyConsoritiaFlagRes(scores[i].alliance));
        flag->Image("Imgarr", war()->GetTyConsoritiaFlagArrRes(scores[i].alliance));
        const float part = float(scores[i].score) / float(victory);
        // Half the flag's width is taken off so that its middle stands at the score. On a bar 400
        // long, 250 of 1000 points put it 100 from the start; a flag 40 wide then begins at 80.
        flag->setPositionX(float(int(bar->getPositionX())) + length * part - float(flag->_width()) / 2);
    }
}
