/*
 * Runs the rooms of the common defence, from the choice of a stage to the start of the battle.
 * Requests carry the player's saved plan. The answers that let him in build a record of his base
 * and go through _enter. From then on the records of members, his own included, pass through
 * Server_RespTeamDefendOtherPlayer, which destroys the old figures, stores the record and draws it
 * again. m_bases holds the records and m_shown the objects made for them, both by user. The start
 * message closes the room and empties the battle data, the next ones refill it, and
 * Server_RespTeamDefendBattle creates the battle.
 */
#include "Classes/UI/Coop/TeamDefendFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_TeamDefend.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Coop/GuardPlayer.h"
#include "Classes/Logic/Coop/TeamBase.h"
#include "Classes/Logic/Friends/Player_Invitations.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/TeamScene.h"
#include "Classes/Net/NetCenter/BattleHero.h"
#include "Classes/Net/NetCenter/TeamDefendHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Coop/TeamDungeonBattleReportFrame.h"
#include "localdata/UserLocalData.h"
#include "map/ActionManager.h"

constexpr int Map = 13;

static UserLocalData* saved() { return UserLocalData::s_pInstance; }
// The callers use the result without a null test, so they check first that the room's tab is open,
// or are called by a touch on the ground itself. _clear can run in other tabs and therefore asks
// for GetTeamSceneInstance, which it does test.
static TeamScene* ground() { return SceneManager::GetInstance()->GetTeamScene(Map); }

// The improved building is updated before the screen is looked up, so it is served even while the
// screen is closed. ShowUpgrade comes after that update and so reads the new remaining time.
static const EachSecond s_update([](float seconds) {
    if (Building* improved = GetGuardPlayer()->GetImproved()) improved->Update(seconds);
    auto* defences = TeamDefendFrame::m_pThis.Shown();
    if (!defences) return;
    defences->Update(seconds);
    defences->ShowUpgrade();
    if (auto* upgrade = BuildUpgradeFrame::m_pThis.Shown()) upgrade->Update(seconds);
});

// The alliance invitation is wrapped in a lambda because the power has to be read at the moment of
// the call: it comes from the player's record in m_bases and is 0 while he has none.
TeamDefendFrame::TeamDefendFrame()
    : TeamStagesFrame("TeamDefendNew.xml",
                      {.kind = Coop_Defence,
                       .stages = StaticDB::GetTeamDefences,
                       .title = 34594,
                       .doubleTitle = Phrase::GoodToKnow,
                       .help = EventHelp_TeamDefence,
                       .create = UserOpt_TeamDefence,
                       .join = UserOpt_TeamDefenceAgain,
                       .request = {.cancel = RequestTeamDefendCancelJoinRoom,
                                   .exit = RequestTeamDefendExitRoom,
                                   .ready = RequestTeamDefendRoomReady,
                                   .inviteAlliance = [] { RequestTeamDefendInvitePlayer(m_pThis->GetPower()); },
                                   .kick = RequestTeamDefendKickPlayer}}) {}

void TeamDefendFrame::_initUI() {
    Click("#HeroTeamCanvs", [this] { _changeTab(Tab_Third); });
    Click("RoomCanvas.BtnCanvas.BtnRotate", [this] {
        const auto own = m_bases.find(GetUserId());
        // Asks for the next of four directions, so 3 is followed by 0. Nothing turns yet: the
        // record changes when Server_RespTeamDefendChangeRatate brings the answer.
        if (own != m_bases.end()) RequestTeamDefendChangeRatate((own->second.turns + 1) % 4);
    });
    Click("RoomCanvas.BtnCanvas.BtnChange", &TeamDefendFrame::_nextPlan);
    for (const char* button : {"RoomCanvas.BtnCanvas.BtnRotate", "RoomCanvas.BtnCanvas.BtnChange"}) Enable(button);
    _initEditor();
    HideLeftovers({"#PlayerNameCanvas"});
}

