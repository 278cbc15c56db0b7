/*
 * Turns a layout file into controls with sizes and places. Open finds a file and hands its root to
 * a callback. The frame gets its scale and size before its controls, because they are measured
 * against it. For each child element, Control works out the size, lets the reader for the tag
 * build the control, then applies Common and Place. The steps share m_scale, m_file and m_element,
 * and a nested read puts the last two back when it ends.
 */
#include "uitoolkit/LayoutReader.h"

#include <filesystem>

#include "Classes/Logic/Tools/Tool_Edition.h"
#include "engine/Log.h"
#include "uitoolkit/D_CustomCache.h"
#include "xml/Tinyxml_loader.h"
#include "xml/XmlFault.h"

using namespace engine;

// What differs between the two directions, so that Place can serve both. The bit centre is tested
// in centring, edge goes into anchorEdges, and the two part flags go into relativeFlags.
struct LayoutReader::Axis {
    LayoutElement::Name fromEnd, partFromEnd, part, fixed;
    u8 centre, edge, partFlag, partFromEndFlag;  // values of D_LayoutPlace
};
// The two fields number the directions differently: horizontal is 1 in centring but 2 in
// anchorEdges.
constexpr LayoutReader::Axis Horizontal = {"Right", "R_Right", "R_X", "X", 1, 2, 4, 8};
constexpr LayoutReader::Axis Vertical = {"Top", "R_Top", "R_Y", "Y", 2, 1, 16, 32};

D_Frame* LayoutReader::Read(const std::string& path, int width, int height) {
    auto frame = std::make_unique<D_Frame>("");
    frame->m_file = path;
    frame->m_releaseTexture = true;
    // "ui/shop/main.xml" gives the folder "ui/shop/", where inherited and nested files are looked
    // for first.
    if (path.find('/') != path.npos) frame->m_folder = path.substr(0, path.rfind('/') + 1);
    LayoutReader reader(frame.get());
    reader.Open({path}, [&](Element root) {
        if (!root.has("Name")) return reader.Fault("a layout needs a name");
        frame->m_name = root.name();
        frame->m_root->SetName(frame->m_name);
        frame->m_screenType = root("ST");
        reader.m_scale = D_UI::m_pThis->GetFixedScale(frame.get());
        // The caller's width and height count only for a layout without a base.
        root.has("Inherit") ? reader.Inherit(root) : reader.FrameSize(root, width, height);
        reader.FrameLook(root, false);
        reader.FrameControls(root);
    });
    // An empty name marks failure: either no file could be read or its root has no name. The
    // unfinished frame is then deleted by its unique_ptr.
    return frame->m_name.empty() ? nullptr : frame.release();
}

D_Control* LayoutReader::ReadCell(const std::string& folder, const std::string& file, int width, int height) {
    // The reader needs a frame for folder and scale. This one lives only until the call returns.
    D_Frame frame(file);
    frame.m_folder = folder;
    LayoutReader reader(&frame);
    reader.m_scale = D_UI::m_pThis->GetFixedScale(&frame);
    return D_CustomCache::Instance()->GetCustom(file, reader, width, height);
}

void LayoutReader::ReadInto(D_Canvas* canvas, const std::string& file, int width, int height) {
    // The controls keep the scale of the outer layout, and their relative sizes refer to the given
    // width and height.
    Open({m_frame->m_folder + file, file}, [&](Element root) { Controls(root, canvas, width, height); });
}

