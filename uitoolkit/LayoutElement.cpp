/*
 * Sorts the attributes of an XML element into a small hash table once, so that looking one up
 * takes few steps. The reading methods get their text from _find and turn it into numbers,
 * colours, points or pictures. The table points into the tinyxml2 document, which must outlive
 * this object.
 */
#include "uitoolkit/LayoutElement.h"

#include "Classes/Logic/Tools/Tool_Text.h"
#include "uitoolkit/D_UI.h"

// If the place for an attribute's hash is taken, the attribute goes to the next free place.
LayoutElement::LayoutElement(const tinyxml2::XMLElement* element) : m_element(element) {
    // One place must stay empty, since a search for a missing name ends only there. So at most 63
    // attributes are kept and further ones are ignored.
    size_t free = Places - 1;
    for (auto* attribute = element->FirstAttribute(); attribute && free; attribute = attribute->Next(), --free) {
        size_t place = Hash(attribute->Name()) % Places;
        while (m_attributes[place]) place = (place + 1) % Places;
        m_attributes[place] = attribute;
    }
}

const char* LayoutElement::_find(Name name) const {
    for (size_t place = name.hash % Places; m_attributes[place]; place = (place + 1) % Places)
        if (!strcmp(m_attributes[place]->Name(), name.text)) return m_attributes[place]->Value();
    return nullptr;
}

const char* LayoutElement::name() const {
    const char* name = _find("Name");
    return name ? name : "";
}

XmlValue LayoutElement::list(Name name, int count) const {
    const char* text = _find(name);
    // Only commas are counted: "1,2,3" fits a count of 3, but so does "1,,3".
    const bool fits = text && std::count(text, text + strlen(text), ',') == count - 1;
    return {fits ? text : nullptr};
}

std::optional<engine::Color> LayoutElement::color(Name name) const {
    const XmlValue parts = list(name, 3);
    if (!parts.text) return {};
    return engine::Color(u8(parts[0]), u8(parts[1]), u8(parts[2]));
}

std::optional<engine::Point> LayoutElement::point(Name name) const {
    const XmlValue parts = list(name, 2);
    if (!parts.text) return {};
    return engine::Point(parts[0], parts[1]);
}

std::vector<std::string> LayoutElement::form(Name name) const {
    const char* text = _find(name);
    return text ? SplitWithForm(text) : std::vector<std::string>();
}

std::pair<D_CtrlImgType, std::string> LayoutElement::picture(Name name) const {
    const auto parts = form(name);
    // "{1,ui/a.png}" gives type 1 and the path. Text in any other form is taken whole as a file
    // name.
    if (parts.size() == 2) return {D_CtrlImgType(atoi(parts[0].c_str())), parts[1]};
    return {Img_File, (*this)(name)};
}

std::vector<std::pair<D_CtrlImgType, std::string>> LayoutElement::pictures(Name name) const {
    std::vector<std::pair<D_CtrlImgType, std::string>> all;
    // A piece without braces is skipped here, unlike in picture: "{1,a.png};b.png" gives one pair.
    for (const std::string& piece : SplitStdString(std::string((*this)(name)), ";"))
        if (const auto parts = SplitWithForm(piece); !parts.empty())
            all.emplace_back(D_CtrlImgType(atoi(parts[0].c_str())), parts[1]);
    return all;
}