void TeamDefendFrame::_beginData() {
    GetGuardPlayer()->Enlist();
    // Forgets who opened the screen last time; otherwise BackFrame could return to a frame that
    // has nothing to do with this visit.
    m_caller = nullptr;
    TeamStagesFrame::_beginData();
}

// The caller is stored after Show(), since _beginData sets m_caller to null. A player whose plans
// are all empty lands in the editor at once.
void TeamDefendFrame::Show(BaseFrame* caller) {
    if (!IsShow()) _selectFirst();
    Show();
    m_caller = caller;
    if (!GetPlan()) _changeTab(Tab_Third);
}

void TeamDefendFrame::ShowFrameEx() { Show(); }

void TeamDefendFrame::_showTab(Tab tab) {
    // The figures and the editor's layout are taken away before the scenes are deleted, because
    // _clear removes each object from its scene before it destroys it.
    SceneManager* scenes = SceneManager::GetInstance();
    while (!m_shown.empty()) _clear(m_shown.begin()->first);
    GetGuardPlayer()->SetLayout({});
    Visible({{_background(), tab == Tab_Stages}, {"EditCanvas", tab == Tab_Third}});
    GameStateMgr::m_pThis->PushGameState(tab == Tab_Room    ? State_TeamDefendTeam
                                         : tab == Tab_Third ? State_TeamDefendGuard
                                                            : State_TeamDefendHall);
    // Each scene survives just in its own tab: the room keeps the team scene, the editor the guard
    // scene, and the list of stages neither.
    if (tab != Tab_Room) scenes->DeleteTeamScene();
    if (tab != Tab_Third) scenes->DeleteGuardScene();
    if (tab == Tab_Third) {
        // Called for its effect, as the result isn't used: the guard scene has to be there before
        // _openPlan lays the buildings.
        scenes->GetGuardScene();
        _openPlan(saved()->GetTeamDefendIndex());
        ShowBuildList(true);
    }
}

void TeamDefendFrame::_leave() {
    while (!m_shown.empty()) _clear(m_shown.begin()->first);
    // As in _showTab, the contents go before the scenes. Here both scenes are deleted, whichever
    // tab was open.
    GetGuardPlayer()->SetLayout({});
    FrameManager::m_pThis->EndScreen(this);
    GameStateMgr::m_pThis->PopGameState(GameLogic::m_pThis->GetState());
    SceneManager::GetInstance()->DeleteTeamScene();
    SceneManager::GetInstance()->DeleteGuardScene();
}

// ---- the player's part of the base

const BuildingLayout* TeamDefendFrame::GetPlan() {
    // The chosen plan comes first and may be tried twice, which does no harm. With plan 1 chosen
    // and just plan 2 filled, the order is 1, 0, 1, 2, and plan 2 is returned.
    const int chosen = saved()->GetTeamDefendIndex();
    for (int number : {chosen, 0, 1, 2})
        if (const BuildingLayout* plan = saved()->GetLayout(ULD_TEAM_DEFEND, number); plan && !plan->empty())
            return plan;
    return nullptr;
}

// Looks at the first hero of each post. Posts without a hero, unknown building types and heroes
// whom the player doesn't have are left out, so the result may be shorter than the number of
// posts.
static std::vector<const Hero*> postedIn(const BuildingLayout& plan) {
    std::vector<const Hero*> heroes;
    for (const auto& [key, place] : plan) {
        const T_BuildInfo* info = StaticDB::GetBuildInfo(u16(place.type));
        const Hero* hero =
            info && IsPost(*info) && !place.heroIds.empty() ? GetMainPlayer()->GetHeroById(place.heroIds[0]) : nullptr;
        if (hero) heroes.push_back(hero);
    }
    return heroes;
}

std::set<u16> TeamDefendFrame::_marksOfTeam() {
    std::set<u16> marks;
    if (const BuildingLayout* plan = GetPlan())
        for (const Hero* hero : postedIn(*plan)) marks.insert(hero->info->Mark);
    return marks;
}

