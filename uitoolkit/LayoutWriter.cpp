// Writes the controls of a frame to a layout file, for designers. Lengths are those of this window.
#include <tinyxml2.h>

#include "engine/Files.h"
#include "engine/Format.h"
#include "engine/Sprite.h"
#include "uitoolkit/D_CheckBox.h"
#include "uitoolkit/D_Custom.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_LabelBMP.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_Progress.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_ResImage.h"
#include "uitoolkit/D_ScrollView.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/D_TimerImage.h"

using namespace engine;

namespace {

// Shares keep two decimals, so 320 of 960 is written as 0.33 and reads back as about 317. A whole
// of 0 gives 0.00 instead of a division by zero.
std::string part(double length, double whole) { return format("%.2f", whole ? length / whole : 0); }
std::string picture(int type, const std::string& name) { return format("{%d,%s}", type, name.c_str()); }
std::string numbers(Color color) { return format("%d,%d,%d", color.r, color.g, color.b); }

// Writes one element, without values that are the reader's defaults.
class Element {
  public:
    // The new element is hung under its parent at once, behind earlier children, and the document
    // owns it. An Element is only a handle: when it goes out of scope, the XML stays.
    Element(tinyxml2::XMLNode* parent, const char* tag) : m_element(parent->GetDocument()->NewElement(tag)) {
        parent->InsertEndChild(m_element);
    }
    void Set(const char* name, const std::string& value) { m_element->SetAttribute(name, value.c_str()); }
    void Set(const char* name, int value) { m_element->SetAttribute(name, value); }
    // `usual` has to be what the reader, or the control it makes, takes for a missing attribute.
    // With another number the value would be lost on reading, because nothing is written for it.
    void SetUnless(int usual, const char* name, int value) {
        if (value != usual) Set(name, value);
    }
    void SetPicture(const char* name, int type, const std::string& file) {
        if (!file.empty()) Set(name, picture(type, file));
    }
    void SetText(const char* name, const std::string& text) {
        if (!text.empty()) Set(name, text);
    }
    void SetColor(const char* name, Color color) {
        if (!(color == Color())) Set(name, numbers(color));
    }
    tinyxml2::XMLElement* get() const { return m_element; }

