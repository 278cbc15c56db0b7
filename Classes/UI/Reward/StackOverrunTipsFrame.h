#pragma once
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FormBase.h"

// Lists what wouldn't find room any more, before a reward is taken: the player can take the rest all the same.
class StackOverrunTipsFrame : public FormBase {
  public:
    static inline Single<StackOverrunTipsFrame> m_pThis;
    StackOverrunTipsFrame() : FormBase("StackOverrunTipsNew.xml", Frame_Centred | Frame_ShadeCloses) {}

    using Confirmed = std::function<void()>;
    void ShowTips(const std::vector<int>& itemIds, BaseFrame* parent, Confirmed confirmed);  // parent comes back later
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
    Confirmed m_confirmed;
};
