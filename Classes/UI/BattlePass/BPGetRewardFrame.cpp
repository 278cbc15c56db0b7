#include "Classes/UI/BattlePass/BPGetRewardFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/BattlePass/BPInfoFrame2.h"
#include "Classes/UI/Common/RewardList.h"
#include "uitoolkit/D_Canvas.h"

constexpr size_t MostMissed = 2;

void BPGetRewardFrame::_initUI() {
    Click("#BtnSure", [this] { Close(false); });
    Click("#BtnAdv", [this] {
        Close(false);
        BPInfoFrame2::m_pThis->Show();
    });
}

void BPGetRewardFrame::Show(const RewardList& gained, const std::vector<RewardList>& missed) {
    constexpr int WithGold = 128039, WithoutGold = 128038;
    auto* player = Player_BattlePass::m_pThis.get();
    FormBase::Show(true);
    SetTitle(GetTextInfo(Phrase::Received));
    Image("ImageIcon", player->HasSuperBattlePass() ? "ui/res/pass/diamond.png"
                       : player->HasBattlePass()    ? "ui/res/pass/gold.png"
                                                    : "ui/res/pass/free.png");
    ShowRewardList(*this, "ListView0", gained);
    for (size_t i = 0; i < MostMissed; ++i)
        ShowRewardList(*this, FormatText("ListView%d", {i + 1}), i < missed.size() ? missed[i] : RewardList());
    Visible("Label1", !missed.empty());
    Visible("#BtnAdv", !player->HasBattlePass() || !player->HasSuperBattlePass());
    TextId("Label1", player->HasBattlePass() ? WithGold : WithoutGold);
    TextId("#BtnSure.Label", 1);
    TextId("#BtnAdv.Label", 931014);
    PlaceRow(Get<D_Canvas>("CanvasBtn"), Gaps_Around);
}
