#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

// A tab page: it stands in a canvas of another screen, takes the canvas's size, and closes with that screen.
class BaseSubFrame : public BaseFrame2 {
  public:
    using BaseFrame2::BaseFrame2;
    virtual void ShowTo(BaseFrame* parent, const char* path);
    virtual void ShowTo(BaseFrame* parent, D_Canvas* container);
    void Show() override;  // when shown again after Close, _initData doesn't run
    void ShowFrame() override;
    void Close(bool animated) override;
    bool IsShow() const override;
    virtual void Refresh(bool) {}
    virtual void Refresh() { Refresh(false); }
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override;
    BaseFrame* GetParent() const { return m_parent; }

  protected:
    void _beginUI() override;
    void _beginData() override;
    void _beginText() override;

    BaseFrame* m_parent = nullptr;
    D_Canvas* m_container = nullptr;

  private:
    bool _isParentTop() const;
};
