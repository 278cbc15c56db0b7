#pragma once
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/LayoutElement.h"

// The reader of layout files, which fills a frame. An error costs one log line with file and element; the rest of the
// layout is read.
class LayoutReader {
  public:
    static D_Frame* Read(const std::string& path, int width, int height);  // null if there is no such layout
    // A custom cell outside of any layout, which the caller places. The file may stand in `folder`.
    static D_Control* ReadCell(const std::string& folder, const std::string& file, int width, int height);
    // Adds the controls of another file to a canvas. The file may stand in the layout's folder.
    struct Axis;
    void ReadInto(D_Canvas* canvas, const std::string& file, int width, int height);
    const std::string& GetFolder() const { return m_frame->GetFolder(); }

  private:
    using Element = const LayoutElement&;
    explicit LayoutReader(D_Frame* frame) : m_frame(frame) {}
    bool Open(std::initializer_list<std::string> files, const std::function<void(Element root)>& read);
    void Fault(const std::string& fault) const;
    void Inherit(Element heir);
    void FrameSize(Element root, int width, int height);
    void FrameLook(Element root, bool inherited);
    std::vector<D_Control*> FrameControls(Element root);

    D_Control* Control(Element element, int parentWidth, int parentHeight);
    void Controls(Element parent, D_Canvas* canvas, int width, int height);
    int Width(Element element, int parentWidth, int parentHeight) const;
    int Height(Element element, int parentWidth, int parentHeight) const;
    int InPadding(Element element, int length, size_t side, int cutOut = 0) const;
    int InRange(Element element, int length, size_t side) const;
    float Place(Element element, const Axis& axis, float length, float whole, D_LayoutPlace& place) const;
    void Common(Element element, D_Control* control);
    static constexpr size_t NotPadded = 2;
    int Inner(Element element, LayoutElement::Name fixed, LayoutElement::Name part, float whole, int none,
              size_t paddedSide) const;
    int Scaled(int length) const { return int(length * m_scale); }

    D_Control* Canvas(Element element, int width, int height);
    D_Control* Custom(Element element, int width, int height);
    D_Control* Button(Element element, int width, int height);
    D_Control* EditBox(Element element, int width, int height);
    D_Control* Label(Element element, int width, int height);
    D_Control* Image(Element element, int width, int height);
    D_Control* ResImage(Element element, int width, int height);
    D_Control* TimerImage(Element element, int width, int height);
    D_Control* Progress(Element element, int width, int height);
    D_Control* ProgressEx(Element element, int width, int height);
    D_Control* ListBox(Element element, int width, int height);
    D_Control* LabelBMP(Element element, int width, int height);
    D_Control* ScrollView(Element element, int width, int height);
    D_Control* ScrollViewEx(Element element, int width, int height);
    D_Control* CheckBox(Element element, int width, int height);
    D_Control* LayerColor(Element element, int width, int height);

    D_Frame* m_frame;
    float m_scale = 1;                         // scale of the layout's lengths
    std::string m_file;                        // the file that is being read
    const LayoutElement* m_element = nullptr;  // the element that is being read
};
