// The ranking and the reports of the Alliance Battle.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Alliance/Player_ConsortiaBattle.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Alliance/ConsortiaBattleFrame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

#define RANK "CanvasRank."
#define INFO RANK "InfoCanvs."

static Player_ConsortiaBattle* battle() { return Player_ConsortiaBattle::m_pThis; }

// ---- the ranking

void ConsortiaBattleFrame::_showRankUI() {
    // Before a page has arrived, m_rank.alliance is 0 and the player's own alliance is marked.
    const u32 chosen = m_rank.alliance ? u32(m_rank.alliance) : battle()->GetOwnAlliance();
    auto* list = Get<D_ListBox>(RANK "ConsortiaListBox");
    list->RemoveAll();
    // Blanked first, because the loop fills these numbers for the chosen alliance alone. If it
    // isn't in the list, they stay empty.
    for (const char* number : {"RankCanvas", "PowerCanvas", "ScoreCanvas"})
        Text(std::string(INFO) + number + ".LabelNum", "");
    // The place is the position in GetAlliances, so the order of that list is the ranking.
    int place = 0;
    for (const ConsortiaBattleOpponentConsortia& alliance : battle()->GetAlliances()) {
        ++place;
        auto* item = list->Append()->Get<D_Canvas>("CanvasItem");
        item->Text("Place", "%d", place);
        item->Text("LabelName", PlainText(TextOf(alliance.name)));
        item->Visible("Bkg_Select", alliance.id == chosen);
        if (const T_CorpsBannerInfo* banner = StaticDB::GetCorpsBannerInfo(alliance.banner))
            item->Image("ImgFlag", banner->ImageIcon);
        item->OnClick(
            [this, list, id = u32(alliance.id)](D_Control* chosen) {
                // The visible highlight doubles as the record of which row is chosen. A tap on
                // that row does nothing.
                const bool isMarked = static_cast<D_Canvas*>(chosen)->Get("Bkg_Select")->isVisible();
                if (m_isLoading || !list->IsClicked() || isMarked) return;
                // The highlight moves at once, before the page of the tapped alliance has arrived.
                for (int row = 0; row < list->Count(); ++row) {
                    auto* item = list->Data(row)->Get<D_Canvas>("CanvasItem");
                    item->Visible("Bkg_Select", item == chosen);
                }
                _requestRankPageInfo(id, 0);
            },
            Audio_None);
        if (alliance.id != chosen) continue;
        Text(INFO "RankCanvas.LabelNum", "%d", place);
        Text(INFO "PowerCanvas.LabelNum", "%d", u32(alliance.power));
        Text(INFO "ScoreCanvas.LabelNum", "%d", u32(alliance.score));
    }
    _updateRankMemberList();
    // Pages count from 0: the first of three reads "1/3". With no pages at all, the smaller of 1
    // and 0 gives "0/0" instead of "1/0".
    Text(RANK "PageCanvs.PageLabel", "%d/%d", std::min(m_rank.page + 1, m_rank.pages()), m_rank.pages());
}

void ConsortiaBattleFrame::_requestAllMyRankInfo() {
    // Emptied first, so that no old page shows during the wait and the choice falls back to the
    // player's own alliance.
    m_rank = {};
    if (battle()->IsConsortiaBattleStart()) {
        battle()->MyRequestConsortiaBattleInfo();
        _setLoading(true);
        RequestConsortiaBattleRank(battle()->GetOwnAlliance(), OwnPage);
    } else if (const auto* page = battle()->GetSelfLastSeasonRankInfo()) {
        // Between battles the stored page serves without a request. If there is none, the ranking
        // stays empty.
        m_rank = *page;
    }
}

// Asks for a page of members, during a battle from the server and before one from the stored
// ranking if it has the page. Outside these two phases nothing is sent.
void ConsortiaBattleFrame::_requestRankPageInfo(u32 alliance, int page) {
    // pages() tells the number for the alliance now held, so the range is checked for that one
    // alone. Another alliance is asked for with page 0.
    const bool isOther = alliance != m_rank.alliance;
    if (m_isLoading || (!isOther && (page < 0 || page >= m_rank.pages()))) return;
    const bool runs = battle()->IsConsortiaBattleStart();
    if (!runs && !battle()->IsConsortiaBattleNotStart()) return;
    // Set before the branches, since a stored page goes to _takeRank at once, which clears it
    // again.
    _setLoading(true);
    if (runs) return RequestConsortiaBattleRank(alliance, u8(page));
    // A stored page takes the same path as an answer from the server, so both are checked and
    // drawn alike.
    if (const auto* known = battle()->GetLastSeasonRankInfo(alliance, page)) return _takeRank(known);
    RequestConsortiaBattleRankInactive(alliance, u8(page));
}

void ConsortiaBattleFrame::_takeRank(const MSG_RESP_CONSORTIA_BATTLE_RANK* page) {
    // Comes before the checks, so that a failed answer also lifts the block on further requests.
    _setLoading(false);
    if (page->result || !IsShow()) return;
    m_rank = *page;
    // Redraws the tab that is open now, which may no longer be the ranking if the player switched
    // during the wait.
    ChangeTab(m_tab);
}

