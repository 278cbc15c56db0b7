#include "Classes/UI/Common/RewardList.h"

#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_ListBox.h"

void ShowRewardList(BaseFrame& screen, const std::string& list, const std::vector<TypeResInfoBig>& rewards) {
    auto* rows = screen.Get<D_ListBox>(list);
    rows->setVisible(!rewards.empty());
    rows->Build(int(rewards.size()));
    for (int i = 0; i < rows->Count(); ++i)
        if (auto* item = rows->Data(i)->Get<D_ItemNewCanvas>("ItemNewCanvas")) item->SetTypeResInfoBig(rewards[i]);
}
