// Friends, other players and invitations, with menus for each.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_TeamDefend.h"
#include "Classes/DBC/StaticDB_TeamDungeon.h"
#include "Classes/Logic/Friends/Player_Frd.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "Classes/Net/NetCenter/MultiPveHandler.h"
#include "Classes/Net/NetCenter/RacingHandler.h"
#include "Classes/UI/Common/AgeText.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Swell.h"
#include "Classes/UI/Coop/MultiBattleFrame.h"
#include "Classes/UI/Friends/EmojiWorldFrame.h"
#include "Classes/UI/Friends/FightingInvitationFrame.h"
#include "Classes/UI/Friends/FrdLoveDialFrame.h"
#include "Classes/UI/Friends/InvitationNotifysFrame.h"
#include "Classes/UI/Friends/SocialLists.h"
#include "Classes/UI/Reward/ReviveHeroFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Label.h"

void InvitationNotifysFrame::_fillFriend(D_Canvas& cell, i64 user) {
    constexpr int Now = 38069;
    const FriendChatUserInfo* person = my<Player_Friends>()->GetFriendChatUserInfo(user);
    // Without data the row is left as it is.
    if (!person) return;
    Player_Frd* hearts = Player_Frd::m_pThis;
    const MSG_RESP_FRIENDSTATUS_TEMP* status = hearts->GetFriendStatus(user);
    const int sent = hearts->GetFrdSendLoveStatus(user), received = hearts->GetFrdReceiveLoveStatus(user);
    const bool isHere = my<Player_Friends>()->IsOnline(user);
    FillPerson(cell, *person);
    // The time is known only with a status. A difference of 0 or less, as when the two clocks
    // disagree slightly, shows the text for now instead of an age.
    const i64 away = status ? ServerNow() - status->lastSeen : 0;
    cell.Text("DateLabel", !status ? "" : away > 0 ? AgeText(away) : GetTextInfo(Now));
    _lowerName(cell, isHere);
    for (const char* part : {"Imggrab", "BkgImgCanvs.BkgImgCanvs_L", "BkgImgCanvs.BkgImgCanvs_R"})
        if (cell.GetControl(part)) cell.Grey(part, !isHere);
    // Until the status has arrived, the hearts and the button for the menu stay hidden.
    cell.Visible({{"DateLabel", !isHere},
                  {"ImgNew", m_unread[user] > 0},
                  {"ReceiveHeart", status && received > Heart_None},
                  {"SendHeart", status && sent != Heart_Unknown},
                  {"OptCanvs", status != nullptr}});
    // Set in both directions, because the row may have shown another friend before.
    cell.Grey("ReceiveHeart.Img", received == Heart_Collected);
    cell.Grey("SendHeart.Img", sent == Heart_Sent);
    // A friend who is away can't be chosen for a chat here, though the menu still opens.
    cell.Enable("CanvasSel", isHere);
    cell.Click("ReceiveHeart", [this, user, &cell] {
        _hideMenus();
        // Greyed at once, but only if the heart was accepted for collecting; otherwise the picture
        // stays as it was. Sending works the same way.
        if (Player_Frd::m_pThis->CollectHeart(user)) cell.Grey("ReceiveHeart.Img");
    });
    cell.Click("SendHeart", [this, user, &cell] {
        _hideMenus();
        if (Player_Frd::m_pThis->SendHeart(user)) cell.Grey("SendHeart.Img");
    });
    cell.Click("CanvasSel", [this, user] { _showUserChatlist(user); });
    cell.Click("OptCanvs", [this, user, &cell] {
        _showMenu("CanvasMenu", cell, user, {Menu_Visit, Menu_Fight, Menu_Race, Menu_Part, Menu_Block});
    });
    cell.TextId("OptCanvs.Label", 34946);
}

// Nothing stands below the name of a friend who is here.
void InvitationNotifysFrame::_lowerName(D_Canvas& cell, bool isHere) {
    // The height comes from the template and not from the cell. A reused cell may already be
    // lowered and would sink by 14 more at each fill.
    const D_Control* home = m_friends.GetListBox()->GetTemplate()->FindControl("NameLabel");
    if (home) cell.Get("NameLabel")->setPositionY(home->getPositionY() - (isHere ? GetFixedSize(14) : 0));
}

void InvitationNotifysFrame::_optAll() {
    constexpr float Again = 1;
    _hideMenus();
    // When nothing was shared, the button stays enabled and no wait begins.
    if (!Player_Frd::m_pThis->ShareHearts()) return;
    Enable(ShareAll, false);
    using namespace engine::act;
    // Removes an earlier delay, which could enable the button too soon. A refresh of the friends'
    // tab may still end the wait before the second is over.
    Get(ShareAll)->stopAllActions();
    Get(ShareAll)->runAction(sequence({delay(Again), call([this] { Enable(ShareAll); })}));
}

