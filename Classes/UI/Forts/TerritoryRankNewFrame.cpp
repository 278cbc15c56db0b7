/*
 * Shows two rankings that arrive page by page: the members of one alliance, and the alliances. A
 * click on a tab ends in _setListType or _setTouchType, which request data; the answers come in
 * through RespPersonRankInfo and RespAllianceRankInfo and are added to the bound lists. m_shown
 * says whose members are wanted and serves to drop late answers, while m_last keeps the latest
 * member page, from which the rows take alliance names and banners. The alliance tabs carry ids as
 * tags, so _fillTabs has to run before a click on one can be understood.
 */
#include "Classes/UI/Forts/TerritoryRankNewFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_AllianceFlagCanvas.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/RankBadge.h"
#include "Classes/UI/Common/Tabs.h"
#include "Classes/UI/Forts/TerritoryRankRewardFrame.h"
#include "uitoolkit/D_Label.h"

constexpr const char *Tabs = "#TabAllince", *OwnMembers = "#PersonalCanvas.SelfRankCanvas",
                     *OtherMembers = "#PersonalCanvas.OtherCanvas", *OwnRank = "#SelfInfo.SelfRankInfo.LabelSelfRank";

static ConsortiaTerritoryMgr* war() { return ConsortiaTerritoryMgr::m_pThis; }

// The alliances' flags of this war are known on its map alone.
static bool hasFlags() { return war()->GetPhase() == Territory_Running && war()->GetEntered().isThere; }

void TerritoryRankNewFrame::_initUI() {
    m_alliances.Bind(this, "#AllianceCanvas.ListRank", &TerritoryRankNewFrame::_fillAlliance);
    _bindTabClick(
        "#TabList", [this](D_Control* tab) { _setListType(tab->getTag()); }, true);
    _bindTabClick(Tabs, [this](D_Control* tab) { _setTouchType(tab->getTag()); });
    Click("#BtnReward", [] { TerritoryRankRewardFrame::m_pThis->Show(true); });
}

void TerritoryRankNewFrame::_initData() {
    // No tab stands for -1, so the first _setTouchType isn't taken for a repeated click and sends
    // its request.
    m_shown = -1;
    m_last = {};
    m_alliances.BindItemDatas({});
    std::vector<std::pair<u32, u8>> alliances;
    for (const TerritoryConsortia alliance : war()->GetEntered().alliances())
        alliances.emplace_back(alliance.id, alliance.banner);
    _fillTabs(alliances);
    _triggerTabClick("#TabList.BtnPersonal");
}

void TerritoryRankNewFrame::_setListType(int type) {
    Visible({{"#PersonalCanvas", !type}, {"#AllianceCanvas", type}});
    if (type) return RequestTerritoryConsortiaRank(0, 0);
    constexpr size_t Alliances = 4;
    auto* tabs = Get<D_Canvas>(Tabs);
    // With more than four tabs the first stands for the player's own alliance and is chosen as 0;
    // otherwise the own alliance is chosen by its id.
    const bool hasOwnTab = TabsOf(tabs).size() > Alliances;  // the first one, whose tag is 0
    if (hasOwnTab) _doActionAsTabUI(tabs, TabAt(tabs, 0), true, {});
    _setTouchType(hasOwnTab ? 0 : int(war()->GetConsortiaID()));
}

void TerritoryRankNewFrame::_setTouchType(int alliance) {
    if (alliance == m_shown) return;
    // Set before the request, since RespPersonRankInfo compares the answer with it.
    m_shown = alliance;
    const bool isOwn = !alliance || alliance == int(war()->GetConsortiaID());
    Visible({{OwnMembers, isOwn}, {OtherMembers, !isOwn}});
    m_members.Bind(this, std::string(isOwn ? OwnMembers : OtherMembers) + ".ListRank",
                   &TerritoryRankNewFrame::_fillMember);
    // Further pages ask for m_shown as it is at that time, not as it was when the list was bound.
    m_members.OnAddIn([this](int page) { RequestTerritoryBattleFieldRank(0, page, m_shown); });
    m_members.BindItemDatas({});
    RequestTerritoryBattleFieldRank(0, 0, alliance);
}

void TerritoryRankNewFrame::_fillTabs(const std::vector<std::pair<u32, u8>>& alliances) {
    Get<D_Canvas>(Tabs)->ForEach("BtnTab%d", 1, 4, [&](D_Canvas& tab, int n) {
        // An id of 0 hides its tab, as does a list shorter than four: two alliances fill BtnTab1
        // and BtnTab2.
        tab.setVisible(size_t(n) <= alliances.size() && alliances[size_t(n) - 1].first);
        if (!tab.isVisible()) return;
        const auto [id, banner] = alliances[size_t(n) - 1];
        tab.setTag(int(id));
        const T_CorpsBannerInfo* flag = StaticDB::GetCorpsBannerInfo(banner);
        if (hasFlags())
            tab.Image("ImgFlage", war()->GetTyConsoritiaFlagRes(id));
        else if (flag)
            tab.Image("ImgFlage", flag->ImageIcon);
        // The order of the alliances may differ from one answer to the next, so the mark is put
        // back by id, not by place.
        if (int(id) == m_shown) _doActionAsTabUI(Get<D_Canvas>(Tabs), &tab, true, {});
    });
}

