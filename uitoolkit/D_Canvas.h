#pragma once
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_Paths.h"

// A control that holds other controls, by name. With touches enabled it is a button.
class D_Canvas : public D_Control, public D_Paths {
  public:
    D_Canvas(int width, int height) : D_Canvas(Kind_Canvas, width, height) {}
    ~D_Canvas() override;
    D_Control* Clone() override;

    bool Append(D_Control* control, const std::string& name);
    D_Control* GetControl(std::string_view path) override;
    D_Control* FindControl(std::string_view name);  // at any depth, but not in the rows of lists
    const std::vector<engine::Ptr<D_Control>>& GetControls() const { return m_controls; }
    void RemoveControl(D_Control* control);
    void RemoveControl(const std::string& name);
    void RemoveAll();
    void EndTouches();  // here and in all that it holds, so that a press doesn't mean what takes the place

    virtual void ReflashFont();  // after a change of language
    void AutoSetStaticTextId();  // after a change of language, for texts that the layout gave by id

    // For the outermost canvas: allows or stops all touches below it.
    void SetLayoutEnable(bool enable) { m_layoutEnable = enable; }
    bool IsLayoutEnable() const { return m_layoutEnable; }

    void SetEnabled(bool enabled) override;
    void SetGray(bool gray) override;
    void SetShowTextured(bool show) override;
    void SetScaleFixed(double scale) override;
    void SetRecursiveCascadeOpacityEnabled(bool cascade) override;
    void ClearData(bool withChildren = false) override;
    void releaseTexture() override;
    void reloadTexture() override;
    void setContentSize(engine::Size size) override;
    void setVisible(bool visible) override;
    void onEnter() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchMoved(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;
    void onTouchCancelled(engine::Touch* touch) override;

  protected:
    std::string _describe() const override;
    D_Canvas(D_ControlKind kind, int width, int height);
    void _appendSub(D_Canvas* target, D_Control* source);
    bool _isOther(const engine::Touch* touch) const;  // a second finger
    void _callTouchEx(const D_TouchHandler& handler, engine::Point at);
    std::vector<engine::Ptr<D_Control>> m_controls;

  private:
    friend class D_ListBox;  // moves cells from row to row
    bool m_offStage = true, m_inside = false, m_layoutEnable = true;
    int m_finger = 0;  // the one that presses
};
