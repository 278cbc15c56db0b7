// Short lines for screens and cells: each finds a control by its path and does one thing to it.
//   Text("LabelCount", "%d/%d", done, all);   Click("#BtnUse", &HeroFrame::_use);   Visible("ImgNew", isNew);
// A path that leads nowhere is logged once; the rest of the screen works on.
#pragma once
#include "Classes/Logic/FormatText.h"
#include "uitoolkit/D_Types.h"

class D_Canvas;
class D_Control;

class D_Paths {
  public:
    virtual ~D_Paths() = default;
    // "Main.Title" descends through canvases; a name that begins with "#" is found at any depth. Null: none, silently.
    virtual D_Control* GetControl(const std::string& path) = 0;

    // The control as its class; null and one log line when it is missing or of another class.
    template <class T = D_Control>
    T* Get(const std::string& path) {
        T* control = dynamic_cast<T*>(GetControl(path));
        if (!control) _missing(path);
        return control;
    }

    void Text(const std::string& path, const std::string& text);
    template <class... V>
    void Text(const std::string& path, LiteralFormat<V...> format, const V&... values) {
        Text(path, FormatText(format.text, {values...}));
    }
    template <class... V>
    void TextId(const std::string& path, int id, const V&... values) {
        Text(path, FormatText(_text(id), {values...}));
    }
    void Image(const std::string& path, const std::string& file);
    template <class... V>
    void Image(const std::string& path, LiteralFormat<V...> format, const V&... values) {
        Image(path, FormatText(format.text, {values...}));
    }
    void Visible(const std::string& path, bool visible = true);
    void Visible(std::initializer_list<std::pair<const char*, bool>> controls);
    void Grey(const std::string& path, bool grey = true);      // the look alone
    void Enable(const std::string& path, bool enable = true);  // off: grey and without touches

    // The handler: a lambda or a member function of the screen, with or without the control.
    template <class F>
    void Click(const std::string& path, F handler, D_UI_PlayAudioType sound = Audio_Click) {
        _click(path, _bind(handler), sound);
    }
    // Numbered canvases: ForEach("Item%d", 1, 3, [&](D_Canvas& cell, int n) { ... });
    void ForEach(const char* pattern, int first, int last, const std::function<void(D_Canvas& cell, int n)>& fill);

  protected:
    void _missing(const std::string& path);

  private:
    using Handler = std::function<void(D_Control*)>;
    static const char* _text(int id);
    void _click(const std::string& path, Handler handler, D_UI_PlayAudioType sound);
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
};