void InvitationNotifysFrame::_fillRecommended(D_Canvas& cell, i64 user) {
    const auto& all = my<Player_Friends>()->GetRecommended();
    // The list is searched by user for each row, so a player who has left it since the binding is
    // simply not filled in.
    const auto person = std::ranges::find(all, user, [](const auto& entry) { return i64{entry.user}; });
    if (person == all.end()) return;
    FillPerson(cell, *person);
    cell.TextId("OptCanvs.Label", 36006);
    // The first argument chooses the action: 0 adds the friend, and DoDeleteFriend passes 1 to
    // remove one.
    cell.Click("OptCanvs", [user] { my<Player_Friends>()->Addfriend(0, user); });
}

void InvitationNotifysFrame::_fillBlocked(D_Canvas& cell, i64 user) {
    const MSG_RESP_RECENTCONTACT_TEMP* person = my<Player_Friends>()->GetBlackUserInfo(user);
    cell.setVisible(person);  // an empty row ends the list
    if (!person) return;
    FillPerson(cell, *person);
    cell.SetTouchEnable(true);
    cell.SetZoomEnable(false);
    // The whole row opens the menu, as these players can't be chosen for a chat here.
    cell.OnClick([this, &cell, user](D_Control*) {
        _showMenu("CanvasMenu_1", cell, user, {Menu_Visit, Menu_Unblock});
    });
}

// ---- menus

void InvitationNotifysFrame::_hideMenus() {
    Visible({{"CanvasMenu", false}, {"CanvasMenu_1", false}, {"CanvasMenu_2", false}});
    if (auto* emoji = EmojiWorldFrame::m_pThis.Shown()) emoji->Close(false);
}

void InvitationNotifysFrame::_showMenu(const char* name, D_Canvas& cell, i64 user,
                                       std::initializer_list<E_Menu> entries) {
    // In the order of E_Menu, not in the order of the entries shown.
    constexpr int Texts[] = {1206, 34108, 34703, 34117, 34704, 36533, 38062};
    _hideMenus();
    // Set after the old menu is hidden and before the entries can be clicked. _menuClick gets the
    // entry alone and finds the player here.
    m_target = user;
    auto& menu = *Get<D_Canvas>(name);
    if (menu.GetControl("NameLabel")) menu.Text("NameLabel", cell.Get<D_Label>("NameLabel")->GetText());
    int n = 0;
    for (E_Menu entry : entries) {
        const std::string path = "Canvas_" + std::to_string(++n);
        // The place in the menu and the value of the entry differ: for Menu_Visit and
        // Menu_Unblock, Canvas_2 gets Texts[4], which is 34704.
        menu.TextId(path + ".Label", Texts[entry]);
        menu.Click(path, [this, entry] { _menuClick(entry); });
        // Disabled for a player whose data is already among the friends. The other entries are
        // enabled explicitly, since the same canvas may have been disabled for another player.
        menu.Enable(path, entry != Menu_Befriend || !my<Player_Friends>()->GetFriendChatUserInfo(user));
    }
    _placeMenu(menu, cell);
    menu.setVisible(true);
    Swell(menu);
}

// A friend's menu opens beside his name, the others beside the row's middle.
void InvitationNotifysFrame::_placeMenu(D_Canvas& menu, D_Canvas& cell) {
    const bool isFriend = menu.GetName() == "CanvasMenu";
    const D_Control &beside = isFriend ? *cell.Get("NameLabel") : cell, &window = *Get(Ground);
    // For a row 400 wide and a menu of 150, end is 200 and gap 150, so the menu starts 350 from
    // the row's left edge. For a friend it starts 20 after the end of the name.
    const float width = float(menu._width()), gap = isFriend ? GetFixedSize(20) : width,
                end = float(isFriend ? beside._width() : beside._width() / 2);
    // Row and menu have different parents, so the point goes through world coordinates. When
    // IsArial() holds it is measured from the other side, and the menu extends to the left.
    const engine::Point at = menu.getParent()->toNode(
        beside.toWorld({IsArial() ? float(beside._width()) - end : end, float(beside._height()) / 2}));
    // Keeps the menu inside the window: with a window of 800 and a menu of 150, an x of 720
    // becomes 650. The menu must not be larger than the window, because std::clamp needs its lower
    // limit not to exceed the upper one.
    menu.setPosition(std::clamp(IsArial() ? at.x - gap - width : at.x + gap, 0.f, float(window._width()) - width),
                     std::clamp(at.y - float(menu._height()) / 2, 0.f, float(window._height() - menu._height())));
}

void InvitationNotifysFrame::_menuClick(E_Menu entry) {
    Player* player = my<Player>();
    // Hiding the menus leaves m_target unchanged, so the cases below still know the player.
    _hideMenus();
    switch (entry) {
        case Menu_Visit:
            Close(false);
            return player->VisitPlayer(m_target, Entrance_None);
        case Menu_Befriend:
            return void(player->Addfriend(0, m_target));
        case Menu_Block:
            return void(player->AddBlackList(m_target, true));
        case Menu_Part:
            // Asks first and removes nothing itself; the removal is in DoDeleteFriend, which reads
            // m_target again.
            return AlertFrame::m_pThis->Show(Alert_DeleteFriend, {}, this);
        case Menu_Unblock:
            return void(player->AddBlackList(m_target, false));
        case Menu_Fight:
            return _attack();
        case Menu_Race:
            return RequestRacingFriendBattle(m_target);
    }
}

