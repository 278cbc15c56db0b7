#pragma once
#include "engine/Sprite.h"

namespace engine {

enum class Align { Left = 0, Center = 1, Right = 2, Top = 0, Bottom = 2 };

// The height of lines in bitmap fonts. The game's language sets it for the whole game.
struct LineSettings {
    float spacing = 1;      // factor of the font's line height
    float shift = 0;        // moves every line up
    float addedHeight = 0;  // added to each line
};
LineSettings& lineSettings();

std::u16string utf16(std::string_view utf8);
std::u32string utf32(std::string_view utf8);
std::string utf8(std::u16string_view utf16);
int utf8Length(std::string_view text);  // 0 for an invalid text
bool isSpace(char32_t character);
bool staysTogether(char32_t first, char32_t second);  // in Chinese and Japanese: no line ends between the two

// A text in a picture font (.fnt with its picture beside it). Each character is a child sprite, whose tag is its index
// in the shown text. Line breaks have an index but no sprite, and so have characters that the font lacks.
class BitmapLabel : public SpriteBatch {
  public:
    // Null if the font can't be loaded. width: where lines are broken, in the label's own points; 0: lines aren't
    // broken.
    static BitmapLabel* create(const std::string& text, const std::string& fontFile, float width = 0,
                               Align align = Align::Left);
    bool init(const std::string& text, const std::string& fontFile, float width, Align align);
    // False if the font lacks one of the text's letters, or there is no such font.
    static bool canShow(const std::string& text, const std::string& fontFile);

    virtual void setText(const std::string& text);
    const std::string& getText() const { return m_text; }
    void setWidth(float width);
    float getWidth() const { return m_width; }
    void setAlign(Align align);
    Align getAlign() const { return m_align; }
    void setBreakWithoutSpace(bool breaks);
    float getLineHeight() const;

  protected:
    // Breaks and aligns the lines; runs whenever text, width, alignment or breaking changes.
    virtual void updateLabel();
    // The three parts of updateLabel(), for labels that do more between them.
    void show(const std::u16string& text);  // lays out characters without touching the initial text
    std::u16string wrapped() const;         // the shown text, with breaks where a line is wider than the label
    void alignLines(Align align);           // moves each line of show() to its place inside the label
    const std::u16string& shown() const { return m_shown; }
    const std::u16string& initial() const { return m_initial; }

  private:
    struct Font;
    const Sprite* character(size_t index) const;  // null if the character has no visible sprite
    std::shared_ptr<const Font> m_font;
    std::vector<Sprite*> m_characters;  // by index in the shown text; null for characters without a sprite
    std::string m_text;
    std::u16string m_initial, m_shown;
    float m_width = 0;
    Align m_align = Align::Left;
    bool m_breakWithoutSpace = false;
};

class TextLayout;

// A text in the outline font, shaped and ordered for every script. Its picture is made when it is drawn for the first
// time.
class TextLabel : public Sprite {
  public:
    // dimensions: 0 fits the text; a width with height 0 wraps.
    static TextLabel* create(const std::string& text, float fontSize, Size dimensions = {},
                             Align horizontal = Align::Left, Align vertical = Align::Top);
    bool init(const std::string& text, float fontSize, Size dimensions, Align horizontal, Align vertical);
    virtual void setText(const std::string& text);
    const std::string& getText() const { return m_text; }
    void setFontSize(float size);
    float getFontSize() const { return m_fontSize; }
    void setDimensions(Size dimensions);
    void setAlign(Align horizontal, Align vertical);
    void setAlign(Align horizontal) { setAlign(horizontal, m_vertical); }
    void draw(Renderer& renderer) override;

  protected:
    void makePicture();  // if the text is new, or its picture went with the OpenGL context

  private:
    void layOut();
    std::shared_ptr<const TextLayout> m_layout;  // dropped once the text has been drawn
    std::string m_text;
    float m_fontSize = 12;
    Size m_dimensions;
    Align m_horizontal = Align::Left, m_vertical = Align::Top;
};

class TextField;

// The delegate of a text field, which is asked before the field does something; true: the text field leaves it to the
// delegate.
class TextFieldDelegate {
  public:
    virtual ~TextFieldDelegate() = default;
    virtual bool onTextFieldAttachWithIME(TextField*) { return false; }
    virtual bool onTextFieldDetachWithIME(TextField*) { return false; }
    virtual bool onTextFieldInsertText(TextField*, const char* /*text*/, int /*length*/) { return false; }
    virtual bool onTextFieldDeleteBackward(TextField*, const char* /*deleted*/, int /*length*/) { return false; }
};

// A text label into which the player types with the on-screen keyboard. One field has the keyboard at a time.
class TextField : public TextLabel {
  public:
    ~TextField() override;
    void setDelegate(TextFieldDelegate* delegate) { m_delegate = delegate; }
    bool attachWithIME();
    bool detachWithIME();
    void setSecure(bool secure);  // shows one bullet for each byte
    bool isSecure() const { return m_secure; }
    void setText(const std::string& text) override;
    const std::string& getInput() const { return m_input; }

    // The field that has the keyboard; the application layer types into it.
    static TextField* focused();
    static void insertText(const std::string& text);
    static void deleteBackward();
    static void updateKeyboard();  // called each frame: a change of fields within one leaves the keyboard open
    static void keyboardClosed();  // by the player himself

  private:
    TextFieldDelegate* m_delegate = nullptr;
    std::string m_input;
    bool m_secure = false;
};

}  // namespace engine
