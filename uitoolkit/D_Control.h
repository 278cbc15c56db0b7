#pragma once
#include <any>

#include "engine/Handler.h"
#include "engine/Node.h"
#include "uitoolkit/D_Types.h"

class D_Canvas;
class D_Control;

namespace engine {
class NineSlice;
class Sprite;
}  // namespace engine

using D_Handler = engine::Handler<void(D_Control*)>;
using D_TouchHandler = engine::Handler<void(int state, int x, int y, D_Control* control)>;  // x and y in the window

// The place of a control as its layout file gave it. Needed when the control is placed again.
struct D_LayoutPlace {
    int value = 0;  // for the layout's author; the game doesn't use it
    int fixedMode = 0;
    u8 anchorEdges = 0;    // 1 top, 2 right
    u8 relativeFlags = 0;  // 1 width, 2 height, 4 x, 8 x from the right, 16 y, 32 y from the top
    u8 centring = 0;       // 1 horizontal, 2 vertical
    u8 cutOut = 0;         // the control keeps clear of the display's cut-out: 1 left, 2 right, 3 both
};

// The base of all controls of a layout: a named node that takes touches and raises events.
// Controls come from layout files; code makes them with engine::autorelease(new D_Image(60, 60)).
class D_Control : public engine::Node, public engine::TouchDelegate {
  public:
    explicit D_Control(D_ControlKind kind = Kind_Control, int width = 0, int height = 0);
    ~D_Control() override;
    virtual D_Control* Clone() { return nullptr; }  // autoreleased; null for kinds that are not copied
    void AttributeClone(D_Control* source);

    D_ControlKind GetKind() const { return m_kind; }
    void SetName(const std::string& name);
    const std::string& GetName() const;
    const std::string* GetStrName() const { return m_name; }  // equal names have the same address
    D_LayoutPlace layout;

    // ---- the tree of canvases
    virtual bool SetCanvas(D_Canvas* canvas);
    D_Canvas* GetCanvas() const { return m_canvas; }
    D_Canvas* GetMainCanvas() const;  // the outermost canvas
    bool IsFrameEnable() const;
    bool IsVisibleEx() const;  // true if the control and all its canvases are visible

    // ---- events
    void AppendEvent(D_UI_EvtType kind, D_Handler handler, D_UI_PlayAudioType sound = Audio_None);
    void OnClick(std::function<void(D_Control*)> click,
                 D_UI_PlayAudioType sound = Audio_Click);  // replaces the last click handler
    void SetEventCheck(engine::Handler<bool(D_Control*)> check) { m_eventCheck = check; }  // false refuses a touch
    void SetTouchDownEventEx(D_TouchHandler handler) { m_touchDownEx = handler; }          // for canvases
    void SetTouchMoveEventEx(D_TouchHandler handler) { m_touchMoveEx = handler; }
    void SetTouchUpEventEx(D_TouchHandler handler) { m_touchUpEx = handler; }
    void RemoveAllEvent();
    void RestEvent();     // ends the present touch
    void TriggerClick();  // clicks as if the player had tapped the control

    // ---- touches
    virtual void SetEnabled(bool enabled) { m_enabled = enabled; }
    bool IsEnabled() const { return m_enabled; }
    virtual void SetTouchEnable(bool enable) { m_touchEnable = enable; }
    bool IsTouchEnable() const { return m_touchEnable; }
    void SetZoomEnable(bool enable) { m_zoomEnable = enable; }  // the control shrinks while it is pressed
    bool IsZoomEnable() const { return m_zoomEnable; }
    void SetDragUp(bool dragUp) { m_dragUp = dragUp; }  // an upward drag raises Evt_Move instead of the click
    void SetClipToParents(bool clip) { m_clipToParents = clip; }
    bool IsClipToParents() const { return m_clipToParents; }
    void SetSwallowsTouches(bool swallows) { m_swallows = swallows; }
    bool IsPressed() const { return m_pressed; }
    bool IsMoved() const { return m_moved; }  // the last touch was a drag
    engine::Point GetTouchStart() const { return m_touchStart; }
    virtual void setRectTouch(engine::Rect rect) {
        m_rectTouch = rect;
    }  // in the control's own space; empty: all of it
    engine::Rect getRectTouch() const { return m_rectTouch; }
    bool IsTouchInRect(const engine::Touch* touch) const;
    bool IsTouchInRectEx(const engine::Touch* touch) const;  // true only if the touch is inside all canvases, too
    D_Control* SetEvtPriority(int priority);                 // from the next registration on
    int GetEvtPriority() const { return m_priority; }
    void ResetTargetedDelegate();

    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;
    void onTouchCancelled(engine::Touch* touch) override;

    // ---- look
    virtual void SetBackground(D_CtrlImgType type, const std::string& file);
    virtual void SetBackgroundEX(const std::vector<std::string>& parts);  // takes the parts of a layout's attribute
    void SetBackgroundCapInsets(engine::Rect insets) { m_caps = {Caps::Given, insets}; }
    void SetBackgroundColor(engine::Color color);
    void ShowBackground(bool show);
    virtual D_CtrlImgType GetBackgoundImgType() const { return m_backgroundType; }
    virtual const std::string& GetBackgroundFile() const { return m_backgroundFile; }
    virtual void SetGray(bool gray);
    virtual bool IsGray() const { return m_gray; }
    void CoveringBlackLayer(int z) { _cover(Cover_Black, z); }  // puts a darkened picture of the control over it
    void CoveringGraykLayer(int z) { _cover(Cover_Gray, z); }
    void RemoveCoveringLayer();
    virtual void SetScaleFixed(double scale);
    double GetScaleFixed() const { return m_scaleFixed; }
    virtual void SetRecursiveCascadeOpacityEnabled(bool cascade) { setCascadeOpacity(cascade); }

