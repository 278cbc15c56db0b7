// The base of all screens. A screen names its layout, fills it in three hooks, and is reached through its Single:
//   class BagFrame : public FormBase {
//     public:
//       static inline Single<BagFrame> m_pThis;
//       BagFrame() : FormBase("Bag.xml", Frame_Centred | Frame_ShadeCloses) {}
//     private:
//       void _initUI() override;    // once: Click("#BtnUse", &BagFrame::_use);
//       void _setText() override;   // after a change of language, too: the texts that the layout doesn't give by id
//       void _initData() override;  // at each show: Listen(HeroChanged, &BagFrame::Refresh);
//   };
// No hook runs without its layout, and no hook has to call its base's: screens that are themselves bases of several
// screens do their part in _beginUI, _beginText and _beginData. Controls are set by their paths: see D_Paths.
#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/Single.h"
#include "engine/Handler.h"
#include "engine/Ref.h"
#include "uitoolkit/D_Paths.h"

class D_Canvas;
class D_Control;
class D_Frame;

namespace engine {
class Layer;
class Node;
}  // namespace engine

// Traits that a screen's constructor sets.
enum E_FrameTrait : int {
    Frame_Centred = 1,
    Frame_Mutex = 2,          // the main screen's attack button rests while the screen shows
    Frame_Form = 4,           // a window: the screens below stay visible, under a shade
    Frame_ShadeCloses = 8,    // a tap beside the window closes it
    Frame_HoldsNotices = 16,  // nothing opens by itself over it
    Frame_Still = 32,         // the window opens and closes without a movement
    Frame_ShownOnTop = 64,    // shown again, it comes from below to the top of the stack
    Frame_Refreshes = 128,    // the screen is filled anew whenever it is the top again
};

inline constexpr NC::Event<class BaseFrame*> ScreenUncovered{4085};

class BaseFrame : public engine::Ref, public D_Paths {
  public:
    explicit BaseFrame(std::string layout = "", int traits = 0);
    ~BaseFrame() override;

    virtual void Show();       // screens with arguments store them in a Show of their own, then call this one
    virtual void ShowFrame();  // shows the screen again as it was left: no hook runs
    virtual void Close(bool animated);
    virtual bool IsShow() const;
    virtual bool IsMutex() const { return m_traits & Frame_Mutex; }
    void SetShown(bool shown) { m_shown = shown; }  // called by FrameManager when it attaches the layout
    bool IsForm() const { return m_traits & Frame_Form; }
    bool HoldsNotices() const { return m_traits & Frame_HoldsNotices; }
    virtual int GetReturnValue() const { return m_returnValue; }  // what a dialog leaves for its caller; -1: nothing

    // ---- controls
    D_Control* GetControl(std::string_view path) override;
    D_Frame* GetRoot() const { return m_root; }  // null until the first show, and without a layout
    const std::string& GetLayout() const { return m_layout; }
    void AddCacheControl(const std::string& name, D_Control* control = nullptr);  // found by that name from now on
    void SetEnabled(bool enabled);
    bool IsEnabled() const;
    void Center();
    float GetFixedSize(int length) const;  // a length of the layout, in the window's points

    // ---- on the stack of screens
    virtual bool RiseToTop(BaseFrame* above, BaseFrame* popped);     // true: the screen below rises, too
    virtual bool FallToBottom(BaseFrame* above, BaseFrame* pushed);  // true: the screen below stays visible, too
    virtual bool SetShadeVisible(bool visible, bool force);          // false: this screen is no window with a shade
    virtual void ScreenOffsetChanged(int left, int right);           // edges of the display's cut-out
    virtual bool KeyBackClick() { return false; }                    // true: the screen has handled the back key itself
    virtual bool IsUseSimpleChatBox() const { return false; }
    virtual void LoadFrame() {}  // once a frame while it is shown
    void SetCloseLastToShow(bool close) { _setTrait(Frame_ShownOnTop, close); }
    bool IsCloseLastToShow() const { return m_traits & Frame_ShownOnTop; }

    // ---- screens within and over this one
    virtual bool AppendToParent(D_Canvas* canvas);  // shows it there, not on the stack; false: it was there already
    void AppendSubFrame(BaseFrame* sub, D_Canvas* canvas, int depth);  // `sub` belongs to this screen from now on
    const std::vector<BaseFrame*>& GetSubFrames() const { return m_subFrames; }
    bool IsPopFrame();                   // true if the layout says that the screen is a pop-up
    void SetPopFrame(BaseFrame* popUp);  // `popUp` closes with this screen
    BaseFrame* GetPopFrame() const { return m_popUp; }
    void SetMainFrame(BaseFrame* main);
    BaseFrame* GetMainFrame() const { return m_mainFrame; }  // the screen that opened this pop-up
    int GetFrameOrder();                                     // number of pop-ups below this one

    virtual void SetEffectPlaying(bool playing);  // while an effect plays, clicks are silent and tabs stay
    virtual bool IsEffectPlaying() const { return m_effectPlaying; }

  protected:
    // ---- hooks
    virtual void _initUI() {}
    virtual void _setText() {}
    virtual void _initData() {}
    // For screens that are bases: they run before each hook. An override calls its base's first.
    virtual void _beginUI();
    virtual void _beginText();
    virtual void _beginData();
    virtual void _closeClickEvt(D_Control* control);
    virtual void _closeClickShade(D_Control* control);
    virtual void _onClickButtonInfo(D_Control* control);  // the control's tag is the id of the help text
    virtual int _getVN18Position() const { return 1; }

