/*
 * Runs the Team Dungeon screen on top of the shared stages screen: choosing one of three teams,
 * the room with its map of cells, a look at a member's team, and the start of the battle. Taps
 * mostly just send requests; the Server_Resp methods take the answers, update the member list held
 * by the base class and have the screen redrawn. Answers can arrive late, so many of them first
 * check that the frame is shown, that a room exists or that the player isn't leaving. The battle
 * report comes back here for another room.
 */
#include "Classes/UI/Coop/TeamDungeonFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_TeamDungeon.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "Classes/Net/NetCenter/TeamDungeonHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/TabPictures.h"
#include "Classes/UI/Coop/TeamDungeonBattleReportFrame.h"
#include "Classes/UI/Hero/HeroFigure.h"
#include "engine/Action.h"
#include "map/INode.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

constexpr int AttackCells = 36;
constexpr const char* Map = "RoomCanvas.MapCanvas";

static CHeroTeamMgr* teams() { return CHeroTeamMgr::m_pThis; }
// May be null, so callers check it before use.
static const CHeroTeamMgr::Team* currentTeam() {
    return teams()->GetTeamDungeonTeam(teams()->GetEnableTeamDungeonId());
}

// Passes the seconds on only while the screen is shown; a hidden one gets no updates.
static const EachSecond s_update([](float seconds) {
    if (auto* dungeons = TeamDungeonFrame::m_pThis.Shown()) dungeons->Update(seconds);
});

// What sets this mode apart from the shared screen is handed to the base as data: stages, texts,
// options and the requests to send. The alliance invitation is wrapped because it needs the room
// type as an argument.
TeamDungeonFrame::TeamDungeonFrame()
    : TeamStagesFrame("TeamDungeonNew.xml",
                      {.kind = Coop_Dungeon,
                       .stages = StaticDB::GetTeamDungeons,
                       .title = 34593,
                       .doubleTitle = 112535,
                       .help = EventHelp_TeamDungeon,
                       .create = UserOpt_TeamDungeon,
                       .join = UserOpt_TeamDungeonAgain,
                       .request = {.cancel = RequestCancelJoinRoom,
                                   .exit = RequestTeamDungeonExitRoom,
                                   .ready = RequestTeamDungeonRoomReady,
                                   .inviteAlliance = [] { RequestTeamDungeonInvitePlayer(Room_TeamDungeon); }}}) {}

void TeamDungeonFrame::_initUI() {
    // The number is captured by value, since the loop variable is gone by the time of the click.
    for (int n : {1, 2, 3}) Click(FormatText("#TeamSetCanvas.CanvasNum%d", {n}), [=, this] { _chooseTeam(n); });
    Click("#HeroTeamCanvs", [] { teams()->GotoTeamSetting(Team_Dungeon, nullptr); });
    Get<D_Canvas>(Map)->ForEach("AttackCell%d", 0, AttackCells - 1, [this](D_Canvas& cell, int n) {
        const auto click = [=, this](D_Control*) { _clickCell(n); };
        // A cell that takes no touches itself gets its click through its TouchArea. For the others
        // that area is superfluous and hidden.
        if (!cell.IsTouchEnable()) return cell.Get("TouchArea")->OnClick(click);
        cell.OnClick(click);
        cell.HideLeftovers({"TouchArea"});
    });
    ForEach("#CellCanvas.Cell%d", 0, int(CHeroTeamMgr::Positions) - 1, [](D_Canvas& cell, int) {
        cell.HideLeftovers({"SelectImg", "TouchArea.ImgBack", "TouchArea.Label"});
    });
    Click("#BtnAddFriend", [this] { my<Player_Friends>()->Addfriend(0, m_looked); });
    Click("#BtnKickOut", [this] { RequestRoomKickPlayer(m_looked); });
    // Read before the map starts to float, so that _initData has a fixed height to return to.
    m_mapHeight = Get(Map)->getPositionY();
    if (D_Control* grid = GetControl("LookPlayerCanvas.HeroTeamCanvas")) grid->setScale(1.2f);
    HideLeftovers({"#PlayerNameCanvas", "#HeroTeamCavas", "LookPlayerCanvas.BtnClose"});
}

void TeamDungeonFrame::_setText() {
    TextId("#BtnAddFriend.Label", 34108);
    TextId("#BtnKickOut.Label", 34295);
    TextId("#HeroTeamCanvs.Label", Phrase::Teams);
}

