#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// Shows a resource of a mini-game, and offers to use it.
class AlertSimpleResUseForm : public AlertSimpleEmptyFrame {
  public:
    static inline Single<AlertSimpleResUseForm> m_pThis;
    explicit AlertSimpleResUseForm(std::string layout = "VazeriVizuruvirItemUseTip.xml")
        : AlertSimpleEmptyFrame(std::move(layout)) {}

    using Use = std::function<void(int resource, bool mode)>;
    using AlertSimpleEmptyFrame::Show;
    void Show(int resource, int used, int limit, Use use, bool mode);  // limit 0: as often as the player likes
    void Refresh();

  private:
    void _initUI() override;
    void _use();
    int m_resource = 0, m_used = 0, m_limit = 0;
    bool m_mode = false;  // true: ignores what the player has and has used
    Use m_use;
};
