#include "uitoolkit/D_Paths.h"

#include <typeindex>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "uitoolkit/D_Button.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_LabelBMP.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_UI.h"
#include "uitoolkit/Lacking.h"
#include "uitoolkit/Report.h"

using namespace engine;

// What a layout lacks, in a canvas that nobody sees: it takes everything and shows nothing.
class D_StandIns {
  public:
    // The class is part of the key because the caller casts the result to it: one path asked for
    // as a label and as a button gets two controls. `make` runs only the first time, so later
    // calls find what earlier ones set.
    D_Control* Get(std::string_view path, const std::type_info& type, D_Control* (*make)()) {
        Ptr<D_Control>& control = m_controls[{std::string(path), type}];
        if (control) return control;
        control = Ptr<D_Control>::take(make());
        m_canvas->Append(control, std::string(path));
        return control;
    }
    // Its controls have a parent, as others have, which a hidden canvas alone wouldn't be.
    D_StandIns() {
        m_hidden->setVisible(false);
        m_hidden->Append(m_canvas, "");
    }

  private:
    Ptr<D_Canvas> m_hidden = Ptr<D_Canvas>::take(new D_Canvas(1, 1)),
                  m_canvas = Ptr<D_Canvas>::take(new D_Canvas(1, 1));
    std::map<std::pair<std::string, std::type_index>, Ptr<D_Control>> m_controls;
};

// Defined here, where D_StandIns is complete: the header only declares it, and the unique_ptr
// needs the whole class to delete it.
D_Paths::D_Paths() = default;
D_Paths::~D_Paths() = default;

// The header's _make can't do this itself, since D_Canvas is only declared there.
D_Control* D_Paths::_makeCanvas() { return new D_Canvas(1, 1); }

// Get casts the result to the class it asked for without checking, so what is returned has to be
// of that class. That is why the cell below is compared by its exact type.
D_Control* D_Paths::_standIn(std::string_view path, const std::type_info& type, D_Control* (*make)()) {
    // A cell that stands alone in its row is the row's cell, in which screens look for it.
    if (auto* cell = dynamic_cast<D_Custom*>(this); cell && typeid(*cell) == type) return cell;
    if (type == typeid(D_ItemNewCanvas))  // a layout may draw an item's place itself
        if (auto* place = dynamic_cast<D_Canvas*>(GetControl(path))) return &ItemIn(*place, place->IsTouchEnable());
    _missing(path);
    // Made at the first miss, so a screen whose layout is complete has none.
    if (!m_standIns) m_standIns = std::make_unique<D_StandIns>();
    D_Control* control = m_standIns->Get(path, type, make);
    // Lookups inside this canvas miss too, as it is empty. The mark keeps _missing quiet about
    // them, so a lacking canvas is logged once and not again for each control in it.
    if (auto* canvas = dynamic_cast<D_Canvas*>(control)) canvas->m_isStandIn = true;
    return control;
}

void D_Paths::_missing(std::string_view path) const {
    if (!m_isStandIn) ReportOnce(_describe(), "no such control: " + std::string(path));
}

// From 900000 on stand the sample's own texts, which another operator's tables needn't have.
const char* D_Paths::_text(int id) {
    // An empty text below this id is returned as it is and blanks the control. From this id on it
    // becomes null, and TextId falls back to the layout's words.
    constexpr int FirstOfSample = 900000;
    const char* text = GetTextInfo(id);
    return id >= FirstOfSample && !*text ? nullptr : text;
}

void D_Paths::_layoutText(std::string_view path) {
    if (auto* label = dynamic_cast<D_Label*>(GetControl(path))) label->ShowLayoutText();
}

// Any of four classes will do here, so the control is looked up without a class. If it is missing
// or of another class, that is logged and the text is dropped.
void D_Paths::Text(std::string_view path, std::string_view text) {
    D_Control* control = GetControl(path);
    const std::string shown(text);
    if (auto* label = dynamic_cast<D_Label*>(control)) return label->SetText(shown);
    if (auto* button = dynamic_cast<D_Button*>(control)) return button->SetText(shown);
    if (auto* box = dynamic_cast<D_EditBox*>(control)) return box->SetText(shown);
    if (auto* label = dynamic_cast<D_LabelBMP*>(control)) return label->SetText(shown);
    _missing(path);
}

