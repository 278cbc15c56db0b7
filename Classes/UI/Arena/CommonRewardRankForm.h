#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/RankingBoard.h"

// A ranking with the reward of each rank and the time that is left. Its opener sets what is special about the ranking,
// at each show anew:
//   auto* ranking = CommonRewardRankForm::m_pThis.get();
//   ranking->Show(55, 1, true);
//   ranking->SetCountDownEndTime(end);
//   ranking->SetGetItemCallback([](int rank) { return prizeOf(rank); });
class CommonRewardRankForm : public FormBase2 {
  public:
    static inline Single<CommonRewardRankForm> m_pThis;
    CommonRewardRankForm() : FormBase2("CommonRewardRankForm.xml", Frame_Centred) {}
    using Fill = std::function<void(D_Canvas& row, const Ranked& place)>;
    using Bring = std::function<std::vector<TypeResInfoBig>(int rank)>;

    using FormBase2::Show;
    void Show(int ranking, int look, bool animated);  // look: the layout's "Template1" and so on, for the rows
    void Close(bool animated) override;
    void SetTitleId(int text) { TextId("CanvasMain.LabelTitle", text); }
    void SetCountDownEndTime(int end);  // end below 1: no countdown
    void SetFillCallback(Fill fill) { m_fill = std::move(fill); }
    void SetGetItemCallback(Bring bring) { m_bring = std::move(bring); }

    static void ShowPrizes(D_Canvas& row, const std::vector<TypeResInfoBig>& prizes);  // up to the last place

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _useTemplate();
    void _updateTime();
    void _fillPlace(D_Canvas& row, const Ranked& place);

    Fill m_fill;
    Bring m_bring;
    RankingBoard m_board;
    int m_rankType = 0, m_templateId = 1;
    int m_end = 0;  // of the ranking; 0: no countdown
};
