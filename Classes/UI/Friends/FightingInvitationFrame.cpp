/*
 * Lists the invitations to rooms, team defences and alliances, and carries out the player's answer
 * to each. A row holds just a kind and an id; _fill, _accept and _refuse look the invitation up
 * again in Player_Invitations, because it may have gone since the list was made. Changes there
 * reach _reflash, which lists the rows anew or closes the window when nothing is left for it. The
 * static Join methods check whether the player can take part, send the request, and can be called
 * without this window.
 */
#include "Classes/UI/Friends/FightingInvitationFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/DBC/StaticDB_TeamDefend.h"
#include "Classes/DBC/StaticDB_TeamDungeon.h"
#include "Classes/Logic/Alliance/ConsortiaInvitation.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Coop/Player_Coop.h"
#include "Classes/Logic/Coop/TeamBase.h"
#include "Classes/Logic/Friends/FriendEvents.h"
#include "Classes/Logic/Friends/Player_Invitations.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/GroupConsumptionHandler.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "Classes/Net/NetCenter/TeamDefendHandler.h"
#include "Classes/Net/NetCenter/TeamDungeonHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewViewFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "Classes/UI/Friends/SocialLists.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"

constexpr int FromPlayer = 2871, FromAlliance = 116157, DontHear = 38078;

// The listeners are added once, when the window object is made, and not at each opening. Events
// therefore also arrive while it is closed, and _reflash has to test for that.
FightingInvitationFrame::FightingInvitationFrame() : FormBase("FightingInvitation.xml", Frame_Centred) {
    NC::AddListener({RoomInvitationsChanged, DefenceInvitationsChanged, AllianceInvitationsChanged}, this,
                    &FightingInvitationFrame::_reflash);
}

void FightingInvitationFrame::_initUI() { m_rows.Bind(this, "#ListBox", &FightingInvitationFrame::_fill); }

void FightingInvitationFrame::_setText() { SetTitle(GetTextInfo(36022)); }

void FightingInvitationFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    Close(false);
}

void FightingInvitationFrame::_initData() {
    _list(_rows());
    // Just the opening scrolls to the top; _reflash goes through _list alone, so that an arriving
    // invitation doesn't pull the player away from what he reads.
    m_rows.GetListBox()->AdjustViewAtIndex(0);
}

std::vector<FightingInvitationFrame::Row> FightingInvitationFrame::_rows() {
    std::vector<Row> rows;
    // A dungeon invitation whose dungeon isn't in the static tables gets no row, and neither does
    // a defence of an unknown level. Other kinds of room need no table entry.
    for (const auto& room : my<Player_Invitations>()->GetRoomInvitations())
        if (room.kind != Room_TeamDungeon || StaticDB::GetTeamDungeonInfo(room.dungeon))
            rows.push_back({Row::Room, room.room});
    for (const auto& defence : my<Player_Invitations>()->GetTeamDefendInvitations())
        if (StaticDB::GetTeamDefendInfo(defence.level)) rows.push_back({Row::Defence, defence.room});
    // Alliance invitations are kept by the user who sent them, so here the row's id is a player
    // and not a room.
    for (const auto& [user, alliance] : my<Player_Invitations>()->GetConsortiaInvitations())
        rows.push_back({Row::Alliance, user});
    return rows;
}

void FightingInvitationFrame::_reflash() {
    if (!IsShow() || m_closing) return;
    Player_Invitations* player = my<Player_Invitations>();
    // The total takes in the multi PvE invitations, which have no rows here. With 3 of them in a
    // total of 3 the window closes; with a total of 4 it stays.
    if (player->GetInvitationNum() > int(player->GetMultiPveInvitations().size())) return _list(_rows());
    // The alliance view may have been opened from one of the rows, so it goes together with the
    // list.
    if (auto* alliance = ConsortiaNewViewFrame::m_pThis.Shown()) alliance->Close(false);
    Close(false);
}

void FightingInvitationFrame::_list(std::vector<Row> rows) {
    // The rows can be empty while the window stays open, as _rows leaves out entries that the
    // static tables don't know.
    if (D_Control* empty = GetControl("#CanvasEmpty")) empty->setVisible(rows.empty());
    m_rows.BindItemDatas(std::move(rows), true);  // others come while the player reads
}

// ---- rows

