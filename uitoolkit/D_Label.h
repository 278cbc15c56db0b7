#pragma once
#include "uitoolkit/D_Control.h"

class D_LabelBMFont;
class KqScrollLabel;

namespace engine {
class TextLabel;
}

// A text fitted into its box, in the language's bitmap font or in the outline font. The outline font also shows texts
// with letters that the bitmap font lacks, and all of a language that has no such font.
class D_Label : public D_Control {
  public:
    D_Label(int width, int height);
    ~D_Label() override;
    D_Control* Clone() override;

    // ---- text. An unchanged text isn't laid out again unless `force` is true.
    void SetText(const std::string& text, bool force = false);
    void SetText(int number, bool force = false) { SetText(std::to_string(number), force); }
    void SetTextId(int id, bool force = false);
    void SetStaticTextId(int id, bool force = false);  // the text follows a change of language
    int GetStaticTextId() const { return m_staticTextId; }
    void SetLayoutText(const std::string& text);
    void ShowLayoutText();  // what the layout gave it, by id or word for word; maybe none
    const std::string& GetText() const { return m_text; }
    engine::Size getFontContentSize();  // size of the text as shown

    // ---- font
    void SetBmpFont(const std::string& font, bool setText = true, bool force = false);  // from the language's folders
    const std::string& GetBmpFont() const { return m_font; }
    bool IsBmpFont() const;  // false if the language lacks the font
    D_LabelBMFont* GetBMFont() const { return m_bitmap; }
    void SetFontSize(float size);
    float GetFontSize() const { return m_fontSize; }
    void SetFixedFont(bool fixed) { m_fixedFont = fixed; }  // true: the language's size adjustment counts
    bool IsFixedFont() const { return m_fixedFont; }
    int GetFontFixed() const;  // the language's size adjustment
    void ReflashFont();        // after a change of language
    void RefreshBMFScale() { _fitBitmap(); }

    // ---- layout
    void SetHorizontalAlignment(D_TextAlignmentH alignment);
    void SetVerticalAlignment(D_TextAlignmentV alignment);
    D_TextAlignmentH GetHorizontalAlignment() const { return m_horizontal; }
    D_TextAlignmentV GetVerticalAlignment() const { return m_vertical; }
    void SetMultline(bool multiline);
    bool IsMultline() const { return m_multiline; }
    D_Label* SetWidthLimit(bool limit);
    void SetDimensions(engine::Size size);
    void SetUnderline(bool underline) { m_underline = underline; }

    // ---- colour and fading
    void SetColor(engine::Color color);
    engine::Color GetColor() const { return m_color; }
    void SetTTFColor(engine::Color color);
    engine::Color GetTTFColor() const { return m_ttfColor; }
    void FadeIn(float seconds);
    void StopFadeIn();
    void FadeOut(float seconds);
    void StopFadeOut();

    // Moves the text into a scrolling view of the label's size. `forward` and `back`, if given, turn its pages.
    KqScrollLabel* CreateScrollLabel(const std::string& name, D_Canvas* canvas, D_Control* forward = nullptr,
                                     D_Control* back = nullptr);
    void RemoveScrollLabel();

    void setContentSize(engine::Size size) override;
    void setVisible(bool visible) override;
    void setCascadeOpacity(bool) override {}  // the text always fades with the control
    void draw(engine::Renderer& renderer) override;
    void releaseTexture() override;
    void reloadTexture() override;
    void SetScaleFixed(double scale) override;

  private:
    engine::Node* _shown() const;
    const std::string& _fontFile() const;
    void _build();
    void _useBitmap();
    void _createBitmap();
    void _useOutline();
    void _dropFont();
    bool _isTooLarge(engine::Size text, float line) const;
    void _fitBitmap();
    void _fitOutline();
    void _resetPos();
    void _scrollLocationEvt(D_Control* control);

    engine::TextLabel* m_outline = nullptr;
    D_LabelBMFont* m_bitmap = nullptr;
    KqScrollLabel* m_scroll = nullptr;
    D_Control *m_forward = nullptr, *m_back = nullptr;
    D_TextAlignmentH m_horizontal = Text_Center;
    D_TextAlignmentV m_vertical = Text_Middle;
    bool m_multiline = false, m_underline = false, m_widthLimit = false, m_fixedFont = true;
    float m_lineHeight = 0, m_fontSize, m_baseFontSize;  // sizes without the language's adjustment
    engine::Color m_color, m_ttfColor;
    std::string m_font, m_text, m_layoutText;
    mutable std::optional<std::string> m_fontFile;  // empty: the language lacks the font; none: not yet looked for
    int m_staticTextId = 0;
};