// Has to succeed before a request is made, since the requests dereference GetPlan() without a
// test.
bool TeamDefendFrame::CheckCreatJion(int stage) {
    constexpr int ServesTwice = 2492;
    if (!StaticDB::GetTeamDefences().IsOpen(stage) || Refuse(!GetPlan(), Phrase::CantFight)) return false;
    const std::vector<const Hero*> heroes = postedIn(*GetPlan());
    std::set<u16> kinds;
    for (const Hero* hero : heroes) kinds.insert(hero->baseId);
    // Two heroes with the same baseId fall together in the set. Three heroes of whom two share a
    // baseId give 2 kinds, and 2 < 3 refuses the team.
    return !Refuse(kinds.size() < heroes.size(), ServesTwice);
}

void TeamDefendFrame::CreatOldRoom(int stage) {
    if (CheckCreatJion(stage)) RequestTeamDefendCreateRoom(stage, MakeBase(*GetPlan()), true);
}
// The plan must not be null here or in _requestJoin; CheckCreatJion or _hasTeam tells that
// beforehand.
void TeamDefendFrame::_requestCreate(int stage) { RequestTeamDefendCreateRoom(stage, MakeBase(*GetPlan()), false); }
void TeamDefendFrame::_requestJoin(int stage) { RequestTeamDefendJoinRoom(stage, MakeBase(*GetPlan())); }

u32 TeamDefendFrame::GetPower() {
    const auto own = m_bases.find(GetUserId());
    return own == m_bases.end() ? 0 : PowerOf(own->second);
}

void TeamDefendFrame::_nextPlan() {
    // At least 1, so that the remainder below is defined even if no plan has been saved.
    const int count = std::max(saved()->GetLayoutNum(ULD_TEAM_DEFEND), 1);
    // Begins after the plan now in the room and comes to that plan last. With three plans and
    // m_roomPlan 2, it tries 0, 1 and 2. If no other plan has buildings, the same one is sent
    // again. The saved default doesn't change.
    for (int step = 1; step <= count; ++step) {
        const int next = (m_roomPlan + step) % count;
        const BuildingLayout* plan = saved()->GetLayout(ULD_TEAM_DEFEND, next);
        if (!plan || plan->empty()) continue;
        m_roomPlan = next;
        return RequestTeamDefendChangeBuilding(MakeBase(*plan));
    }
    ShowMsg(Phrase::CantFight);
}

// ---- coming and going

// Says why the player can't enter the room. The server has compared his power with that of the stage.
void TeamDefendFrame::_refuse(int result, int stage, std::initializer_list<std::pair<int, int>> texts) {
    // This result gets a text with the stage's BattlePower in it, which is why the tables passed
    // in have no entry for 4. If the stage is unknown, no message appears.
    constexpr int IsWeak = 4;
    const T_TeamDefendInfo* chosen = StaticDB::GetTeamDefendInfo(stage);
    if (result != IsWeak) return ToastFor(result, texts);
    if (chosen) MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Phrase::NeedsPower), {int(chosen->BattlePower)}));
}

// Reads the player's buildings and pets, which stand at different places in each message.
template <class Message>
static void copyBase(const Message& from, TeamPlayer& to) {
    // Overwrites bytes 60 to 751 and 760 to 999 of the record and leaves the rest alone. The name,
    // which starts at byte 24, therefore outlives a change of buildings.
    constexpr size_t Base = 60, BaseSize = 692, Pets = 760, PetsSize = 240;
    std::copy_n(from.bytes + Message::Base, BaseSize, to.bytes + Base);
    std::copy_n(from.bytes + Message::Pets, PetsSize, to.bytes + Pets);
}

// Makes the player's own record from a message that brings his buildings and pets; name, user and
// head come from local data. The caller must still set area and nobility, which the messages don't
// deliver in the same way.
template <class Room>
TeamPlayer TeamDefendFrame::_ownBase(const Room& room) const {
    TeamPlayer own{};
    copyBase(room, own);
    own.user = GetUserId();
    // Takes at most 31 characters, up to byte 54, so the name stays clear of the buildings at byte
    // 60. string_view::copy writes no final zero; that is left to the empty initialisation above.
    std::string_view(GetMainPlayer()->GetName()).copy(reinterpret_cast<char*>(own.bytes) + 24, 31);
    // 1 means that the member is present. With another state _draw would put nothing on the
    // ground.
    own.state = 1;
    own.avatar = my<Player_Profile>()->GetHeadInfo();
    return own;
}

