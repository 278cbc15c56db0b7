/*
 * Shows one of four pages about nobility: the daily reward, a new feature, a gift pack or the list
 * of bonuses. _open stores the page and its rank, and _initData shows the matching canvas and
 * calls its update method. GiftPay works without the screen being open and is used from other
 * screens, too: it checks rank, credit and bag before it asks for payment. The bonus list keeps
 * its own data, which _fillBonus turns into cells.
 */
#include "Classes/UI/Profile/NobilityInfoPopFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/NobilityTalents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Profile/NobilityNewFrame.h"
#include "Classes/UI/Profile/Nobility_TalentFrame.h"
#include "Classes/UI/Reward/StackOverrunTipsFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"

static const T_NobilityInfo* ownRank() { return GetMainPlayer()->GetNobilibyInfo(); }

void NobilityInfoPopFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);  // gets touches before the screen below
    for (const char* close : {"ImgBkg", "AllNobility.CloseImg", "CanvasGameFeature.CloseImg"})
        Click(close, [this] { Close(false); });
    m_bonuses.Bind(this, "AllNobility.AddListBox", &NobilityInfoPopFrame::_fillBonus);
    m_bonuses.OnClick(this, [](NobilityInfoPopFrame* self, const Bonus& bonus) {
        self->SetPopFrame(Nobility_TalentFrame::m_pThis);
        Nobility_TalentFrame::m_pThis->ShowNobilityTalent(bonus.resource, Nobility_Ordinary, true);
        return false;
    });
    Click("CanvasDailyReward.ComfirmBtn", [this] {
        NobilityNewFrame::m_pThis->DoRequestGainNobilityAward();
        // Hidden at once, before the answer, so that a second tap can't ask for the same reward
        // again.
        Visible("CanvasDailyReward.ComfirmBtn", false);
    });
    Click("CanvasGift.ComfirmBtn", [this] {
        Close(false);  // before GiftPay, because this screen would come back from below its question
        GiftPay(m_rank, nullptr);
    });
}

void NobilityInfoPopFrame::_setText() {
    constexpr std::pair<const char*, int> Texts[] = {{"CanvasDailyReward.TitleLabel", 34988},
                                                     {"CanvasDailyReward.ComfirmBtn.Label", 34049},
                                                     {"CanvasGift.ComfirmBtn.Label", 34049},
                                                     {"CanvasGameFeature.CanvasRewards.RewardTitle", 34647}};
    for (const auto& [path, text] : Texts) TextId(path, text);
    // Some layouts have no such label, so it is looked up before the text is set.
    if (GetControl("TipLabel")) TextId("TipLabel", Phrase::TapBeside);
}

void NobilityInfoPopFrame::_open(E_Page page, int rank, int feature) {
    // The three values are stored before Show, because _initData chooses and fills the page from
    // them.
    m_page = page;
    m_rank = rank;
    m_feature = feature;
    Show();
}

void NobilityInfoPopFrame::_initData() {
    Visible({{"CanvasDailyReward", m_page == Page_Daily},
             {"CanvasGameFeature", m_page == Page_Feature},
             {"CanvasGift", m_page == Page_Gift},
             {"AllNobility", m_page == Page_All}});
    switch (m_page) {
        case Page_Daily:
            return _updateDailyRewrd();
        case Page_Feature:
            return _updateFeatureIntro();
        case Page_Gift:
            return _updateGift();
        case Page_All:
            return _updateAll();
    }
}

void NobilityInfoPopFrame::_updateDailyRewrd() {
    const T_NobilityInfo* rank = StaticDB::GetNobilityInfo(m_rank);
    if (!rank) return;
    const std::pair<u16, i32> rewards[] = {{ResourceType::Credit, rank->Cash},
                                           {ResourceType::Honour, rank->Honor},
                                           {ResourceType::HeroClips, rank->Shard}};
    // Cells count from 1 and the rewards from 0: cell 1 shows the credit, cell 2 the honour and
    // cell 3 the hero clips.
    ForEach("CanvasDailyReward.RewardCanvas%d", 1, 3, [&](D_Canvas& cell, int n) {
        cell.Image("Img", GetResIco(rewards[n - 1].first));
        cell.Text("LabelNum", "%d", rewards[n - 1].second);
    });
    // Compares addresses, so both pointers must lead to the same row of the table. The button
    // appears just for the player's own rank, and not once the reward has been gained.
    Visible("CanvasDailyReward.ComfirmBtn", rank == ownRank() && GetMainPlayer()->GetNobilityGainAward() != 1);
}

