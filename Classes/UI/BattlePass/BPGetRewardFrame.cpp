#include "Classes/UI/BattlePass/BPGetRewardFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_BattlePass.h"
#include "Classes/UI/BattlePass/BPInfoFrame2.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_ListBox.h"

constexpr int Lists = 3;

void BPGetRewardFrame::_initUI() {
    FormBase::_initUI();
    Click("#BtnSure", [this] { Close(false); });
    Click("#BtnAdv", [this] {
        Close(false);
        BPInfoFrame2::m_pThis->Show();
    });
}

void BPGetRewardFrame::Show(const RewardList& gained, const std::vector<RewardList>& missed) {
    constexpr int Received = 44212, WithGold = 128039, WithoutGold = 128038;
    auto* player = Player_BattlePass::m_pThis.get();
    FormBase::Show(true);
    SetTitle(GetTextInfo(Received));
    Image("ImageIcon", player->HasSuperBattlePass() ? "ui/res/pass/diamond.png"
                       : player->HasBattlePass()    ? "ui/res/pass/gold.png"
                                                    : "ui/res/pass/free.png");
    std::vector<const RewardList*> lists{&gained};
    for (const RewardList& list : missed) lists.push_back(&list);
    for (int i = 0; i < Lists; ++i) {
        auto* list = Get<D_ListBox>(FormatText("ListView%d", {i}));
        const int count = i < int(lists.size()) ? int(lists[i]->size()) : 0;
        list->setVisible(count);
        list->Build(count);
        for (int n = 0; n < count; ++n)
            if (auto* item = list->Data(n)->Get<D_ItemNewCanvas>("ItemNewCanvas")) item->SetTypeResInfoBig((*lists[i])[n]);
    }
    Visible({{"Label1", !missed.empty()}, {"#BtnAdv", !missed.empty()}});
    TextId("Label1", player->HasBattlePass() ? WithGold : WithoutGold);
    TextId("#BtnSure.Label", 1);
    TextId("#BtnAdv.Label", 931014);
}