// Common end of all ways into a room. The order matters: old figures and records go first,
// _enterRoom comes before _drawRoom, which needs the room's stage and tab, and the player's record
// is stored before _select looks it up.
void TeamDefendFrame::_enter(int stage, i64 master, const TeamPlayer& own) {
    if (GameLogic::m_pThis->GetState() == State_Loading) return;
    if (!IsShow()) Show();
    m_roomPlan = saved()->GetTeamDefendIndex();
    while (!m_shown.empty()) _clear(m_shown.begin()->first);
    m_bases.clear();
    _enterRoom(stage, master, {});
    _drawRoom();
    // The player's own base takes the same path as that of a team mate, so storing, heads and
    // drawing are done in one place.
    Server_RespTeamDefendOtherPlayer(&own);
    _select(GetUserId());
}

void TeamDefendFrame::Server_RespTeamDefendCreateRoom(const MSG_RESP_TEAM_DEFEND_ENTER_ROOM* room) {
    const i64 master = room->isAgain ? GetRoomMasterId() : GetUserId();  // leaving the battle forgets him
    // The answer to a repeated room arrives while the battle report is open, and is dropped
    // without one. On failure the report stays and offers another try; on success it leaves the
    // battle before the room is entered.
    if (room->isAgain) {
        auto* report = TeamDungeonBattleReportFrame::m_pThis.Shown();
        if (!report) return;
        room->result ? report->OfferAgain() : report->LeaveBattle();
    } else if (!IsShow()) {
        return;
    }
    constexpr int IsBusy = 34420;
    if (room->result)
        return _refuse(std::min<int>(room->result, 10), room->isAgain ? _roomStage() : _stage()->Id,
                       {{1, IsBusy},
                        {2, 34307},
                        {3, 34421},
                        {5, 34422},
                        {6, 34423},
                        {7, IsBusy},
                        {8, IsBusy},
                        {9, 34308},
                        {10, IsBusy}});
    TeamPlayer own = _ownBase(*room);
    own.area = room->area;
    own.nobility = room->nobility;
    _enter(room->stage, master, own);
}

void TeamDefendFrame::Server_RespTeamDefendEnterRoom(const MSG_RESP_TEAM_DEFEND_ENTER_ROOM* room) {
    if (_isLeaving()) return;
    TeamPlayer own = _ownBase(*room);
    own.area = room->area;
    // This message is not asked for the rank, unlike the two other ways in, so it comes from the
    // local player. The master is passed on as 0.
    own.nobility = GetMainPlayer()->GetNobilityLvId();
    _enter(room->stage, 0, own);
}

void TeamDefendFrame::Server_RespTeamDefendAgreeInvitePlayer(const MSG_RESP_TEAM_DEFEND_AGREE_INVITE* room) {
    // Goes straight to ToastFor and not through _refuse, because result 4 has an ordinary text
    // here. After a failure the invitation stays in the list.
    if (room->result)
        return ToastFor(
            room->result,
            {{1, 34420}, {2, 34308}, {3, 34311}, {4, 34421}, {5, 34422}, {6, 34423}, {7, 37003}, {8, 37003}});
    my<Player_Invitations>()->RemoveTeamDefendInvitationById(room->room);
    TeamPlayer own = _ownBase(*room);
    own.area = room->area;
    own.nobility = room->nobility;
    _enter(room->stage, room->master, own);
}

void TeamDefendFrame::Server_RespTeamDefendJoinRoom(const MSG_RESP_TEAM_DEFEND_JOIN_ROOM* queue) {
    // Answers about other users are ignored, and so are those that come after the screen was
    // closed or when no room is awaited.
    if (!IsShow() || queue->user != GetUserId() || !_awaitsRoom(queue->result)) return;
    if (queue->result)
        return _refuse(queue->result, _stage()->Id,
                       {{1, 34420}, {2, 34307}, {3, 34421}, {5, 34422}, {6, 34423}, {7, 37003}, {8, 37003}});
    // The count of those waiting is shown as at least 1, even if the message says 0.
    _queued(std::max<int>(queue->waiting, 1), queue->marked);
    _changeTab(Tab_Stages);
}