  private:
    tinyxml2::XMLElement* m_element;
};

void place(Element& element, const D_Control* control, Size parent, bool relative) {
    const D_LayoutPlace& layout = control->layout;
    const float width = control->_width(), height = control->_height();
    const Point position = control->getPosition(), anchor = control->getAnchor();
    double scale = 1;
    // The fixed scales of the control and of the canvases around it multiply: 0.8 within 0.5 gives
    // 0.4.
    for (const D_Control* holder = control; holder; holder = holder->GetCanvas()) scale *= holder->GetScaleFixed();
    // Gives what scaling adds on the near side of the anchor: an anchor of 0.5, a length of 100
    // and a scale of 1.5 give 25. It is 0 if the product of the fixed scales is 1.
    const auto grown = [&](float anchor, float length, float by) {
        return scale == 1 ? 0 : int(anchor * length * (by - 1));
    };
    // The bits ask for shares one by one: 1 for the width, 2 for the height, 4 and 8 for the place
    // from the left or the right, 16 and 32 for the place from the bottom or the top. `relative`
    // overrides them and measures from the left and the bottom.
    const auto uses = [&](int flag) { return layout.relativeFlags & flag; };

    // R_Right is the gap beyond the control: in a parent of 800, an x of 620 and a width of 100
    // leave 80, written as 0.10.
    if (relative || uses(4))
        element.Set("R_X", part(position.x, parent.width));
    else if (uses(8))
        element.Set("R_Right", part(parent.width - position.x - width, parent.width));
    else
        element.Set("X", int(position.x) + grown(anchor.x, width, control->getScaleX()));
    if (relative || uses(16))
        element.Set("R_Y", part(position.y, parent.height));
    else if (uses(32))
        element.Set("R_Top", part(parent.height - position.y - height, parent.height));
    else
        element.Set("Y", int(position.y) + grown(anchor.y, height, control->getScaleY()));
    // fixedMode 1 measures the width by the parent's height, and 2 the height by the parent's
    // width. In a parent of 800 by 600, a width of 120 is 0.20 in mode 1 but 0.15 in mode 0.
    if (relative || uses(1))
        element.Set("R_W", part(width, layout.fixedMode == 1 ? parent.height : parent.width));
    else
        element.Set("W", int(scale * width));
    if (relative || uses(2))
        element.Set("R_H", part(height, layout.fixedMode == 2 ? parent.width : parent.height));
    else
        element.Set("H", int(scale * height));
}

void common(Element& element, D_Control* control, Size parent, bool relative) {
    const D_LayoutPlace& layout = control->layout;
    element.Set("Name", control->GetName());
    element.SetUnless(0, "P", layout.value);
    place(element, control, parent, relative);
    element.SetUnless(0, "Fixed", layout.fixedMode);
    // Touch has three states: absent for off, 1 for touch that is clipped to the parents, 2 for
    // touch that is not.
    if (control->IsTouchEnable()) element.Set("Touch", control->IsClipToParents() ? 1 : 2);
    element.SetUnless(1, "Zoom", control->IsZoomEnable());
    element.SetPicture("Background", control->GetBackgoundImgType(), control->GetBackgroundFile());
    if (control->getTag() > 0) element.Set("Tag", control->getTag());
    const float angleX = control->getRotationX(), angleY = control->getRotationY();
    const int rotationX = int(angleX), rotationY = int(angleY);
    // Equal angles, such as 45 and 45, make one Rotation. With 0 and 30 the whole part of X is 0,
    // so RotationY is written as 30.
    if (angleX && angleX == angleY)
        element.Set("Rotation", rotationX);
    else
        element.SetUnless(0, rotationX ? "RotationX" : "RotationY", rotationX ? rotationX : rotationY);
    element.SetUnless(0, "zOrder", control->getZ());
    // An anchored edge is written as well as the position. Bit 1 gives the gap to the parent's
    // top: a y of 500 and a height of 40 leave 60 in a parent of 600. Bit 2 gives the gap on the
    // right.
    if (layout.anchorEdges & 1)
        element.Set("Top", int(parent.height) - control->_height() - int(control->getPositionY()));
    if (layout.anchorEdges & 2)
        element.Set("Right", int(parent.width) - control->_width() - int(control->getPositionX()));
    element.SetUnless(0, "Center", layout.centring);
    const Rect touch = control->getRectTouch();
    if (touch.size.width || touch.size.height)
        element.Set("RectTouch", format("%d,%d,%d,%d", int(touch.origin.x), int(touch.origin.y), int(touch.size.width),
                                        int(touch.size.height)));
    element.SetUnless(0, "Ipx", layout.cutOut);
}

// Declared ahead because the tree is written by recursion: write calls own, and the own of a
// control that holds others calls writeAll, which comes back to write for each child.
void write(tinyxml2::XMLNode* parent, D_Control* control, Size parentSize, bool relative);

void writeAll(Element& element, const std::vector<Ptr<D_Control>>& controls, Size size, bool relative) {
    for (D_Control* control : controls) write(element.get(), control, size, relative);
}

void own(Element& element, D_EditBox* box, bool) {
    const Point margin = box->GetMargin();
    if (margin.x || margin.y) element.Set("Padding", format("{%d,%d};", int(margin.x), int(margin.y)));
    element.SetColor("Color", box->GetColor());
    if (box->GetFontSize() > 0) element.Set("FSize", box->GetFontSize());
    if (box->IsNumberOnly()) element.Set("IsNum", 1);
}

void own(Element& element, D_Label* label, bool relative) {
    element.SetText("Text", label->GetText());
    element.SetColor("Color", label->GetColor());
    element.SetUnless(Text_Center, "TextAlignment", label->GetHorizontalAlignment());
    element.SetUnless(Text_Middle, "VTextAlignment", label->GetVerticalAlignment());
    element.SetText("BmpFont", label->GetBmpFont());
    element.SetUnless(0, "Multline", label->IsMultline());
    // Six decimals let the size survive the reader's multiplication by the height: 20 in a height
    // of 40 is 0.500000. With two decimals it could be off by 1.5 in a height of 300. A height of
    // 0 gives 0.
    if (relative)
        element.Set("R_FSize",
                    format("%f", label->_height() ? double(int(label->GetFontSize())) / label->_height() : 0));
    else
        element.Set("FSize", int(label->GetFontSize()));
    element.SetUnless(1, "Fix", label->IsFixedFont());
}

void own(Element& element, D_Image* image, bool) {
    element.SetPicture("Image", image->GetImageType(), image->GetImageName());
    // The reader calls no setter for a missing SizeMode or OP, so the values left out here must be
    // those of a new D_Image.
    element.SetUnless(Size_Stretch, "SizeMode", image->GetSizeMode());
    element.SetUnless(255, "OP", image->getOpacity());
    element.SetUnless(-1, "Blend", image->GetBlendType());
}

void own(Element& element, D_ResImage* image, bool) {
    element.Set("ResID", image->GetResID());
    element.SetUnless(Size_Stretch, "SizeMode", image->GetSizeMode());
}

void own(Element& element, D_LabelBMP* label, bool) {
    element.SetText("Text", label->GetText());
    element.Set("File", label->getFntFile());
}

void own(Element& element, D_Canvas* canvas, bool relative) {
    writeAll(element, canvas->GetControls(), canvas->getContentSize(), relative);
}

// Only the file is named and the controls inside are not written, because the reader gets the
// whole control by that name.
void own(Element& element, D_Custom* cell, bool) { element.Set("File", cell->GetTemplateName()); }

void own(Element& element, D_ListBox* list, bool relative) {
    element.Set("ScrollViewDir", list->IsVertical());
    element.SetUnless(0, "VFillOrder", list->GetTableView()->GetTableViewVFillOrder());
    element.SetUnless(0, "HFillOrder", list->GetTableView()->GetTableViewHFillOrder());
    element.SetUnless(0, "EdgeShade", list->IsShowEdgeShade());
    if (!list->GetTableView()->GetItemSize().width) return;  // the list has no row
    D_Canvas* row = list->GetTemplate();
    // The row does not go through write, which would choose a tag by its kind: the reader accepts
    // a row only if the first child is called Template.
    Element rowElement(element.get(), "Template");
    common(rowElement, row, list->getContentSize(), relative);
    writeAll(rowElement, row->GetControls(), row->getContentSize(), relative);
}

void own(Element& element, D_Progress* bar, bool) {
    std::string pictures;
    // Contents without a picture are dropped, and each of the others ends with a semicolon, as in
    // {1,a.png};{1,b.png};
    for (const auto& content : bar->GetContents())
        if (!content.file.empty()) pictures += picture(content.type, content.file) + ";";
    element.SetText("ProgressImage", pictures);
    if (bar->GetCurrentValue() > 0) element.Set("CurValue", bar->GetCurrentValue());
    if (bar->GetMaximum() > 0) element.Set("MaxValue", bar->GetMaximum());
    if (bar->GetInsideDist()) element.Set("InsideDist", format("%g", bar->GetInsideDist()));
    element.Set("Direction", bar->GetDirection());
}

void own(Element& element, D_ProgressEx* bar, bool) {
    element.SetPicture("ProgressBackground", Img_File, bar->GetProBackground());
    element.SetPicture("ProgressImage", Img_File, bar->GetContentImage());
    if (bar->GetCurrentValue() > 0) element.Set("CurValue", bar->GetCurrentValue());
    if (bar->GetMaximum() > 0) element.Set("MaxValue", bar->GetMaximum());
    element.Set("Direction", bar->GetDirection());
}

void own(Element& element, D_CheckBox* box, bool relative) {
    element.SetPicture("Filler", box->GetFillerType(), box->GetFillerName());
    // Only one pair is written, since the reader lets Filler_W and Filler_H win over the shares. A
    // filler of 15 in a box of 30 has a share of 0.500000.
    if (relative) {
        element.Set("FillerR_W", format("%f", box->_width() ? double(box->GetFillerWidth()) / box->_width() : 0));
        element.Set("FillerR_H", format("%f", box->_height() ? double(box->GetFillerHeight()) / box->_height() : 0));
    } else {
        element.Set("Filler_W", box->GetFillerWidth());
        element.Set("Filler_H", box->GetFillerHeight());
    }
}

void own(Element& element, D_TimerImage* image, bool) {
    element.SetPicture("Image", image->GetImageType(), image->GetImageName());
    element.Set("TimerType", image->GetTimerType());
}

void own(Element& element, D_ScrollView* view, bool relative) {
    element.Set("VC_W", int(view->getViewContentSize().width));
    element.Set("VC_H", int(view->getViewContentSize().height));
    writeAll(element, view->GetControls(), view->getContentSize(), relative);
}

void own(Element& element, D_ScrollViewEx* view, bool relative) {
    element.Set("VC_W", int(view->getViewSize().width));
    element.Set("VC_H", int(view->getViewSize().height));
    writeAll(element, view->GetContent()->GetControls(), view->getContentSize(), relative);
}

void own(Element& element, D_Control* layer, bool) {
    // Serves the Layer, which is passed as a plain D_Control; the reader refuses a Layer without
    // all four numbers. Overloads are chosen by static type, so a new kind without an own of its
    // own can end up here.
    element.Set("Color", format("%s,%d", numbers(layer->getColor()).c_str(), layer->getOpacity()));
}

void write(tinyxml2::XMLNode* parent, D_Control* control, Size parentSize, bool relative) {
    // The null pointer only carries the type T, which picks the overload of own. static_cast
    // checks nothing at run time, so a kind must be paired with the class that its controls have.
    const auto writeAs = [&]<class T>(const char* tag, T*) {
        Element element(parent, tag);
        common(element, control, parentSize, relative);
        own(element, static_cast<T*>(control), relative);
    };
    switch (control->GetKind()) {
        case Kind_Button: {
            Element element(parent, "Button");
            return common(element, control, parentSize, relative);
        }
        // clang-format off
        case Kind_EditBox: return writeAs("EditBox", (D_EditBox*)nullptr);
        case Kind_Label: return writeAs("Label", (D_Label*)nullptr);
        case Kind_Progress: return writeAs("Progress", (D_Progress*)nullptr);
        case Kind_Image: return writeAs("Image", (D_Image*)nullptr);
        case Kind_Canvas: return writeAs("Canvas", (D_Canvas*)nullptr);
        case Kind_ListBox: return writeAs("ListBox", (D_ListBox*)nullptr);
        case Kind_LabelBMP: return writeAs("LabelBMP", (D_LabelBMP*)nullptr);
        case Kind_CheckBox: return writeAs("CheckBox", (D_CheckBox*)nullptr);
        case Kind_TimerImage: return writeAs("TimerImage", (D_TimerImage*)nullptr);
        case Kind_ProgressEx: return writeAs("ProgressEx", (D_ProgressEx*)nullptr);
        case Kind_ScrollView: return writeAs("ScrollView", (D_ScrollView*)nullptr);
        case Kind_ScrollViewEx: return writeAs("ScrollViewEx", (D_ScrollViewEx*)nullptr);
        case Kind_Custom: return writeAs("Custom", (D_Custom*)nullptr);
        case Kind_ResImage: return writeAs("ResImage", (D_ResImage*)nullptr);
        case Kind_LayerColor: return writeAs("Layer", (D_Control*)nullptr);
        // clang-format on
        default:
            // Kinds not listed leave no element, and the controls they hold are not written
            // either.
            return;
    }
}

}  // namespace

