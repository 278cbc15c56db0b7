/*
 * Fills the page of the growth funds: a list of funds, the stages of the chosen one, and a button
 * to buy it. Fill selects the first fund, _select stores it in m_fund, and RefrshReward works out
 * the next goal and binds the stages, which _fillStage draws row by row. m_target has to be set
 * before the rows are bound, because _isReached compares each stage with it. Claiming a reward
 * sends a request and changes nothing here; the page is redrawn when RefrshReward runs again.
 */
#include "Classes/UI/Payment/GiftFundPage.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_DefensiveBattle.h"
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/DBC/StaticDB_Fund.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/CityDefence/Player_Defence.h"
#include "Classes/Logic/Hero/Player_HeroTrial.h"
#include "Classes/Logic/Payment/Player_Fund.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/FundHandler.h"
#include "Classes/UI/CityDefence/DefenceTexts.h"
#include "Classes/UI/Common/AlertSimpleItemLsitFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Payment/GiftBagFrame.h"

static const GiftPage::For s_page(GiftTab_Fund, GiftFundPage::m_pThis);

// Funds outside these four are judged by the level of the city center. isFinished goes by a fund's
// id, goalOf by its Type.
enum E_Fund { Fund_Dungeons = 2, Fund_HardDungeons, Fund_Defence, Fund_Trial };

static bool isPassed(int group, int dungeon) {
    // The dungeon must belong to the group and have stars, and the stars must not be the
    // NeverPassed marker, which is tested apart from zero.
    const T_DungenGroup* dungeons = StaticDB::GetDungenGroup(u16(group));
    const u8 stars = GetMainPlayer()->GetDungensStar(u16(dungeon));
    return dungeons && std::ranges::count(dungeons->dungens, dungeon, &T_DungenInfo::ID) && stars &&
           stars != PlayerBase_Dungen::NeverPassed;
}

// A battle of the defence counts once the player has come to the end of its chapter.
static bool isFinished(const Fund& fund, const T_FundRewardInfo& stage) {
    switch (fund.id) {
        case Fund_Dungeons:
        case Fund_HardDungeons:
            return isPassed(stage.Parameter2, stage.Parameter1);
        case Fund_Defence: {
            const auto* chapter = StaticDB::GetDefensiveBattleInfoByBattleID(u16(stage.Parameter1));
            // If the chapter ends at battle 20, a goal of battle 14 needs a progress of 20, not
            // 14.
            return chapter && Player_Defence::m_pThis->GetProgress() >= chapter->EndID;
        }
        case Fund_Trial:
            return Player_HeroTrial::m_pThis->GetPassed() >= stage.Parameter1;
        default: {
            const Building* center = GetMainPlayer()->GetCityCenter();
            return center && center->level >= stage.Parameter1;
        }
    }
}

static std::string goalOf(const T_FundInfo& fund, const T_FundRewardInfo& stage) {
    constexpr int LastEasyLevel = 12, Level = 129007, HardLevel = 36527;
    const char* pattern = GetTextInfo(fund.TaskID);
    const int goal = stage.Parameter1;
    if (fund.Type == Fund_Dungeons || fund.Type == Fund_HardDungeons) {
        const T_DungenGroup* group = StaticDB::GetDungenGroup(u16(stage.Parameter2));
        constexpr int Difficulties[] = {34044, 34044, 34374, 34374, 34531, 34531, 34531, 34531, 38059, 38059};
        // The first dungeon's Type picks the text. A missing or empty group counts as Type 0, and
        // a Type beyond the table's ten entries falls back to 34044.
        const size_t difficulty = group && !group->dungens.empty() ? group->dungens.front().Type : 0;
        return FormatText(pattern,
                          {GetTextInfo(difficulty < std::size(Difficulties) ? Difficulties[difficulty] : 34044),
                           GetTextInfo(group ? group->NameID : 0)});
    }
    if (fund.Type == Fund_Defence) return FormatText(pattern, {BattleName(goal)});
    if (fund.Type != Fund_Trial) return FormatText(pattern, {goal});
    // Hard levels are numbered on from the easy ones: a goal of 12 is shown as easy level 12, and
    // 15 as hard level 3.
    const bool isEasy = goal <= LastEasyLevel;
    return FormatText(pattern, {GetTextInfo(isEasy ? Level : HardLevel), isEasy ? goal : goal - LastEasyLevel});
}

