/*
 * Fits one text into a box with one of two child nodes, a bitmap font label or an outline font
 * label. SetText stores the text, and _build picks the node, has it fitted and places it; each
 * choice removes the other node. Fonts, sizes, colours and alignment are kept in fields, so a node
 * created later starts from them, while the setters also adjust a node that is there already.
 * Fitting comes before placing, because the position depends on the final size. While a scrolling
 * view is attached, new text, colour and visibility are passed on to it.
 */
#include "uitoolkit/D_Label.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Language.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "engine/Action.h"
#include "engine/Files.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_LabelBMFont.h"
#include "uitoolkit/D_UI.h"
#include "uitoolkit/KqScrollLabel.h"

using namespace engine;

constexpr int TextZ = 999;
constexpr int FadeOutTag = 1, FadeInTag = 2;

static bool breaksWithoutSpaces() {
    constexpr u8 languages[] = {1, 6, 7, 9, 10};
    return std::ranges::count(languages, g_Lang);
}

namespace {

// An outline font in place of a bitmap font with dark edges: it has a dark edge, too, and can be read on any ground.
class EdgedLabel : public TextLabel {
  public:
    void draw(Renderer& renderer) override {
        if (!isLight(getDisplayedColor())) return TextLabel::draw(renderer);
        // The picture must be made before its texture and corners are used below.
        makePicture();
        if (getTexture()) {
            // The edge follows the scale on the screen: at scale 1 it is 1 wide up to font size
            // 16, and 2 wide at size 32. The four shades are drawn first, so that the text covers
            // their middle.
            const float scale = std::hypot(m_world.a, m_world.b), edge = scale * std::max(1.f, getFontSize() / 16);
            for (const Point aside : {Point(-edge, 0), Point(edge, 0), Point(0, -edge), Point(0, edge)})
                drawShade(renderer, aside);
        }
        TextLabel::draw(renderer);
    }

  private:
    // The strongest channel decides, so pure red counts as light while a grey of 160 doesn't.
    static bool isLight(Color color) { return std::max({color.r, color.g, color.b}) > 160; }
    void drawShade(Renderer& renderer, Point aside) {
        constexpr Color Dark{45, 30, 28};
        Quad quad = corners(m_world);
        for (Vertex& corner : quad) {
            corner.x += aside.x;
            corner.y += aside.y;
            // Uses the displayed opacity, so the edge fades together with the text.
            corner.color = vertexColor(Dark, getDisplayedOpacity(), isOpacityModifyingColor());
        }
        renderer.quad(quad, getTexture()->sheet(), getBlend(), getShader());
    }
};

bool hasEdge(const std::string& font) { return font == "font_1.fnt" || font == "font_4.fnt"; }

}  // namespace

D_Label::D_Label(int width, int height)
    : D_Control(Kind_Label, width, height), m_fontSize(height), m_baseFontSize(height) {
    Node::setCascadeOpacity(true);
}

D_Label::~D_Label() = default;

// SetFontSize works out the base size with m_fixedFont, so that is copied earlier. SetText comes
// last because it may build the text at once from the fields above it. A scrolling view isn't
// copied.
D_Control* D_Label::Clone() {
    auto* copy = autorelease(new D_Label(_width(), _height()));
    copy->m_horizontal = m_horizontal;
    copy->m_vertical = m_vertical;
    copy->m_multiline = m_multiline;
    copy->m_underline = m_underline;
    copy->m_widthLimit = m_widthLimit;
    copy->m_fixedFont = m_fixedFont;
    copy->SetFontSize(int(m_fontSize));
    copy->m_color = m_color;
    copy->m_ttfColor = m_ttfColor;
    copy->m_font = m_font;
    copy->m_fontFile = m_fontFile;
    copy->m_staticTextId = m_staticTextId;
    copy->m_layoutText = m_layoutText;
    copy->AttributeClone(this);
    copy->SetText(m_text);
    return copy;
}