// Can run again while the screen is open, through ShowFrame. The old movement is therefore stopped
// and the height reset first; otherwise movements would pile up and the map would start from
// wherever it was. One cycle takes 2.5 seconds, 8 up and 8 down again.
void TeamDungeonFrame::_initData() {
    using namespace engine::act;
    constexpr float Rise = 8, Breath = 1.25f;
    RefreshHeroTeamNum();
    D_Control* map = Get(Map);
    map->stopAllActions();
    map->setPositionY(m_mapHeight);
    map->runAction(forever(sequence({moveBy(Breath, {0, Rise}), moveBy(Breath, {0, -Rise})})));
}

void TeamDungeonFrame::ShowFrame() {
    TeamStagesFrame::ShowFrame();
    if (IsShow()) _initData();
}

void TeamDungeonFrame::_showTab(Tab tab) { Visible("LookPlayerCanvas", tab == Tab_Third); }

void TeamDungeonFrame::ShowFrameEx() { Show(); }

// ---- the player's own teams

bool TeamDungeonFrame::_hasTeam() { return teams()->GetEnableTeamDungeonId(); }

// Ids without a hero, such as empty places, are skipped. Without a team the set is empty.
std::set<u16> TeamDungeonFrame::_marksOfTeam() {
    std::set<u16> marks;
    if (const CHeroTeamMgr::Team* team = currentTeam())
        for (int id : *team)
            if (const Hero* hero = GetMainPlayer()->GetHeroById(id)) marks.insert(hero->info->Mark);
    return marks;
}

// The marks and buttons are refreshed along with the highlight because they depend on the team in
// use. With no team chosen the id is 0 and none of the three buttons is marked.
void TeamDungeonFrame::RefreshHeroTeamNum() {
    if (!IsShow()) return;
    const int chosen = teams()->GetEnableTeamDungeonId();
    ForEach("#TeamSetCanvas.CanvasNum%d", 1, 3, [&](D_Canvas& button, int n) { MarkLineUp(&button, n == chosen); });
    ReflashHeroMarkInfo();
    _refreshButtons();
}

void TeamDungeonFrame::_chooseTeam(int number) {
    constexpr int InUse = 34622;
    const CHeroTeamMgr::Team* team = teams()->GetTeamDungeonTeam(number);
    // A missing team is ignored silently, one without a single hero is refused with a message.
    if (!team || Refuse(std::ranges::none_of(*team, [](int hero) { return hero > 0; }), Phrase::LineUpEmpty)) return;
    // Compared before the new team is set, so that tapping the team already in use brings no
    // message.
    if (number != teams()->GetEnableTeamDungeonId()) ShowMsg(InUse);
    teams()->SetTeamDungeonTeam(number);
}

// Stage 0 and a stage that isn't open fail silently here; a missing or empty team is explained to
// the player. Having a team id isn't enough, as the team behind it may have no heroes.
bool TeamDungeonFrame::CheckCreatJion(int dungeon) {
    if (!dungeon || Refuse(!_hasTeam(), Phrase::CantFight)) return false;
    const CHeroTeamMgr::Team* team = currentTeam();
    return !Refuse(!team || teams()->IsTeamEmpty(*team), CHeroTeamMgr::NobodyFights) &&
           StaticDB::GetTeamDungeons().IsOpen(dungeon);
}

// The flag asks for a repeated room. Server_RespCreateRoom tells the two kinds apart by isAgain.
void TeamDungeonFrame::CreatOldRoom(int dungeon) {
    if (CheckCreatJion(dungeon)) RequestCreateRoom(dungeon, true);
}

void TeamDungeonFrame::_requestCreate(int dungeon) { RequestCreateRoom(dungeon, false); }
void TeamDungeonFrame::_requestJoin(int dungeon) { RequestJoinRoom(dungeon); }

// ---- the room's map

// The name hangs over the hero's figure, which stays if another member with the same hero takes the place.
static void nameFigure(INode& figure, D_Canvas& pattern, const std::string& name, engine::Color color) {
    constexpr int NameTag = 77;
    if (engine::Node* old = figure.getChildByTag(NameTag)) figure.removeChild(old);
    auto* sign = static_cast<D_Canvas*>(pattern.Clone());
    sign->setTag(NameTag);
    // The pattern was hidden in _initUI, so its copy must be made visible.
    sign->setVisible(true);
    sign->Text("LabelName", name);
    sign->Get<D_Label>("LabelName")->SetColor(color);
    figure.AddTip(sign);
    const engine::Node& stage = *figure.getParent();
    // With a layout scale of 1, a stage at 0.5 and its parent at 0.8, the sign gets 1 / 0.5 / 0.8
    // = 2.5, which the two scales bring back to 1.
    sign->setScale(sign->getScale() / stage.getScale() / stage.getParent()->getScale());  // as large as in the layout
}