// May be called again and again for the same user. The old objects are destroyed first, since
// _draw adds to m_shown and would otherwise leave two bases on one area. The record is copied, so
// the message needn't outlive the call.
void TeamDefendFrame::Server_RespTeamDefendOtherPlayer(const TeamPlayer* member) {
    _clear(member->user);
    m_bases[member->user] = *member;
    _addMember({.user = member->user,
                .name = TextOf<32>(member->name),
                .position = member->area,
                .power = PowerOf(*member),
                .isHere = member->state == 1,
                .head = member->avatar});
    _draw(*member);
    _refreshHeads();
}

// A player who isn't in the list any more has left meanwhile.
void TeamDefendFrame::Server_RespTeamDefendChangeBuilding(const MSG_RESP_TEAM_DEFEND_CHANGE_BUILDING* change) {
    const auto found = m_bases.find(change->user);
    if (found == m_bases.end() || change->result == 1) return;
    // Works on a copy, as the handlers below do, and hands it over whole; the stored record is
    // replaced together with its figures.
    TeamPlayer base = found->second;
    copyBase(*change, base);
    Server_RespTeamDefendOtherPlayer(&base);
}

void TeamDefendFrame::Server_RespTeamDefendChangePosition(const MSG_RESP_TEAM_DEFEND_CHANGE* change) {
    const auto found = m_bases.find(change->user);
    if (found == m_bases.end()) return;
    TeamPlayer base = found->second;
    base.area = change->value;
    Server_RespTeamDefendOtherPlayer(&base);
    // Selecting again moves the mark to the new area. After his own move the player is selected
    // too, because _clickArea had set the selection to 0.
    if (change->user == GetUserId() || change->user == m_selectedUser) _select(change->user);
}

void TeamDefendFrame::Server_RespTeamDefendChangeRatate(const MSG_RESP_TEAM_DEFEND_CHANGE* change) {
    const auto found = m_bases.find(change->user);
    if (found == m_bases.end()) return;
    TeamPlayer base = found->second;
    // The value replaces the old count of turns and isn't added to it.
    base.turns = change->value;
    Server_RespTeamDefendOtherPlayer(&base);
}

// The figures are destroyed along with the record. If _memberLeft returns false and the selected
// member is the one who left, _select(0) takes the mark away.
void TeamDefendFrame::_left(i64 user, int reason) {
    _clear(user);
    m_bases.erase(user);
    if (!_memberLeft(user, reason) && user == m_selectedUser) _select(0);
}

void TeamDefendFrame::Server_RespTeamDefendExitRoom(const MSG_RESP_TEAM_DEFEND_EXIT_ROOM* exit) {
    _left(exit->user, exit->reason);
}

void TeamDefendFrame::Server_RespTeamDefendKickPlayer(const MSG_RESP_TEAM_DEFEND_KICK_PLAYER* kick) {
    // A successful removal is treated like a departure with reason 0; a failed one changes
    // nothing.
    if (!kick->result) _left(kick->user, 0);
}

void TeamDefendFrame::Server_RespTeamDefendRoomReady(const MSG_RESP_TEAM_DEFEND_READY* ready) {
    _closeTalks();
    _countDown(ready->seconds);
}

// ---- the room's ground

void TeamDefendFrame::_drawRoom() {
    const T_TeamDefendInfo* stage = StaticDB::GetTeamDefendInfo(_roomStage());
    if (_tab() != Tab_Room || !stage) return;
    // Touches on the ground lead to _clickArea. Areas that the stage doesn't list are switched
    // off: with places 1 and 3, just those two react.
    ground()->SetAreaTouched({this, &TeamDefendFrame::_clickArea});
    for (int area = 0; area < TeamScene::Areas; ++area)
        ground()->SetAreaEnabled(area, std::ranges::count(stage->places, area) > 0);
}