void InvitationNotifysFrame::DoDeleteFriend() { my<Player_Friends>()->Addfriend(1, m_target); }

void InvitationNotifysFrame::_attack() {
    ReviveHeroFrame::CheckRevive(this, [this](bool revived) {
        // With revived true, the check of the troops is skipped. The target is read when this
        // function runs, so it is the player whose menu was opened last.
        if (!Refuse(!revived && !my<Player_Battle>()->CheckBattle(), Phrase::NoTroops))
            my<Player_Friends>()->PlayerFriend(m_target, Entrance_Friends, revived);
    });
}

// ---- invitations

void InvitationNotifysFrame::_fillInvitation(D_Canvas& cell, const Invitation& invitation) {
    // Both tables are indexed by Invitation::Kind and must follow its order.
    constexpr const char* Pictures[] = {"ui/res/invitation/dungeon.png", "ui/res/invitation/defend.png",
                                        "ui/res/mpve/invite_notiry_icon.png"};
    constexpr int Texts[] = {34305, 34446, 34305}, BattleForTwo = 40020;
    std::string what;
    // Generic because the three kinds of invitation are different types that share a name and a
    // power. A null pointer means the invitation has gone, and the labels keep what they had.
    const auto fill = [&](const auto* sent) {
        if (!sent) return;
        cell.Text("NameLabel", PlainText(sent->name()));
        cell.Text("FightLabel", "%d", i32{sent->power});
    };
    Player* player = my<Player>();
    if (invitation.kind == Invitation::Dungeon) {
        const auto* sent = InvitationOf(player->GetRoomInvitations(), invitation.room);
        fill(sent);
        if (const auto* info = sent ? StaticDB::GetTeamDungeonInfo(sent->dungeon) : nullptr)
            what = FormatText(GetTextInfo(info->NameID), {info->Id % 10});
    } else if (invitation.kind == Invitation::Defence) {
        const auto* sent = InvitationOf(player->GetTeamDefendInvitations(), invitation.room);
        fill(sent);
        if (const auto* info = sent ? StaticDB::GetTeamDefendInfo(sent->level) : nullptr)
            what = GetTextInfo(info->NameID);
    } else {
        fill(InvitationOf(player->GetMultiPveInvitations(), invitation.room));
        what = GetTextInfo(BattleForTwo);
    }
    cell.HideLeftovers({"LookCanvs"});
    cell.Image("Img", Pictures[invitation.kind]);
    if (cell.GetControl("Imggrab"))
        cell.Image("Imggrab", invitation.kind == Invitation::Defence ? "ui/res/flame_defend.png"
                                                                     : "ui/res/main/power_img.png.pvr.ccz");
    cell.TextId("LabelComment", Texts[invitation.kind], what);
    // The key is captured by value, so the buttons don't depend on the list's own data after it is
    // bound again.
    cell.Click("YesCanvs", [this, invitation] { _accept(invitation); });
    cell.Click("NoCanvs", [this, invitation] { _refuse(invitation); });
}

void InvitationNotifysFrame::_accept(const Invitation& invitation) {
    constexpr int PowerForDefences = 20000;
    _hideMenus();
    if (invitation.kind == Invitation::Dungeon) {
        // Looked up at the moment of the click; if the invitation has gone since the row was
        // filled, nothing happens.
        if (auto* room = InvitationOf(my<Player_Invitations>()->GetRoomInvitations(), invitation.room))
            FightingInvitationFrame::JoinTeamDungeon(*room, this);
    } else if (invitation.kind == Invitation::Defence) {
        auto* defence = InvitationOf(my<Player_Invitations>()->GetTeamDefendInvitations(), invitation.room);
        // The pointer is tested first, so the power isn't checked for a defence that no longer
        // exists.
        if (defence && my<Player_Wealth>()->CheckBattlePower(PowerForDefences))
            FightingInvitationFrame::JoinDefence(*defence, this);
    } else {
        if (auto* dial = FrdLoveDialFrame::m_pThis.Shown()) dial->Close(false);
        // The local data is prepared before the request goes out, unless the frame has been loaded
        // already. The room number is enough here, so this kind isn't looked up.
        if (!MultiBattleFrame::m_pThis->IsLoaded()) MultiBattleFrame::m_pThis->InitLocalData();
        MultiPve_RequestJoinBattleRoom(invitation.room, true);
    }
}

void InvitationNotifysFrame::_refuse(const Invitation& invitation) {
    _hideMenus();
    // Only the player's own list is changed here. The rows are rebuilt from it by the next
    // _reflash.
    if (invitation.kind == Invitation::Dungeon) my<Player_Invitations>()->RemoveRoomInvitationById(invitation.room);
    if (invitation.kind == Invitation::Defence)
        my<Player_Invitations>()->RemoveTeamDefendInvitationById(invitation.room);
    if (invitation.kind == Invitation::Battle) my<Player_Invitations>()->RemoveMultiPveInvitationById(invitation.room);
}