void FightingInvitationFrame::_fill(D_Canvas& cell, const Row& row) {
    const bool isAlliance = row.kind == Row::Alliance;
    // Everything that differs between the kinds is set for each row, so a cell that is filled
    // again keeps nothing of its former row: neither the cross, nor the parts of another kind, nor
    // the effect tags that _fillAlliance gives a banner.
    cell.Visible({{"IconCanvs.Img", true},
                  {"CanvasInvite", isAlliance},
                  {"NameLabel", !isAlliance},
                  {"CanvasAvatar", !isAlliance},
                  {"Imggrab", !isAlliance},
                  {"FightLabel", !isAlliance},
                  {"CanvasGroupCons", false},
                  {"Check.CheckCross", false}});
    cell.Get("IconCanvs.Img")->ResetEffectTags({});
    cell.TextId("TipLabel", DontHear);
    // Only the sound: the head itself asks who that is.
    cell.Click(
        "CanvasAvatar", [] {}, row.kind == Row::Defence ? Audio_Click : Audio_None);
    // If the invitation has gone in the meantime, the cell keeps just these common settings, and
    // the next _reflash drops the row.
    if (row.kind == Row::Room)
        if (auto* room = InvitationOf(my<Player_Invitations>()->GetRoomInvitations(), row.id)) _fillRoom(cell, *room);
    if (row.kind == Row::Defence)
        if (auto* defence = InvitationOf(my<Player_Invitations>()->GetTeamDefendInvitations(), row.id))
            _fillDefence(cell, *defence);
    const auto& alliances = my<Player_Invitations>()->GetConsortiaInvitations();
    if (isAlliance && alliances.contains(row.id)) _fillAlliance(cell, alliances.at(row.id));
    // The visible cross is itself the record of the player's choice: no field holds it, and the
    // Refuse button reads it from the cell.
    cell.Click("Check", [&cell] { cell.Visible("Check.CheckCross", !cell.Get("Check.CheckCross")->isVisible()); });
    // The buttons keep copies of the row, because the list may be bound anew between the filling
    // and the tap.
    cell.Click("Agree", [this, row] { _accept(row); });
    cell.Click("Refuse", [this, row, &cell] { _refuse(row, cell.Get("Check.CheckCross")->isVisible()); });
}

// A template, as the room and defence messages are separate types that share the members used
// here.
template <class Invitation>
static void fillInviter(D_Canvas& cell, const Invitation& invitation) {
    cell.TextId("NameLabel", FromPlayer, PlainText(invitation.name()));
    cell.Text("FightLabel", "%d", invitation.power);
    auto* head = cell.Get<D_AvatarCanvas>("CanvasAvatar");
    head->SetAvatar(HeadInfo(invitation.avatar));
    head->SetTouchUserId(invitation.user);
}

void FightingInvitationFrame::_fillRoom(D_Canvas& cell, const MSG_RESP_ROOM_INVITATION& invitation) {
    // Pictures and texts are both indexed by the room's kind, so their order has to follow the
    // kind numbers. A new kind needs an entry in each; until then the size check below leaves the
    // cell without picture and comment.
    constexpr const char* Pictures[] = {"ui/res/invitation/dungeon.png", "ui/res/invitation/lhmy.png",
                                        "ui/res/GroupConsumption/Group_consumption.png"};
    const T_TeamDungeonInfo* dungeon = StaticDB::GetTeamDungeonInfo(invitation.dungeon);
    const int texts[] = {dungeon ? int(dungeon->NameID) : 0, 195001, 2862};
    fillInviter(cell, invitation);
    const bool isGroup = invitation.kind == Room_GroupConsumption;
    // Replaces the sentence that fillInviter has just written by the bare name.
    if (invitation.kind != Room_TeamDungeon && !isGroup) cell.Text("NameLabel", PlainText(invitation.name()));
    // A group purchase shows its two consumption numbers where the other kinds show the inviter's
    // power.
    cell.Visible({{"Imggrab", !isGroup}, {"FightLabel", !isGroup}, {"CanvasGroupCons", isGroup}});
    cell.Image("Imggrab", "ui/res/main/power_img.png.pvr.ccz");
    if (invitation.kind >= std::size(Pictures)) return;
    cell.Image("IconCanvs.Img", Pictures[invitation.kind]);
    // The text gets the last digit of the dungeon's number: 123 passes 3.
    cell.TextId("IconCanvs.LabelComment", texts[invitation.kind], invitation.dungeon % 10);
    cell.Text("CanvasGroupCons.Label1", "%d", invitation.consumption);
    cell.Text("CanvasGroupCons.Label2", "%d", invitation.consumption2);
}

void FightingInvitationFrame::_fillDefence(D_Canvas& cell, const MSG_RESP_TEAM_DEFEND_INVITATION& invitation) {
    const T_TeamDefendInfo* defence = StaticDB::GetTeamDefendInfo(invitation.level);
    fillInviter(cell, invitation);
    cell.Image("IconCanvs.Img", "ui/res/invitation/defend.png");
    cell.Image("Imggrab", "ui/res/flame_defend.png");
    cell.TextId("IconCanvs.LabelComment", defence ? int(defence->NameID) : 0);  // the stage may have changed
}