// Redraws every cell from the member list instead of tracking who moved, so a cell that was left
// loses its figure as well. Without a room there is no dungeon and nothing is drawn.
void TeamDungeonFrame::_membersChanged() {
    constexpr engine::Color Own{215, 77, 15}, Others{255, 255, 255};
    constexpr int Lava = 2;
    const T_TeamDungeonInfo* dungeon = StaticDB::GetTeamDungeonInfo(_roomStage());
    if (!dungeon) return;
    const std::string free = dungeon->GroupId == Lava ? "ui/res/teamdungeon/lavaCell" : "ui/res/teamdungeon/AttackCell";
    Image(std::string(Map) + ".MapBkg", dungeon->SmallMapRes);
    Get<D_Canvas>(Map)->ForEach("AttackCell%d", 0, AttackCells - 1, [&](D_Canvas& cell, int n) {
        const Member* member = nullptr;
        for (const auto& [user, each] : _members())
            if (each.isHere && each.position == n) member = &each;
        // The layout has cells for all dungeons; only the places of this one are shown.
        cell.setVisible(std::ranges::count(dungeon->places, n) > 0);
        cell.setZ(member != nullptr);  // free cells mustn't cover a member's name
        const std::string name = member ? PlainText(member->name) : "";
        cell.Text("LabelName", name);
        // The cell's own label stays hidden because the name hangs over the figure.
        cell.Visible("LabelName", false);
        INode* figure = ShowHeroFigure(cell.Get("ImgHero"), u16(member ? member->hero : 0), 0, 0.5f, 0, true);
        // An occupied cell in group 2 gets lavaCell2.png, a free one lavaCell.png.
        cell.Image("BkImg", free + (figure ? "2.png" : ".png"));
        // Relies on hero 0 giving no figure: a cell without a member passes 0, and member is null
        // there.
        if (figure)
            nameFigure(*figure, *Get<D_Canvas>("#PlayerNameCanvas"), name, member->user == GetUserId() ? Own : Others);
    });
}

// An occupied cell, the player's own included, asks for that member's team, which opens in
// Server_RespRoomPlayerLineup. A free one asks the server for the place; the member moves only
// when Server_RespTeamDungeonChangePos arrives.
void TeamDungeonFrame::_clickCell(int cell) {
    for (const auto& [user, member] : _members())
        if (member.isHere && member.position == cell) return RequesetRoomPlayerLineup(user);
    RequestTeamDungeonChangePos(cell);
}

void TeamDungeonFrame::Server_RespRoomPlayerLineup(const MSG_RESP_ROOM_PLAYER_LINEUP* team) {
    if (team->result || !IsShow() || !_roomStage()) return;  // the player may have left meanwhile
    // Remembered for the friend and kick buttons, which act on whoever was looked at last.
    m_looked = team->user;
    _changeTab(Tab_Third);
    const bool isOther = m_looked != GetUserId();
    Enable("#BtnAddFriend", isOther);
    Enable("#BtnKickOut", isOther && IsRoomMaster());
    std::array<std::pair<u16, u16>, CHeroTeamMgr::Positions> cells{};  // heroes with their pets
    i64 power = 0;
    for (const auto& fighter : team->fighters()) {
        // The cell comes from the server and is used as an index, so one out of range is skipped,
        // along with its power.
        if (fighter.cell >= cells.size()) continue;
        cells[fighter.cell] = {fighter.hero, fighter.pet};
        power += fighter.power;
    }
    const Member* member = _member(m_looked);
    Text("#TopCanvas.LabelName", member ? PlainText(member->name) : "");
    Text("#TopCanvas.LabelBattlePower", "%d", power);
    // Goes over all positions, so that empty ones lose the figures of the team shown before.
    ForEach("#CellCanvas.Cell%d", 0, int(cells.size()) - 1, [&](D_Canvas& cell, int n) {
        ShowHeroFigure(cell.Get("ImgHero"), cells[size_t(n)].first, cells[size_t(n)].second);
    });
}

// ---- coming and going

