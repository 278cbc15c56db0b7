#pragma once
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FormBase.h"

// Lists items for which there is no room, before a reward is claimed. The player can claim the rest anyway.
class StackOverrunTipsFrame : public FormBase {
  public:
    static inline Single<StackOverrunTipsFrame> m_pThis;
    StackOverrunTipsFrame() : FormBase("StackOverrunTipsNew.xml", Frame_Centred | Frame_ShadeCloses) {}

    using Confirmed = std::function<void()>;
    // parent: opens again afterwards
    void ShowTips(const std::vector<int>& itemIds, BaseFrame* parent, Confirmed confirmed);
    void ShowTips(std::vector<T_ItemCustomData> goods, BaseFrame* parent, Confirmed confirmed);
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _doClose() override;
    void _confirm();

    std::vector<T_ItemCustomData> m_goods;
    BaseFrame* m_parent = nullptr;
    Confirmed m_confirmed, m_claim;  // m_claim: confirmed already, while the window shrinks
};