    // Listens until the screen closes, and again after the next show. `F` takes the event's first arguments.
    template <class Event, class F>
    void Listen(const Event& event, F call) {
        if (m_listeners.insert(event).second) NC::AddListener(event, this, call);
    }
    template <class F>
    void Listen(std::initializer_list<NC::AnyEvent> events, F call) {
        for (NC::AnyEvent event : events) Listen(event, call);
    }

    // A control of the screen, given by itself or by its path.
    struct At {
        At(const char* path) : path(path) {}
        At(const std::string& path) : path(path) {}
        At(D_Control* control) : control(control) {}
        std::string_view path;
        D_Control* control = nullptr;
    };
    using TabHandler = std::function<void(D_Control* tab)>;
    using TabLook = std::function<void(D_Control* tab, bool selected)>;

    // ---- tabs: the children of a canvas, each with "CanvasSelected" and "CanvasNormal", or with "ImageSelected" and
    // "ImageNormal" and a title "CanvasTabTitle.Label"
    D_Canvas* _bindTabClick(At group, TabHandler click, bool again = false, TabLook look = {},
                            D_UI_PlayAudioType sound = Audio_Click);  // again: also clicks on the selected tab count
    template <class C>
    D_Canvas* _bindTabClick(At group, void (C::*click)(D_Control*), bool again = false, TabLook look = {},
                            D_UI_PlayAudioType sound = Audio_Click) {
        return _bindTabClick(
            group, [self = static_cast<C*>(this), click](D_Control* tab) { (self->*click)(tab); }, again,
            std::move(look), sound);
    }
    bool _doActionAsTabUI(D_Canvas* group, D_Control* tab, bool again, const TabLook& look);
    void _triggerTabClick(At tab);  // as if the player had tapped the tab, even if it is selected already
    void _triggerTabClick(At group, size_t index);

    // ---- check boxes: a canvas whose "ImageCross" shows the tick
    void _bindCheckBoxClick(At box, std::function<void(D_Control* box, bool on)> click, bool on,
                            D_UI_PlayAudioType sound = Audio_Click);
    void _setCheckBoxSelected(At box, bool on);
    bool _isCheckBoxSelected(At box);

    // ---- red dots: a "CanvasRedTip" with a "Label". They return false if the control has no red dot.
    bool _refreshRedTip(At control, int count, int most);  // -1: a dot without a number
    bool _refreshRedTip(At control, bool visible) { return _refreshRedTip(control, visible ? -1 : 0, 0); }

    // ---- a second click soon after the first sends nothing:
    //   if (_isButtonClicked(button, 1)) return;
    //   _setButtonClicked(button);
    void _setButtonClicked(D_Control* button);
    bool _isButtonClicked(D_Control* button, float seconds);

    // A text that can be scrolled if it is longer than its label. "UpSignImg" and "DownSignImg" beside it turn pages.
    void ScrollText(std::string_view path, const std::string& text);

    void _IconClick(D_Control* icon);  // explains the resource that the icon's tag names

    // ---- effects on controls, each in a slot of its own
    virtual int _playUIEffect(int id, At control, int slot = 0, engine::Node* container = nullptr,
                              engine::Handler<void(int)> done = {});
    void _playUIEffect(At control, const std::vector<u16>& ids);  // in slots 0, 1, ...
    virtual void _stopUIEffect(At control, int silent = 0);

    void _init();       // builds the controls, once
    void _fillAnew();   // fills the screen as a new show does
    void _writeAnew();  // sets all texts again
    void _beginShow();
    void _endShow();  // loads the pictures of what was made since _beginShow
    void _reflashFont();
    void _showVN18();
    bool _areTextsCurrent() const;
    bool _has(E_FrameTrait trait) const { return m_traits & trait; }
    void _setTrait(int trait, bool on) { m_traits = on ? m_traits | trait : m_traits & ~trait; }
    D_Control* _at(const At& at) { return at.control ? at.control : GetControl(at.path); }
    D_Canvas* _canvasAt(const At& at);
    void _removeListeners();
    bool _isTop() const;
    // For full screens that are only hidden, not closed, by another full screen.
    bool _hideBelow(BaseFrame* above, BaseFrame* pushed);
    bool _showAgain(BaseFrame* above, BaseFrame* popped, bool announce);
    bool _isPopUp() { return IsForm() || IsPopFrame(); }
    void _load(engine::Layer* layer, int width = 0, int height = 0);

    D_Frame* m_root = nullptr;
    bool m_shown = false;
    int m_returnValue = -1;
    i64 m_lastUser = 0;  // the player who was signed in at the last show
    engine::Layer* m_layer;

  private:
    std::string _describe() const override { return m_layout; }
    D_Control* _makeShade();
    void _updateTexts();
    bool _comesBack(BaseFrame* popped) const;
    bool _rest(BaseFrame* above, BaseFrame* pushed);
    bool _wake(BaseFrame* above, BaseFrame* popped, bool announce);
    void _shiftControls(const std::vector<engine::Ptr<D_Control>>& controls, int left, int right);

    std::string m_layout;
    int m_traits;
    bool m_built = false, m_effectPlaying = false;
    u8 m_language, m_font;  // language and font of the texts on the screen
    i16 m_offsetLeft = 0, m_offsetRight = 0;
    BaseFrame* m_popUp = nullptr;
    engine::Weak<BaseFrame> m_mainFrame;
    std::vector<BaseFrame*> m_subFrames;
    std::set<NC::AnyEvent> m_listeners;
};