void TeamDungeonFrame::Server_RespCreateRoom(const MSG_RESP_ROOM_CREATE_ROOM* room) {
    const i64 master = room->isAgain ? GetRoomMasterId() : GetUserId();  // leaving the battle forgets him
    // A repeated room is accepted only while the report is still open. If the player has closed
    // it, the answer is dropped.
    if (room->isAgain) {
        auto* report = TeamDungeonBattleReportFrame::m_pThis.Shown();
        if (!report) return;
        report->LeaveBattle();
    } else if (!IsShow()) {
        return;
    }
    if (room->result)
        return ToastFor(
            room->result,
            {{2, 37002}, {4, 34309}, {5, 34310}, {6, 37001}, {7, 37003}, {8, 37003}, {9, 37001}, {10, 34308}});
    if (!IsShow()) Show();
    _closeTalks();
    // The player is the only member at first. In a repeated room the master is the one remembered
    // above, who may be somebody else.
    _enterRoom(room->dungeon, master,
               {{.user = GetUserId(),
                 .name = GetMainPlayer()->GetName(),
                 .position = room->position,
                 .hero = room->hero,
                 .power = room->power,
                 .head = my<Player_Profile>()->GetHeadInfo()}});
}

void TeamDungeonFrame::Server_RespJoinRoom(const MSG_RESP_ROOM_JOIN_ROOM* queue) {
    if (!IsShow() || !_awaitsRoom(queue->result)) return;
    if (queue->result)
        return ToastFor(queue->result, {{2, 37002}, {4, 34309}, {5, 34310}, {6, 37001}, {7, 37003}, {8, 37003}});
    // The queue shows at least 1, even if the server reports 0 waiting.
    _queued(std::max<int>(queue->waiting, 1), queue->marked);
    _changeTab(Tab_Stages);
}

void TeamDungeonFrame::Server_RespEnterRoom(const MSG_RESP_ROOM_ENTER_ROOM* room) {
    // A room that arrives while the player is leaving or the game is loading must not open the
    // screen.
    if (_isLeaving() || GameLogic::m_pThis->GetState() == State_Loading) return;
    if (!IsShow()) Show();
    _closeTalks();
    std::vector<Member> members;
    for (const auto& entry : room->members()) {
        const bool isHere = entry.state == 1;
        // Somebody present without a hero is left out. Members who aren't here are kept in the
        // list, but the map doesn't draw them.
        if (isHere && !entry.hero) continue;
        members.push_back(
            {entry.user, TextOf(entry.name), entry.position, entry.hero, entry.power, isHere, entry.head});
    }
    _enterRoom(room->dungeon, room->master, std::move(members));
}

void TeamDungeonFrame::Server_RespRoomChangeLineup(const MSG_RESP_ROOM_CHANGE_LINEUP* change) {
    // Failed changes and unknown users both end up as null and leave the list as it is.
    Member* member = change->result ? nullptr : _member(change->user);
    if (!member) return;
    member->hero = change->hero;
    member->power = change->power;
    _refreshHeads();
}

// The answer names the user who moved, so it needn't be the player himself.
void TeamDungeonFrame::Server_RespTeamDungeonChangePos(const MSG_RESP_ROOM_CHANGE_POSITION* change) {
    if (Member* member = _member(change->user)) member->position = change->position;
    _refreshHeads();
}

void TeamDungeonFrame::Server_RespTeamExitRoom(const MSG_RESP_ROOM_EXIT_ROOM* exit) {
    _memberLeft(exit->user, int(exit->reason));
}

// Only leaves the view of the member's team. The list changes when Server_RespTeamExitRoom reports
// who has gone.
void TeamDungeonFrame::Server_RespRoomKickPlayer() {
    if (_tab() == Tab_Third) _changeTab(Tab_Room);
}

// ---- the battle

void TeamDungeonFrame::Server_RespTeamDungeonRoomReady(const MSG_RESP_ROOM_READY* ready) {
    _closeTalks();
    _countDown(ready->seconds);
}

// The dungeon is looked up before the room is closed, since it depends on the room's stage. Map
// and battle type are set before the request at the end, so they are ready when its answer comes.
void TeamDungeonFrame::Server_RespTeamDungeonStart() {
    constexpr int TeamBattle = 6;
    const T_TeamDungeonInfo* dungeon = StaticDB::GetTeamDungeonInfo(_roomStage());
    if (!dungeon || _isLeaving()) return;
    _closeForBattle();
    Close(false);
    FrameManager::m_pThis->PopFrame(this, false, true);
    LeaveOpponent(GetDungePlayer());
    GetDungePlayer()->SetMap(dungeon->MapID);
    g_BattleType = TeamBattle;
    InterludeFrame::m_pThis->PlayStart(0, nullptr);
    RequestTeamDungeonInfo();
}