void NobilityInfoPopFrame::_updateFeatureIntro() {
    const std::vector<T_GameFeature>* features = Player_Power::m_pThis->GetGameFeatures(m_rank);
    // m_feature counts from 0. With three features, 0 to 2 pass and 3 leaves the page as it is.
    if (!features || m_feature < 0 || size_t(m_feature) >= features->size()) return;
    const T_GameFeature& feature = (*features)[size_t(m_feature)];
    TextId("CanvasGameFeature.NameLabel", feature.TitleID);
    ScrollText("CanvasGameFeature.ContentLabel", GetTextInfo(u32(feature.Comment)));
    Visible("CanvasGameFeature.CanvasRewards.RewardTitle", !feature.Reward.empty());
    ForEach("CanvasGameFeature.CanvasRewards.Items.ItemNewCanvas%d", 1, 3, [&](D_Canvas& cell, int n) {
        // Cells count from 1, so two rewards fill cells 1 and 2, and cell 3 is hidden before the
        // row is centred.
        const bool isThere = size_t(n) <= feature.Reward.size();
        cell.setVisible(isThere);
        if (isThere) ItemIn(cell, true).SetRes(u16(feature.Reward[size_t(n) - 1]));
    });
    CentreRow(Get<D_Canvas>("CanvasGameFeature.CanvasRewards.Items"), 15);
}

static std::vector<TypeResInfoBig> contentsOf(const T_NobilityGiftPackage& pack) {
    std::vector<TypeResInfoBig> contents;
    // Brings the pack's entries into the form that Rewards takes; kind, id and amount keep their
    // order.
    for (const RewardInfo& entry : pack.GiftPackage) contents.push_back({entry.kind, entry.id, entry.amount});
    return contents;
}

void NobilityInfoPopFrame::_updateGift() {
    const T_NobilityGiftPackage* pack = Player_Power::m_pThis->GetNobilityGift(m_rank);
    if (!pack) return;
    TextId("CanvasGift.TitleLabel", pack->GiftName);
    auto* title = Get<D_Label>("CanvasGift.TitleLabel");
    // Half of the width that the text leaves free, less a fixed distance. A title 400 wide with a
    // text of 200 leaves 100 before the subtraction. The title must be set first, because its text
    // decides the width.
    const float aside = (float(title->_width()) - title->getFontContentSize().width) / 2 - float(GetFixedPos(80));
    Get("CanvasGift.ImgGift")->setPositionX(title->getPositionX() + aside);
    Rewards("CanvasGift.CanvasItem%d", contentsOf(*pack));
    std::vector<D_Control*> cells;
    // Collects the cells in order until a number is missing, so the layout must number them from 1
    // without a gap.
    for (int n = 1; D_Control* cell = GetControl(FormatText("CanvasGift.CanvasItem%d", {n})); ++n)
        cells.push_back(cell);
    Tool_forceDoLayoutCenter(Get<D_Canvas>("CanvasGift"), 10, {.fromFarEnd = IsArial(), .controls = &cells});
    Visible("CanvasGift.ComfirmBtn", !Player_Power::m_pThis->IsNobilityGiftPurchased(m_rank));
    // A pack above the player's rank can be looked at, but its button is grey. GiftPay checks the
    // rank again.
    Grey("CanvasGift.ComfirmBtn", ownRank()->index < m_rank);
}

