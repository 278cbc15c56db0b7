/*
 * Shows gained rewards beside those missed, on one of three pages picked by how many tracks were
 * missed. The page without missed tracks fills its list through the binder m_gained, the other two
 * through ShowRewardList.
 */
#include "Classes/UI/BattlePass/BPGetRewardFrame.h"

#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/BattlePass/BPInfoFrame2.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/RewardList.h"

// There is a page for each number of missed tracks.
static std::string pageOf(size_t missed) { return FormatText("CanvasMain.Canvas%d", {missed}); }

void BPGetRewardFrame::_initUI() {
    m_gained.Bind(this, pageOf(0) + ".ListView0", [](BPGetRewardFrame*, D_Canvas& cell, const TypeResInfoBig& reward) {
        ItemIn(cell, true).SetTypeResInfoBig(reward);
    });
    Click("#BtnSure", [this] { Close(false); });
    Click("#BtnAdv", [this] {
        Close(false);
        BPInfoFrame2::m_pThis->Show(true);
    });
}

void BPGetRewardFrame::Show(const RewardList& gained, const std::vector<RewardList>& missed) {
    constexpr int WithGold = 128039, WithoutGold = 128038;
    constexpr size_t MostMissed = 2;
    auto* player = Player_BattlePass::m_pThis.get();
    FormBase::Show(true);
    // The higher pass is tested first, so its badge wins when the player has both.
    Image("CanvasMain.ImageIcon", player->HasSuperBattlePass() ? "ui/res/BattlePass/goldBadge02.png"
                                  : player->HasBattlePass()    ? "ui/res/BattlePass/goldBadge.png"
                                                               : "ui/res/BattlePass/badge.png");
    // At most two missed lists are allowed, as no page matches a greater number.
    for (size_t page = 0; page <= MostMissed; ++page) Visible(pageOf(page), page == missed.size());
    if (missed.empty()) {
        // The binder receives a copy, and the caller's list stays as it is.
        m_gained.BindItemDatas(RewardList(gained));
    } else {
        // With one missed track, Canvas1.ListView0 takes the gained rewards and Canvas1.ListView1
        // the missed ones.
        const std::string list = pageOf(missed.size()) + ".ListView%d";
        ShowRewardList(*this, FormatText(list, {0}), gained);
        for (size_t i = 0; i < missed.size(); ++i) ShowRewardList(*this, FormatText(list, {i + 1}), missed[i]);
    }
    TextId("CanvasMain.Canvas1.Label1", player->HasBattlePass() ? WithGold : WithoutGold);
    // The offer goes away only when both passes are owned.
    const bool offersPass = !player->HasBattlePass() || !player->HasSuperBattlePass();
    Visible("#BtnAdv", offersPass);
    PlaceRow(Get<D_Canvas>("#CanvasBtn"), offersPass ? Gaps_Around : Gaps_Between);
}