void FightingInvitationFrame::_fillAlliance(D_Canvas& cell, const T_MsgRespConsortiainvite& entry) {
    constexpr int Join = 36047;
    const MSG_RESP_CONSORTIAINVITE& invitation = entry.invitation;
    // A copy, which the handler below copies once more: a tap must still find the alliance's data
    // after the invitation has left the list.
    const MSG_RESP_RANKCONSORTIA_TEMP alliance = invitation.alliance;
    const T_CorpsBannerInfo* flag = StaticDB::GetCorpsBannerInfo(alliance.bannerId);
    // A banner missing from the table hides the picture, which _fill has just made visible.
    cell.Visible("IconCanvs.Img", flag);
    if (flag) cell.Image("IconCanvs.Img", flag->ImageIcon);
    if (flag && flag->Cash > 0) cell.Get("IconCanvs.Img")->ResetEffectTags({22, 23});
    cell.TextId("IconCanvs.LabelComment", Join);
    cell.TextId("CanvasInvite.NameLabel", FromAlliance, PlainText(invitation.name()), PlainText(TextOf(alliance.name)));
    cell.Text("CanvasInvite.LabelFight", "%d", alliance.power);
    cell.Text("CanvasInvite.LabelConsortiaNum", "%d/%d", alliance.memberCount, alliance.memberMax);
    cell.Click("CanvasInvite.CanvasConsortiaInfo",
               [alliance, battle = ConsortiaLastBattleInfo(invitation.lastBattle), inviter = i64(invitation.user)] {
                   ConsortiaNewViewFrame::m_pThis->Show(alliance, battle);
                   ConsortiaNewViewFrame::m_pThis->SetInvitationUserId(inviter);
               });
}

// ---- answers

void FightingInvitationFrame::_accept(const Row& row) {
    if (row.kind == Row::Room)
        if (auto* room = InvitationOf(my<Player_Invitations>()->GetRoomInvitations(), row.id))
            return _acceptRoom(MSG_RESP_ROOM_INVITATION(*room));  // a copy: joining takes it off the list
    if (row.kind == Row::Defence)
        if (auto* defence = InvitationOf(my<Player_Invitations>()->GetTeamDefendInvitations(), row.id))
            if (JoinDefence(*defence, this)) return Close(true);
    const auto& alliances = my<Player_Invitations>()->GetConsortiaInvitations();
    if (row.kind == Row::Alliance && alliances.contains(row.id)) _joinAlliance(alliances.at(row.id));
}

// The window closes first: without any invitation it would vanish at once.
static void leaveWith(int room) {
    // Without the window on screen this just removes the invitation, so the Join methods work from
    // other screens too. The room comes by value, since the removal may destroy the invitation it
    // was read from.
    if (auto* list = FightingInvitationFrame::m_pThis.Shown()) list->Close(true);
    my<Player_Invitations>()->RemoveRoomInvitationById(room);
}

void FightingInvitationFrame::_acceptRoom(const MSG_RESP_ROOM_INVITATION& invitation) {
    // The results aren't needed here: the Join methods call leaveWith themselves once the request
    // is out, and after a refusal the window simply stays.
    if (invitation.kind == Room_TeamDungeon) JoinTeamDungeon(invitation, this);
    if (invitation.kind == Room_InfinityRealm) JoinRealm(invitation);
    if (invitation.kind == Room_GroupConsumption) {
        const int group = invitation.room;
        RequestGroupConsumptionOperate({.operation = TeamBuy_Join, .group = u32(group)});
        leaveWith(group);
    }
}

// If the player has no entries left, an item gives one.
static bool OffersPass(E_CoopMode mode, bool elite, BaseFrame* over) {
    // True means that the player is being asked to use the item and the caller has to stop. With 2
    // entries left it is false; with 0 entries and a usable item it is true; with 0 entries and no
    // such item it is false, and the request goes out all the same.
    const u16 pass = CoopPasses[mode][elite];
    if (Player_Coop::m_pThis->GetEntries(mode, elite) > 0 || !CItemMgr::m_pThis->CanUseItem(pass)) return false;
    FunctionHelp::WantToDo(Help_Item, pass, over);
    return true;
}

