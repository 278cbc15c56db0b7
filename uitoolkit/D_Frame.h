/*
 * Declares a layout that hangs its controls under one root canvas and hands position, drawing
 * order, event priority and enabling straight on to that canvas. Visibility and size are answered
 * from the layout's own fields instead, so the canvas isn't asked for them. The inline calls use
 * the root without a test, so it must exist before they run. Beside the tree, the layout keeps
 * tables of cached controls and of edit boxes by name, and a record of which controls came from
 * which inherited file.
 */
#pragma once
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_UI.h"

namespace engine {
class Layer;
}  // namespace engine

// A layout: a tree of named controls under one canvas, mostly read from a file.
class D_Frame : public D_Paths {
  public:
    explicit D_Frame(const std::string& name, int width = 0, int height = 0);
    ~D_Frame() override;
    // Null if there is no such layout.
    static D_Frame* createWithFile(const std::string& path, int width = 0, int height = 0);
    void Export(const std::string& path, bool relative, bool compact);  // writes the layout to a file

    const std::string& GetName() const { return m_name; }
    const std::string& GetFile() const { return m_file; }
    const std::string& GetFolder() const { return m_folder; }
    E_ScreenType GetScreenType() const { return m_screenType; }
    bool IsPop() const { return m_pop; }
    D_Canvas* GetRoot() const { return m_root; }

    // ---- controls
    D_Control* GetControl(std::string_view path) override;
    const std::vector<engine::Ptr<D_Control>>& GetControls() const { return m_root->GetControls(); }
    bool Append(D_Control* control, const std::string& name);
    void RemoveControl(D_Control* control);
    // The name is looked up in the canvas directly, past this class's own GetControl, and the
    // result goes on to the other overload untested.
    void RemoveControl(const std::string& name) { RemoveControl(m_root->GetControl(name)); }
    // From now on GetControl finds the control by this name.
    void AddCacheControl(const std::string& name, D_Control* control = nullptr);
    void AddCacheControl(D_Control* control);
    void AddEditControl(const std::string& name, D_EditBox* control);
    void SetAllEditTouch(bool enable);
    bool IsInheritCtrl(const D_Control* control) const;

    // ---- on the screen
    void SetLayer(engine::Layer* layer);
    void SetVisible(bool visible);
    bool IsVisible() const { return m_shown; }
    void SetReleaseTexture(bool release) { m_releaseTexture = release; }
    void SetSize(int width, int height);
    int GetWidth() const { return m_width; }
    int GetHeight() const { return m_height; }
    void SetPosition(engine::Point position);
    void SetPosition(float x, float y) { SetPosition({x, y}); }
    engine::Point GetPosition() const { return m_root->getPosition(); }
    void Center();
    void ZOrder(int z) { m_root->setZ(z); }
    // The canvas is given 4 less than asked, so 10 becomes 6. GetEvtPriority doesn't add the 4
    // back, so don't pass its result in here to restore a priority.
    void SetEvtPriority(int priority) { m_root->SetEvtPriority(priority - 4); }
    int GetEvtPriority() const { return m_root->GetEvtPriority(); }
    void SetEnabled(bool enabled) { m_root->SetLayoutEnable(enabled); }
    bool IsEnabled() const { return m_root->IsLayoutEnable(); }

    // ---- background
    void SetBackground(D_CtrlImgType type, const std::string& file, bool inherited = false);
    void SetBackgroundEX(const std::vector<std::string>& parts, bool inherited = false);
    void ShowBackground(bool show);

  private:
    std::string _describe() const override { return m_file; }
    // The reader can reach the private fields directly, so a change to their meaning must be
    // checked there too.
    friend class LayoutReader;
    struct Inherited {
        std::string file;
        // Plain pointers: an entry doesn't keep its control alive and is matched by address alone.
        std::set<const D_Control*> controls;
    };
    std::string m_name, m_file, m_folder = "./";
    engine::Ptr<D_Canvas> m_root;
    engine::Layer* m_layer;
    int m_width = 0, m_height = 0;
    bool m_relativeWidth = false, m_relativeHeight = false;
    bool m_shown = false, m_releaseTexture = false, m_pop = false;
    E_ScreenType m_screenType = Screen_1024x768;

    D_CtrlImgType m_backgroundType = Img_None;
    std::string m_backgroundFile;
    engine::Rect m_backgroundInsets;
    D_Scale9Sprite* m_background = nullptr;
    bool m_backgroundInherited = false, m_backgroundVisible = true;

    std::vector<Inherited> m_inherited;
    // The transparent comparison allows a search with a string_view, which GetControl takes,
    // without building a string first.
    std::map<std::string, engine::Ptr<D_Control>, std::less<>> m_cached;  // controls whose names begin with "#"
    std::map<std::string, engine::Ptr<D_EditBox>> m_edits;
};