bool D_Label::IsBmpFont() const { return !g_IsFontTTF && !m_font.empty() && !_fontFile().empty(); }

const std::string& D_Label::_fontFile() const {
    // An empty result is remembered, too, so a missing font is searched for only once. _dropFont
    // must forget it when the font or the language changes.
    if (m_fontFile) return *m_fontFile;
    const T_LangInfo* language = StaticDB::GetLangInfo(g_Lang);
    // The language's own folder comes before the common one.
    for (const std::string& folder : {language ? language->Font : "", StaticDB::GetFontRoot()}) {
        const std::string file = folder + m_font;
        if (Files::instance()->exists(file) && BitmapLabel::canShow("", file)) return m_fontFile.emplace(file);
    }
    return m_fontFile.emplace();
}

Node* D_Label::_shown() const { return m_outline ? static_cast<Node*>(m_outline) : m_bitmap; }

// Texts that operators publish can have any length, and each letter takes its time.
void D_Label::SetText(const std::string& text, bool force) {
    constexpr size_t Longest = 20'000, LongestLetter = 4;  // bytes
    if (text.size() > Longest) {
        size_t end = Longest;
        while (end > Longest - LongestLetter && (text[end] & 0xc0) == 0x80) --end;  // not within a letter
        // Bytes of the form 10xxxxxx continue a letter. If a letter takes bytes 19999 to 20001,
        // the loop steps back to 19999 and the whole letter is left out.
        return SetText(text.substr(0, end), force);
    }
    if (m_scroll) return m_scroll->SetText(text);
    // An empty text is built even while the control can't be shown. reloadTexture skips empty
    // texts, so the old letters would otherwise come back with the label.
    force |= text.empty();
    if (text == m_text && !force) return;
    m_text = text;
    if (force || _canBuild()) _build();
}

void D_Label::SetTextId(int id, bool force) { SetText(GetTextInfo(id), force); }

void D_Label::SetStaticTextId(int id, bool force) {
    m_staticTextId = id;
    SetTextId(id, force);
}

void D_Label::SetLayoutText(const std::string& text) {
    m_layoutText = text;
    SetText(text);
}

// Id 0 means that the text was given word for word.
void D_Label::ShowLayoutText() { m_staticTextId ? SetTextId(m_staticTextId) : SetText(m_layoutText); }

void D_Label::_build() {
    if (m_text.empty() && !_shown()) return;
    if (IsArial() && m_multiline && m_horizontal == Text_Left) SetHorizontalAlignment(Text_Right);
    // The choice is made anew for each text: a single letter that the bitmap font lacks moves the
    // whole text to the outline font.
    IsBmpFont() && BitmapLabel::canShow(m_text, _fontFile()) ? _useBitmap() : _useOutline();
    _resetPos();
}

void D_Label::_useBitmap() {
    removeChild(std::exchange(m_outline, nullptr));
    if (!m_bitmap) _createBitmap();
    m_bitmap->setBreakWithoutSpace(m_multiline && breaksWithoutSpaces());
    if (m_bitmap->getText() != m_text) m_bitmap->setText(m_text);
    _fitBitmap();
}

void D_Label::_createBitmap() {
    // A lone "0" is laid out first to measure the height of one line, on which the scale in
    // _fitBitmap rests. The real text is set afterwards by _useBitmap.
    m_bitmap = D_LabelBMFont::create("0", _fontFile(), 0);
    m_lineHeight = m_bitmap->getContentSize().height;
    m_bitmap->setAnchor({});
    m_bitmap->setColor(m_color);
    m_bitmap->setAlign(Align(m_horizontal));
    addChild(m_bitmap, TextZ);
}

void D_Label::_dropFont() {
    removeChild(std::exchange(m_bitmap, nullptr));
    removeChild(std::exchange(m_outline, nullptr));
    m_fontFile.reset();
}

