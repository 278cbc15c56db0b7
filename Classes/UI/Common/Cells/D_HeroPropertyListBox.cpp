/*
 * Builds rows of attributes from lists of values, cloning one hidden template cell for each entry.
 * The hero functions only work out T_HeroProperty rows; they and the other setters all end in
 * _build, which empties the content, stores the look, and lets a fill function write each row
 * before the name is placed and the row mirrored. Rows are named by their index, and later changes
 * find them by that name. The callback runs while rows are filled, so it has to be set before the
 * data.
 */
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Common/PropertyTip.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_CustomCache.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

static CRegist<D_HeroPropertyListBox> s_regist("HeroPropertyListBox.xml", {"CanvasCell"});

constexpr u16 UpgradeEffect = 427;
constexpr Color White{255, 255, 255}, Green{119, 236, 43}, DarkGreen{2, 123, 0}, Brown{152, 88, 32}, Gold{145, 80, 48};

// ---- rows

// Layouts may name the attribute beside its value, in the words of its icon's tip, where a second value leaves room and
// the value's own text doesn't begin with it.
static void showName(D_Canvas& row) {
    constexpr float Gap = 16;
    auto *name = dynamic_cast<D_Label*>(row.GetControl("LabelName")), *value = row.Get<D_Label>("Label");
    const auto* icon = row.Get<D_PropertyCanvas>("IconAttr");
    const int tip = icon ? icon->GetTipTextId() : 0;
    // A value that _fillText wrote as "name: value" already begins with the tip's text, and a
    // label beside it would say the name twice.
    if (!name || !value || !tip || value->GetText().starts_with(GetTextInfo(tip))) return;
    name->SetTextId(tip);
    // Reckons from the left edge: a label at 40 with text 60 wide ends at 116, gap included. This
    // holds only before mirror() has moved the controls.
    const auto endOf = [](D_Label& label) { return label.getPositionX() + label.getFontContentSize().width + Gap; };
    // The name gives way to a long value but never moves left for a short one: with a value ending
    // at 116, a name at 100 moves to 116 and one at 150 stays. A hidden value leaves its place to
    // the name.
    name->setPositionX(value->isVisible() ? std::max(name->getPositionX(), endOf(*value)) : value->getPositionX());
    // The name is dropped if a visible arrow or next value to the right of the value would begin
    // before the name ends. The row must be filled first, since this depends on what is visible.
    name->setVisible(std::ranges::none_of(std::array{"ImageArrow", "LabelUp"}, [&](const char* path) {
        const D_Control* next = row.GetControl(path);
        return next && next->isVisible() && next->getPositionX() > value->getPositionX() &&
               next->getPositionX() < endOf(*name);
    }));
}

// Right-to-left languages read the rows from the other side.
static void mirror(D_Canvas& row) {
    if (!IsArial()) return;
    auto *value = row.Get<D_Label>("Label"), *next = row.Get<D_Label>("LabelUp");
    for (D_Control* control : row.GetControls()) {
        // Swaps the margins: in a row 300 wide, a control at 20 that is 50 wide goes to 230.
        control->setPositionX(row._width() - control->getPositionX() - control->_width());
        if (control->GetName() == "ImageArrow") control->setRotationY(180);
    }
    // Moving the boxes doesn't turn the text inside them, so the alignments are set as well.
    if (value) value->SetHorizontalAlignment(Text_Right);
    if (next) next->SetHorizontalAlignment(Text_Left);
}

// For rows that bring their own picture and tip; a layout without the icon is left as it is.
static void setIcon(D_Canvas& row, const std::string& icon, int tipTextId) {
    if (auto* cell = row.Get<D_PropertyCanvas>("IconAttr")) cell->SetPropertyIconTip(icon, tipTextId);
}

