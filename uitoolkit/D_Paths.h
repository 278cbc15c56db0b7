// Short lines for screens and cells: each finds a control by its path and does one thing to it.
//   Text("LabelCount", "%d/%d", done, all);   Click("#BtnUse", &HeroFrame::_use);   Visible("ImgNew", isNew);
// What a layout lacks is logged once; the rest of the screen still works.
#pragma once
#include "Classes/Logic/Tools/FormatText.h"
#include "engine/Geometry.h"
#include "uitoolkit/D_Types.h"

class D_Canvas;
class D_Control;
class D_StandIns;
struct TypeResInfoBig;

// The layout of a row of item cells.
struct RewardLook {
    float gap = 0;
    bool centred = false;
};

class D_Paths {
  public:
    D_Paths();
    virtual ~D_Paths();
    // "Main.Title" goes down through canvases; a name that begins with "#" is found at any depth, whether or not the
    // layout writes the "#". Returns null without a log line if there is no such control.
    virtual D_Control* GetControl(std::string_view path) = 0;

    // The control as its class, never null: one that is missing, or of another class, has a stand-in that nobody sees,
    // the same one each time.
    template <class T = D_Control>
    T* Get(std::string_view path) {
        if (T* control = dynamic_cast<T*>(GetControl(path))) return control;
        return static_cast<T*>(_standIn(path, typeid(T), _make<T>));
    }

    void Text(std::string_view path, std::string_view text);
    template <class... V>
    void Text(std::string_view path, LiteralFormat<V...> format, const V&... values) {
        Text(path, FormatText(format.text, {values...}));
    }
    template <class... V>
    void TextId(std::string_view path, int id, const V&... values) {
        const char* text = _text(id);
        text ? Text(path, FormatText(text, {values...})) : _layoutText(path);
    }
    void Image(std::string_view path, std::string_view file);  // for controls that aren't images: the background
    template <class... V>
    void Image(std::string_view path, LiteralFormat<V...> format, const V&... values) {
        Image(path, FormatText(format.text, {values...}));
    }
    void Visible(std::string_view path, bool visible = true);
    void Visible(std::initializer_list<std::pair<const char*, bool>> controls);
    // For what some layouts still have, though no screen uses it: hides what is there, and doesn't miss the rest.
    void HideLeftovers(std::initializer_list<const char*> paths);
    void Grey(std::string_view path, bool grey = true);      // only changes the look
    void Enable(std::string_view path, bool enable = true);  // false: the control is grey and takes no touches

    void CoverWindow(std::string_view path);   // a shade or its ground, however small the layout is
    void TouchOutside(std::string_view path);  // operators may have it beyond the canvases around it

    // The handler is a lambda or a member function of the screen, with or without the control as its parameter.
    template <class F>
    void Click(std::string_view path, F handler, D_UI_PlayAudioType sound = Audio_Click) {
        _click(path, _bind(handler), sound);
    }
    // Numbered canvases: ForEach("Item%d", 1, 3, [&](D_Canvas& cell, int n) { ... });
    void ForEach(LiteralFormat<int> pattern, int first, int last,
                 const std::function<void(D_Canvas& cell, int n)>& fill);

    // Shows a price, and how much the player holds. Both are red if he has too little (Lacking.h).
    void Price(std::string_view path, i64 price, i64 held);
    void HeldOf(std::string_view path, i64 held, i64 needed);  // for the second half of "3/5"
    // Shows an item cell for each reward in a canvas that holds the first cell; more cells are made as needed.
    void Rewards(std::string_view path, const std::vector<TypeResInfoBig>& rewards, RewardLook look = {});

  protected:
    virtual std::string _describe() const = 0;  // names the screen in log lines
    void _missing(std::string_view path) const;

  private:
    using Handler = std::function<void(D_Control*)>;
    static const char* _text(int id);  // null: the layout's own words show
    void _layoutText(std::string_view path);
    D_Control* _standIn(std::string_view path, const std::type_info& type, D_Control* (*make)());
    template <class T>
    static D_Control* _make() {
        if constexpr (std::is_same_v<T, D_Control>)
            return _makeCanvas();
        else if constexpr (std::is_constructible_v<T, int, int>)
            return new T(1, 1);
        else if constexpr (std::is_constructible_v<T, int, int, std::string>)
            return new T(1, 1, std::string());
        else
            return new T(1, 1, 0, 0, 16, false);
    }
    static D_Control* _makeCanvas();
    void _click(std::string_view path, Handler handler, D_UI_PlayAudioType sound);
    template <class F>
    static Handler _bind(F handler) {
        if constexpr (std::is_invocable_v<F, D_Control*>)
            return handler;
        else
            return [handler](D_Control*) mutable { handler(); };
    }
    template <class C>
    Handler _bind(void (C::*method)(D_Control*)) {
        return [self = static_cast<C*>(this), method](D_Control* control) { (self->*method)(control); };
    }
    template <class C>
    Handler _bind(void (C::*method)()) {
        return [self = static_cast<C*>(this), method](D_Control*) { (self->*method)(); };
    }

    std::unique_ptr<D_StandIns> m_standIns;
    bool m_isStandIn = false;
};
