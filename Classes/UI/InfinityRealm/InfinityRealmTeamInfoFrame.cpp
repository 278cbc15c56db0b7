/*
 * Shows the player's team: a row for each of four places, a panel with the heroes of one unfolded
 * member, the team's name, rank and points, and the buttons that the player may use now. The data
 * come from the season through the short functions below. _setText clones the rows that the other
 * methods find by name, so it has to run before _initData. A realm change redraws the whole window
 * through _refresh, while a passed second updates only the help buttons. Joining, leaving and
 * options are sent to the server as requests.
 */
#include "Classes/UI/InfinityRealm/InfinityRealmTeamInfoFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Friends/InviteFriendFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmAllTeamFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmApplicationListFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmExploreFrame.h"
#include "Classes/UI/InfinityRealm/RealmParts.h"
#include "uitoolkit/D_ScrollViewEx.h"

// Must not exceed the length of the team's member array, since member() indexes it without a
// check.
constexpr int Members = 4;
constexpr const char *View = "#CanvasInfo.ScrollView", *Heroes = "#MemberHeroes";

static Player_InfinityRealm* realm() { return Player_InfinityRealm::m_pThis; }
static const MSG_RESP_IR_SEASON_INFO& season() { return realm()->GetSeason(); }
static const MSG_IR_TEAM_INFO& team() { return season().team; }
static const MSG_IR_TEAM_MEMBER& member(int place) { return team().members[size_t(place)]; }
// True for the leader until the team sets out. Invitations, removals, applications and the check
// box all depend on it.
static bool mayChange() { return realm()->IsLeader() && !team().hasSetOut; }

void InfinityRealmTeamInfoFrame::Show() {
    if (auto* list = InfinityRealmAllTeamFrame::m_pThis.Shown()) list->Close(false);
    FormBase::Show(true);
}

void InfinityRealmTeamInfoFrame::_initUI() {
    Click("#ListBtn.BtnApply", [] { InfinityRealmApplicationListFrame::m_pThis->Show(true); });
    Click("#ListBtn.BtnQuit", &InfinityRealmTeamInfoFrame::_quit);
    _bindCheckBoxClick(
        "#CheckCanvas.CheckBtn",
        [](D_Control*, bool on) {
            // The request takes a name together with the flag, so the current name is sent along
            // when only the flag changes.
            const RealmName name = team().name;
            RequestInfinityRealmOperate({.operation = Realm_SetOption, .name = TextOf(name.text), .flag = on});
        },
        false);
}

// The layout has one row for a member, and one for his heroes. The view gets copies, one for each member, once the
// language has arranged them.
void InfinityRealmTeamInfoFrame::_setText() {
    D_Canvas* content = Get<D_ScrollViewEx>(View)->GetContent();
    const auto copy = [&](const char* row, const std::string& name) {
        // Removes the copy of an earlier run, so that a repeated call replaces the rows instead of
        // doubling them.
        content->RemoveControl(name);
        D_Control* own = Get(row)->Clone();
        if (!content->Append(own, name)) return;
        own->setPositionX(0);
        // The templates are hidden at the end of this method, so a clone made in a later run would
        // start out hidden.
        own->setVisible(true);
    };
    for (int place = 0; place < Members; ++place) copy("#CanvasMember", FormatText("#CanvasMember%d", {place}));
    copy("#CanvasReportInfo", Heroes);
    Visible({{"#CanvasMember", false}, {"#CanvasReportInfo", false}});
}

void InfinityRealmTeamInfoFrame::_initData() {
    Listen(SecondPassed, &InfinityRealmTeamInfoFrame::_update);
    Listen(RealmChanged, &InfinityRealmTeamInfoFrame::_refresh);
    // Has to be cleared before _refresh, because _fillMember enables the alliance buttons by it.
    m_isAllianceAsked = false;
    _refresh();
}

void InfinityRealmTeamInfoFrame::_refresh() {
    constexpr int Gap = 10;
    if (!IsShow()) return;
    // The player may have left the team or been removed from it, and then there are no members to
    // draw.
    if (!realm()->HasTeam()) return Close(false);
    i64 points = 0;
    for (int place = 0; place < Members; ++place) {
        _fillMember(*Get<D_Canvas>(FormatText("#CanvasMember%d", {place})), place);
        points += member(place).points;
    }
    // Each refresh folds the hero panel. This also lays out the rows, so it comes after they are
    // filled.
    _unfold(-1);
    _setCheckBoxSelected("#CheckCanvas.CheckBtn", team().isChoosing);
    // Before the team sets out, every member can quit and the leader also gets the option and the
    // applications. Afterwards all three are hidden.
    Visible(
        {{"#CheckCanvas", mayChange()}, {"#ListBtn.BtnApply", mayChange()}, {"#ListBtn.BtnQuit", !team().hasSetOut}});
    _refreshRedTip("#ListBtn.BtnApply", team().hasApplicants > 0);
    Text("#CanvasName.LabelName", RealmName(team().name).Plain());
    Text("#CanvasName.LabelID", "(ID:%d)", i32(team().id));
    PlaceRow(Get<D_Canvas>("#CanvasName"), Gap);
    // A rank of 0 or less means that the team has no place in the ranking.
    Text("#CanvasRank.Label2", team().rank > 0 ? std::to_string(team().rank) : GetTextInfo(Phrase::Unranked));
    PlaceRow(Get<D_Canvas>("#CanvasRank"), Gap);
    Text("#CanvasRes.LabelCount", "%d", points);
}

