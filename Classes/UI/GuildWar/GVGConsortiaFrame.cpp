/*
 * Runs the alliance screen with its three tabs: goods, plots and members. _initData resets what
 * the last opening left behind and triggers the first tab; from then on _changeTab shows one panel
 * and fills it. m_tab tells Refresh and the answers from outside which panel to renew. The member
 * list is a ranking board whose rows lead through _setUp to a question, and MyRequestGVGPrivilege
 * sends the request when that is answered. The plots tab shares m_kind and m_lots with this code.
 */
#include "Classes/UI/GuildWar/GVGConsortiaFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/GuildWar/GVGConsortiaIntegralFrame.h"
#include "Classes/UI/GuildWar/WarTabs.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Control.h"

#define RIGHT "CanvasMain.CanvasRight."
#define INFO RIGHT "CanvsMain.InfoCanvs."
constexpr const char *Tabs = "#CanvasTabs", *Pages = "#PagePickerCanvas";

static GVGPlayer* world() { return GetGVGPlayer(); }
static Player_GVG* war() { return Player_GVG::m_pThis; }

void GVGConsortiaFrame::_initUI() {
    constexpr int Rules = 133161;
    Click("#ButtonInfo", [] { AlertSimpleDescFrame::m_pThis->Show(Phrase::Help, Rules); });
    Click(INFO "UnionCanvas", [] { GVGConsortiaIntegralFrame::m_pThis->Show(true); });
    // Tabs 1 to 3 get the tags 0 to 2, which are the values of E_GVGConsortiaTab that _changeTab
    // expects.
    ForEach("#CanvasTabs.CanvasTab_%d", 1, 3, [](D_Canvas& tab, int n) { tab.setTag(n - 1); });
    _bindTabClick(Tabs, [this](D_Control* tab) { _changeTab(tab->getTag()); });
    m_kinds.Bind(this, "#TypeListBox", &GVGConsortiaFrame::_fillKind);
    m_lots.OnUpdate(this, &GVGConsortiaFrame::_updateLot);
    m_lots.Bind(this, "#LotListBox", &GVGConsortiaFrame::_fillLot);
    m_members.Bind(this,
                   {.list = RIGHT "CanvsMember.MemberListBox",
                    .pages = Pages,
                    .loading = RIGHT "CanvsMember.LabelLoading",
                    .tellsTurning = true,
                    .turnsOnce = true,
                    .keepsRows = true,
                    .hasTail = true,
                    .name = "Canvas.NameLabel"},
                   &GVGConsortiaFrame::_fillMember);
}

void GVGConsortiaFrame::_initData() {
    world()->InitReqLotType();
    m_kind = GVGPlayer::Cities;
    // A refill still pending from the last opening would be pointless, as the list is emptied
    // below.
    m_isChanged = false;
    m_listsMembers = false;
    m_members.Forget();
    m_lots.BindItemDatas({});  // the listed plots may belong to the player's last world
    // Comes last, because the click runs _changeTab, which works with the fields set above.
    _triggerTabClick("#CanvasTabs.CanvasTab_1");
}

// Plots may have changed hands while a full screen covered this one.
void GVGConsortiaFrame::ShowFrame() {
    FormBase::ShowFrame();
    // The counts are enough here: Update compares the list itself with the plots once a second.
    if (IsShow() && m_tab == Tab_Lots) _updateCounts();
}

void GVGConsortiaFrame::_changeTab(int tab) {
    constexpr int Members = 14;
    m_tab = tab;
    LightWarTabs(*Get<D_Canvas>(Tabs), tab);
    Visible({{RIGHT "CanvsMain", tab == Tab_Main},
             {RIGHT "CanvsLot", tab == Tab_Lots},
             {RIGHT "CanvsMember", tab == Tab_Members}});
    if (tab == Tab_Main) _updateMainInfo();
    if (tab == Tab_Lots) _selectLotType(m_kind);
    if (tab != Tab_Members) return;
    // The first visit since the screen opened goes on to OpenAt; later ones ask for the members
    // again. Going from members to goods and back makes one OpenAt and one AskAgain.
    if (std::exchange(m_listsMembers, true)) return m_members.AskAgain();
    m_members.OpenAt(0, Members, 0, war()->GetGVGType());
}

// Renews the goods or the plots. The members are left alone, as they are asked for when their tab
// is chosen or a post changes.
void GVGConsortiaFrame::Refresh() {
    if (!IsShow()) return;
    if (m_tab == Tab_Main) _updateMainInfo();
    if (m_tab == Tab_Lots) _selectLotType(m_kind);
}

// ---- the alliance's goods