// Replaces all rows. If the layout lacks the template or the content, nothing changes, not even
// the stored look.
void D_HeroPropertyListBox::_build(size_t count, const PropertyLook& look,
                                   const std::function<void(D_Canvas& row, int index)>& fill) {
    auto *like = Get<D_Canvas>("CanvasCell"), *content = Get<D_Canvas>("CanvasContent");
    if (!like || !content) return;
    like->setVisible(false);
    // Stored before the loop because _fill reads it for each row.
    m_look = look;
    content->RemoveAll();
    if (auto* tip = PropertyTip::m_pThis.Shown()) tip->EndShowFrame();  // the pressed icon has gone
    int height = 0;
    for (int index = 0; index < int(count); ++index) {
        auto* row = static_cast<D_Canvas*>(like->Clone());
        row->setPosition(0, 0);
        // The clone is taken from a template that was just hidden, so it has to be shown again.
        row->setVisible(true);
        // The remainder is 0 or 1, so a parity of 2 matches no row.
        row->Visible("ImageBg", index % 2 == look.stripeParity);
        // The order matters: showName measures the texts and visibility that the fill has set, and
        // mirror must come last to flip the final positions.
        fill(*row, index);
        showName(*row);
        mirror(*row);
        content->Append(row, FormatText("CanvasCell%d", {index}));
        height += row->_height();
    }
    // An empty list still gets a height of 1. The size is set before the layout, as it also
    // becomes the size of the content in which the rows are then placed.
    if (look.resize) setContentSize(Size(getContentSize().width, float(std::max(height, 1))));
    Tool_forceDoLayout(content, 0, {.column = true});
}

void D_HeroPropertyListBox::SetDatas(const std::vector<T_HeroProperty>& rows, const PropertyLook& look) {
    _build(rows.size(), look, [&](D_Canvas& row, int index) { _fill(row, rows[index]); });
}

void D_HeroPropertyListBox::SetExDatas(const std::vector<T_HeroPropertyEx>& rows, const PropertyLook& look) {
    // The icon is set after _fill, so a row's own picture and tip replace those that _fill takes
    // from the attribute.
    _build(rows.size(), look, [&](D_Canvas& row, int index) {
        _fill(row, rows[index]);
        setIcon(row, rows[index].icon, rows[index].tipTextId);
    });
}

// Of the look only the stripes and the resizing count here, because _fillText reads neither
// hideCurrent nor showArrow.
void D_HeroPropertyListBox::SetBuildDatas(const std::vector<T_BuildProperty>& rows, const PropertyLook& look) {
    _build(rows.size(), look, [&](D_Canvas& row, int index) { _fillText(row, rows[index]); });
}

// Changes the value's text alone, without a rebuild. The index is the row's place in the last
// list; an index without a row, a hidden row or an empty text changes nothing.
void D_HeroPropertyListBox::RefreshCellData(int index, const T_BuildProperty& row) {
    auto* cell = static_cast<D_Canvas*>(GetControl(FormatText("CanvasContent.CanvasCell%d", {index})));
    if (cell && cell->isVisible() && !row.valueText.empty()) cell->Text("Label", row.valueText);
}

static void write(D_Canvas& row, const char* name, const std::string& text, Color color, const char* font) {
    auto* label = row.Get<D_Label>(name);
    if (!label) return;
    label->SetBmpFont(font, false);
    label->SetColor(color);
    label->SetText(text);
}

void D_HeroPropertyListBox::_fillValue(D_Canvas& row, const std::string& text) {
    // Other languages keep the font and colour of the layout.
    IsArial() ? write(row, "Label", text, Brown, "font_1.fnt") : row.Text("Label", text);
}

// A next value alone in its row is shown as a value, not as a change.
void D_HeroPropertyListBox::_fillNext(D_Canvas& row, const std::string& text, bool isAlone) {
    const Color color = isAlone ? IsArial() ? Brown : White : IsArial() ? DarkGreen : Green;
    write(row, "LabelUp", text, color, "font_1.fnt");
}

// Gets the row after its text is written, so the callback may overwrite that text.
void D_HeroPropertyListBox::_tell(D_Canvas& row, const T_HeroProperty& data, TextKind kind) {
    if (m_callback) m_callback(row, data, kind);
}