// A single line may be higher than the label, and so may lines that belong there or scroll.
bool D_Label::_isTooLarge(Size text, float line) const {
    const Size box = getContentSize();
    // In a box 20 high with lines of 24, one line passes because 24 is below 36, but two lines
    // with 48 are too high.
    const bool isHigh = text.height > box.height && text.height > 1.5f * line;
    return text.width > box.width || (isHigh && !m_multiline && !dynamic_cast<KqScrollLabel*>(GetCanvas()));
}

// If the text is still too large after its lines were broken, it shrinks.
void D_Label::_fitBitmap() {
    if (!m_bitmap || m_lineHeight <= 0) return;
    constexpr float Step = 0.01f;
    const float width = getContentSize().width;
    float scale = m_fontSize / m_lineHeight;
    // A single line without a limit both wraps and shrinks, and so do several lines with one. A
    // single line with a limit only shrinks, and several lines without one only wrap.
    const bool wraps = m_multiline || !m_widthLimit, shrinks = !m_multiline || m_widthLimit;
    // The width is given in unscaled units: a box of 100 at scale 0.5 allows lines of 200. A
    // smaller scale makes room for longer lines, so the text is wrapped again after each step.
    const auto wrap = [&] { m_bitmap->setWidth(wraps && scale > 0 ? width / scale : 0); };
    for (wrap(); shrinks && scale > Step && _isTooLarge(m_bitmap->getContentSize() * scale, m_lineHeight * scale);
         wrap())
        scale -= Step;
    m_bitmap->setScale(scale);
}

void D_Label::_useOutline() {
    removeChild(std::exchange(m_bitmap, nullptr));
    // The outline font never starts higher than the label, even if a larger size was set.
    const float size = std::min(m_fontSize, float(_height()));
    if (!m_outline) {
        const Size dimensions(m_multiline ? _width() : 0, 0);
        m_outline = autorelease(hasEdge(m_font) ? new EdgedLabel : new TextLabel);
        m_outline->init(m_text, size, dimensions, Align(m_horizontal), Align(m_vertical));
        m_outline->setColor(IsBmpFont() ? m_color : m_ttfColor);
        m_outline->setAnchor({});
        addChild(m_outline, TextZ);
    } else if (m_outline->getText() != m_text) {
        // A longer text before may have made the font smaller.
        if (m_outline->getFontSize() < size) m_outline->setFontSize(size);
        m_outline->setText(m_text);
    }
    _fitOutline();
}

// In place of a bitmap font the outline font stays in the box as that would.
void D_Label::_fitOutline() {
    const bool isInPlace = !g_IsFontTTF && !m_font.empty() && !m_multiline;
    if (!m_outline || (!m_widthLimit && !isInPlace)) return;
    for (float size; (size = m_outline->getFontSize()) > 1 && _isTooLarge(m_outline->getContentSize(), size);) {
        const float share = getContentSize().width / m_outline->getContentSize().width;
        // A text 150 wide in a box of 100 goes from size 30 straight to 20. Taking at least 1 off
        // makes sure the loop ends, also when only the height is too large and the share is above
        // 1.
        m_outline->setFontSize(std::min(size - 1, std::ceil(size * share)));
    }
}

// Whole points keep the text sharp.
void D_Label::_resetPos() {
    Node* text = _shown();
    if (!text) return;
    const Size size = text->getContentSize() * text->getScale();
    const float right = getContentSize().width - size.width, top = getContentSize().height - size.height;
    // The y axis points up, so the top row has the largest y. In a box of 100x30, a centred text
    // of 41x20 lands at 29.5, rounded to 30, and 5. A text wider than its box sticks out evenly on
    // both sides when centred.
    const float x[] = {0, right / 2, right}, y[] = {top, top / 2, 0};
    text->setPosition(std::round(x[std::clamp<int>(m_horizontal, 0, 2)]),
                      std::round(y[std::clamp<int>(m_vertical, 0, 2)]));
}