bool FightingInvitationFrame::JoinTeamDungeon(const MSG_RESP_ROOM_INVITATION& invitation, BaseFrame* over) {
    CHeroTeamMgr* teams = CHeroTeamMgr::m_pThis;
    // The checks run from the general to the particular: feature, line-up chosen, heroes in it,
    // entries. Nothing is changed or sent until all have passed.
    if (!Player_Power::m_pThis->CheckFeatureOpen(Feature_TeamDungeon)) return false;
    const int team = teams->GetEnableTeamDungeonId();
    if (!team) {
        AlertFrame::m_pThis->Show(Alert_JoinTeamDungeon, {}, over);
        return false;
    }
    const auto* heroes = teams->GetTeamDungeonTeam(team);
    if (Refuse(!heroes || teams->IsTeamEmpty(*heroes), CHeroTeamMgr::NobodyFights)) return false;
    if (OffersPass(Coop_Dungeon, StaticDB::GetTeamDungeons().IsElite(invitation.dungeon), over)) return false;
    // Copied, because the caller's reference may point into the very list that leaveWith shortens.
    const int room = invitation.room;
    // Both windows are told before the request goes out, so that they are ready for the answer.
    // JoinDefence does the reverse: there the dungeon window gives up waiting.
    TeamDefendFrame::m_pThis->WaitNoMore();
    TeamDungeonFrame::m_pThis->ExpectRoom();
    RequestTeamDungeonAgreeInvite(room, invitation.dungeon);
    leaveWith(room);
    // True says that the request is on its way, not that the room has let the player in.
    return true;
}

bool FightingInvitationFrame::JoinRealm(const MSG_RESP_ROOM_INVITATION& invitation) {
    constexpr int NoLineUp = 195003, HasTeam = 195094;
    const Player_InfinityRealm* realm = Player_InfinityRealm::m_pThis;
    // Without a line-up the notice leads to the page where one is made. The invitation stays on
    // the list, so the player can accept it afterwards.
    if (!realm->HasLineUp()) {
        AlertSimpleFrame::m_pThis->Show(Phrase::Notice, NoLineUp,
                                        [] { HeroTeamFrame::m_pThis->ShowTeam(TabIRFormation); });
        return false;
    }
    if (Refuse(realm->HasTeam(), HasTeam)) return false;
    const int team = invitation.room;
    RequestInfinityRealmOperate({.operation = Realm_Join, .team = team, .choice = RealmJoin_Invited});
    leaveWith(team);
    return true;
}

bool FightingInvitationFrame::JoinDefence(const MSG_RESP_TEAM_DEFEND_INVITATION& invitation, BaseFrame* over) {
    TeamDefendFrame* defences = TeamDefendFrame::m_pThis;
    // The plan isn't just a condition: it is sent along with the request below.
    if (!defences->GetPlan()) {
        AlertFrame::m_pThis->Show(Alert_JoinTeamDefence, {}, over);
        return false;
    }
    if (OffersPass(Coop_Defence, StaticDB::GetTeamDefences().IsElite(invitation.level), over)) return false;
    TeamDungeonFrame::m_pThis->WaitNoMore();
    RequestTeamDefendAgreeInvitePlayer(invitation.room, invitation.level, MakeBase(*defences->GetPlan()));
    // Unlike the other two, this neither closes the list nor removes the invitation; _accept
    // closes the window when it gets true.
    return true;
}

void FightingInvitationFrame::_joinAlliance(const T_MsgRespConsortiainvite& entry) {
    if (Refuse(GetMainPlayer()->GetConsoritiaBuildingLevel() < 1, Phrase::NoAllianceHall)) return;
    // The entry lives in the player's own map and its key is read after this call, so the call has
    // to leave the entry in place.
    my<Player_Invitations>()->SetAnsweredConsortiaInvitation(entry.invitation.user);
    RequestDealConsortiaInvite(0, entry.invitation.key);
}

void FightingInvitationFrame::_refuse(const Row& row, bool forGood) {
    Player_Invitations* player = my<Player_Invitations>();
    // An alliance row already carries its sender. The other rows carry a room, so the sender is
    // looked up while the invitation still exists: for room 512 from player 90001, refusing for
    // good bars 90001 and then removes 512.
    i64 user = row.id;
    if (row.kind == Row::Room)
        if (auto* room = InvitationOf(player->GetRoomInvitations(), row.id)) user = room->user;
    if (row.kind == Row::Defence)
        if (auto* defence = InvitationOf(player->GetTeamDefendInvitations(), row.id)) user = defence->user;
    if (forGood) player->SetRefuseChatList(user);
    if (row.kind == Row::Room) player->RemoveRoomInvitationById(int(row.id));
    if (row.kind == Row::Defence) player->RemoveTeamDefendInvitationById(int(row.id));
    if (row.kind == Row::Alliance) player->RemoveConsortiaInvitationByObjUserId(row.id);
}