void TerritoryRankNewFrame::RespPersonRankInfo(const MSG_RESP_TERRITORY_BATTLEFIELD_RANK& page) {
    constexpr int PageSize = 10;
    const auto rankers = page.rankers();
    const u32 shown = m_shown ? u32(m_shown) : war()->GetConsortiaID();
    // A page without rows carries no alliance to compare and passes.
    if (rankers.size() && rankers[0].alliance != shown) return;  // the answer belongs to another tab
    // Kept before the rows are bound, because _fillMember looks up alliances in it.
    m_last = page;
    std::vector<Member> members;
    // Ranks follow from the place: on page 2 the third row gets 2 * 10 + 2 + 1 = 23.
    for (const TerritorySelfRanker player : rankers)
        members.push_back({page.page * PageSize + int(members.size()) + 1, player});
    m_members.BindItemDatasOnAddIn(members, page.page, page.total);
    page.ownRank ? Text(OwnRank, "%d", int(page.ownRank)) : TextId(OwnRank, Phrase::Unranked);
    PlaceRow(Get<D_Canvas>("#SelfInfo.SelfRankInfo"), 0);
    Text("#SelfInfo.LabelAtt", "%d", page.own.attack);
    Text("#SelfInfo.LabelIntegral", "%d", page.own.points);
    std::vector<std::pair<u32, u8>> alliances;
    for (const TerritoryConsortiaRanker alliance : page.alliances())
        alliances.emplace_back(alliance.id, alliance.banner);
    _fillTabs(alliances);
}

void TerritoryRankNewFrame::RespAllianceRankInfo(const MSG_RESP_TERRITORY_CONSORTIA_RANK& page) {
    constexpr int PageSize = 10;
    std::vector<Alliance> alliances;
    for (const TerritoryConsortiaRanker alliance : page.rankers()) alliances.push_back({alliance});
    // Pages must join without a gap: with 10 rows held, a full page 1 gives 20, which isn't above
    // 20, and is added; a full page 2 gives 30 and is dropped.
    if (page.page * PageSize + int(alliances.size()) > m_alliances.Count() + PageSize)
        return;  // one before it is missing
    m_alliances.BindItemDatasOnAddIn(alliances, page.page);
}

// Also banners that were bought are plain pictures here.
static void showPlainFlag(D_Canvas& cell, const char* flag, int banner) {
    ShowFlag(cell, flag, banner);
    cell.Get(flag)->ResetEffectTags({});
}

void TerritoryRankNewFrame::_fillMember(D_Canvas& cell, const Member& member) {
    ShowRankBadge(cell, member.rank, "ImgRank", "LabelRank");
    auto* avatar = cell.Get<D_AvatarCanvas>("FileNode_1");
    avatar->SetAvatar(HeadInfo(member.player.head));
    avatar->SetTouchUserId(member.player.user);
    cell.Text("LabelName", member.player.Name());
    cell.Text("LabelAtt", "%d", member.player.attack);
    cell.Text("LabelIntegral", "%d", member.player.points);
    // Members carry just the alliance's id; name and banner come from the list in m_last.
    for (const TerritoryConsortiaRanker alliance : m_last.alliances()) {
        if (alliance.id != member.player.alliance) continue;
        cell.Get<D_Label>("LabelAlliance")->SetWidthLimit(true);
        cell.Text("LabelAlliance", alliance.Name());
        // Rows of both member lists are filled here, and a row may lack this picture.
        if (cell.GetControl("ImgFalg")) showPlainFlag(cell, "ImgFalg", alliance.banner);
    }
}

void TerritoryRankNewFrame::_fillAlliance(D_Canvas& cell, const Alliance& alliance) {
    ShowRankBadge(cell, alliance.rank, "ImgRank", "LabelRank");
    cell.Visible("ImgFalg", hasFlags());
    if (hasFlags()) cell.Image("ImgFalg", war()->GetTyConsoritiaFlagRes(alliance.id));
    showPlainFlag(cell, "ImgAlllianceFalg", alliance.banner);
    cell.Get<D_Label>("LabelAlliance")->SetWidthLimit(true);
    cell.Text("LabelAlliance", alliance.Name());
    cell.Text("LabelAtt", "%d", alliance.attack);
    cell.Text("LabelIntegral", "%d", alliance.points);
}