void GiftFundPage::Init() {
    m_funds.OnClick(this, &GiftFundPage::_select);
    m_funds.Bind(this, "MarkList", &GiftFundPage::_fillFund);
    m_stages.Bind(this, "ListBox", &GiftFundPage::_fillStage);
    Click("CanvasBottom.BtnGoldBuy", &GiftFundPage::_buy);
}

// Starts at the first fund each time, even if another one was open before.
void GiftFundPage::Fill() { m_funds.BindAndSelect(my<Player_Fund>()->GetFundTopList(), 0); }

void GiftFundPage::_fillFund(D_Canvas& cell, int fund) {
    const T_FundInfo* info = StaticDB::GetFundeInfo(fund);
    cell.TextId("Label", info ? info->TextID : 0);
}

void GiftFundPage::_select(int fund) {
    m_fund = fund;
    RefrshReward();
}

// Stages are reached in their order.
bool GiftFundPage::_isReached(const Fund& fund, const T_FundRewardInfo& stage) const {
    // The first unfinished stage holds back those after it. If stage 3 is unfinished and stage 4
    // finished, m_target is 3, so stage 4 fails the first test and stage 3 the second. Once all
    // are finished, m_target is the last stage and all of them pass.
    return stage.Lv <= m_target && isFinished(fund, stage);
}

void GiftFundPage::RefrshReward() {
    const T_FundInfo* info = StaticDB::GetFundeInfo(m_fund);
    const std::optional<Fund> fund = my<Player_Fund>()->GetSingleFundData(m_fund);
    // An answer may arrive while another page is open or before the fund's data is known; nothing
    // is drawn then.
    if (!IsShown() || !info || !fund || info->levels.empty()) return;
    const auto next = std::ranges::find_if(info->levels, [&](const auto& stage) { return !isFinished(*fund, stage); });
    const T_FundRewardInfo& target = next == info->levels.end() ? info->levels.back() : *next;
    m_target = int(target.Lv);
    Text("CanvasInfo.Label", "%d", m_target);
    Text("CanvasInfo.LabelTip", goalOf(*info, target));
    Image("CanvasBottom.Bkg", "ui/res/GrowthFund/%s.png", info->Img);
    auto* button = Get<D_Canvas>("CanvasBottom.BtnGoldBuy");
    button->Visible({{"Icon", !fund->isBought}, {"Label2", !fund->isBought}, {"Label", fund->isBought}});
    button->Text("Label2", "%d", int(info->Pay));
    button->TextId("Label", Phrase::AlreadyYours);
    Enable("CanvasBottom.BtnGoldBuy", !fund->isBought);
    std::vector<const T_FundRewardInfo*> stages;
    // The rows get pointers into info->levels and not copies, because _drawWay finds a stage's
    // place from its address.
    for (const T_FundRewardInfo& stage : info->levels) stages.push_back(&stage);
    m_stages.BindItemDatas(stages);
    GiftBagFrame::m_pThis->RefreshNews();
}

void GiftFundPage::_fillStage(D_Canvas& row, const T_FundRewardInfo* stage) {
    constexpr int Claim = 31704, NotReached = 182035;
    constexpr u16 Waits = 727;
    const std::optional<Fund> fund = my<Player_Fund>()->GetSingleFundData(m_fund);
    if (!fund) return;
    const int number = stage->Lv;
    // claimed is the number of the highest stage taken and covers all those before it: with
    // claimed at 5, the free gift of stage 3 is taken. claimedPaid works the same way, but only
    // for buyers.
    const bool isDone = _isReached(*fund, *stage), hasFree = fund->claimed >= number;
    const bool hasPaid = fund->isBought && fund->claimedPaid >= number;
    // Stays true for a player who took the free gift but hasn't bought the fund, so that BtnPayGet
    // appears and _claimPaid can offer it. The conditions of the two buttons are opposites, so
    // exactly one of them shows.
    const bool canTake = isDone && (!hasFree || !hasPaid);
    for (const char* level : {"LabelLv1", "LabelLv2"}) row.Text(level, "%d", number);
    row.Visible({{"ImgLight", isDone},
                 {"LabelLv1", isDone},
                 {"ImaDark", !isDone},
                 {"LabelLv2", !isDone},
                 {"BtnGet", !canTake || !hasFree},
                 {"BtnPayGet", canTake && hasFree}});
    if (D_Control* shade = row.GetControl("ImageShare")) shade->setVisible(!isDone);
    _drawWay(row, *stage);
    // The effect on the rewards follows the fund's own reached count, not isDone, which is worked
    // out here from the player's progress.
    const bool waits = fund->reached >= number;
    const auto showReward = [&](const std::string& name, const std::vector<TypeResInfoBig>& rewards, size_t n,
                                bool isTaken, bool canHave) {
        row.Visible(name, n < rewards.size());
        if (n >= rewards.size()) return;
        auto* place = row.Get<D_Canvas>(name);
        auto* item = place->Get<D_ItemNewCanvas>("Item");
        item->SetTypeResInfoBig(rewards[n]);
        item->ResetEffectTags(waits && canHave && !isTaken ? std::vector<u16>{Waits} : std::vector<u16>());
        for (const char* sign : {"ImageOk", "ImageOkShare"})
            if (D_Control* control = place->GetControl(sign)) control->setVisible(isTaken);
    };
    showReward("ItemNormal", stage->FreeReward, 0, hasFree, true);
    for (size_t n = 0; n < 3; ++n)
        showReward(FormatText("ItemVip%d", {n + 1}), stage->PayReward, n, hasPaid, fund->isBought);
    row.TextId("BtnGet.Label", !isDone ? NotReached : canTake ? Claim : Phrase::Claimed);
    row.Enable("BtnGet", canTake);
    row.Click("BtnGet", [this, number] { RequestFundStage(m_fund, number); });
    row.Click("BtnPayGet", [this, number] { _claimPaid(number); });
}