Size D_Label::getFontContentSize() {
    if (m_scroll) return m_scroll->GetTextSize();
    // A text that came while the label was hidden isn't laid out yet.
    const bool isLaidOut = m_outline ? m_outline->getText() == m_text : m_bitmap && m_bitmap->getText() == m_text;
    // Asking for the size can lay the text out, even in a hidden label. If there is still nothing
    // to show, the size of the box is returned.
    if (!isLaidOut) SetText(m_text, true);
    const Node* text = _shown();
    return text ? text->getContentSize() * text->getScale() : getContentSize();
}

void D_Label::SetBmpFont(const std::string& font, bool setText, bool force) {
    // The flag is global, so this switches the other labels to the outline font as well.
    if (IsArial()) g_IsFontTTF = true;
    if (g_IsFontTTF) {
        // The name is kept although it isn't used now, because ReflashFont passes over labels
        // without one.
        if (m_font.empty()) m_font = font;
        return;
    }
    if (force || font != m_font) _dropFont();
    m_font = font;
    if (setText || _canBuild()) _build();
}

int D_Label::GetFontFixed() const { return m_fixedFont ? int(g_FontFixed * D_UI::m_pThis->GetFixedScale()) : 0; }

void D_Label::SetFontSize(float size) {
    m_fontSize = size;
    // The given size counts as already adjusted: size 20 with an adjustment of 2 gives a base of
    // 18. If the next language adjusts by 3, ReflashFont makes 21 of it for a bitmap font and 15
    // for the outline font.
    m_baseFontSize = size - GetFontFixed();
    if (m_outline) m_outline->setFontSize(size);
    _fitOutline();
    _fitBitmap();
    _resetPos();
}

void D_Label::SetScaleFixed(double scale) {
    D_Control::SetScaleFixed(scale);
    SetFontSize(float(m_fontSize * scale));
}

void D_Label::ReflashFont() {
    // Labels without a font name, or already without a bitmap in outline mode, have nothing to
    // exchange.
    if (m_font.empty() || (g_IsFontTTF && !m_bitmap)) return;
    m_fontSize = g_IsFontTTF ? m_baseFontSize - GetFontFixed() : m_baseFontSize + GetFontFixed();
    _dropFont();  // each language has its own
    _build();
}

void D_Label::SetHorizontalAlignment(D_TextAlignmentH alignment) {
    m_horizontal = alignment;
    if (m_scroll) m_scroll->SetHorizontalAlignment(alignment);
    if (m_outline) m_outline->setAlign(Align(alignment));
    if (m_bitmap) m_bitmap->setAlign(Align(alignment));
    _resetPos();
}

void D_Label::SetVerticalAlignment(D_TextAlignmentV alignment) {
    m_vertical = alignment;
    if (m_outline) m_outline->setAlign(Align(m_horizontal), Align(alignment));
    _resetPos();
}

void D_Label::SetMultline(bool multiline) {
    m_multiline = multiline;
    if (m_outline) m_outline->setDimensions(Size(multiline ? _width() : 0, 0));
    if (m_bitmap) m_bitmap->setBreakWithoutSpace(multiline && breaksWithoutSpaces());
    _fitBitmap();
    _resetPos();
}

D_Label* D_Label::SetWidthLimit(bool limit) {
    if (std::exchange(m_widthLimit, limit) == limit) return this;
    // This only ever makes the font smaller. After the limit is lifted, a shrunken outline text
    // grows again with the next different text or with SetFontSize.
    _fitOutline();
    _fitBitmap();
    _resetPos();
    return this;
}

void D_Label::SetDimensions(Size size) {
    // The size isn't stored, so an outline label created later starts with the usual dimensions
    // again.
    if (m_outline) m_outline->setDimensions(size);
}