void D_HeroPropertyListBox::_fill(D_Canvas& row, const T_HeroProperty& data) {
    const auto text = [&](const std::string& prefix, i32 number) {
        return FormatText("%s%d%s", {prefix, number, data.suffix});
    };
    const bool showsValue = !m_look.hideCurrent && data.value >= 0;
    // A next value of 0 counts as no change, just like None; CreateHeroProperty relies on this.
    const bool changes = data.next > 0 && data.next != data.value;
    const bool showsNext = data.next != T_HeroProperty::None && (m_look.hideCurrent || changes);
    // The gain is shown only when no next value is. Value 100 with next 120 gives "100" and "120";
    // value 100 with a gain of 20 gives "100" and "+20"; a hidden value with a gain of 0 still
    // gives "+0", so that the row isn't empty.
    const bool showsAdd = !showsNext && (data.add >= 1 || !showsValue);
    const bool isMaximum = data.next == T_HeroProperty::Maximum;
    auto* icon = row.Get<D_PropertyCanvas>("IconAttr");
    if (icon && data.attr != T_HeroProperty::NoIcon) icon->SetPropertyTip(data.attr);
    row.Visible({{"Label", showsValue},
                 {"LabelUp", showsNext || showsAdd},
                 {"ImageArrow", m_look.showArrow && !isMaximum && (changes || data.add > 0)}});
    if (showsValue) {
        _fillValue(row, text(data.prefix, data.value));
        _tell(row, data, Text_Value);
    }
    // Maximum is a marker and not a number, so a word is written and the callback isn't called.
    if (showsNext && isMaximum) {
        write(row, "LabelUp", GetTextInfo(Phrase::Maximum), Gold, "font_2.fnt");
    } else if (showsNext) {
        _fillNext(row, text(data.prefix, data.next), !showsValue);
        _tell(row, data, Text_Next);
    } else if (showsAdd) {
        // A prefix of the row's own takes the place of the plus sign.
        _fillNext(row, text(data.prefix.empty() ? "+" : data.prefix, data.add), !showsValue);
        _tell(row, data, Text_Add);
    }
}

void D_HeroPropertyListBox::_fillText(D_Canvas& row, const T_BuildProperty& data) {
    const bool hasValue = !data.valueText.empty();
    // Without a value the next text is hidden too, and these rows never have an arrow.
    row.Visible({{"Label", hasValue}, {"LabelUp", hasValue && !data.nextText.empty()}, {"ImageArrow", false}});
    setIcon(row, data.icon, data.tipTextId);
    if (!hasValue) return;
    // Without an icon the text names the attribute.
    _fillValue(
        row, data.icon.empty() ? FormatText("%s: %s", {GetTextInfo(data.tipTextId), data.valueText}) : data.valueText);
    _fillNext(row, data.nextText, false);
}

// ---- attributes of heroes

constexpr std::array HeroAttributes{Attr_Attack,    Attr_HP,    Attr_AttackSpeed, Attr_MoveSpeed, Attr_Tenacity,
                                    Attr_HitDamage, Attr_Dodge, Attr_Accuracy,    Attr_Critical};

// What relics and dice add to all heroes; speeds have no such bonus.
static i32 bonusOf(Hero* hero, Hero_Attr attribute) {
    if (!hero->info || hero->info->UnFight || attribute == Attr_AttackSpeed || attribute == Attr_MoveSpeed) return 0;
    const bool isBase = attribute <= Attr_HP;
    // The hero's own bonus is a separate attribute, found at the same distance from the start of
    // its series as the attribute is from the start of its own.
    const Hero_Attr own{isBase ? Attr_AttackAdd + attribute : Attr_TenacityAdd + attribute - Attr_Tenacity};
    // The first two change places, 0 to 1 and 1 to 0; later attributes move down by two, so 4 goes
    // to place 2, because the speeds have no place in HeroBonus.
    const int place = isBase ? 1 - attribute : attribute - 2;  // in the order of HeroBonus
    HeroBonus relics{}, dice{};
    Player_Holy::m_pThis->GetHolyAttrAll(relics.data());
    Player_Pandora::m_pThis->GetAddAttrAll(dice.data());
    return i32(hero->GetAttr(own, true) + relics[place] + dice[place]);
}

// Without a hero the row has the value 0. Attributes beyond Attr_Critical have no bonus, and their
// next value stays 0, which means no change.
T_HeroProperty D_HeroPropertyListBox::CreateHeroProperty(Hero* hero, Hero_Attr attribute, bool separateBonus) {
    T_HeroProperty row{.attr = attribute, .next = 0};
    if (hero) {
        row.value = i32(hero->GetAttr(attribute, true));
        if (attribute > Attr_Critical) return row;
        row.add = bonusOf(hero, attribute);
    }
    // Turns the bonus into a next value: 500 with a bonus of 80 becomes 500 and 580, and the gain
    // is set to 0. Kept apart, the row would show 500 and "+80".
    if (!separateBonus) row.next = row.value + std::exchange(row.add, 0);
    return row;
}