void D_Frame::Export(const std::string& path, bool relative, bool compact) {
    tinyxml2::XMLDocument document;
    document.InsertEndChild(document.NewDeclaration());
    Element root(&document, "Layout");
    root.Set("Name", m_name);
    const Size screen = D_UI::GetScreenSize();
    // A frame that inherits names the first of its inherited files and writes no size of its own.
    if (!m_inherited.empty()) {
        root.Set("Inherit", m_inherited[0].file);
    } else {
        // At the top level the whole is the screen. Width and height choose between share and
        // fixed length separately.
        relative || m_relativeWidth ? root.Set("R_W", part(m_width, screen.width)) : root.Set("W", m_width);
        relative || m_relativeHeight ? root.Set("R_H", part(m_height, screen.height)) : root.Set("H", m_height);
    }
    root.SetUnless(0, "ST", m_screenType);
    if (!m_backgroundInherited) root.SetPicture("Background", m_backgroundType, m_backgroundFile);
    root.SetUnless(0, "IsPop", m_pop);
    // Inherited controls are skipped, so the file holds only what this layout adds.
    for (D_Control* control : GetControls())
        if (!IsInheritCtrl(control)) write(root.get(), control, Size(m_width, m_height), relative);
    tinyxml2::XMLPrinter printer(nullptr, compact);
    document.Print(&printer);
    // Without a path, the target is the frame's own layout file.
    Files::instance()->write(path.empty() ? Files::instance()->fullPath(m_file) : path, printer.CStr());
}