void D_Label::SetColor(Color color) {
    if (m_scroll) m_scroll->SetColor(color);
    // Overwrites both colours, so a separate outline colour must be set after this call.
    m_color = m_ttfColor = color;
    if (_shown()) _shown()->setColor(color);
}

void D_Label::SetTTFColor(Color color) {
    m_ttfColor = color;
    // An outline text that stands in for a bitmap font keeps m_color.
    if (m_outline && !IsBmpFont()) m_outline->setColor(color);
}

void D_Label::FadeIn(float seconds) {
    // The fade runs on the text node, not on the control, and ends with that node if a build
    // replaces it.
    if (_shown()) _shown()->runAction(act::fadeIn(seconds))->setTag(FadeInTag);
}

void D_Label::StopFadeIn() {
    if (_shown()) _shown()->stopActionByTag(FadeInTag);
}

void D_Label::FadeOut(float seconds) {
    if (!_shown()) return;
    StopFadeOut();
    _shown()->setOpacity(255);  // the last fade may have left the text invisible
    _shown()->runAction(act::fadeOut(seconds))->setTag(FadeOutTag);
}

void D_Label::StopFadeOut() {
    if (_shown()) _shown()->stopActionByTag(FadeOutTag);
}

KqScrollLabel* D_Label::CreateScrollLabel(const std::string& name, D_Canvas* canvas, D_Control* forward,
                                          D_Control* back) {
    RemoveScrollLabel();
    m_scroll = KqScrollLabel::create(this);
    // Calls the base class on purpose: m_scroll is already set, so this class's setVisible would
    // hide the new view instead of the label.
    D_Control::setVisible(false);
    m_scroll->setPosition(getPosition());
    canvas->Append(m_scroll, name);
    m_forward = forward;
    m_back = back;
    for (D_Control* step : {forward, back}) {
        if (!step) continue;
        // The tag tells the two buttons apart in _scrollLocationEvt: 1 turns forward, 0 back. It
        // replaces any tag the button had.
        step->setTag(step == forward);
        step->AppendEvent(Evt_Click, {this, &D_Label::_scrollLocationEvt});
    }
    return m_scroll;
}

void D_Label::_scrollLocationEvt(D_Control* step) { m_scroll->ScrollStep(step->getTag() == 1); }

void D_Label::RemoveScrollLabel() {
    if (!m_scroll) return;
    // The canvas is fetched before the argument clears m_scroll, an order the language guarantees
    // since C++17. The label itself isn't shown again here; that takes a call of setVisible.
    m_scroll->GetCanvas()->RemoveControl(std::exchange(m_scroll, nullptr));
    for (D_Control* step : {std::exchange(m_forward, nullptr), std::exchange(m_back, nullptr)})
        if (step) step->RemoveAllEvent();
}

void D_Label::setContentSize(Size size) {
    D_Control::setContentSize(size);
    _fitBitmap();
    _resetPos();
}

void D_Label::setVisible(bool visible) {
    if (m_scroll) return m_scroll->setVisible(visible);
    D_Control::setVisible(visible);
}

void D_Label::draw(Renderer& renderer) {
    const Node* text = _shown();
    if (!m_underline || !text) return;
    const Point from = text->getPosition() - Point(0, lineSettings().shift);
    // The content size is unscaled, so the scale is needed for the line to end with the text.
    const Point to = from + Point(text->getContentSize().width * text->getScale(), 0);
    renderer.line(m_world(from), m_world(to), m_color, text->getDisplayedOpacity(), 2);
}

void D_Label::releaseTexture() {
    if (!m_releaseTexture) return;
    D_Control::releaseTexture();
    // Only the outline node is given up; a bitmap label stays. The text and its settings remain in
    // the fields, from which reloadTexture builds the node again.
    removeChild(std::exchange(m_outline, nullptr));
}

void D_Label::reloadTexture() {
    if (m_text.empty() || !_canBuild()) return;
    D_Control::reloadTexture();
    _build();
}