// Centres the picture and number of a PriceButton.xml together, in the order in which the layout has them.
static void centrePrice(D_Label& number) {
    // With a button 100 wide, an icon of 20 and a text of 36, `left` is (100 - 20 - 4 - 36) / 2 =
    // 20. If the picture comes first, it goes to 20 and the number to 44; otherwise the number's
    // box ends at 56 and the picture starts at 60.
    constexpr float Gap = 4;
    D_Canvas* button = number.GetCanvas();
    D_Control* picture = button ? button->GetControl("ImagePrice") : nullptr;
    if (!picture || !picture->isVisible()) return;
    const float text = number.getFontContentSize().width, icon = picture->getContentSize().width;
    const float left = (button->getContentSize().width - icon - Gap - text) / 2;
    // Read before either control moves. Both outcomes keep the order, so the next price finds it
    // unchanged.
    const bool isFirst = picture->getPositionX() < number.getPositionX();
    picture->setPositionX(isFirst ? left : left + text + Gap);
    number.setPositionX(isFirst ? left + icon + Gap : left + text - number.getContentSize().width);
}

static D_Label& write(D_Label& label, i64 number, bool isEnough) {
    label.SetText(std::to_string(number));
    ShowLacking(label, !isEnough);
    return label;
}

// The text has to be written before centring, which measures it. Holding exactly the price counts
// as enough.
void D_Paths::Price(std::string_view path, i64 price, i64 held) {
    centrePrice(write(*Get<D_Label>(path), price, held >= price));
}

void D_Paths::HeldOf(std::string_view path, i64 held, i64 needed) { write(*Get<D_Label>(path), held, held >= needed); }

void D_Paths::Image(std::string_view path, std::string_view file) {
    D_Control* control = Get(path);
    if (auto* image = dynamic_cast<D_Image*>(control)) return image->SetImage(std::string(file));
    control->SetBackground(Img_File, std::string(file));
}

void D_Paths::Visible(std::string_view path, bool visible) { Get(path)->setVisible(visible); }

void D_Paths::Visible(std::initializer_list<std::pair<const char*, bool>> controls) {
    for (const auto& [path, visible] : controls) Visible(path, visible);
}

void D_Paths::HideLeftovers(std::initializer_list<const char*> paths) {
    for (const char* path : paths)
        if (D_Control* control = GetControl(path)) control->setVisible(false);
}

void D_Paths::Grey(std::string_view path, bool grey) { Get(path)->SetGray(grey); }

// Centres the shade on the canvas around it, so it covers the window if that canvas is itself
// centred there. A canvas of 400 x 300 in a window of 1000 x 600 puts the shade at -300, -150;
// clipping to parents would cut off what lies outside.
void D_Paths::CoverWindow(std::string_view path) {
    D_Control* shade = Get(path);
    const D_Canvas* around = shade->GetCanvas();
    const engine::Size window = D_UI::GetScreenSize(), held = around ? around->getContentSize() : window;
    shade->SetClipToParents(false);
    shade->setContentSize(window);
    shade->setPosition((held.width - window.width) / 2, (held.height - window.height) / 2);
}

void D_Paths::TouchOutside(std::string_view path) { Get(path)->SetClipToParents(false); }

void D_Paths::Enable(std::string_view path, bool enable) {
    D_Control* control = Get(path);
    control->SetGray(!enable);
    control->SetTouchEnable(enable);
}

void D_Paths::_click(std::string_view path, Handler handler, D_UI_PlayAudioType sound) {
    Get(path)->OnClick(std::move(handler), sound);
}

void D_Paths::ForEach(LiteralFormat<int> pattern, int first, int last,
                      const std::function<void(D_Canvas& cell, int n)>& fill) {
    for (int n = first; n <= last; ++n) fill(*Get<D_Canvas>(FormatText(pattern.text, {n})), n);
}