// Reads the first file that exists. A layout that contains itself is refused, since reading it would never end.
bool LayoutReader::Open(std::initializer_list<std::string> files, const std::function<void(Element root)>& read) {
    // The files being read now, outermost first. All readers share the list, so a loop that passes
    // through a cell with its own reader is found too. If a.xml holds b.xml and that holds a.xml,
    // the second a.xml is refused.
    static std::vector<std::string> open;
    for (const std::string& file : files) {
        const auto document = Tinyxml_loader::LoadTiXmlCodument(file, false);
        // Only a file that gives no document leads on to the next path. One with a syntax error or
        // without a root ends the search with false.
        if (!document) continue;
        // The same file can be written in several ways: ui/./a.xml has to match ui/a.xml.
        const std::string path = std::filesystem::path(file).lexically_normal();
        if (std::find(open.begin(), open.end(), path) != open.end()) {
            // m_file and m_element still belong to the outer file here, so the log names the
            // element that asked for this one.
            Fault("the layout holds itself: " + file);
            return false;
        }
        const std::string outerFile = std::exchange(m_file, file);
        const LayoutElement* outer = std::exchange(m_element, nullptr);
        const tinyxml2::XMLElement* root = document->RootElement();
        if (root) {
            open.push_back(path);
            const LayoutElement element(root);
            const XmlReading reading(file, *document);
            m_element = &element;
            read(element);
            open.pop_back();
        } else if (document->Error()) {
            log("%s", XmlFault(file, *document).c_str());
        } else {
            Fault("an empty file");
        }
        m_file = outerFile;
        m_element = outer;
        return root;
    }
    Fault("no such layout: " + *files.begin());
    return false;
}

void LayoutReader::Fault(const std::string& fault) const {
    if (!m_element) return log("%s%s%s", m_file.c_str(), m_file.empty() ? "" : ": ", fault.c_str());
    log("%s:%d: <%s Name=\"%s\">: %s", m_file.c_str(), m_element->element()->GetLineNum(), m_element->tag(),
        m_element->name(), fault.c_str());
}

// The base's controls come before those of `heir`, and the frame has the base's size.
void LayoutReader::Inherit(Element heir) {
    const std::string file = heir("Inherit");
    Open({m_frame->m_folder + file, file}, [&](Element root) {
        // An index rather than a reference, because a base with its own base adds entries below,
        // which can move the vector's contents.
        const size_t record = m_frame->m_inherited.size();
        m_frame->m_inherited.push_back({file, {}});
        // The recursion reaches the last base first, and that one alone sets the size. Looks and
        // controls follow from there outwards, so the background of a nearer layout is set later.
        root.has("Inherit") ? Inherit(root) : FrameSize(root, 0, 0);
        FrameLook(root, true);
        const auto controls = FrameControls(root);
        m_frame->m_inherited[record].controls = {controls.begin(), controls.end()};
    });
}

void LayoutReader::FrameSize(Element root, int width, int height) {
    const Size screen = D_UI::GetScreenSize();
    m_frame->m_relativeWidth = root.has("R_W");
    m_frame->m_relativeHeight = root.has("R_H");
    // A width below 1 means that the caller gives none. R_W is a part of the screen and isn't
    // scaled: 0.5 of 1280 gives 640, while a W of 200 at scale 1.5 gives 300.
    if (width < 1) width = root.has("R_W") ? int(screen.width * float(root("R_W"))) : Scaled(root("W"));
    if (height < 1) height = root.has("R_H") ? int(screen.height * float(root("R_H"))) : Scaled(root("H"));
    m_frame->SetSize(width, height);
}

void LayoutReader::FrameLook(Element root, bool inherited) {
    const auto background = root.form("Background");
    if (!background.empty()) m_frame->SetBackgroundEX(background, inherited);
    // The flag is only ever turned on here, so an heir can't undo its base's IsPop.
    if (int(root("IsPop")) == 1) m_frame->m_pop = true;
}

std::vector<D_Control*> LayoutReader::FrameControls(Element root) {
    std::vector<D_Control*> controls;
    for (auto* child = root.element()->FirstChildElement(); child; child = child->NextSiblingElement()) {
        const LayoutElement element(child);
        D_Control* control = Control(element, m_frame->m_width, m_frame->m_height);
        // Only controls that the frame accepts are returned, and Inherit records just these for
        // the base.
        if (m_frame->Append(control, element.name())) controls.push_back(control);
    }
    return controls;
}

void LayoutReader::Controls(Element parent, D_Canvas* canvas, int width, int height) {
    for (auto* child = parent.element()->FirstChildElement(); child; child = child->NextSiblingElement()) {
        const LayoutElement element(child);
        canvas->Append(Control(element, width, height), element.name());
    }
}

