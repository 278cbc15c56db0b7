#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Geometry.h"

class D_Canvas;
class D_Control;
class D_Frame;

namespace engine {
class Layer;
class Scene;
struct Image;
}  // namespace engine

extern bool g_bUiInit;             // true while controls are made: they note their pictures, but build none
extern bool g_TextureAutoRelease;  // true: hidden controls release their textures

// The screen sizes for which layouts are drawn.
enum E_ScreenType : int {
    Screen_1024x768,
    Screen_2436x1125,
    Screen_1365x768,
    Screen_1280x720,
    Screen_1920x1080,
    Screen_1334x750,
};

struct T_ScreenSize {
    engine::Size size;
    float scale;  // the scale that fits the screen into the window
};

// The size of the window, the two layers that hold all screens, and the layouts by name.
class D_UI {
  public:
    static inline Single<D_UI> m_pThis;
    D_UI();
    bool Init(engine::Scene* scene);
    engine::Layer* GetUILayer() const { return m_uiLayer; }
    engine::Layer* GetTopLayer() const { return m_topLayer; }  // covers every screen

    static engine::Size GetScreenSize();  // the window
    const T_ScreenSize& GetScreenSize(E_ScreenType type) const;
    float GetFixedScale(E_ScreenType type = Screen_1024x768) const { return GetScreenSize(type).scale; }
    float GetFixedScale(const D_Frame* frame) const;
    static void FixedScreenFull(D_Control* control);  // scales the control so that it covers the window

    // Points to keep free beside a display's cut-out.
    void SetScreenOffset(int left, int right);
    int GetScreenOffsetL() const { return m_offsetLeft; }
    int GetScreenOffsetR() const { return m_offsetRight; }

    D_Frame* CreateFrame(const std::string& name, int width, int height);  // an empty frame; null if the name is taken
    D_Frame* LoadFrame(const std::string& file, const std::string& name = "", int width = 0, int height = 0);
    D_Frame* GetFrame(const std::string& name) const;
    D_Frame* FindFrame(const D_Canvas* root) const;
    bool DestoryFrame(const std::string& name);
    bool DestoryFrame(D_Frame* frame);
    bool ExportFrame(const std::string& name, const std::string& file, bool relative, bool compact);

    static void AddSpriteFramesWithFile(const std::string& file);
    static void SetGray(engine::Image& image);

  private:
    void _fitScreens();

    std::array<T_ScreenSize, 6> m_screens;
    engine::Layer *m_uiLayer = nullptr, *m_topLayer = nullptr;
    i16 m_offsetLeft = 0, m_offsetRight = 0;
    std::map<std::string, D_Frame*> m_frames;
};

// Splits a braced group of 2, 4 or 6 parts, such as "{1,ui/a.png}". Empty for any other text.
std::vector<std::string> SplitWithForm(std::string_view text);