void GVGConsortiaFrame::_updateMainInfo() {
    constexpr int FirstNation = 133261;
    const MSG_RESP_CONSORTIAMYSELF* alliance = GetMainPlayer()->GetConsortiaMySelf();
    const GVGSeason& season = war()->GetSeason(GVG_Present);
    const bool isNations = war()->IsGVGThorns();
    const T_CorpsBannerInfo* banner = StaticDB::GetCorpsBannerInfo(alliance->bannerId);
    Visible(INFO "MarkImg", banner);
    if (banner) Image(INFO "MarkImg", banner->ImageIcon);
    // A missing banner or one that costs no cash gets an empty list, which takes away the effects
    // of an earlier banner.
    Get(INFO "MarkImg")->ResetEffectTags(banner && banner->Cash > 0 ? std::vector<u16>{22, 23} : std::vector<u16>{});
    Text(INFO "NameLabel", PlainText(alliance->name()));
    Text(INFO "CanvasLeader.LeaderName", PlainText(alliance->leaderName()));
    // Placed here as well as further down, because the method ends early when the alliance has no
    // camp.
    PlaceRow(Get<D_Canvas>(INFO "CanvasLeader"), 5);
    const GVGLot* camp = world()->GetLot(world()->GetSelfGuildLotID());
    if (!camp) return;
    Text(INFO "CanvasState.StateName",
         isNations ? GetTextInfo(u32(FirstNation + season.nation)) : camp->GetContinentName());
    // The war of nations shows just the number of those signed up; otherwise the alliance's
    // maximum follows, as in 40/50.
    if (isNations)
        Text(INFO "MemberCanvas.LabelNum", "%d", season.signUps);
    else
        Text(INFO "MemberCanvas.LabelNum", "%d/%d", season.signUps, alliance->memberMax);
    Visible({{INFO "UnionCanvas.Img", !isNations}, {INFO "UnionCanvas.ImgThorns", isNations}});
    Text(INFO "UnionCanvas.LabelNum", "%d", world()->GetResNum(GVGRes_Union));
    Visible(INFO "ImperialCanvas", !isNations);
    Text(INFO "ImperialCanvas.LabelNum", "%d", world()->GetResNum(GVGRes_Imperial));
    for (const char* row : {INFO "CanvasLeader", INFO "CanvasState"}) PlaceRow(Get<D_Canvas>(row), 5);
    std::vector<D_Control*> boxes;
    for (const char* box : {INFO "MemberCanvas", INFO "UnionCanvas", INFO "ImperialCanvas"}) {
        boxes.push_back(Get(box));
        // The parts inside a box are placed before the boxes themselves are laid out together
        // below.
        PlaceRow(Get<D_Canvas>(box), 0);
    }
    Tool_forceDoLayout(Get<D_Canvas>(INFO "CanvasLeader"), 0, {.fromFarEnd = IsArial(), .controls = &boxes});
    constexpr GVG_RES_TYPE Made[] = {GVGRes_Food, GVGRes_Water, GVGRes_Stone};
    // The icons count from 1 and the array from 0, so IconCanvas1 shows food, IconCanvas2 water
    // and IconCanvas3 stone.
    for (int n = 0; n < 3; ++n)
        Text(FormatText(RIGHT "CanvsMain.IconCanvas%d.Num", {n + 1}), "+%d/h", world()->GetResAddNum(Made[n]));
    Text(RIGHT "CanvsMain.IconCanvas4.Num", "+%d", world()->GetResMaxNum(GVGRes_Food));
    Text(RIGHT "CanvsMain.IconCanvas5.Num", "+%d", world()->GetResMaxNum(GVGRes_Area));
}

// ---- members

void GVGConsortiaFrame::_fillMember(D_Canvas& cell, const Ranked& member) {
    constexpr u8 Commander = 10;
    constexpr int Dismiss = 2, Appoint = 133184;
    // The flag holds the member's post, and 0 means none.
    const bool hasPost = member.flag == Post_Leader || member.flag == Post_Deputy || member.flag == Commander;
    cell.Visible("Canvas.CanvasJob", hasPost);
    if (hasPost) {
        const bool leads = member.flag == Post_Leader;
        cell.TextId("Canvas.CanvasJob.JobLabel", leads ? 36099 : member.flag == Post_Deputy ? 36173 : 133183);
        cell.Image("Canvas.CanvasJob.JobImg", leads                        ? "icon/Corps/president.png"
                                              : member.flag == Post_Deputy ? "icon/Corps/vicePresident.png"
                                                                           : "icon/Corps/commander.png");
    }
    // Done after the post has been shown or hidden, since that changes what the column contains.
    Tool_forceDoLayout(cell.Get<D_Canvas>("Canvas"), Gaps_Between, {.column = true});
    cell.Text("StarCanvas.Label", "%lld", member.secondValue);
    cell.Visible({{"StarCanvas.Img", !war()->IsGVGThorns()}, {"StarCanvas.ImgThorns", war()->IsGVGThorns()}});
    // Leaders and deputies have no button here. Among members with a post it is just the commander
    // who has one, so the text below can go by hasPost alone.
    cell.Visible("SetUpCanvs", world()->HaveOptAuthority(GVGOpt_Members) && (!hasPost || member.flag == Commander));
    cell.TextId("SetUpCanvs.TxtLabel", hasPost ? Dismiss : Appoint);
    cell.Click("SetUpCanvs", [this, member] { _setUp(member); });
}

void GVGConsortiaFrame::_setUp(const Ranked& member) {
    // The second value is true for a member without a post, who is to be appointed, and false for
    // a commander with flag 10, who is to be dismissed.
    m_chosen = {member.user, !member.flag};
    AlertFrame::m_pThis->Show(Alert_GuildWarPrivilege, {m_chosen.second, 0}, this);
}

void GVGConsortiaFrame::MyRequestGVGPrivilege() {
    // Taking the choice out leaves user 0 behind, so a second answer to the same question sends
    // nothing.
    const auto [user, grants] = std::exchange(m_chosen, {});
    if (!user) return;
    RequestGVGPrivilege(user, grants);
    // The list is asked for again so that the row can show the new post and the opposite button.
    if (IsShow() && m_tab == Tab_Members) m_members.AskAgain();
}
