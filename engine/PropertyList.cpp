/*
 * Reads property lists from XML, where a key element is followed by the element of its value.
 * PropertyList owns the document, and the PropertyValue objects only point into it, so they must
 * not outlive it. A missing value is a null element that the readers accept, so lookups can be
 * chained without tests between them.
 */
#include "engine/PropertyList.h"

#include "engine/Files.h"
#include "engine/Texture.h"

namespace engine {

PropertyValue PropertyValue::operator[](std::string_view key) const {
    if (!m_element) return PropertyValue();
    // Only direct children are searched, so keys of nested values don't match. Of equal keys the
    // first counts.
    for (auto* child = m_element->FirstChildElement("key"); child; child = child->NextSiblingElement("key"))
        if (PropertyValue(child).text() == key) return PropertyValue(child->NextSiblingElement());
    return PropertyValue();
}

void PropertyValue::each(const std::function<void(const std::string&, PropertyValue)>& visit) const {
    if (!m_element) return;
    for (auto* child = m_element->FirstChildElement("key"); child; child = child->NextSiblingElement("key"))
        visit(PropertyValue(child).text(), PropertyValue(child->NextSiblingElement()));
}

std::string PropertyValue::text() const {
    const char* text = m_element ? m_element->GetText() : nullptr;
    // GetText() is null for an element without text, and a std::string can't be made from null.
    return text ? text : "";
}

float PropertyValue::number() const { return m_element ? m_element->FloatText() : 0; }

bool PropertyValue::boolean() const { return m_element && (m_element->Name() == std::string_view("true") || number()); }

Point PropertyValue::point() const {
    Point p;
    // Unless both numbers are read, the result is a fresh Point, so a half-read text leaves no x
    // behind.
    return sscanf(text().c_str(), " { %f , %f }", &p.x, &p.y) == 2 ? p : Point();
}

Size PropertyValue::size() const {
    const Point p = point();
    return {p.x, p.y};
}

Rect PropertyValue::rect() const {
    Rect r;
    const int read = sscanf(text().c_str(), " { { %f , %f } , { %f , %f } }", &r.origin.x, &r.origin.y, &r.size.width,
                            &r.size.height);
    return read == 4 ? r : Rect();
}

bool PropertyList::readFile(const std::string& name) {
    const auto data = Files::instance()->read(name);
    return data && m_document.Parse(data->data(), data->size()) == tinyxml2::XML_SUCCESS;
}

PropertyValue PropertyList::root() const {
    auto* plist = m_document.FirstChildElement("plist");
    return PropertyValue(plist ? plist->FirstChildElement() : nullptr);
}

Texture* loadTextureBeside(const std::string& plist, const std::string& name) {
    // Without a slash rfind() gives npos, and npos + 1 is 0, so the folder is empty.
    // "gui/list.plist" and "a.png" give "gui/a.png".
    const std::string path = plist.substr(0, plist.rfind('/') + 1) + name;
    return name.empty() ? nullptr : TextureCache::instance()->load(path);
}

}  // namespace engine