void D_HeroPropertyListBox::SetDatas(const std::vector<Hero_Attr>& attributes, Hero* hero, bool separateBonus,
                                     const PropertyLook& look) {
    std::vector<T_HeroProperty> rows;
    for (Hero_Attr attribute : attributes) rows.push_back(CreateHeroProperty(hero, attribute, separateBonus));
    SetDatas(rows, look);
}

void D_HeroPropertyListBox::SetDatas(Hero* hero, bool separateBonus, const PropertyLook& look) {
    SetDatas({HeroAttributes.begin(), HeroAttributes.end()}, hero, separateBonus, look);
}

// Adds the hero's totals, as rows without a change.
static void addTotals(std::vector<T_HeroProperty>& rows, Hero* hero) {
    for (Hero_Attr attribute : HeroAttributes) {
        rows.push_back(D_HeroPropertyListBox::CreateHeroProperty(hero, attribute, false));
        // Value and next become equal, as 580 and 580, which _fill shows as one number. Callers
        // then raise only the next value to announce a gain.
        rows.back().value = rows.back().next;
    }
}

void D_HeroPropertyListBox::SetLevelChangeDatas(Hero* hero, int levels, Hero_Attr first, int stripeParity) {
    std::vector<T_HeroProperty> rows;
    if (first == Attr_LevelIcon)
        rows.push_back({.attr = Attr_LevelIcon, .value = hero->level, .next = hero->level + levels});
    // The index of the first attribute row: 1 after a level row, otherwise 0. Attr_Attack and
    // Attr_HP are added to it as offsets, so they have to match the first two places of
    // HeroAttributes.
    const size_t totals = rows.size();
    addTotals(rows, hero);
    if (hero->info) {
        // Growth is linear: 5 levels with a growth of 12 add 60 to the next value.
        rows[totals + Attr_Attack].next += levels * hero->info->Attack_Grow;
        rows[totals + Attr_HP].next += levels * hero->info->HP_Grow;
    }
    SetDatas(rows, {.stripeParity = stripeParity});
}

void D_HeroPropertyListBox::SetTopLevelChangeDatas(Hero* hero, int stripeParity) {
    const int level = hero->topLevel;
    const TopLevelInfo *now = StaticDB::GetTopLevelInfoByLvl(level), *next = StaticDB::GetTopLevelInfoByLvl(level + 1);
    std::vector<T_HeroProperty> rows{{.attr = Attr_Star, .value = level, .next = level + 1}};
    addTotals(rows, hero);
    if (next) {
        // In the order of HeroAttributes, with 0 for the two speeds. Row 0 is the level, hence i +
        // 1 below; a change to that array needs the same change here.
        const i32 gains[] = {next->Attack, next->HP,     0,         0, next->Tenacity, next->Hit_DMG,
                             next->Dodge,  next->Roquet, next->Crit};
        for (size_t i = 0; i < std::size(gains); ++i) rows[i + 1].next += gains[i];
    } else {
        // Without a further level each row, the speeds included, says that it is at its maximum.
        for (T_HeroProperty& row : rows) row.next = T_HeroProperty::Maximum;
    }
    SetDatas(rows, {.stripeParity = stripeParity});
    // SetDatas has written plain level numbers into the first row; the display names replace them,
    // so this must come afterwards. At the last level the word for the maximum stays in "LabelUp".
    Text("CanvasContent.CanvasCell0.Label", level && now ? now->ShowLv : "0");
    if (next) Text("CanvasContent.CanvasCell0.LabelUp", next->ShowLv);
}

// ---- the highlight of attributes that will change

void D_HeroPropertyListBox::PlayUpgradeEffect() {
    // Stops running effects first, so a second call doesn't stack them and rows that lost their
    // arrow don't keep one.
    RemoveUpgradeEffect();
    for (D_Canvas* row : _rows()) {
        const D_Control* arrow = row->GetControl("ImageArrow");
        if (row->isVisible() && arrow && arrow->isVisible()) row->PlayUIEffect(UpgradeEffect);
    }
}

void D_HeroPropertyListBox::RemoveUpgradeEffect() {
    for (D_Canvas* row : _rows()) row->StopUIEffect();
}

std::vector<D_Canvas*> D_HeroPropertyListBox::_rows() { return CanvasesIn(Get<D_Canvas>("CanvasContent")); }

// The content always follows the size of the list, which _build needs when it resizes.
void D_HeroPropertyListBox::setContentSize(Size size) {
    D_Custom::setContentSize(size);
    if (D_Control* content = GetControl("CanvasContent")) content->setContentSize(size);
}