void NobilityInfoPopFrame::_updateAll() {
    const T_NobilityInfo* rank = ownRank();
    if (!rank) return;
    // The first three bonuses come from the rank itself. Each entry's last number is the resource
    // id, which gives the cell its name and tells the talent screen what to open.
    std::vector<Bonus> all = {{"ui/res/nobility_icon.png", FormatText("%d%%", {rank->Num}), 24},
                              {"ui/res/npc/goblin_s.png", FormatText("%d%%", {rank->GoblinAdd}), 38},
                              {"ui/res/rank/LeagueRank.png", FormatText("%d%%", {rank->LeagueHeroHP}), 115}};
    // The map is sorted by type, so the talents keep the same order at each opening. Types without
    // a TalentInfo are left out of the list.
    std::map<T_NobilityTalentType, T_NobilityTalent> held;
    StaticDB::GetNobilityTalentAddValue(held, u32(TalentLevel(Nobility_Ordinary)), Nobility_Ordinary);
    for (const auto& [type, talent] : held)
        if (const PlayerResInfo* info = TalentInfo(type))
            all.push_back({info->Icon, TalentValue(type, talent.value), info->Id});
    m_bonuses.BindItemDatas(std::move(all));
}

void NobilityInfoPopFrame::_fillBonus(D_Canvas& cell, const Bonus& bonus) {
    cell.Image("Icon", bonus.picture);
    cell.Text("Num", bonus.text);
    const PlayerResInfo* info = StaticDB::GetPlayerResInfo(u16(bonus.resource));
    // An unknown resource, or a layout without a name label, leaves just the picture and the
    // value.
    if (info && cell.GetControl("Name")) cell.TextId("Name", info->NameID);
}

// ---- buying a pack

static void pay(int rank, int price, BaseFrame* caller) {
    // The question gets the rank raised by 1, so rank 4 is passed as 5.
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, price, PayAlert_BuyNobilityGift, {rank + 1}, caller);
}

// True means that the player has been asked, about payment or about full stacks first, and not
// that the pack is bought. False means that a check has failed. The checks run from the rank to
// the credit to the bag, and the first that fails ends the attempt, in some cases with a message.
// The caller may be null.
bool NobilityInfoPopFrame::GiftPay(int rank, BaseFrame* caller) {
    constexpr int TooWeak = 34990;
    const T_NobilityInfo* info = StaticDB::GetNobilityInfo(rank);
    const T_NobilityGiftPackage* pack = Player_Power::m_pThis->GetNobilityGift(rank);
    // Ends without a message: the rank is unknown, has no pack, or its pack has been bought.
    if (!info || !pack || Player_Power::m_pThis->IsNobilityGiftPurchased(rank)) return false;
    if (ownRank()->index < rank) {
        MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(TooWeak), {info->Might}));
        return false;
    }
    // Credit equal to the price is enough. Both sides are compared as signed numbers, so the
    // unsigned rules of a mixed comparison can't apply.
    if (i64(GetMainPlayer()->GetCredit()) < pack->Price) {
        AlertFrame::m_pThis->Show(Alert_NoCredit, std::vector<int>{}, caller);
        return false;
    }
    std::vector<ItemInfo> items;
    std::vector<int> full;  // items whose stacks are full
    for (const RewardInfo& entry : pack->GiftPackage) {
        // Other goods take no room in the bag, so neither check below concerns them.
        if (entry.kind != GoodsKind::Item) continue;
        items.push_back({entry.id, u16(entry.amount)});
        const T_ItemInfo* item = StaticDB::GetItemDBInfo(entry.id);
        // With a stack limit of 999, 990 owned and 20 in the pack, 1010 is too many and the item
        // is listed. This doesn't stop the purchase; it leads to a warning first.
        if (item && CItemMgr::m_pThis->GetItemNumByID(entry.id) + entry.amount > item->StackNum)
            full.push_back(entry.id);
    }
    const CItemMgr* bag = CItemMgr::m_pThis;
    // An error of 0 means that the bag has room. Which of the two checks applies depends on
    // whether a caller was given.
    if (const ADDITEM_ERROR error =
            caller ? bag->CheckAddItemToBagIsSatisfy(items) : bag->CheckAddBunchItemToBagValid(items)) {
        bag->ShowAddItemErrorTip(error, nullptr, false);
        return false;
    }
    // With full stacks the payment question waits until the player accepts the warning. The lambda
    // copies the pointers and not what they point to, so pack and caller must still exist by then.
    if (full.empty())
        pay(rank, pack->Price, caller);
    else
        StackOverrunTipsFrame::m_pThis->ShowTips(full, caller, [=] { pay(rank, pack->Price, caller); });
    return true;
}