void TeamDefendFrame::_draw(const TeamPlayer& base) {
    // The area is checked before it is used as an index. Members who aren't present keep their
    // record but get no figures.
    if (_tab() != Tab_Room || base.state != 1 || base.area >= TeamScene::Areas) return;
    std::vector<GameObject*>& shown = m_shown[base.user];
    NormalMap* map = ground()->GetMapLayer();
    const int cells = ground()->GetAreaCells();
    // Bindings and heroes carry no reference to a building. The first tower takes the first
    // binding, the first post the first hero, and so on, so the order of the buildings must not be
    // changed on the way.
    size_t posts = 0, towers = 0;
    const auto stand = [&](Hero* figure, const INode& post, engine::Point aside) {
        // Entered before the node is requested, so that _clear destroys the figure even if it
        // never got one.
        shown.push_back(figure);
        const engine::Point at = map->GetMapPositionByCell(base.area, post.cellX, post.cellY, true) + aside;
        if (INode* node = ActionPlayer::GetInstance()->GetHeroNode(figure, true))
            Kq_SAME_NAME::ActionManager::GetInstance()->AddLoadAction(map, node, figure, int(at.x), int(at.y),
                                                                      Dir_Down);
    };
    for (const TeamPlayer::Place& place : base.buildings()) {
        auto* building = GameObjectManager::m_pThis->Create<Building>(place.baseId);
        if (!building) continue;
        // The building's corner may run from 0 to cells minus its width. With 40 cells and a width
        // of 3 that is 37, and the turn is made within this span so that the whole building stays
        // inside the area.
        const auto [x, y] = Turned(place.x, place.y, cells - WidthOf(place.baseId), base.turns);
        // Numbers start at 1 for each player and have gaps, because heroes and pets count too:
        // after a first post with hero and pet, the next building gets 4.
        building->id = i32(shown.size()) + 1;
        building->SetLvl(u8(std::max(LevelOf(base, place.baseId), 1)));
        building->SetPos(u16(x), u16(y));
        // Listed before it is placed, so a building that finds no room is destroyed with the
        // others.
        shown.push_back(building);
        const bool isPlaced = ground()->AddBuilding(base.area, building);
        if (IsTower(*building->info) && towers < base.bindings().size()) {
            // The binding is used up even if the tower couldn't be placed; otherwise the next
            // tower would get the levels of this one.
            const auto levels = TeamPlayer::Binding(base.bindings()[towers++]).levels;
            if (isPlaced) ground()->SetAdvancedStatus(building->node, 3, levels[0], levels[1], levels[2]);
        }
        if (!building->Is(Building_HeroPost) || posts == base.heroes().size()) continue;
        // Hero and pet share an index, so the pet is read before posts is raised. An empty post,
        // with id 0, also uses up its turn.
        const TeamPet companion = base.pets()[posts];
        const TeamHero record = base.heroes()[posts++];
        auto* hero = record.id && isPlaced ? GameObjectManager::m_pThis->Create<Hero>(record.baseId) : nullptr;
        if (!hero) continue;
        hero->level = record.level;
        stand(hero, *building->node, {});
        // The pet appears just when its record names this hero.
        if (Hero* pet = companion.hero == record.id ? MakePet(*hero, companion.baseId, companion.level) : nullptr)
            stand(pet, *building->node, PetAside);
    }
}

// Does nothing for a user without figures. The final erase is what ends the loops that call this
// until m_shown is empty.
void TeamDefendFrame::_clear(i64 user) {
    const auto found = m_shown.find(user);
    if (found == m_shown.end()) return;
    TeamScene* scene = SceneManager::GetInstance()->GetTeamSceneInstance();
    for (GameObject* object : found->second) {
        if (scene) scene->Remove(object);
        GameObjectManager::m_pThis->DestoryObject(object);
    }
    m_shown.erase(found);
}

