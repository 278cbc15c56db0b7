#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Geometry.h"

// Notices of two lines that fade out over a war's map, one after another.
class GVGMsgInfoFrame : public BaseFrame {
  public:
    static inline Single<GVGMsgInfoFrame> m_pThis;
    GVGMsgInfoFrame() : BaseFrame("gvg_msgInfo.xml") {}
    static constexpr engine::Color Plain{255, 241, 221}, Bad{244, 88, 46}, Good{122, 198, 60};
    void ShowMsg(const std::string& first, const std::string& second, engine::Color firstColor,
                 engine::Color secondColor);
    void ShowMsgWithTextID(int first, int second, int firstColor, int secondColor);  // colours: 0 plain, 1 bad, 2 good
    void Close(bool animated) override;

  private:
    struct T_GVGMsgInfo {
        std::array<std::string, 2> texts;
        std::array<engine::Color, 2> colors;
    };
    void _play();

    std::deque<T_GVGMsgInfo> m_queue;  // the first notice is shown
};