void ConsortiaBattleFrame::_setLoading(bool loading) {
    m_isLoading = loading;
    Visible(RANK "LabelLoading", loading);
    // Loading only hides the notice. Whether it shows afterwards is decided in
    // _updateRankMemberList, once the pages are known.
    if (loading) Visible(RANK "Empty", false);
}

void ConsortiaBattleFrame::_updateRankMemberList() {
    constexpr std::pair<const char*, int> Icons[] = {{"BattlePowerCanvas.Img", 12}, {"ScoreCanvas.Img", 35}};
    Visible(RANK "Empty", !m_isLoading && m_rank.pages() == 0);
    auto* list = Get<D_ListBox>(RANK "MemberListBox");
    list->RemoveAll();
    // Places go on across pages: with a PageSize of 10, page 2 starts from 20 and its first member
    // gets 21.
    int place = m_rank.page * m_rank.PageSize;
    for (const ConsortiaBattleRank member : m_rank.rows()) {
        auto* item = list->Append()->Get<D_Canvas>("ItemCanvs");
        item->Text("TopLabel", "%d", ++place);
        item->Text("Name", PlainText(TextOf(member.name)));
        item->Text("BattlePowerCanvas.LabelNum", "%d", i32(member.power));
        item->Text("ScoreCanvas.LabelNum", "%d", i32(member.score));
        // The player's own row stands out by a different background, put together from two halves.
        for (const char* half : {"BkgImgCanvs.BkgImgCanvs_L", "BkgImgCanvs.BkgImgCanvs_R"})
            item->Image(half, "ui/res/rank/%s.png", member.user == GetUserId() ? "rank_title" : "rank_item");
        for (const auto& [icon, resource] : Icons) {
            item->Get(icon)->setTag(resource);
            item->Click(icon, [this](D_Control* icon) { _IconClick(icon); });
        }
    }
}

// ---- the reports

void ConsortiaBattleFrame::_showReportUI() {
    constexpr int Most = 199;
    const auto& reports = battle()->WatchConsortiaBattleReport();
    // 199 is still shown as a number; from 200 on the label reads "199+".
    const auto count = [](int n) { return n > Most ? "199+" : std::to_string(n); };
    Text("ReportCanvs.InfoCanvs.DefSucLabel", count(reports.held));
    Text("ReportCanvs.InfoCanvs.DefFailLabel", count(reports.lost));
    Visible("ReportCanvs.Empty", reports.list.empty());
    auto* list = Get<D_ListBox>("ReportCanvs.BattleListBox");
    list->RemoveAll();
    for (const ConsortiaBattleReport& report : reports.list)
        _updateReportListItemUI(*list->Append()->Get<D_Canvas>("ItemCanvas"), report);
}

void ConsortiaBattleFrame::_updateReport() {
    if (!IsShow()) return;
    if (m_tab == CiaBattle_Report) _showReportUI();
    // The number of new reports sits on the tab itself, so it is renewed whichever page is open.
    _updateTabsUI();
}

void ConsortiaBattleFrame::_updateReportListItemUI(D_Canvas& item, const ConsortiaBattleReport& report) {
    constexpr int Lost = 34105, Points = 36;
    constexpr engine::Color Green{143, 255, 53}, Red{250, 93, 38};
    constexpr u8 Faint = 100, Opaque = 255;
    // Nonzero points mean that the defence held. This one test picks the background, the word, its
    // colour and whether the points are shown.
    const bool isHeld = report.points;
    for (const char* half : {"BkgCanvs.BkgImg_L", "BkgCanvs.BkgImg_R"})
        item.Image(half, "ui/res/report/%s.png", isHeld ? "email_bk_win" : "email_bk_lose");
    item.TextId("DefenseCanvas.Label", isHeld ? Phrase::Victory : Lost);
    item.Get<D_Label>("DefenseCanvas.Label")->SetColor(isHeld ? Green : Red);
    const Player_Attack::WinFlag attack = Player_Attack::GetWinFlag(report.result);
    for (int star = 1; star <= 3; ++star) {
        D_Control* image = item.Get("StarCanvas.ImgStar_" + std::to_string(star));
        // The stars are the attacker's. With 2 of them, the third is grey and faint.
        image->SetGray(star > attack.stars);
        image->setOpacity(star > attack.stars ? Faint : Opaque);
    }
    item.Text("LabelDamage", "%d%%", int(attack.percent));
    item.TextId("LabelTime", Phrase::Ago, FormateTimeTrim(report.seconds, 1));
    item.Text("CenterCanvas.TopCanvas.NameLabel", PlainText(TextOf(report.name)));
    item.Text("CenterCanvas.TopCanvas.TitleLabel", PlainText(TextOf(report.alliance)));
    if (const T_CorpsBannerInfo* banner = StaticDB::GetCorpsBannerInfo(report.banner))
        item.Image("CenterCanvas.TopCanvas.ImageFlag", banner->ImageIcon);
    item.Visible("CenterCanvas.ScoreCanvas", isHeld);
    item.Text("CenterCanvas.ScoreCanvas.LabelNum", "%d", u32(report.points));
    item.Get("CenterCanvas.ScoreCanvas.ImagePro")->setTag(Points);
    item.Click("CenterCanvas.ScoreCanvas.ImagePro", [this](D_Control* icon) { _IconClick(icon); });
}