void TeamDefendFrame::_clickArea(int area) {
    const T_TeamDefendInfo* stage = StaticDB::GetTeamDefendInfo(_roomStage());
    if (!stage || !std::ranges::count(stage->places, area)) return;
    // A click on a present member's area selects him. A free area is marked at once and requested;
    // the move itself waits for Server_RespTeamDefendChangePosition.
    for (const auto& [user, base] : m_bases)
        if (base.state == 1 && base.area == area) return _select(user);
    m_selectedUser = 0;
    ground()->SetSelectedArea(area);
    RequestTeamDefendChangePosition(area);
}

// Other members may leave during the battle, when the room's ground is deleted.
void TeamDefendFrame::_select(i64 user) {
    if (!IsShow()) return;
    const auto found = m_bases.find(user);
    // A user without a record becomes 0, which marks no area. The iterator is used below just when
    // this is not 0.
    m_selectedUser = found == m_bases.end() ? 0 : user;
    if (_tab() == Tab_Room) ground()->SetSelectedArea(m_selectedUser ? found->second.area : -1);
}

// ---- the battle

// A player who has just left the room may still get the news that its battle begins.
void TeamDefendFrame::Server_RespTeamDefendStart() {
    constexpr int TeamDefence = 7;
    if (_isLeaving() || !_roomStage()) return;
    _closeForBattle();
    while (!m_shown.empty()) _clear(m_shown.begin()->first);
    Close(false);
    FrameManager::m_pThis->PopFrame(this, false, true);
    // Emptied here because the messages that follow add to these lists; the monsters of the last
    // battle would otherwise come again. m_bases stays, so members who leave during the battle can
    // still be taken out.
    m_team.clear();
    m_places.clear();
    m_rushes.clear();
    g_BattleType = TeamDefence;
    InterludeFrame::m_pThis->PlayStart(0, nullptr);
}

void TeamDefendFrame::Server_RespTeamDefendBattlePlayerPos(const MSG_RESP_TEAM_DEFEND_BATTLE_PLAYER_POS* places) {
    m_places[places->user] = places->layout;
}

void TeamDefendFrame::Server_RespTeamDefendBattleHero(const MSG_RESP_TEAM_DEFEND_BATTLE_HERO* message) {
    for (const auto& wave : message->waves()) {
        // Heroes and soldiers arrive in separate messages and both look up their rush by frame, so
        // the two may come in either order.
        MonsterRush& rush = RushAt(m_rushes, wave.frame);
        // The count comes from the message and is limited to the size of the array: a count of 9
        // with 5 groups reads 5.
        for (size_t i = 0; i < std::min<size_t>(wave.count, std::size(wave.groups)); ++i) {
            const auto& group = wave.groups[i];
            rush.heroes.push_back({.baseId = group.baseId,
                                   .firstId = group.firstId,
                                   .talent = group.talent,
                                   .count = group.count,
                                   .level = group.level,
                                   .skillLevel = group.skillLevel});
        }
    }
}

void TeamDefendFrame::Server_RespTeamDefendBattleSoldier(const MSG_RESP_TEAM_DEFEND_BATTLE_SOLDIER* message) {
    for (const auto& wave : message->waves()) {
        MonsterRush& rush = RushAt(m_rushes, wave.frame);
        for (size_t i = 0; i < std::min<size_t>(wave.count, std::size(wave.groups)); ++i) {
            const auto& group = wave.groups[i];
            rush.soldiers.push_back({.baseId = group.baseId, .count = group.count, .level = group.level});
        }
    }
}

void TeamDefendFrame::Server_RespTeamDefendBattle(const MSG_RESP_TEAM_DEFEND_BATTLE* message) {
    constexpr float FadeOut = 0.3f;
    // Stored even if the player has left; the battle is created just when he is still there.
    m_nobility = message->nobility;
    if (_isLeaving() || InterludeFrame::m_pThis->CheckIsBack()) return;  // the player has left meanwhile
    InterludeFrame::m_pThis->PlayEnd(FadeOut);
    GetChoosePlayer()->CreateTeamDefendBattle();
}