    // ---- textures: built when the control can be seen, and released when it can't
    virtual void releaseTexture() { releaseBackImg(); }
    virtual void reloadTexture() { reloadBackImg(); }
    void resetTexture() { IsVisibleEx() ? reloadTexture() : releaseTexture(); }
    virtual void releaseBackImg();
    virtual void reloadBackImg();
    virtual void SetShowTextured(bool show) { m_showTextured = show; }
    void SetReleaseTexture(bool release) { m_releaseTexture = release; }

    // ---- UI effects, each at an index of its own
    int PlayUIEffect(int id, int index = 0, engine::Node* container = nullptr, engine::Handler<void(int)> done = {},
                     int status = 0, engine::Node* anchor = nullptr);
    virtual void PlayUIEffect(const std::vector<u16>& ids);
    void StopUIEffect(int silent = 0);
    void StopUIEffectTag(int handle);
    void StopUIEffectIndex(size_t index);
    void setEffectTag(int handle, size_t index);
    int getEffectTag(size_t index) const;  // -1: none
    // `ids` play whenever the control enters the scene.
    void ResetEffectTags(const std::vector<u16>& ids, bool play = true);

    // ---- place
    void SetRotationLike(const Node* node);
    engine::Point GetPosition() const { return getPosition(); }
    void Center();                   // centres the control as its layout said
    void TopLeft(float x, float y);  // distance from the canvas's upper right corner
    void TopRight(float x, float y);
    // In whole points, as layouts are computed.
    int _width() const { return int(getContentSize().width); }
    int _height() const { return int(getContentSize().height); }
    void setContentSize(engine::Size size) override;
    void setVisible(bool visible) override;
    void SetOriginalVisible(bool visible) { Node::setVisible(visible); }  // leaves touches and textures alone
    void onEnter() override;
    void onExit() override;

    // ---- a value that a screen attaches; GetData gives null for another type
    void SetData(std::any data) { m_data = std::move(data); }
    template <class T>
    T* GetData() {
        return std::any_cast<T>(&m_data);
    }
    virtual void ClearData(bool /*withChildren*/ = false) { m_data.reset(); }

  protected:
    bool _isCanTouchBegan(const engine::Touch* touch);
    virtual void _resetTargetedDelegate();
    bool _canBuild() const;  // true if the control may build its textures now
    void _scheduleKeep();
    void _unscheduleKeep();
    void _touchDownEvt();
    bool _isContainerClicked() const;  // false: the player has dragged the list around it
    bool _touchUpEvt();  // false if the click didn't meet all conditions
    bool _touchMoveEvt();
    void _touchCancelEvt();
    void _touchUpOutEvt();
    void _raiseInScene(D_UI_EvtType kind);  // for holding, swipes, and moving in and out
    bool _has(D_UI_EvtType kind) const;
    D_ControlKind m_kind;
    bool m_enabled = true, m_touchEnable = false, m_zoomEnable = true, m_pressed = false, m_moved = false;
    bool m_showTextured = true, m_releaseTexture = true;
    bool m_dragUp = false;
    bool m_gray = false;
    engine::Point m_touchStart;
    engine::NineSlice* m_background = nullptr;
    D_TouchHandler m_touchDownEx, m_touchMoveEx, m_touchUpEx;

  private:
    friend class D_Canvas;
    friend class D_ListBox;
    enum CoverKind { Cover_None = -1, Cover_Black, Cover_Gray };
    struct Event {
        D_UI_EvtType kind;
        D_Handler handler;
        bool operator==(const Event&) const = default;
    };
    void _raise(D_UI_EvtType kind, bool whilePressed);
    void _touchKeepHearbeat(float);
    void _onClick4TouchUpEvt(D_Control* control);
    void _cover(CoverKind kind, int z);
    void _copyBackground(const D_Control* source);
    void _copyOwnEvents(const D_Control* source);  // copies only events that the source handles itself
    void _resetBackgroundSize();
    void _grayBackground();

    // The unstretched edges of the background: none, given, of two equal widths and heights, or all but the middle.
    struct Caps {
        enum { None, Given, Edges, AllButMiddle } kind = None;
        engine::Rect rect;
    };
    engine::Rect _capInsets(engine::Size picture) const;

    const std::string* m_name = nullptr;
    D_Canvas* m_canvas = nullptr;
    int m_priority = -4;
    std::vector<Event> m_events;
    std::function<void(D_Control*)> m_click;
    engine::Handler<bool(D_Control*)> m_eventCheck;
    D_UI_PlayAudioType m_clickSound = Audio_None;
    engine::Rect m_rectTouch;
    Caps m_caps;
    D_CtrlImgType m_backgroundType = Img_None;
    std::string m_backgroundFile;
    engine::Color m_backgroundColor;
    bool m_showBackground = true, m_clipToParents = true, m_swallows = true;
    CoverKind m_coverKind = Cover_None;
    engine::Ptr<engine::Sprite> m_cover;
    double m_scaleFixed = 1;
    std::any m_data;
    std::vector<int> m_effects;
    std::vector<u16> m_effectIds;
};
