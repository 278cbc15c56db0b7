/*
 * Lets the player pick a number of levels and buy them with credit. Each change of the number goes
 * through _setAddLv, which keeps it in range, and then Refresh, which works out the limit,
 * rewards, exp and price anew. Prices are asked for by target level, the present level plus the
 * picked number, and not by the number alone.
 */
#include "Classes/UI/BattlePass/BPBuyLvFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/AddReward.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/UI/Common/RewardList.h"
#include "Classes/UI/Reward/ResTipInfoPopFrame.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/Lacking.h"

static int levelNow() { return Player_BattlePass::m_pThis->GetBPProgress().level; }

static int expTo(int level) { return Player_BattlePass::m_pThis->GetUpLvExp(level); }

int BPBuyLvFrame::GetBuyCredit(int level) { return Prices::OfPassExp(expTo(level), StaticDB::GetBPSettings().Price); }

void BPBuyLvFrame::_initUI() {
    constexpr int PassExp = 54;
    const auto step = [this](int by) {
        // The price is tested for the number after the step, so the picker can't climb to a sum
        // that the player can't pay.
        if (!Refuse(GetMainPlayer()->GetCredit() < GetBuyCredit(levelNow() + m_levels + by), Phrase::TooLittleCredit))
            _setAddLv(m_levels + by);
    };
    Click("#CanvasPicker.CanvasSub", [=] { step(-1); });
    Click("#CanvasPicker.CanvasAdd", [=] { step(1); });
    Click("#CanvasPicker.CanvasMax", &BPBuyLvFrame::_most);
    Click("#ImageStar", [] { ResTipInfoPopFrame::m_pThis->Show(PassExp); });
    Click("#BtnBuy", [this] {
        // Show starts at one level without looking at the credit, so the price has to be tested
        // here too.
        if (Refuse(GetMainPlayer()->GetCredit() < GetBuyCredit(levelNow() + m_levels), Phrase::TooLittleCredit)) return;
        RequsetBPLevelBuy(m_levels, 0);
        Close(false);
    });
}

void BPBuyLvFrame::Show() {
    m_levels = 1;
    FormBase::Show();
    Refresh();
}

void BPBuyLvFrame::SetPicker() {
    auto* player = Player_BattlePass::m_pThis.get();
    // With 60 levels listed, the player at 50 and 5 levels left to buy, the limit is 5. At level
    // 60 the difference is 0 and the limit stays 1. The upper bound is raised to at least 1
    // because std::clamp needs it no lower than the lower one.
    m_mostLevels = std::clamp<int>(player->GetVecDBLvInfo().size() - levelNow(), 1,
                                   std::max<int>(player->GetBPInfo().levelsLeft, 1));
}

void BPBuyLvFrame::_setAddLv(int levels) {
    m_levels = std::clamp(levels, 1, m_mostLevels);
    Refresh();
}

void BPBuyLvFrame::_most() {
    // Counts down from the limit to the first number that the player can pay, and stops at 1 even
    // if that is too dear.
    int levels = m_mostLevels;
    while (levels > 1 && GetMainPlayer()->GetCredit() < GetBuyCredit(levelNow() + levels)) --levels;
    _setAddLv(levels);
}

// Shows the exp between the present level and the target.
void BPBuyLvFrame::_showWay(int target) {
    const auto& levels = Player_BattlePass::m_pThis->GetVecDBLvInfo();
    // With 60 levels listed, target 59 still has an entry at its index. Target 60 has none, so the
    // exp up to it is shown instead.
    const int span = target < int(levels.size()) ? levels[target].Exp - levels[levelNow()].Exp : expTo(target);
    Text("#Pross.Label", "0/%d", span);
    Get<D_ProgressEx>("#Pross.LoadingBar")->SetPlanValue(0);
}

void BPBuyLvFrame::Refresh() {
    SetPicker();
    // The limit may have shrunk since the number was picked, so it is applied before the target is
    // derived.
    m_levels = std::min(m_levels, m_mostLevels);
    const int target = levelNow() + m_levels;
    std::array<std::vector<TypeResInfoBig>, 3> tracks;  // the diamond track has two rewards for each level
    for (int level = levelNow() + 1; level <= target; ++level) {
        const T_BPLvInfo* info = Player_BattlePass::m_pThis->GetBPLvInfo(level);
        // A level with four rewards puts them on tracks 0, 1, 2 and 2. A level without data adds
        // nothing.
        for (size_t place = 0; info && place < info->rewards.size(); ++place)
            AddReward(tracks[std::min(place, tracks.size() - 1)], info->rewards[place]);
    }
    TextId("#LabelInfo", 128031, target);
    for (size_t track = 0; track < tracks.size(); ++track)
        ShowRewardList(*this, FormatText("#ListReward%d", {track}), tracks[track]);
    Text("#CanvasPicker.Label", "%d", m_levels);
    Enable("#CanvasPicker.CanvasSub", m_levels > 1);
    for (const char* more : {"#CanvasPicker.CanvasAdd", "#CanvasPicker.CanvasMax"})
        Enable(more, m_levels < m_mostLevels);
    Text("#LabelExp", "+%d", expTo(target));
    TextId("#LabelLv", Phrase::Level, target);
    _showWay(target);
    ShowPrice(*this, "#BtnBuy.Label", GetBuyCredit(target));
}