// ---- members

void InfinityRealmTeamInfoFrame::_fillMember(D_Canvas& row, int place) {
    const MSG_IR_TEAM_MEMBER& one = member(place);
    // User 0 marks an empty place.
    const bool isTaken = one.user > 0, isSelf = one.user == season().user;
    const bool mayInvite = mayChange() && (season().phase == Player_InfinityRealm::Phase_Gathering ||
                                           season().phase == Player_InfinityRealm::Phase_Exploring);
    row.Visible({{"CanvasInfo", isTaken}, {"CanvasEmpty", !isTaken}});
    row.Visible({{"CanvasEmpty.BtnFriend", mayInvite},
                 {"CanvasEmpty.BtnAlliacne", mayInvite},
                 {"CanvasEmpty.LabelTip", !team().hasSetOut}});
    // Keeps the button disabled through later refreshes once the alliance has been asked, until
    // the window is opened anew.
    row.Enable("CanvasEmpty.BtnAlliacne", !m_isAllianceAsked);
    row.Click("CanvasEmpty.BtnFriend", [this] { _inviteFriends(); });
    row.Click("CanvasEmpty.BtnAlliacne", [this] { _inviteAlliance(); });
    // The rest describes a member, and an empty place has none.
    if (!isTaken) return;
    auto& about = *row.Get<D_Canvas>("CanvasInfo");
    about.Text("LabelName", RealmName(one.name).Plain());
    about.TextId("LabelMap", NameOfRealmLayer(one.layer));
    about.Text("LabelPower", "%d", i32(one.power));
    about.Text("LabelNum", "%d", i32(one.points));
    about.Get<D_AvatarCanvas>("Avatar")->SetAvatar(HeadInfo(one.head));
    about.Get<D_AvatarCanvas>("Avatar")->SetTouchUserId(one.user);
    // Place 0 carries the flag. Nobody can remove himself or ask himself for help, so the player's
    // own row lacks both buttons.
    about.Visible({{"ImgFlag", place == 0}, {"BtnLeave", mayChange() && !isSelf}, {"BtnHelp", !isSelf}});
    about.Click("BtnLeave.ImageQuit", [this, place] { _remove(place); });
    about.Click("BtnHelp", [this, place] { _askForHelp(place); });
    about.Click("BtnInfo.ImageUp", [this, place] { _unfold(place); });
    about.Click("BtnInfo.ImageDown", [this] { _unfold(-1); });
    if (!isSelf) _fillHelp(*about.Get<D_Canvas>("BtnHelp"), place);
}

// A member on another layer can help against the player's monster.
static bool mayHelp(int place) {
    const T_InfinityEvent* event = realm()->GetEvent();
    // The member must also have helps left and no help time running, and the team must have set
    // out. The explore window must be open because _askForHelp passes the request to it.
    return !realm()->GetMapHelpTime(place) && team().hasSetOut && InfinityRealmExploreFrame::m_pThis.Shown() && event &&
           event->EventType == RealmEvent_Fight && member(place).layer != season().layer && member(place).helps;
}

void InfinityRealmTeamInfoFrame::_fillHelp(D_Canvas& button, int place) {
    // On the player's own layer Label2 takes the place of Label1 and the count. The time shows
    // only while it runs.
    const bool isHere = member(place).layer == season().layer;
    const int seconds = realm()->GetMapHelpTime(place);
    button.Visible({{"Label1", !isHere}, {"LabelCount", !isHere}, {"Label2", isHere}, {"LabelTime", seconds > 0}});
    button.Text("LabelCount", "%d/%d", int(member(place).helps), StaticDB::GetInfinityRealmConfig().HelpNum);
    button.Text("LabelTime", FormatTimeWith2Unit(u32(seconds), false));
    button.SetEnabled(mayHelp(place));
    // Follows the state just set, so a button that can't be used is also grey.
    button.SetGray(!button.IsEnabled());
}

void InfinityRealmTeamInfoFrame::_update(float) {
    if (!IsShow()) return;
    // The help time runs down without a realm change, so these buttons are redrawn every second.
    // Empty places and the player's own row are skipped, as in _fillMember.
    for (int place = 0; place < Members; ++place)
        if (member(place).user > 0 && member(place).user != season().user)
            _fillHelp(*Get<D_Canvas>(FormatText("#CanvasMember%d.CanvasInfo.BtnHelp", {place})), place);
}

// ---- a member's heroes, below his row