// Some layouts join the stages by a way, which is lit as far as the player has come.
void GiftFundPage::_drawWay(D_Canvas& row, const T_FundRewardInfo& stage) {
    const T_FundInfo* info = StaticDB::GetFundeInfo(m_fund);
    const std::optional<Fund> fund = my<Player_Fund>()->GetSingleFundData(m_fund);
    // The stage must be an element of this fund's own levels, or the difference means nothing.
    // _fillStage, the caller, has already checked that the fund exists.
    const size_t place = size_t(&stage - info->levels.data());
    const bool isFirst = !place, isLast = place + 1 == info->levels.size();
    // ImgLine2 asks about the next stage and ImgLine1 about its own, so the two halves between
    // neighbouring rows light up together. Adding !isLast keeps the index inside the list at the
    // last row.
    for (const auto& [name, isShown] : {std::pair("I2", !isFirst),
                                        {"I3", !isLast},
                                        {"ImgLine1", !isFirst && _isReached(*fund, stage)},
                                        {"ImgLine2", !isLast && _isReached(*fund, info->levels[place + !isLast])}})
        if (D_Control* line = row.GetControl(name)) line->setVisible(isShown);
}

// A player who hasn't paid sees the sum of the fund's paid rewards.
void GiftFundPage::_claimPaid(int stage) {
    enum { Title = 2290, AllOfIt = 2296, SecondButton = 2 };
    constexpr T_ItemCustomData Diamond{.id = 142, .kind = ItemCell_Res};
    const T_FundInfo* info = StaticDB::GetFundeInfo(m_fund);
    const std::optional<Fund> fund = my<Player_Fund>()->GetSingleFundData(m_fund);
    if (!fund || !info) return;
    if (fund->isBought) return RequestFundStage(m_fund, stage);
    // Keyed by id and kind, so equal rewards of several stages join: 300 at one stage and 500 at
    // another make a single entry of 800.
    std::map<std::pair<u16, u16>, TypeResInfoBig> sums;
    for (const T_FundRewardInfo& level : info->levels)
        for (const TypeResInfoBig& reward : level.PayReward) {
            TypeResInfoBig& sum =
                sums.try_emplace({reward.id, reward.kind}, TypeResInfoBig{reward.kind, reward.id, 0}).first->second;
            sum.amount += reward.amount;
        }
    std::vector<TypeResInfoBig> rewards;
    for (const auto& [what, sum] : sums) rewards.push_back(sum);
    AlertSimpleItemLsitFrame* list = AlertSimpleItemLsitFrame::m_pThis;
    // Only the second button leads to the purchase; any other answer does nothing. The plain OK
    // button is hidden below, and the button with the icon carries the price.
    list->Show(Title, AllOfIt, [this](bool, int button) {
        if (button == SecondButton) _buy();
    });
    list->SetItems(rewards);
    list->SetButtonOKVisible(false);
    list->SetButtonIconVisible(true);
    list->SetButtonIconImage(2);
    list->SetButtonIconText(std::to_string(info->Pay), &Diamond);
}

void GiftFundPage::_buy() {
    if (const T_FundInfo* info = StaticDB::GetFundeInfo(m_fund)) BuyForDiamonds(info->Pay, Diamonds_Fund, m_fund);
}