D_Control* LayoutReader::Control(Element element, int parentWidth, int parentHeight) {
    using Reader = D_Control* (LayoutReader::*)(Element, int, int);
    // The number that GetFrameControl gives for a tag is the index into this table, so the order
    // must match those numbers. Two of them share Canvas.
    constexpr Reader readers[] = {
        &LayoutReader::Custom,     &LayoutReader::Button,       &LayoutReader::EditBox,  &LayoutReader::Label,
        &LayoutReader::Image,      &LayoutReader::TimerImage,   &LayoutReader::Progress, &LayoutReader::ProgressEx,
        &LayoutReader::ListBox,    &LayoutReader::LabelBMP,     &LayoutReader::Canvas,   &LayoutReader::Canvas,
        &LayoutReader::ScrollView, &LayoutReader::ScrollViewEx, &LayoutReader::CheckBox, &LayoutReader::ResImage,
        &LayoutReader::LayerColor,
    };
    // Faults logged while this control is built name this element. Containers come back here for
    // their children, so the outer element is restored at the end.
    const LayoutElement* outer = std::exchange(m_element, &element);
    const int width = InRange(element, Width(element, parentWidth, parentHeight), 0);
    const int height = InRange(element, Height(element, parentWidth, parentHeight), 1);
    D_Control* control = (this->*readers[Tinyxml_loader::GetFrameControl(element.tag())])(element, width, height);
    if (control) {
        // Common replaces control->layout as a whole. It must run before Place, which reads
        // centring from it and adds flags to it.
        Common(element, control);
        D_LayoutPlace& layout = control->layout;
        Point place(Place(element, Horizontal, width, parentWidth, layout),
                    Place(element, Vertical, height, parentHeight, layout));
        // Scrolling views are centred by their own size, whatever else the layout says.
        const bool scrolls = control->GetKind() == Kind_ScrollView || control->GetKind() == Kind_ScrollViewEx;
        if (scrolls && layout.centring & Horizontal.centre) place.x = (parentWidth - control->_width()) / 2.f;
        if (scrolls && layout.centring & Vertical.centre) place.y = (parentHeight - control->_height()) / 2.f;
        control->setPosition(place);
    }
    m_element = outer;
    return control;
}

int LayoutReader::Width(Element element, int parentWidth, int parentHeight) const {
    if (element.has("W")) return Scaled(element("W"));
    const int fixed = element("Fixed"), cutOut = element("Ipx");
    // In a parent of 800 by 600, Fixed 3 with an OR_W of 100 at scale 1.5 gives 800 - 150 = 650.
    // Fixed 1 takes the part from the parent's height, so an R_W of 0.5 gives 300. Adding 0.5
    // rounds to the nearest whole number.
    const int width = fixed == 3 ? int(parentWidth - double(element("OR_W")) * m_scale)
                                 : int((fixed == 1 ? parentHeight : parentWidth) * double(element("R_W")) + 0.5);
    const int left = cutOut & 1 ? D_UI::m_pThis->GetScreenOffsetL() : 0;
    const int right = cutOut & 2 ? D_UI::m_pThis->GetScreenOffsetR() : 0;
    // The cut-out counts only for an element with Padding, since InPadding otherwise returns the
    // width unchanged.
    return InPadding(element, width, 0, left + right);
}

int LayoutReader::Height(Element element, int parentWidth, int parentHeight) const {
    if (element.has("H")) return Scaled(element("H"));
    // Fixed 2 ties the height to the parent's width, as Fixed 1 ties the width to its height.
    const int whole = int(element("Fixed")) == 2 ? parentWidth : parentHeight;
    return InPadding(element, int(whole * double(element("R_H")) + 0.5), 1);
}

// The relative length without the margins, if the layout has them. Side 0: left and right, 1: top and bottom.
int LayoutReader::InPadding(Element element, int length, size_t side, int cutOut) const {
    const auto padding = element.form("Padding");
    if (padding.size() < 4) return length;
    // Padding lists left, top, right and bottom. Margins are scaled but the cut-out isn't: a width
    // of 400 with margins of 10, a cut-out of 44 and scale 2 gives 400 - 44 - 40 = 316.
    return int(length - cutOut - (atoi(padding[side].c_str()) + atoi(padding[side + 2].c_str())) * m_scale);
}