void InfinityRealmTeamInfoFrame::_fillHeroes(D_Canvas& panel, const MSG_IR_TEAM_MEMBER& member) {
    panel.ForEach("CanvasHero.Hero%d", 0, 5, [&](D_Canvas& place, int n) {
        const RealmHero record = member.heroes[size_t(n)];
        // The cell takes a Hero object, so a temporary one is made from the record. A baseId of 0
        // leaves the place empty.
        Hero* hero = record.baseId ? GameObjectManager::m_pThis->Create<Hero>(record.baseId) : nullptr;
        place.SetTouchEnable(false);
        place.Visible({{"CanvasBg", !hero}, {"FileNode_2", hero}});
        if (!hero) return;
        // The record's values are set before the cell gets the hero, so that it draws them.
        hero->level = record.level;
        hero->SetTalentID(record.talent);
        hero->SetTopLevel(record.topLevel);
        hero->SetProtectorLv(record.protectorLevel);
        auto* head = place.Get<D_HeroNewCanvas>("FileNode_2");
        head->SetHero(hero);
        head->ShowTalent(true);
        head->ShowCamp2(true);
        head->GetHeroData().hero = nullptr;  // the cell only draws the hero, who is deleted below
        GameObjectManager::m_pThis->DestoryObject(hero);
    });
}

void InfinityRealmTeamInfoFrame::_unfold(int place) {
    // With -1 no row matches, so every row shows ImageUp and the panel is hidden. There is one
    // panel for all members, so unfolding one folds the other.
    m_unfolded = place;
    for (int n = 0; n < Members; ++n)
        Get<D_Canvas>(FormatText("#CanvasMember%d.CanvasInfo.BtnInfo", {n}))
            ->Visible({{"ImageUp", n != place}, {"ImageDown", n == place}});
    Visible(Heroes, place >= 0);
    if (place >= 0) _fillHeroes(*Get<D_Canvas>(Heroes), member(place));
    // Comes last because it reads m_unfolded to decide whether the panel takes up room.
    _layOut();
}

void InfinityRealmTeamInfoFrame::_layOut() {
    auto* view = Get<D_ScrollViewEx>(View);
    std::vector<D_Control*> rows;
    float height = 0;
    const auto add = [&](D_Control* row) {
        rows.push_back(row);
        height += float(row->_height());
    };
    for (int place = 0; place < Members; ++place) {
        add(Get(FormatText("#CanvasMember%d", {place})));
        // The panel goes right below its member's row. While folded it is not in the list and adds
        // no height.
        if (place == m_unfolded) add(Get(Heroes));
    }
    const engine::Size size = view->getViewSize();
    // The content is never lower than the view, which also keeps the upper limit of the clamp
    // below from falling under 0.
    const float before = view->getContentSize().height, now = std::max(height, size.height);
    // The distance scrolled from the top. With a view of 300, content of 800 and an offset of -400
    // it is -400 + 800 - 300 = 100. If the content grows to 1000, the new offset is 300 - 1000 +
    // 100 = -600, again 100 from the top. If it shrinks to 350, the clamp cuts the distance to 50,
    // which is the end of the list.
    const float scrolled = std::clamp(view->GetViewOffset().y + before - size.height, 0.f, now - size.height);
    view->setContentSize({size.width, now});
    Tool_forceDoLayout(view->GetContent(), 0, {.column = true, .controls = &rows});
    view->AdjustViewOffset({0, size.height - now + scrolled});
}

// ---- joining and leaving

void InfinityRealmTeamInfoFrame::_inviteFriends() { InviteFriendFrame::m_pThis->Show(true); }

void InfinityRealmTeamInfoFrame::_inviteAlliance() {
    constexpr int NoAlliance = 115061;
    // Without an alliance the player gets this message and no request is sent.
    if (Refuse(!GetMainPlayer()->GetConsortiaMySelf()->IsIn(), NoAlliance)) return;
    RequestTeamDungeonInvitePlayer(Room_InfinityRealm);
    m_isAllianceAsked = true;
    // Disables the buttons at once, without waiting for the next refresh, which would do the same
    // by the flag.
    for (int place = 0; place < Members; ++place)
        Enable(FormatText("#CanvasMember%d.CanvasEmpty.BtnAlliacne", {place}), false);
}

void InfinityRealmTeamInfoFrame::_quit() {
    constexpr int Leave = 195128;
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Leave, [this] {
        // Without a user the request concerns the player himself; _remove sends the same operation
        // with the member's id.
        RequestInfinityRealmOperate({.operation = Realm_Leave});
        Close(true);
    });
}

void InfinityRealmTeamInfoFrame::_remove(int place) {
    constexpr int Remove = 195129;
    // The user id is taken when the question is asked, not when it is answered. The place may have
    // gone to somebody else by then, and the wrong member would be removed.
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Remove, [user = i64(member(place).user)] {
        RequestInfinityRealmOperate({.operation = Realm_Leave, .user = user});
    });
}

void InfinityRealmTeamInfoFrame::_askForHelp(int place) {
    // Checked again at the click, since the situation may have changed after the button was last
    // drawn.
    if (Player_InfinityRealm::IsLockdown() || !mayHelp(place)) return;
    InfinityRealmExploreFrame::m_pThis->AskForHelp(member(place).user);
    Close(false);
}
