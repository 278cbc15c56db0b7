#pragma once
#include "uitoolkit/D_Control.h"

// A bar of one or more stacked parts that stretch with their values.
class D_Progress : public D_Control {
  public:
    D_Progress(int width, int height) : D_Control(Kind_Progress, width, height) {}
    D_Control* Clone() override;

    struct Content {
        int value = 0;
        D_CtrlImgType type = Img_None;
        std::string file;
        engine::NineSlice* picture = nullptr;
        std::optional<float> shown = {};  // the part's length while it moves to its value
    };
    bool AppendContent(D_CtrlImgType type, const std::string& file, int index = -1);  // `index`: replaces this part
    const std::vector<Content>& GetContents() const { return m_contents; }
    void SetMaximum(int maximum);
    int GetMaximum() const { return m_maximum; }
    void SetContentValue(int value, bool animated = false);  // for all parts
    void SetContentValueAt(size_t index, int value);         // for one part
    void ModifyContentValue(int delta) { SetContentValueAt(0, GetCurrentValue() + delta); }
    int GetCurrentValue(size_t index = 0) const { return index < m_contents.size() ? m_contents[index].value : 0; }
    void SetDirection(D_ProgressDir direction);
    D_ProgressDir GetDirection() const { return m_direction; }
    void SetInsideDist(float margin) { m_margin = margin; }  // for parts that are added later
    float GetInsideDist() const { return m_margin; }
    void ResetSize(int width, int height);  // the bar is full until its next value

  private:
    void _refresh(Content& content, float value);
    void _animate(float);
    std::vector<Content> m_contents;
    int m_maximum = 0;
    D_ProgressDir m_direction = Progress_FromLeft;
    float m_margin = 0;
};