int LayoutReader::InRange(Element element, int length, size_t side) const {
    const XmlValue range = element.list("SizeRange", 4);
    if (!range.text) return length;
    // SizeRange lists least width, least height, greatest width and greatest height. With
    // "100,0,300,0" at scale 1, a width of 80 becomes 100 and one of 350 becomes 300, while the
    // height may reach 10000. The greatest value is applied last, so it wins over a larger least
    // one.
    const int least = Scaled(range[side]), most = Scaled(range[side + 2]);
    return std::min(std::max(length, least), most < 1 ? 10000 : most);
}

// Uses the first of these rules that the element names.
float LayoutReader::Place(Element element, const Axis& axis, float length, float whole, D_LayoutPlace& place) const {
    // For a length of 200 in a whole of 800 at scale 2, a Right of 10 gives 800 - 200 - 20 = 580.
    // An R_Right of 0.25 gives 600 - 200 = 400, and an R_X of 0.25 gives 200.
    if (element.has(axis.fromEnd)) {
        place.anchorEdges |= axis.edge;
        return whole - length - int(element(axis.fromEnd)) * m_scale;
    }
    if (element.has(axis.partFromEnd)) {
        place.anchorEdges |= axis.edge;
        place.relativeFlags |= axis.partFromEndFlag;
        return whole * (1 - float(element(axis.partFromEnd))) - length;
    }
    if (element.has(axis.part)) {
        place.relativeFlags |= axis.partFlag;
        return whole * float(element(axis.part));
    }
    // Centring gives way to the three attributes above but wins over X or Y. In the same example
    // it gives 300.
    if (place.centring & axis.centre) return (whole - length) / 2;
    return int(element(axis.fixed)) * m_scale;
}

// An attribute that the element lacks must leave the control as its reader made it, hence the
// checks before most setters.
void LayoutReader::Common(Element element, D_Control* control) {
    if (const auto background = element.form("Background"); !background.empty()) {
        control->SetBackgroundEX(background);
        if (const auto color = element.color("BgColor")) control->SetBackgroundColor(*color);
    }
    if (element.has("Tag")) control->setTag(element("Tag"));
    // AShow hides the control in one of the two cases of IsArial: 2 if it holds, 1 if it doesn't.
    // Visible is then not looked at.
    if (int(element("AShow")) == (IsArial() ? 2 : 1))
        control->setVisible(false);
    else if (element.has("Visible"))
        control->setVisible(int(element("Visible")));
    if (element.has("Touch")) {
        control->SetTouchEnable(int(element("Touch")));
        // Touch 2 turns touches on like 1, but without clipping them to the parents.
        control->SetClipToParents(int(element("Touch")) != 2);
    }
    if (element.has("Swallows")) control->SetSwallowsTouches(int(element("Swallows")) == 1);
    if (element.has("Zoom")) control->SetZoomEnable(int(element("Zoom")));
    if (element.has("Priority")) control->SetEvtPriority(element("Priority"));
    if (element.has("RotationX")) control->setRotationX(element("RotationX"));
    if (element.has("Rotation")) control->setRotation(element("Rotation"));
    if (element.has("RotationY")) control->setRotationY(element("RotationY"));
    if (element.has("zOrder")) control->setZ(element("zOrder"));
    // relativeFlags starts with 1 for a width without W and 2 for a height without H. Place adds
    // its bits from 4 to 32.
    control->layout = {.value = element("P"),
                       .fixedMode = element("Fixed"),
                       .relativeFlags = u8((element.has("W") ? 0 : 1) | (element.has("H") ? 0 : 2)),
                       .centring = element("Center"),
                       .cutOut = element("Ipx")};
    if (const XmlValue rect = element.list("RectTouch", 4); rect.text)
        control->setRectTouch({rect[0] * m_scale, rect[1] * m_scale, rect[2] * m_scale, rect[3] * m_scale});
    if (element.has("SC")) {
        control->setAnchor({});
        control->SetScaleFixed(element("SC"));
    }
    if (const std::vector<i32> effects = element("EffID"); !effects.empty())
        control->ResetEffectTags({effects.begin(), effects.end()}, false);
    // The frame keeps such controls under the full name, with the "#". An element without a name
    // gives an empty string, so reading its first character is valid.
    if (*element.name() == '#') m_frame->AddCacheControl(element.name(), control);
}
